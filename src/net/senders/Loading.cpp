// Loading all that the server keeps of the player, in the order in which one thing needs the other.
#include "rules/packets/Login.h"

#include "net/Replies.h"
#include "net/senders/SavedData.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "state/UnitBaseData.h"

using namespace Replies;

namespace
{
// The saved data and checks may be missing from the reply, and then the present ones stay.
bool SetGameLoadAll(const recv_game_loadall& reply)
{
    if (!IsGood(reply)) return false;
    if (reply.savedata) SetSaveData(*reply.savedata);
    if (reply.savecheck) SetSaveCheck(*reply.savecheck);
    DataTime& time = User().DataTime;
    Take(time.FreeImmediateCnt, reply.freeimmediatecnt);
    Take(time.AttendanceDay, reply.attendanceday);
    time.IsAttendance = StringToInt(reply.isattendance) == 1;
    Take(DataGlobal::mCurHeroTamingCount, reply.curherotamingcnt);
    // Runs after the counters above and the saved data are in, because it sets up the times from
    // them.
    time.InitTime();
    User().SetUserLevel();
    return true;
}
}

// Sends the first and, once it succeeds, calls itself with the rest. A failure ends the chain
// through fail or error, so later senders never run. The results between are dropped, and success
// hears only that of the last sender. The list must not be empty, because front() needs an
// element.
void WebPacket::SendInTurn(std::vector<Sender> senders, CallBack success, CallBack fail, CallBack error)
{
    const Sender first = senders.front();
    senders.erase(senders.begin());
    if (senders.empty()) return (this->*first)(success, fail, error);
    (this->*first)([=, this](const std::string&) { SendInTurn(senders, success, fail, error); }, fail, error);
}

// The connection counts only when everything is there: until then nothing else is sent.
void WebPacket::SendGameLoad(CallBack success, CallBack fail, CallBack error)
{
    // The player is noted as loaded at the start, not at the end, so that state from a loading
    // given up halfway is also found. An empty former value means that there is nothing to clear.
    const std::string before = std::exchange(mLoadedGSN, mGSN);
    if (!before.empty() && before != mGSN) // another player's state is still here when his loading was given up
    {
        UnitBaseData::Instance().Clear();
        User().TestDataSet(true);
    }
    // Taken before the first request, so the time handed to ClearResetTime doesn't include how
    // long the loading lasts.
    const DateTime begun = Clock::UtcNow();
    // The explorations come after the chain so that the caller hears the result of the quest list,
    // not of this last step. The connection is marked before success runs, so that the callback
    // can already send.
    const auto loadExplorations = [=, this](const std::string& result) {
        const auto finish = [=, this](const std::string&) {
            SetWebConnect();
            User().DataTime.ClearResetTime(begun);
            if (success) success(result);
        };
        Send_explore_list(finish, fail, error);
    };
    SendInTurn({&WebPacket::Send_game_loadall, &WebPacket::SendFirstLanguage, &WebPacket::Send_stage_game_start,
                   &WebPacket::Send_shop_info, &WebPacket::Send_buff_list, &WebPacket::Send_quest_list},
        loadExplorations, fail, error);
}

// The language is told only if IsFirstApp isn't set. It reads SaveCheck, so the step must stay
// behind Send_game_loadall, which brings those checks.
void WebPacket::SendFirstLanguage(CallBack success, CallBack fail, CallBack error)
{
    if (DataGlobal::SaveCheck.IsFirstApp) success("0");
    else Send_member_changelanguage(success, fail, error);
}

void WebPacket::Send_game_loadall(CallBack success, CallBack fail, CallBack error)
{
    Ask<game_loadall>({success, fail, error}, SetGameLoadAll);
}

void WebPacket::Send_Start(CallBack success, CallBack fail, CallBack error)
{
    SendInTurn({&WebPacket::Send_shop_info, &WebPacket::Send_buff_list}, success, fail, error);
}
