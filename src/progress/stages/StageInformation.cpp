/*
 * Redraws the strip at every fixed step from the lane, the battle data and the player's timers, so
 * nobody has to notify it of a change. A new stage is noticed by comparing the number on screen
 * with the current one. The banners work differently: they are switched on once and hidden by a
 * delayed call after the length of their animation.
 */
#include "progress/stages/StageInformation.h"

#include "battle/lane/UnitBaseManager.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ToStringExtensions.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(StageInformation, StageWaveMarker)

void StageWaveMarker::SetMarkerVisible(bool active)
{
    for (const Ref<SceneObject>& light : markerOn_) GUtil::TrySetActive(light, active);
    if (markerAni_) markerAni_->SetEnabled(active);
    // This is called at every step, so the animation restarts only when the marker goes from dark
    // to lit. Without isLit_ it would begin again each time and never get past its start.
    if (markerAni_ && active && !isLit_) markerAni_->Replay();
    isLit_ = active;
}

void StageInformation::OnFirstFrame()
{
    for (size_t i = 0; i < autoFunction_.size(); i++) autoFunction_[i]->clicked.Add([this, i] { OnClickAutoPopup(int(i)); });
    // Fills the strip at once, so that it doesn't show its initial contents until the first step.
    OnFixedStep();
}

void StageInformation::OnFixedStep()
{
    ShowLimit();
    ShowWaves();
    ShowBoosts();
}

// ---- the stage ---------------------------------------------------------------------------------------------------------

void StageInformation::ShowLimit()
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    GUtil::TrySetActive(stageGage_, lane.IsLimitTime());
    if (!lane.IsLimitTime()) return;
    UIUtil::SetUI_ImageFillAmount(redStageGage_, lane.RateLimitHealth());
    UIUtil::SetUI_ImageFillAmount(whiteStageGage_, lane.RateLimitTime());
}

void StageInformation::ShowWaves()
{
    // While mIsPrevStage is set, the number and the markers stay as they were.
    if (UnitBaseManager::Instance().mIsPrevStage) return;
    const UnitBaseData& battle = UnitBaseData::Instance();
    if (stageNumberTxt_->text != battle.ToStringCurStage()) BeginStage();
    for (int wave = 0; const Ref<StageWaveMarker>& marker : waveMarkerLst_)
    {
        // With five waves in the stage and GetCurStageInWave at 2, markers 0 to 4 are shown and 0
        // and 1 are lit. The count goes up in the second call, so both calls see the same wave.
        marker->Owner()->SetActive(wave < battle.GetStageTotalWave());
        marker->SetMarkerVisible(wave++ < battle.GetCurStageInWave());
    }
}

void StageInformation::BeginStage()
{
    stageNumberTxt_->SetText(UnitBaseData::Instance().ToStringCurStage());
    // Darkening all markers clears isLit_, so a wave that is already reached in the new stage
    // plays its animation again.
    for (const Ref<StageWaveMarker>& marker : waveMarkerLst_) marker->SetMarkerVisible(false);
    if (!bossWarning_ || !UnitBaseData::Instance().IsBossStage()) return;
    bossWarning_->Owner()->SetActive(true);
    CallLater("warning", bossWarning_->Length(), [this] { WarningDisable(); });
}

void StageInformation::SetBossStageEnd(int64_t gold, float time)
{
    if (!bossWarningout_) return;
    bossWarningout_->Owner()->SetActive(true);
    UIUtil::SetUI_TextAddListner(bossTimeText_, ToStringExtensions::TimeStringMS(time));
    UIUtil::SetUI_TextAddListner(bossGoldText_, ToStringExtensions::MoneyNumberString3(gold, true));
    CallLater("cleared", bossWarningout_->Length(), [this] { BossEndDisable(); });
}

void StageInformation::BossEndDisable() { GUtil::TrySetActive(bossWarningout_, false); }
void StageInformation::WarningDisable() { GUtil::TrySetActive(bossWarning_, false); }

// ---- the boosts --------------------------------------------------------------------------------------------------------

void StageInformation::ShowBoosts()
{
    DataTime& time = DataUserMgr::Instance().DataTime;
    const bool hasAutoMerge = DataGlobal::IsAutoPlayStage() || time.IsAutoPlayMonthly;
    const bool hasCardCharge = TutorialManager::IsPassed(TutorialID::UnlockCardCharge, false);
    CheckAutoFunctionTime(0, hasAutoMerge, time.IsAutoMergeTime(), time.RateAutoMerge(), time.AutoMerge);
    CheckAutoFunctionTime(1, hasCardCharge, time.IsCardChargeTime(), time.RateCardCharge(), time.CardCharge);
    CheckAutoFunctionTime(
        2, DataGlobal::IsBattleSpeedStage(), time.IsBattleSpeedTime(), time.RateBattleSpeed(), time.BattleSpeed);
}

void StageInformation::CheckAutoFunctionTime(
    size_t boost, bool isVisible, bool isPlay, float fValue, const std::string& timeString)
{
    // A boost without a button is skipped. The other lists must be at least as long as
    // autoFunction_, because at() throws on a missing entry.
    if (boost >= autoFunction_.size()) return;
    autoFunction_[boost]->Owner()->SetActive(isVisible);
    autoFunctionTime_.at(boost)->fillAmount = isPlay ? fValue : 0;
    autoFunctionTimeText_.at(boost)->SetText(isPlay ? std::string_view(timeString) : "--:--");
    effectObject_.at(boost)->SetActive(isPlay);
    effectIcon_.at(boost)->SetActive(!isPlay);
}

void StageInformation::OnClickAutoPopup(int autoNum)
{
    // Boosts 0, 1 and 2 are logged as 5, 6 and 7, and other numbers as 0.
    KRV_Helper::Instance().FA_LogMenu("stage_menu", autoNum >= 0 && autoNum <= 2 ? 5 + autoNum : 0);
    PopupManager::Instance().ShowPopupEfficiency();
}
