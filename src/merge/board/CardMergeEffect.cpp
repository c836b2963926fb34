/*
 * Plays the merging of two cards over a slot and tells the caller how it ended. SetMergeEffect
 * moves the object out to the merge panel, or to the tab manager for a max merge, and starts the
 * clip. A normal merge reports through MergeEffectCallback, a max merge through
 * SpecialMergeEffectDisable. MergeEffectDisable then hangs the object back under its slot, and
 * HideEffect cuts either kind short without losing the report.
 */
#include "merge/board/CardMergeEffect.h"

#include "battle/lane/LaneHold.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "merge/CardPictures.h"
#include "merge/board/Tab_MergePanel.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"

COMPONENTS(CardMergeEffect)

void CardMergeEffect::SetMergeEffect(
    const CardInformation& source, const CardInformation& target, bool isMax, SceneObject* slot, Done done)
{
    isMergeEffect_ = true;
    isMergeMax_ = isMax;
    originTrans_ = slot;
    cardInformation_ = source;
    cardCallback_ = std::move(done);

    const bool shines = source.isHighLight || target.isHighLight;
    aniCardImage_->sprite = CardPictures::At(aniCardSprite_, shines);
    aniCardImage2_->sprite = CardPictures::At(aniCardSprite2_, shines);
    // The later sibling is drawn on top: the target if it alone shines, otherwise the source.
    cardDepthSort_[!source.isHighLight && target.isHighLight ? 1 : 0]->Owner()->SetLastSibling();
    ShowCard(0, source);
    ShowCard(1, target);

    TabManager& tabs = TabManager::Instance();
    Owner()->SetParent(isMax ? tabs.Owner() : tabs.GetTabMergePannel()->GetNormalMergeEffect());
    if (!tabs.IsMergePanelOn()) Owner()->SetFirstSibling(); // below the tab that is open
    Owner()->SetWorldPosition(slot->WorldPosition());
    Owner()->GetOrAdd<LaneHold>()->SetEnabled(isMax);
    Owner()->SetActive(true);
    mergeAnimator_->Trigger(isMax ? "S_Merge" : "Merge");
    if (isMax) Tween::Move(Owner(), {}).Lasting(1);
}

void CardMergeEffect::ShowCard(size_t which, const CardInformation& card)
{
    CardPictures::ShowNormal(card, cardDepthSort_[which], cardImage_[which], cardGradeTxt_[which]);
}

void CardMergeEffect::Tell(bool wasSpecial)
{
    // Emptying the callback before the call makes the report come once, even if HideEffect follows
    // MergeEffectCallback.
    if (const Done done = std::exchange(cardCallback_, nullptr)) done(wasSpecial);
}

void CardMergeEffect::MergeEffectCallback()
{
    Tell(false);
    const CardInformation& was = cardInformation_;
    // Both faces turn into the next level, so two cards of level 4 show 5. If there is no such
    // card, they stay as they are.
    if (const auto next = DataUserMgr::Instance().GetCardInformation(was.cardLevel_ + 1, was.cardGrade_, was.isHighLight))
        for (const size_t which : {0, 1}) ShowCard(which, *next);
}

void CardMergeEffect::MergeEffectDisable()
{
    // A max merge may still be gliding, and that movement would pull the object away from its
    // place in the slot.
    Tween::StopAll(Owner());
    Owner()->SetActive(false);
    Owner()->SetParent(originTrans_.Get());
    Owner()->SetPosition({});
    isMergeEffect_ = false;
}

void CardMergeEffect::SpecialMergeEffectDisable()
{
    Tell(true);
    MergeEffectDisable();
    isMergeMax_ = false;
}

void CardMergeEffect::HideEffect()
{
    if (!isMergeEffect_) return;
    if (isMergeMax_) return SpecialMergeEffectDisable();
    Tell(false);
    MergeEffectDisable();
}
