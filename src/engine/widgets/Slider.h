// A value that the player sets by dragging, or that a gauge only shows. Its filled part and its knob follow the value.
#pragma once

#include "engine/widgets/Control.h"

class Image;

class Slider : public Control
{
public:
    float value = 0, lowest = 0, highest = 1; // code uses SetValue
    bool wholeSteps = false, isVertical = false;
    Ref<Image> fill; // shows the share of the value by its fill amount
    Ref<SceneObject> knob;
    BoundCall change;
    Listeners<float> changed;

    void SetValue(float newValue); // kept between lowest and highest; listeners run when it changes
    float Share() const;           // 0 to 1

    bool IsDraggable() const override { return true; }
    void OnPressed(const TouchInfo& touch) override;
    void OnDragged(const TouchInfo& touch) override;
    void OnEnabled() override;
    FIELDS_OF(Control, value, lowest, highest, wholeSteps, isVertical, fill, knob, change)

private:
    void Follow(const TouchInfo& touch);
    void ShowValue();
};

class Scrollbar : public Slider
{
public:
    FIELDS_OF(Slider)
};
