// Merging cards on the board.
#pragma once

#include "foundation/scene/Instance.h"

class MergeManager : public GInstance<MergeManager>
{
public:
    void FlagAutoSet();           // an automatic step that was under way is forgotten
    void EmptySlotAutoMakeCard(); // waiting cards take the free slots
};
