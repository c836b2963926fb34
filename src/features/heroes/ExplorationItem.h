// One slot of the taming page: the hero on offer, to be tried for free or bought; or a lock, until the player's VIP level opens
// it.
#pragma once

#include "engine/objects/Component.h"
#include "engine/sprites/Sprite.h"
#include "features/heroes/TamingOffer.h"

class Animator;
class Button;
class Image;
class PlayExploration;
class Text;
class TextTable;

class ExplorationItem : public Component
{
public:
    Ref<SceneObject> unlockedPanel_, lockedPanel_;
    Ref<SceneObject> offerPanel_; // the hero and the buttons; hidden when the slot is empty
    Ref<SceneObject> charcterTrans_, successTr;
    std::vector<Sprite> gradeSprite_; // the ground, by grade
    Ref<Image> gradeImg_;
    Ref<Text> diaCountText_, getCountText_, chanceText_, vipName_;
    Ref<TextTable> charName_;
    Ref<Button> diaButton_, getButton_;
    Ref<Animator> unlockDirection_, resetAnimation_;

    void InitExplorationItem(int _slotNumber, PlayExploration* _playAnimator);
    void TamingSlotUnlock(); // opens it before the player's eyes, when it may be
    void TamingDataSet();
    void ItemUnlocked(bool isUnlocked);
    void Reset();
    void ResetAni(); // a new offer has come

    bool IsLock() const;
    bool IsEnableHeroTaming() const; // it may be tried now
    void OnClickGetButton();
    void OnClickDiaButton();

    void OnDisabled() override;
    FIELDS(unlockedPanel_, lockedPanel_, offerPanel_, charcterTrans_, successTr, gradeSprite_, gradeImg_, diaCountText_,
        getCountText_, chanceText_, vipName_, charName_, diaButton_, getButton_, unlockDirection_, resetAnimation_)
    CALLS(OnClickGetButton, OnClickDiaButton)

private:
    bool IsBarred() const; // the player's VIP level is too low
    void ShowOutcome(TamingOffer::Outcome outcome);

    std::shared_ptr<HeroTaming> tamingData_; // none: the slot is empty
    Ref<PlayExploration> playAnimator_;
};
