#include "features/tutorial/Pause.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Engine.h"
#include "engine/Touches.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/events/EventManager.h"

namespace
{
constexpr double Apart = 120; // seconds
double latest = -Apart;       // when something opened so

bool IsAtRest()
{
    const EventManager& board = EventManager::Instance();
    const bool isLed = TutorialManager::IsGuideTutorial() || !TutorialManager::CanUseBackButton();
    const bool isExcited = board.GetComboCount() > 0 || board.IsPlayFeverMode() || UnitBaseManager::Instance().IsSceneShown();
    return Touches::All().empty() && !isLed && !isExcited && TutorialManager::IsEmptyWindow();
}

void AwaitSince(double begin, Component& owner, const std::string& name, const std::function<void()>& show)
{
    constexpr double LongEnough = 1.5;
    owner.CallLater(name, 0, [=, &owner] {
        const double now = Time::RealNow(), since = IsAtRest() ? begin : now;
        if (now - since < LongEnough || Pause::IsUsed()) return AwaitSince(since, owner, name, show);
        show();
        if (!IsAtRest()) latest = now;
    });
}
}

bool Pause::IsUsed() { return Time::RealNow() < latest + Apart; }

void Pause::Await(Component& owner, const std::string& name, const std::function<void()>& show)
{
    AwaitSince(Time::RealNow(), owner, name, show);
}
