// A content pack is a part of the game that a phone's store brings: with the app, right after its installation, or when the game
// asks for it. Here it is a folder in "packs", beside the rest of the packed content. Where a pack is one content bundle, that
// is a file of the pack's name in it.
#pragma once

#include "base/Enums.h"
#include "startup/content/ContentBundle.h"

#include <functional>
#include <optional>

namespace AssetDelivery
{
enum class Error
{
    None,
    PackUnavailable,
    BundleUnreadable
};
ENUM_NAMES(Error, None, PackUnavailable, BundleUnreadable)

struct Location // of a file in a pack
{
    std::string path;
    int64_t offset = 0, size = 0;
};

bool IsDownloaded(const std::string& pack);

// These answer on a later frame.
void RetrieveContentBundle(const std::string& pack, std::function<void(Error, std::shared_ptr<ContentBundle>)> done);
void RetrievePack(const std::string& pack, std::function<void(Error)> done);

std::optional<Location> FindFile(const std::string& pack, const std::string& name); // of a retrieved pack
}
