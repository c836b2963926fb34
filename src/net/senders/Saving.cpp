// What the game tells the server by itself: the state of board and lane every few seconds, the player's clock, his first
// times, and everything once a minute and when the game is left.
#include "rules/packets/Saving.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/objects/Scenes.h"
#include "features/news/PopupInspection.h"
#include "foundation/ToStringExtensions.h"
#include "net/Replies.h"
#include "net/senders/SavedData.h"
#include "rules/DataGlobal.h"
#include "rules/news/Notice.h"
#include "rules/quests/Quests.h"
#include "startup/tables/JsonConfigMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

using namespace Replies;

namespace
{
// Decides in this file whether there is a board to send.
bool IsPlaying() { return Scenes::ActiveName() == "Battle"; }

// A return or a rush is paid before the lane has left its old stage: a save in between must not take the move back.
int StageToSave()
{
    const UnitBaseData& battle = UnitBaseData::Instance();
    const bool isLeaving = UnitBaseManager::_isCreated() && UnitBaseManager::Instance().mIsMoveEnd;
    // While the move is pending the stage comes from ReturnStartStage for the current tribe,
    // otherwise from the lane itself. Without a manager no move can be pending.
    return isLeaving ? battle.ReturnStartStage(battle.meTribeType) : battle.CurStage();
}

// Elsewhere there is no board, and the server keeps the one it has.
template<class Request> void FillBoard(Request& ask)
{
    // Emptied before the test, so that outside the battle the request carries no amount of gold,
    // not even a preset one.
    ask.gold.clear();
    if (!IsPlaying()) return;
    UnitBaseData& battle = UnitBaseData::Instance();
    battle.TellStage(battle.MaxStage());
    ask.merge_slot = Screens::Board();
    ask.battle_hero = battle.MakeStringMDeck();
    ask.extra_slot = User().MakeStringRestoreCardLst();
    ask.current_tribe = std::to_string(int(battle.meTribeType));
    // The stage goes through StageToSave, not CurStage, because of a pending return or rush.
    ask.current_stage = std::to_string(StageToSave());
    ask.max_stage = std::to_string(battle.MaxStage());
    ask.gold = std::to_string(User().Gold());
    ask.hero_card = std::to_string(User().DataTime.HeroCardCnt);
}

void FillPing(game_ping& ask)
{
    FillBoard(ask);
    // Only a ping from the battle brings the notices. From elsewhere it goes out with an empty
    // time instead.
    if (IsPlaying()) ask.notice = DataGlobal::ToStringNotice();
    else ask.nowtime.clear();
    ask.monthly_reward = User().DataTime.IsMonthlyReward ? "1" : "0";
}

void FillAll(game_saveall& ask)
{
    // Copies only the part that all requests share from the outer request into the two inner ones.
    // It has to come before the names are set, or it could write over them.
    for (sendseq* part : {static_cast<sendseq*>(&ask.savedata), static_cast<sendseq*>(&ask.savecheck)}) *part = ask;
    ask.savedata.pg = KindOf<game_savedata>().name;
    ask.savecheck.pg = KindOf<game_savecheck>().name;
    // From here on each inner request is filled just as if it were sent alone.
    Fill(ask.savedata);
    Fill(ask.savecheck);
    // Once the day is over the daily counts belong to yesterday and are left empty, so they are
    // not saved for the new day. Achievements run on over the days and are sent regardless.
    ask.daily = User().DataTime.IsDayOver() ? "" : CountsOf(DataGlobal::LstCntQuestDaily);
    ask.achive = CountsOf(DataGlobal::LstCntQuestAchievement);
    FillBoard(ask);
}

bool SetGamePing(const recv_game_ping& reply)
{
    if (!Keep(reply)) return false;
    // The mark for new mail is only raised here. A ping without mail does not take it away.
    if (StringToInt(reply.is_post) != 0) DataGlobal::IsPost = true;
    // The entries are added to those already waiting, not put in their place.
    for (const cchero& hero : reply.hero) DataGlobal::mLstNoticeHero.push_back(std::make_shared<NoticeHero>(hero));
    TakeNews(reply.notice, reply.monthly_reward, reply.monthly, reply.monthly_time);
    return true;
}

// The announced maintenance of this phone.
const cinspect* MaintenanceOf(const recv_game_ping& reply)
{
    const Device::Phone phone = Device::Current().phone;
    // Windows with os 1 are for Android and those with 2 for other known phones. If the phone is
    // None, the first window counts. Without a match the result is null, which the caller has to
    // test.
    for (const cinspect& window : reply.inspect)
        if (phone == Device::Phone::None || StringToInt(window.os) == (phone == Device::Phone::Android ? 1 : 2)) return &window;
    return nullptr;
}

std::string ToTheMinute(const std::string& time)
{
    return ToStringExtensions::TimeToStringYYYYMMDDHHMM(ToStringExtensions::TimeFromYYYYMMDDHHMMSS(time));
}
}

void WebPacket::Send_game_ping(CallBack success, CallBack fail, CallBack error)
{
    // After a good ping the steps have a fixed order: maintenance, block, monthly reward,
    // `success`. The first two end the session, so `success` is not called after them.
    Ask<game_ping>({success, fail, error}, SetGamePing, FillPing, [this, success](const recv_game_ping& reply) {
        if (reply.IsInspect() && !JsonConfigMgr::Instance().mIsByPass)
        {
            const cinspect* window = MaintenanceOf(reply);
            if (!window) return;
            SetDisconnect();
            // The tutorial is held while the popup is open, and released when it closes, before
            // the patch routine starts.
            Screens::HoldTutorial(true);
            PopupInspection::ShowPopupInspection(
                true, ToTheMinute(window->start_time), ToTheMinute(window->end_time), [this](bool) {
                    Screens::HoldTutorial(false);
                    RoutineFailWebPacketPatch();
                });
            return;
        }
        if (reply.IsBlock()) return LeaveBlocked(*reply.block);
        // This popup does not stop the ping: `success` is still called after it.
        if (reply.IsMonthlyReward()) PopupManager::Instance().ShowPopupDailyPackageMonthly(false, {});
        if (success) success(reply.result);
    });
}

void WebPacket::Send_game_pingtest(CallBack success, CallBack fail, CallBack error)
{
    // Sends the same content as a real ping, but takes nothing from the reply beyond its
    // acceptance.
    Ask<game_pingtest>({success, fail, error}, IsAccepted<recv_game_pingtest>, FillPing);
}

void WebPacket::Send_check_latency(const std::string& ip, int time, CallBack success, CallBack fail, CallBack error)
{
    Ask<check_latency>({success, fail, error}, IsAccepted<recv_check_latency>, [=](check_latency& ask) {
        ask.ip = ip;
        ask.time = std::to_string(time);
    });
}

void WebPacket::Send_game_savedata(CallBack success, CallBack fail, CallBack error)
{
    Ask<game_savedata>({success, fail, error}, IsAccepted<recv_game_savedata>, [](game_savedata& ask) { Fill(ask); });
}

void WebPacket::Send_game_savecheck(CallBack success, CallBack fail, CallBack error)
{
    Ask<game_savecheck>({success, fail, error}, IsAccepted<recv_game_savecheck>, [](game_savecheck& ask) { Fill(ask); });
}

// An empty lane or a best stage of 0 is no state worth keeping: the game has not got that far yet.
void WebPacket::Send_game_saveall(CallBack success, CallBack fail, CallBack error)
{
    // Outside the battle this is true without a look at the lane, since FillBoard then sends no
    // board. In the battle a lane of five zeros or a best stage of 0 prevents the save.
    const bool isLoaded =
        !IsPlaying() || (UnitBaseData::Instance().MakeStringMDeck() != "0,0,0,0,0" && UnitBaseData::Instance().MaxStage() > 0);
    // A save without any callback is marked with `iscancel`, as nobody waits for its result.
    const auto fill = [isAwaited = success || fail || error](game_saveall& ask) {
        ask.iscancel = !isAwaited;
        FillAll(ask);
    };
    // A skipped save reports "0" to `success`, so a caller that waits for it can go on.
    if (isLoaded) Ask<game_saveall>({success, fail, error}, IsAccepted<recv_game_saveall>, fill);
    else if (success) success("0");
}

void WebPacket::Send_End(CallBack success, CallBack fail, CallBack error)
{
    // Outside the battle or without a connection there is no save, and `success` is called at once
    // so that leaving is not held up.
    if (ISWEBCONNECT() && IsPlaying()) Send_game_saveall(success, fail, error);
    else if (success) success("0");
}

void WebPacket::Send_game_reset(CallBack success, CallBack fail, CallBack error)
{
    Ask<game_reset>({success, fail, error}, Keep<recv_game_reset>);
}
