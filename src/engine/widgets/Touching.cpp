// Finds the widgets that a finger touches, and tells them what it does.
#include "engine/Borrowed.h"
#include "engine/Engine.h"
#include "engine/Touches.h"
#include "engine/drawing/Graphic.h"
#include "engine/objects/Canvas.h"
#include "engine/widgets/Touchable.h"

#include <algorithm>

namespace
{
// Distance in pixels from the press at which a drag starts. Twice this distance is also how near a
// second touch must be to count as following a click.
float dragThreshold = 10;

// The one record handed to all callbacks by reference. Press starts it afresh, Move and Release
// update it, and it keeps its last values after the finger has gone.
TouchInfo info;
Ref<SceneObject> pressedOn;          // what was hit when the finger came down
std::vector<Ref<Touchable>> pressed; // all Touchables of the object that took the press
// Searched for separately from pressed, so it may belong to another object, such as the list
// around a button.
std::vector<Ref<Touchable>> dragged;
bool isDown = false;

struct // the last one that pressed something
{
    Ref<SceneObject> taker;
    Vector2 position;
    double time = -1; // real; below 0: none
} click;

// Walks the children from last to first and adds the object itself after them, so that hits runs
// from front to back. An inactive object takes its whole subtree out of the search.
void FindHits(SceneObject* object, Vector2 pixel, std::vector<SceneObject*>& hits)
{
    if (!object->IsActive()) return;
    const Graphic* graphic = object->Get<Graphic>();
    const bool isOn = graphic && graphic->IsActiveAndEnabled();
    const auto contains = [&] {
        const Matrix& world = object->World();
        // With a scale of 0 both products are 0 and the matrix has no inverse, so this test has to
        // come before Inverse().
        const bool hasArea = world.a * world.d != world.b * world.c; // one that grows from nothing isn't there yet
        return hasArea && object->LocalRect().Contains(world.Inverse().Point(pixel));
    };
    // Outside a clipping graphic the children are skipped too, even those whose own rectangles
    // contain the point.
    if (isOn && graphic->isClip && !contains()) return;
    const auto children = object->Children();
    for (size_t i = children.size(); i > 0; i--) FindHits(children[i - 1], pixel, hits);
    if (isOn && graphic->catchesTouches && contains() && graphic->IsHit(pixel)) hits.push_back(object);
}

// Stops at the first canvas on each branch. A canvas nested in another isn't listed, because
// FindHits reaches it through the children of the outer one, and listing it would yield its hits
// twice.
void FindCanvases(SceneObject* object, std::vector<SceneObject*>& canvases)
{
    if (!object->IsActive()) return;
    if (object->Get<Canvas>()) canvases.push_back(object);
    else
        for (SceneObject* child : object->Children()) FindCanvases(child, canvases);
}

bool IsInDisabledGroup(const SceneObject* object)
{
    for (; object; object = object->Parent())
        if (const auto* group = object->Get<TouchGroup>(); group && !group->IsEnabled()) return true;
    return false;
}

// The Touchables of the nearest object, from the one that was hit upwards, on which one of them wants the touch.
template<class Wants> std::vector<Ref<Touchable>> FindTakers(SceneObject* hit, const Wants& wants)
{
    // A disabled group at the hit object or anywhere above it blocks the touch completely, even
    // for a Touchable that sits higher than the group.
    if (IsInDisabledGroup(hit)) return {};
    std::vector<Ref<Touchable>> takers;
    // The climb ends after the first object that yields a taker, so all takers in a list share one
    // owner. OwnerOf relies on this when it looks at the front one only. A null hit gives an empty
    // list.
    for (SceneObject* object = hit; object && takers.empty(); object = object->Parent())
        for (Component* component : object->Components())
            if (auto* touchable = dynamic_cast<Touchable*>(component);
                touchable && touchable->IsActiveAndEnabled() && std::invoke(wants, *touchable))
                takers.emplace_back(touchable);
    return takers;
}

// Each taker is tested right before its call, since the callback of an earlier one may have
// destroyed it.
void Tell(const std::vector<Ref<Touchable>>& takers, void (Touchable::*what)(const TouchInfo&))
{
    for (const auto& taker : Borrowed(takers))
        if (taker) Engine::Guard(taker->Owner(), [&] { ((*taker).*what)(info); });
}

SceneObject* OwnerOf(const std::vector<Ref<Touchable>>& takers)
{
    return !takers.empty() && takers.front() ? takers.front()->Owner() : nullptr;
}

// Two lists without an owner count as the same. That does no harm to the callers here, as telling
// an empty list does nothing.
bool HaveSameOwner(const std::vector<Ref<Touchable>>& a, const std::vector<Ref<Touchable>>& b)
{
    return OwnerOf(a) == OwnerOf(b);
}

// With a threshold of 10, a touch 15 pixels away and 0.2 seconds after the click counts, while one
// 25 pixels away doesn't. The test for a time below 0 keeps the initial state from passing as a
// click.
bool IsSoonAfterClick(Vector2 position)
{
    constexpr double Soon = 0.3;
    const bool isNear = (position - click.position).Length() < 2 * dragThreshold;
    return isNear && click.time >= 0 && Time::RealNow() <= click.time + Soon;
}

// Many people touch a button twice. When a window has come or gone in between, the second touch would press something else, which
// they don't mean. The same holds for a whole series of quick touches.
bool IsLeftOver(Vector2 position)
{
    if (!IsSoonAfterClick(position)) return false;
    // Looks up what would take a press at the old place now. If that is still the object that took
    // the click, nothing has changed there and the touch is a real one.
    if (OwnerOf(FindTakers(Touching::TopmostAt(click.position), &Touchable::IsPressable)) == click.taker.Get()) return false;
    // Moving the time on stretches the wait over a series: after a click at 0, touches at 0.2 and
    // 0.4 are both dropped, the second because it is measured from 0.2.
    click.time = Time::RealNow();
    return true;
}

void Press(const Touch& touch)
{
    isDown = true;
    SceneObject* hit = Touching::TopmostAt(touch.position);
    info = {.hit = hit, .position = touch.position, .start = touch.position, .delta = {}};
    pressedOn = IsInDisabledGroup(hit) ? nullptr : hit;
    pressed = FindTakers(hit, &Touchable::IsPressable);
    dragged = FindTakers(hit, &Touchable::IsDraggable);
    // Where a Touchable answers true to Halt, the touch only serves to drag it: nothing is
    // pressed, so the release can't become a click either.
    if (auto halted = FindTakers(hit, &Touchable::Halt); !halted.empty())
    {
        pressed.clear();
        dragged = std::move(halted);
    }
    // The finger still counts as down, but with empty lists Move never starts a drag and Release
    // tells nobody.
    if (IsLeftOver(touch.position))
    {
        pressedOn = nullptr;
        pressed.clear();
        dragged.clear();
    }
    Tell(pressed, &Touchable::OnPressed);
}

void Move(const Touch& touch)
{
    info.position = touch.position;
    info.delta = touch.delta;
    // Starts a drag once per press. With a threshold of 10, a finger that went from (0, 0) to (6,
    // 8) is exactly 10 away and starts it.
    if (!info.isDragging && !dragged.empty() && (info.position - info.start).Length() >= dragThreshold)
    {
        info.isDragging = true;
        const auto follows = [](Touchable& taker) { return taker.IsDraggable() && taker.Follows(info.position - info.start); };
        // Now that the direction is known, the search goes upwards from the present owner to the
        // first object that follows it. If none does, the one found at the press keeps the drag.
        if (auto followers = FindTakers(dragged.front() ? dragged.front()->Owner() : nullptr, follows); !followers.empty())
            dragged = std::move(followers);
        // When a list is dragged by one of its buttons, the button is let go.
        if (!HaveSameOwner(pressed, dragged))
        {
            Tell(pressed, &Touchable::OnReleased);
            pressed.clear();
        }
        // The move that starts the drag also goes on to OnDragged below, so its delta isn't lost.
        Tell(dragged, &Touchable::OnDragStarted);
    }
    if (info.isDragging) Tell(dragged, &Touchable::OnDragged);
}

void Release(const Touch& touch)
{
    isDown = false;
    info.position = touch.position;
    // Any phase other than Ended counts as cancelled, which rules out a click.
    info.isCancelled = touch.phase != Touch::Ended;
    const bool isClick = !info.isCancelled && !info.isDragging;
    if (SceneObject* taker = OwnerOf(pressed); isClick && taker)
    {
        // Has to be worked out before click is overwritten, or the touch would be compared with
        // itself.
        info.isRepeated = taker == click.taker.Get() && IsSoonAfterClick(touch.position);
        click = {taker, touch.position, Time::RealNow()};
    }
    // isDragging stays true through these calls, so a receiver of OnReleased can tell a drag from
    // a tap. It is cleared only after the last of them.
    if (info.isDragging) Tell(dragged, &Touchable::OnDragEnded);
    Tell(pressed, &Touchable::OnReleased);
    // A click needs the finger to come up over the object that was pressed. The search runs after
    // OnReleased, so what that callback changed on the screen already counts.
    if (isClick && HaveSameOwner(pressed, FindTakers(Touching::TopmostAt(touch.position), &Touchable::IsPressable)))
        Tell(pressed, &Touchable::OnClicked);
    info.isDragging = false;
    pressed.clear();
    dragged.clear();
    pressedOn = nullptr;
}

// True once every dragged Touchable has been destroyed, hidden or disabled. Handle then ends the
// drag, even if the finger rests.
bool IsDragHidden()
{
    return info.isDragging &&
        std::ranges::none_of(dragged, [](const auto& taker) { return taker && taker->IsActiveAndEnabled(); });
}
}

std::vector<SceneObject*> Touching::AllAt(Vector2 pixel)
{
    std::vector<SceneObject*> canvases, hits;
    for (SceneObject* top : Engine::TopObjects()) FindCanvases(top, canvases);
    // Later canvases are searched first, in line with the order of children in FindHits, so the
    // front of the list is the topmost hit.
    for (size_t i = canvases.size(); i > 0; i--) FindHits(canvases[i - 1], pixel, hits);
    return hits;
}

SceneObject* Touching::TopmostAt(Vector2 pixel)
{
    const auto hits = AllAt(pixel);
    return hits.empty() ? nullptr : hits.front();
}

void Touching::SetDragThreshold(float pixels) { dragThreshold = std::max(pixels, 1.0f); }
SceneObject* Touching::Pressed() { return pressedOn.Get(); }
const TouchInfo& Touching::Current() { return info; }

void Touching::Handle()
{
    for (const Touch& touch : Touches::All())
    {
        if (touch.finger != 0) continue; // one finger at a time works on the widgets
        if (touch.phase == Touch::Began) Press(touch);
        else if (!isDown) continue;
        else if (IsDragHidden()) Release({touch.finger, Touch::Cancelled, touch.position, {}});
        else if (touch.phase == Touch::Moved) Move(touch);
        else if (touch.phase != Touch::Stationary) Release(touch);
    }
}

// Drops the touch without telling the Touchables, so no OnReleased or OnDragEnded follows. The
// drag threshold is kept.
void Touching::Forget()
{
    isDown = false;
    info = {};
    click = {};
    pressedOn = nullptr;
    pressed.clear();
    dragged.clear();
}
