// What the lane plays, and which of the three lanes a unit or a deck belongs to.
#pragma once

#include "base/Enums.h"

// In the running game the type is ZOrna, also while the catacomb or the raid is played: they have lanes of their own.
enum class eBattleType
{
    None,
    DeckSetting,
    Idle,
    Scroll,
    Stage,
    Pass,
    Attack,
    Boss1,
    Boss2,
    TOrvo,
    ZOrna, // the lane of the main screen
    ZOrna_Catacomb,
    ZOrna_DarkCrack,
    TestIdleMode,
    TestBattleMode,
};
ENUM_NAMES(eBattleType, None, DeckSetting, Idle, Scroll, Stage, Pass, Attack, Boss1, Boss2, TOrvo, ZOrna, ZOrna_Catacomb,
    ZOrna_DarkCrack, TestIdleMode, TestBattleMode)

enum class eManagerType
{
    none,
    catacomb,
    darkcrack,
    max
}; // none is the main lane
