// The guide that has no place in the order: how to raise a hero's grade. It comes when a hero first has the copies for that. The
// server never hears of it; the device remembers that it was finished.
#pragma once

#include "tables/stages/TutorialTypes.h"

#include <set>
#include <string_view>

class TutorialExceptionManager;

class TutorialUnseqTypeManager
{
public:
    explicit TutorialUnseqTypeManager(TutorialExceptionManager& exMgr);

    TutorialID GetStartTutorial();               // UnsequenceMax: none is due
    static bool ForceFinishCheck(TutorialID id); // the player has found out by himself
    void FinishTutorial(TutorialID id);

    // ---- what the device remembers: ",100" ----

    static bool IsFinish(TutorialID id);
    static int GetIndexInSave(std::string_view saveStr, std::string_view idWithToken); // of a whole entry; -1: none
    static void RemoveSave();
    static void PrintFinishedInfo();

private:
    TutorialExceptionManager& mExceptionManager;
    std::set<TutorialID> mFinish;
};
