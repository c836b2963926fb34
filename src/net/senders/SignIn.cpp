// Who plays: signing in, and the other sign-ins that open the same account.
#include "rules/packets/Member.h"

#include "base/Device.h"
#include "foundation/ToStringExtensions.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/Replies.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "ui/popups/PopupManager.h"

using namespace Replies;

namespace
{
// Takes over the account's number and the session id from a good reply alone. After a refusal both
// keep their earlier values, so whoever was signed in before still is.
template<class Reply> bool SetSession(const Reply& reply)
{
    if (!IsGood(reply)) return false;
    WebPacket::Instance().mGSN = reply.gsn;
    WebPacket::Instance().mSessionId = reply.sessionid;
    return true;
}

// Shared by the requests that carry the full set of sign-in fields. The six parameters are all
// strings, so the compiler won't notice two that are swapped; keep the order the same at each
// call.
void Fill(signin& ask, const std::string& member_type, const std::string& member_id, const std::string& user_id,
    const std::string& brasktoken, const std::string& access_token, const std::string& auth_code)
{
    ask.member_type = member_type, ask.member_id = member_id, ask.user_id = user_id;
    ask.brasktoken = brasktoken, ask.access_token = access_token, ask.auth_code = auth_code;
}

// The advertisers count accounts, and once more those of people who are new to the game.
void TellAdvertisers()
{
    const auto tell = [](const char* event) { KRV_Helper::Instance().AppsFlyer_EventLog(event, {}); };
    // Sent at each brasklogin that is accepted, whether the account is new or not. The event at
    // the end of this function is the one that is held back.
    tell("af_create_account");
    bool isKnown = false;
    std::string firstStart;
    RegistUtil::Read_Bool(PrefDefine::NEWCREATEACCOUNT, isKnown);
    // Without a recorded first start nobody can tell how new the player is. The flag stays
    // unwritten here, so the next sign-in checks again.
    if (isKnown || !RegistUtil::Read_String(PrefDefine::APP_START_DATETIME, firstStart)) return;
    const auto started = DateTime::Read(firstStart, "MM/dd/yyyy HH:mm:ss");
    // A date that can't be read counts like one that is too early. A first start of "06/05/2021
    // 10:00:00" ends here, one of "06/07/2021 10:00:00" goes on to the second event.
    if (!started || *started < DateTime::From(2021, 6, 6)) return;
    LogInfo("New User");
    // This flag makes the second event a single one: the next sign-in reads it as isKnown and
    // returns before the date is looked at.
    RegistUtil::Write_Bool(PrefDefine::NEWCREATEACCOUNT, true);
    tell("af_create_account_f");
}

// For replies that also name the linked kind of sign-in. The session goes first, so a refused
// reply changes neither it nor the helper's logins.
template<class Reply> bool SetLinkedSession(const Reply& reply)
{
    if (!SetSession(reply)) return false;
    KRV_Helper::Instance().SetKRVLogins(reply.link_member_type);
    return true;
}

// Stores no session, since a check opens nothing: requests go on under the present account until a
// linkage or an overwrite is answered. A refused check resets the helper's login.
bool SetMemberAccountCheck(const recv_member_accountcheck& reply)
{
    if (!IsGood(reply)) KRV_Helper::Instance().ResetKRVLogin();
    return IsGood(reply);
}

// Only the result 0 has linked anything.
bool SetMemberAccountLinkage(const recv_member_accountlinkage& reply)
{
    // With "0" the reply's session replaces the present one. With another number, such as "1", an
    // accepted reply still counts as good but the session stays as it is, and the follow-up in
    // Send_member_accountlinkage has to look at the result again.
    return StringToInt(reply.result) == 0 ? SetLinkedSession(reply) : IsGood(reply);
}

// Applies the reply before the follow-up in Send_member_brasklogin decides where to go, because
// that one reads IsLeaveUser from here.
bool SetMemberBraskLogin(const recv_member_brasklogin& reply)
{
    if (!SetLinkedSession(reply)) return false;
    // Written at each accepted sign-in, so a true left by an earlier account can't stick.
    // LeaveTime is written just for a leaving account and is stale whenever IsLeaveUser is false.
    DataGlobal::IsLeaveUser = reply.IsLeave();
    if (DataGlobal::IsLeaveUser) DataGlobal::LeaveTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(reply.leave_time);
    TellAdvertisers();
    return true;
}
}

// ---- signing in ----

void WebPacket::Send_member_brasklogin(CallBack success, CallBack fail, CallBack error)
{
    // The short form signs in as member type "1" under the device's id, with one test token in all
    // three token fields, and then takes the same path as the long form.
    Send_member_brasklogin(
        "1", Device::Current().Id(), TestSignInUser, TestSignInToken, TestSignInToken, TestSignInToken, success, fail, error);
}

void WebPacket::Send_member_brasklogin(const std::string& member_type, const std::string& member_id, const std::string& user_id,
    const std::string& brasktoken, const std::string& access_token, const std::string& auth_code, CallBack success, CallBack fail,
    CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::Login(), success, fail);
    // A second call while the first is under way is dropped, and none of its three callbacks is
    // called. A caller mustn't wait for an answer to it.
    if (IsSendPacket<member_brasklogin>()) return;
    InitPacekt();
    // The lambda copies the strings, so filling the request doesn't depend on how long the caller
    // keeps his own.
    const auto fill = [=](member_brasklogin& ask) {
        Fill(ask, member_type, member_id, user_id, brasktoken, access_token, auth_code);
    };
    // The order decides: an account that is both blocked and leaving is treated as blocked. The
    // block's details are touched only after IsBlock(). In the normal case the three callbacks
    // travel on to SendGameLoad, so the sign-in isn't finished before the player's data is asked
    // for.
    Ask<member_brasklogin>({success, fail, error}, SetMemberBraskLogin, fill, [=, this](const recv_member_brasklogin& reply) {
        if (reply.IsBlock()) return LeaveBlocked(*reply.block);
        if (DataGlobal::IsLeaveUser) return AskToStay();
        SendGameLoad(success, fail, error);
    });
}

// The account is to be deleted; its owner may still take that back.
void WebPacket::AskToStay()
{
    // Read before LogOut and carried into the popup's lambda, so the later answer goes by how this
    // sign-in was started and not by what LogOut leaves behind.
    const bool hasButtons = KRV_Helper::Instance().IsSelectLogin(); // after a sign-in that began by itself the title has none
    KRV_Helper::Instance().LogOut(eKRVLogin::none);
    PopupManager::Instance().ShowPopupSecession(true, DataGlobal::LeaveTime, [this, hasButtons](bool isStaying) {
        // Both answers disconnect first, because the reply's session was already stored when the
        // popup came up. Whoever declines to stay goes to the patch routine. Whoever stays has his
        // login set again, and then returns to the login routine if there were buttons, or to the
        // patch routine if there were none.
        SetDisconnect();
        if (!isStaying) return RoutineFailWebPacketPatch();
        KRV_Helper::Instance().SetSetToKRVLogin();
        if (hasButtons) RoutineFailWebPacketLogin();
        else RoutineFailWebPacketPatch();
    });
}

// Sends the same fields as Send_member_brasklogin but checks nothing except that the reply is
// accepted: no session is stored, no leaving account is noticed and no game data is loaded after
// it.
void WebPacket::Send_member_loginbrask(const std::string& member_type, const std::string& member_id, const std::string& user_id,
    const std::string& brasktoken, const std::string& access_token, const std::string& auth_code, CallBack success, CallBack fail,
    CallBack error)
{
    Ask<member_loginbrask>({success, fail, error}, IsAccepted<recv_member_loginbrask>,
        [=](member_loginbrask& ask) { Fill(ask, member_type, member_id, user_id, brasktoken, access_token, auth_code); });
}

void WebPacket::Send_member_login(CallBack success, CallBack fail, CallBack error)
{
    // As in Send_member_brasklogin, a repeated call is dropped without a callback.
    if (IsSendPacket<member_login>()) return;
    InitPacekt();
    // This request has a nickname and fewer tokens, so it fills its own fields and doesn't use
    // Fill.
    const auto fill = [](member_login& ask) {
        ask.member_type = "1";
        ask.member_id = Device::Current().Id();
        ask.access_token = TestSignInToken;
        ask.nickname = TestSignInUser;
    };
    // Goes straight from the session to loading. The questions about blocked or leaving accounts
    // are asked after a brasklogin, not here.
    Ask<member_login>({success, fail, error}, SetSession<recv_member_login>, fill,
        [=, this](const recv_member_login&) { SendGameLoad(success, fail, error); });
}

// ---- linking another sign-in ----

// A sign-in that opens no account yet is linked at once. If it opens another account, the player chooses which of the two he
// keeps.
void WebPacket::Send_member_accountCheck(const std::string& member_type, const std::string& user_id,
    const std::string& access_token, const std::string& auth_code, CallBack success, CallBack fail, CallBack error)
{
    const auto fill = [=](member_accountcheck& ask) {
        ask.member_type = member_type, ask.user_id = user_id;
        ask.access_token = access_token, ask.auth_code = auth_code;
    };
    // Stands in for the caller's success wherever a link or an overwrite follows. The helper's
    // current login is made the kept one first, so the caller already finds the new state.
    const CallBack linked = [success](const std::string& result) {
        KRV_Helper::Instance().SetCurToKRVLogin();
        if (success) success(result);
    };
    Ask<member_accountcheck>({success, fail, error}, SetMemberAccountCheck, fill, [=](const recv_member_accountcheck& reply) {
        // Ends the attempt with a message. The login that was being tried is dropped, and success,
        // fail and error aren't called from here.
        const auto refuse = [](int text) {
            KRV_Helper::Instance().ResetKRVLogin();
            Screens::ShowMessage({.text = text});
        };
        // Runs when the player has chosen in the popup. "continue" ends in an overwrite of kind
        // "2", "convert" in one of kind "3"; another answer sends nothing, and both accounts stay
        // as they were.
        const auto choose = [=](const std::string& answer) {
            const CallBack leave = [=](const std::string&) {
                KRV_Helper::Instance().LinkageQXLoginAccountOverwrite("2", linked, fail, error);
            };
            // The same lambda is passed as success and as fail, so a refused Send_End doesn't keep
            // the player from changing accounts. Only the error path breaks the change off.
            if (answer == "continue") Instance().Send_End(leave, leave, error); // he may come back to the account that he leaves
            if (answer == "convert") KRV_Helper::Instance().LinkageQXLoginAccountOverwrite("3", linked, fail, error);
        };
        switch (StringToInt(reply.result))
        {
        case 0: return KRV_Helper::Instance().LinkageQXLoginAccountLinkage(linked, fail, error);
        case 1: return PopupManager::Instance().ShowPopupAccountSelect(StringToInt(reply.maxstage), choose);
        case 2: return refuse(210178); // that account is blocked
        case 3: return refuse(210160); // or about to be deleted
        }
    });
}

void WebPacket::Send_member_accountlinkage(const std::string& member_type, const std::string& member_id,
    const std::string& user_id, const std::string& brasktoken, const std::string& access_token, const std::string& auth_code,
    CallBack success, CallBack fail, CallBack error)
{
    const auto fill = [=](member_accountlinkage& ask) {
        Fill(ask, member_type, member_id, user_id, brasktoken, access_token, auth_code);
    };
    Ask<member_accountlinkage>(
        {success, fail, error}, SetMemberAccountLinkage, fill, [success](const recv_member_accountlinkage& reply) {
            // An accepted reply may still have linked nothing. Then the helper's login stays, and
            // neither success nor the message follows from here.
            if (StringToInt(reply.result) != 0) return;
            // Comes before success, so that a caller who looks at the helper in his callback sees
            // the login that has just been linked.
            KRV_Helper::Instance().SetCurToKRVLogin();
            if (success) success(reply.result);
            Screens::ShowMessage({.text = 210179});
        });
}

void WebPacket::Send_member_accountoverwrite(const std::string& proc_type, CallBack success, CallBack fail, CallBack error)
{
    // Takes the sign-in from the helper at the moment the request is filled, not from parameters.
    // The helper must still hold the login that is being tried by then.
    const auto fill = [=](member_accountoverwrite& ask) {
        const KRV_Helper& helper = KRV_Helper::Instance();
        Fill(
            ask, helper.CURKRVTOSERVER(), helper.QX_GuestID, helper.mUserid, helper.QX_AC_Token, helper.mToken, helper.mAuthcode);
        ask.proc_type = proc_type;
    };
    Ask<member_accountoverwrite>({success, fail, error}, SetLinkedSession<recv_member_accountoverwrite>, fill,
        [=, this](const recv_member_accountoverwrite& reply) {
            const int result = StringToInt(reply.result);
            // Success is called for result 1 alone. With 0 the caller's scene is about to be left,
            // so it gets no answer from here.
            if (result == 1 && success) success(reply.result); // the account stays
            // Covers 0 and 1: in both cases the login that was tried is now the player's own. A
            // result of 2 or more passes by all of these steps.
            if (result <= 1) KRV_Helper::Instance().SetCurToKRVLogin();
            if (result != 0) return;
            SetDisconnect(); // the session is the other account's by now, and this scene must not report to it
            // Has to be set before the login routine starts, since the reload happens there.
            KRV_Helper::Instance().mIsReloadData = true;
            RoutineFailWebPacketLogin(); // the other account is loaded there
        });
}
