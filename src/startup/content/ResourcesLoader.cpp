/*
 * Turns a resource path into a bundle name, has ContentBundleManager open that bundle, and then
 * takes the template or picture from the ordinary resources. Load is the step that the other
 * lookups in bundles share, and it fails until the manifest has been read.
 */
#include "startup/content/ResourcesLoader.h"

#include "base/Log.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/objects/SceneObject.h"
#include "engine/templates/Templates.h"
#include "scene/GUtil.Objects.h"
#include "startup/GameEnv.h"
#include "startup/content/ContentBundleManager.h"

using ContentBundles::ContentBundleManager;

SceneObject* ResourcesLoader::FindTemplate(std::string_view path)
{
    // The result of Load is not needed, because the lookup below gives the answer either way.
    if (GameEnv::AssetLoadType() != ASSET_LOAD_TYPE::resources && !Templates::Exists(path)) Load(path);
    return GUtil::NewResourcesLoad(path);
}

void ResourcesLoader::Init() { ContentBundleManager::Initialize(); }

// A bundle holds a folder, or a single thing of it.
bool ResourcesLoader::Load(std::string_view path)
{
    const size_t slash = path.rfind('/');
    if (slash == std::string_view::npos) return false;
    const std::string folder = ToLower(path.substr(0, slash));
    // "Atlas/Main" is looked for in the bundle "atlas" if the manifest has it, otherwise in
    // "atlas/main". The path itself keeps its case.
    return ContentBundleManager::LoadAsset(ContentBundleManager::isExist(folder) ? folder : ToLower(path), path);
}

SceneObject* ResourcesLoader::LoadObject(std::string_view path)
{
    const bool isTemplate = Load(path) && Resources::Exists(std::string(path) + ".xml");
    return isTemplate ? Templates::Original(path) : nullptr;
}

SceneObject* ResourcesLoader::LoadAndInstantiate(std::string_view path)
{
    // LoadObject opens the bundle and checks for a template, so the copy is made only of one that
    // exists.
    return LoadObject(path) ? Templates::Load(path, nullptr) : nullptr;
}

bool ResourcesLoader::LoadSpriteAtlas(const std::string& atlasName) { return Load("Atlas/" + atlasName); }

Sprite ResourcesLoader::LoadSprite(const std::string& atlasName, std::string_view spriteName)
{
    if (LoadSpriteAtlas(atlasName)) return Sprites::Find(atlasName, spriteName);
    LogError("Can't Find Atlas : {0}", atlasName);
    return {};
}

void ImportAtlas() { Sprites::AskForMissing(ResourcesLoader::LoadSpriteAtlas); }
