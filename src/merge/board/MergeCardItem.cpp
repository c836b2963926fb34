/*
 * Draws one card of the board and keeps its marks in step with the battle deck. InitializeCardItem
 * wipes what the former card left behind and shows the new one; after that OnFixedStep runs
 * FollowLane, which sets the selection, lane and death marks afresh. While the card recycles,
 * FollowLane stands aside, so marks set by hand last until that ends.
 */
#include "merge/board/MergeCardItem.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Text.h"
#include "merge/CardPictures.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/UnitBaseData.h"

COMPONENTS(MergeCardItem)

void MergeCardItem::InitializeCardItem(const Card& card, bool isNotEffect, bool isVipBonusEffect)
{
    cardInformation_ = card && card->cardInfo_ ? card : nullptr;
    const bool shines = cardInformation_ && cardInformation_->IsHighLight();
    // Effects still waiting for the former card must go first, or a call from PlayLater would
    // light one up on the new card.
    CancelCalls();
    if (IsRecycling()) CycleTimeReset();
    DisableCreateEffect();
    DisableVipEffect();
    EventCard(false);
    DeathCard(false);
    hilihghtCardEffect_->SetActive(shines);
    cardFrame_->Owner()->SetAlpha(1);
    if (!cardInformation_)
    {
        cardImage_->sprite = {};
        return cardNameTxt_->SetText("");
    }
    CardPictures::ShowNormal(*cardInformation_->cardInfo_, cardFrame_, cardImage_, cardNameTxt_);
    if (isVipBonusEffect) PlayLater("bonus", vipBonusEffect_);
    if (shines && !isNotEffect) PlayLater("shine", hilightCreateEffect_);
}

void MergeCardItem::PlayLater(std::string_view name, const Ref<Animator>& effect)
{
    constexpr float UntilLanded = 0.35f;
    // The call keeps name as a view and not as a copy, so the text must outlive the wait; the
    // literals "bonus" and "shine" do.
    CallLater(name, UntilLanded, [this, name, effect] {
        GUtil::SetActive(effect, true);
        CallLater(name, effect->Length(), [effect] { GUtil::SetActive(effect, false); });
    });
}

void MergeCardItem::DisableCreateEffect() { GUtil::SetActive(hilightCreateEffect_, false); }
void MergeCardItem::DisableVipEffect() { GUtil::SetActive(vipBonusEffect_, false); }

void MergeCardItem::OnClickCard(bool isPale) { cardFrame_->Owner()->SetAlpha(isPale ? 0.5f : 1); }

void MergeCardItem::SelectCardImage(bool isSelected, bool isUse)
{
    // Pale when just one of the two is set: selected but not used gives alpha 0.5, both or neither
    // gives 1.
    OnClickCard(isSelected != isUse);
    GUtil::SetActive(selectImage_, isSelected);
    useCardImage_->SetActive(isUse);
}

void MergeCardItem::Settle()
{
    OnClickCard(false);
    FollowLane();
}

bool MergeCardItem::RecycleCard()
{
    if (!Owner()->IsActive()) return false;
    // The lane mark goes off by hand because FollowLane leaves it alone once recycling has begun.
    useCardImage_->SetActive(false);
    StartRecycling();
    return true;
}

void MergeCardItem::OnFixedStep() { FollowLane(); }

void MergeCardItem::FollowLane()
{
    if (IsRecycling()) return;
    const bool fights = cardInformation_ && UnitBaseData::Instance().IsFindMDeckBattle(cardInformation_);
    const bool isDown = cardInformation_ && cardInformation_->IsDeathHero();
    GUtil::SetActive(selectImage_, fights || isDown);
    useCardImage_->SetActive(fights);
    DeathCard(isDown);
}
