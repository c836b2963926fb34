/*
 * Holds back what wants to open by itself until the player rests. Await leaves a named call with
 * the owner that is repeated until it returns true, and each check that finds him busy starts the
 * rest anew. All waits share `latest`, which keeps those that are not earned 120 seconds apart.
 */
#include "features/tutorial/Pause.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Engine.h"
#include "engine/Touches.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/events/EventManager.h"

namespace
{
constexpr double Apart = 120; // seconds
// Starts at -120, so that at time 0 IsUsed compares 0 < 0 and nothing counts as opened yet.
double latest = -Apart;       // when something opened so

bool IsAtRest(bool isMergingOn = false)
{
    const EventManager& board = EventManager::Instance();
    const bool isLed = TutorialManager::IsGuideTutorial() || !TutorialManager::CanUseBackButton();
    const bool isExcited = board.IsPlayFeverMode() || UnitBaseManager::Instance().IsSceneShown();
    const bool isMerging = board.GetComboCount() > 0 && !isMergingOn;
    return Touches::All().empty() && !isLed && !isExcited && !isMerging && TutorialManager::IsEmptyWindow();
}
}

bool Pause::IsUsed() { return Time::RealNow() < latest + Apart; }

void Pause::Await(Component& owner, const std::string& name, const std::function<void()>& show, bool isEarned)
{
    constexpr double LongEnough = 1.5, Patience = 300, BetweenTwoTouches = 0.2; // for who never rests
    constexpr double Moment = 0.7, EarnedPatience = 20;
    owner.CallUntil(name, [show, isEarned, asked = Time::RealNow(), since = Time::RealNow()]() mutable {
        const double now = Time::RealNow();
        const bool isPatient = now < asked + (isEarned ? EarnedPatience : Patience);
        // Once patience has run out, after 300 seconds or 20 if earned, a combo no longer counts
        // as unrest and 0.2 seconds are enough. Touches, lessons, fever, fights and windows still
        // hold it back.
        if (!IsAtRest(!isPatient)) since = now;
        const double rest = !isPatient ? BetweenTwoTouches : isEarned ? Moment : LongEnough;
        if (now - since < rest || (IsUsed() && !isEarned)) return false;
        show();
        // If the player is still at rest after `show`, nothing has come up, and the others need
        // not wait for it.
        if (!isEarned && !IsAtRest()) latest = now;
        return true;
    });
}
