// Which content packs the app has, and what the boot scene has loaded of them: bundles and pictures by name. It stays until the
// program ends. The boot scene's template fills the lists.
#pragma once

#include "scene/Instance.h"
#include "startup/content/ContentBundle.h"

#include <functional>
#include <map>

class GameAssetManager : public Component
{
public:
    // Packs with one bundle each, by the moment at which the store brings them.
    std::vector<std::string> installtimeContentPackNameList, fastfollowContentPackNameList, ondemandContentPackNameList;
    std::string discreteContentPackName;            // the one with single pictures,
    std::vector<std::string> discreteAssetNameList; // and their names

    std::vector<std::string> GetContentPackNameList() const;
    std::vector<std::string> GetContentBundleNameList() const { return GetContentPackNameList(); }
    const std::vector<std::string>& GetDiscreteAssetNameList() const { return discreteAssetNameList; }
    bool IsSingleContentBundleContentPack(std::string_view packName) const { return packName != discreteContentPackName; }

    using Bundle = std::shared_ptr<ContentBundle>;
    const std::map<std::string, Bundle, std::less<>>& ContentBundles() const { return contentBundles; }
    const std::map<std::string, Sprite, std::less<>>& SpriteAssets() const { return spriteAssets; }
    Bundle GetContentBundleForName(std::string_view bundleName) const; // null when there is none
    std::function<void()> NewSpriteEvent;                              // after each new picture

    void AddContentBundle(const std::string& bundleName, Bundle bundle); // does nothing when there is one of this name
    void AddSpriteAsset(const std::string& spriteAssetPath, const Sprite& newSprite);

    static Sprite GenerateSpriteFromRawImage(std::string_view bytes); // of a PNG or JPEG

    void OnCreated() override { Owner()->KeepAcrossScenes(); }
    FIELDS(installtimeContentPackNameList, fastfollowContentPackNameList, ondemandContentPackNameList, discreteContentPackName,
        discreteAssetNameList)

private:
    std::map<std::string, Bundle, std::less<>> contentBundles;
    std::map<std::string, Sprite, std::less<>> spriteAssets;
};
