// The base of the main screen's tabs. `Reset` runs each time the tab is chosen, `InitReset` when the cards have been rebuilt.
#pragma once

#include "ui/RectTransformBehaviour.h"

class TabBehaviour : public RectTransformBehaviour
{
public:
    FIELDS_OF(RectTransformBehaviour)
};
