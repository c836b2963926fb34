// Lines about failed exchanges, for a developer who wants to log them. The game itself writes none of them.
#pragma once

#include <string>
#include <string_view>

namespace WebErrCode
{
std::string Get_ErrCodeText(int code);
}

namespace ConstWeb
{
inline std::string Get_ErrorCodeText(int code) { return WebErrCode::Get_ErrCodeText(code); }
std::string Make_ErrorText(const std::string& strErr, int result, int clientError); // without `strErr`, the text of the result

std::string OnErrorLogCallBack(std::string_view type, std::string_view errortype, std::string_view error);
std::string OnFailLogCallBack(std::string_view type, int result); // "" for a result that is no refusal
}
