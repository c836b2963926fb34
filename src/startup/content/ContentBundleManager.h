// Opens downloaded content bundles when something in them is asked for, with the bundles that they need in turn. From then on
// all they hold is found under its resource path, as if it had been shipped. The game closes none again.
#pragma once

#include "base/Log.h"
#include "startup/content/ContentBundleLoadOperation.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace ContentBundles
{
namespace Utility
{
std::string GetPlatformForContentBundles(); // the folder on the content server, and the name of the manifest's bundle
inline std::string GetPlatformName() { return GetPlatformForContentBundles(); }
}

class ContentBundleManager
{
public:
    // ---- where the manifest comes from, and the bundles that the Async loads below open ----

    static void SetSourceContentBundleURL(std::string_view absoluteAddress); // "file:///.../Packages", or a folder on the web
    static void SetSourceShippedFolder(const std::string& relativePath);     // below what came with the app
    static void SetSourceDevelopmentServer();                                // the content server for tests
    static const std::string& BaseDownloadingURL();

    // ---- the manifest: which bundles there are, and which others each needs. Before it is read, no bundle is found ----

    static std::shared_ptr<ContentBundleLoadManifestOperation> Initialize() { return Initialize(Utility::GetPlatformName()); }
    static std::shared_ptr<ContentBundleLoadManifestOperation> Initialize(const std::string& manifestBundleName);
    static bool isInit();
    static bool isExist(std::string_view bundleName);

    // ---- loads. Each is one more use of its bundle, and an Async one also of the bundles which that needs ----

    static bool LoadAsset(std::string_view bundleName, std::string_view assetPath); // from the device; true: it is ready for use
    static std::shared_ptr<ContentBundleLoadAssetOperation> LoadAssetAsync(
        const std::string& bundleName, const std::string& assetPath);
    static std::shared_ptr<ContentBundleLoadLevelOperation> LoadLevelAsync( // and enters the scene
        const std::string& bundleName, const std::string& scene);
    static void UnloadContentBundle(const std::string& bundleName); // ends one use; with the last one the bundle is closed

    // ---- for developers ----

    enum class LogMode
    {
        All,
        JustErrors
    };
    static inline LogMode m_LogMode = LogMode::All;
    static void Log(LogKind kind, const std::string& text); // as far as m_LogMode lets it through

    static inline std::vector<std::string> m_ActiveVariants; // for bundles that exist in several forms; ours have one
};
}
