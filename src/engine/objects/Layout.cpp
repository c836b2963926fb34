/*
 * Collects layouts that have something to do and runs them in rounds, deepest in the tree first,
 * until none asks again. Wait puts a layout into the queue, ArrangeAll empties it, and EndFrame
 * does so a last time before the frame number moves on. The queue holds Refs, so a layout
 * destroyed meanwhile reads as none and is skipped.
 */
#include "engine/objects/Layout.h"

#include "engine/Engine.h"

#include "base/Log.h"

#include <algorithm>

namespace
{
std::vector<Ref<Layout>> waiting;
Layout* arranging = nullptr;
uint64_t layoutFrame = 1;

bool TakesSizeFromInside(const SceneObject& object)
{
    const RectTransform& rect = object.GetRect();
    return rect.anchorMin != rect.anchorMax; // in a row or column, one without a size gets what its content needs
}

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

void Layout::OnFilled()
{
    isFilling_ = false;
    Wait();
}

void Layout::Wait()
{
    // Set also when the layout is queued already or arranging itself, since Moved reads it to tell
    // whether the children are arranged in this frame.
    dueInFrame_ = layoutFrame;
    if (isWaiting_ || this == arranging) return;
    isWaiting_ = true;
    waiting.emplace_back(this);
    SceneObject::areLayoutsDue_ = !arranging; // layouts that ask for rectangles meanwhile get them as they are
}

void Layout::Changed(SceneObject& object)
{
    for (const SceneObject* changed = &object; changed; changed = changed->parent_)
    {
        if (changed->hasLayout_)
            for (Component* component : changed->components_)
                if (auto* layout = dynamic_cast<Layout*>(component)) layout->Wait();
        // The parent is asked in any case, as its layout may place the object. Higher up the walk
        // goes on only while the ancestor's own size follows its content.
        if (changed != &object && !(changed->hasLayout_ && TakesSizeFromInside(*changed))) return;
    }
}

void Layout::Moved(SceneObject& object)
{
    if (!object.parent_ || !object.parent_->hasLayout_) return;
    for (Component* component : object.parent_->components_)
        if (auto* layout = dynamic_cast<Layout*>(component); layout && layout->dueInFrame_ == layoutFrame) layout->Wait();
}

void Layout::EndFrame()
{
    ArrangeAll();
    layoutFrame++;
}

void Layout::ArrangeAll()
{
    if (arranging) return;
    SceneObject::areLayoutsDue_ = false;
    for (int round = 0; !waiting.empty(); round++)
    {
        // Rounds 0 to 99 have run by now. Clearing isWaiting_ lets a later change queue these
        // layouts again.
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
            // One still being filled loses its place here; OnFilled queues it again.
            if (!layout->IsEnabled() || layout->isFilling_) continue;
            arranging = layout.Get();
            Engine::Guard(layout->Owner(), [&] { layout->Arrange(); });
            arranging = nullptr;
        }
    }
}
