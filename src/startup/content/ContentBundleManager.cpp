#include "startup/content/ContentBundleManager.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/objects/Scenes.h"
#include "engine/templates/Templates.h"
#include "foundation/storage/DebLib.h"
#include "startup/NativeFunctionHelper.h"
#include "startup/Path.h"

#include <map>
#include <vector>

namespace ContentBundles
{
namespace
{
constexpr char ManifestFile[] = "manifest.txt"; // a line for each bundle: its name, a tab, and what it needs, with commas between
constexpr std::string_view LocalFile = "file://";

using Manifest = std::map<std::string, std::vector<std::string>, std::less<>>;
Manifest manifest;
struct LoadedContentBundle
{
    int m_ReferencedCount = 0;
    int asyncUses = 0; // those among them that also count for the bundles that it needs
};
std::map<std::string, LoadedContentBundle, std::less<>> opened; // or tried
std::string source;

void ReadManifest(std::string_view text)
{
    for (const std::string_view line : Split(text, '\n'))
    {
        const size_t tab = line.find('\t');
        if (tab == std::string_view::npos) continue;
        auto& needed = manifest[std::string(line.substr(0, tab))];
        for (const std::string_view name : Split(line.substr(tab + 1), ','))
            if (!name.empty()) needed.emplace_back(name);
    }
}

// A damaged copy would be taken for a good one at each start, unless it and the date of the content are gone.
void FetchAgainNextTime(const std::string& name)
{
    DebLib::DebUtil::RemoveFile(PATH::Packages() + "/" + name);
    DebLib::DebUtil::RemoveFile(PATH::Packages() + "/PatchInfo/PatchDate.txt");
}

bool Open(const std::string& name)
{
    if (++opened[name].m_ReferencedCount > 1) return true;
    const std::string file = PATH::Packages() + "/" + name;
    if (Resources::Include(file)) return true;
    LogError("the content bundle {0} cannot be read; what it holds is missing", file);
    FetchAgainNextTime(name);
    return false;
}

void Release(const std::string& name)
{
    const auto found = opened.find(name);
    if (found == opened.end() || --found->second.m_ReferencedCount > 0) return;
    Resources::Exclude(PATH::Packages() + "/" + name);
    opened.erase(found);
}

bool OpenWithAllItNeeds(const std::string& name)
{
    const auto found = manifest.find(name);
    if (found == manifest.end() || !Open(name)) return false;
    opened[name].asyncUses++;
    for (const std::string& needed : found->second) Open(needed);
    return true;
}
}

std::string Utility::GetPlatformForContentBundles()
{
    return Device::Current().phone == Device::Phone::IPhone ? "iOS" : "Android";
}

void ContentBundleManager::SetSourceContentBundleURL(std::string_view absoluteAddress)
{
    source = absoluteAddress;
    if (!source.ends_with('/')) source += '/';
}

const std::string& ContentBundleManager::BaseDownloadingURL() { return source; }

std::shared_ptr<ContentBundleLoadManifestOperation> ContentBundleManager::Initialize()
{
    const auto operation = std::make_shared<ContentBundleLoadManifestOperation>();
    Engine::CallOnMainThread([operation] {
        operation->isDone_ = true;
        const std::string name = Utility::GetPlatformForContentBundles();
        const std::string file = (source.starts_with(LocalFile) ? source.substr(LocalFile.size()) : source) + name;
        if (Resources::Include(file)) return ReadManifest(Resources::Text(ManifestFile).value_or(""));
        LogError("the list of content bundles in {0} cannot be read", file);
        FetchAgainNextTime(name);
        NativeFunctionHelper::sharedInstance().ShowPopup("notice", "cacheError:" + name, Engine::Quit);
    });
    return operation;
}

bool ContentBundleManager::isInit() { return !manifest.empty(); }
bool ContentBundleManager::isExist(std::string_view bundleName) { return manifest.contains(bundleName); }

bool ContentBundleManager::LoadAsset(std::string_view bundleName, std::string_view assetPath)
{
    const auto found = manifest.find(ToLower(bundleName));
    if (found == manifest.end() || !Open(found->first)) return false;
    for (const std::string& needed : found->second)
        if (!opened.contains(needed)) Open(needed);
    return Resources::Exists(assetPath);
}

// ---- loads that end later ----

SceneObject* ContentBundleLoadAssetOperation::GetAsset() const
{
    return !m_AssetName.empty() && Templates::Exists(m_AssetName) ? Templates::Original(m_AssetName) : nullptr;
}

std::shared_ptr<ContentBundleLoadAssetOperation> ContentBundleManager::LoadAssetAsync(
    const std::string& bundleName, const std::string& assetPath)
{
    const auto operation = std::make_shared<ContentBundleLoadAssetOperation>();
    Engine::CallOnMainThread([=] {
        operation->isDone_ = true;
        if (OpenWithAllItNeeds(ToLower(bundleName))) operation->m_AssetName = assetPath;
    });
    return operation;
}

std::shared_ptr<ContentBundleLoadLevelOperation> ContentBundleManager::LoadLevelAsync(
    const std::string& bundleName, const std::string& scene)
{
    const auto operation = std::make_shared<ContentBundleLoadLevelOperation>();
    Engine::CallOnMainThread([=] {
        operation->isDone_ = true;
        if (OpenWithAllItNeeds(ToLower(bundleName))) Scenes::Load(scene);
    });
    return operation;
}

void ContentBundleManager::UnloadContentBundle(const std::string& bundleName)
{
    const std::string name = ToLower(bundleName);
    if (const auto found = opened.find(name); found != opened.end() && found->second.asyncUses > 0)
    {
        found->second.asyncUses--;
        for (const std::string& needed : manifest[name]) Release(needed);
    }
    Release(name);
}
}
