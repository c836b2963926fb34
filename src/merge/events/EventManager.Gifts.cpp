// The two presents of the board, for players who own a special hero: the box that drifts over the field, and the card that
// wriggles in a slot until it is opened or declined.
#include "merge/events/EventManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"
#include "merge/MergeManager.h"
#include "merge/rules/CardCreateInformation.h"
#include "presentation/AudioManager.h"
#include "presentation/EaseMethods.h"
#include "state/DataUserMgr.h"
#include "state/rules/DataBase.h"
#include "state/rules/DataGlobal.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

void EventManager::StepGifts()
{
    const bool isAtBoard = TabManager::Instance().IsMergePanelOn();
    if (mRandomMove && isAtBoard != GUtil::IsActive(mRandomMove))
        isAtBoard ? mRandomMove->ResumeMove() : mRandomMove->PauseMove();
    if (!isAtBoard || !DataUserMgr::Instance().IsSpecialCard() || UnitBaseManager::Instance().mIsStageChange) return;
    if (mRandomMove && DataGlobal::Base.event_present_box > 0) StepGiftBox();
    if (DataGlobal::Base.event_present_card > 0) StepGiftCard();
    StepRewardButton();
}

// ---- the box -----------------------------------------------------------------------------------------------------------

void EventManager::StepGiftBox()
{
    const DataBase& rules = DataGlobal::Base;
    const bool isShown = GUtil::IsActive(mRandomMove);
    if (isShown && (rules.event_present_box_close <= 0 || !mRandomMove->IsRoaming())) return;
    mUpdateEventPresentBox += Time::Delta();
    if (mUpdateEventPresentBox < (isShown ? rules.event_present_box_close : rules.event_present_box)) return;
    mUpdateEventPresentBox = 0;
    if (isShown) return mRandomMove->MoveEnd();
    if (rules.lstboxitem.empty()) return;
    mSelectItem = GUtil::Rand(int(rules.lstboxitem.size()));
    mRandomMove->Owner()->SetActive(true);
    mRandomMove->MoveStart();
    AudioManager::Instance().PlayEffect("ui_gift_box");
}

void EventManager::CloseRandomMove(int rewardtype, int64_t reward)
{
    if (mRandomMove) mRandomMove->CloseRandomMove(rewardtype, reward);
    mUpdateEventPresentBox = 0;
}

void EventManager::StepGiftCard() { NotBuilt("EventManager::StepGiftCard"); }
void EventManager::StepRewardButton() { NotBuilt("EventManager::StepRewardButton"); }
void EventManager::OpenWaitingCard() { NotBuilt("EventManager::OpenWaitingCard"); }
void EventManager::ResetEventManager() { NotBuilt("EventManager::ResetEventManager"); }
void EventManager::ChooseGiftCard(const Card&, const Component&) { NotBuilt("EventManager::ChooseGiftCard"); }
void EventManager::SetEventCardSlot(int) { NotBuilt("EventManager::SetEventCardSlot"); }
void EventManager::ClearEventCardSlot() { NotBuilt("EventManager::ClearEventCardSlot"); }
void EventManager::ClearCardSlot() { NotBuilt("EventManager::ClearCardSlot"); }
void EventManager::MoveEventCard(MergeNormalCardSlot*) { NotBuilt("EventManager::MoveEventCard"); }
