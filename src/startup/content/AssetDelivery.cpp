/*
 * Answers questions about content packs by looking at folders on disk. The two Retrieve functions
 * hand their answers to Engine::CallOnMainThread, while IsDownloaded and FindFile answer at once.
 */
#include "startup/content/AssetDelivery.h"

#include "engine/Engine.h"
#include "scene/GUtil.Objects.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace
{
fs::path FolderOf(const std::string& pack) { return fs::path(GUtil::GetStreamingAssetsPath()) / "packs" / pack; }
}

bool AssetDelivery::IsDownloaded(const std::string& pack)
{
    // With an error_code a missing or unreadable folder gives false and throws nothing.
    std::error_code failure;
    return fs::is_directory(FolderOf(pack), failure);
}

void AssetDelivery::RetrieveContentBundle(
    const std::string& pack, std::function<void(Error, std::shared_ptr<ContentBundle>)> done)
{
    // Name and callback are copied, as the caller's references may be gone when this runs.
    Engine::CallOnMainThread([pack, done] {
        if (!IsDownloaded(pack)) return done(Error::PackUnavailable, nullptr);
        // The pack "ui" is read from "packs/ui/ui".
        const auto bundle = ContentBundle::Load((FolderOf(pack) / pack).string());
        done(bundle ? Error::None : Error::BundleUnreadable, bundle);
    });
}

void AssetDelivery::RetrievePack(const std::string& pack, std::function<void(Error)> done)
{
    Engine::CallOnMainThread([pack, done] { done(IsDownloaded(pack) ? Error::None : Error::PackUnavailable); });
}

std::optional<AssetDelivery::Location> AssetDelivery::FindFile(const std::string& pack, const std::string& name)
{
    std::error_code failure;
    const fs::path file = FolderOf(pack) / name;
    const auto size = fs::file_size(file, failure);
    if (failure) return std::nullopt;
    // The offset is 0 because the file stands by itself and is not part of a larger one.
    return Location{file.string(), 0, int64_t(size)};
}
