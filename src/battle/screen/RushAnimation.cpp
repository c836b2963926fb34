/*
 * Runs two counters from their values before a rush to those after it. SetRushInfo fixes both ends
 * and the duration, and OnFixedStep then shows the values in between.
 */
#include "battle/screen/RushAnimation.h"

#include "engine/drawing/Text.h"
#include "presentation/AudioManager.h"
#include "scene/GUtil.Objects.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

COMPONENTS(RushAnimation)

void RushAnimation::SetRushInfo(float length)
{
    constexpr float rest = 0.5f; // seconds for which the result stands
    AudioManager::Instance().PlayEffect("ui_breakthrough");
    mUpdateEndTime = 0;
    // A clip of 2 seconds counts for 1.5. One of half a second or less gives 0, which shows the
    // result at once and keeps OnFixedStep from dividing by zero.
    mEndTime = std::max(0.0f, length - rest);
    mStartStage = UnitBaseData::Instance().mPrevStage;
    mEndStage = UnitBaseData::Instance().mStartStage;
    mEndGold = DataUserMgr::Instance().Gold();
    // The start is reckoned back from the present gold, and not below zero.
    mStartGold = std::max<int64_t>(0, mEndGold - DataUserMgr::Instance().RewardGold);
    if (mEndTime == 0) Show(mEndStage, mEndGold);
    else Show(mStartStage, mStartGold);
}

void RushAnimation::OnFixedStep()
{
    if (mEndTime == 0) return;
    mUpdateEndTime = std::min(mUpdateEndTime + Time::Delta(), mEndTime);
    // Half way from stage 100 to 200 the rate is 0.5 and the label says 150; fractions are cut
    // off.
    const auto between = [rate = mUpdateEndTime / mEndTime](
                             int64_t start, int64_t end) { return int64_t(std::lerp(float(start), float(end), rate)); };
    Show(between(mStartStage, mEndStage), between(mStartGold, mEndGold));
}

void RushAnimation::Show(int64_t stage, int64_t gold)
{
    if (GUtil::IsActive(mTxt_Stage)) mTxt_Stage->SetText(std::to_string(stage));
    if (GUtil::IsActive(mTxt_Gold)) mTxt_Gold->SetText(std::to_string(gold));
}
