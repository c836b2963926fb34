// The templates and pictures of the main scene by name, wherever they lie.
#pragma once

#include "engine/sprites/Sprite.h"
#include "rules/heroes/HeroId.h"
#include "scene/Instance.h"

#include <map>

class ResourcesManager : public GInstance<ResourcesManager>
{
public:
    void InitResourceManager(); // learns what there is; templates are built when they are first asked for

    // A copy at the top of the scene, by the template's own name; null when there is none.
    SceneObject* InstantiateObject(std::string_view key);
    template<class T> T* InstantiateObject(std::string_view key, SceneObject* parent = nullptr) // null, and no copy, without a T
    {
        const SceneObject* original = FindTemplate(key);
        return original && original->Get<T>() ? original->Copy(parent)->template Get<T>() : nullptr;
    }

    // Templates themselves, to be copied.
    SceneObject* GetBGTemplates(std::string_view name); // of a background
    static SceneObject* GetHeroTemplates(eCharacterType kind, std::string_view name);
    static SceneObject* GetHeroTemplatesInfo(std::string_view name);

    static Sprite GetSpriteResources(std::string_view key, std::string_view spriteName) { return Sprites::Find(key, spriteName); }

private:
    using Paths = std::map<std::string, std::string, std::less<>>; // by name
    SceneObject* FindTemplate(std::string_view key);

    Paths resourceObjectList, resourceBGList;
};
