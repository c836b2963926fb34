/*
 * Keeps a bundle's table of entries in memory and reads the contents from the file on demand. The
 * offsets hold only while the file stays as Load found it.
 */
#include "startup/content/ContentBundle.h"

#include "startup/content/GameAssetManager.h"

#include <algorithm>

std::shared_ptr<ContentBundle> ContentBundle::Load(const std::string& file)
{
    auto entries = Archive::List(file);
    if (!entries) return nullptr;
    const auto bundle = std::make_shared<ContentBundle>();
    bundle->file_ = file;
    bundle->entries_ = std::move(*entries);
    return bundle;
}

std::vector<std::string> ContentBundle::GetAllAssetNames() const
{
    std::vector<std::string> names;
    for (const Archive::Entry& entry : entries_) names.push_back(entry.path);
    return names;
}

Sprite ContentBundle::LoadSprite(std::string_view assetName) const
{
    // The path must match exactly, and the endings count in small letters only: "a.PNG" gives an
    // empty sprite.
    const auto found = std::ranges::find(entries_, assetName, &Archive::Entry::path);
    const bool isPicture = assetName.ends_with(".png") || assetName.ends_with(".jpg");
    if (found == entries_.end() || !isPicture) return {};
    return GameAssetManager::GenerateSpriteFromRawImage(Archive::Read(file_, found->offset, found->size));
}
