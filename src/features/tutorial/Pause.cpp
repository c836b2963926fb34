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
}

bool Pause::IsUsed() { return Time::RealNow() < latest + Apart; }

void Pause::Await(Component& owner, const std::string& name, const std::function<void()>& show)
{
    constexpr double LongEnough = 1.5, Patience = 300, BetweenTwoTouches = 0.4; // for who never rests
    owner.CallUntil(name, [show, asked = Time::RealNow(), since = Time::RealNow()]() mutable {
        const double now = Time::RealNow();
        if (!IsAtRest()) since = now;
        if (now - since < (now < asked + Patience ? LongEnough : BetweenTwoTouches) || IsUsed()) return false;
        show();
        if (!IsAtRest()) latest = now;
        return true;
    });
}
