// What can be touched. The topmost graphic under the finger is hit; the touch then goes to the first Touchable on it or on
// the objects above it.
#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/BoundCall.h"

#include <functional>
#include <string>
#include <vector>

struct TouchInfo
{
    Ref<SceneObject> hit;           // what was touched: the object itself or one on it
    Vector2 position, start, delta; // pixels of the screen
    bool isDragging = false;

    // Both are set at a touch's end.
    bool isRepeated = false;  // it was the second half of a double touch, which should not undo or decide anything
    bool isCancelled = false; // the finger did not let go: the game went to the background, or the object was hidden
};

class Touchable : public Component
{
public:
    virtual bool IsPressable() const { return true; }  // false: presses and clicks go on to the objects above
    virtual bool IsDraggable() const { return false; } // true: a finger that moves on it drags it
    virtual bool Follows(Vector2 /*way*/) const
    {
        return true;
    } // whether a drag that begins in this direction is for it; else one above gets it, if any
    virtual bool Halt()
    {
        return false;
    } // a finger came down on it or on what it holds; true when that has stopped it from swinging, and so presses nothing

    virtual void OnPressed(const TouchInfo&) {}
    virtual void OnReleased(const TouchInfo&) {} // after every press, wherever the finger is by then
    virtual void OnClicked(const TouchInfo&) {}  // released where it was pressed, with nothing dragged in between
    virtual void OnDragStarted(const TouchInfo&) {}
    virtual void OnDragged(const TouchInfo&) {}
    virtual void OnDragEnded(const TouchInfo&) {} // before OnReleased

    void OnAdded() override;
    FIELDS_OF(Component)
};

// While it is disabled, what stands on its object still takes the touches, but does nothing and looks as before.
class TouchGroup : public Component
{
};

void GuardListener(const Component& teller, const std::function<void()>& call);

// Calls for something that happens to a component. Each may change this list, and destroy the component.
template<class... Values> class Listeners
{
public:
    void Add(std::function<void(Values...)> listener) { all_.push_back(std::move(listener)); }
    void Clear() { all_.clear(); }
    size_t Count() const { return all_.size(); }

    void Tell(const Component& teller, Values... values) const
    {
        const Ref<const Component> alive = &teller;
        for (const auto& listener : std::vector(all_))
            if (alive) GuardListener(teller, [&] { listener(values...); });
    }
    // Runs the call that the component's template names, then tells the listeners.
    template<class... Given> void Tell(const Component& teller, const BoundCall& call, const Given&... values) const
    {
        const Ref<const Component> alive = &teller;
        call.Run(*teller.Owner());
        if (alive) Tell(teller, values...);
    }

private:
    std::vector<std::function<void(Values...)>> all_;
};

// Tells others what happens to its object: operations that a template names, and listeners that code adds.
class TouchEvents : public Touchable
{
public:
    enum Event
    {
        Press,
        Release,
        Click,
        DragStart,
        Drag,
        DragEnd
    };

    BoundCall press, release, click, dragStart, drag, dragEnd;

    void AddListener(Event event, std::function<void(const TouchInfo&)> listener) { listeners_[event].Add(std::move(listener)); }

    bool IsPressable() const override;
    bool IsDraggable() const override;
    void OnPressed(const TouchInfo& touch) override { Tell(Press, touch); }
    void OnReleased(const TouchInfo& touch) override { Tell(Release, touch); }
    void OnClicked(const TouchInfo& touch) override { Tell(Click, touch); }
    void OnDragStarted(const TouchInfo& touch) override { Tell(DragStart, touch); }
    void OnDragged(const TouchInfo& touch) override { Tell(Drag, touch); }
    void OnDragEnded(const TouchInfo& touch) override { Tell(DragEnd, touch); }
    FIELDS_OF(Touchable, press, release, click, dragStart, drag, dragEnd)

private:
    void Tell(Event event, const TouchInfo& touch) { listeners_[event].Tell(*this, CallOf(event), touch); }
    bool Has(Event event) const { return !CallOf(event).operation.empty() || listeners_[event].Count() > 0; }
    const BoundCall& CallOf(Event event) const;

    Listeners<const TouchInfo&> listeners_[DragEnd + 1];
};

namespace Touching
{
// What is hit at a pixel of the screen, the topmost first.
SceneObject* TopmostAt(Vector2 pixel);
std::vector<SceneObject*> AllAt(Vector2 pixel);

void SetDragThreshold(float pixels); // how far a finger moves before it drags
SceneObject* Pressed();              // what the finger came down on; null without one, or when its touch counts for nothing
const TouchInfo& Current();          // of the finger that is on the screen

void Handle(); // the touches of this frame; by the engine
void Forget();
}
