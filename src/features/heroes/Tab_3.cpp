/*
 * Passes the hero tab's life on to its list panel and answers the tab bar's questions about hero
 * items. Both answers go through HeroList, which finds the panel by way of the main screen, so
 * they come back empty when there is no such screen.
 */
#include "features/heroes/Tab_3.h"

#include "features/heroes/Tab_HeroListPanel.h"
#include "platform/studio/KRV_Helper.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"

COMPONENTS(Tab_3)

Tab_HeroListPanel* Tab_3::GetHeroListPannel() const { return heroListPanel_.Get(); }

Tab_HeroListPanel* Tab_3::HeroList()
{
    // The creation test comes before Instance is asked, and the cast gives null for an empty slot
    // as well as for another kind of tab.
    const auto* tab = TabManager::_isCreated() ? dynamic_cast<Tab_3*>(TabManager::Instance().mTab_HeroList_.Get()) : nullptr;
    return tab ? tab->GetHeroListPannel() : nullptr;
}

void Tab_3::Reset()
{
    InitReset();
    KRV_Helper::Instance().FA_LogMenu("stage_menu", 10);
}

void Tab_3::InitReset() { heroListPanel_->InitHeroListPanel(); }

void Tab_3::OnDisabled()
{
    // The flag is taken down as it is read, so one showing clears the new heroes once.
    if (std::exchange(mIsEnable, false)) DataUserMgr::Instance().ClearNewSpecialCard();
}

// ---- what the tab bar answers for it ----

KeyPairOfLists<int, Ref<SpecialMergeCardItem>> TabManager::MakeLevelUpSpecialMergeCardItem() const
{
    const Tab_HeroListPanel* list = Tab_3::HeroList();
    if (!list) return {};
    return list->MakeLevelUpSpecialMergeCardItem();
}

std::vector<Ref<SpecialMergeCardItem>> TabManager::GetSpecialMergeCardItem() const
{
    const Tab_HeroListPanel* list = Tab_3::HeroList();
    if (!list) return {};
    return list->GetHeroCardList_();
}
