/*
 * Shows one hero card or an empty frame, and passes taps and drags on to handlers set from
 * outside. The setters store the card and redraw it through ShowHero and ShowParts, where
 * isUpdate_ chooses between gauges and name plate. While that flag is set, each fixed step looks
 * up the card's unit and copies its health, shield and skill into the gauges.
 */
#include "merge/Special_Slot.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "merge/CardPictures.h"
#include "merge/special/NewSpecialPannel.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/markers/CheckPointManager.h"

COMPONENTS(Special_Slot)

bool Special_Slot::IsNormalCard() const { return cardInfo_ && cardInfo_->cardInfo_->cardGrade_ == CardInformation::NORMAL; }
int64_t Special_Slot::CardUID() const { return cardInfo_ ? cardInfo_->CardUID_ : -1; }

// ---- what it shows ----

void Special_Slot::SetSlotCharacter(const Card& card, bool hasEffect)
{
    // ShowHero reads the card without checking it, so a missing one has to be turned away here.
    if (!card || !card->cardInfo_) return DisableHeroSlot();
    ShowHero(card, true);
    // The gauges start at full health and no skill, until OnFixedStep finds the unit.
    SetHPAndMp(1, 0, 0);
    if (IsNormalCard()) CheckPointManager::Instance().ResetCheckNormalTime();
    else CheckPointManager::Instance().ResetCheckSpecialTime();
    if (hasEffect) specialSlotEffect_->Play("Entering");
}

// Unlike SetSlotCharacter, a missing card does not empty the slot: the former one stays on show.
void Special_Slot::SetExchangeSlotCharcater(const Card& card)
{
    GUtil::SetActive(this, true);
    if (card && card->cardInfo_) ShowHero(card, false);
}

void Special_Slot::ShowHero(const Card& card, bool isInLane)
{
    // Both fields must be set before ShowParts, which reads them to decide what is visible.
    cardInfo_ = card;
    isUpdate_ = isInLane;
    ShowParts();
    charSprite_->sprite = CardPictures::Portrait(*card->cardInfo_);
    for (const auto& name : charName_) TextTable::SetText(name, card->cardInfo_->cardNameID_);

    const int id = card->cardInfo_->cardID_;
    // A normal card counts as 0 for tribe and grade, the first entry of the frame and background
    // lists. The icon lists have no entry for it, so they are read one lower: tribe 2 takes index
    // 1.
    const int tribe = IsNormalCard() ? 0 : int(DataHeroBase::GetIDToTribe(id));
    const int grade = IsNormalCard() ? 0 : int(DataHeroBase::GetIDToGrade(id));
    // Outside the lane and the dispatches a special hero's frame follows GetBaseGrade, while the
    // grade icon still follows the card's ID.
    const int frame = isInLane || isInDispatch_ || IsNormalCard() ? grade : int(DataUserMgr::Instance().GetBaseGrade(id));
    frameSprite_->sprite = CardPictures::At(frameBackground_, frame);
    backgroundImage_->sprite = CardPictures::At(imageBackground_, tribe);
    tribeIcon_->sprite = CardPictures::At(tribeImage_, tribe - 1);
    gardeIcon_->sprite = CardPictures::At(gradeImage_, grade - 1);
}

void Special_Slot::ShowParts()
{
    for (const Ref<Image>& part : {charSprite_, backgroundImage_}) GUtil::SetActive(part, IsUseSlot());
    for (const Ref<Image>& mark : {tribeIcon_, gardeIcon_}) GUtil::SetActive(mark, IsUseSlot() && !IsNormalCard());
    // The first name label goes with the gauges, so the list must hold at least one.
    for (const ObjectOf part : {ObjectOf(hpmpObject_), ObjectOf(charName_.front())})
        GUtil::SetActive(part, IsUseSlot() && isUpdate_);
    GUtil::SetActive(plate_, IsUseSlot() && !isUpdate_);
    // Each redraw clears the death mark; OnFixedStep sets it again if the unit is dead.
    GUtil::SetActive(deathObject_, false);
}

void Special_Slot::DisableHeroSlot()
{
    cardInfo_ = nullptr;
    ShowParts();
    // This must follow the clearing of the card, because ClickFrameBackground leaves a filled
    // slot's frame alone.
    ClickFrameBackground(false);
}

void Special_Slot::NullCardInformation()
{
    cardInfo_ = nullptr;
    GUtil::SetActive(this, false);
}

void Special_Slot::SetDeckSlotNumber(bool isShown)
{
    GUtil::SetActive(slotNumber_, isShown);
    slotNumberTxt_->SetText(std::to_string(mIndex));
}

void Special_Slot::SetHPAndMp(float health, float healthWithShield, float skill)
{
    hpSprite_->fillAmount = health;
    hpshieldSprite_->fillAmount = healthWithShield;
    mpSPrite_->fillAmount = skill;
}

void Special_Slot::CardSkillEffect()
{
    if (!TabManager::Instance().IsMergePanelOn()) return;
    GUtil::SetActive(cardSkillEffect_, true);
    cardSkillEffect_->Replay();
    CallLater("cast", cardSkillEffect_->Length(), [this] { GUtil::SetActive(cardSkillEffect_, false); });
}

void Special_Slot::OnFixedStep()
{
    // With no card, no unit or the flag off, the gauges keep their last values.
    UnitBase* unit = cardInfo_ && isUpdate_ ? UnitBaseManager::Instance().FindZOrnaHeroDatas(cardInfo_) : nullptr;
    if (!unit) return;
    SetHPAndMp(unit->HealthRate(), unit->IsBuff(eBuff::health_inc) ? unit->HealthShieldRate() : 0, unit->SkillTimeRate());
    GUtil::SetActive(deathObject_, !unit->IsAlive());
}

// ---- the finger ----

void Special_Slot::ClickSlotEffectVisible(bool isSelected)
{
    GUtil::SetActive(clickSlotEffect_, isSelected);
    ClickFrameBackground(isSelected);
    if (const auto& panel = TabManager::Instance().mTab_NewSpecial_) panel->SetAllCheckObjectDisable(cardInfo_);
}

void Special_Slot::ClickFrameBackground(bool isSelected)
{
    // These indices follow the normal card at 0 and the grades at 1 to 5.
    constexpr int Empty = 6, EmptySelected = 7;
    if (!cardInfo_) frameSprite_->sprite = CardPictures::At(frameBackground_, isSelected ? EmptySelected : Empty);
}

void Special_Slot::SetCardDispatchEvent(std::function<void(const Card&)> clicked)
{
    // ShowHero reads this flag, so it changes the frame only of cards shown after this call.
    isInDispatch_ = true;
    cardSlotRect_->clicked.Add([this, clicked] { clicked(Card(cardInfo_)); }); // a copy: the handler may empty the slot
}

void Special_Slot::CardEventAction(DragBegin beginDrag, std::function<void()> drag, std::function<void()> endDrag)
{
    cardDragBeginEvent_ = std::move(beginDrag);
    cardDragEvent_ = std::move(drag);
    cardDragEndEvent_ = std::move(endDrag);
}

bool Special_Slot::IsCurrentPositionSlotBound(Vector2 pixel) const
{
    // On a slot 100 pixels wide, a point counts when it is less than 40 pixels from the centre;
    // exactly 40 is already outside.
    constexpr float Inner = 0.8f;
    const Rect area = cardSlotRect_->Owner()->WorldRect();
    const Vector2 away = pixel - area.Center();
    return std::abs(away.x) < Inner * area.width / 2 && std::abs(away.y) < Inner * area.height / 2;
}

void Special_Slot::OnCardDragBegin()
{
    if (cardInfo_ && cardDragBeginEvent_)
        cardDragBeginEvent_(mIndex, cardInfo_, Owner()->Position() + MainMenuManager::Instance().GetParentLocalPosition());
}

void Special_Slot::OnCardDrag()
{
    if (cardInfo_ && cardDragEvent_) cardDragEvent_();
}

void Special_Slot::OnCardDragEnd()
{
    // The end is reported even from an empty slot, so a drag whose card vanished on the way can
    // still be finished.
    if (cardDragEndEvent_) cardDragEndEvent_();
}
