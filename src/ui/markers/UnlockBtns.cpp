/*
 * Shows the button of an opened feature, waits, and then moves it to its target. Unlock starts a
 * delay that leads to Fly, and Fly hides the buttons before it runs the caller's action.
 */
#include "ui/markers/UnlockBtns.h"

#include "engine/animation/Tween.h"
#include "ui/main/MainMenuManager.h"

#include <algorithm>

COMPONENTS(UnlockBtns)

void UnlockBtns::HideAll()
{
    for (const Ref<Animator>& button : mArrAniUnlock) GUtil::TrySetActive(button, false);
}

bool UnlockBtns::Unlock(eUnlockBtn eunlock, Action action)
{
    constexpr float shownFor = 1.15f, notFlying = 1.21f; // seconds of the clip
    if (mArrAniUnlock.empty() || eunlock <= none || eunlock >= max) return false;
    Create_Obj();
    HideAll();

    // The list starts at returnstage, so that is index 0 and herotaming is 3.
    const auto index = size_t(eunlock - returnstage);
    const Ref<Animator> button = index < mArrAniUnlock.size() ? mArrAniUnlock[index] : nullptr;
    const Ref<SceneObject> real = index < mArrRTTarget.size() ? mArrRTTarget[index] : nullptr;
    const bool isMenuOpen = MainMenuManager::_isCreated() && MainMenuManager::Instance().IsOpenMainBtn();
    const Ref<SceneObject> target = isMenuOpen ? real : mRTTarget;
    if (!button || !target)
    {
        if (action) action(); // or the screen would stay blocked
        return true;
    }

    button->Owner()->SetPosition({});
    button->Owner()->SetActive(true);
    // A clip of 2 seconds leaves 0.79 for the flight, which starts at 1.15 and ends at 1.94. A
    // clip shorter than 1.21 gives 0, not a negative time.
    const float flight = std::max(button->Length() - notFlying, 0.f);
    Tween::Delay(Owner(), shownFor).Then([=, this, place = target->WorldPosition()] { Fly(int(index), place, flight, action); });
    return true;
}

Routine UnlockBtns::CheckAnimationState(float movetime, int array, Vector3 pos, Action action)
{
    co_await Seconds(movetime);
    if (array >= 0 && array < int(mArrAniUnlock.size())) Fly(array, pos, movetime, action);
}

void UnlockBtns::Fly(int array, Vector3 pos, float seconds, Action action)
{
    Tween::MoveWorld(ObjectOf(mArrAniUnlock[size_t(array)]), pos).Lasting(seconds).Eased(EaseLinear).Then([this, action] {
        // Hiding comes first, or a button that `action` presents would be hidden again.
        HideAll();
        if (action) action();
    });
}
