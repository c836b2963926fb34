// The screen over the raid: the time left, the way to the boss's next threshold, the damage, and what it has earned so far.
#pragma once

#include "engine/drawing/Image.h"
#include "modes/ModeDisplay.h"

class TipTouchMessage;

class DarkCrack : public ModeDisplay
{
public:
    Ref<Image> timerGage_, bossGageImage_;
    std::vector<Ref<Text>> damageText_; // of this fight, of today, of the period
    Ref<SceneObject> nothingWon_;
    Ref<SceneObject> rewardObj_; // holds the rest
    Ref<Text> goldRewardText_, upgradeRewardText_, diaRewardText_;
    Ref<Image> stoneImage_;
    Ref<TipTouchMessage> stoneTipMsg_;
    Ref<Animator> rewardAni_; // springs at each threshold

    DarkCrack() : ModeDisplay(USE_DECK::DARKCRACK) {}
    void Reset() override;
    void OnFixedStep() override;

    FIELDS_OF(ModeDisplay, timerGage_, bossGageImage_, damageText_, nothingWon_, rewardObj_, goldRewardText_, upgradeRewardText_,
        diaRewardText_, stoneImage_, stoneTipMsg_, rewardAni_)

private:
    std::string TimeText(int seconds) const override;
    void ShowDamage(size_t place, float damage);
    void ShowRewards();

    std::array<float, 3> shownDamage_{};
    int shownWave_ = 0;
};
