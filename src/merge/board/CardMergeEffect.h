// Two cards become one. Each slot has this effect; it plays above the board, and for a special hero above the whole tab. The
// merge itself is over by then: the effect only says when its result is to be seen.
#pragma once

#include "engine/objects/Component.h"
#include "engine/sprites/Sprite.h"
#include "rules/merge/CardInformation.h"

class Animator;
class Image;
class Text;

class CardMergeEffect : public Component
{
public:
    using Done = std::function<void(bool wasSpecial)>;

    // Of the dragged card and of the one it was dropped on.
    std::vector<Ref<Image>> cardDepthSort_, cardImage_;
    std::vector<Ref<Text>> cardGradeTxt_;
    Ref<Animator> mergeAnimator_;
    Ref<Image> aniCardImage_, aniCardImage2_;            // the light behind them and the flash over them
    std::vector<Sprite> aniCardSprite_, aniCardSprite2_; // of those two: plain, and with a shining card

    bool isMergeEffect_ = false; // it plays
    bool isMergeMax_ = false;    // it plays for a special hero

    void SetMergeEffect(const CardInformation& source, const CardInformation& target, bool isMax, SceneObject* slot, Done done);

    // The clip calls the first two, or for a special hero the third.
    void MergeEffectCallback(); // the new card appears
    void MergeEffectDisable();
    void SpecialMergeEffectDisable();

    // It is cut off; what it was to bring comes at once.
    void HideEffect();
    void CancelEffect() { HideEffect(); }

    FIELDS(
        cardDepthSort_, cardImage_, cardGradeTxt_, mergeAnimator_, aniCardImage_, aniCardImage2_, aniCardSprite_, aniCardSprite2_)
    CALLS(MergeEffectCallback, MergeEffectDisable, SpecialMergeEffectDisable)

private:
    void ShowCard(size_t which, const CardInformation& card);
    void Tell(bool wasSpecial);

    Ref<SceneObject> originTrans_; // the slot to which it returns
    CardInformation cardInformation_;
    Done cardCallback_;
};
