// The screen before a fight of catacomb or raid, on which the player chooses up to five special heroes; and the popup that
// tells of their tribes.
#pragma once

#include "modes/USE_DECK.h"
#include "ui/PopupBehaviour.h"

#include <memory>
#include <vector>

class CardCreateInformation;
class NewSpecialPannel;
class Special_Slot;
class Text;
class TextTable;

class DeckSetting : public RectTransformBehaviour
{
public:
    Ref<TextTable> title_;
    Ref<Text> totalDeckPower_;
    Ref<NewSpecialPannel> heroPanel_;
    std::vector<Ref<SceneObject>> kings_; // one for each catacomb
    int32_t slotCnt_ = 5;

    void Open(USE_DECK deck); // the heroes slide in
    void InitDeckSetting(USE_DECK deck);
    void Reset() override;               // slots and power show what the deck in hand holds
    void DeleteCombatPower(float value); // from the sum that is shown, until the next Reset

    void HideButton();
    void ResetHero();
    void BattleStart();
    void OnClickTribeInfo();

    FIELDS_OF(RectTransformBehaviour, title_, totalDeckPower_, heroPanel_, kings_, slotCnt_)
    CALLS_OF(RectTransformBehaviour, HideButton, ResetHero, BattleStart, OnClickTribeInfo)

protected:
    void OnFirstUse() override;

private:
    void SetHeroDeck(size_t idx, const std::shared_ptr<CardCreateInformation>& card);
    void ShowCombatPower(int64_t power);

    USE_DECK useDeck_ = USE_DECK::CATACOMB;
    int64_t combatPower_ = 0;
    std::vector<Ref<Special_Slot>> specialSlotList_;
};

class PopupDeckTribeInfo : public PopupBehaviour
{
public:
    void OnClickConfirm() { Close(); }
    CALLS_OF(PopupBehaviour, OnClickConfirm)
};
