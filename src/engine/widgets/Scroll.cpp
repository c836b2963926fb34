/*
 * Moves a content within its parent, the window, by finger, wheel, swing and spring. Drag calls
 * move it at once and add up the way in dragged_; OnFrame turns that into speed_ while the finger
 * is down, and lets the speed run out afterwards. Excess measures how far the content is beyond an
 * end, which serves the resistance, the wheel's limit and the way back alike. Each frame ends by
 * comparing Place with told_ and telling the listeners of a difference.
 */
#include "engine/widgets/Scroll.h"

#include "engine/Engine.h"
#include "engine/Touches.h"
#include "engine/widgets/Lines.h"

#include <algorithm>
#include <cmath>
#include <utility>

COMPONENTS(Scroll)

namespace
{
constexpr float SlowDown = 0.05f;     // share of the speed that is left after a second
constexpr float SpringSeconds = 0.1f; // in which most of the way back is made
constexpr float WheelUnits = 140;
constexpr float CreepingSpeed = 120; // units a second; a touch on a slower list means the row, not the list
}

void Scroll::OnAdded()
{
    Touchable::OnAdded();
    if (auto* graphic = Owner()->Get<Graphic>()) graphic->isClip = true;
}

void Scroll::OnCreated() { Prepare(); }

void Scroll::OnDisabled()
{
    Stop();
    // Otherwise a list hidden during a drag could come back as held, and would neither swing nor
    // spring.
    isHeld_ = false;
}

void Scroll::SetContent(SceneObject* content)
{
    Stop();
    Content = content;
    // Before SetPlace, since this can change the anchors and the pivot from which the place is
    // reckoned.
    Prepare();
    SetPlace({0, 1});
}

// A content that fills the window in the template gets a length of its own in the direction of scrolling, counted from its start.
void Scroll::Prepare()
{
    if (!Content) return;
    RectTransform rect = Content->GetRect();
    if (vertical && rect.anchorMin.y != rect.anchorMax.y)
    {
        // With pivot and anchors at the top, a content that grows gets longer downwards and its
        // start stays in view.
        rect.anchorMin.y = rect.anchorMax.y = rect.pivot.y = 1;
        rect.anchoredPosition.y = 0;
        rect.sizeDelta.y = 0;
    }
    if (horizontal && rect.anchorMin.x != rect.anchorMax.x)
    {
        rect.anchorMin.x = rect.anchorMax.x = rect.pivot.x = 0;
        rect.anchoredPosition.x = 0;
        rect.sizeDelta.x = 0;
    }
    Content->SetRect(rect);
    // A fitter from the template is left alone. The added one follows only the directions of
    // scrolling, so the other size remains the template's.
    if (Content->Get<Arrangement>() && !Content->Get<SizeFitter>())
    {
        auto* fitter = Content->Add<SizeFitter>();
        fitter->horizontal = horizontal;
        fitter->vertical = vertical;
    }
}

Rect Scroll::Window() const
{
    const SceneObject* window = Content->Parent();
    return window ? window->LocalRect() : Rect{};
}

Rect Scroll::ContentArea() const
{
    const Rect own = Content->LocalRect();
    const Vector2 at = Content->Position(), scale = Content->Scale();
    return {at.x + own.x * scale.x, at.y + own.y * scale.y, own.width * scale.x, own.height * scale.y};
}

Vector2 Scroll::Place() const
{
    if (!Content) return {0, 1};
    const Rect window = Window(), area = ContentArea();
    const float x = area.width - window.width, y = area.height - window.height;
    // A content 300 high in a window of 100 from y 0 has 200 to move: at y -200 its top shows and
    // the share is 1. One that fits counts as being at its start.
    return {x > 0.01f ? (window.x - area.x) / x : 0, y > 0.01f ? (window.y - area.y) / y : 1};
}

void Scroll::SetPlace(Vector2 place)
{
    if (!Content) return;
    Stop();
    const Rect window = Window(), area = ContentArea();
    Vector2 at = Content->Position();
    if (horizontal) at.x += window.x - place.x * std::max(area.width - window.width, 0.0f) - area.x;
    if (vertical && area.height > window.height) at.y += window.y - place.y * (area.height - window.height) - area.y;
    // A content that is no higher than the window hangs from its top, whatever place was asked
    // for.
    if (vertical && area.height <= window.height) at.y += window.Top() - area.Top();
    Content->SetPosition(at);
}

void Scroll::BringToMiddle(const SceneObject& item)
{
    if (!Content) return;
    const Rect window = Content->Parent()->WorldRect(), area = Content->WorldRect();
    const Vector2 middle = item.WorldRect().Center();
    const auto share = [](float before, float size, float whole) {
        // For an item whose middle is at 150 in a content of 300, a window of 100 gives (150 - 50)
        // / 200 = 0.5. Being a ratio, it holds in world space as well as in the window's.
        return whole > size ? std::clamp((before - size / 2) / (whole - size), 0.0f, 1.0f) : 0;
    };
    SetPlace({share(middle.x - area.x, window.width, area.width), share(middle.y - area.y, window.height, area.height)});
}

void Scroll::Stop() { speed_ = {}; }

bool Scroll::IsUnder(Vector2 pixel) const
{
    // Climbs from what is hit, so the wheel does nothing here when an object from elsewhere covers
    // the list.
    const SceneObject* object = Touching::TopmostAt(pixel);
    while (object && object != Owner()) object = object->Parent();
    return object != nullptr;
}

Vector2 Scroll::Excess(Vector2 move) const
{
    const Rect window = Window();
    Rect area = ContentArea();
    area.x += move.x;
    area.y += move.y;
    Vector2 excess;
    // The sign tells the end: with a window from 0 to 100, a content whose left edge is at 20
    // gives 20, and one whose right edge is at 80 gives -20. Taking the excess off a move thus
    // stops it at the end.
    if (area.x > window.x || area.width <= window.width) excess.x = area.x - window.x;
    else if (area.Right() < window.Right()) excess.x = area.Right() - window.Right();
    if (area.Top() < window.Top() || area.height <= window.height) excess.y = area.Top() - window.Top();
    else if (area.y > window.y) excess.y = area.y - window.y;
    return excess;
}

void Scroll::MoveBy(Vector2 move)
{
    if (!horizontal) move.x = 0;
    if (!vertical) move.y = 0;
    if (move != Vector2{}) Content->SetPosition(Content->Position() + move);
}

bool Scroll::Follows(Vector2 way) const { return std::abs(way.x) > std::abs(way.y) ? horizontal : vertical; }

// Stops the swing in any case, but answers by the speed it had before.
bool Scroll::Halt() { return std::exchange(speed_, {}).Length() > CreepingSpeed; }

void Scroll::OnDragStarted(const TouchInfo&)
{
    isHeld_ = true;
    dragged_ = {};
    Stop();
}

void Scroll::OnDragged(const TouchInfo& touch)
{
    if (!Content) return;
    // The touch counts in pixels of the screen, the content moves in units of its own space.
    const float scale = std::max(Owner()->World().d, 0.01f);
    Vector2 move = touch.delta * (1 / scale);
    const Vector2 excess = Excess(move);
    if (excess.x != 0) move.x *= 0.4f; // beyond its end it follows with resistance
    if (excess.y != 0) move.y *= 0.4f;
    MoveBy(move);
    dragged_ = dragged_ + Vector2{horizontal ? move.x : 0, vertical ? move.y : 0};
}

void Scroll::OnDragEnded(const TouchInfo&) { isHeld_ = false; }

void Scroll::OnFrame()
{
    if (!Content) return;
    if (const float turned = Touches::Wheel(); turned != 0 && IsUnder(Touches::Pointer()))
    {
        const Vector2 move = vertical ? Vector2{0, -turned * WheelUnits} : Vector2{turned * WheelUnits, 0};
        // Unlike a finger, the wheel can't pull the content beyond its ends.
        MoveBy(move - Excess(move));
    }
    const float seconds = Time::RealDelta();
    if (isHeld_)
        speed_ = speed_ * 0.5f +
            std::exchange(dragged_, {}) * (0.5f / std::max(seconds, 0.001f)); // a finger that rests ends the swing
    else
    {
        if (speed_ != Vector2{})
        {
            MoveBy(speed_ * seconds);
            // The power makes the slowing the same at every frame rate; as it never reaches zero,
            // the next line ends it.
            speed_ = speed_ * std::pow(SlowDown, seconds);
            if (speed_.Length() < 10) speed_ = {};
        }
        Vector2 back = Excess({});
        if (!horizontal) back.x = 0;
        if (!vertical) back.y = 0;
        if (back != Vector2{})
        {
            // After 0.1 seconds 1 - exp(-2), about 86%, of the way is made; the last half unit is
            // done at once.
            const float share = back.Length() < 0.5f ? 1 : 1 - std::exp(-seconds / SpringSeconds * 2);
            // A swing that has passed the end stops there, or it would work against the spring.
            if (back.x != 0) speed_.x = 0;
            if (back.y != 0) speed_.y = 0;
            MoveBy(back * -share);
        }
    }
    const Vector2 place = Place();
    if (place == told_) return;
    // The first place is only noted, as nothing has moved yet.
    const bool isFirst = told_.x == -1 && told_.y == -1;
    told_ = place;
    if (!isFirst) changed.Tell(*this, change, place);
}
