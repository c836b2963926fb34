// Permanent buffs, boosts for some minutes, and the reward for the time away.
#include "rules/packets/Boosts.h"

#include "foundation/ConstUtil.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/Replies.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/progress/OfflineTimeReward.h"
#include "rules/quests/Quests.h"
#include "startup/LocalPushShooter.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"

using namespace Replies;

namespace
{
// The type is lowercased before it is matched to an eDataBuff name, and eDataBuff::none is the
// fallback for a name that matches nothing. Both the list and the level-up go through here, and
// both hand over the level reached, not the number of levels gained.
void SetBuff(const std::string& type, const std::string& level)
{
    User().Buff.SetBuffValue(ConstUtil::ToEnum(ToLower(type), eDataBuff::none), StringToInt(level));
}

// Buffs that the list lacks keep their levels.
bool SetBuffList(const recv_buff_list& reply)
{
    if (!IsGood(reply)) return false;
    for (const auto& buff : reply.buff) SetBuff(buff.type, buff.level);
    return true;
}

// The new level and the remaining return points both come from the reply, so nothing is reckoned
// here and a refused level-up changes nothing.
bool SetBuffLevelUp(const recv_buff_levelup& reply)
{
    if (!IsGood(reply)) return false;
    SetBuff(reply.type, reply.cur_level);
    Take(User().ReturnPoint(), reply.cur_return_point);
    Screens::ShowMoney();
    return true;
}

// The flag is a reference into DataGlobal::SaveCheck. std::exchange raises it and returns its
// former value, so Send_game_savecheck goes out only at the first use of a boost, while the daily
// quest counts every use.
void CountBoost(bool& isKnown)
{
    if (!std::exchange(isKnown, true)) WebPacket::Instance().Send_game_savecheck();
    DataGlobal::AddQuestDaily(eDaily::boost, 1);
}

// The reply's efficiency_type picks the timer that gets increased_seconds. With a type other than
// 1, 2 or 3 no timer moves and no quest counts, but the diamonds are still taken and the reply
// counts as handled.
bool SetGameEfficiency(const recv_game_efficiency& reply)
{
    if (!IsGood(reply)) return false;
    DataTime& time = User().DataTime;
    SaveCheck& known = DataGlobal::SaveCheck;
    const float seconds = float(StringToInt(reply.increased_seconds));
    switch (StringToInt(reply.efficiency_type))
    {
    case 1:
        time.AddAutoMergeTime(seconds);
        CountBoost(known.IsFreeAutoPlay);
        break;
    case 2:
        time.AddCardChargeTime(seconds);
        CountBoost(known.IsFreeCharging);
        break;
    case 3:
        time.AddBattleSpeedTime(seconds);
        CountBoost(known.IsFreeBattleSpeed);
        // Battle speed is the one boost that also has to be switched on in the battle itself; the
        // other two only add to their timers.
        UnitBaseData::Instance().SetSpeed(true);
        break;
    }
    Take(User().Dia(), reply.cur_diamond);
    Screens::ShowMoney();
    return true;
}

// The request doesn't tell the player's gold, so the server's total lacks what the lane has earned since the last ping.
bool SetOffReward(const recv_game_offreward& reply)
{
    // The reply is kept, not only checked, because WebPacket_Receive::SetOffReward later looks for
    // it to know that a reward was claimed.
    if (!Keep(reply)) return false;
    AddReward(reply.asset);
    if (reply.IsDiamond()) Take(User().Dia(), reply.diamond);
    LogHeroCards(reply.hero, 4);
    SetReward(reply.hero);
    Screens::ShowMoney();
    User().DataTime.SetOfflineReward();
    return true;
}

// Advertisers want to know who still plays after so many days.
void TellDaysPlayed()
{
    std::string started;
    int lastDay = 0;
    // Without a stored start date there is nothing to count from, so the stored day stays
    // untouched as well.
    if (!RegistUtil::Read_String(PrefDefine::APP_START_DATETIME, started)) return;
    // lastDay begins at 0, which is no day of any month, so it can't be mistaken for today.
    RegistUtil::Read_Int(PrefDefine::OFFLINE_REWARD_DAY, lastDay);
    const DateTime now = Clock::UtcNow();
    const auto first = DateTime::Read(started, "MM/dd/yyyy HH:mm:ss");
    if (!first || lastDay == now.Day()) return;
    // Only full days count: 36 hours are 129600 seconds, and divided by 86400 that gives 1.
    const int days = int(now.SecondsSince(*first) / 86400);
    const bool isAsked = (days >= 1 && days <= 7) || days == 14 || days == 30;
    // Written on days without a milestone too, so a further claim on the same UTC day ends at the
    // test above.
    RegistUtil::Write_Int(PrefDefine::OFFLINE_REWARD_DAY, now.Day());
    // In the first week the number in the name is one higher than the full days gone by: 1 day
    // gives af_d2_play and 7 days give af_d8_play. The later milestones keep their number, so 14
    // gives af_d14_play.
    KRV_Helper::Instance().AppsFlyer_EventLog(isAsked ? Format("af_d{0}_play", days <= 7 ? days + 1 : days) : "", {});
}
}

// Drops the shown reward for the time away and plans a reminder for when the next one is full.
void WebPacket_Receive::SetOffReward()
{
    // The kept reply shows that a reward was claimed. It is dropped right after, so a second call
    // plans no second reminder.
    if (!mrecv_game_offreward) return;
    mrecv_game_offreward = nullptr;
    mOfflineTimeReward = nullptr;
    TellDaysPlayed();
    // The limit depends on the VIP level at this moment. With 8 hours, for example, the reminder
    // is set 8 * 3600 = 28800 seconds from now, in local time.
    const int hours = OfflineTimeReward::LongestHours(User().VIPLevel());
    LocalPushShooter::Shoot(
        eLocalPushType::a, JsonTableMgr::Instance().GetString(900004), Clock::LocalNow().AddSeconds(hours * 3600));
}

// Outside the buff stage no request is sent and success hears "0" at once. SendInTurn needs that
// answer, or the loading would stop at this step.
void WebPacket::Send_buff_list(CallBack success, CallBack fail, CallBack error)
{
    if (DataGlobal::IsBuffStage()) Ask<buff_list>({success, fail, error}, SetBuffList);
    else if (success) success("0");
}

void WebPacket::Send_buff_levelup(eDataBuff edatabuff, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) User().AddBuff(edatabuff), Screens::ShowMoney();
    // The highest stage is read when the request is filled, not when the sender is called, whereas
    // the buff is fixed by the call.
    Ask<buff_levelup>({success, fail, error}, SetBuffLevelUp, [=](buff_levelup& ask) {
        ask.type = NameOf(edatabuff);
        ask.max_stage = std::to_string(UnitBaseData::Instance().ArriveMaxStage());
    });
}

// The type has the same numbers that SetGameEfficiency switches on. When ISNOTPACKET is set,
// WithoutServer makes the answer, and usehow only matters there as being 1 or not.
void WebPacket::Send_game_efficiency(int type, int usehow, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::Efficiency(type, usehow == 1), success, fail);
    Ask<game_efficiency>({success, fail, error}, SetGameEfficiency, [=](game_efficiency& ask) {
        ask.efficiency_type = std::to_string(type);
        ask.how = std::to_string(usehow);
    });
}

void WebPacket::Send_game_offreward(int type, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::OffReward(type == 2), success, fail);
    // The leading :: names the handler at namespace scope that takes the reply, past any member
    // called SetOffReward.
    Ask<game_offreward>({success, fail, error}, ::SetOffReward, [=](game_offreward& ask) { ask.type = std::to_string(type); });
}
