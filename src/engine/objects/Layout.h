// What arranges rectangles by a rule: rows, columns, grids, objects that fit their content. It runs as soon as anybody asks
// for a rectangle after something has changed, so that sizes hold also for screens that were never shown.
#pragma once

#include "engine/objects/Component.h"

class Layout : public Component
{
public:
    // Sets the rectangles of the object's children, or the object's own size. Runs again when that changed what it rests on.
    virtual void Arrange() = 0;

    // What the layouts of this object and of those around it rest on has changed: children, sizes, texts.
    static void Changed(SceneObject& object);
    // Code has given the object a position. It keeps it, unless its parent is arranged anew in this frame anyway.
    static void Moved(SceneObject& object);
    static void ArrangeAll();
    static void EndFrame(); // arranges what is left

    void OnAdded() override;
    void OnFilling() override { isFilling_ = true; }
    void OnFilled() override;

private:
    void Wait();
    bool isWaiting_ = false;
    bool isFilling_ = false; // its fields still have their defaults, by which it would spoil sizes
    uint64_t dueInFrame_ = 0;
};
