/*
 * Builds each template once as an original, kept by its path in lower case, and hands out copies
 * of it. Build skips this store and gives the caller the built tree itself. Forget destroys the
 * originals.
 */
#include "engine/templates/Templates.h"

#include "engine/Resources.h"
#include "engine/objects/SceneObject.h"
#include "engine/templates/TemplateBuilder.h"

#include "base/Text.h"

#include <climits>
#include <map>

namespace
{
std::map<std::string, Ref<SceneObject>> originals; // by path in lower case
}

SceneObject* Templates::Original(std::string_view path)
{
    // This makes an empty entry at once. It stays empty when there is no text or no root, so the
    // next call tries again.
    Ref<SceneObject>& original = originals[ToLower(path)];
    if (original) return original.Get();
    const auto text = Resources::Text(path);
    if (!text) return nullptr;
    TemplateBuilder builder(std::string(path) + ".xml", *text);
    builder.Work(INT_MAX);
    original = builder.Take();
    return original.Get();
}

SceneObject* Templates::Load(std::string_view path, SceneObject* parent)
{
    const SceneObject* original = Original(path);
    return original ? original->Copy(parent) : nullptr;
}

bool Templates::Exists(std::string_view path) { return Resources::Exists(path); }
std::vector<std::string> Templates::Below(std::string_view folder) { return Resources::TextsBelow(folder); }

SceneObject* Templates::Build(std::string_view xml, std::string_view name, SceneObject* parent)
{
    TemplateBuilder builder{std::string(name), std::string(xml)};
    builder.Work(INT_MAX);
    SceneObject* root = builder.Take();
    if (root) root->SetParent(parent);
    return root;
}

void Templates::Forget()
{
    // The store is emptied before the first Destroy, so nothing that runs meanwhile can find an
    // original that is being destroyed.
    for (const auto& [path, original] : std::exchange(originals, {}))
        if (original) original->Destroy();
}
