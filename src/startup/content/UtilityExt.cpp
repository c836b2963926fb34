/*
 * Helpers around content bundles: they read the names of a bundle's assets, list and make folders,
 * and build the path of the bundle root. Log and LogError stay silent until isShowDebug is set, so
 * by default a bundle that can't be loaded looks just like an empty one.
 */
#include "startup/content/UtilityExt.h"

#include "base/Device.h"
#include "base/Log.h"
#include "startup/content/ContentBundle.h"

#include <filesystem>

namespace ContentBundles::UtilityExt
{
void Log(const std::string& message)
{
    if (isShowDebug) WriteLog(LogKind::Info, "##AB##" + message);
}

void LogError(const std::string& message)
{
    if (isShowDebug) WriteLog(LogKind::Error, "##AB##" + message);
}

std::vector<std::string> getTemplatesName(const std::string& file)
{
    if (file.ends_with(".manifest")) return {};
    const auto bundle = ContentBundle::Load(file);
    if (!bundle)
    {
        Log("bundle is null : " + file);
        return {};
    }
    std::vector<std::string> names;
    for (const std::string& path : bundle->GetAllAssetNames())
    {
        // One scene path is enough to drop the names gathered so far, whatever its case.
        if (ToLower(path).starts_with("scenes/")) return {};
        std::string& name = names.emplace_back(std::filesystem::path(path).stem());
        // Only the first blank goes: "Big Red Box" becomes "BigRed Box".
        if (const size_t blank = name.find(' '); blank != std::string::npos) name.erase(blank, 1);
    }
    return names;
}

void GetAllDirectories(const std::string& path, std::vector<std::string>& list)
{
    list.push_back(path);
    std::error_code failure;
    // If the folder can't be opened, the loop runs zero times and the list gains just `path`.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(path, failure))
        if (entry.is_directory()) list.push_back(entry.path());
}

std::string GetBundleRootPath(const std::string& platform) { return Device::Current().contentFolder + "/bundles/" + platform; }

void MakeFolderFromFilePath(const std::string& path)
{
    const std::string folder = std::filesystem::path(path).parent_path();
    std::error_code failure;
    // True only when a folder was made, so one that exists already isn't logged.
    if (std::filesystem::create_directories(folder, failure))
        Log(Format("CreateDirectory_MakeFolderFromFilePath : {0} {1}", folder, path));
}
}
