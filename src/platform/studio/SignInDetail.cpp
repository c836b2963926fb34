#include "platform/studio/SignInDetail.h"

#include "base/Json.h"
#include "platform/studio/KRV_Helper.h"

#include <nlohmann/json.hpp>

namespace
{
std::string InBrackets(const std::string& reason) { return reason.empty() ? "" : "\n(" + reason + ")"; }

// The publisher answers in JSON, which is for the log.
std::string ReasonIn(const std::string& reply)
{
    const Json answer = ReadJson(reply);
    if (!answer.is_object()) return "";
    const Json reason = answer.value("result_msg", answer.value("response_code", Json("")));
    return reason.is_string() ? reason.get<std::string>() : JsonText(reason);
}
}

std::optional<std::string> SignInDetail(const std::string& error)
{
    const KRV_Helper& helper = KRV_Helper::Instance();
    if (error == KRVErrCode::ERR_INIT || error == KRVErrCode::ERR_LOGIN) return "";
    if (error == KRVErrCode::ERR_SNSLOGIN) return InBrackets(helper.mSNSLoginError);
    if (error == KRVErrCode::ERR_QXLOGIN) return InBrackets(ReasonIn(helper.mQXPlugLoginError));
    return std::nullopt;
}
