/*
 * Runs the screen on which a deck is put together before a fight. The slots hang under
 * AdventureManager's parent object, and what they show is read anew from the deck in UnitBaseData
 * at each Reset. Open sets title and king, then hands over to InitDeckSetting, which stores the
 * mode, fills the slots and brings in the hero panel. Leaving and starting go through
 * AdventureManager, with the mode stored there.
 */
#include "modes/DeckSetting.h"

#include "engine/drawing/Text.h"
#include "merge/Special_Slot.h"
#include "merge/special/NewSpecialPannel.h"
#include "modes/AdventureManager.h"
#include "modes/catacomb/PageCatacomb.h"
#include "rules/merge/CardCreateInformation.h"
#include "scene/TextTable.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

COMPONENTS(DeckSetting, PopupDeckTribeInfo)

void DeckSetting::OnFirstUse()
{
    SceneObject* row = AdventureManager::Instance().GetDeckSlotParent();
    // Names and slot indexes count from 1, but specialSlotList_ and the deck count from 0: with
    // all slots made, Special_Slot__1 shows FindMDeck(0).
    for (int number = 1; number <= slotCnt_; number++)
    {
        auto* slot = ResourcesManager::Instance().InstantiateObject<Special_Slot>("Special_Slot_", row);
        if (!slot) continue;
        slot->Owner()->SetName(Format("Special_Slot__{0}", number));
        slot->DisableHeroSlot();
        slot->SetSlotIndex(number);
        slot->SetDeckSlotNumber(true);
        specialSlotList_.emplace_back(slot);
    }
}

void DeckSetting::Open(USE_DECK deck)
{
    constexpr int TextDarkCrack = 733036;
    const int grade = UnitBaseData::Instance().mZOrnaCatacombMgr.mCatacombGrade;
    TextTable::SetText(title_, deck == USE_DECK::CATACOMB ? PageCatacomb::NameOfGrade(grade) : TextDarkCrack);
    // Grades count from 1 and kings_ from 0, so grade 3 picks kings_[2]. The raid has no king and
    // passes -1, which is no place in the list.
    Choice::Show(kings_, deck == USE_DECK::CATACOMB ? grade - 1 : -1);
    GUtil::SetActive(heroPanel_, false);
    InitDeckSetting(deck);
}

void DeckSetting::InitDeckSetting(USE_DECK deck)
{
    useDeck_ = deck;
    Reset();
    heroPanel_->SpecialOpen(true);
}

// Walks the slots, not the cards, so that a place without a card clears its slot. The sum starts
// from zero each time, and a card without hero data adds nothing to it.
void DeckSetting::Reset()
{
    int64_t combatPower = 0;
    for (size_t idx = 0; idx < specialSlotList_.size(); idx++)
    {
        const auto card = UnitBaseData::Instance().FindMDeck(int(idx));
        SetHeroDeck(idx, card);
        if (card && card->dataHero_) combatPower += card->dataHero_->GetCombatPowerShow();
    }
    ShowCombatPower(combatPower);
}

// The fraction is cut off before the subtraction: 12.9 takes 12 from the sum.
void DeckSetting::DeleteCombatPower(float value) { ShowCombatPower(combatPower_ - int64_t(value)); }

void DeckSetting::ShowCombatPower(int64_t power)
{
    combatPower_ = power;
    totalDeckPower_->SetText(std::to_string(power));
}

void DeckSetting::SetHeroDeck(size_t idx, const std::shared_ptr<CardCreateInformation>& card)
{
    if (card) specialSlotList_[idx]->SetSlotCharacter(card, false);
    else specialSlotList_[idx]->DisableHeroSlot();
}

void DeckSetting::HideButton() { AdventureManager::Instance().BackToPage(useDeck_); }

void DeckSetting::ResetHero()
{
    // The deck must be emptied first, since InitDeckSetting fills the slots and the sum from it.
    AdventureManager::Instance().RemoveDeckSetting();
    InitDeckSetting(useDeck_);
}

void DeckSetting::BattleStart()
{
    constexpr int TextEmptyDeck = 602014;
    for (const Ref<Special_Slot>& slot : specialSlotList_) slot->SetDeckSlotNumber(false);
    AdventureManager& modes = AdventureManager::Instance();
    const bool isStarted = useDeck_ == USE_DECK::DARKCRACK ? modes.SetDarkCrackGameStart() : modes.SetCatacombGameStart();
    if (!isStarted) PopupManager::Instance().Remark(TextEmptyDeck);
}

void DeckSetting::OnClickTribeInfo() { PopupManager::Instance().ShowPopupDeckTribeInfo(); }
