// Leads from the main lane into catacomb and raid, and back. A visit goes from the mode's page to the deck, the fight and its
// result, and ends on that page again. The main lane fights on unseen meanwhile.
#pragma once

#include "modes/DeckSetting.h"
#include "modes/ModeDisplay.h"

#include <memory>

class CardCreateInformation;

class AdventureManager : public GUIInstance<AdventureManager>
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    Ref<SceneObject> mGameScene; // the battlefield
    Ref<DeckSetting> mDeckSetting;
    Ref<SceneObject> deckSlotParent_; // the five slots stay through deck and fight
    Ref<ModeDisplay> mCatacomb, mDarkCrack;

    SceneObject* GetDeckSlotParent() const { return deckSlotParent_.Get(); }
    void Show(); // in place of the tabs and menus
    void Hide();

    // ---- the deck ----

    void SetCatacombDeckSetting(int grade); // from 1; the entry is paid already
    void SetDarkCrackDeckSetting();
    void SetDeckSetting(int pos, const Card& card); // into an empty place
    void AddDeckSetting(const Card& card);          // into the first empty one
    void ChangeDeckSetting(int pos, const Card& card);
    void RemoveDeckSetting(const Card& card);
    void RemoveDeckSetting(); // all

    // ---- the fight; false: the deck is empty ----

    bool SetCatacombGameStart();
    bool SetDarkCrackGameStart(); // it begins when the server has taken a try
    void SetCatacombStageInfo(int curstage, int nextstage);
    void SetDarkCrackStageInfo(int curstage, int nextstage);
    void SetCatacombGameEnd(); // tells the server, and shows what that has granted
    void SetDarkCrackGameEnd();
    void OnFrame() override; // tells the player when a fight's result is lost with the connection

    // ---- leaving ----

    void SetExitAdventure();       // to the board
    void SetBackAdventure();       // to the adventure tab
    void BackToPage(USE_DECK use); // and on to that mode's page
    bool BackButton();             // true: it has left the deck screen, or paused a fight

    FIELDS_OF(RectTransformBehaviour, mGameScene, mDeckSetting, deckSlotParent_, mCatacomb, mDarkCrack)

protected:
    void OnFirstUse() override;

private:
    void ShowOnly(ObjectOf panel);
    void OpenDeck(USE_DECK use);
    void ShowDeck();
    const Ref<ModeDisplay>& DisplayOf(USE_DECK use) const;
    void StartFight(USE_DECK use);
    void SendEnd(USE_DECK use);
    void ShowResult(USE_DECK use);
    void AskToSendAgain(USE_DECK use);

    bool isResultAtStake_ = false; // from the start of a fight until the server has taken its end
};
