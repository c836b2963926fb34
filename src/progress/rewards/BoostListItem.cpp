/*
 * Runs one row of the boosts' list: it shows how a boost stands and gets more of it for diamonds,
 * an advert or a lesson's free use. StateOf gathers what differs between the boosts, and
 * OnFixedStep reads it anew each time and hands it to the Update methods. The click methods all
 * ask MayBuy first, so that no purchase starts during an advert or an unanswered request, and then
 * lead to Send. Its callbacks hold the row as a Ref and test it, because the answer may come after
 * the row has gone.
 */
#include "progress/rewards/BoostListItem.h"

#include "features/tutorial/TutorialManager.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "progress/rewards/PopupEfficiency.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/packets/Boosts.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "ui/main/OpenScreen.h"
#include "ui/popups/Payment.h"

COMPONENTS(BoostListItem)

namespace
{
constexpr TutorialID ChargeLesson = TutorialID::UnlockCardCharge; // the first of the boosts' lessons, which opens the popup

void RefreshOpenBoosts()
{
    if (auto* popup = OpenScreen<PopupEfficiency>()) popup->RefreshButtonState();
}
}

// Everything in which the three boosts differ, read from the player's state in this moment.
struct BoostListItem::State : Boost
{
    float rate;
    // Refers to the player's own text instead of copying it, so a State is for use at once and not
    // for keeping.
    const std::string& time;
    bool isRunning, hasRoom;
    bool isEndless; // thanks to the monthly package
    bool isReached; // its stage
    bool wasUsed;   // ever
    int textNotOpen;
};

BoostListItem::State BoostListItem::StateOf(eBoost boost)
{
    DataTime& time = DataUserMgr::Instance().DataTime;
    const Boost offer = Boost::Of(boost, DataGlobal::Base);
    const SaveCheck& used = DataGlobal::SaveCheck;
    // The values fill State by position. Several neighbours are bool, so a swapped pair would
    // still compile and show the wrong thing.
    if (boost == eBoost::AutoMerge)
        return {offer, time.RateAutoMerge(), time.AutoMerge, time.IsAutoMergeTime(), time.IsRestAutoMergeTime(), time.IsAutoPlay,
            DataGlobal::IsAutoPlayStage(), used.IsFreeAutoPlay, 700019};
    if (boost == eBoost::CardCharge)
        return {offer, time.RateCardCharge(), time.CardCharge, time.IsCardChargeTime(), time.IsRestCardChargeTime(), false,
            DataGlobal::IsChargeSpeedStage(), used.IsFreeCharging, 700018};
    // What is neither AutoMerge nor CardCharge ends here, so a new kind of boost needs its own
    // branch above.
    return {offer, time.RateBattleSpeed(), time.BattleSpeed, time.IsBattleSpeedTime(), time.IsRestBattleSpeedTime(), false,
        DataGlobal::IsBattleSpeedStage(), used.IsFreeBattleSpeed, 700025};
}

// ---- showing ----

void BoostListItem::Reset()
{
    constexpr int TextNeedsStage = 500207;
    const State state = StateOf(meBoost);
    UIUtil::SetUI_TextAddListner(mTxt_Dia, ToStringExtensions::NumberString(state.price, 4));
    TextTable::SetText(mTxt_Lock, TextNeedsStage, {state.stage});
    OnFixedStep();
}

void BoostListItem::OnFixedStep()
{
    const State state = StateOf(meBoost);
    UIUtil::SetUI_ImageFillAmount(mImg_Time, state.rate);
    mTxt_Time->SetText(state.time);
    UpdateButtons(state);
    UpdateTips(state);
    UpdateEffectCheck(state);
}

void BoostListItem::UpdateButtons(const State& state)
{
    constexpr int TextFree = 210056, TextAdvert = 700108;
    // Only the boost of ChargeLesson depends on a passed lesson; for the others, a reached stage
    // and room for more time are enough.
    const auto isOpen = [&](bool alreadyInLesson) {
        return state.isReached && state.hasRoom &&
            (state.lesson != ChargeLesson || TutorialManager::IsPassed(ChargeLesson, alreadyInLesson));
    };
    UIUtil::SetUI_ButtonEnable(mBtn_Dia, isOpen(true) && DataUserMgr::Instance().Dia() >= state.price);
    UIUtil::SetUI_ButtonEnable(mBtn_Ad, isOpen(false) && !mIsWatching && !TutorialManager::IsRunning(ChargeLesson));
    TextTable::SetText(mTxt_Ad, !state.wasUsed && TutorialManager::IsRunning(state.lesson) ? TextFree : TextAdvert);
    // The lock also stays away while the boost is running or the free button is on show, even if
    // the stage is not reached.
    GUtil::SetActive(mGo_Lock, !state.isReached && !state.isRunning && !GUtil::IsActive(mBtn_Free));
}

void BoostListItem::UpdateTips(const State& state)
{
    constexpr int TextNotTaught = 700061, TextFull = 700043, TextNotNow = 700018;
    const bool isUntaught = state.lesson == ChargeLesson && !TutorialManager::IsPassed(ChargeLesson, true);
    // The first reason that holds wins: a row that is both untaught and full says 700061, not
    // 700043. With 0 there is none of these, and only the diamonds' tip goes on to look at the
    // price.
    const int why = isUntaught ? TextNotTaught : !state.hasRoom ? TextFull : !state.isReached ? state.textNotOpen : 0;
    if (why == 0 && DataUserMgr::Instance().Dia() < state.price) tipDia_->SayTooDear(state.price, eDirect::Top);
    else tipDia_->SetIDDirect(why != 0 ? why : TextNotNow, eDirect::Top, 1);
    tipAd_->SetIDDirect(why != 0 ? why : TextNotNow, eDirect::Top, 1);
}

void BoostListItem::UpdateEffectCheck(const State& state)
{
    GUtil::SetActive(boostEffect_, state.isRunning);
    GUtil::SetActive(boostImage_, !state.isRunning);
}

void BoostListItem::OfferFreeUse()
{
    const State state = StateOf(meBoost);
    const bool isOwed = DataUserMgr::Instance().RemainTutorialRewards.contains(int(state.lesson));
    // While ChargeLesson runs, only its own boost is free. At other times that boost is never
    // free, and another one is free if its lesson's reward is still owed, its stage is reached and
    // it is not endless already.
    const bool isFree = TutorialManager::IsRunning(ChargeLesson)
        ? state.lesson == ChargeLesson
        : state.lesson != ChargeLesson && isOwed && state.isReached && !state.isEndless;
    GUtil::SetActive(mBtn_Ad, !isFree);
    GUtil::SetActive(mBtn_Free, isFree);
    UIUtil::SetUI_ButtonEnable(mBtn_Free, isFree);
}

// ---- buying ----

bool BoostListItem::MayBuy() const { return !mIsWatching && !WebPacket::IsSendPacket<game_efficiency>(); }

void BoostListItem::OnClickDia()
{
    if (!MayBuy()) return;
    Payment::AskForDiamonds(StateOf(meBoost).price, picture_->sprite, WhileAlive(this, [this](bool isYes) {
        if (isYes) Send(meBoost, PaidBy::Diamonds, this);
    }));
}

void BoostListItem::OnClickAd()
{
    if (!MayBuy()) return;
    mIsWatching = true;
    if (meBoost != eBoost::CardCharge) TutorialManager::Report(StateOf(meBoost).lesson);
    // Keeps the boost by value and the row as a Ref: an advert watched to its end still earns the
    // boost when the row has gone meanwhile.
    Payment::ShowAdvert([boost = meBoost, row = Ref(this)](bool isEarned) {
        if (row) row->mIsWatching = false;
        if (isEarned) Send(boost, PaidBy::Advert, row);
        if (boost == eBoost::BattleSpeed) RefreshOpenBoosts();
    });
}

void BoostListItem::OnClickFree()
{
    if (!MayBuy()) return;
    // Switched off before the request leaves, so that a second click cannot claim the same free
    // use. If the request fails, Send has the open popup refresh its buttons.
    UIUtil::SetUI_ButtonEnable(mBtn_Free, false);
    TutorialManager::Report(StateOf(meBoost).lesson);
    Send(meBoost, PaidBy::Tutorial, this);
}

// The answer itself adds the time and takes the diamonds.
void BoostListItem::Send(eBoost boost, PaidBy how, Ref<BoostListItem> row)
{
    const auto failed = [how](const std::string&) {
        if (how == PaidBy::Tutorial) RefreshOpenBoosts();
    };
    const auto granted = [=](const std::string& result) {
        AudioManager::Instance().PlayEffect("ui_boost");
        if (!WebPacket::IsReply()) return failed(result);
        if (row) row->mGain->Trigger("Gain");
        const TutorialID lesson = StateOf(boost).lesson;
        if (how != PaidBy::Tutorial || lesson == ChargeLesson) return;
        TutorialManager::Instance().SendUseItem(lesson, RefreshOpenBoosts);
        // Has to come before OfferFreeUse, which would otherwise still find the reward owed and
        // could offer the free button again.
        DataUserMgr::Instance().RemainTutorialRewards.erase(int(lesson));
        if (row) row->OfferFreeUse();
    };
    WebPacket::Instance().Send_game_efficiency(int(boost), int(how), granted, failed, failed);
}
