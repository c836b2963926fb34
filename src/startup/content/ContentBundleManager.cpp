/*
 * Opens bundle files from the device or the web, adds what they hold to Resources, and counts the
 * uses of each, so that the last release takes it out again. The source has to be set before
 * Initialize, and the manifest read before a load can succeed. LoadAsset opens a downloaded bundle
 * at once. The Async loads go through LoadWithAllItNeeds and LoadContentBundle, and mark their
 * operation as done in a callback. Both ways meet in Open, which keeps the shared table of open
 * bundles, and UnloadContentBundle undoes their counts through Release.
 */
#include "startup/content/ContentBundleManager.h"

#include "base/Device.h"
#include "base/Text.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Web.h"
#include "engine/templates/Templates.h"
#include "foundation/storage/DebLib.h"
#include "scene/GUtil.Objects.h"
#include "startup/NativeFunctionHelper.h"
#include "startup/Path.h"

#include <filesystem>
#include <map>
#include <optional>

namespace ContentBundles
{
namespace
{
constexpr char ManifestFile[] = "manifest.txt"; // a line for each bundle: its name, a tab, and what it needs, with commas between
constexpr std::string_view LocalFile = "file://";

struct LoadedContentBundle
{
    std::string m_ContentBundle; // its file; "" when that could not be read
    // Starts at 1, because the entry is made by the first use.
    int m_ReferencedCount = 1;
    // Never more than m_ReferencedCount: two LoadAssetAsync and one LoadAsset of a bundle give 3
    // there and 2 here.
    int asyncUses = 0; // those of its uses that also count for the bundles that it needs
};

enum class Opened
{
    Yes,
    Missing,
    Damaged
};
using OnOpened = std::function<void(Opened)>;
using Manifest = std::map<std::string, std::vector<std::string>, std::less<>>; // all that a bundle needs, by its name

// Without a value until a manifest has been read, which isInit() tells apart from a manifest that
// lists nothing.
std::optional<Manifest> m_ContentBundleManifest;
std::map<std::string, LoadedContentBundle, std::less<>> m_LoadedContentBundles;
// Ends with a slash once it is set, since bundle names are appended to it directly.
std::string source;

// The line "ui/shop", tab, "common,fonts" gives the entry "ui/shop" with the two names "common"
// and "fonts". A line without a tab is skipped.
Manifest ReadManifest(std::string_view text)
{
    Manifest manifest;
    for (const std::string_view line : Split(text, '\n'))
    {
        const size_t tab = line.find('\t');
        if (tab == std::string_view::npos) continue;
        // The entry is made even when nothing follows the tab, because isExist() finds a bundle by
        // its entry alone.
        auto& needed = manifest[std::string(line.substr(0, tab))];
        for (const std::string_view name : Split(line.substr(tab + 1), ','))
            if (!name.empty()) needed.emplace_back(name);
    }
    return manifest;
}

// ---- one bundle ----

std::string Downloaded(const std::string& name) { return PATH::Packages() + "/" + name; }

// A damaged copy would be taken for a good one at each start, unless it and the date of the content are gone.
void FetchAgainNextTime(const std::string& name)
{
    // The name becomes part of a path, so the copy is removed only if IsWithin accepts it. The
    // date goes in either case.
    if (FileExtension::IsWithin(name)) DebLib::DebUtil::RemoveFile(Downloaded(name));
    DebLib::DebUtil::RemoveFile(Downloaded("PatchInfo/PatchDate.txt"));
}

// Counts one more use of a bundle. A damaged one is not read again, a missing one is looked for each time.
Opened Open(const std::string& name, const std::string& file)
{
    auto loaded = m_LoadedContentBundles.find(name);
    std::error_code failure;
    // An entry that is there decides alone; `file` is then not looked at again, even if this
    // caller gives another place. A file that cannot be included still gets an entry, with an
    // empty path, and that is how a later call knows it as damaged.
    if (loaded != m_LoadedContentBundles.end()) loaded->second.m_ReferencedCount++;
    else if (std::filesystem::is_regular_file(file, failure))
        loaded = m_LoadedContentBundles.emplace(name, LoadedContentBundle{Resources::Include(file) ? file : ""}).first;

    const bool isMissing = loaded == m_LoadedContentBundles.end();
    if (!isMissing && !loaded->second.m_ContentBundle.empty()) return Opened::Yes;
    LogError("bundle not found : {0}\n{1}", name, file);
    // Only a copy below Packages can be brought back by the next download, so failures of shipped
    // or separately fetched files leave the date alone.
    if (file == Downloaded(name)) FetchAgainNextTime(name);
    return isMissing ? Opened::Missing : Opened::Damaged;
}

// Ends one use: a count of 2 becomes 1 and the bundle stays, a count of 1 becomes 0 and it is
// taken out of Resources. A name that is not open is ignored.
void Release(const std::string& name)
{
    const auto loaded = m_LoadedContentBundles.find(name);
    if (loaded == m_LoadedContentBundles.end() || --loaded->second.m_ReferencedCount > 0) return;
    Resources::Exclude(loaded->second.m_ContentBundle);
    m_LoadedContentBundles.erase(loaded);
    ContentBundleManager::Log(LogKind::Info, Format("the content bundle {0} is closed", name));
}

// Opens a bundle of `source`, on a later frame. One from the web is kept apart from the downloaded bundles, whose list would no
// longer be true.
void LoadContentBundle(const std::string& name, const OnOpened& done)
{
    if (source.starts_with(LocalFile))
        return Engine::CallOnMainThread([name, done, file = source.substr(LocalFile.size()) + name] { done(Open(name, file)); });
    const std::string file = PATH::persistentDataFolder() + "/FetchedBundles/" + name;
    // No second request for a bundle that has an entry; Open only adds the use.
    if (m_LoadedContentBundles.contains(name)) return Engine::CallOnMainThread([=] { done(Open(name, file)); });

    std::string address = source;
    for (const char letter : name) address += letter == ' ' ? "%20" : std::string(1, letter);
    Web::Send({.address = address}, [=](const WebAnswer& answer) {
        // The file of a bundle that was opened during the request must not be replaced, so this
        // answer is dropped, even a failed one, and Open just counts the use.
        const bool isOpen = m_LoadedContentBundles.contains(name); // by another load meanwhile
        if (isOpen || (answer.IsSuccess() && FileExtension::IsWithin(name) && ReplaceFile(file, answer.text)))
            return done(Open(name, file));
        LogError("the content bundle {0} did not come from {1}: {2} {3}", name, address, answer.StatusName(), answer.error);
        done(Opened::Missing);
    });
}

// One after the other; what fails has been logged, and is left out.
void LoadContentBundles(std::vector<std::string> names, const std::function<void()>& done)
{
    if (names.empty()) return done();
    const std::string next = names.front();
    names.erase(names.begin());
    LoadContentBundle(next, [names, done](Opened) { LoadContentBundles(names, done); });
}

// Ends with true once the bundle itself is open, whether or not all that it needs could be opened.
// An unknown name is answered through the main thread as well, so the caller has its operation in
// hand before `done` runs.
void LoadWithAllItNeeds(const std::string& bundleName, const std::function<void(bool isOpen)>& done)
{
    const std::string name = ToLower(bundleName);
    if (!ContentBundleManager::isExist(name)) return Engine::CallOnMainThread([done] { done(false); });
    LoadContentBundle(name, [name, done](Opened opened) {
        if (opened != Opened::Yes) return done(false);
        // Noted only after a successful open, so that UnloadContentBundle later releases the
        // needed bundles once for each such use.
        m_LoadedContentBundles[name].asyncUses++;
        // Goes through this one list and does not look up what the needed bundles need themselves,
        // so the manifest has to name indirect ones too.
        LoadContentBundles((*m_ContentBundleManifest)[name], [done] { done(true); });
    });
}
}

std::string Utility::GetPlatformForContentBundles()
{
    return Device::Current().phone == Device::Phone::IPhone ? "iOS" : "Android";
}

void ContentBundleManager::Log(LogKind kind, const std::string& text)
{
    if (kind == LogKind::Error || m_LogMode == LogMode::All) WriteLog(kind, text);
}

// ---- the source ----

void ContentBundleManager::SetSourceContentBundleURL(std::string_view absoluteAddress)
{
    source = absoluteAddress;
    if (!source.ends_with('/')) source += '/';
}

void ContentBundleManager::SetSourceShippedFolder(const std::string& relativePath)
{
    // A slash is put in here, so relativePath comes without one in front.
    SetSourceContentBundleURL(std::string(LocalFile) + GUtil::GetStreamingAssetsPath() + "/" + relativePath);
}

void ContentBundleManager::SetSourceDevelopmentServer()
{
    // Nothing is put between the setting and the platform name, so the setting has to bring its
    // own slash.
    SetSourceContentBundleURL(Settings::Get("content_test_url") + Utility::GetPlatformName());
}

const std::string& ContentBundleManager::BaseDownloadingURL() { return source; }

// ---- the manifest ----

std::shared_ptr<ContentBundleLoadManifestOperation> ContentBundleManager::Initialize(const std::string& manifestBundleName)
{
    const auto operation = std::make_shared<ContentBundleLoadManifestOperation>();
    LoadContentBundle(manifestBundleName, [operation, manifestBundleName](Opened opened) {
        // Set whatever the outcome, so a caller that waits for IsDone() has to ask isInit()
        // whether there is a manifest. A missing bundle is only logged, while a damaged one brings
        // up a message that ends in Engine::Quit.
        operation->isDone_ = true;
        // The file is found under its plain name because opening the bundle has just added its
        // content to Resources.
        if (opened == Opened::Yes) m_ContentBundleManifest = ReadManifest(Resources::Text(ManifestFile).value_or(""));
        if (opened == Opened::Damaged)
            NativeFunctionHelper::sharedInstance().ShowPopup("notice", "cacheError:" + manifestBundleName, Engine::Quit);
    });
    return operation;
}

bool ContentBundleManager::isInit() { return m_ContentBundleManifest.has_value(); }
// Compares the name as it is given; the loads turn theirs into lower case first.
bool ContentBundleManager::isExist(std::string_view bundleName)
{
    return isInit() && m_ContentBundleManifest->contains(bundleName);
}

// ---- loads ----

bool ContentBundleManager::LoadAsset(std::string_view bundleName, std::string_view assetPath)
{
    const std::string name = ToLower(bundleName);
    if (!isExist(name) || Open(name, Downloaded(name)) != Opened::Yes) return false;
    // Needed bundles are opened only if they have no entry yet, so repeated calls do not raise
    // their counts. One that fails does not stop the load, as the result depends on assetPath
    // alone.
    for (const std::string& needed : m_ContentBundleManifest->at(name))
        if (!m_LoadedContentBundles.contains(needed)) Open(needed, Downloaded(needed));
    return Resources::Exists(assetPath);
}

SceneObject* ContentBundleLoadAssetOperationFull::GetAsset() const
{
    // Templates are named without their extension, while Resources knows the file with it. Asking
    // first gives null for a path that is no template.
    return Resources::Exists(m_AssetName + ".xml") ? Templates::Original(m_AssetName) : nullptr;
}

std::shared_ptr<ContentBundleLoadAssetOperation> ContentBundleManager::LoadAssetAsync(
    const std::string& bundleName, const std::string& assetPath)
{
    const auto operation = std::make_shared<ContentBundleLoadAssetOperationFull>();
    // The callback shares ownership of the operation, so the load goes on even if the caller lets
    // go of it.
    LoadWithAllItNeeds(bundleName, [operation, assetPath](bool isOpen) {
        operation->isDone_ = true;
        if (isOpen) operation->m_AssetName = assetPath;
    });
    return operation;
}

std::shared_ptr<ContentBundleLoadLevelOperation> ContentBundleManager::LoadLevelAsync(
    const std::string& bundleName, const std::string& scene)
{
    const auto operation = std::make_shared<ContentBundleLoadLevelOperation>();
    LoadWithAllItNeeds(bundleName, [operation, scene](bool isOpen) {
        operation->isDone_ = true;
        // Entered only after the needed bundles have been tried, since the scene may use what they
        // hold.
        if (isOpen) Scenes::Load(scene);
    });
    return operation;
}

void ContentBundleManager::UnloadContentBundle(const std::string& bundleName)
{
    const std::string name = ToLower(bundleName);
    const auto loaded = m_LoadedContentBundles.find(name);
    // Async uses are ended first. With 3 uses of which 2 are Async, the first two calls also
    // release the needed bundles, and the third releases only the bundle itself.
    if (loaded != m_LoadedContentBundles.end() && loaded->second.asyncUses > 0)
    {
        loaded->second.asyncUses--;
        for (const std::string& needed : (*m_ContentBundleManifest)[name]) Release(needed);
    }
    // Comes last, because it may erase the entry whose asyncUses was read above.
    Release(name);
}
}
