// The pause of a fight in catacomb or raid. Leaving gives the run up with all it has won; a retry leads back to the deck.
#pragma once

#include "engine/widgets/Button.h"
#include "modes/USE_DECK.h"
#include "ui/PopupBehaviour.h"

class TextTable;

class PopupCatacombPause : public PopupBehaviour
{
public:
    Ref<TextTable> warning_;
    Ref<Button> retryButton_;

    void SetUseDeck(USE_DECK use);
    void OnClickReturnGameButton() { Answer(false); }
    void OnClickRetryButton();
    void OnClickExitButton();

    FIELDS_OF(PopupBehaviour, warning_, retryButton_)
    CALLS_OF(PopupBehaviour, OnClickReturnGameButton, OnClickRetryButton, OnClickExitButton)

private:
    USE_DECK useDeck_ = USE_DECK::CATACOMB;
};
