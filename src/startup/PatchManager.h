// The scene "Patch", with which the game starts, and starts over: language, terms, configuration, tables, content. Then it goes
// on to the title.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Text.h"
#include "startup/DeveloperGrid.h"
#include "startup/content/ContentBundleDownloader.h"

#include <functional>

class PatchManager : public Component, public DeveloperGrid
{
public:
    Ref<ContentBundleDownloaderView> view; // shown while content is downloaded
    Ref<Text> loadTypeText;                // hidden; says where the content comes from
    Ref<SceneObject> mTouch;               // who has not accepted the terms is asked again at a touch
    Ref<Animator> mAnimator;               // without a phone: plays once before the game asks for its configuration

    bool IsDisconnect(); // tells the player, and true, when there is no network
    bool PlayAnimator(std::function<void()> action);
    bool PlayAnimator(std::string_view clip, std::function<void()> action);
    void StartPatchJson(); // once in each pass
    void OnErrorCallBack(const std::string& error);
    void OnChangeState(ContentBundleDefine::STATE state);
    void MoveToLoginScene() { Start(LoadingLoginScene()); }

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    FIELDS(view, loadTypeText, mTouch, mAnimator)
    CALLS(MoveToLoginScene)

private:
    void SetLanguage();
    void StartPhone();
    void CheckAgreement();
    void AskForTerms(bool isFirstTime);
    void StoreAdvertising(bool isNightAsked);
    void StartGame_LoadJson();
    void StartGame();
    void StartPatch();
    void ReportFirstOpen();
    void StartDataCheck();
    Routine LoadingLoginScene();
    void ChangeScene();

    bool mIsPlayAni = false;
    bool mIsStartJsonLoad = false;        // the configuration was asked for in this pass
    bool mIsCheckPublisherPolicy = false; // the terms are shown with the next frame
    bool mIsCloseCheck = false;           // the player has refused them; a touch shows them again
};
