// What the main screen asks of the board, until there is one.
#include "merge/rules/CardCreateInformation.h"
#include "ui/main/TabManager.h"
#include "ui/markers/CheckPointManager.h"

// Only reports that it was called and looks nothing up.
void TabManager::FindBoard() { NotBuilt("TabManager: the board"); }
// The panel "Tab_1" is a real object, so showing it and asking for it work on the actual state; no
// flag is kept beside it.
void TabManager::ShowBoard(bool isShown) { GUtil::TrySetActive(Owner()->Find("Tab_1"), isShown); }
bool TabManager::IsMergePanelOn() const { return GUtil::IsActive(Owner()->Find("Tab_1")); }
// Unlike IsMergePanelOn, this also needs the parents of the panel to be on.
bool TabManager::IsActiveMerge() const { return GUtil::IsActiveInHierarchy(Owner()->Find("Tab_1")); }
// From here on the answers are fixed: no, zero, empty or null, and the orders change nothing.
bool TabManager::IsSpecialMergePanelOn() const { return false; }
bool TabManager::IsActiveNewSpecial() const { return false; }
bool TabManager::IsShowUIEffect() const { return false; }
void TabManager::TouchReturnMergePanel() {}
void TabManager::ResetCardInformation() {}
void TabManager::ResetMergeCardItem() {}
Tab_MergePanel* TabManager::GetTabMergePannel() const { return nullptr; }
std::string TabManager::MakeStringNormalCardSlot() const { return ""; }
std::vector<CardInformationPos> TabManager::GetNormalCardSlot() const { return {}; }
// Null for every index, in line with a total of 0, so a caller has to test the result before using
// it.
std::shared_ptr<CardCreateInformation> TabManager::GetNormalCardSlot(int) const { return nullptr; }
int TabManager::TotalNormalCardSlot() const { return 0; }
bool TabManager::IsRegistNormalCardSlot() const { return false; }
TabManager::SlotsById TabManager::FindNormalCardSlotIDList() const { return {}; }
TabManager::SlotsById TabManager::FindHighNormalCardSlotIDList() const { return {}; }
bool TabManager::IsMergeNormalCardSlot() const { return false; }
bool TabManager::IsEventCard() const { return false; }
void TabManager::AddHeroPrevMax() {}
void TabManager::AddHero10Plus() {}
// Adds nothing and returns null, whatever the id.
MergeNormalCardSlot* TabManager::AddEventCard(int) { return nullptr; }
void TabManager::ClearEventCardSlot(MergeNormalCardSlot*) {}
void TabManager::ClearCardSlot(MergeNormalCardSlot*) {}
MergeSpecialCardSlot* TabManager::GetSpecialMergeCard() const { return nullptr; }

void CheckPointManager::UpdatePointer() {}
bool CheckPointManager::CheckNormalCard(int) { return false; }
bool CheckPointManager::CheckSpecialCard() { return false; }
// Does real work, unlike its neighbours: it switches the touch marker off, and the main screen's
// buttons and the cash panel rely on that.
void CheckPointManager::ClearCheck() { GUtil::TrySetActive(mRTTouch, false); }
