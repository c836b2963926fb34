/*
 * Makes the slots once, gives them their offers and keeps tries, prices and the renewal button in
 * step with the player's state. Reset fills the slots at the first showing and only refreshes them
 * later; OnFixedStep does the same refresh when diamonds, renewals or VIP level have changed. New
 * offers come from the button or from FetchOffers, and both replies end in ShowNewOffers.
 * PlayExploration shows the outcomes and calls back through mPage, which InitSetGridItem sets
 * before a slot can be used.
 */
#include "features/heroes/PageHeroExploration.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/heroes/ExplorationItem.h"
#include "features/heroes/PlayExploration.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Taming.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "ui/main/PageManager.h"
#include "ui/popups/Payment.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PageHeroExploration)

void PageManager::ShowPageHeroExploration(Answer closed)
{
    OpenAndInit<PageHeroExploration>(
        "PageHeroExploration", std::move(closed), [] { TutorialManager::Report(TutorialID::TamingHero, GuideStep::MenuEntry); });
}

void PageHeroExploration::OnFirstUse()
{
    mProbability->clicked.Add([] { PopupManager::Instance().ShowPopupProbabilityHeroTaming(); });
}

void PageHeroExploration::Init() { AudioManager::Instance().SetHalfBGM(AudioManager::Quiet::Page); }

void PageHeroExploration::Reset()
{
    if (exploItemList_.empty()) InitSetGridItem();
    else UpdateTamingSlot();
    ResetChild();
    // Called by hand so that the timer is right at once and not only from the next step on.
    OnFixedStep();
}

void PageHeroExploration::OnFixedStep()
{
    DataUserMgr& user = DataUserMgr::Instance();
    timerText_->SetText(user.DataTime.DiffResetSecondString());
    // The timer is written at each step, but the slots only when one of these three values has
    // changed.
    if (!shownFor_.Differs({user.Dia(), DataGlobal::mCurHeroTamingCount, user.VIPLevel()})) return;
    ResetChild();
    UpdateTamingSlot();
}

// ---- the slots ----

void PageHeroExploration::InitSetGridItem()
{
    // Starts at the number of slots already there, so a renewal fills the same four again and adds
    // none.
    for (size_t i = exploItemList_.size(); i < ITEM_CONTENTS_COUNT; i++)
    {
        exploItemList_.emplace_back(GUtil::NewTemplateGameObj<ExplorationItem>(itemResources_, itemContents_));
        exploItemList_.back()->Owner()->SetName(Format("ExplorationItem{0}", i));
    }
    DataGlobal::ResetHeroTaming();
    // Slots count from 1 and the list from 0, so the first item takes slot 1.
    for (size_t i = 0; i < exploItemList_.size(); i++) exploItemList_[i]->InitExplorationItem(int(i) + 1, playAnimator_.Get());
    playAnimator_->StopForNewOffers();
    playAnimator_->mPage = this;
    UpdateTamingSlot();
    UpdateText();
}

void PageHeroExploration::UpdateTamingSlot()
{
    for (const auto& item : exploItemList_) item->TamingSlotUnlock();
}

void PageHeroExploration::UpdateText()
{
    constexpr int ForFree = 210065, ForAnAdvert = 210072; // texts
    const int free = DataGlobal::Base.hero_taming_searchcount;
    const bool isFree = DataGlobal::IsHeroTaming();
    diaText_->SetText(ToStringExtensions::NumberString(DataUserMgr::Instance().Dia(), 4));
    iconAD_->SetActive(!isFree);
    // With five free searches and two used, the text gets 3 and 5. The same two numbers go to the
    // text for an advert.
    TextTable::SetText(resetText_, isFree ? ForFree : ForAnAdvert, {free - DataGlobal::mCurHeroTamingCount, free});
    resetBtn_->Owner()->Get<Image>()->sprite = Sprites::Find("shapes", isFree ? "moss" : "brook");
}

void PageHeroExploration::ResetChild()
{
    UpdateText();
    for (const auto& item : exploItemList_) item->Reset();
}

void PageHeroExploration::ResetAllItem()
{
    for (const auto& item : exploItemList_)
        if (!item->IsLock()) item->ResetAni();
}

// ---- other offers ----

void PageHeroExploration::OnClickResetButton()
{
    constexpr int Free = 0, AfterAdvert = 2;
    // While a renewal is on its way another would spend a second search, or bring an advert,
    // before the first offers are seen.
    if (WebPacket::IsSendPacket<hero_tamingrenewal>()) return;
    if (Touching::Current().isRepeated) return; // a double touch would replace offers not seen yet, or bring an advert
    const auto renewed = WhileAlive(this, &PageHeroExploration::ShowNewOffers);
    if (DataGlobal::IsHeroTaming()) return WebPacket::Instance().Send_hero_tamingrenewal(Free, renewed);

    Payment::ShowAdvert([renewed](bool isEarned) {
        // An advert that was not watched to its reward sends nothing, and the present offers stay.
        if (isEarned) WebPacket::Instance().Send_hero_tamingrenewal(AfterAdvert, renewed);
    });
}

void PageHeroExploration::FetchOffers()
{
    WebPacket::Instance().Send_hero_taminglist(0, WhileAlive(this, &PageHeroExploration::ShowNewOffers));
}

void PageHeroExploration::ShowNewOffers()
{
    if (!WebPacket::IsReply()) return;
    // Has to come first, because filling a slot switches off the animation that ResetAllItem then
    // starts.
    InitSetGridItem();
    ResetAllItem();
}

// ---- leaving ----

bool PageHeroExploration::IsClosePage() { return !playAnimator_ || !playAnimator_->CloseCheck(); }

void PageHeroExploration::HideStart()
{
    playAnimator_->Stop(); // covered by another page it would come back without its buttons
    if (TutorialManager::_isCreated()) TutorialManager::Instance().HideEffect(TutorialID::TamingHero);
}

// Gives back what Init asked for, so both have to name the same Quiet::Page.
void PageHeroExploration::HideEnd() { AudioManager::Instance().ClearHalfBGM(AudioManager::Quiet::Page); }
