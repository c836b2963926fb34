// Opens downloaded content bundles when something in them is asked for, with the bundles that they need in turn. From then on
// all they hold is found under its resource path, as if it had been shipped. None is closed again.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace ContentBundles
{
namespace Utility
{
std::string GetPlatformForContentBundles(); // the folder on the content server, and the name of the manifest's bundle
}

class ContentBundleLoadManifestOperation
{
public:
    bool IsDone() const { return isDone_; } // also when it has failed

private:
    friend class ContentBundleManager;
    bool isDone_ = false;
};

class ContentBundleManager
{
public:
    static void SetSourceContentBundleURL(std::string_view absoluteAddress); // of the manifest: "file:///.../Packages"
    static const std::string& BaseDownloadingURL();

    // Reads which bundles there are and what each needs. Before that nothing is found in any.
    static std::shared_ptr<ContentBundleLoadManifestOperation> Initialize();
    static bool isInit();
    static bool isExist(std::string_view bundleName);

    static bool LoadAsset(std::string_view bundleName, std::string_view assetPath); // whether it can be used now
};
}
