// A call that a template names: click="OnClickApply(true)". Who has the operation is looked up at each call. So a copied tree
// calls its own copy, and a row can call the screen that it was put into.
#pragma once

#include "engine/objects/Component.h"

struct BoundCall
{
    std::string operation; // "": none
    CallArgs args;

    // The operation of the object's own components, or of the nearest object above that has it.
    void Run(SceneObject& object) const;
    const ComponentCall* Find(SceneObject& object, Component*& component) const;

    bool operator==(const BoundCall&) const = default;
};

bool ReadValue(std::string_view text, BoundCall& value);
template<> struct FieldTypeOf<BoundCall> : TextValueType<BoundCall>
{
};
