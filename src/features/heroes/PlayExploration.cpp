/*
 * Shows the outcome of an attempt over the page and lets the player try again or buy from there.
 * Play keeps the offer and whether it was won; skipping, retrying and buying all read these later.
 * TamingOffer's answers come back here, so one attempt can follow another without returning to the
 * slot. The page is refreshed after each, since tries and diamonds may have changed. Whether the
 * owner is active tells if an outcome is on screen.
 */
#include "features/heroes/PlayExploration.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/heroes/PageHeroExploration.h"
#include "presentation/AudioManager.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"

COMPONENTS(PlayExploration)

void PlayExploration::OnFirstUse() { mAnimator = Owner()->Get<Animator>(); }

void PlayExploration::PlayOutcome(const Offer& offer, TamingOffer::Outcome outcome)
{
    if (outcome == TamingOffer::Outcome::Won) Play("Success", offer, true);
    if (outcome == TamingOffer::Outcome::Missed) Play("Failed", offer, false);
    // Also after None, which plays nothing.
    mPage->ResetChild();
}

void PlayExploration::Play(const std::string& trigger, Offer tamingData_, bool _isSuccess)
{
    // The offer comes by value because callers pass mHeroTaming itself; moving from a reference to
    // it would be a move onto itself.
    mHeroTaming = std::move(tamingData_);
    isSuccess_ = _isSuccess;
    AudioManager::Instance().PlayEffect(isSuccess_ ? "ui_hero_success" : "ui_hero_failure");
    TamingOffer::ShowFigure(*mGo_Char, mHeroTaming->HeroID, 2);
    if (const auto card = DataUserMgr::Instance().GetCardInformation(mHeroTaming->HeroID))
        TextTable::SetText(charName_, card->cardNameID_);

    Stop(); // so that nothing of the last attempt stays
    Owner()->SetActive(true);
    mAnimator->Trigger(trigger);
    // Read after the attempt, so price, tries and both buttons already count it.
    UIUtil::SetUI_Text(diaCountText_, TamingOffer::Price(*mHeroTaming));
    getCountText_->SetText(TamingOffer::TriesLeft(*mHeroTaming));
    mBtn_Buy->SetInteractable(mHeroTaming->IsBuyDiaHeroTaming());
    mBtn_Retry->SetInteractable(DataGlobal::IsEnableHeroTaming(*mHeroTaming));
}

void PlayExploration::OnClickSkipButton()
{
    mAnimator->Trigger(isSuccess_ ? "SkipSuccess" : "SkipFailed");
    SkipButtonHide();
}

void PlayExploration::SkipButtonHide() { GUtil::SetActive(skipButton_, false); }

void PlayExploration::MoveFigure(const std::string& animation)
{
    // A figure without a skeleton just stays still.
    if (Skeleton* figure = mGo_Char->GetBelow<Skeleton>()) figure->Play(animation, true);
}

// ---- afterwards ----

void PlayExploration::OnClickRetry()
{
    if (TamingOffer::IsUnderWay()) return;
    mBtn_Retry->SetInteractable(false);
    TamingOffer::Try(*mHeroTaming, WhileAlive(this, [this](TamingOffer::Outcome outcome) { PlayOutcome(mHeroTaming, outcome); }));
}

void PlayExploration::OnClickBuy()
{
    if (TamingOffer::IsUnderWay()) return;
    mBtn_Buy->SetInteractable(false);
    TamingOffer::Buy(*mHeroTaming, WhileAlive(this, [this](TamingOffer::Outcome outcome) {
        // Set before the outcome is looked at, so that after None the button works again if the
        // player can still pay.
        mBtn_Buy->SetInteractable(mHeroTaming->IsBuyDiaHeroTaming());
        if (outcome == TamingOffer::Outcome::Won) Play("DiaSuccess", mHeroTaming, true);
        // A purchase that missed closes the scene and doesn't play the failure, unlike a free
        // attempt in PlayOutcome.
        if (outcome == TamingOffer::Outcome::Missed) Stop();
        mPage->ResetChild();
    }));
}

void PlayExploration::OnClickDone()
{
    Stop();
    mPage->ResetChild();
}

void PlayExploration::StopForNewOffers()
{
    // A success stays on screen when new offers arrive, with the hero it was played for still held
    // in mHeroTaming.
    if (!isSuccess_) Stop();
}

bool PlayExploration::CloseCheck()
{
    if (!Owner()->IsActive()) return false;
    // Only once one of the end buttons is visible does closing end the scene. Before that the
    // attempt is refused and the animation runs on.
    if (GUtil::IsActiveInHierarchy(mBtn_Cancel) || GUtil::IsActiveInHierarchy(mBtn_Confirm)) Stop();
    return true;
}
