/*
 * Draws one hero's card and keeps its marks in step with his state. Both InitializeCardItem
 * overloads store the hero, draw him through ShowHero and then bind one tap handler;
 * HeroListExclusiveUse and SetGrayActionEvent change what those left behind, so they must come
 * after. The flags for hero list, deck and no input decide whether the fixed step may refresh the
 * frame. A card can be filled again for another hero, so ShowHero first puts back what the hero
 * list may have switched on.
 */
#include "merge/special/SpecialMergeCardItem.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "merge/CardPictures.h"
#include "scene/RectTransformExtensions.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"
#include "ui/markers/CheckPoint.h"

COMPONENTS(SpecialMergeCardItem)

// ---- its looks ----

void SpecialMergeCardItem::InitializeCardItem(const Card& card, int cardIdx, bool isDeck)
{
    // Compared before the assignment below, while the card still knows whom it showed; for the
    // same hero a running rest goes on.
    if (card != cardInformation_) CycleTimeReset(); // the rest was another hero's
    // A card without its cardInfo_ counts as no hero, so later code needs one null test before it
    // reads cardInfo_.
    cardInformation_ = card && card->cardInfo_ ? card : nullptr;
    cardIdx_ = cardIdx;
    isDeck_ = isDeck;
    isCardNoInput_ = false;
    ShowHero(cardInformation_ ? int(DataHeroBase::GetIDToGrade(card->cardInfo_->cardID_)) : 1);
    GUtil::SetActive(charLevel_, true);
    SelectCardImage(isDeck && UnitBaseData::Instance().IsFindMDeck(card), false);
    SetShaderMaterial(0);
    BindClick(isDeck ? &SpecialMergeCardItem::OnClickDeckSpecialCard : &SpecialMergeCardItem::OnClickSpecialMergeCard);
}

void SpecialMergeCardItem::InitializeCardItem(const CardInformation* entry, bool isGrey)
{
    cardInformation_ = nullptr; // the one before may be the player's own, and must stay who he is
    if (const auto known = entry ? DataUserMgr::Instance().GetCardInformation(entry->cardID_) : nullptr)
    {
        cardInformation_ = std::make_shared<CardCreateInformation>(); // without a number: nobody owns it
        cardInformation_->cardInfo_ = known;
    }
    cardIdx_ = -1;
    isCardNoInput_ = true;
    const int id = entry ? entry->cardID_ : 0;
    // The ground of a grey card follows the grade in the id, that of a coloured one the base grade
    // from DataUserMgr.
    ShowHero(!entry ? 1 : int(isGrey ? DataHeroBase::GetIDToGrade(id) : DataUserMgr::Instance().GetBaseGrade(id)));
    GUtil::TrySetActive(charLevel_, false);
    SelectCardImage(false, false);
    SetShaderMaterial(isGrey ? 1 : 0);
    BindClick(&SpecialMergeCardItem::OnClickSpecialMergeCard);
    // After ShowHero, which hides the copies; a share of 0 gives the gauge no width and the second
    // picture.
    if (isGrey) ShowCopies("0 / 1", 0);
}

void SpecialMergeCardItem::ShowHero(int ground)
{
    // Cleared on each drawing, so HeroListExclusiveUse sets it after its own call of ShowHero.
    heroListCard_ = false;
    for (const auto& part : {listOnlyObject_, cardUpArrow_}) GUtil::TrySetActive(part, false);
    carBackground_->sprite = CardPictures::At(gradeIcon_, ground - 1);
    SetMarker(false);
    // Without a hero the card gets a placeholder name and keeps its earlier portrait, tribe and
    // stars.
    if (!cardInformation_) return TextTable::SetText(cardNameTxt_, "테스트용캐릭");

    const CardInformation& hero = *cardInformation_->cardInfo_;
    const int tribe = int(DataHeroBase::GetIDToTribe(hero.cardID_));
    cardImage_->sprite = CardPictures::Portrait(hero);
    gradeBackground_->sprite = CardPictures::At(markIcon_, int(DataHeroBase::GetIDToGrade(hero.cardID_)) - 1);
    if (tribeBackground_) tribeBackground_->sprite = CardPictures::At(tribeIcon_, tribe - 1);
    classImage_->sprite = CardPictures::At(classIcon_, tribe - 1);
    TextTable::SetText(cardNameTxt_, hero.cardNameID_);
    if (charLevel_) charLevel_->SetText(Format("LV.{0}", hero.cardLevel_));
}

void SpecialMergeCardItem::HeroListExclusiveUse()
{
    if (!cardInformation_) return;
    const int id = cardInformation_->cardInfo_->cardID_, copies = cardInformation_->cardCount_;
    ShowHero(int(DataHeroBase::GetIDToGrade(id)));
    heroListCard_ = true;
    SetMarker(true);

    int stones = 0, needed = 0;
    const bool canRise = JsonTableMgr::Instance().SpecialUpgrade(id, stones, needed);
    // True as well when he can't rise, so the division below is reached only while the copies are
    // fewer than needed.
    const bool hasEnough = !canRise || copies >= needed;
    // With 3 copies of 4 the share is 0.75 and the gauge 120 wide; with 5 of 4 the share stops at
    // 1 and the gauge at 160.
    ShowCopies(canRise ? Format("{0} / {1}", copies, needed) : "MAX", hasEnough ? 1 : float(copies) / float(needed));
    upgradeBtn_->SetInteractable(canRise && hasEnough);
    // hasEnough also holds for a hero who can't rise, so the arrow needs the second test.
    cardUpArrow_->SetActive(hasEnough && !cardInformation_->IsMaxUpgrade());
}

void SpecialMergeCardItem::ShowCopies(const std::string& text, float share)
{
    listOnlyObject_->SetActive(true);
    cardCountTxt_->SetText(text);
    cardCountImg_->sprite = CardPictures::At(cardCountSprite_, share >= 1 ? 0 : 1);
    RectTransformExtensions::SetWidth(cardCountGage_, share * cardCountGageWitdh_);
}

void SpecialMergeCardItem::SetMarker(bool isEnabled)
{
    CheckPoint* marker = Owner()->GetBelow<CheckPoint>();
    if (!marker) return;
    marker->mValue = cardInformation_ ? cardInformation_->cardInfo_->cardID_ : 0;
    GUtil::SetActive(marker, isEnabled);
}

void SpecialMergeCardItem::SetGrayActionEvent() { BindClick(&SpecialMergeCardItem::OnClickPopupEvent); }

void SpecialMergeCardItem::BindClick(void (SpecialMergeCardItem::*click)())
{
    // A reused card would otherwise keep its former handler, and one tap would run both.
    mainButton_->clicked.Clear();
    mainButton_->clicked.Add([this, click] { (this->*click)(); });
}

void SpecialMergeCardItem::SetShaderMaterial(float grey)
{
    for (const Ref<Image>& part : {carBackground_, cardImage_, classImage_, tribeBackground_, gradeBackground_})
    {
        if (!part) continue;
        part->grey = grey;
        // Grey and colour are both written on each call, so a card that was grey gets its plain
        // colour back.
        part->color = grey > 0 ? unmetColor_ : Color{};
    }
}

void SpecialMergeCardItem::SetSwapEffectVisible(bool isVisible) { cardSwapEffect_->SetActive(isVisible); }

// ---- its marks ----

void SpecialMergeCardItem::SelectCardImage(bool isFramed, bool isDeath)
{
    // While the hero rests his marks stay as they are, even though the fixed step keeps calling
    // this.
    if (IsRecycling() || !selectImage_) return;
    GUtil::SetActive(selectImage_, isFramed);
    useCardObj_->SetActive(!isDeath);
    deathCardObj_->SetActive(isDeath);
}

void SpecialMergeCardItem::CheckSelectCardImage(bool isFramed)
{
    // Unlike SelectCardImage this does not ask whether the hero rests.
    GUtil::SetActive(selectImage_, isFramed);
    useCardObj_->SetActive(false);
    deathCardObj_->SetActive(false);
    checkCardObj_->SetActive(true);
}

void SpecialMergeCardItem::SetCheckObjectDisable(bool isChecked) { checkCardObj_->SetActive(isChecked); }

void SpecialMergeCardItem::UpdateStateCard()
{
    // Cards of the hero list and of a deck keep the frame that they were given.
    if (!cardInformation_ || heroListCard_ || isDeck_) return;
    const bool isDown = cardInformation_->IsDeathHero();
    // A fallen hero is framed even out of the lane, because the death mark is seen only with the
    // frame.
    SelectCardImage(isDown || UnitBaseManager::Instance().FindZOrnaHeroDatas(cardInformation_), isDown);
}

void SpecialMergeCardItem::OnFixedStep()
{
    // A card without input holds an entry that it made itself, not one of the player's, so it has
    // no lane state to follow.
    if (!isCardNoInput_) UpdateStateCard();
}

void SpecialMergeCardItem::RecycleCard()
{
    // A fallen hero gets the death mark and no rest; for the others the frame stays as it was and
    // the rest begins.
    if (cardInformation_ && cardInformation_->IsDeathHero()) return SelectCardImage(true, true);
    useCardObj_->SetActive(false);
    checkCardObj_->SetActive(false);
    StartRecycling();
}
