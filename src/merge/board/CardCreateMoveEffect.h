// A new card on its way from the Summon button to its slot.
#pragma once

#include "engine/objects/Component.h"

class Animator;
class Image;
class Text;
struct CardInformation;

class CardCreateMoveEffect : public Component
{
public:
    Ref<Image> cardFrame_, cardImage_;
    Ref<Text> cardText_;
    Ref<Animator> cardAni_; // its length is that of the flight

    void UpdateCardInfo(const CardInformation& card, Vector3 worldGoal, std::function<void()> landed);
    void DisableCard(); // it has landed

    FIELDS(cardFrame_, cardImage_, cardText_, cardAni_)

private:
    std::function<void()> callback_;
};
