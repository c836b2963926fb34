/*
 * Keeps bundles and pictures in two maps by name, where the first entry of a name wins and a later
 * one is logged and dropped. The pack names come from the lists in the template.
 */
#include "startup/content/GameAssetManager.h"

#include <span>

COMPONENTS(GameAssetManager)

std::vector<std::string> GameAssetManager::GetContentPackNameList() const
{
    std::vector<std::string> names;
    // The pack of single pictures is not added here, since the three lists are for packs with one
    // bundle each.
    for (const auto* list : {&installtimeContentPackNameList, &fastfollowContentPackNameList, &ondemandContentPackNameList})
        names.insert(names.end(), list->begin(), list->end());
    return names;
}

GameAssetManager::Bundle GameAssetManager::GetContentBundleForName(std::string_view bundleName) const
{
    const auto found = contentBundles.find(bundleName);
    return found == contentBundles.end() ? nullptr : found->second;
}

void GameAssetManager::AddContentBundle(const std::string& bundleName, Bundle bundle)
{
    if (!contentBundles.emplace(bundleName, std::move(bundle)).second)
        LogError("two content bundles are named {0}; the first one counts", bundleName);
}

void GameAssetManager::AddSpriteAsset(const std::string& spriteAssetPath, const Sprite& newSprite)
{
    // A duplicate returns before the event, so listeners hear only of pictures that were really
    // added.
    if (!spriteAssets.emplace(spriteAssetPath, newSprite).second)
        return LogError("two pictures are named {0}; the first one counts", spriteAssetPath);
    if (NewSpriteEvent) NewSpriteEvent();
}

Sprite GameAssetManager::GenerateSpriteFromRawImage(std::string_view bytes)
{
    // The bytes are viewed in place, not copied, and have to last until ReadPicture returns.
    return Sprites::Make("", ReadPicture(std::as_bytes(std::span(bytes))));
}
