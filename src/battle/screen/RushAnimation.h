// The counters of a rush: while its first clip plays, stage and gold run up to where the rush has brought the player.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/objects/Component.h"

#include <cstdint>

class RushAnimation : public Component
{
public:
    Ref<Text> mTxt_Stage, mTxt_Gold;

    void SetRushInfo(float length); // of the clip: they arrive a little before its end

    void OnFixedStep() override;
    FIELDS(mTxt_Stage, mTxt_Gold)

private:
    void Show(int64_t stage, int64_t gold);

    int32_t mStartStage = 0, mEndStage = 0;
    int64_t mStartGold = 0, mEndGold = 0;
    float mEndTime = 0, mUpdateEndTime = 0; // 0: they don't run
};
