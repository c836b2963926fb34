// Openers whose screens are still to come: heroes.
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

// The card and the callback are both ignored, so the opener hears nothing back from this call.
void PopupManager::ShowPopupHeroDetail(const Card&, Closed) { NotBuilt("PopupManager::ShowPopupHeroDetail"); }
void PopupManager::ShowPopupAlbumDetail(const std::shared_ptr<HeroAlbum>&, Answer)
{
    NotBuilt("PopupManager::ShowPopupAlbumDetail");
}
void PageManager::ShowPageHeroExploration(Answer) { NotBuilt("PageManager::ShowPageHeroExploration"); }

KeyPairOfLists<int, Ref<SpecialMergeCardItem>> TabManager::MakeLevelUpSpecialMergeCardItem() const
{
    NotBuilt("TabManager::MakeLevelUpSpecialMergeCardItem");
    // An empty list, so that a caller which loops over the cards simply finds none. The same holds
    // for GetSpecialMergeCardItem below.
    return {};
}

std::vector<Ref<SpecialMergeCardItem>> TabManager::GetSpecialMergeCardItem() const
{
    NotBuilt("TabManager::GetSpecialMergeCardItem");
    return {};
}
