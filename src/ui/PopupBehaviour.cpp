/*
 * Gives a popup its backdrop and decides when it may close. BeforeShow prepares the backdrop,
 * Setup resets the closing state, and the manager or ShowMove switches the backdrop on after the
 * movement. Wishes to close come from the backdrop, the close button, a touch found in OnFrame or
 * a countdown; they ask IsClosePopup and funcClose before they reach Close. Close itself asks
 * nobody and goes to the manager, or to HideMove when there is none.
 */
#include "ui/PopupBehaviour.h"

#include "engine/Touches.h"
#include "engine/drawing/Image.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Touchable.h"
#include "ui/PopupBaseManager.h"

COMPONENTS(PopupBase)

namespace
{
constexpr const char* closeButtons[] = {
    "Btn_Close", "btn_close", "btnclose", "btnClose", "Close", "close", "Box/Btn_Close", "Panel/Btn_Close"};
constexpr Color backdrop{0, 0, 0, 128 / 255.0f};
}

void PopupBehaviour::SetManager(PopupBaseManager* manager) { mBaseManager = manager; }

// ---- showing -----------------------------------------------------------------------------------------------------------

void PopupBehaviour::BeforeShow()
{
    if (!Info().question.empty()) Take();
    SetRaycast();
}

// Popups of the piles are opened again as the same object, so whatever a former showing left of
// the countdown is cleared here.
void PopupBehaviour::Setup()
{
    mTimeClose = mUpdateTimeClose = 0;
    mIsCloseTime = false;
    mShownIn = Time::Frame();
    FindCloseButton(closeButtons);
    if (Info().timer != 0) Start(TimerEvent(Info().timer));
    Reset();
}

// A size or position of (0, 0) counts as not given and is replaced by the present one.
void PopupBehaviour::ShowMove(PopupInfo info)
{
    if (info.size == Vector2{}) info.size = Size();
    if (info.pos == Vector2{}) info.pos = Owner()->GetRect().anchoredPosition;
    BeginShow(std::make_shared<PopupInfo>(std::move(info)), ReferenceResolution(), mDuration, [this] { Enable(); });
}

void PopupBehaviour::HideMove()
{
    UnEnable();
    BeginHide(
        ReferenceResolution(), mDuration, [] {}, [] {});
}

// ---- the backdrop ------------------------------------------------------------------------------------------------------

void PopupBehaviour::SetRaycast()
{
    Image* image = Owner()->Get<Image>();
    // Without a hook, touches pass through the root's picture, except in the first pile, where the
    // picture keeps its setting.
    if (!Info().isHookTouch)
    {
        if (image && Info().show != SHOW_STACK) image->catchesTouches = false;
        return;
    }
    // The rest runs once for each object; a second pass would add another click listener.
    if (std::exchange(mIsRaycast, true)) return;
    // Only a root without a picture, outside the front layers, is stretched and darkened. A root
    // with its own picture uses that one and never fades. In the front layers a root without one
    // has no backdrop: the blocker of the container does that work.
    if (!image && !IsInFront(Info().show))
    {
        CoverParent();
        image = Owner()->Add<Image>();
        image->sprite = Sprites::Find("shapes", "plain");
        image->color = backdrop;
        mHasBackdrop = true;
        if (SceneObject* veil = Templates::Load("Prefabs/2_UI/Veil", Owner())) veil->SetFirstSibling();
    }
    mImgTouch = image;
    if (!image) return;
    UnEnable();
    Owner()->GetOrAdd<TouchEvents>()->AddListener(TouchEvents::Click, [this](const TouchInfo& touch) { ClickHook(touch); });
}

// Anchors and offsets of the children are carried over from the old rectangle into the one that covers the parent.
void PopupBehaviour::CoverParent()
{
    RectTransform old = Owner()->GetRect();
    // The requested position moves into the children, and the root's own becomes zero, or the
    // backdrop would be shifted off the parent.
    old.anchoredPosition = std::exchange(mInfo->pos, {});
    const Vector2 area = old.anchorMax - old.anchorMin, low = old.OffsetMin(), size = old.OffsetMax() - low;
    for (SceneObject* child : Owner()->Children())
    {
        RectTransform rect = child->GetRect();
        // Must come before the new anchors are set, since it reads the old ones. For a root of 900
        // x 1180 anchored and pivoted in the middle, low is (-450, -590); a child that filled it
        // gets offsets (-450, -590) and (450, 590) around anchors (0.5, 0.5), so it keeps its size
        // and place.
        const Vector2 min = rect.OffsetMin() + low + size * rect.anchorMin, max = rect.OffsetMax() + low + size * rect.anchorMax;
        rect.anchorMin = old.anchorMin + area * rect.anchorMin;
        rect.anchorMax = old.anchorMin + area * rect.anchorMax;
        rect.SetOffsets(min, max);
        child->SetRect(rect);
    }
    Owner()->SetRect({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .anchoredPosition = {}, .sizeDelta = {}});
}

bool PopupBehaviour::Enable(bool isFirst)
{
    if (!mImgTouch) return false;
    mImgTouch->SetEnabled(Info().isHookTouch);
    // Only a backdrop made by SetRaycast fades in, from clear to 128 / 255. One that takes over
    // keeps its colour.
    if (!isFirst || !mHasBackdrop) return true;
    mImgTouch->color.a = 0;
    Tween::Colour(Owner(), backdrop).Lasting(mDuration);
    return true;
}

bool PopupBehaviour::UnEnable()
{
    const bool wasOn = mImgTouch && mImgTouch->IsEnabled();
    if (mImgTouch) mImgTouch->SetEnabled(false);
    return wasOn;
}

void PopupBehaviour::ClickHook(const TouchInfo& touch)
{
    if (touch.hit != Owner() || IsCloseTime()) return; // what stands on it is no backdrop
    // An answer left from before must not be reported for a touch beside the popup.
    mIsActionReturn = false;
    mActionReturn.clear();
    CloseHookTouch();
}

// ---- closing -----------------------------------------------------------------------------------------------------------

void PopupBehaviour::Close()
{
    if (IsMoveHide()) return;
    if (mBaseManager) mBaseManager->DelCanvasPopup(Owner());
    else HideMove();
}

void PopupBehaviour::CloseIfAllowed()
{
    if (IsClosePopup() && (!Info().funcClose || Info().funcClose())) Close();
}

// A refusal by IsClosePopup returns false, but one by funcClose still returns true: the touch
// counts as dealt with although the popup stays.
bool PopupBehaviour::CloseHookTouch()
{
    if (IsMoveHide()) return true;
    Tell(CLOSE_OUT);
    if (!IsClosePopup()) return false;
    if (!Info().funcClose || Info().funcClose()) Close();
    return true;
}

// The reason is told before permission is asked, so listeners hear it even when the popup stays
// open.
void PopupBehaviour::Ask(eClose reason)
{
    mIsActionReturn = false;
    mActionReturn.clear();
    Tell(reason);
    CloseIfAllowed();
}

void PopupBehaviour::ClickClose()
{
    if (!IsCloseTime()) Ask(CLOSE_CLOSE);
}

// Zero asks at once. Any positive time is counted in OnFrame, and a new call starts the count
// again.
void PopupBehaviour::CloseTime(float seconds)
{
    mUpdateTimeClose = 0;
    mTimeClose = seconds;
    if (seconds == 0) CloseIfAllowed();
}

Routine PopupBehaviour::TimerEvent(float seconds)
{
    co_await Seconds(seconds);
    Close();
}

void PopupBehaviour::OnFrame()
{
    if (mTimeClose > 0)
    {
        mUpdateTimeClose += Time::Delta();
        if (mUpdateTimeClose >= mTimeClose)
        {
            mIsCloseTime = false;
            // Cleared before asking, so a refusal isn't repeated in each frame and other wishes
            // are heard again. With CloseTime(1) and frames of 0.4 seconds, this is reached in the
            // third frame, at 1.2.
            mTimeClose = mUpdateTimeClose = 0;
            CloseIfAllowed();
        }
    }
    else if (Info().isUpdateTouch && !IsMoveHide() && WasTouchedToClose()) Ask(CLOSE_CLOSE);
    Update();
}

bool PopupBehaviour::WasTouchedToClose() const
{
    if (mShownIn == Time::Frame()) return false;
    for (const Touch& touch : Touches::All())
        if (touch.finger == 0 && touch.phase == Touch::Began)
            return IsInFront(Info().show) || !IsRectTransformPos(touch.position);
    return false;
}
