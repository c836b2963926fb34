// A window onto something larger, which a finger or the wheel moves. It goes on by its own swing and springs back at the
// ends. The content is the node "Content"; its parent is the window.
#pragma once

#include "engine/widgets/Control.h"
#include "engine/widgets/Touchable.h"

class Scroll : public Touchable
{
public:
    Ref<SceneObject> Content;
    bool horizontal = false, vertical = true;
    BoundCall change;
    Listeners<Vector2> changed; // the share that Place gives

    Vector2 Place() const; // x: 0 left, 1 right; y: 0 bottom, 1 top
    void SetPlace(Vector2 place);
    void BringToMiddle(const SceneObject& item); // as near as the ends allow
    void SetContent(SceneObject* content);       // puts another content in, and shows its start
    void Stop();

    bool IsPressable() const override { return false; }
    bool IsDraggable() const override { return horizontal || vertical; }
    bool Follows(Vector2 way) const override;
    bool Halt() override;
    void OnDragStarted(const TouchInfo& touch) override;
    void OnDragged(const TouchInfo& touch) override;
    void OnDragEnded(const TouchInfo& touch) override;

    void OnAdded() override;
    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame() override;
    FIELDS_OF(Touchable, Content, horizontal, vertical, change)

private:
    Rect Window() const; // in the space in which the content moves
    Rect ContentArea() const;
    Vector2 Excess(Vector2 move) const; // how far the content would leave its ends
    void MoveBy(Vector2 move);
    void Prepare();
    bool IsUnder(Vector2 pixel) const;

    Vector2 speed_;   // units a second
    Vector2 dragged_; // since the last frame
    bool isHeld_ = false;
    Vector2 told_{-1, -1};
};
