// Adds another sign-in to the account that is being played. The game server knows whether that sign-in opens an account already;
// its answers (net/senders/SignIn.cpp) call the later steps here.
#include "platform/studio/KRV_Helper.h"

#include "base/Log.h"
#include "foundation/storage/JsonUtil.h"
#include "net/WebPacket.h"
#include "platform/publisher/QXPlugController.h"

#include <nlohmann/json.hpp>

namespace
{
struct Conflict // what the publisher answers
{
    struct Value
    {
        std::string access_token, conflict_member_id, conflict_yn;
        FIELDS(access_token, conflict_member_id, conflict_yn)
    };
    Value value;
    FIELDS(value)
};
}

// First step of a link: the player signs in at the other service, and the game server is then
// asked about that account. The callbacks are copied into the lambda because the sign-in may
// answer after this method has returned.
void KRV_Helper::LinkageLoginCheck(eKRVLogin kind, CallBack success, CallBack fail, CallBack error)
{
    BeginSignIn(kind);
    LogInfo("LinkageLoginCheck : {0}", NameOf(kind));
    const LoginAction check = [=, this](eKRVLogin service, const LoginValue& value) {
        MakeLoginValue(service, value);
        // Kept for the later steps: LinkageQXLogin and the two calls built on it take no kind and
        // go by this member.
        meCurKRVLogin = service;
        meKRVLoginState = eKRVLoginState::gamelogin;
        OnLinkageCheckLoginCallBack(service, success, fail, error);
    };
    SignInWith(kind, true, check, [this, error](const std::string& text) { End(error, text); });
}

void KRV_Helper::OnLinkageCheckLoginCallBack(eKRVLogin kind, const CallBack& success, const CallBack& fail, const CallBack& error)
{
    const LinkAnswers answers = AnswersOfLink(kind, success, fail, error);
    WebPacket::Instance().Send_member_accountCheck(
        KRVToServer(kind), mUserid, mToken, mAuthcode, answers.success, answers.fail, answers.error);
}

// Builds the three answers that the check, the linkage and the overwrite share. Each ends the
// sign-in through End; the good one first records the new kind.
KRV_Helper::LinkAnswers KRV_Helper::AnswersOfLink(
    eKRVLogin kind, const CallBack& success, const CallBack& fail, const CallBack& error)
{
    const auto linked = [=, this](const std::string& text) {
        // Both steps come before End, so the new login is already set when the caller hears of the
        // success.
        SetKRVLogin(kind);
        CountLink(kind);
        End(success, text);
    };
    return {linked, [=, this](const std::string& text) { End(fail, text); },
        [=, this](const std::string& text) { End(error, text); }};
}

void KRV_Helper::LinkageQXLogin(CallBack success, CallBack, CallBack error)
{
    LogInfo("LinkageQXLogin : {0}", NameOf(meCurKRVLogin));
    const bool isLinkable =
        meCurKRVLogin == eKRVLogin::playgames || meCurKRVLogin == eKRVLogin::apple || meCurKRVLogin == eKRVLogin::facebook;
    // For a guest, Google or Game Center login the method ends here, and none of the callbacks is
    // called.
    if (!isLinkable) return;
    // A login other than guest is signed out at the publisher before the new sign-in starts.
    if (mHelperInfo.LOGINTYPE() != eKRVLogin::guest) QXPlugin_Logout();
    meKRVLoginState = eKRVLoginState::brasklogin;
    SignInAtPublisher(meCurKRVLogin, [=, this](bool isGood) {
        if (!isGood) End(error, KRVErrCode::ERR_QXLOGIN);
        else if (success) success(KRVErrCode::ERR_SUCCESS);
    });
}

void KRV_Helper::LinkageQXLoginAccountLinkage(CallBack success, CallBack fail, CallBack error)
{
    // Runs only after the publisher's sign-in has succeeded, and so reads the ids and tokens as
    // they are then, not as they were when the link was requested.
    const auto link = [=, this](const std::string&) {
        const LinkAnswers answers = AnswersOfLink(meCurKRVLogin, success, fail, error);
        WebPacket::Instance().Send_member_accountlinkage(
            CURKRVTOSERVER(), QX_GuestID, mUserid, QX_AC_Token, mToken, mAuthcode, answers.success, answers.fail, answers.error);
    };
    LinkageQXLogin(link, fail, error);
}

void KRV_Helper::LinkageQXLoginAccountOverwrite(const std::string& proc_type, CallBack success, CallBack fail, CallBack error)
{
    const auto overwrite = [=, this](const std::string&) {
        const LinkAnswers answers = AnswersOfLink(meCurKRVLogin, success, fail, error);
        WebPacket::Instance().Send_member_accountoverwrite(proc_type, answers.success, answers.fail, answers.error);
    };
    LinkageQXLogin(overwrite, fail, error);
}

std::string KRV_Helper::KRVToQXPlugin(eKRVLogin kind)
{
    // Kinds without a name of their own, Game Center among them, go to the publisher as "GUEST".
    switch (kind)
    {
    case eKRVLogin::facebook: return "FB";
    case eKRVLogin::google: return "GOOGLE";
    case eKRVLogin::apple: return "APPLE";
    case eKRVLogin::playgames: return "PLAYGAME";
    default: return "GUEST";
    }
}

void KRV_Helper::QXPlugin_ConflictCheck(eKRVLogin kind, const std::string& serial, Done callback)
{
    const auto success = [this, callback](const std::string& reply) {
        Conflict conflict;
        JsonUtil::Fill(reply, &conflict, FieldsOf<Conflict>(), JsonUtil::anyType);
        // Token and member id are stored before the callback, so it can go straight on to
        // LinkageQXLoginAccountLinkage, which sends both. They are stored whether or not there is
        // a conflict.
        QX_AC_Token = conflict.value.access_token;
        QX_GuestID = conflict.value.conflict_member_id;
        // Only an exact "Y" is a conflict. A missing field gives false, as a failed request does
        // below.
        callback(conflict.value.conflict_yn == "Y");
    };
    const auto fail = [callback](const std::string&) { callback(false); };
    QXPlugController::Instance().ConflictCheck(KRVToQXPlugin(kind), serial, QXEventHandler{success, fail});
}
