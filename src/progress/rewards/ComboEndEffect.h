// The banner at the end of a combo. It claims the combo's reward, shows it once the server has granted it, and lets it fly to
// the counters when it goes.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "rules/TableReward.h"
#include "ui/RectTransformBehaviour.h"

#include <vector>

class ComboEndEffect : public RectTransformBehaviour
{
public:
    std::vector<Ref<Image>> mComboRewardImg;
    std::vector<Ref<Text>> mComboRewardTxt; // one on each picture
    Ref<Animator> mAnimator;

    void SetComboEnd(int combo);
    void SetRewardData(const RewardList& list); // as many items as there are pictures
    void Release();

    FIELDS_OF(RectTransformBehaviour, mComboRewardImg, mComboRewardTxt, mAnimator)

private:
    void Show(const RewardList& list);
};
