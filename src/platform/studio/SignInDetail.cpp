/*
 * Maps a sign-in error code to the text that follows the message, taking the reason from the
 * helper where there is one.
 */
#include "platform/studio/SignInDetail.h"

#include "platform/studio/KRV_Helper.h"

namespace
{
std::string InBrackets(const std::string& reason) { return reason.empty() ? "" : "\n(" + reason + ")"; }
}

std::optional<std::string> SignInDetail(const std::string& error)
{
    const KRV_Helper& helper = KRV_Helper::Instance();
    // Empty is not the same as none: these errors still get the message.
    if (error == KRVErrCode::ERR_INIT || error == KRVErrCode::ERR_LOGIN) return "";
    if (error == KRVErrCode::ERR_SNSLOGIN) return InBrackets(helper.mSNSLoginError);
    if (error == KRVErrCode::ERR_QXLOGIN) return InBrackets(helper.mQXPlugLoginError);
    return std::nullopt;
}
