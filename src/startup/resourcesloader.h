// Finds content that may have been shipped or downloaded.
#pragma once

#include <string_view>

class SceneObject;

class ResourcesLoader
{
public:
    static SceneObject* FindTemplate(std::string_view path); // to be copied; null when it is in neither
    static SceneObject* LoadObject(std::string_view path);   // from the downloaded bundles alone
};
