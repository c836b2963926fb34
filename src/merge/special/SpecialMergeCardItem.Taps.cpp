// What a tap on a special hero's card does.
#include "merge/special/SpecialMergeCardItem.h"

#include "battle/lane/UnitBaseManager.h"
#include "features/heroes/Tab_HeroListPanel.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/Refusal.h"
#include "merge/special/NewSpecialPannel.h"
#include "modes/AdventureManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

// In the hero list a tap opens the details. Elsewhere it moves the hero into the lane or out of
// it, depending on IsUseCard, and a resting hero is refused either way.
void SpecialMergeCardItem::OnClickSpecialMergeCard()
{
    if (isCardNoInput_ || !cardInformation_) return;
    if (heroListCard_)
    {
        DataUserMgr::Instance().RemoveNewSpecialCard(cardInformation_);
        return OnClickPopupEvent();
    }
    if (IsRecycling()) return ShowRefusal(Refusal::Resting);
    if (IsUseCard()) LeaveLane();
    else EnterLane();
}

void SpecialMergeCardItem::OnClickPopupEvent()
{
    // The popup may outlive the list, and a card need not lie under one, so the callback tests its
    // reference before the reset. Other reasons than CLOSE_HIDE leave the list as it is.
    PopupManager::Instance().ShowPopupHeroDetail(
        cardInformation_, [list = Ref(Owner()->GetAbove<Tab_HeroListPanel>())](int reason) {
            if (reason == CLOSE_HIDE && list) list->Reset();
        });
}

void SpecialMergeCardItem::LeaveLane()
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    MainMenuManager& menu = MainMenuManager::Instance();
    // An own copy keeps the hero at hand through all the steps below, whatever they do to this
    // card.
    const Card hero = cardInformation_;
    if (Touching::Current().isRepeated) return;
    if (!lane.FindZOrnaHeroDatas(hero) && hero->IsDeathHero()) return ShowRefusal(Refusal::HeroDown);
    if (lane.IsLastHero()) return ShowRefusal(Refusal::LastHeroLeaves);

    // The place is looked up before the hero is removed. It becomes the selected one, so the next
    // hero tapped goes there.
    if (TabManager& tabs = TabManager::Instance(); tabs.IsSpecialMergePanelOn())
        tabs.selectSpecialSlotIdx_ = UnitBaseData::Instance().FindMDeck(hero);
    menu.SpecialSlotRemove(hero, false);
    menu.SpecialSlotEffectHide(false);
    lane.RemoveZOrnaHeroData(hero);
    RecycleCard();
}

void SpecialMergeCardItem::EnterLane()
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    MainMenuManager& menu = MainMenuManager::Instance();
    NewSpecialPannel& panel = *TabManager::Instance().mTab_NewSpecial_;
    const Card hero = cardInformation_;
    const int place = TabManager::Instance().selectSpecialSlotIdx_;
    // Replacing whoever stands in the selected slot comes first. It fails when that slot is empty,
    // and then the steps below look for a free place. On a deck panel it reports success at once.
    if (panel.ChangeSpecialCard(place, hero)) return SelectNextSlot();
    if (lane.TotalEmptyZOrnaHeroData() == 0)
        return ShowRefusal(hero->IsDeathHero() ? Refusal::LaneFull : Refusal::AllPlacesTaken);
    if (lane.FindZOrnaHeroDatas(hero) || !menu.IsEnableSpecialSlotInsert(hero)) return;

    // The mark moves to this hero before the test for a fallen one, so he is marked even when he
    // is then refused.
    panel.SetAllCheckObjectDisable(nullptr);
    CheckSelectCardImage(true);
    if (hero->IsDeathHero()) return ShowRefusal(Refusal::HeroDown);
    // The menu's slot is filled only if the lane's data took the hero, and the selection moves on
    // only if both did.
    if (lane.SetZOrnaHeroData(place, hero) && menu.SpecialSlotInsert(hero)) SelectNextSlot();
}

// The hero is in the lane, in a free place or in another's.
void SpecialMergeCardItem::SelectNextSlot()
{
    TutorialManager::Report(TutorialID::RegistSpecialHero);
    // A reference, so the assignment below changes the slot that EnterLane reads at the next tap.
    int& selected = TabManager::Instance().selectSpecialSlotIdx_;
    const int next = MainMenuManager::Instance().GetEmptySpecialSlot(selected);
    // With no free slot left the selection stays put and only this card is marked.
    if (next < 0) return SelectCardImage(true, false);
    selected = next;
    MainMenuManager::Instance().SpecialSlotEffectHide(false);
}

void SpecialMergeCardItem::OnClickDeckSpecialCard()
{
    if (Touching::Current().isRepeated) return;
    if (IsUseCard())
    {
        AdventureManager::Instance().RemoveDeckSetting(cardInformation_);
        return SelectCardImage(false, false);
    }
    const UnitBaseData& battle = UnitBaseData::Instance();
    // The hero takes the first empty place, and the loop ends there. In a full deck the tap has no
    // effect.
    for (int place = 0; place < int(battle.mMDeck.size()); place++)
    {
        if (!battle.IsEmptyMDeck(place)) continue;
        AdventureManager::Instance().SetDeckSetting(place, cardInformation_);
        // The mark follows what the deck holds after the call, not the mere attempt to put him in.
        return SelectCardImage(battle.IsFindMDeck(cardInformation_), false);
    }
}
