// The player's three boosters: automatic merging, faster card charges and double battle speed.
#include "state/DataTime.h"
#include "base/Text.h"
#include "foundation/ToStringExtensions.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "state/UnitBaseData.h"

#include <algorithm>

namespace
{
// Up to the limit `total` stays and `passed` grows; above it `passed` is 0 and `total` shrinks.
void Add(float& total, float& passed, float limit, float seconds)
{
    // Take a limit of 100 with 80 granted and 30 passed: adding 40 gives 120, which is folded to
    // 90 granted and 0 passed. What is left, 50 + 40, comes out the same either way.
    total += seconds;
    if (total <= limit) return;
    total -= passed;
    passed = 0;
}

// True when the booster runs out in this moment.
bool Pass(float& total, float& passed, float limit, float seconds)
{
    // An empty booster answers false, so the true of its end is given once and not on each later
    // step.
    if (total <= 0) return false;
    if (total > limit)
    {
        // The step that crosses the limit is split. With a limit of 100 and 105 granted, 10
        // seconds lead to 95; `passed` becomes 5 and `total` goes back to 100, so 95 are still
        // left.
        total -= seconds;
        passed = std::max(0.0f, limit - total);
        total = std::max(total, limit);
        return false;
    }
    passed += seconds;
    if (passed < total) return false;
    // Both go to zero together, or the next grant would start with time already used up.
    total = passed = 0;
    return true;
}

// Room is judged by what is left, not by the size of the next grant. With a limit of 100 and 99
// left there is still room, so a grant may go beyond the limit.
bool HasRoom(float total, float passed, float limit) { return total <= 0 || total - passed < limit; }

float Rate(float total, float passed, float limit, std::string& text)
{
    const float left = total - passed;
    // This also guards the division below: `total` is above 0 whenever it is reached.
    const bool isRunning = total > 0 && left > 0;
    text = isRunning ? ToStringExtensions::TimeStringMS(left) : ShortestText(total) + ":00";
    if (!isRunning) return 0;
    // Above the limit the bar stays full while the text counts down. Below it, 80 granted and 20
    // passed give 0.75.
    return total > limit ? 1 : 1 - passed / total;
}

void TidyUp(float& total, float& passed)
{
    if (total <= 0) total = passed = 0;
}
}

void DataTime::InitTime()
{
    // Under endless merging the stored seconds are left alone, here and in CheckTime, so they are
    // still there if it ends.
    if (!IsAutoPlay) TidyUp(AutoMergeTime, UpdateAutoMergeTime);
    TidyUp(CardChargeTime, UpdateCardChargeTime);
    TidyUp(BattleSpeedTime, UpdateBattleSpeedTime);
    // The speed itself is held by UnitBaseData and has to be set to match the loaded seconds.
    UnitBaseData::Instance().SetSpeed(IsBattleSpeedTime());
}

void DataTime::CheckTime(float seconds)
{
    const DataBase& rules = DataGlobal::Base;
    if (!IsAutoPlay) Pass(AutoMergeTime, UpdateAutoMergeTime, rules.auto_play_max, seconds);
    Pass(CardChargeTime, UpdateCardChargeTime, rules.charge_speed_max, seconds);
    // Only this booster needs an action at its end. The other two are looked up through their
    // seconds, as DataUserMgr::ChargeTime does.
    if (Pass(BattleSpeedTime, UpdateBattleSpeedTime, rules.battle_speed_max, seconds)) UnitBaseData::Instance().SetSpeed(false);
}

void DataTime::AddAutoMergeTime(float addtime)
{
    Add(AutoMergeTime, UpdateAutoMergeTime, DataGlobal::Base.auto_play_max, addtime);
}
void DataTime::AddCardChargeTime(float addtime)
{
    Add(CardChargeTime, UpdateCardChargeTime, DataGlobal::Base.charge_speed_max, addtime);
}
// Changes the seconds only; the speed in UnitBaseData is not touched here.
void DataTime::AddBattleSpeedTime(float addtime)
{
    Add(BattleSpeedTime, UpdateBattleSpeedTime, DataGlobal::Base.battle_speed_max, addtime);
}

bool DataTime::IsRestAutoMergeTime() const
{
    // Endless merging leaves no room, since more seconds would add nothing to it.
    return !IsAutoPlay && HasRoom(AutoMergeTime, UpdateAutoMergeTime, DataGlobal::Base.auto_play_max);
}
bool DataTime::IsRestCardChargeTime() const
{
    return HasRoom(CardChargeTime, UpdateCardChargeTime, DataGlobal::Base.charge_speed_max);
}
bool DataTime::IsRestBattleSpeedTime() const
{
    return HasRoom(BattleSpeedTime, UpdateBattleSpeedTime, DataGlobal::Base.battle_speed_max);
}
bool DataTime::IsAddAutoMergeTime() const { return DataGlobal::IsAutoPlayStage() && IsRestAutoMergeTime(); }
bool DataTime::IsAddCardChargeTime() const { return DataGlobal::IsChargeSpeedStage() && IsRestCardChargeTime(); }
bool DataTime::IsAddBattleSpeedTime() const { return DataGlobal::IsBattleSpeedStage() && IsRestBattleSpeedTime(); }

float DataTime::RateAutoMerge()
{
    if (!IsAutoPlay) return Rate(AutoMergeTime, UpdateAutoMergeTime, DataGlobal::Base.auto_play_max, AutoMerge);
    // The seconds do not matter here, so text and bar are fixed and Rate is not asked.
    AutoMerge = "∞";
    return 1;
}

float DataTime::RateCardCharge()
{
    return Rate(CardChargeTime, UpdateCardChargeTime, DataGlobal::Base.charge_speed_max, CardCharge);
}
float DataTime::RateBattleSpeed()
{
    return Rate(BattleSpeedTime, UpdateBattleSpeedTime, DataGlobal::Base.battle_speed_max, BattleSpeed);
}
