// Tells what lies under a finger, and on which kind of canvas.
#pragma once

#include "engine/objects/Canvas.h"
#include "engine/widgets/Touchable.h"

class CustomInputModule : public Component
{
public:
    static TouchInfo GetPointerData(int pointerId); // empty for a finger that is not on the screen

    template<class T> static bool IsPointerOverObject(int pointerId, bool includeDerived)
    {
        const Ref<SceneObject> hit = GetPointerData(pointerId).hit;
        const Canvas* canvas = hit ? hit->GetAbove<Canvas>() : nullptr;
        return canvas && (includeDerived ? dynamic_cast<const T*>(canvas) != nullptr : typeid(*canvas) == typeid(T));
    }
};
