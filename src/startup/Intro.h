// The first scene: makes what was delivered with the app ready while the studio's sign is shown, then goes on to "Patch".
#pragma once

#include "engine/drawing/Image.h"
#include "startup/content/GameAssetManager.h"

#include <vector>

struct GameAssetReference // a picture that is still to be loaded: from a bundle, from a place in a file, or a file of the app
{
    std::string assetName;
    std::string assetLocation{};
    std::shared_ptr<ContentBundle> contentBundle{};
    int64_t assetSize = 0, assetOffset = 0;
};

class Intro : public Component
{
public:
    static constexpr float SHOWTIME = 2, ENDTIME = 0.5f; // seconds that the sign is seen at least, and after the last load

    enum LoadingSceneState
    {
        LOADING_STARTUP,
        LOADING_CONTENTBUNDLES,
        LOADING_DISCRETE,
        LOADING_ASSETS,
        LOADING_COMPLETE,
        LOADING_ERROR // stays for good; the scene itself leaves out what it cannot load, and goes on
    };

    Ref<GameAssetManager> gameAssetManager;
    Ref<Image> mImgLoadingBg;
    bool usingContentPacks = false; // of a store; else everything lies beside the program

    void SetLoadingSceneState(LoadingSceneState newState); // begins its work; nothing when it is in that state
    void ChangeScene();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    FIELDS(gameAssetManager, mImgLoadingBg)

private:
    void StartLoadingContentBundlesFromContentPacks();
    void StartLoadingContentBundlesFromStreaming();
    Routine LoadContentBundlesFromContentPacks(std::vector<std::string> names);
    Routine LoadContentBundlesFromStreaming(std::vector<std::string> names);
    void StartLoadingDiscreteContentPack();
    Routine LoadDiscreteContentPack();
    void SetupDiscreteAssetsStreaming();
    void StartLoadingAssets();
    Routine LoadAssetsFromQueue();
    Sprite LoadAsset(const GameAssetReference& asset) const;
    void EndLoading();

    LoadingSceneState loadingSceneState = LOADING_STARTUP;
    std::vector<GameAssetReference> assetQueue;
    bool isDelivered = false;  // what the store was asked for last
    float mUpdateStarTime = 0; // seconds on the screen, up to SHOWTIME
};
