/*
 * Dresses a flier as the new card, moves it from its parent's origin to the slot, then hides it
 * and reports the landing.
 */
#include "merge/board/CardCreateMoveEffect.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "merge/CardPictures.h"

COMPONENTS(CardCreateMoveEffect)

void CardCreateMoveEffect::UpdateCardInfo(const CardInformation& card, Vector3 worldGoal, std::function<void()> landed)
{
    callback_ = std::move(landed);
    CardPictures::ShowNormal(card, cardFrame_, cardImage_, cardText_);
    Owner()->SetActive(true);
    Owner()->SetPosition({});
    Tween::StopAll(Owner());
    Tween::MoveWorld(Owner(), worldGoal).Lasting(cardAni_->Length());
    // With a clip of one second the card lands after 0.95 seconds, just before the movement ends.
    CallLater("land", 0.95f * cardAni_->Length(), [this] { DisableCard(); });
}

void CardCreateMoveEffect::DisableCard()
{
    Owner()->SetActive(false);
    // The callback is taken out before it runs, so a second call reports nothing.
    if (const auto landed = std::exchange(callback_, nullptr)) landed();
}
