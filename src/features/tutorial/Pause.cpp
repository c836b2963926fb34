#include "features/tutorial/Pause.h"

#include "battle/lane/UnitBaseManager.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/events/EventManager.h"

bool Pause::IsNow()
{
    const EventManager& board = EventManager::Instance();
    const bool isLed = TutorialManager::IsGuideTutorial() || !TutorialManager::CanUseBackButton();
    const bool isExcited = board.GetComboCount() > 0 || board.IsPlayFeverMode() || UnitBaseManager::Instance().IsSceneShown();
    return !isLed && !isExcited && TutorialManager::IsEmptyWindow();
}

void Pause::Await(Component& owner, const std::string& name, const std::function<void()>& show)
{
    owner.CallLater(name, 1.5f, [=, &owner] { IsNow() ? show() : Await(owner, name, show); });
}
