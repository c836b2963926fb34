/*
 * Marks its object as a canvas, which Drawing draws after the world.
 */
#include "engine/objects/Canvas.h"

COMPONENTS(Canvas)

void Canvas::OnAdded()
{
    Owner()->MakeRect();
    Owner()->isCanvas_ = true;
    Owner()->Displace();
}

void Canvas::OnScreenResized() { SceneObject::Top()->Displace(); }
