/*
 * Loads the delivered pictures in stages and then opens "Patch". SetLoadingSceneState drives it:
 * it starts the work of a stage, and that stage calls it again with the next one when it is done.
 * The first stage hands bundles to the asset manager, the second puts single pictures into
 * assetQueue, and the third adds the bundles' own pictures to that queue and turns it into
 * sprites. A failed delivery is logged and passed over, so the chain still reaches its end.
 * Without an asset manager it goes straight there.
 */
#include "startup/Intro.h"

#include "base/Device.h"
#include "scene/GUtil.Objects.h"
#include "startup/content/AssetDelivery.h"
#include "startup/loading/SceneLoader.h"

#include <algorithm>

COMPONENTS(Intro)

void Intro::OnCreated()
{
    // Phones take their content from the store's packs; elsewhere it is read from the streaming
    // folder.
    usingContentPacks = Device::Current().phone != Device::Phone::None;
    GUtil::TrySetActive(mImgLoadingBg, false);
}

void Intro::OnFirstFrame()
{
    if (!gameAssetManager) return SetLoadingSceneState(LOADING_COMPLETE);
    SetLoadingSceneState(LOADING_CONTENTBUNDLES);
    mUpdateStarTime = 0;
}

void Intro::OnFrame() { mUpdateStarTime = std::min(mUpdateStarTime + Time::Delta(), SHOWTIME); }

void Intro::ChangeScene() { SceneLoader::Instance().LoadScene("Patch"); }

void Intro::SetLoadingSceneState(LoadingSceneState newState)
{
    // Entering a state starts its work, so asking for the current one again must not start a
    // second routine over the same queue.
    if (newState == loadingSceneState) return;
    loadingSceneState = newState;
    switch (newState)
    {
    case LOADING_STARTUP: return;
    case LOADING_CONTENTBUNDLES:
        return usingContentPacks ? StartLoadingContentBundlesFromContentPacks() : StartLoadingContentBundlesFromStreaming();
    case LOADING_DISCRETE: return usingContentPacks ? StartLoadingDiscreteContentPack() : SetupDiscreteAssetsStreaming();
    case LOADING_ASSETS: return StartLoadingAssets();
    case LOADING_COMPLETE: return EndLoading();
    case LOADING_ERROR: return LogError("Error loading assets");
    }
}

void Intro::EndLoading()
{
    LogInfo("Loading complete");
    if (mUpdateStarTime >= SHOWTIME) return ChangeScene();
    // The wait covers what is left of SHOWTIME but is no shorter than ENDTIME: done after 0.4 s it
    // waits 1.6 s, done after 1.8 s it waits 0.5 s and leaves at about 2.3 s.
    CallLater("ChangeScene", std::max(ENDTIME, SHOWTIME - mUpdateStarTime), [this] { ChangeScene(); });
}

// ---- bundles. One that cannot be had is left out ------------------------------------------------------------------------

void Intro::StartLoadingContentBundlesFromContentPacks()
{
    std::vector<std::string> names = gameAssetManager->fastfollowContentPackNameList; // what is still to come is fetched now
    // These two lists are filtered, so an on-demand pack that is not yet on the device starts no
    // download here.
    for (const auto* list : {&gameAssetManager->installtimeContentPackNameList, &gameAssetManager->ondemandContentPackNameList})
        std::ranges::copy_if(*list, std::back_inserter(names), AssetDelivery::IsDownloaded);
    Start(LoadContentBundlesFromContentPacks(names));
}

void Intro::StartLoadingContentBundlesFromStreaming()
{
    Start(LoadContentBundlesFromStreaming(gameAssetManager->GetContentBundleNameList()));
}

// `names` is taken by value because the routine outlives its caller: a reference to the caller's
// local list would dangle after the first co_await.
Routine Intro::LoadContentBundlesFromContentPacks(std::vector<std::string> names)
{
    if (names.empty())
    {
        SetLoadingSceneState(LOADING_COMPLETE);
        co_return;
    }
    for (const std::string& name : names)
    {
        // Cleared before the request, as the callback might answer at once; clearing it afterwards
        // could wipe out that answer and leave Until waiting for good.
        isDelivered = false;
        AssetDelivery::RetrieveContentBundle(name, WhileAlive(this, [this, name](AssetDelivery::Error error, auto bundle) {
            if (error == AssetDelivery::Error::None) gameAssetManager->AddContentBundle(name, bundle);
            else LogError("Couldn't load bundle {0} : {1}", name, NameOf(error));
            // Set after an error too, or one failed bundle would stop the whole loop.
            isDelivered = true;
        }));
        co_await Until([this] { return isDelivered; });
    }
    SetLoadingSceneState(LOADING_DISCRETE);
}

Routine Intro::LoadContentBundlesFromStreaming(std::vector<std::string> names)
{
    for (const std::string& name : names)
    {
        const auto bundle = ContentBundle::Load(GUtil::GetStreamingAssetsPath() + "/" + name);
        // The bundle is registered without its folder: "ui/icons" becomes "icons". With no slash
        // rfind gives npos, which plus 1 wraps to 0 and keeps the whole name.
        if (bundle) gameAssetManager->AddContentBundle(name.substr(name.rfind('/') + 1), bundle);
        else LogError("Couldn't load bundle {0}", name);
        co_await NextFrame();
    }
    SetLoadingSceneState(LOADING_DISCRETE);
}

// ---- single pictures ---------------------------------------------------------------------------------------------------

void Intro::StartLoadingDiscreteContentPack()
{
    LogInfo("Loading discrete pack");
    // The pack is opened only if it is already on the device; otherwise its pictures are skipped
    // and those in bundles still load.
    if (AssetDelivery::IsDownloaded(gameAssetManager->discreteContentPackName)) Start(LoadDiscreteContentPack());
    else SetLoadingSceneState(LOADING_ASSETS);
}

Routine Intro::LoadDiscreteContentPack()
{
    const std::string pack = gameAssetManager->discreteContentPackName;
    isDelivered = false;
    AssetDelivery::RetrievePack(pack, WhileAlive(this, [this, pack](AssetDelivery::Error error) {
        if (error != AssetDelivery::Error::None) LogError("Couldn't load pack {0} : {1}", pack, NameOf(error));
        isDelivered = true;
    }));
    co_await Until([this] { return isDelivered; });
    // A picture found in the pack is queued as a path, offset and size that LoadAsset reads later;
    // names the pack does not hold are dropped here.
    for (const std::string& name : gameAssetManager->GetDiscreteAssetNameList())
        if (const auto place = AssetDelivery::FindFile(pack, name))
            assetQueue.push_back(
                {.assetName = name, .assetLocation = place->path, .assetSize = place->size, .assetOffset = place->offset});
    SetLoadingSceneState(LOADING_ASSETS);
}

void Intro::SetupDiscreteAssetsStreaming()
{
    for (const std::string& name : gameAssetManager->GetDiscreteAssetNameList()) assetQueue.push_back({.assetName = name});
    SetLoadingSceneState(LOADING_ASSETS);
}

void Intro::StartLoadingAssets()
{
    LogInfo("Loading assets");
    for (const auto& [name, bundle] : gameAssetManager->ContentBundles())
        for (const std::string& asset : bundle->GetAllAssetNames())
            assetQueue.push_back({.assetName = asset, .contentBundle = bundle});
    Start(LoadAssetsFromQueue());
}

Routine Intro::LoadAssetsFromQueue()
{
    // The loop keeps a reference into assetQueue across frames, so nothing may be added to the
    // queue until it ends; the stages that fill it are finished by now.
    for (const GameAssetReference& asset : assetQueue)
    {
        gameAssetManager->AddSpriteAsset(asset.assetName, LoadAsset(asset));
        co_await NextFrame();
    }
    assetQueue.clear();
    SetLoadingSceneState(LOADING_COMPLETE);
}

// The filled-in fields decide the source: a bundle first, then a place in a file, and with neither
// a whole file in the streaming folder.
Sprite Intro::LoadAsset(const GameAssetReference& asset) const
{
    if (asset.contentBundle) return asset.contentBundle->LoadSprite(asset.assetName);
    if (!asset.assetLocation.empty())
        return GameAssetManager::GenerateSpriteFromRawImage(
            Archive::Read(asset.assetLocation, uint64_t(asset.assetOffset), uint64_t(asset.assetSize)));
    return GameAssetManager::GenerateSpriteFromRawImage(
        Archive::Read(GUtil::GetStreamingAssetsPath() + "/" + asset.assetName, 0, UINT64_MAX));
}
