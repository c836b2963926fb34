// For those who make content bundles or look for a fault in them.
#pragma once

#include <string>
#include <vector>

namespace ContentBundles::UtilityExt
{
inline bool isShowDebug = false; // true: the two calls below write into the log
void Log(const std::string& message);
void LogError(const std::string& message);

std::vector<std::string> getTemplatesName(const std::string& file); // what a bundle holds; nothing when there is a scene in it
void GetAllDirectories(const std::string& path, std::vector<std::string>& list); // adds the folder and all below it
std::string GetBundleRootPath(const std::string& platform);                      // where the packer puts its bundles
void MakeFolderFromFilePath(const std::string& path);
}
