// What arranges rectangles by a rule: rows, columns, grids, objects that fit their content. It runs as soon as anybody asks
// for a rectangle after something has changed, so that sizes hold also for screens that were never shown.
#pragma once

#include "engine/objects/Component.h"

class Layout : public Component
{
public:
    // Sets the rectangles of the object's children, or the object's own size. It runs again when this has changed what it depends
    // on.
    virtual void Arrange() = 0;

    // Children, sizes or texts have changed, on which the layouts of this object and of those above it depend.
    static void Changed(SceneObject& object);
    // Code has given the object a position. The object keeps it, unless its parent is arranged anew in this frame.
    static void Moved(SceneObject& object);
    static void ArrangeAll();
    static void EndFrame(); // arranges what is left

    void OnAdded() override;
    void OnFilling() override { isFilling_ = true; }
    void OnFilled() override;

private:
    void Wait();
    bool isWaiting_ = false;
    bool isFilling_ = false; // its fields are not filled yet: arranging by their defaults would spoil sizes
    uint64_t dueInFrame_ = 0;
};
