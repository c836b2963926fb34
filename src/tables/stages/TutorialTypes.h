// The numbers in the tutorial tables by their names.
#pragma once

#include "base/Enums.h"

enum class TutorialID // in the order in which a new player meets them
{
    Invalid = -1,
    Start,
    RegistBattle,
    UnregistBattle,
    MergeCard,
    PickCardsContinuous,
    MergeLev4,
    MergeLev5,
    MergeLev6,
    MergeLev7,
    MergeLev8,
    UnlockCardCharge,
    MergeLev9,
    MergeLev10,
    MergeSpecialHero,
    RegistSpecialHero,
    LevelupSpecialHero,
    UnlockReturn,
    LevelupBuff,
    Make10Combo,
    StartFever,
    FinishFever,
    UseGiftCard,
    GuideStart = UseGiftCard, // from here on they guide to something that has just opened
    UnlockBattleSpeed,
    TamingHero,
    UnlockAutoPlay,
    UnlockExploration,
    UnlockCataComb,
    UnlockDarkCrack,
    Max,
    GradeupSpecialHero = 100,
    UnSequenceStart = GradeupSpecialHero, // these come whenever they are due
    UnsequenceMax,
    LimitMax = 1000,
};
ENUM_NAMES(TutorialID, Start, RegistBattle, UnregistBattle, MergeCard, PickCardsContinuous, MergeLev4, MergeLev5, MergeLev6,
    MergeLev7, MergeLev8, UnlockCardCharge, MergeLev9, MergeLev10, MergeSpecialHero, RegistSpecialHero, LevelupSpecialHero,
    UnlockReturn, LevelupBuff, Make10Combo, StartFever, FinishFever, UseGiftCard, UnlockBattleSpeed, TamingHero, UnlockAutoPlay,
    UnlockExploration, UnlockCataComb, UnlockDarkCrack, GradeupSpecialHero)

// The steps at which a guide leads the player somewhere; in those before them the owl only talks.
namespace GuideStep
{
constexpr int GiftCard = 2;
constexpr int Menu = 3, MenuEntry = 4, MenuWindow = 5; // of the guides that lead through the side menu
constexpr int Tab = 2, TabEntry = 3, TabWindow = 4;    // of those that lead through a tab
}

namespace HeroStep // of the first lesson on special heroes
{
constexpr int Tab = 2, Choose = 3, Level = 4, Back = 5, Home = 6;
}

enum class TutorialType
{
    Force,             // the lane stands still, and only the right place can be touched
    Free,              // a hint
    AutoCompleteGuide, // a guide to something new; waits until no other window is open
    UnsequenceGuide,
};

enum class TutorialAction
{
    None,
    BigCircle,
    SmallCircle,
    Drag
}; // what points at the place
enum class TutorialEffectType
{
    NoWait,
    WaitFinish
};
