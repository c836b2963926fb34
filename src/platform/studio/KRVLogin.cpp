/*
 * Turns the stored name of the last sign-in back into its kind, and passes the outcome of a
 * pending one to the callback that fits.
 */
#include "platform/studio/KRVLogin.h"

#include "base/Text.h"
#include "foundation/ConstUtil.h"
#include "platform/studio/KRV_Helper.h"

std::string KRVErrCode::Get_ErrCodeText(int code) { return Format("웹패킷 : 알 수 없는 오류 => ErrCode({0})", code); }

eKRVLogin HelperInfo::LOGINTYPE() const { return ConstUtil::ToEnum(logintype, eKRVLogin::none); }
std::string HelperInfo::KRVTOSERVER() const { return KRV_Helper::KRVToServer(LOGINTYPE()); }

// Both are forgotten first: an answer may bring the next sign-in along.
void PendingLogin::Succeed(eKRVLogin kind, const LoginValue& value)
{
    const auto [answer, other] = std::exchange(*this, {});
    if (answer) answer(kind, value);
}

void PendingLogin::Refuse(const std::string& error)
{
    // The parts come in the order of the fields, login and then fail, so the second is the one
    // wanted here.
    const auto [other, answer] = std::exchange(*this, {});
    if (answer) answer(error);
}
