/*
 * Gives touchable objects a graphic, and lets TouchEvents take presses or drags only when a named
 * operation or a listener waits for them.
 */
#include "engine/widgets/Touchable.h"

#include "engine/Engine.h"
#include "engine/drawing/Image.h"

COMPONENTS(TouchEvents, TouchGroup)

void GuardListener(const Component& teller, const std::function<void()>& call) { Engine::Guard(teller.Owner(), call); }

// Only graphics are hit.
void Touchable::OnAdded()
{
    if (!Owner()->Get<Graphic>()) Owner()->Add<Image>();
}

const BoundCall& TouchEvents::CallOf(Event event) const
{
    // Must keep the order of Event, which is the index: Drag is 4 and finds `drag`.
    const BoundCall* const calls[] = {&press, &release, &click, &dragStart, &drag, &dragEnd};
    return *calls[event];
}

bool TouchEvents::IsPressable() const { return Has(Press) || Has(Release) || Has(Click); }
bool TouchEvents::IsDraggable() const { return Has(DragStart) || Has(Drag) || Has(DragEnd); }
