// A picture that can be touched only where it isn't transparent, and that also tells of a long press.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/widgets/Control.h"
#include "ui/RectTransformBehaviour.h"

class ImageClick : public RectTransformBehaviour
{
public:
    enum eCLICK
    {
        NONE,
        POINTCLICK,
        POINTERDOWN,
        POINTERUP,
        POINTERTIMER // held for `mDuration`
    };
    using ClickedEvent = Listeners<eCLICK>;

    ClickedEvent& onClick() { return monClick; }
    eCLICK meClick = NONE; // the last one that the finger made
    float mDuration = 0;   // seconds; 0: there is no long press

    // Without the component these write a warning, but for the last.
    static void SetAddListner(const Ref<ImageClick>& co, std::function<void(eCLICK)> listener);
    static void SetRemoveAllListener(const Ref<ImageClick>& co);
    static void SetEnable(const Ref<ImageClick>& co, bool bInteractable);
    static void SetImageSprite(const Ref<ImageClick>& co, const Sprite& sprite);

    void Reset() override { Create_Obj(); }
    FIELDS_OF(RectTransformBehaviour, mDuration)

protected:
    void OnFirstUse() override;

private:
    bool IsOpaqueAt(Vector2 pixel) const;
    void Pass(eCLICK click, const TouchInfo& touch);
    Routine LongPress();

    Ref<Image> mImg;
    ClickedEvent monClick;
};
