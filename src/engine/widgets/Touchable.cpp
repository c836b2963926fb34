#include "engine/widgets/Touchable.h"

#include "engine/Engine.h"
#include "engine/drawing/Image.h"

#include <algorithm>

COMPONENTS(TouchEvents)

// Something must be there to be hit.
void Touchable::OnAdded()
{
    if (!Owner()->Get<Graphic>()) Owner()->Add<Image>();
}

const BoundCall& TouchEvents::CallOf(Event event) const
{
    const BoundCall* const calls[] = {&press, &release, &click, &dragStart, &drag, &dragEnd};
    return *calls[event];
}

bool TouchEvents::Has(Event event) const
{
    return !CallOf(event).operation.empty() ||
        std::ranges::any_of(listeners_, [event](const auto& entry) { return entry.first == event; });
}

bool TouchEvents::IsPressable() const { return Has(Press) || Has(Release) || Has(Click); }
bool TouchEvents::IsDraggable() const { return Has(DragStart) || Has(Drag) || Has(DragEnd); }
void TouchEvents::AddListener(Event event, Listener listener) { listeners_.emplace_back(event, std::move(listener)); }

void TouchEvents::Tell(Event event, const TouchInfo& touch)
{
    const Ref<TouchEvents> self = this;
    if (const BoundCall& call = CallOf(event); !call.operation.empty()) call.Run(*Owner());
    for (const auto& [kind, listener] : std::vector(listeners_))
    {
        if (!self) return;
        if (kind == event) Engine::Guard(Owner(), [&] { listener(touch); });
    }
}
