#include "engine/objects/Layout.h"

#include "engine/Engine.h"

#include "base/Log.h"

#include <algorithm>

namespace
{
std::vector<Ref<Layout>> waiting;
Layout* arranging = nullptr;

int DepthOf(const Ref<Layout>& layout)
{
    int depth = 0;
    if (Layout* found = layout.Get())
        for (const SceneObject* object = found->Owner(); object; object = object->Parent()) depth++;
    return depth;
}
}

void Layout::OnAdded()
{
    Owner()->MakeRect();
    Owner()->hasLayout_ = true;
    Wait();
}

void Layout::Wait()
{
    if (isWaiting_ || this == arranging) return;
    isWaiting_ = true;
    waiting.emplace_back(this);
    SceneObject::areLayoutsDue_ = !arranging; // a layout that asks for rectangles gets them as they are
}

void Layout::Changed(SceneObject& object)
{
    for (const SceneObject* changed : {&object, object.parent_})
    {
        if (!changed || !changed->hasLayout_) continue;
        for (Component* component : changed->components_)
            if (auto* layout = dynamic_cast<Layout*>(component)) layout->Wait();
    }
}

void Layout::ArrangeAll()
{
    if (arranging) return;
    SceneObject::areLayoutsDue_ = false;
    for (int round = 0; !waiting.empty(); round++)
    {
        if (round == 100)
        {
            for (const auto& layout : std::exchange(waiting, {}))
            {
                if (!layout) continue;
                layout->isWaiting_ = false;
                LogWarning("{0}: its layout never comes to rest and stays as it is now", layout->Owner()->Path());
            }
            return;
        }
        // Innermost first: what fits its content needs the content's size.
        auto due = std::exchange(waiting, {});
        std::ranges::stable_sort(due, std::greater{}, DepthOf);
        for (const auto& layout : due)
        {
            if (!layout) continue;
            layout->isWaiting_ = false;
            if (!layout->IsEnabled()) continue;
            arranging = layout.Get();
            Engine::Guard(layout->Owner(), [&] { layout->Arrange(); });
            arranging = nullptr;
        }
    }
}
