/*
 * Turns a template's short name into a full path and has ResourcesLoader find the object. Ordinary
 * names and backgrounds are looked up in two maps, filled from the paths below "Prefabs/", and a
 * name missing there is tried in a fixed folder. Hero templates skip the maps: their kind picks
 * the folder.
 */
#include "startup/content/ResourcesManager.h"

#include "engine/templates/Templates.h"
#include "foundation/ConstClass.h"
#include "startup/content/ResourcesLoader.h"

COMPONENTS(ResourcesManager)

void ResourcesManager::InitResourceManager()
{
    // Called ahead of each map lookup; the scan is repeated only while the object list is empty.
    if (!resourceObjectList.empty()) return;
    for (const std::string& path : Templates::Below("Prefabs/"))
    {
        const std::string name = path.substr(path.rfind('/') + 1);
        // "Prefabs/3_Background/bg_01" has the name "bg_01" and goes to the backgrounds. "bg"
        // counts anywhere in the name, but only in small letters.
        Paths& list = name.find("bg") != std::string::npos ? resourceBGList : resourceObjectList;
        // When two folders hold the same name, emplace keeps the path that came first.
        list.emplace(name, path);
    }
}

SceneObject* ResourcesManager::FindTemplate(std::string_view key)
{
    InitResourceManager();
    const auto known = resourceObjectList.find(key);
    return ResourcesLoader::FindTemplate(known == resourceObjectList.end() ? "Prefabs/2_UI/" + std::string(key) : known->second);
}

SceneObject* ResourcesManager::InstantiateObject(std::string_view key)
{
    const SceneObject* original = FindTemplate(key);
    return original ? original->Copy(nullptr) : nullptr;
}

SceneObject* ResourcesManager::GetBGTemplates(std::string_view name)
{
    InitResourceManager();
    const auto known = resourceBGList.find(name);
    return ResourcesLoader::FindTemplate(
        known == resourceBGList.end() ? "Prefabs/3_Background/" + std::string(name) : known->second);
}

SceneObject* ResourcesManager::GetHeroTemplates(eCharacterType kind, std::string_view name)
{
    const char* folder = ConstClass::MOB_TEMPLATE_PATH;
    // Monster, like a value without a case, keeps the mob folder set above.
    switch (kind)
    {
    case eCharacterType::None: folder = ConstClass::UI_HERO_PATH; break;
    case eCharacterType::HeroNormal:
    case eCharacterType::HeroSpecial: folder = ConstClass::HERO_TEMPLATE_PATH; break;
    case eCharacterType::Boss:
    case eCharacterType::DarkCrack: folder = ConstClass::BOSS_TEMPLATE_PATH; break;
    case eCharacterType::Monster: break;
    }
    return ResourcesLoader::FindTemplate(folder + std::string(name));
}

SceneObject* ResourcesManager::GetHeroTemplatesInfo(std::string_view name)
{
    return ResourcesLoader::FindTemplate(ConstClass::HERO_INFO_TEMPLATE_PATH + std::string(name));
}
