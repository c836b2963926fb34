/*
 * Keeps the tree of scene objects and the components on them. Join and Leave are the two steps
 * that change the links between parent and child, and both tell the layout; moving, releasing and
 * destroying are put together from them. Life::Update follows once the links are right, so that
 * hooks meet a finished tree. Objects without a parent hang below a hidden top object, which
 * Parent() and Path() do not show.
 */
#include "engine/objects/SceneObject.h"

#include "engine/objects/Layout.h"
#include "engine/objects/Life.h"

#include "base/Log.h"
#include "base/Text.h"

#include <algorithm>

SceneObject::SceneObject(std::string name, SceneObject* parent) : name_(std::move(name))
{
    Join(parent ? parent : Top());
    Life::Update(*this);
}

SceneObject* SceneObject::NewOutsideScene(std::string name)
{
    // The private constructor joins no tree and does not call Life, unlike the public one.
    auto* object = new SceneObject(nullptr);
    object->name_ = std::move(name);
    return object;
}

SceneObject* SceneObject::Top()
{
    if (!top_)
    {
        // Made on first use, with the constructor that joins nothing; the public one would ask for
        // Top() again without end.
        top_ = new SceneObject(nullptr);
        Life::Update(*top_);
    }
    return top_;
}

void SceneObject::SetName(std::string name) { name_ = std::move(name); }

void SceneObject::SetLayer(int layer, bool withChildren)
{
    // Clamped before it is narrowed to a byte: 40 becomes 31, and -1 becomes 0 instead of 255.
    layer_ = uint8_t(std::clamp(layer, 0, 31));
    if (!withChildren) return;
    for (SceneObject* child : children_) child->SetLayer(layer, true);
}

void SceneObject::SetActive(bool isActive)
{
    if (isActive == isActive_) return;
    isActive_ = isActive;
    Layout::Changed(*this);
    Life::Update(*this);
}

// ---- the tree ----------------------------------------------------------------------------------------------------------

void SceneObject::Join(SceneObject* parent)
{
    // Does not take the object out of an earlier parent's list; Leave has to come first, or it
    // would stand in both.
    parent_ = parent;
    parent->children_.push_back(this);
    Layout::Changed(*this);
}

void SceneObject::Leave()
{
    if (!parent_) return;
    // Told while parent_ is still set, as the old parent cannot be reached from here afterwards.
    Layout::Changed(*this);
    std::erase(parent_->children_, this);
    parent_ = nullptr;
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace)
{
    if (!parent) parent = Top();
    if (parent == parent_ || isDying_) return;
    // The walk begins at the new parent itself, so an object can go neither below itself nor below
    // one of its descendants; either would cut a ring off the tree.
    for (const SceneObject* above = parent; above; above = above->parent_)
    {
        if (above != this) continue;
        LogWarning("{0} cannot go below itself and stays where it is", Path());
        return;
    }
    // Read while the old parent still counts. Displace comes after it, because World() places the
    // object again.
    const Matrix world = keepWorldPlace ? World() : Matrix{};
    Displace();
    Leave();
    Join(parent);
    if (keepWorldPlace) SetWorld(world);
    // Comes last, so that hooks run from here see the new parent and the final place.
    Life::Update(*this);
}

int SceneObject::SiblingIndex() const
{
    if (!parent_) return 0;
    return int(std::ranges::find(parent_->children_, this) - parent_->children_.begin());
}

void SceneObject::SetSiblingIndex(int index)
{
    if (!parent_) return;
    auto& siblings = parent_->children_;
    const int from = SiblingIndex();
    // The index is the one in the finished list. Moving A to 2 in A B C D leaves B C D, and
    // inserting at 2 gives B C A D.
    const int to = std::clamp(index, 0, int(siblings.size()) - 1);
    if (from == to) return;
    siblings.erase(siblings.begin() + from);
    siblings.insert(siblings.begin() + to, this);
    Layout::Changed(*this);
}

void SceneObject::SetLastSibling()
{
    if (parent_ && parent_->children_.back() != this) SetSiblingIndex(int(parent_->children_.size()) - 1);
}

void SceneObject::KeepAcrossScenes()
{
    // Entering a scene looks at the flag of top objects only, so the object has to stand there for
    // it to count.
    SetParent(nullptr, true);
    isKept_ = true;
}

void SceneObject::ReleaseChildren()
{
    // A copy, since Leave takes each child out of children_ during the loop.
    const std::vector<SceneObject*> released = children_;
    for (SceneObject* child : released)
    {
        child->Displace();
        child->Leave();
        child->Join(Top());
    }
    // One call when all have moved, so that a hook of the first child can already find the last
    // one.
    Life::Update(released);
    Destroy();
}

void SceneObject::Destroy()
{
    if (isDying_) return;
    // Set before any hook runs: a hook that destroys the object again or gives it a new parent
    // then does nothing.
    isDying_ = true;
    Life::Update(*this); // disables everything below
    Life::CallDestroyed(*this);
    // Only after the hooks, which can still reach the parent and the siblings.
    Leave();
    Life::Bury(*this);
}

// ---- finding -----------------------------------------------------------------------------------------------------------

SceneObject* SceneObject::Find(std::string_view path) const
{
    const SceneObject* at = this;
    for (std::string_view name : Split(path, '/'))
    {
        // Among children of the same name the first one is taken, and there is no way back to
        // another if the rest of the path fails there.
        const auto child = std::ranges::find(at->children_, name, &SceneObject::name_);
        if (child == at->children_.end()) return nullptr;
        at = *child;
    }
    // A path that names nothing ends where it began, which counts as not found.
    return at == this ? nullptr : const_cast<SceneObject*>(at);
}

std::vector<SceneObject*> SceneObject::FindAll(std::string_view path) const
{
    std::vector<SceneObject*> found{const_cast<SceneObject*>(this)};
    for (std::string_view name : Split(path, '/'))
    {
        if (name == ".") continue;
        std::vector<SceneObject*> next;
        for (const SceneObject* object : found)
        {
            if (name == "*") next.insert(next.end(), object->children_.begin(), object->children_.end());
            else if (SceneObject* child = object->Find(name)) next.push_back(child);
        }
        found = std::move(next);
    }
    return found;
}

SceneObject* SceneObject::FindBelow(std::string_view name) const
{
    if (name_ == name) return const_cast<SceneObject*>(this);
    for (const SceneObject* child : children_)
        if (SceneObject* found = child->FindBelow(name)) return found;
    return nullptr;
}

std::string SceneObject::Path() const { return Parent() ? Parent()->Path() + "/" + name_ : name_; }

// ---- components --------------------------------------------------------------------------------------------------------

Component* SceneObject::Add(const ComponentClass& made)
{
    // Counts over all objects, so a component added later has the higher number wherever it sits.
    static uint64_t lastOrder = 0;
    Component* component = made.make();
    component->owner_ = this;
    component->class_ = &made;
    component->order_ = ++lastOrder;
    components_.push_back(component);
    // Owner, class, number and list entry are in place by now, because the hook may use them or
    // add further components, which then stand behind this one.
    component->OnAdded();
    Life::Update(*component);
    return component;
}
