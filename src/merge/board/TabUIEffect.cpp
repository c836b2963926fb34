/*
 * Stages the reveal of a special hero and of the first normal card of a level. SetCardInformation
 * must come first and stores the two kinds apart, so one doesn't overwrite the other. For a
 * special hero StartSpecialMergeCard plays the opening, a first click runs OpenCard, the clip's
 * action event brings AddSpecialCard, and a second click or a timeout sends the hero to the tab
 * bar. playAnimator_ stays set through all of it and marks that the show is running. The first
 * normal card goes its own way through SetFirstNormalCardGet.
 */
#include "merge/board/TabUIEffect.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/Tween.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ToStringExtensions.h"
#include "merge/MergeManager.h"
#include "merge/board/AniActionEvent.h"
#include "merge/board/RevealedCards.h"
#include "merge/board/Tab_1.h"
#include "merge/events/EventManager.h"
#include "net/WebPacket_Receive.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/packets/Heroes.h"
#include "rules/shop/ShopProduct.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(TabUIEffect)

namespace
{
struct GradeShow
{
    Color light;
    const char* opening;
};

GradeShow ShowOf(const CardCreateInformation& hero)
{
    if (hero.dataHero_->eGrade == eHeroGradeType::magic) return {{0.137f, 1, 0}, "Step_2_Magic"};
    if (hero.dataHero_->eGrade == eHeroGradeType::rare) return {{0, 0.572f, 1}, "Step_2_Rare"};
    // Whatever is neither magic nor rare lands here, higher grades included.
    return {{0.25f, 0, 1}, "Step_2_Unique"};
}

// The server grants the cards that the first card of a level brings; they are counted here.
void LogUnlockedCards(int level)
{
    constexpr int FirstRewarded = 4;
    // Level 4 maps to unlocked_04 and level 6 to the entry two further on, so the eReward values
    // must follow one another without a gap. Levels below 4 are turned away on the next line,
    // whatever the lookup found.
    const auto& reward = DataGlobal::LstTableReward.FindKey(eReward(level - FirstRewarded + int(eReward::unlocked_04)));
    if (level < FirstRewarded || !reward) return;
    for (const auto& card : reward->MakeCard())
        if (card->cardGrade_ == CardInformation::NORMAL) KRV_Helper::Instance().FA_LogHero(card->cardLevel_, 3);
}
}

void TabUIEffect::SetCardInformation(const Card& card, bool isNew, bool isHighlight)
{
    if (!card || !card->cardInfo_) return;
    if (card->cardInfo_->cardGrade_ == CardInformation::NORMAL)
    {
        // For a normal card isNew and isHighlight are ignored, and the special hero stored earlier
        // stays as he was.
        firstCard_ = card;
        return;
    }
    cardInfo_ = card;
    isNewCard_ = isNew;
    isSpecial_ = isHighlight;
}

bool TabUIEffect::IsShowUIEffect() const { return GUtil::IsActive(playAnimator_) || GUtil::IsActive(addSpecialCard_); }

// The back takes the taps. When it has gone, they are for the tab bar, over which the hero still flies.
void TabUIEffect::OnFirstFrame()
{
    for (Graphic* part : addSpecialCard_->Owner()->GetAllBelow<Graphic>()) part->catchesTouches = false;
}

// ---- a special hero ----

void TabUIEffect::StartSpecialMergeCard()
{
    if (!cardInfo_) return;
    // Animator, event and particle belong together: all three must come from the same set, since
    // the later steps use them without asking which one was chosen.
    playAnimator_ = isSpecial_ ? hilightEffect_ : sMergeEffect_;
    playAniEvent_ = isSpecial_ ? sMergeHilightEvent_ : sMergeEffectEvent_;
    playParticle_ = isSpecial_ ? hilighEtffectParticle_ : effectParticle_;
    SetEffectColor();
    backAni_->SetActive(true);
    GUtil::SetActive(addSpecialCard_, false);
    // The flight in SendHeroHome leaves the card at the tab bar, so it is put back before the next
    // show.
    addSpecialRect_->SetPosition({});

    GUtil::SetActive(playAnimator_, true);
    playAnimator_->speed = 1;
    playAnimator_->Trigger("Step_1");
    playAniEvent_->SetSkipButton([this] { OnSkipAction(); });
    playAniEvent_->SetActionEvent([this] { AddSpecialCard(); });
    ShowTouchText(false);
    // The waiting call is also the sign that the opening can still be skipped; see OnSkipAction.
    CallLater("ask", 3.5f, [this] { TextVisible(); });
}

void TabUIEffect::SetEffectColor()
{
    if (cardInfo_ && playParticle_)
        effectColor_->color = hilightEffectColor_->color = playParticle_->color = ShowOf(*cardInfo_).light;
}

void TabUIEffect::OnFixedStep()
{
    constexpr float UnderFinger = 2.5f;
    // A held finger speeds the clip up: 5 seconds of it pass in 2. The speed is set again on each
    // step, so letting go brings back 1.
    if (playAnimator_) playAnimator_->speed = DataUserMgr::Instance().IsTouching ? UnderFinger : 1;
    // A lesson's reward comes with the first card of its level: the card waits behind the window.
    if (IsFirstCardShown())
        unlockNormalCard_->Owner()->Get<Animator>()->speed = PopupManager::Instance().IsShowPopup("PopupRewards") ? 0 : 1;
}

void TabUIEffect::OnSkipAction()
{
    // Works once per show: after the skip, or after the 3.5 seconds, "ask" no longer waits and
    // further taps do nothing here.
    if (!playAnimator_ || !IsCallWaiting("ask")) return;
    playAnimator_->Trigger("Step_Skip");
    CancelCall("ask");
    TextVisible();
}

void TabUIEffect::TextVisible()
{
    ShowTouchText(true);
    if (playAniEvent_) playAniEvent_->SetSkipButtonDisable();
}

void TabUIEffect::ShowTouchText(bool isShown)
{
    for (const Ref<SceneObject>& text : touchText_) text->SetActive(isShown);
}

void TabUIEffect::ClickSpecialMergeCard()
{
    if (!playAnimator_) return;
    // The same click serves two stages, told apart by flags. While the opening's flag is up it
    // opens the card; later the revealed card's own flag must be up before the hero can leave.
    if (GUtil::IsActive(playAniEvent_) && playAniEvent_->btnSMergeClickFlag_) return OpenCard();
    if (!GUtil::IsActive(addSpecialCard_) || !addSpecialEvent_->btnAddCardClickFlag_) return;
    TutorialManager::Report(TutorialID::MergeSpecialHero);
    // With the reward window open the hero stays and his flag remains up, so a later click can
    // still send him off.
    if (!PopupManager::Instance().IsShowPopup("PopupRewards")) SendHeroHome();
}

void TabUIEffect::OpenCard()
{
    CancelCall("ask"); // under a finger the card was ready before that
    playAniEvent_->SetSkipButtonDisable();
    // Taken down at once, so that a second tap can't open the card again.
    playAniEvent_->btnSMergeClickFlag_ = false;
    ShowTouchText(false);
    playAnimator_->Trigger(ShowOf(*cardInfo_).opening);
    AudioManager::Instance().PlayEffect("ui_special_card");
}

void TabUIEffect::AddSpecialCard()
{
    // Only the object is switched off. The pointer must stay, because ClickSpecialMergeCard does
    // nothing without it.
    GUtil::SetActive(playAnimator_, false);
    GUtil::SetActive(addSpecialCard_, true);
    addSpecialCard_->Trigger("Visible");
    addSpecCard_->UpdateCard(*cardInfo_, isNewCard_);
    // Without a tap the card goes on by itself after 10 seconds, under the same conditions as a
    // click.
    CallLater("go on", 10, [this] { ClickSpecialMergeCard(); });
}

void TabUIEffect::SendHeroHome()
{
    constexpr float BeforeFlight = 1, BeforeReview = 1;
    // A click may come before the 10 seconds are up; the waiting call would otherwise click once
    // more.
    CancelCall("go on");
    addSpecialEvent_->btnAddCardClickFlag_ = false;
    backAni_->SetActive(false);

    addSpecialCard_->Trigger("InSlot");
    Tween::MoveWorld(addSpecialRect_.Get(), TabManager::Instance().mTog_Tabs[1]->Owner()->WorldPosition())
        .After(BeforeFlight)
        .Lasting(addSpecialCard_->Length("Leaving") - BeforeFlight)
        .Then([this] {
            GUtil::SetActive(addSpecialCard_, false);
            // The show ends here, and only then are empty slots filled with new cards.
            playAnimator_ = nullptr;
            MergeManager::Instance().EmptySlotAutoMakeCard();
        });
    OfferHotDeal();
    if (DataGlobal::SaveCheck.IsInAppReviewTermsCount >= DataGlobal::Base.review_open && EventManager::Instance().isOpenReview)
        CallLater("review", BeforeReview, [this] { ShowPopupReview(); });
}

void TabUIEffect::OfferHotDeal()
{
    const auto& reply = WebPacket_Receive::mrecv_hero_mergespecial;
    // No reply, or a deal number of 0 or less, means there is nothing to offer.
    const int deal = reply ? GUtil::StringToInt(reply->hotdeal) : 0;
    if (deal <= 0) return;
    const DateTime start = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(reply->hotdeal_start);
    const auto showDeals = WhileAlive(&MainMenuManager::Instance(), [] { MainMenuManager::Instance().SetHotDealButton(); });
    if (const auto product = DataGlobal::FindShopProduct(ShopProduct::HotDealCategory, deal))
    {
        // The old start time has to be compared before the next line overwrites it.
        if (product->StartTime < start) product->Clear(); // purchases of the deal's last turn don't count against this one
        product->SetStartTime(start);
    }
    // Until GuideStart is passed no window opens and only the button is refreshed; afterwards the
    // refresh is handed to the window.
    if (TutorialManager::IsPassed(TutorialID::GuideStart, true))
        PopupManager::Instance().ShowPopupHotDeal(deal, start, showDeals);
    else showDeals();
}

void TabUIEffect::ShowPopupReview() { PopupManager::Instance().ShowPopupReview(); }

// ---- the first card of a level ----

void TabUIEffect::SetFirstNormalCardGet()
{
    if (!firstCard_) return;
    TabManager::Instance().mTab_Merge_->EffectDisableObjectVisible(true);
    GUtil::SetActive(unlockNormalCard_, false); // one that is still shown begins anew
    GUtil::SetActive(unlockNormalCard_, true);
    unlockNormalCard_->SetUnlockCard(firstCard_);

    MergeManager::CheckMergeTutorialException(firstCard_);
    if (firstCard_->IsHighLight()) CallLater("shiny", 2, [this] { ShowShinyGuideNotice(); });
    // The level is read back from the display, so SetUnlockCard must have run before.
    LogUnlockedCards(unlockNormalCard_->GetCardLevel());
}

bool TabUIEffect::IsFirstCardShown() const { return GUtil::IsActiveInHierarchy(unlockNormalCard_); }

void TabUIEffect::ShowShinyGuideNotice() { PopupManager::Instance().ShowGuideNotice("210124", "220047"); }
