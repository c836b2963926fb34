// Which features are open, and where something waits for the player. Features open by stages: IsReached asks for the best stage
// of all tribes, IsOpening is true only in the moment in which the lane first arrives there.
#include "rules/DataGlobal.h"
#include "battle/lane/UnitBaseManager.h"
#include "features/tutorial/TutorialManager.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/account/SaveCheck.h"
#include "rules/progress/StageReturn.h"
#include "rules/shop/ShopLevels.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/stages/TutorialTypes.h"
#include "ui/main/TabManager.h"

#include <algorithm>

namespace
{
// The gate's own stage counts as reached: with a best stage of 50, a gate at 50 is open and one at
// 51 isn't.
bool IsReached(int stage) { return UnitBaseData::Instance().ArriveMaxStage() >= stage; }
bool IsOpening(int stage) { return UnitBaseData::Instance().IsMaxOverStage(stage); }
bool IsTaught(TutorialID tutorial) { return TutorialManager::IsPassed(tutorial, true); }

int AdventureStage() // which opens the first of the adventures
{
    const DataBase& rules = DataGlobal::Base;
    // With gates at 120, 80 and 200 this gives 80, so the adventures as a whole open with the
    // earliest of them.
    return std::min({rules.exploration_stage, rules.darkcrack_stage, rules.catacomb_stage});
}
}

// ---- stages ----

bool DataGlobal::IsAutoPlayStage() { return IsReached(Base.auto_play_stage); }
bool DataGlobal::IsChargeSpeedStage() { return IsReached(Base.charge_speed_stage); }
bool DataGlobal::IsBattleSpeedStage() { return IsReached(Base.battle_speed_stage); }
bool DataGlobal::IsHeroTamingStage() { return IsReached(Base.hero_taming_stage); }
bool DataGlobal::IsBuffStage() { return IsReached(Base.buff_stage); }
bool DataGlobal::IsImmediateStage() { return IsReached(Base.immediate_stage); }
bool DataGlobal::IsExplorationStage() { return IsReached(Base.exploration_stage); }
bool DataGlobal::IsDarkCrackStage() { return IsReached(Base.darkcrack_stage); }
bool DataGlobal::IsCatacombStage() { return IsReached(Base.catacomb_stage); }
bool DataGlobal::IsArenaStage() { return IsReached(Base.arena_stage); }
bool DataGlobal::IsAdventureStage() { return IsReached(AdventureStage()); }

// By the stage that is played, not by the best.
bool DataGlobal::IsReturnStage() { return StageReturn::IsFarEnough(Base, UnitBaseData::Instance().CurStage()); }

bool DataGlobal::IsOpenAutoPlayStage() { return IsOpening(Base.auto_play_stage); }
bool DataGlobal::IsOpenChargeSpeedStage() { return IsOpening(Base.charge_speed_stage); }
bool DataGlobal::IsOpenBattleSpeedStage() { return IsOpening(Base.battle_speed_stage); }
bool DataGlobal::IsOpenHeroTamingStage() { return IsOpening(Base.hero_taming_stage); }
bool DataGlobal::IsOpenBuffStage() { return IsOpening(Base.buff_stage); }
bool DataGlobal::IsOpenImmediateStage() { return IsOpening(Base.immediate_stage); }
bool DataGlobal::IsOpenExplorationStage() { return IsOpening(Base.exploration_stage); }
bool DataGlobal::IsOpenDarkCrackStage() { return IsOpening(Base.darkcrack_stage); }
bool DataGlobal::IsOpenCatacombStage() { return IsOpening(Base.catacomb_stage); }
bool DataGlobal::IsOpenArenaStage() { return IsOpening(Base.arena_stage); }
bool DataGlobal::IsOpenAdventureStage() { return IsOpening(AdventureStage()); }
// One stage past the setting, unlike the others: with a return_stage of 100 it is true on arrival
// at 101.
bool DataGlobal::IsOpenReturnStage() { return IsOpening(Base.return_stage + 1); }

// ---- return and rush ----

bool DataGlobal::IsEnableAlarmReturn() { return IsReturnStage() && DataUserMgr::Instance().DataTime.IsReturnTime(); }

// Stricter than the alarm: the answer is no while the lane is changing stages and until the lesson
// is passed. Without a lane manager there is no change to wait for.
bool DataGlobal::IsEnableReturn()
{
    const bool isOnTheWay = UnitBaseManager::_isCreated() && UnitBaseManager::Instance().mIsStageChange;
    return !isOnTheWay && IsTaught(TutorialID::UnlockReturn) && IsEnableAlarmReturn();
}

// True only after a failed stage, so without a lane manager the answer is no. The lesson isn't
// asked for here, as it is in IsEnableReturn.
bool DataGlobal::IsCheckReturn()
{
    return UnitBaseManager::_isCreated() && UnitBaseManager::Instance().mIsFailStage && IsEnableAlarmReturn();
}
// The stage test is the one of UnitBaseData, not this class's own method of the same name.
bool DataGlobal::IsEnableImmediate()
{
    return UnitBaseData::Instance().IsImmediateStage() && DataUserMgr::Instance().DataTime.IsImmediateTime();
}
// Narrower than IsEnableImmediate: the free use has to be due as well.
bool DataGlobal::IsCheckImmediate() { return DataUserMgr::Instance().DataTime.IsImmediateFreeTime() && IsEnableImmediate(); }

// ---- boosters ----

namespace
{
// The three boosters share one lesson, UnlockCardCharge, and one open stage among the three is
// enough.
bool HasBoosters()
{
    return IsTaught(TutorialID::UnlockCardCharge) &&
        (DataGlobal::IsAutoPlayStage() || DataGlobal::IsChargeSpeedStage() || DataGlobal::IsBattleSpeedStage());
}
}

// The lesson may come before the stage: it depends on merges.
bool DataGlobal::IsAutoChargeBattleStage() { return TutorialManager::IsRunning(TutorialID::UnlockCardCharge) || HasBoosters(); }

// True on arrival at any of the three stages, and without asking for the lesson as HasBoosters
// does.
bool DataGlobal::IsOpenAutoChargeBattleStage()
{
    return IsOpenAutoPlayStage() || IsOpenBattleSpeedStage() || IsOpenChargeSpeedStage();
}
bool DataGlobal::IsOpenMainBtn() { return IsOpenAutoChargeBattleStage(); }

// True only while nothing runs: a single active boost, whichever it is, turns it off even if the
// other two are idle.
bool DataGlobal::IsAutoChargeBattle()
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    const bool isBoosted = time.IsAutoMergeTime() || time.IsCardChargeTime() || time.IsBattleSpeedTime();
    return !isBoosted && HasBoosters();
}

// ---- adventures ----

bool DataGlobal::IsCheckHeroTamingStage() { return IsHeroTaming() && IsHeroTamingStage(); }
bool DataGlobal::IsCheckExplorationStage() { return DataUserMgr::Instance().IsSpecialCard() && IsExplorationStage(); }
bool DataGlobal::IsExplorationTable() { return IsExplorationEnablReward() || IsExplorationEnableDispatch(); }
// On arrival it is true even without a special card; afterwards it takes the card, the stage and
// either a reward or a possible dispatch.
bool DataGlobal::IsExploration() { return IsOpenExplorationStage() || (IsCheckExplorationStage() && IsExplorationTable()); }
// The dark crack and the catacomb count only on arrival, while the exploration also counts later,
// whenever something waits there.
bool DataGlobal::IsAdventure()
{
    return IsOpenAdventureStage() || IsOpenDarkCrackStage() || IsOpenCatacombStage() || IsExploration();
}

// ---- rewards ----

bool DataGlobal::IsShopVip()
{
    const int viplevel = DataUserMgr::Instance().VIPLevel();
    // At VIP level 3 the entries with an ID up to 3 are looked at, and one whose IsReward is still
    // false is enough.
    return std::any_of(LstShopVip.begin(), LstShopVip.end(),
        [=](const auto& level) { return level.value->ID <= viplevel && !level.value->IsReward; });
}

bool DataGlobal::IsBattlePassReward()
{
    return std::any_of(LstShopBattlePass.begin(), LstShopBattlePass.end(),
        [](const auto& level) { return level.value->IsEnableReward() || level.value->IsEnableRewardPass(); });
}

// ---- presentations of what has just opened ----

namespace
{
bool IsBoardFree() { return TabManager::_isCreated() && TutorialManager::IsEmptyWindow(); }
}

// This one and the next three ask for a reached stage, not for the arrival, so a presentation that
// found the board occupied stays due. They don't set the flag in SaveCheck themselves and remain
// true until it is set elsewhere.
bool DataGlobal::IsUlockCharging() { return !SaveCheck.IsFreeCharging && IsChargeSpeedStage() && IsBoardFree(); }
bool DataGlobal::IsUlockBattleSpeed() { return !SaveCheck.IsFreeBattleSpeed && IsBattleSpeedStage() && IsBoardFree(); }
bool DataGlobal::IsUlockAutoPlay() { return !SaveCheck.IsFreeAutoPlay && IsAutoPlayStage() && IsBoardFree(); }
bool DataGlobal::IsUlockHeroTaming() { return !SaveCheck.IsHeroTaming && IsHeroTamingStage() && IsBoardFree(); }

// Sends up to three independent requests. The exploration needs a special card besides its stage,
// the other two just their stage.
void DataGlobal::CheckStageToTable()
{
    WebPacket& server = WebPacket::Instance();
    if (IsCheckExplorationStage()) server.Send_explore_list();
    if (IsCatacombStage()) server.Send_catacomb_list();
    if (IsDarkCrackStage()) server.Send_worldboss_ranking();
}
