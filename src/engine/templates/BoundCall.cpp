/*
 * Reads a call from the text of a template and runs it later on whichever component has the
 * operation. ReadValue fills the operation and its arguments; Run looks the operation up anew
 * through Find and calls it inside Engine::Guard.
 */
#include "engine/templates/BoundCall.h"

#include "engine/Engine.h"

#include "base/Log.h"
#include "base/Text.h"

const ComponentCall* BoundCall::Find(SceneObject& object, Component*& component) const
{
    // The nearest object wins, and on one object its first component with the operation.
    // `component` is set only on success.
    for (SceneObject* at = &object; at; at = at->Parent())
        for (Component* candidate : at->Components())
            if (const ComponentCall* found = candidate->Class().calls().Find(operation))
            {
                component = candidate;
                return found;
            }
    return nullptr;
}

void BoundCall::Run(SceneObject& object) const
{
    if (operation.empty()) return;
    Component* component = nullptr;
    const ComponentCall* found = Find(object, component);
    if (!found)
    {
        LogWarning("{0}: nobody here has the operation {1}", object.Path(), operation);
        return;
    }
    const CallArgs given = args; // the call may destroy what holds this
    const auto run = [&] { found->run(*component, given); };
    Engine::Guard(component->Owner(), std::cref(run)); // a copy of it would come from the heap
}

bool ReadValue(std::string_view text, BoundCall& value)
{
    text = Trim(text);
    const size_t open = text.find('(');
    const std::string_view name = Trim(text.substr(0, open));
    if (name.find_first_of(" ,)") != std::string_view::npos) return false;
    // "Set(true, 2)" gives the operation Set with "true" and "2"; "Set" and "Set()" both give no
    // arguments. `value` changes only when the whole text was read.
    BoundCall read{std::string(name), {}};
    if (open != std::string_view::npos)
    {
        if (!text.ends_with(')')) return false;
        const std::string_view inside = Trim(text.substr(open + 1, text.size() - open - 2));
        if (!inside.empty())
            for (std::string_view argument : Split(inside, ',')) read.args.emplace_back(Trim(argument));
    }
    value = std::move(read);
    return true;
}
