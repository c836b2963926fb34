/*
 * Chooses the tutorial that is due, takes it through its steps and marks it as finished, driven by
 * OnFrame. StartWhatIsDue reserves an id, and on a later frame StartTutorial checks whether it may
 * begin; Begin then prepares the screen and enters step 0. The player's deeds arrive through
 * NextStep, and EnterStep moves on until the steps run out and Finish sets mIsFinish. The row
 * stays current until the report is answered, because the report takes its id from there. Clear
 * ends the run and is also the first thing Begin does.
 */
#include "features/tutorial/TutorialManager.h"

#include "engine/Engine.h"
#include "merge/events/EventManager.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Gifts.h"
#include "state/DataUserMgr.h"
#include "tables/stages/GuideTables.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(TutorialManager)

bool TutorialManager::IsPassed(TutorialID checkID, bool currentInvolve)
{
    const int reached = DataUserMgr::Instance().TutorialID;
    // With 5 reached, 4 is passed and 6 is not, while 5 itself passes only with `currentInvolve`.
    return reached > int(checkID) || (currentInvolve && reached == int(checkID));
}

bool TutorialManager::CanOpenShop() { return IsPassed(TutorialID::LevelupBuff, false); }

bool TutorialManager::IsDue(TutorialID id)
{
    return _isCreated() && DataUserMgr::Instance().TutorialID == int(id) && !IsRunning(id);
}

// ---- which one runs ----------------------------------------------------------------------------------------------------

const tutorial_info_tableData* TutorialManager::Current() { return _isCreated() ? Instance().mCurrentTutorialInfo : nullptr; }

TutorialID TutorialManager::GetCurrentID() { return Current() ? TutorialID(Current()->id_) : TutorialID::Invalid; }
TutorialType TutorialManager::Type() const { return TutorialType(mCurrentTutorialInfo->type_); }
// Without a running tutorial the test ends at Current, so Type never reads a missing row.
bool TutorialManager::CanUseBackButton() { return !Current() || Instance().Type() != TutorialType::Force || Instance().mIsAside; }
// max_step_ is exclusive: with 3, the steps are 0, 1 and 2.
bool TutorialManager::IsMaxStep() const { return mCurrentTutorialInfo && mCurrentStep >= mCurrentTutorialInfo->max_step_; }
bool TutorialManager::IsGuideTutorial() { return Current() && IsGuideTutorial(*Current()); }

bool TutorialManager::IsGuideTutorial(const tutorial_info_tableData& table)
{
    const auto type = TutorialType(table.type_);
    return type == TutorialType::AutoCompleteGuide || type == TutorialType::UnsequenceGuide;
}

bool TutorialManager::IsShowLowLevelQuestGuide()
{
    using enum TutorialID;
    constexpr TutorialID leisurely[] = {
        PickCardsContinuous, MergeLev4, MergeLev6, MergeLev7, MergeLev8, MergeLev9, MergeLev10, MergeSpecialHero};
    return std::ranges::count(leisurely, GetCurrentID()) > 0;
}

// ---- each frame ----

void TutorialManager::OnFirstUse()
{
    // StartWhatIsDue and SendFinishTutorial use this manager without checking for it, so it must
    // exist before the first frame.
    mUnseqTypeManager.emplace(mExceptionManager);
    HideToast();
    BlockScreen(false);
    Hide();
    HideNotice();
}

void TutorialManager::OnDestroyed()
{
    // Progress is kept in DataUserMgr and would otherwise outlive this object.
    DataUserMgr::Instance().TutorialID = int(TutorialID::Invalid);
    GUIInstance::OnDestroyed();
}

void TutorialManager::OnFrame()
{
    if (!TabManager::_isCreated() || !TabManager::Instance().IsStarted()) return;
    const WebPacket& server = WebPacket::Instance();
    if (server.ISDISCONNECTED() || mWaitResponse) return;

    // Reports and free uses both go out as game_tutorial, so each waits until no such packet is
    // under way.
    const bool isLineFree = server.IsNoSend() && WebPacket::IsReply() && !WebPacket::IsSendPacket<game_tutorial>();
    // A finished tutorial holds up everything below, even while the line is busy, so no other can
    // start before it is reported.
    if (mIsFinish)
    {
        if (isLineFree) SendFinishTutorial();
        return;
    }
    if (mUseOnlyItem && isLineFree) SendUseItem();
    if (IsGuideTutorial()) LeaveNeedlessGuide();
    // LeaveNeedlessGuide may just have finished the guide, whose step must not be updated any
    // more.
    if (mIsFinish) return;
    if (mCurrentTutorialViewInfo) return UpdateStep();
    if (IsDue(TutorialID::FinishFever)) PointAtFreeSummons();
    if (!IsWaitingForPopup()) StartWhatIsDue();
}

// An announcement is left to the player, a reward for two seconds: the next step closes it.
bool TutorialManager::IsWaitingForPopup()
{
    constexpr double ToLook = 2;
    PopupManager& popups = PopupManager::Instance();
    const bool isRewarded = popups.IsShowPopup("PopupRewards");
    // The time is stamped once, when the reward is first seen, and only Clear resets it. Seen at
    // 100, it holds the next start back up to 102, even if it stays open longer.
    if (isRewarded && mPopupWaitTime == 0) mPopupWaitTime = Time::RealNow();
    const bool isLooking = isRewarded && Time::RealNow() <= mPopupWaitTime + ToLook;
    if (!isLooking && !popups.IsShowPopup("PopupNotification")) return false;
    // The player must be able to touch the popup, which a blocked screen would prevent.
    BlockScreen(false);
    return true;
}

// ---- starting ----

void TutorialManager::StartWhatIsDue()
{
    const bool isReserved = mReservedID >= TutorialID::Start && mReservedID < TutorialID::LimitMax;
    // The reservation was made on an earlier frame, so a start takes at least two: one to reserve,
    // one to begin.
    if (isReserved && Time::RealNow() > mLastFinishTutorialTime + mNextDelay) StartTutorial(mReservedID, false);

    const auto next = TutorialID(DataUserMgr::Instance().TutorialID);
    if (IsTutorial() || next < TutorialID::Start) return;
    // UnsequenceMax means that no extra guide is waiting. Extras are looked for only once progress
    // has reached GuideStart, and then go before the main sequence.
    const TutorialID extra = next >= TutorialID::GuideStart ? mUnseqTypeManager->GetStartTutorial() : TutorialID::UnsequenceMax;
    mReservedID = extra == TutorialID::UnsequenceMax ? next : extra;
}

// True means that the tutorial is taken care of, which includes being put off until a later try;
// it doesn't prove that a step is showing.
bool TutorialManager::StartTutorial(TutorialID id, bool immediately)
{
    using enum TutorialID;
    BlockScreen(false);
    if (id < Start || id > GradeupSpecialHero)
    {
        Clear();
        return false;
    }
    // This comes before the gap and before mWait, so what is already done is finished without
    // waiting.
    if (CompleteUnseen(id)) return true;
    if (mWait && (id == Make10Combo || id == FinishFever)) return false;

    const tutorial_info_tableData* tutorial = DataGlobal::GetTutorialInfo(int(id));
    const bool isGuide = tutorial && IsGuideTutorial(*tutorial), isPatient = isGuide && id != GuideStart;
    if (immediately || Time::RealNow() < mLastFinishTutorialTime + mNextDelay)
    {
        // The gap starts anew from here. With the last finish at 10.0, a call at 10.5 moves it,
        // and StartWhatIsDue tries again only after 11.3. Patient guides leave the screen free
        // meanwhile.
        mLastFinishTutorialTime = Time::RealNow();
        BlockScreen(tutorial && !isPatient);
        return true;
    }
    // Stamped on each try, so a guide that has to wait for a window is tried again after the gap
    // and not on every frame.
    if (isGuide) mLastFinishTutorialTime = Time::RealNow();
    if (isPatient && !IsEmptyWindow()) return true;
    if (!tutorial || !DataGlobal::GetTutorialViewInfo(int(id), 0)) return false;
    const bool isChoosingLand = PageManager::Instance().GetPageObject("PageStageSelect"); // which can't be put off
    return isChoosingLand || TutorialExceptionManager::MustWait(id) || Begin(*tutorial);
}

bool TutorialManager::CompleteUnseen(TutorialID id)
{
    const bool isDone =
        TutorialExceptionManager::HasAlready(id) || DataUserMgr::Instance().ForceCompleteTutoriaID.contains(int(id));
    const tutorial_info_tableData* tutorial = DataGlobal::GetTutorialInfo(int(id));
    if (!tutorial || !isDone) return false;

    // Only the row is set, without a step: SendFinishTutorial needs the id, and nothing is shown.
    // Reported later stores the id after this one as progress, if it lies in the main sequence.
    mCurrentTutorialInfo = tutorial;
    mExceptionManager.SetNextID(TutorialID(int(id) + 1));
    Finish(true);
    return true;
}

// There is no step until the screen is prepared, so that what is closed for it does not count as the player's doing.
bool TutorialManager::Begin(const tutorial_info_tableData& tutorial)
{
    const auto id = TutorialID(tutorial.id_);
    // Must come first, since it would drop the row set below and the count taken from the combo.
    Clear();
    mCurrentTutorialInfo = &tutorial;
    if (!mExceptionManager.CanStart(id))
    {
        // Read while the row is still there. An AutoCompleteGuide that can't start is dropped
        // unreported and may come again; other types are finished unseen and reported.
        const bool comesAgain = Type() == TutorialType::AutoCompleteGuide;
        if (comesAgain) Clear();
        else Finish(true);
        return comesAgain;
    }
    PreprocessToStart();
    // A combo already under way counts towards the repeats of the step.
    if (id == TutorialID::Make10Combo) mCurrentRepeatCount = EventManager::Instance().GetComboCount();
    EnterStep(0);
    return true;
}

// ---- the steps ----

bool TutorialManager::NextStep(TutorialID tutorialID, int currentStepNum)
{
    if (!mCurrentTutorialInfo)
    {
        const bool isFever = EventManager::_isCreated() && EventManager::Instance().mFeverMode;
        // Clear also sets mWait to true, which would hold FinishFever back, so it is left out
        // during a fever and while that one is due.
        if (!isFever && DataUserMgr::Instance().TutorialID != int(TutorialID::FinishFever)) Clear();
        return false;
    }
    if (!mCurrentTutorialViewInfo || !IsRunning(tutorialID)) return false;
    // Steps below 1 match whichever step is running, so AnyStep and 0 mean the same here.
    if (currentStepNum >= 1 && currentStepNum != mCurrentStep) return false;

    mHideEffectUntilNextStep = false;
    if (!mIsFinish) ProcessNextStep();
    return true;
}

void TutorialManager::ProcessNextStep()
{
    const int repeat = mCurrentTutorialViewInfo->repeat_;
    // With a repeat of 3 the counts 0 and 1 stay on the step, and the third deed, at count 2,
    // moves on. With 0 or 1 the first deed is enough. The count isn't reset, so a following step
    // with a repeat of 5 starts at 3 and needs two more.
    const bool isDone = mCurrentRepeatCount >= repeat - 1;
    if (repeat >= 1) mCurrentRepeatCount++;
    EnterStep(isDone ? mCurrentStep + 1 : mCurrentStep);
}

void TutorialManager::EnterStep(int step)
{
    const int id = mCurrentTutorialInfo->id_;
    PopupManager::Instance().HidePopup("PopupRewards");
    // Steps without a row are skipped with a warning. Running past the last one finishes the
    // tutorial.
    for (mCurrentStep = step; !IsMaxStep(); mCurrentStep++)
    {
        if (const tutorial_viewinfo_tableData* row = DataGlobal::GetTutorialViewInfo(id, mCurrentStep))
        {
            mCurrentTutorialViewInfo = row;
            mStartStepTime = Time::RealNow();
            BlockScreen(false);
            return ShowType();
        }
        LogWarning("tutorial {0} has no step {1}; it goes on with the next", id, mCurrentStep);
    }
    Finish(true);
    // Touches stay blocked until the report is answered and FinishCurrentTutorial frees the
    // screen.
    BlockScreen(true);
}

// The player may come to a guide's end by a way of his own, or lose what it leads to: then it comes again.
void TutorialManager::LeaveNeedlessGuide()
{
    const TutorialID id = GetCurrentID();
    // Finishing leads to a report and so to progress; Clear reports nothing, which is why the
    // guide can return.
    if (TutorialExceptionManager::HasAlready(id)) Finish(true);
    else if (!mExceptionManager.CanStart(id)) Clear();
}

void TutorialManager::SetRepeatCount(TutorialID id, int repeatCount)
{
    if (IsRunning(id)) mCurrentRepeatCount = repeatCount;
}

// The row is left in place for SendFinishTutorial, and only what is on the screen goes away.
void TutorialManager::Finish(bool isFinish)
{
    mIsFinish = isFinish;
    if (!isFinish) return;
    mReservedID = TutorialID::Invalid;
    HideAllEffect();
    HideAllType();
    HideNotice();
}

// Resetting mIsFinish and mWaitResponse lets OnFrame go on. The time of the last finish and a
// parked free use are kept, so the gap and the claim outlast the tutorial.
void TutorialManager::Clear()
{
    mCurrentTutorialInfo = nullptr;
    mCurrentTutorialViewInfo = nullptr;
    mCurrentStep = -1;
    mCurrentRepeatCount = 0;
    mReservedID = TutorialID::Invalid;
    mStartStepTime = mPopupWaitTime = 0;
    mIsFinish = mWaitResponse = mHideEffectUntilNextStep = mFirstCommonDialogOpen = mIsAside = false;
    mWait = true;
    mTokenNode = nullptr;
    mExceptionManager.Clear();
    Hide();
    HideNotice();
}
