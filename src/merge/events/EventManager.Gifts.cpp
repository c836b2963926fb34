// The two presents of the board, for players who own a special hero: the box that drifts over the field, and the card that
// wriggles in a slot until it is opened or declined.
#include "merge/events/EventManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"
#include "merge/MergeManager.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "presentation/AudioManager.h"
#include "presentation/EaseMethods.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

namespace
{
// Behind a window or a lesson the box would pass out of reach.
bool IsFieldFree()
{
    const bool isTaught =
        !TutorialManager::CanUseBackButton() || GUtil::IsActiveInHierarchy(TutorialManager::Instance().mDialogNoticeRoot);
    return !isTaught && TutorialManager::IsEmptyWindow();
}
}

void EventManager::StepGifts()
{
    const bool isAtBoard = TabManager::Instance().IsMergePanelOn();
    const bool isFieldFree = IsFieldFree();
    // This stands before the returns, so a window puts the box away even when the rest of the step
    // is skipped. Once HideMove has cleared mIsShowMove, the repeated ResumeMove on a free field
    // does nothing.
    if (mRandomMove && isFieldFree != GUtil::IsActive(mRandomMove))
        isFieldFree ? mRandomMove->ResumeMove() : mRandomMove->PauseMove();
    // The clocks of the box, the card and the countdown stop together here, so only time spent at
    // the board counts.
    if (!isAtBoard || !DataUserMgr::Instance().IsSpecialCard() || UnitBaseManager::Instance().mIsStageChange) return;
    if (mRandomMove && isFieldFree && DataGlobal::Base.event_present_box > 0) StepGiftBox();
    if (DataGlobal::Base.event_present_card > 0) StepGiftCard();
    StepRewardButton();
}

// ---- the box -----------------------------------------------------------------------------------------------------------

void EventManager::StepGiftBox()
{
    const DataBase& rules = DataGlobal::Base;
    const bool isShown = GUtil::IsActive(mRandomMove);
    // One clock serves twice: up to event_present_box while the box is hidden, up to
    // event_present_box_close while it roams. With 60 and 20 it comes after 60 seconds and is sent
    // off after 20 of roaming. A closing time of zero keeps it from being sent off at all.
    if (isShown && (rules.event_present_box_close <= 0 || !mRandomMove->IsRoaming())) return;
    mUpdateEventPresentBox += Time::Delta();
    if (mUpdateEventPresentBox < (isShown ? rules.event_present_box_close : rules.event_present_box)) return;
    mUpdateEventPresentBox = 0;
    if (isShown) return mRandomMove->MoveEnd();
    // The clock is already back at zero, so an empty list means another full wait.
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

// ---- the card on the board ---------------------------------------------------------------------------------------------

void EventManager::StepGiftCard()
{
    constexpr TutorialID lesson = TutorialID::UseGiftCard;
    TabManager& tabs = TabManager::Instance();
    if (mEventCardSlot && mEventCardSlot->IsEventCard()) return Shake();
    if (tabs.IsShowUIEffect() || !TutorialManager::IsPassed(lesson, true)) return;
    mUpdateEventPresentCard += Time::Delta();
    if (mUpdateEventPresentCard < DataGlobal::Base.event_present_card || DataGlobal::Base.lstcardhero.empty()) return;
    mEventCardSlot = tabs.AddEventCard(PickGiftHero());
    // Without a slot the clock stays above its limit, so the next step tries again instead of
    // waiting a whole period.
    if (!mEventCardSlot) return;

    mUpdateEventPresentCard = mUpdateShakeTime = 0;
    mQuaternion = mEventCardSlot->Owner()->Rotation();
    if (TutorialManager::IsDue(lesson) && !TutorialManager::IsTutorial()) TutorialManager::Instance().StartTutorial(lesson, true);
    AudioManager::Instance().PlayEffect("ui_gift_card");
}

// The list begins with its low heroes; every third of those gives way to a high one.
int EventManager::PickGiftHero()
{
    constexpr int lowOnes = 4;
    const RewardList& heroes = DataGlobal::Base.lstcardhero;
    const int count = int(heroes.size());
    int pick = GUtil::Rand(count);
    // With ten heroes, picks 0 to 3 are low. The first two of them stand and bring the counter to
    // 1 and 2; the third makes it 3, is drawn again from place 4 on, and the counter returns to 0.
    // High picks leave the counter alone, and so does a list of four or fewer, which has no high
    // hero to offer.
    if (pick < lowOnes && count > lowOnes && ++mLowCardCnt > 2)
    {
        pick = GUtil::Rand(lowOnes, count);
        mLowCardCnt = 0;
    }
    return (heroes.begin() + pick)->key;
}

// A second of rest, then a second of wriggling that dies down.
void EventManager::Shake()
{
    mUpdateShakeTime = std::fmod(mUpdateShakeTime + Time::Delta(), 2.0f);
    const float left = 2 - mUpdateShakeTime;
    // At 0.5 seconds left is 1.5 and the slot rests; from 1 second on, left falls from 1 to 0 and
    // the swing shrinks from 5 towards 2. The angle is always built on the resting one, so the
    // wriggling adds up to no drift.
    const float amplitude = left > 1 ? 0 : EaseMethods::EasedLerp(EaseStyle::CubicEaseOut, 2, 5, left);
    mEventCardSlot->Owner()->SetRotation(mQuaternion + amplitude * float(std::sin(50 * Time::Now())));
}

// Must run before the slot is forgotten or replaced, or the slot would keep the tilt of its last
// wriggle.
void EventManager::StopShaking()
{
    if (mEventCardSlot) mEventCardSlot->Owner()->SetRotation(mQuaternion);
}

void EventManager::MoveEventCard(MergeNormalCardSlot* slot)
{
    // The old slot is straightened while it is still known. The resting angle is not read again,
    // so both slots must rest at the same one.
    StopShaking();
    mEventCardSlot = slot;
}

void EventManager::ResetEventManager()
{
    StopShaking();
    if (mEventCardSlot && !mEventCardSlot->IsEventCard()) mEventCardSlot = nullptr;
}

// ---- the card behind the button ----------------------------------------------------------------------------------------

void EventManager::StepRewardButton()
{
    if (waiting_.empty()) return;
    const float patience = DataGlobal::Base.event_present_card_icon_close;
    // The chosen card does not age while its popup exists. Once the popup is gone chosenIn_ is
    // empty and the card ages again.
    for (WaitingCard& waiting : waiting_)
        if (!chosenIn_ || waiting.card != chosen_) waiting.seconds += Time::Delta();
    if (std::erase_if(waiting_, [=](const WaitingCard& waiting) { return waiting.seconds >= patience; }))
        mUpdateEventPresentCard = 0;
    GUtil::TrySetActive(mBtn_Reward, !waiting_.empty());
    if (waiting_.empty() || !mTxt_Reward) return;

    // Towards the end the countdown blinks, faster and faster.
    constexpr Color white{1, 1, 1}, red{1, 0, 0};
    // With a patience of 100 seconds, urgency is 0 after 60 and 1 after 100, so the colour changes
    // every 0.3 seconds at first and every 0.15 at the end. Before that it is negative and the
    // text is simply kept white.
    const float waited = waiting_.front().seconds, urgency = (waited / patience - 0.6f) / 0.4f;
    mTxt_Reward->SetText(ToStringExtensions::TimeStringMS(patience - waited));
    if (urgency >= 0 && (UpdateColorTime += Time::Delta()) < 0.3f - 0.15f * urgency) return;
    UpdateColorTime = 0;
    mTxt_Reward->color = urgency >= 0 && mTxt_Reward->color == white ? red : white;
}

void EventManager::OpenWaitingCard()
{
    if (!waiting_.empty()) PopupManager::Instance().ShowPopupPresent(waiting_.front().card, {});
}

// ---- opened or declined ------------------------------------------------------------------------------------------------

void EventManager::ChooseGiftCard(const Card& card, const Component& popup)
{
    chosen_ = card;
    chosenIn_ = &popup;
}

bool EventManager::IsChosenOnBoard() const { return chosen_ && mEventCardSlot && mEventCardSlot->GetCard() == chosen_; }

void EventManager::SetEventCardSlot(int heroid)
{
    const auto kind = DataUserMgr::Instance().GetCardInformation(heroid);
    if (!kind || !chosen_) return;
    chosen_->MakeFirst(kind);
    if (IsChosenOnBoard()) mEventCardSlot->SetMergeCardSlotCreate(chosen_); // the form that no running reveal refuses
}

void EventManager::ClearEventCardSlot()
{
    if (IsChosenOnBoard())
    {
        StopShaking();
        TabManager::Instance().ClearEventCardSlot(std::exchange(mEventCardSlot, nullptr).Get());
    }
    else if (chosen_)
    {
        std::erase_if(waiting_, [this](const WaitingCard& waiting) { return waiting.card == chosen_; });
        // A card opened from behind the button has no slot of its own, so its cardInfo_ is queued
        // before the board is asked to fill its empty slots.
        DataUserMgr::Instance().RestoreCardLst.push_back(chosen_->cardInfo_);
        MergeManager::Instance().EmptySlotAutoMakeCard();
    }
    EndChoice();
}

void EventManager::ClearCardSlot()
{
    if (IsChosenOnBoard())
    {
        StopShaking();
        // Only a card from the board joins the queue, at its end and with no time waited. One that
        // was already waiting keeps its place and its seconds.
        waiting_.push_back({chosen_});
        TabManager::Instance().ClearCardSlot(std::exchange(mEventCardSlot, nullptr).Get());
        MergeManager::Instance().EmptySlotAutoMakeCard();
    }
    EndChoice();
}

void EventManager::EndChoice()
{
    // chosenIn_ is left as it is, so IsChoosing stays true until the popup itself is gone.
    chosen_ = nullptr;
    mUpdateEventPresentCard = 0;
    // StepRewardButton returns at once when nothing waits, so the button has to be hidden here.
    GUtil::TrySetActive(mBtn_Reward, !waiting_.empty());
    StepRewardButton();
}
