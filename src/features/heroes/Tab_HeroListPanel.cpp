/*
 * Switches the hero tab between its list, albums and exchange, and keeps the list in step with
 * what the player owns. InitHeroListPanel leads through TabInit to SelectHeroTab, which shows one
 * face and fills it. The list fills its items from the front, owned heroes first and then the
 * missing ones, and makes a new item only when they run out. The tribe filter merely hides items,
 * so it is applied again after each filling.
 */
#include "features/heroes/Tab_HeroListPanel.h"

#include "engine/widgets/Toggle.h"
#include "features/heroes/PopupHeroDetail.h"
#include "features/heroes/TabAlbumPanel.h"
#include "merge/special/SpecialMergeCardItem.h"
#include "merge/special/Tab_ExchangePannel.h"
#include "platform/studio/KRV_Helper.h"
#include "scene/TextTable.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "ui/main/OpenScreen.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

#include <algorithm>

COMPONENTS(Tab_HeroListPanel)

void Tab_HeroListPanel::OnFirstUse()
{
    Choice::WhenMade(tog_Tribe_, [this](int tribe) { ShowTribe(eTribeType(tribe)); });
    Choice::WhenMade(tog_Select_, [this](int face) { SelectHeroTab(TAB_SELECT(face)); });
}

// ---- the faces ----

void Tab_HeroListPanel::InitHeroListPanel()
{
    Create_Obj();
    TabInit();
}

void Tab_HeroListPanel::TabInit()
{
    tog_Tribe_[0]->SetOn(true);
    // Silent, because the next line selects the face itself; a listener's call on top would fill
    // the list and log the menu twice.
    tog_Select_[HERO]->SetOnSilently(true);
    SelectHeroTab(HERO);
}

void Tab_HeroListPanel::SelectHeroTab(TAB_SELECT select)
{
    static constexpr int titles[] = {200003, 400004, 400005};
    TextTable::SetText(titleText_, titles[select]);
    scrollView_->SetActive(select == HERO);
    tribeObject_->SetActive(select == HERO);
    GUtil::SetActive(albumPanel_, select == ALBUM);
    GUtil::SetActive(exchangePannel_, select == EXCHANGE);
    switch (select)
    {
    case HERO: InitHeroPannel(); break;
    case ALBUM: albumPanel_->InitAlbumTitle(); break;
    case EXCHANGE: exchangePannel_->InitExchangePannel(); break;
    }
    KRV_Helper::Instance().FA_LogMenu("hero_menu", select + 1);
}

void Tab_HeroListPanel::OnClickHeroGradeInfo() { PopupManager::Instance().ShowPopupHeroGradeInformation(); }

// ---- the list ----

void Tab_HeroListPanel::InitHeroPannel()
{
    DataUserMgr& user = DataUserMgr::Instance();
    // Sorted before the items are filled, since an item's place follows the hero's place in this
    // list.
    user.SortSpecialCard();
    size_t used = 0;
    for (const auto& hero : user.spMergecardList_)
    {
        SpecialMergeCardItem* item = ItemAt(used, Format("MergeSpecialCardItem_{0}", used));
        // The place is not used up when no item could be made, so the next hero tries it again and
        // no gap arises.
        if (!item) continue;
        item->InitializeCardItem(hero, int(used++), false);
        item->HeroListExclusiveUse();
    }

    auto unmet = user.FindNoGetList();
    // The highest sort value comes first, and heroes of equal value keep the order in which they
    // were found.
    std::ranges::stable_sort(unmet, std::greater(), &CardInformation::GetSortValue);
    for (size_t i = 0; i < unmet.size(); i++)
    {
        SpecialMergeCardItem* item = ItemAt(used, Format("MergeSpecialCardItem_NoGet_{0}", i));
        if (!item) continue;
        item->InitializeCardItem(unmet[i].get(), true);
        item->SetGrayActionEvent();
        used++;
    }

    // Rebuilt in the order of the items, with those that the tribe filter hides.
    user.heroDummyList_.clear();
    for (const auto& item : heroCardList_)
        if (const auto& card = item->GetCardInformation()) user.heroDummyList_.push_back(card);
    ShowTribe(shownTribe_); // the items may hold other heroes than before
}

// Mail, pass and quests can be opened over this tab, and bring heroes.
void Tab_HeroListPanel::OnFixedStep()
{
    // Leaving before the comparison means that a change made while the popup is open is still
    // found once it has closed.
    if (OpenScreen<PopupHeroDetail>()) return; // its arrows keep to the order that the player has seen
    int64_t copies = 0;
    for (const auto& hero : DataUserMgr::Instance().spMergecardList_) copies += hero->cardCount_;
    // The number of heroes alone would miss a further copy of an owned one: 5 heroes with 12
    // copies become 5 with 13.
    if (!shownFor_.Differs({DataUserMgr::Instance().SpecialCount(), copies})) return;
    // The albums need nothing here, and going back to the list fills it through SelectHeroTab.
    if (scrollView_->IsActive()) InitHeroPannel();
    else if (GUtil::IsActive(exchangePannel_) && exchangePannel_->IsExchangeSlotNullCheck())
        exchangePannel_->InitExchangePannel();
}

// The place may be at most the length of the list: at the length an item is added, below it the
// old one is renamed and reused. Null means that the item could not be made.
SpecialMergeCardItem* Tab_HeroListPanel::ItemAt(size_t place, const std::string& name)
{
    if (place == heroCardList_.size())
    {
        auto* made =
            ResourcesManager::Instance().InstantiateObject<SpecialMergeCardItem>("MergeSpecialCardItem_", heroListContens_.Get());
        if (!made) return nullptr;
        heroCardList_.emplace_back(made);
    }
    heroCardList_[place]->Owner()->SetName(name);
    return heroCardList_[place].Get();
}

void Tab_HeroListPanel::ShowTribe(eTribeType tribe)
{
    shownTribe_ = tribe;
    for (const auto& item : heroCardList_)
        if (const auto& card = item->GetCardInformation())
            GUtil::SetActive(item, tribe == eTribeType::none || card->GetTribeType() == tribe);
}

// Looks at all items, also those hidden by the tribe filter. Levels 7, 3 and 7 give the group of
// level 3, then that of level 7.
KeyPairOfLists<int, Ref<SpecialMergeCardItem>> Tab_HeroListPanel::MakeLevelUpSpecialMergeCardItem() const
{
    KeyPairOfLists<int, Ref<SpecialMergeCardItem>> byLevel;
    for (const auto& item : heroCardList_)
        if (const auto& card = item->GetCardInformation(); card && card->IsLevelUp())
            byLevel.Add(card->cardInfo_->cardLevel_, item);
    std::ranges::sort(byLevel, {}, [](const auto& group) { return group.key; });
    return byLevel;
}
