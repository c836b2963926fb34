// Asks before a shining card is merged with a plain one, and shows what a second shining card would do for the odds.
#pragma once

#include "ui/PopupBehaviour.h"

class Text;

class Popup1010SMerge : public PopupBehaviour
{
public:
    std::vector<Ref<Text>> mProbabilityText; // magic, rare and unique; with no, one and two shining cards

    void SetProbabilityText();

    FIELDS_OF(PopupBehaviour, mProbabilityText)
};
