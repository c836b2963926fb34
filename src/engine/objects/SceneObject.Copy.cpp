// Copying a tree of scene objects as it stands: what templates may set is copied, run-time state starts afresh.
#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <unordered_map>

namespace
{
using Copies = std::unordered_map<const Object*, Object*>;

// Declared ahead because it and CopyFields call each other: a record holds fields, and a field may
// be a record or a list of records again.
void CopyValue(const FieldType& type, void* to, const void* from, const Copies& copies);

void CopyFields(const FieldList& fields, void* to, const void* from, const Copies& copies)
{
    for (const Field& field : fields) CopyValue(*field.type, field.In(to), field.In(from), copies);
}

void CopyValue(const FieldType& type, void* to, const void* from, const Copies& copies)
{
    switch (type.kind)
    {
    case FieldType::Record: return CopyFields(type.fields(), to, from, copies);
    case FieldType::List:
    {
        // The list in the copy gets its length first, so that each item has a place to be written
        // to. Whatever the new component had put into it is overwritten or cut off.
        const size_t count = type.count(from);
        type.resize(to, count);
        for (size_t i = 0; i < count; i++) CopyValue(*type.item, type.at(to, i), type.at(const_cast<void*>(from), i), copies);
        return;
    }
    case FieldType::Reference:
    {
        const auto& access = *static_cast<const RefAccess*>(type.owner);
        // The keys are originals, so a reference to an object or component of the copied tree is
        // turned to its counterpart.
        const auto inside = copies.find(access.get(from));
        // A reference that leads out of the tree, or to nothing, is copied as it is; copy and
        // original then share the target.
        if (inside == copies.end()) return type.copy(to, from);
        access.set(to, inside->second);
        return;
    }
    default: return type.copy(to, from);
    }
}
}

// A class, and not functions, since SceneObject makes it its friend.
class TreeCopy
{
public:
    SceneObject* Make(const SceneObject& from)
    {
        // All objects and components must exist before the first field is filled, since a
        // reference may point to something later in the tree.
        SceneObject* made = CopyObjects(from, nullptr);
        for (const auto& [original, copy] : copies_)
        {
            const auto* component = dynamic_cast<const Component*>(original);
            if (!component) continue;
            // The cast to void gives the start of the whole object, whatever its class, which a
            // plain Object pointer need not be.
            CopyFields(component->Class().fields(), dynamic_cast<void*>(copy), dynamic_cast<const void*>(component), copies_);
        }
        // Runs when the fields of the whole tree are filled, so a component may look at the others
        // here. The map has no order of its own, hence the separate list.
        for (Component* component : components_) component->OnFilled();
        return made;
    }

private:
    // A component that came with another one (OnAdded) and has not been filled from its original yet.
    Component* FindBrought(const SceneObject& made, const ComponentClass& wanted) const
    {
        // If the original has A and B, and adding A brings a B along, that B is taken when its
        // turn comes, instead of a second one being added. One that already stands for an original
        // is passed over, so two components of one class stay two.
        for (Component* there : made.components_)
        {
            const auto isCopy = [there](const auto& pair) { return pair.second == there; };
            if (&there->Class() == &wanted && std::ranges::none_of(copies_, isCopy)) return there;
        }
        return nullptr;
    }

    SceneObject* CopyObjects(const SceneObject& from, SceneObject* parent)
    {
        // Stays outside the scene while it is built, so that no hooks meet a half-filled object.
        SceneObject* made = SceneObject::NewOutsideScene(from.name_);
        copies_[&from] = made;
        made->position_ = from.position_;
        made->scale_ = from.scale_;
        made->rotation_ = from.rotation_;
        made->alpha_ = from.alpha_;
        made->rect_ = from.rect_;
        made->isRect_ = from.isRect_;
        made->isActive_ = from.isActive_;
        made->layer_ = from.layer_;
        if (parent) made->Join(parent);
        for (const Component* component : from.components_)
        {
            Component* added = FindBrought(*made, component->Class());
            if (!added) added = made->Add(component->Class());
            added->OnFilling();
            components_.push_back(added);
            added->SetEnabled(component->IsEnabled());
            copies_[component] = added;
        }
        // Children come after the components of their parent, which puts components_ in
        // depth-first order.
        for (const SceneObject* child : from.children_) CopyObjects(*child, made);
        return made;
    }

    Copies copies_;
    std::vector<Component*> components_; // the copies, in the order of the tree
};

SceneObject* SceneObject::Copy(SceneObject* parent) const
{
    // The copy is complete before it is attached, so the new parent may even be this object or one
    // below it without the copying running into its own result.
    SceneObject* made = TreeCopy().Make(*this);
    made->SetParent(parent); // its hooks run here
    return made;
}
