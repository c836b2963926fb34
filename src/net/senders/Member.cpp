// The account's profile, its settings and its deletion.
#include "rules/packets/Member.h"

#include "base/Device.h"
#include "foundation/ToStringExtensions.h"
#include "net/Replies.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/progress/StageRanking.h"
#include "rules/quests/Quests.h"

using namespace Replies;

namespace
{
// The login count goes through Take, the creation date through its own conversion, as it comes as
// a day without a time.
bool SetMemberProfile(const recv_member_profile& reply)
{
    if (!IsGood(reply)) return false;
    User().MakeDate = ToStringExtensions::TimeFromYYYYMMDD(reply.create_date);
    Take(User().LoginCnt, reply.login_cnt);
    // Raised only after a good reply, so a refused one leaves the flag as it was.
    WebPacket_Receive::mWebPacketReceived.IsProfile = true;
    return true;
}

// The new name is not read from the reply: it is the one that Send_member_changenick left in
// ChangeName, which must stay untouched until the answer is here.
bool SetChangeNickName(const recv_member_changenick& reply)
{
    if (!IsGood(reply)) return false;
    User().DataUser.Name = User().ChangeName;
    DataGlobal::StageRankingInfo = {}; // it shows the player's old name
    // While FirstChangeNickname is set, the balance stays as it is. ShowMoney comes afterwards, so
    // that it draws the new amount.
    if (!User().FirstChangeNickname) Take(User().Dia(), reply.cur_diamond);
    Screens::ShowMoney();
    DataGlobal::AddQuestAchievement(eAchievement::change_nickname, 1);
    return true;
}

bool SetMemberLeave(const recv_member_leave& reply)
{
    if (!IsGood(reply)) return false;
    // A result other than 0 still counts as handled, but changes neither the flag nor the time.
    // Send_member_leave tests the same number before it goes on.
    if (StringToInt(reply.result) != 0) return true;
    DataGlobal::IsLeaveUser = reply.IsLeaveProcess();
    // Without a running deletion the time goes back to its default, so no date of an earlier
    // request stays behind.
    DataGlobal::LeaveTime = reply.IsLeaveProcess() ? ToStringExtensions::TimeFromYYYYMMDDHHMMSS(reply.unreg_dt) : DateTime{};
    return true;
}
}

void WebPacket::Send_member_profile(CallBack success, CallBack fail, CallBack error)
{
    Ask<member_profile>({success, fail, error}, SetMemberProfile);
}

void WebPacket::Send_member_changenick(const std::string& nickname, CallBack success, CallBack fail, CallBack error)
{
    // The assignment runs from right to left: the name is kept in ChangeName first and then copied
    // into the request.
    Ask<member_changenick>(
        {success, fail, error}, SetChangeNickName, [=](member_changenick& ask) { ask.nickname = User().ChangeName = nickname; });
}

void WebPacket::Send_member_changelanguage(CallBack success, CallBack fail, CallBack error)
{
    // The language is copied at the moment of the call, so a later change does not alter this
    // request. It travels as the number of the enum value.
    Ask<member_changelanguage>({success, fail, error}, IsAccepted<recv_member_changelanguage>,
        [chosen = DataGlobal::Language](member_changelanguage& ask) { ask.language = std::to_string(int(chosen)); });
}

// The icon changes at once, whatever the server says.
void WebPacket::Send_member_changeicon(const std::string& icon, CallBack success, CallBack fail, CallBack error)
{
    // ProfileIndex is set while the request is filled. The raid requests read it too and so carry
    // the new icon from then on.
    Ask<member_changeicon>({success, fail, error}, IsAccepted<recv_member_changeicon>, [=](member_changeicon& ask) {
        ask.icon = icon;
        Take(User().DataTime.ProfileIndex, icon);
    });
}

void WebPacket::Send_membership_switching(int proctype, int member_type, CallBack success, CallBack fail, CallBack error)
{
    Ask<membership_switching>({success, fail, error}, IsAccepted<recv_membership_switching>, [=](membership_switching& ask) {
        ask.proc_type = std::to_string(proctype);
        ask.member_type = std::to_string(member_type);
        ask.member_id = Device::Current().Id();
    });
}

// An account that is to be deleted is left at once.
void WebPacket::Send_member_leave(int leave, CallBack success, CallBack fail, CallBack error)
{
    const auto fill = [=](member_leave& ask) { ask.is_cancel = std::to_string(leave); };
    // There are three ways on. A result other than 0 calls `success` directly; a result of 0
    // without a running deletion hands it to the message; a running deletion ends in the patch
    // routine, and `success` is not called.
    Ask<member_leave>({success, fail, error}, SetMemberLeave, fill, [=, this](const recv_member_leave& reply) {
        // Callback and result are copied, because the message may call this after the reply is
        // gone.
        const auto goOn = [success, result = reply.result] {
            if (success) success(result);
        };
        if (StringToInt(reply.result) != 0) return goOn();
        if (!reply.IsLeaveProcess())
            return Screens::ShowMessage({.kind = PopupNotify::eNotifyType::leavecancel, .text = 210165}, goOn);
        // Login and connection are dropped before the message is shown, so nothing goes on under
        // the old account behind it.
        KRV_Helper::Instance().LogOut(eKRVLogin::none);
        SetDisconnect();
        Screens::ShowMessage(
            {.kind = PopupNotify::eNotifyType::leaveok, .text = 210157}, [this] { RoutineFailWebPacketPatch(); });
    });
}
