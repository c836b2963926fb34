// The hand that points at a new player's next move: the quests, a card that could fight, an empty slot of the lane.
#include "ui/markers/CheckPointManager.h"

#include "engine/Screen.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/Special_Slot.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/events/EventManager.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"

#include <algorithm>

namespace
{
// Without an EventManager there is no fever, and asking doesn't create one.
bool IsInFever() { return EventManager::_isCreated() && EventManager::Instance().mFeverMode; }

// More than so many slots of the lane are empty, and the player looks at the board, which a reveal would cover.
bool LacksHeroes(int tolerated)
{
    // Before both managers exist there is nothing to point at. The comparison below is strict:
    // with 2 tolerated, 2 empty slots are fine and 3 are a lack.
    if (!TabManager::_isCreated() || !MainMenuManager::_isCreated()) return false;
    const TabManager& tabs = TabManager::Instance();
    const bool isSeen = tabs.IsActiveMerge() && !tabs.IsActiveNewSpecial() && !TutorialManager::IsRevealing();
    return isSeen && MainMenuManager::Instance().CntEmptySlot() > tolerated;
}

bool LacksCards()
{
    const DataBase& rules = DataGlobal::Base;
    const int best = UnitBaseData::Instance().ArriveMaxStage();
    // Both ends of the stage range count as inside it.
    return best >= rules.normal_equip_guide_stage_start && best <= rules.normal_equip_guide_stage_end &&
        LacksHeroes(rules.equip_guide_slot_normal);
}

bool LacksSpecialHeroes()
{
    return LacksHeroes(DataGlobal::Base.equip_guide_slot_special) && DataUserMgr::Instance().IsNotUsedHero();
}

// Adds this frame's time to `waited` and is true once per interval, so it has to be called each
// frame. The surplus is dropped: with an interval of 3, a wait of 3.02 restarts at 0, not at 0.02.
bool IsTimeToLook(float& waited, float every)
{
    waited += Time::Delta();
    if (waited < every) return false;
    waited = 0;
    return true;
}
}

// The quests' guide is asked first, and while it answers true the card and slot hints neither run
// nor advance their timers.
void CheckPointManager::UpdatePointer()
{
    if (!mRTTouch || GuideToQuests()) return;
    if (IsShowCheck() && !IsOnCard() && !IsOnSlot()) ClearCheck(); // it still points to the quests
    // A cooltime of 0 or less turns this hint off here, both the looking and the dropping of a
    // stale target.
    if (const float every = DataGlobal::Base.equip_guide_cooltime_normal; every > 0)
    {
        // When the time is up, CheckNormalCard itself drops a card that is no longer wanted; the
        // branch below does so in the frames between, so the hand doesn't linger for the rest of
        // the interval.
        if (IsTimeToLook(mUpdateCheckNormalTime, every)) CheckNormalCard(0);
        else if (IsOnCard() && !IsCardStillWanted()) ClearCheck();
    }
    if (const float every = DataGlobal::Base.equip_guide_cooltime_special; every > 0)
    {
        if (IsTimeToLook(mUpdateCheckSpecialTime, every)) CheckSpecialCard();
        else if (IsOnSlot() && !IsSlotStillWanted()) ClearCheck();
    }
}

bool CheckPointManager::GuideToQuests()
{
    // A card hint that is already showing keeps the pointer until ClearCheck resets
    // mShowCandidateCard.
    if (mShowCandidateCard || !TutorialManager::IsShowLowLevelQuestGuide() || IsInFever()) return false;
    const MainMenuManager& menu = MainMenuManager::Instance();
    if (menu.IsOpenCashPannel()) return false;

    // Looked up on first need and then kept; a place that isn't found is searched for again on the
    // next call.
    if (!mFirstPlace) mFirstPlace = GUtil::TryGetChild(Owner()->Parent(), "MainMenu/TopMenu/HideButton");
    if (!mSecondPlace) mSecondPlace = GUtil::TryGetChild(Owner()->Parent(), "MainMenu/TopMenu/ButtonPanel/MissionBtn");
    if (mFirstPlace && mSecondPlace && mCheckValue.isquestachievment)
    {
        const TabManager& tabs = TabManager::Instance();
        // Two steps: with the side menu folded the hand is on its handle, and once it is open, on
        // the quests' button.
        if (tabs.IsMergePanelOn() && !TutorialManager::IsRevealing()) PointAt(menu.IsOpenMainBtn() ? mSecondPlace : mFirstPlace);
        else ClearCheck();
    }
    return true;
}

// While a card is pointed at, this only checks that it is still wanted and answers false.
// Otherwise it takes the first slot of the candidate group at `highestIndex`, with 0 as the first
// group.
bool CheckPointManager::CheckNormalCard(int highestIndex)
{
    if (IsOnCard())
    {
        if (!IsCardStillWanted()) ClearCheck();
        return false;
    }
    if (!mRTTouch || !LacksCards()) return false;
    const TabManager::SlotsById candidates = TabManager::Instance().FindHighNormalCardSlotIDList();
    const bool isFree = !TutorialManager::IsTutorial() || TutorialManager::GetCurrentID() == TutorialID::MergeSpecialHero;
    // Usable has to pass before the group is indexed and its front taken below.
    if (!candidates.Usable(highestIndex, 0) || !isFree || !TutorialManager::IsPassed(TutorialID::MergeLev10, false) ||
        IsInFever())
        return false;

    mMergeNormalCardSlot = candidates[size_t(highestIndex)].value->front();
    // From here on GuideToQuests steps aside for this hint.
    mShowCandidateCard = true;
    PointAt(mMergeNormalCardSlot);
    return true;
}

bool CheckPointManager::CheckSpecialCard()
{
    if (IsOnSlot())
    {
        if (!IsSlotStillWanted()) ClearCheck();
        return false;
    }
    const bool isFree = !TutorialManager::IsTutorial() && TutorialManager::IsPassed(TutorialID::LevelupSpecialHero, false);
    if (!mRTTouch || !isFree || IsInFever() || !LacksSpecialHeroes()) return false;
    Special_Slot* empty = MainMenuManager::Instance().FindEmptySlot();
    // The pointer and mSpecial_Slot are untouched up to here, so a failed search changes nothing.
    if (!empty) return false;

    mSpecial_Slot = empty;
    PointAt(empty);
    return true;
}

// Reads mMergeNormalCardSlot without a test, so callers ask IsOnCard first; IsSlotStillWanted
// depends on IsOnSlot in the same way.
bool CheckPointManager::IsCardStillWanted() const
{
    return LacksCards() && !mMergeNormalCardSlot->IsEmptyCard() && !mMergeNormalCardSlot->GetUseCardSlot();
}

bool CheckPointManager::IsSlotStillWanted() const { return LacksSpecialHeroes() && !mSpecial_Slot->IsUseSlot(); }

void CheckPointManager::PointAt(ObjectOf target)
{
    const Vector2 place = target->WorldRect().Center();
    const bool isAtRightEdge = place.x > 0.8f * Screen::Size().x; // the hand, which comes from the right, would be off the screen
    mRTTouch->SetSize(target->Size());
    mRTTouch->SetWorldPosition(place);
    // Just one of the two hands shows: on a screen 1000 wide, a centre at 800 still gets "Hand",
    // and one at 850 gets "HandAtEdge".
    GUtil::SetActive(mRTTouch, "Hand", !isAtRightEdge);
    GUtil::SetActive(mRTTouch, "HandAtEdge", isAtRightEdge);
    mRTTouch->SetActive(true);
}

void CheckPointManager::ClearCheck()
{
    // Only the timer of a hint that was set restarts, so the next one of that kind waits a full
    // interval. Clearing the quests' pointer, which has neither target, leaves both timers
    // running.
    if (std::exchange(mMergeNormalCardSlot, nullptr)) ResetCheckNormalTime();
    if (std::exchange(mSpecial_Slot, nullptr)) ResetCheckSpecialTime();
    GUtil::TrySetActive(mRTTouch, false);
    mShowCandidateCard = false;
}
