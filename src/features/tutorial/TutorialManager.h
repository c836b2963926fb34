// Leads new players step by step. The rest of the game asks it how far the player has come, and tells it what he has done:
//
//     TutorialManager::Report(TutorialID::MergeCard);
//
// What is static also works where no tutorial is on the screen.
#pragma once

#include "tables/stages/TutorialTypes.h"
#include "ui/RectTransformBehaviour.h"

struct tutorial_info_tableData;

class TutorialManager : public GUIInstance<TutorialManager>
{
public:
    static constexpr int AnyStep = -1;

    // ---- how far the player has come ----

    static bool IsPassed(TutorialID checkID, bool currentInvolve); // `currentInvolve`: the one he is in counts too
    static bool CanOpenShop();

    // ---- which one runs ----

    static TutorialID GetCurrentID(); // Invalid: none
    static bool IsTutorial() { return GetCurrentID() != TutorialID::Invalid; }
    static bool IsRunning(TutorialID id) { return GetCurrentID() == id; }
    static bool CanUseBackButton(); // not while one leaves him no choice
    static bool IsGuideTutorial();  // it guides to something that has just opened
    static bool IsGuideTutorial(const tutorial_info_tableData& table);
    static bool IsAutoCompleteTutorial() { return IsGuideTutorial(); }
    static bool IsUnSequenceGuide(TutorialID id) { return id == TutorialID::GradeupSpecialHero; }
    static bool IsShowLowLevelQuestGuide(); // it leaves him time to look at his quests

    // ---- what the player does. True: that was what the tutorial waited for, at that step ----

    static bool Report(TutorialID id, int step = AnyStep) { return _isCreated() && Instance().NextStep(id, step); }
    bool NextStep(TutorialID tutorialID, int currentStepNum);
    bool StartTutorial(TutorialID id, bool immediately);
    void SetRepeatCount(TutorialID id, int repeatCount); // how often he has done what the step counts
    void RefreshText();
    void SendUseItem(TutorialID useItem, std::function<void()> success); // claims the free use that this tutorial gives

    enum class MessageID
    {
        OpenWindow,
        CloseWindow
    };
    void ToMessage(MessageID, std::string_view path) { (void)path; } // hears which windows open; nothing depends on it

    // ---- out of the way ----

    void Hold() { Owner()->SetActive(false); } // nothing is explained until the restart
    void Restart() { Owner()->SetActive(true); }
    void HideEffects(bool hideUntilNextStep, bool blockscreen);
    void HideEffect(TutorialID id); // when it is the one that runs
    void SetHideEffect(bool b) { mHideEffectUntilNextStep = b; }
    void Wait(bool b) { mWait = b; } // true: those about combo and fever don't start
    bool IsWait() const { return mWait; }
    void ShowToast(int messageID);

private:
    static const tutorial_info_tableData* Current();

    const tutorial_info_tableData* mCurrentTutorialInfo = nullptr;
    bool mWait = true;
    bool mHideEffectUntilNextStep = false;
};
