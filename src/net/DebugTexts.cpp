/*
 * Builds one-line texts about requests, refusals and errors, and returns them without logging
 * anything. The texts for refusals look up their row in mLstWebErrorCode, so that table has to be
 * filled first for names to appear.
 */
#include "net/DebugTexts.h"

#include "base/Text.h"
#include "foundation/ToStringExtensions.h"
#include "net/SendPacket.h"
#include "net/WebErrorCode.h"

std::string WebErrCode::Get_ErrCodeText(int code) { return Format("웹패킷 : 알 수 없는 오류 => ErrCode({0})", code); }

std::string SendPacket::MakeString() const
{
    return Format(
        "SendPacket {0}[{1}] = {2}", kind->name, sequence, ToStringExtensions::TimeToStringYYYYMMDDHHMMSSFFF(mMakeTime));
}

std::string WebErrorCode::ToError() const { return Format("{0}[{1}] = {2}", ErrorName, ErrorCode, IsStart); }

std::string ConstWeb::Make_ErrorText(const std::string& strErr, int result, int clientError)
{
    // The caller's text wins over the one made from the result: "late" with 12 and -1 gives "late
    // Re(12) Cl(-1)".
    return Format("{0} Re({1}) Cl({2})", strErr.empty() ? Get_ErrorCodeText(result) : strErr, result, clientError);
}

std::string ConstWeb::OnErrorLogCallBack(std::string_view type, std::string_view errortype, std::string_view error)
{
    return Format("OnErrorLogCallBack : {0} | {1} = {2}", type, errortype, error);
}

std::string ConstWeb::OnFailLogCallBack(std::string_view type, int result)
{
    // Matches Replies::IsGood, which accepts up to 10: a result of 10 gives "", 11 gives a line.
    constexpr int firstRefusal = 11;
    if (result < firstRefusal) return "";
    const WebErrorCode row = WebErrorCode::mLstWebErrorCode.FindKey(result);
    return Format("OnFailLogCallBack : {0} | {1} {2}", type, result, row.ErrorName.empty() ? "" : row.ToError());
}
