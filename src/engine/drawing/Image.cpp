/*
 * Draws a sprite into its object's rectangle, stretched or fitted, and passes fill, grey and
 * pressed state on to it. It also reads fill names from text and tells Drawing how far a pressed
 * shape sinks.
 */
#include "engine/drawing/Image.h"

#include "base/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/sprites/Shape.h"

#include <algorithm>

COMPONENTS(Image)

bool ReadValue(std::string_view text, Brush::Fill& value)
{
    constexpr std::pair<std::string_view, Brush::Fill> names[] = {{"", Brush::Whole}, {"left", Brush::FromLeft},
        {"right", Brush::FromRight}, {"bottom", Brush::FromBottom}, {"top", Brush::FromTop}, {"clock", Brush::Clockwise}};
    // Empty text means the whole picture. An unknown name leaves the value as it was.
    for (const auto& [name, fill] : names)
        if (name == Trim(text))
        {
            value = fill;
            return true;
        }
    return false;
}

void Image::SetNativeSize()
{
    if (sprite) Owner()->SetSize(sprite.Size());
}

float Image::Sinking() const
{
    // Only a Shape sinks; for other sprites the cast gives null and the shift is 0.
    const auto* shape = isPressed && sprite ? dynamic_cast<const Shape*>(sprite.operator->()) : nullptr;
    return shape ? shape->PressedShift() : 0;
}

void Image::Draw(Painter& painter, const Matrix& place, float alpha)
{
    if (!sprite) return;
    Rect area = Owner()->LocalRect();
    if (const Vector2 own = sprite.Size(); keepsShape && own.x > 0 && own.y > 0)
    {
        // The smaller ratio makes both sides fit: a picture of 200 by 100 in a square of 100 takes
        // min(0.5, 1) and becomes 100 by 50, centred. The test for sizes above 0 prevents a
        // division by zero.
        const Vector2 center = area.Center(), size = own * std::min(area.width / own.x, area.height / own.y);
        area = {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }
    sprite->Draw(painter, place, area,
        {.color = color,
            .alpha = alpha,
            .grey = isSwitchedOff ? 1 : grey,
            .fill = fill,
            .amount = fillAmount,
            .isPressed = isPressed});
}

void Image::OnAdded()
{
    Graphic::OnAdded();
    Owner()->MakeRect();
}
