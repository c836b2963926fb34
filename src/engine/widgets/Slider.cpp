/*
 * Turns a touch into a share of the slider's length, and the share into a value. Touches and code
 * both go through SetValue, which stores and shows the value before it tells the listeners.
 */
#include "engine/widgets/Slider.h"

#include "engine/drawing/Image.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <cmath>

COMPONENTS(Slider, Scrollbar)

float Slider::Share() const { return highest > lowest ? (value - lowest) / (highest - lowest) : 0; }

void Slider::SetValue(float newValue)
{
    if (wholeSteps) newValue = std::round(newValue);
    // Comes after rounding, which can leave the range: with a highest of 9.8, 9.7 rounds to 10 and
    // returns to 9.8. The inner max keeps the bounds in order for std::clamp.
    newValue = std::clamp(newValue, lowest, std::max(lowest, highest));
    if (newValue == value) return;
    value = newValue;
    ShowValue();
    changed.Tell(*this, change, value);
}

void Slider::OnEnabled()
{
    Control::OnEnabled();
    ShowValue();
}

void Slider::OnPressed(const TouchInfo& touch)
{
    Control::OnPressed(touch);
    Follow(touch);
}

void Slider::OnDragged(const TouchInfo& touch) { Follow(touch); }

void Slider::Follow(const TouchInfo& touch)
{
    if (!IsInteractable()) return;
    const Rect area = Owner()->LocalRect();
    const Vector2 at = Owner()->World().Inverse().Point(touch.position);
    const float length = isVertical ? area.height : area.width;
    if (length <= 0) return;
    const float share = (isVertical ? at.y - area.y : at.x - area.x) / length;
    SetValue(lowest + std::clamp(share, 0.0f, 1.0f) * (highest - lowest));
}

void Slider::ShowValue()
{
    const float share = Share();
    if (fill) fill->fillAmount = share;
    if (!knob) return;
    // Moving the anchors keeps the knob at its share when its parent changes size.
    RectTransform rect = knob->GetRect();
    (isVertical ? rect.anchorMin.y : rect.anchorMin.x) = share;
    (isVertical ? rect.anchorMax.y : rect.anchorMax.x) = share;
    knob->SetRect(rect);
}
