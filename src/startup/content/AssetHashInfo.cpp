#include "startup/content/AssetHashInfo.h"

#include "base/Text.h"
#include "foundation/storage/SecurityManager.h"
#include "startup/content/ContentBundleDownloader.h"

#include <algorithm>

namespace
{
// A download overwrites what bears the bundle's name. That must lie in the folder for bundles, and not be the list kept there.
bool StaysInFolder(std::string_view name)
{
    const auto parts = Split(name, '/');
    return name.find('\\') == std::string_view::npos && !EqualsIgnoringCase(parts[0], "PatchInfo") &&
        std::ranges::none_of(parts, [](std::string_view part) { return part.empty() || part == "." || part == ".."; });
}
}

std::optional<AssetHashInfo> AssetHashInfo::Read(std::string_view line)
{
    const auto fields = Split(SecurityManager::Decrypt(ContentBundleDefine::key, line), '#');
    if (fields.size() < 4 || !StaysInFolder(fields[0])) return std::nullopt;
    const auto size = ReadDouble(fields[2]);
    if (!size || *size < 0) return std::nullopt;

    AssetHashInfo info;
    info.BundleName = fields[0];
    info.hash = fields[1];
    info.fileSize = *size;
    for (const std::string_view asset : Split(fields[3], ',')) info.AssetList.emplace_back(asset);
    if (fields.size() > 5) info.BundleHash = fields[4]; // the line ends with "#", so the last field is always empty
    info.encryptedData = line;
    return info;
}

std::string AssetHashInfo::ToString() const
{
    std::string assets;
    for (const std::string& asset : AssetList) assets += (assets.empty() ? "" : ",") + asset;
    return Format("{0}#{1}#{2}#{3}#{4}#", BundleName, hash, fileSize, assets, BundleHash.value_or(""));
}
