// Leads new players step by step. The rest of the game asks it how far the player has come, and tells it what he has done:
//
//     TutorialManager::Report(TutorialID::MergeCard);
//
// One tutorial runs at a time, a row of `tutorial_info_table` with its steps in `tutorial_viewinfo_table`. A finished one is
// reported to the server, which pays for it; then the next one starts as soon as it may. What is static also works where no
// tutorial is on the screen.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "features/tutorial/TutorialExceptionManager.h"
#include "features/tutorial/TutorialTokenManager.h"
#include "features/tutorial/TutorialUnseqTypeManager.h"
#include "scene/TextTable.h"
#include "tables/stages/TutorialTypes.h"
#include "ui/RectTransformBehaviour.h"
#include "ui/popups/Toasts.h"

#include <optional>

struct tutorial_info_tableData;
struct tutorial_viewinfo_tableData;

class TutorialManager : public GUIInstance<TutorialManager>
{
public:
    static constexpr int AnyStep = -1;

    // ---- how far the player has come ----

    static bool IsPassed(TutorialID checkID, bool currentInvolve); // `currentInvolve`: the one under way counts too
    static bool CanOpenShop();
    static bool IsDue(TutorialID id); // it is the next one, and doesn't run yet

    // ---- which one runs ----

    static TutorialID GetCurrentID(); // Invalid: none
    static bool IsTutorial() { return GetCurrentID() != TutorialID::Invalid; }
    static bool IsRunning(TutorialID id) { return GetCurrentID() == id; }
    static bool CanUseBackButton(); // not while one leaves no choice
    static bool IsGuideTutorial();  // it guides to something that has just opened
    static bool IsGuideTutorial(const tutorial_info_tableData& table);
    static bool IsAutoCompleteTutorial() { return IsGuideTutorial(); }
    static bool IsUnSequenceGuide(TutorialID id) { return id == TutorialID::GradeupSpecialHero; }
    static bool IsShowLowLevelQuestGuide(); // it leaves time to look at quests
    int Step() const { return mCurrentStep; }
    bool IsMaxStep() const;

    // The board is in front: no window is open, and nothing is shown off. What would distract from either waits for this.
    static bool IsEmptyWindow();
    static bool IsRevealing(); // the board shows off a card or a hero

    // ---- what the player does. True: that was what the tutorial waited for, at that step ----

    static bool Report(TutorialID id, int step = AnyStep) { return _isCreated() && Instance().NextStep(id, step); }
    bool NextStep(TutorialID tutorialID, int currentStepNum);
    void SetRepeatCount(TutorialID id, int repeatCount); // how often the player has done what the step counts
    void RefreshText();
    void SendUseItem(TutorialID useItem, std::function<void()> success); // claims the free use that this tutorial gives

    using MessageID = TutorialExceptionManager::MessageID;
    void ToMessage(MessageID, std::string_view /*path*/) {} // hears which windows open; nothing depends on it

    // ---- beginning and end ----

    bool StartTutorial(TutorialID id, bool immediately); // `immediately`: not at once, but after the usual gap
    bool Finish() const { return mIsFinish; }            // it is done, and waits to be reported
    void Finish(bool isFinish);
    void ForceComplete(TutorialID) {}
    void TestPrintReward() const;

    // ---- out of the way ----

    void Hold() { Owner()->SetActive(false); } // nothing is explained until the restart
    void Restart() { Show(); }
    void HideEffects(bool hideUntilNextStep, bool blockscreen);
    void HideEffect(TutorialID id); // when it is the one that runs
    void SetHideEffect(bool b) { mHideEffectUntilNextStep = b; }
    void Wait(bool b) { mWait = b; } // true: those about combo and fever don't start
    bool IsWait() const { return mWait; }
    void ShowToast(int messageID);

    // ---- the overlay ----

    Ref<SceneObject> mBlockScreen;                         // unseen: takes every touch while the tutorial is busy
    Ref<SceneObject> mType1Root, mType1Action, mType2Root; // of a forced step, of its dark with the hole, of any other step
    Ref<SceneObject> mType1BlockScreen;                    // the dark
    Ref<Image> mMaskImage;                                 // the hole
    std::vector<Sprite> mMask;                             // its shapes, by TutorialAction
    std::vector<Ref<SceneObject>> mEffects;                // three pointers; the others fill the screen and end their step
    Ref<TextTable> mEffectTitle;                           // on those that fill the screen
    Ref<SceneObject> mNotices;                             // the two panels below, which move together
    Ref<SceneObject> mCommonNoticeRoot, mDialogNoticeRoot; // what the player is to do; what he only has to read
    Ref<TextTable> mCommonNoticeTitle, mCommonNoticeText, mDialogNoticeTitle, mDialogNoticeText;
    Ref<Animator> mCommonNoticeAnim, mDialogNoticeAnim;
    Ref<SceneObject> mPlaceAtHome, mPlaceLow, mPlaceHigh, mPlaceInFight; // where the owl may stand
    Ref<PopupMessageTouch> ToastMessage;

    void OnClickCommonNotice(); // folds it, or unfolds it
    void UnfoldCommonNotice(bool isUnfolded);
    void OnClickDialogNext();

    void OnFrame() override;
    void OnDestroyed() override;
    FIELDS_OF(RectTransformBehaviour, mBlockScreen, mType1Root, mType1Action, mType2Root, mType1BlockScreen, mMaskImage, mMask,
        mEffects, mEffectTitle, mNotices, mCommonNoticeRoot, mDialogNoticeRoot, mCommonNoticeTitle, mCommonNoticeText,
        mDialogNoticeTitle, mDialogNoticeText, mCommonNoticeAnim, mDialogNoticeAnim, mPlaceAtHome, mPlaceLow, mPlaceHigh,
        mPlaceInFight, ToastMessage)
    CALLS_OF(RectTransformBehaviour, OnClickCommonNotice, OnClickDialogNext)

protected:
    void OnFirstUse() override;

private:
    static const tutorial_info_tableData* Current();
    TutorialType Type() const; // of the one that runs

    // Starting and stepping.
    void StartWhatIsDue();
    bool IsWaitingForPopup();
    bool CompleteUnseen(TutorialID id);
    bool Begin(const tutorial_info_tableData& tutorial);
    void ProcessNextStep();
    void EnterStep(int step);
    void LeaveNeedlessGuide();
    void Clear();

    // Telling the server.
    void SendFinishTutorial();
    void Reported();
    void NotReported();
    void FinishCurrentTutorial();
    bool ShowPopupReward();
    void NextTutorial();
    void SendUseItem();

    // The windows around it.
    static int WindowCount();
    static bool IsOpenUI(std::string_view uiName);
    static std::string_view GetWindowName(std::string_view str);
    bool IsAllowOpenedWindow() const;
    bool UpdateGuideTutorial() const; // false: the player is elsewhere, and the guide waits
    bool ProcessExceptionFreeTypeEffect() const;
    bool IsTargetCovered() const;
    void PreprocessToStart();

    // The overlay.
    void Show() { Owner()->SetActive(true); }
    void BlockScreen(bool b, bool force = false);
    void ShowType();
    void UpdateStep();
    bool FindActionNode();
    void FindTokenNode();
    void UpdateEffects(bool isPointing);
    Rect ExceptionMergeCard(); // around both cards of a drag
    void ShowEffect(int index, const SceneObject& target);
    void PointAtFreeSummons();
    SceneObject& PlaceOfNotices(bool isPointing) const;
    bool IsDialog() const;
    void OpenCommonNotice();
    bool HasOpenedHero() const;
    bool HasLeftHero() const;
    bool HasLeftAdventure() const;
    bool HasLostPanel() const;
    void Hide();
    void HideAllEffect();
    void HideAllType();
    void HideNotice();
    void HideToast();

    static constexpr float mNextDelay = 0.8f; // seconds between two tutorials

    TutorialExceptionManager mExceptionManager;
    TutorialTokenManager mTokenManager;
    std::optional<TutorialUnseqTypeManager> mUnseqTypeManager;

    const tutorial_info_tableData* mCurrentTutorialInfo = nullptr;
    const tutorial_viewinfo_tableData* mCurrentTutorialViewInfo = nullptr; // none also in one that is completed unseen
    int mCurrentStep = -1;
    int mCurrentRepeatCount = 0; // goes on from step to step
    TutorialID mReservedID = TutorialID::Invalid;
    double mLastFinishTutorialTime = 0, mStartStepTime = 0; // real time
    double mPopupWaitTime = 0;                              // since when a reward is looked at; 0: none was
    bool mIsFinish = false, mWaitResponse = false;
    bool mWait = true;

    int mUseItem = 0;
    bool mUseOnlyItem = false; // its claim is still to be sent
    std::function<void()> mUseItemSuccessCallback;

    Ref<SceneObject> mCurrentActionNode, mTokenNode;
    bool mHideEffectUntilNextStep = false, mFirstCommonDialogOpen = false;
    bool mIsAside = false; // a forced step can't be followed now, and leaves the player and the lane alone
};
