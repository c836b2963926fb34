/*
 * Fills two kinds of card display, one for a normal card and one for a special hero, from the
 * card's rules data and its hero data. Both only set pictures and texts; showing and hiding them
 * is left to the caller.
 */
#include "merge/board/RevealedCards.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "merge/CardPictures.h"
#include "rules/merge/CardCreateInformation.h"
#include "scene/TextTable.h"
#include "state/DataHero.h"

COMPONENTS(UnlockNormalCard, AddSpecialCard)

void UnlockNormalCard::SetUnlockCard(const std::shared_ptr<CardCreateInformation>& card)
{
    // A card without rules data leaves the former one in place, so GetCardLevel can rely on any
    // card that is kept.
    if (!card || !card->cardInfo_) return;
    cardInfo_ = card;
    CardPictures::ShowNormal(*card->cardInfo_, unlockCardFrame_, unlockCardImg_, unlockLevel_);
    TextTable::SetText(unlockName_, card->cardInfo_->cardNameID_);
    if (card->dataHero_) unlockCombatPower_->SetText(std::to_string(card->dataHero_->GetCombatPowerShow()));
}

int UnlockNormalCard::GetCardLevel() const { return cardInfo_ ? cardInfo_->cardInfo_->cardLevel_ : 0; }

void AddSpecialCard::UpdateCard(const CardCreateInformation& hero, bool isNew)
{
    // The hero data is used unchecked: the caller must pass a card that has it.
    const DataHero& data = *hero.dataHero_;
    // Grades and tribes count from 1 and the picture lists from 0, so grade 2 takes picture 1.
    charGradeBack_->sprite = CardPictures::At(gradeIconSet_, data.GRADE() - 1);
    charGradeMark_->sprite = CardPictures::At(gradeMarkSet_, data.GRADE() - 1);
    tribeImage_->sprite = CardPictures::At(tribeIcon_, data.TRIBE() - 1);
    charImage_->sprite = CardPictures::Whole(*hero.cardInfo_);
    TextTable::SetText(charName_, hero.cardInfo_->cardNameID_);
    combatPower_->SetText(std::to_string(data.GetCombatPowerShow()));
    for (const Ref<TextTable>& title : {titleImage_, titleEffect_}) TextTable::SetText(title, isNew ? 222034 : 210022);
    newObject_->SetActive(isNew);
}
