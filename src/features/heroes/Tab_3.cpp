#include "features/heroes/Tab_3.h"

#include "features/heroes/Tab_HeroListPanel.h"
#include "platform/studio/KRV_Helper.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"

COMPONENTS(Tab_3)

Tab_HeroListPanel* Tab_3::GetHeroListPannel() const { return heroListPanel_.Get(); }

void Tab_3::Reset()
{
    InitReset();
    KRV_Helper::Instance().FA_LogMenu("stage_menu", 10);
}

void Tab_3::InitReset() { heroListPanel_->InitHeroListPanel(); }

void Tab_3::OnDisabled()
{
    if (std::exchange(mIsEnable, false)) DataUserMgr::Instance().ClearNewSpecialCard();
}

// ---- what the tab bar answers for it ----

namespace
{
const Tab_HeroListPanel* HeroListOf(const Ref<TabBehaviour>& tab)
{
    const auto* heroes = dynamic_cast<const Tab_3*>(tab.Get());
    return heroes ? heroes->GetHeroListPannel() : nullptr;
}
}

KeyPairOfLists<int, Ref<SpecialMergeCardItem>> TabManager::MakeLevelUpSpecialMergeCardItem() const
{
    const Tab_HeroListPanel* list = HeroListOf(mTab_HeroList_);
    if (!list) return {};
    return list->MakeLevelUpSpecialMergeCardItem();
}

std::vector<Ref<SpecialMergeCardItem>> TabManager::GetSpecialMergeCardItem() const
{
    const Tab_HeroListPanel* list = HeroListOf(mTab_HeroList_);
    if (!list) return {};
    return list->GetHeroCardList_();
}
