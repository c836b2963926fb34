// The Summon button's charges: it shows how many there are, takes one for each card and gives one back every few seconds. The
// count itself is the player's (DataTime); bought cards are spent before charges, and in a fever nothing is.
#pragma once

#include "engine/objects/Component.h"
#include "engine/sprites/Sprite.h"

#include <array>

class Animator;
class CardCreateMoveEffect;
class Image;
class Text;
struct CardInformation;

class CardCreateTimer : public Component
{
public:
    std::string cardCreateEffectRes_;           // the template of the flying card
    std::vector<Sprite> cardCountSprite_;       // by the number of charges; the last one stands for all above
    std::vector<Sprite> btnSprite_;             // under the board, and under another tab
    std::vector<Ref<SceneObject>> changeImage_; // what is on the button then
    Ref<Image> btnMainSprite_, cardCountImage_, imgFillCount;
    Ref<Text> countText;
    Ref<SceneObject> coming_, bought_; // beside the count: the next charge on its way, or that these cards are extra
    Ref<Animator> cardAnimator_, cardCreateEffect_;
    Ref<SceneObject> cardCreateFeverEffect_, cardEffectParent_;

    static bool IsCreate(); // there is a charge or a bought card
    void Reset();           // the next charge takes a whole period from now
    void UpdateCount();
    void CreateCardCount(); // a card was made
    void CardCreateEffectUpdate(const CardInformation& card, Vector3 worldGoal, std::function<void()> landed);
    void BtnClickSprite(bool isActive); // active: it summons; else it leads back to the board
    void DisableCardEffect();

    void OnFirstFrame() override;
    void OnFrame() override;
    FIELDS(cardCreateEffectRes_, cardCountSprite_, btnSprite_, changeImage_, btnMainSprite_, cardCountImage_, imgFillCount,
        countText, coming_, bought_, cardAnimator_, cardCreateEffect_, cardCreateFeverEffect_, cardEffectParent_)

private:
    void Refill();

    double addStartTime_ = 0;                               // game time at which the present period began
    std::array<int, 3> shown_{-1, -1, -1};                  // charges, capacity and bought cards, as the text has them
    std::vector<Ref<CardCreateMoveEffect>> cardMovingList_; // the hidden ones are free
};
