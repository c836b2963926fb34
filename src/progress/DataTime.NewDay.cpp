// The day ends at midnight UTC. In its last minutes lists count as not yet fetched; at midnight the counters of the day start
// anew and its lists come from the server. When the game is closed at midnight, the next login brings the new day.
#include "engine/Engine.h"
#include "features/heroes/PageHeroExploration.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "modes/catacomb/PageCatacomb.h"
#include "modes/darkcrack/PageWorldBoss.h"
#include "modes/dispatch/PageHeroAdventure.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "rules/DataGlobal.h"
#include "rules/WithoutServer.h"
#include "rules/modes/ZOrnaCatacombMgr.h"
#include "rules/packets/Quests.h"
#include "rules/packets/Saving.h"
#include "rules/packets/Shop.h"
#include "rules/quests/AttendanceReward.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/OpenScreen.h"

#include <algorithm>

void DataTime::Update()
{
    constexpr double SecondsPutBack = -60; // less than a minute is no matter
    const DateTime now = Clock::UtcNow(), before = std::exchange(steppedAt_, now);
    const double passed = before.ticks == 0 ? 0 : now.SecondsSince(before);
    if (passed < SecondsPutBack)
    {
        WithoutServer::ShortenWaits(before);
        FetchDates();
    }

    CheckTime(Engine::FixedStepSeconds);
    ResetCheck();
    if (IsPrevResetTime()) PrevReset();
    DataGlobal::Update(float(std::max(0.0, passed))); // letters and the raid's week end also while the player is elsewhere
}

void DataTime::ResetCheck()
{
    // A second save beside the one under way would be dropped without an answer, and the new day with it. A claim under way is
    // for the old day, which has to last until its answer.
    const bool isClaiming = WebPacket::IsSendPacket<attendance_reward>() || WebPacket::IsSendPacket<shop_battlepassreward>();
    if (HasDayEnded() && (isClaiming || WebPacket::IsSendPacket<game_savedata>())) return;
    if (!IsResetTime()) return;
    SetResetTime([](const std::string& result) {
        constexpr double SecondsToAskAgain = 10;
        DataTime& time = DataUserMgr::Instance().DataTime;
        if (result != "1") return time.Reset();
        time.ResetUtcTime = Today();
        time.askAgainAt_ = Clock::UtcNow().AddSeconds(SecondsToAskAgain);
        time.isNewDayAwaited_ = false;
    });
}

bool DataTime::IsResetTime()
{
    if (ResetUtcTime.ticks == 0)
    {
        SetResetTime({});
        if (loadedAt_.ticks != 0 && loadedAt_.Date() < Today()) ResetUtcTime = Today(); // midnight came during the loading
        return false;
    }
    if (!HasDayEnded()) return false;
    SetResetTime();
    return isNewDayAwaited_ = true;
}

void DataTime::ClearResetTime(DateTime loadedAt)
{
    ResetUtcTime = steppedAt_ = {};
    loadedAt_ = loadedAt;
    isNewDayAwaited_ = false;
}

void DataTime::SetResetTime()
{
    ResetUtcTime = Today().AddDays(1);
    askAgainAt_ = {};
}

void DataTime::SetResetTime(std::function<void(const std::string&)> successCallBack)
{
    SetResetTime();
    const auto goOnAsBefore = [](const std::string&) { DataUserMgr::Instance().DataTime.isNewDayAwaited_ = false; };
    WebPacket::Instance().Send_game_savedata(std::move(successCallBack), goOnAsBefore, goOnAsBefore);
}

bool DataTime::HasDayEnded() const { return ResetUtcTime.ticks != 0 && std::max(ResetUtcTime, askAgainAt_) < Clock::UtcNow(); }

bool DataTime::IsDayOver() const { return isNewDayAwaited_ || HasDayEnded(); }
bool DataTime::IsPrevResetTime() const { return ResetUtcTime.ticks == 0 || DiffResetSecond() < 300; }
void DataTime::PrevReset() { WebPacket_Receive::PrevReset(); }

std::string DataTime::DiffResetSecondString() const
{
    return ToStringExtensions::TimeStringHMS(float(std::max(0, int(DiffResetSecond()))));
}

eWeek DataTime::TodayWeek() { return WeekOf(Today()); }

// ---- a new day ----

namespace
{
// Each list is asked for when the one before has come. A page that shows yesterday's list closes, and a message says why.
void FetchRaid(const std::string&)
{
    const auto close = [](const std::string&) {
        if (auto* page = OpenScreen<PageWorldBoss>()) page->ResetDayWorldBoss();
    };
    WebPacket::Instance().Send_worldboss_ranking(close, {}, {});
}

void FetchCatacomb(const std::string&)
{
    const auto goOn = [](const std::string& result) {
        if (auto* page = OpenScreen<PageCatacomb>()) page->ResetDayCatacomb();
        FetchRaid(result);
    };
    WebPacket::Instance().Send_catacomb_list(goOn, {}, {});
}

void FetchDispatches(const std::string&)
{
    const auto goOn = [](const std::string& result) {
        if (auto* page = OpenScreen<PageHeroAdventure>()) page->ResetDayAdvanture();
        FetchCatacomb(result);
    };
    WebPacket::Instance().Send_explore_list(goOn, {}, {});
}

void FetchPass() { WebPacket::Instance().Send_shop_battlepass(FetchDispatches, {}, {}); }

// The shop's list tells of a new season of the pass, but not that the battle points have gone with the old one.
void FetchShopAndBuffs(const std::string&)
{
    const auto goOn = [season = DataGlobal::mBattlePassStart](const std::string& result) {
        if (DataGlobal::mBattlePassStart == season) FetchDispatches(result);
        else FetchPass();
    };
    WebPacket::Instance().Send_Start(goOn, {}, {});
}
}

// The device's clock was ahead, so all dates that came meanwhile are too late. By now the server has corrected its own.
void DataTime::FetchDates()
{
    const auto fetch = [](const std::string&) { WebPacket::Instance().Send_game_loadall(FetchShopAndBuffs, {}, {}); };
    SetResetTime();
    PrevReset();
    WebPacket::Instance().Send_game_saveall(
        [fetch](const std::string&) { WebPacket::Instance().Send_quest_list(fetch, {}, {}); }, {}, {});
}

void DataTime::Reset()
{
    isNewDayAwaited_ = false;
    PrevReset(); // the game may have slept through the day's last minutes
    FreeImmediateCnt = 0;
    DataGlobal::DayReset();
    UnitBaseData::Instance().DayReset();
    IsMonthlyReward = false;
    if (ConstClass::ISNOTPACKET)
    {
        DataGlobal::MakeExplorationTable();
        IsAttendance = false;
        AttendanceDay = AttendanceReward::DayAfter(AttendanceDay);
        return;
    }
    if (auto* page = OpenScreen<PageHeroExploration>()) page->FetchOffers();
    WebPacket::Instance().Send_game_loadall(FetchShopAndBuffs, {}, {});
}
