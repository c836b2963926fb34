// Opens downloaded content bundles when something in them is asked for, with the bundles that they need in turn. From then on
// all they hold is found under its resource path, as if it had been shipped. The game closes none again.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class SceneObject;

namespace ContentBundles
{
namespace Utility
{
std::string GetPlatformForContentBundles(); // the folder on the content server, and the name of the manifest's bundle
inline std::string GetPlatformName() { return GetPlatformForContentBundles(); }
}

// A load that ends on a later frame.
class ContentBundleLoadOperation
{
public:
    bool IsDone() const { return isDone_; } // also when it has failed

private:
    friend class ContentBundleManager;
    bool isDone_ = false;
};

using ContentBundleLoadManifestOperation = ContentBundleLoadOperation;
using ContentBundleLoadLevelOperation = ContentBundleLoadOperation;

class ContentBundleLoadAssetOperation : public ContentBundleLoadOperation
{
public:
    SceneObject* GetAsset() const; // the template, to be copied; null before the end, and when there is none

private:
    friend class ContentBundleManager;
    std::string m_AssetName; // "" until it was found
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

    // Each load counts as one more use of its bundle; these two also of the bundles that it needs.
    static std::shared_ptr<ContentBundleLoadAssetOperation> LoadAssetAsync(
        const std::string& bundleName, const std::string& assetPath);
    static std::shared_ptr<ContentBundleLoadLevelOperation> LoadLevelAsync(
        const std::string& bundleName, const std::string& scene);   // and enters it
    static void UnloadContentBundle(const std::string& bundleName); // ends one use; with the last one the bundle is closed
};
}
