// A picture or drawn shape in a rectangle of the interface. Without a sprite it draws nothing, but can still clip what lies
// below it and catch touches.
#pragma once

#include "engine/drawing/Graphic.h"
#include "engine/sprites/Sprite.h"

bool ReadValue(std::string_view text, Brush::Fill& value); // "left", "right", "bottom", "top": where it begins; "clock"
template<> struct FieldTypeOf<Brush::Fill> : TextValueType<Brush::Fill>
{
};

class Image : public Graphic
{
public:
    Sprite sprite;
    Brush::Fill fill = Brush::Whole;
    float fillAmount = 1;       // shown part of a filled picture, 0 to 1
    float grey = 0;             // 0 in colour, 1 without
    bool keepsShape = false;    // fits the picture into the rectangle instead of stretching it
    bool isPressed = false;     // a drawn shape sinks, with everything on it
    bool isSwitchedOff = false; // by its control: without colour, whatever `grey` says

    void SetNativeSize(); // the rectangle takes the picture's own size

    void Draw(Painter& painter, const Matrix& place, float alpha) override;
    Vector2 PreferredSize() override { return sprite.Size(); }
    float Sinking() const override;
    void OnAdded() override;
    FIELDS_OF(Graphic, sprite, fill, fillAmount, grey, keepsShape, isPressed)
};
