// Finds content that may have been shipped or downloaded. By resource path, without regard to case.
#pragma once

#include "engine/sprites/Sprite.h"

#include <string>
#include <string_view>

class SceneObject;

class ResourcesLoader
{
public:
    static SceneObject* FindTemplate(std::string_view path); // to be copied; null when it is in neither

    // From the downloaded bundles alone.
    static void Init();                                    // asks for their manifest, where the scene "Patch" has not done so
    static bool Load(std::string_view path);               // whether one of them has it; it can be used like shipped content then
    static SceneObject* LoadObject(std::string_view path); // a template; null for anything else
    static SceneObject* LoadAndInstantiate(std::string_view path); // a copy at the top of the scene
    static bool LoadSpriteAtlas(const std::string& atlasName);
    static Sprite LoadSprite(const std::string& atlasName, std::string_view spriteName);
};

void ImportAtlas(); // atlases that were not shipped are looked for in the bundles from now on
