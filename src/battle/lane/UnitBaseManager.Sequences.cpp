// Loss, return and rush. Each is a chain of steps that the battle screen calls as its animation goes on; while a mode covers
// the main lane there is no animation, and the steps run at once.
#include "battle/lane/UnitBaseManager.h"

#include "battle/screen/BattleUIManager.h"
#include "battle/units/UnitBase.h"
#include "battle/view/EffectManager.h"
#include "features/tutorial/TutorialManager.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "presentation/effects/DirectionManager.h"
#include "rules/DataGlobal.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/stages/TutorialTypes.h"
#include "ui/main/PageManager.h"
#include "ui/markers/CheckPointManager.h"

namespace
{
constexpr float SequenceDelay = 1;                                       // seconds before the screen is covered
constexpr int CurtainAnimator = 0, ReturnAnimator = 1, RushAnimator = 2; // of the battle screen
}

// Does nothing while a catacomb or raid covers the lane, because the effects and numbers on the
// battle screen then belong to that mode and a loss on the unseen lane must not wipe them.
void UnitBaseManager::ClearScreen()
{
    if (!IsSeen()) return;
    DirectionManager::Instance().ClearMove();
    EffectManager::Instance().ClearSkillEffect();
    BattleUIManager::Instance().ClearBattleUIManager();
}

// What both curtains hide first.
void UnitBaseManager::StrikeStage()
{
    ClearHeroData();
    mIsPrevStage = false;
    ClearScreen();
}

// ---- loss ----

void UnitBaseManager::FailResetZOrnaData()
{
    BattleUIManager& screen = BattleUIManager::Instance();
    screen.ClearAnimation();
    CancelCalls();
    SetChange(true, true);
    // Kept now because FailResetWave() in the middle step moves the data to another stage, while
    // the log entry written at the very end still has to name the one that was lost.
    mFailStage = UnitBaseData::Instance().CurStage();
    screen.HidePopupAlarm();
    AudioManager::Instance().PlayEffect("ui_fail");
    // Unseen, the middle and end steps run within this call. StartFailResetZOrnaData(), which
    // stops play for the time of the curtain, is left out, as Begin() follows at once anyway.
    if (!IsSeen())
    {
        MiddleFailResetZOrnaData();
        return EndFailResetZOrnaData();
    }
    screen.ClearHpGage();
    UnitBaseData::Instance().PlayBGMSound();
    // The three callbacks are the steps in order: play stops, the stage is swapped while it is
    // covered, then the heroes walk in. Each is bound to the lane's life, since the animation may
    // outlast it.
    screen.PlayAnimation(SequenceDelay, CurtainAnimator, "screen_effect_restart_ani", "screen_effect_restart_open_ani",
        WhileAlive(this, [this] { StartFailResetZOrnaData(); }), WhileAlive(this, [this] { MiddleFailResetZOrnaData(); }),
        WhileAlive(this, [this] { EndFailResetZOrnaData(); }));
}

// The order matters: the old units go first, then the data falls back, and only then does
// BuildStage() read the stage, the time limit and the wave from that data.
void UnitBaseManager::MiddleFailResetZOrnaData()
{
    StrikeStage();
    UnitBaseData::Instance().FailResetWave();
    BuildStage();
}

// No enemy moves yet. They are started by SetZOrnaStartDelay(), at the end of the callback that
// WalkHeroesIn() is given here.
void UnitBaseManager::EndFailResetZOrnaData()
{
    WalkHeroesIn([this] { EndFailResetZOrnaDataMove(); });
    Begin();
}

void UnitBaseManager::EndFailResetZOrnaDataMove()
{
    if (IsSeen())
    {
        const UnitBaseData& data = UnitBaseData::Instance();
        LogInfo("Stage Fail {0} and Tribe {1}", data.CurStage(), NameOf(data.meTribeType));
        KRV_Helper::Parameters parameters = KRV_Helper::WhoWhenAndLevel();
        parameters.emplace_back("Stage", mFailStage);
        parameters.emplace_back("Event", int(data.meTribeType));
        KRV_Helper::Instance().FA_LogEvent("stage_Fail", parameters);
        CheckPointManager::Instance().CheckReturnHero();
    }
    SetZOrnaStartDelay();
}

// ---- return and rush: the enemies walk off ----

void UnitBaseManager::ReturnZOrnaData(bool isReturnOrImmediate, bool isDia)
{
    // A second request is dropped while the first still runs. The flag stays up until
    // EndReturnResetZOrnaData() or ClearZOrna() lowers it.
    if (mIsMoveEnd) return;

    // A curtain that is still running does its work now, but no wave and no advice follow it.
    BattleUIManager::Instance().ClearAnimation();
    CancelCalls();
    if (isReturnOrImmediate && placedEnemies_ > 0 && !IsAlive(1)) // what still falls is beaten; a rush pays for it itself
    {
        ClearHeroData(1);
        EndFallenWave();
    }
    // Must come before the flags and the walk-off time are set below, since it zeroes mMoveEndTime
    // and lowers mIsMoveEnd. It also wipes the limit clock that EndFallenWave() may just have
    // loaded.
    ClearZOrna();
    StopBGMoveTime();
    ClearScreen();

    mIsReturnOrImmediate = isReturnOrImmediate;
    CountReturn(isDia);
    SetChange(true, false);
    // The two flags end at different times: mIsMoveEnd once the new stage begins,
    // mIsReturnAndImmediate only when its enemies start. Until then JudgeSide() reports neither a
    // win nor a loss.
    mIsMoveEnd = mIsReturnAndImmediate = true;
    BeginPlay();

    // FixedUpdateZOrna() counts this time down and then calls ReturnResetZOrnaData(). It counts
    // only above 0, so with nobody left to walk off the next step has to be called directly.
    mMoveEndTime = IsAlive(1) ? SendEnemiesOff() : 0;
    if (mMoveEndTime == 0) ReturnResetZOrnaData();
    DataUserMgr::Instance().SaveRegister();
}

void UnitBaseManager::CountReturn(bool isDia)
{
    AudioManager::Instance().PlayEffect(mIsReturnOrImmediate ? "ui_return" : "ui_rush");
    // A rush ends here: it is booked with the user's data but advances neither the achievement nor
    // the daily quest, which count returns alone.
    if (!mIsReturnOrImmediate) return DataUserMgr::Instance().SetImmediate(isDia);
    DataUserMgr::Instance().SetReturn(isDia);
    DataGlobal::AddQuestAchievement(eAchievement::return_cnt, 1);
    DataGlobal::AddQuestDaily(eDaily::returnstage, 1);
}

// The result is the time of the slowest living enemy: with walks of 1.5 and 2 seconds it is 2, and
// with no living enemy it is 0. The heroes are set idle first, so they stop fighting those who
// leave.
float UnitBaseManager::SendEnemiesOff()
{
    for (UnitBase* hero : Present(0)) hero->SetStateIdle();
    float longest = 0;
    for (UnitBase* enemy : Present(1))
    {
        if (!enemy->IsAlive()) continue;
        enemy->SetMoveEnd();
        longest = std::max(longest, enemy->TimeMoveEnd());
    }
    return longest;
}

// ---- then the heroes run after them, and the screen is covered ----

void UnitBaseManager::ReturnResetZOrnaData()
{
    SetChange(true, false);
    BattleUIManager::Instance().ClearAnimation();
    if (IsSeen()) return mIsReturnOrImmediate ? PlayReturn() : PlayRush();
    StartReturnResetZOrnaData();
    MiddleReturnResetZOrnaData();
    EndReturnResetZOrnaData();
}

// Unlike a rush, this chain stops halfway: under the cover it opens the stage selection, and the
// middle and end steps wait for SetTribeEndReturnResetZOrnaData().
void UnitBaseManager::PlayReturn()
{
    const auto uncovered = [] {
        BattleUIManager::Instance().SetTouchGuide(false);
        TutorialManager::Report(TutorialID::UnlockReturn);
    };
    const auto covered = [uncovered] {
        PageManager::Instance().ShowPageStageSelect();
        BattleUIManager::Instance().PlayAnimation(ReturnAnimator, "new_return_end_ani", uncovered);
    };
    BattleUIManager::Instance().SetTouchGuide(true);
    BattleUIManager::Instance().PlayAnimation(
        SequenceDelay, ReturnAnimator, "new_return_ani", WhileAlive(this, [this] { StartReturnResetZOrnaData(); }), covered);
}

void UnitBaseManager::PlayRush()
{
    // The touch guide is lowered last, after the new stage has begun.
    const auto uncovered = WhileAlive(this, [this] {
        EndReturnResetZOrnaData();
        BattleUIManager::Instance().SetTouchGuide(false);
    });
    BattleUIManager::Instance().SetTouchGuide(true);
    BattleUIManager::Instance().PlayAnimation(SequenceDelay, RushAnimator, "new_rush_start_ani", "new_rush_end_ani",
        WhileAlive(this, [this] { StartReturnResetZOrnaData(); }), WhileAlive(this, [this] { MiddleReturnResetZOrnaData(); }),
        uncovered);
}

void UnitBaseManager::SetTribeEndReturnResetZOrnaData(eTribeType etribetype)
{
    // The tribe has to be set before the middle step, whose MoveChapter() works out the new stage
    // from this data.
    UnitBaseData::Instance().SetStageTribe(etribetype);
    MiddleReturnResetZOrnaData();
    EndReturnResetZOrnaData();
    TutorialManager::Report(TutorialID::UnlockReturn);
}

void UnitBaseManager::MoveChapter()
{
    if (mIsReturnOrImmediate) UnitBaseData::Instance().ReturnResetWave();
    else UnitBaseData::Instance().ImmediateResetWave();
}

void UnitBaseManager::StartReturnResetZOrnaData()
{
    MoveChapter();
    // Side 1 is the enemies', so each hero runs to the entry point of the enemy place with the
    // same index, out at the far end of the field.
    for (UnitBase* hero : Present(0)) hero->SetMoveForward(mPositionStart[1][size_t(hero->mPos)]);
}

void UnitBaseManager::MiddleReturnResetZOrnaData()
{
    PrevMiddleReturnResetZOrnaData();
    NextMiddleReturnResetZOrnaData();
}

// The chapter moves once more, since the player may have chosen another tribe.
void UnitBaseManager::NextMiddleReturnResetZOrnaData()
{
    MoveChapter();
    BuildStage();
}

void UnitBaseManager::EndReturnResetZOrnaData()
{
    WalkHeroesIn([this] { SetZOrnaStartDelay(); });
    Begin();
    // From here another return or rush is accepted, even while the heroes are still walking in.
    mIsMoveEnd = false;
}
