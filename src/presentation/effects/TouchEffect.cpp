/*
 * Turns touches into marks, a click sound and shared state in DataUserMgr. OnFrame counts any
 * finger for IsTouching, but passes only the first touch on, to Begin when it is new and to Move
 * when it moves. Both leave marks through Mark, which borrows them from the TimeEffect pool and
 * notes place and time for the next decision in Move.
 */
#include "presentation/effects/TouchEffect.h"

#include "engine/Touches.h"
#include "presentation/AudioManager.h"
#include "presentation/ClipPlayer.h"
#include "presentation/effects/TimeEffect.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"
#include "ui/main/MainMenuManager.h"

#include <algorithm>

COMPONENTS(TouchEffect)

void TouchEffect::OnFirstFrame()
{
    for (const Ref<SceneObject>& marker : {mTouchObj, mTouchMove, mTrailMove}) GUtil::TrySetActive(marker, false);
    DataUserMgr::Instance().TouchTime = Clock::UtcNow();
}

bool TouchEffect::PlayAnimator(Vector2 position, std::function<void()> action)
{
    if (!mAniTouch) return false;
    RectTransform rect = mAniTouch->Owner()->GetRect();
    rect.anchoredPosition = position;
    mAniTouch->Owner()->SetRect(rect);
    mAniTouch->isUnscaled = true;
    const auto& clips = mAniTouch->States();
    // If the clip does not play, the action is called here at once, so that a caller who waits for
    // it still goes on.
    if (PlayClip(*this, mAniTouch, clips.empty() ? "" : clips.back().name, action) != Played::Yes && action) action();
    return true;
}

void TouchEffect::OnFrame()
{
    const auto isDown = [](const Touch& touch) { return touch.phase != Touch::Ended && touch.phase != Touch::Cancelled; };
    DataUserMgr::Instance().IsTouching = std::ranges::any_of(Touches::All(), isDown);
    if (Touches::All().empty()) return;
    const Touch& touch = Touches::All()[0];
    if (touch.phase == Touch::Began) Begin(touch.position);
    if (touch.phase == Touch::Moved) Move(touch.position);
}

void TouchEffect::Begin(Vector2 place)
{
    Mark(place);
    DataUserMgr::Instance().TouchTime = Clock::UtcNow();
    AudioManager::Instance().PlayForceEffect("ui_click");

    if (!MainMenuManager::_isCreated()) return;
    MainMenuManager& menu = MainMenuManager::Instance();
    if (!menu.IsPointerOverUIObject(place)) return;
    if (menu.IsOpenMainBtn()) menu.SetHideMainBtn(false);
    else if (menu.IsOpenCashPannel()) menu.SetHideCashPannel(false);
}

void TouchEffect::Move(Vector2 place)
{
    constexpr float far = 2.5f; // pixels
    const bool isFar = (place - mMouseposition).Length() > far;
    // The distance counts from the last Move, not from the last mark: a finger that creeps 2
    // pixels at a time leaves a mark only after more than 0.5 seconds, one that jumps 3 leaves it
    // at once.
    if (isFar || Time::Now() - mPrevTime > TOUCHTIME) Mark(place);
    mMouseposition = place;
}

void TouchEffect::Mark(Vector2 place)
{
    mMouseposition = place;
    mPrevTime = Time::Now();
    if (!markTemplate_) markTemplate_ = ResourcesLoader::FindTemplate(mTemplates);
    ObjectPoolInstance<TimeEffect>::Instance().PopPool(markTemplate_, place, TOUCHTIME);
}
