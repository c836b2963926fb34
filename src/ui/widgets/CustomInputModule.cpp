/*
 * Looks a finger up by its id among the present touches, and gives its position, its movement and
 * the topmost object under it.
 */
#include "ui/widgets/CustomInputModule.h"

#include "engine/Touches.h"

COMPONENTS(CustomInputModule)

TouchInfo CustomInputModule::GetPointerData(int pointerId)
{
    for (const Touch& touch : Touches::All())
    {
        if (touch.finger != pointerId) continue;
        TouchInfo data = pointerId == 0 ? Touching::Current() : TouchInfo(); // only the first finger presses and drags
        data.hit = Touching::TopmostAt(touch.position);
        data.position = touch.position;
        data.delta = touch.delta;
        return data;
    }
    return {};
}
