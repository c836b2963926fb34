/*
 * Replaces the loaded scene by another, either at once with Load or in portions with Prepare,
 * EnterWhenReady and a Continue on each frame. Both ways read the template in Begin, let a builder
 * make the objects outside the tree and end in Enter, which exchanges old for new. One preparation
 * at most is kept, and it is entered only when it is both built and allowed.
 */
#include "engine/objects/Scenes.h"

#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/templates/TemplateBuilder.h"

#include "base/Log.h"

#include <algorithm>
#include <climits>
#include <memory>

namespace
{
std::string active;

struct Preparation
{
    Preparation(std::string_view name, const std::string& path, std::string xml)
        : name(name),
          builder(path + ".xml", std::move(xml))
    {
    }

    const std::string name;
    TemplateBuilder builder;
    bool isAllowed = false;
};
std::unique_ptr<Preparation> preparation;

std::unique_ptr<Preparation> Begin(std::string_view name)
{
    const std::string path = "Scenes/" + std::string(name);
    const auto text = Resources::Text(path);
    if (!text)
    {
        LogError("there is no scene {0}; {1} stays", name, active.empty() ? "the empty one" : active);
        return nullptr;
    }
    return std::make_unique<Preparation>(name, path, *text);
}

void Enter(Preparation& ready)
{
    SceneObject* scene = ready.builder.Take();
    // The list is copied because Destroy takes objects out of the tree while the loop runs.
    for (SceneObject* object : std::vector(Engine::TopObjects().begin(), Engine::TopObjects().end()))
        if (!object->IsKept()) object->Destroy();
    // Hooks of the old objects still read the old name, those of the new ones the new name.
    active = ready.name;
    if (scene) scene->ReleaseChildren();
}
}

const std::string& Scenes::ActiveName() { return active; }

bool Scenes::Load(std::string_view name)
{
    // A preparation that is under way is not touched here and can still be entered later.
    const auto loaded = Begin(name);
    if (!loaded) return false;
    loaded->builder.Work(INT_MAX);
    Enter(*loaded);
    return true;
}

bool Scenes::Prepare(std::string_view name)
{
    // Replaces an earlier preparation, and drops it even when the new scene does not exist.
    preparation = Begin(name);
    return preparation != nullptr;
}

float Scenes::Progress() { return preparation ? 0.9f * preparation->builder.Progress() : 1; }
bool Scenes::IsPreparing() { return preparation != nullptr; }

void Scenes::EnterWhenReady()
{
    if (preparation) preparation->isAllowed = true;
}

void Scenes::Continue()
{
    constexpr int steps =
        300; // of some milliseconds together; a number and no time, so that loading takes the same frames in every run
    // Building goes on whether or not entering is allowed; the permission is looked at only when
    // all is built, so it may be given at any time before.
    if (!preparation || !preparation->builder.Work(steps) || !preparation->isAllowed) return;
    // Emptied before Enter, so that a hook run there can prepare the next scene without it being
    // lost or destroying the builder in use.
    const auto ready = std::exchange(preparation, nullptr);
    Enter(*ready);
}

void Scenes::Close()
{
    preparation.reset();
    active.clear();
}
