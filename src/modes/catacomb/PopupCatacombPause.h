// The pause of a fight in catacomb or raid. Leaving gives the run up with all it has won; a retry leads back to the deck.
#pragma once

#include "modes/USE_DECK.h"
#include "ui/PopupBehaviour.h"

class PopupCatacombPause : public PopupBehaviour
{
public:
    void SetUseDeck(USE_DECK use) { useDeck_ = use; }
    void OnClickReturnGameButton() { Answer(false); }
    void OnClickRetryButton();
    void OnClickExitButton();

    CALLS_OF(PopupBehaviour, OnClickReturnGameButton, OnClickRetryButton, OnClickExitButton)

private:
    USE_DECK useDeck_ = USE_DECK::CATACOMB;
};
