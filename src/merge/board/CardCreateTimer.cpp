/*
 * Keeps the stock of summon charges in step with game time and draws it on the button. Every frame
 * Refill adds a charge if the period since addStartTime_ is over, and UpdateCount redraws the
 * count if a number has changed. CreateCardCount pays for a made card and then runs the same
 * refill. The flying cards are a separate matter: they come from a pool that grows on demand.
 */
#include "merge/board/CardCreateTimer.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "merge/CardPictures.h"
#include "merge/board/CardCreateMoveEffect.h"
#include "merge/events/EventManager.h"
#include "presentation/AudioManager.h"
#include "scene/GUtil.Objects.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"

#include <algorithm>

COMPONENTS(CardCreateTimer)

bool CardCreateTimer::IsCreate() { return DataUserMgr::Instance().DataTime.IsCurrent_Count(); }

void CardCreateTimer::OnFirstFrame()
{
    // The start time is 0 until now, which Refill could take for a period long over.
    Reset();
    DisableCardEffect();
}

void CardCreateTimer::OnFrame()
{
    GUtil::SetActive(cardCreateFeverEffect_, EventManager::Instance().mFeverMode);
    Refill();
}

void CardCreateTimer::Reset()
{
    addStartTime_ = Time::Now();
    UpdateCount();
}

// However long the gap was, one charge comes, and the next a whole period later.
void CardCreateTimer::Refill()
{
    DataUserMgr& user = DataUserMgr::Instance();
    // The ring stays full when the stock is full or bought cards are left. Otherwise it shows the
    // running period: 2 seconds into one of 8 gives 0.25.
    imgFillCount->fillAmount = 1;
    if (user.DataTime.Current_Count < user.MaxChargeCnt())
    {
        const float period = user.ChargeTime();
        if (Time::HasCome(addStartTime_ + period))
        {
            user.DataTime.Current_Count++;
            addStartTime_ = Time::Now();
            AudioManager::Instance().PlayEffect("ui_charge_card");
        }
        else if (user.DataTime.HeroCardCnt < 1) imgFillCount->fillAmount = float(Time::Now() - addStartTime_) / period;
    }
    UpdateCount();
}

void CardCreateTimer::UpdateCount()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    const std::array counts{user.DataTime.Current_Count, user.MaxChargeCnt(), user.DataTime.HeroCardCnt};
    if (!countText || shown_ == counts) return;
    const auto [charges, capacity, bought] = counts;
    // Charges count as growth only while no bought cards hide them. The first call also counts,
    // since shown_ starts at -1.
    const bool hasGrown = bought > shown_[2] || (bought < 1 && charges > shown_[0]);
    if (hasGrown) countText->Owner()->Get<Animator>()->Trigger("Swell");
    shown_ = counts;
    GUtil::SetActive(coming_, bought < 1);
    GUtil::SetActive(bought_, bought > 0);
    countText->SetText(bought < 1 ? Format("({0}/{1})", charges, capacity) : GUtil::NumberToCommaText(bought));
    cardCountImage_->sprite = CardPictures::At(cardCountSprite_, charges);
}

void CardCreateTimer::CreateCardCount()
{
    DataUserMgr& user = DataUserMgr::Instance();
    if (IsCreate())
    {
        if (!EventManager::Instance().mFeverMode)
            (user.DataTime.HeroCardCnt > 0 ? user.DataTime.HeroCardCnt : user.DataTime.Current_Count)--;
        GUtil::SetActive(cardCreateEffect_, TabManager::Instance().IsActiveMerge());
        cardCreateEffect_->Replay();
    }
    // With room for 10, a drop from 10 to 9 restarts the period. Without that, the old start time
    // could be long past, and Refill would give the charge straight back.
    if (user.DataTime.Current_Count + 1 == user.MaxChargeCnt()) Reset(); // the clock stood still while the stock was full
    cardAnimator_->Trigger("ClickCard");
    Refill();
}

void CardCreateTimer::CardCreateEffectUpdate(const CardInformation& card, Vector3 worldGoal, std::function<void()> landed)
{
    // A flier hides itself on landing and so becomes free again; a new one is made only when all
    // are in the air.
    auto free = std::ranges::find_if(cardMovingList_, [](const auto& flier) { return !GUtil::IsActive(flier); });
    if (free == cardMovingList_.end())
        free = cardMovingList_.emplace(
            free, GUtil::NewTemplateGameObj<CardCreateMoveEffect>(cardCreateEffectRes_, cardEffectParent_));
    (*free)->UpdateCardInfo(card, worldGoal, std::move(landed));
}

void CardCreateTimer::BtnClickSprite(bool isActive)
{
    btnMainSprite_->sprite = CardPictures::At(btnSprite_, isActive ? 0 : 1);
    btnMainSprite_->Owner()->SetSize({320, isActive ? 200.0f : 160.0f});
    btnMainSprite_->Owner()->SetPosition({0, isActive ? 19.0f : 0.0f});
    changeImage_[0]->SetActive(isActive);
    changeImage_[1]->SetActive(!isActive);
    UpdateCount();
}

void CardCreateTimer::DisableCardEffect() { GUtil::SetActive(cardCreateEffect_, false); }
