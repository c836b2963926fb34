#include "features/tutorial/TutorialManager.h"

#include "state/DataUserMgr.h"
#include "tables/stages/GuideTables.h"

#include <algorithm>

COMPONENTS(TutorialManager)

bool TutorialManager::IsPassed(TutorialID checkID, bool currentInvolve)
{
    const int reached = DataUserMgr::Instance().TutorialID;
    return reached > int(checkID) || (currentInvolve && reached == int(checkID));
}

bool TutorialManager::CanOpenShop() { return IsPassed(TutorialID::LevelupBuff, false); }

// ---- which one runs ----------------------------------------------------------------------------------------------------

const tutorial_info_tableData* TutorialManager::Current() { return _isCreated() ? Instance().mCurrentTutorialInfo : nullptr; }

TutorialID TutorialManager::GetCurrentID() { return Current() ? TutorialID(Current()->id_) : TutorialID::Invalid; }
bool TutorialManager::CanUseBackButton() { return !Current() || TutorialType(Current()->type_) != TutorialType::Force; }
bool TutorialManager::IsGuideTutorial() { return Current() && IsGuideTutorial(*Current()); }

bool TutorialManager::IsGuideTutorial(const tutorial_info_tableData& table)
{
    const auto type = TutorialType(table.type_);
    return type == TutorialType::AutoCompleteGuide || type == TutorialType::UnsequenceGuide;
}

bool TutorialManager::IsShowLowLevelQuestGuide()
{
    using enum TutorialID;
    constexpr TutorialID leisurely[] = {
        PickCardsContinuous, MergeLev4, MergeLev6, MergeLev7, MergeLev8, MergeLev9, MergeLev10, MergeSpecialHero};
    return std::ranges::count(leisurely, GetCurrentID()) > 0;
}

// ---- the steps ---------------------------------------------------------------------------------------------------------

bool TutorialManager::NextStep(TutorialID, int)
{
    if (IsTutorial()) NotBuilt("TutorialManager::NextStep");
    return false;
}

bool TutorialManager::StartTutorial(TutorialID, bool)
{
    if (!IsPassed(TutorialID::Max, true)) NotBuilt("TutorialManager::StartTutorial");
    return false;
}

void TutorialManager::SetRepeatCount(TutorialID, int)
{
    if (IsTutorial()) NotBuilt("TutorialManager::SetRepeatCount");
}

void TutorialManager::RefreshText()
{
    if (IsTutorial()) NotBuilt("TutorialManager::RefreshText");
}

void TutorialManager::SendUseItem(TutorialID useItem, std::function<void()>)
{
    if (DataUserMgr::Instance().RemainTutorialRewards.contains(int(useItem))) NotBuilt("TutorialManager::SendUseItem");
}

void TutorialManager::HideEffects(bool, bool)
{
    if (IsTutorial()) NotBuilt("TutorialManager::HideEffects");
}

void TutorialManager::HideEffect(TutorialID)
{
    if (IsTutorial()) NotBuilt("TutorialManager::HideEffect");
}

void TutorialManager::ShowToast(int) { NotBuilt("TutorialManager::ShowToast"); }
