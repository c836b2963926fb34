// What arranges rectangles by a rule: rows, columns, grids, objects that fit their content. It runs as soon as anybody asks
// for a rectangle after something has changed, so that sizes hold also for screens that were never shown.
#pragma once

#include "engine/objects/Component.h"

class Layout : public Component
{
public:
    // Sets the rectangles of the object's children, or the object's own size. Runs again when that changed what it rests on.
    virtual void Arrange() = 0;

    // What the layouts of this object and of its parent rest on has changed: children, sizes, texts.
    static void Changed(SceneObject& object);
    static void ArrangeAll();

    void OnAdded() override;

private:
    void Wait();
    bool isWaiting_ = false;
};
