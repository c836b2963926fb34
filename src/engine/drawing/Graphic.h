// The base of components that draw their object: pictures, texts, particles, figures. An object has at most one.
// Below a canvas, objects are drawn in the order of the tree; elsewhere a camera draws them by sorting layer, order in
// it, and tree.
#pragma once

#include "engine/objects/Component.h"

#include <string>

class Painter;

// One of the layers of the world, which follow each other from the back to the front; looks.xml lists them.
struct SortingLayer
{
    int number = 0;

    SortingLayer() = default;
    explicit SortingLayer(int number) : number(number) {}
    explicit SortingLayer(std::string_view name); // the layer in the back when unknown, with a log line
    const std::string& Name() const;
    bool operator==(const SortingLayer&) const = default;
};
bool ReadValue(std::string_view text, SortingLayer& value);
template<> struct FieldTypeOf<SortingLayer> : TextValueType<SortingLayer>
{
};

class Graphic : public Component
{
public:
    Color color;
    bool catchesTouches = true; // of a UI object
    bool isClip = false;        // of a UI object: what lies below it shows, and is touched, only inside its rectangle
    SortingLayer sortingLayer;  // of an object of the world
    int sortingOrder = 0;       // within its layer

    // `place` turns the object's own units into pixels of the window, counted from the upper left corner. `alpha` is that
    // of the object and everything above it, without that of `color`.
    virtual void Draw(Painter& painter, const Matrix& place, float alpha) = 0;

    // The size that its contents ask for, in the object's own units; always up to date, also when it was never active.
    virtual Vector2 PreferredSize() { return {}; }

    // Of a UI object: whether a touch of its rectangle at this pixel of the screen means it.
    virtual bool IsHit(Vector2 point) const
    {
        (void)point;
        return true;
    }

    // Of a UI object: units by which it and all on it are drawn further down, as a pressed button is.
    virtual float Sinking() const { return 0; }

    virtual bool IsGroup() const { return false; }

    void OnAdded() override;
    void OnRemoved() override;
    FIELDS(color, catchesTouches, isClip, sortingLayer, sortingOrder)
};

// Draws what lies below it as one whole, which other objects of the world are before or behind.
class SortingGroup : public Graphic
{
public:
    void Draw(Painter&, const Matrix&, float) override {}
    bool IsGroup() const override { return true; }
    FIELDS_OF(Graphic)
};
