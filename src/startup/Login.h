// The title: it arrives with its music and waits for a touch. Then the player is signed in as the last time, or chooses how, and
// when the game server has told all about him the main scene loads.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "platform/studio/KRVLogin.h"
#include "startup/DeveloperGrid.h"

#include <functional>
#include <string>
#include <string_view>

class Login : public Component, public DeveloperGrid
{
public:
    static constexpr float LOGINTIME = 1; // seconds for which a press locks the sign-in buttons

    Ref<Image> mImgLoadingBg, mImgLoadingBar; // while tables are downloaded
    Ref<Text> mTxtGaugePercent, mTxtVersion;
    Ref<SceneObject> mGOBtnMgr; // holds the buttons
    Ref<Button> mBtn_GamesService, mBtn_Social, mBtn_Apple, mBtn_Guest;
    Ref<Animator> mAnimator;

    bool PlayAnimator(std::string_view sname, std::function<void()> action);
    void StartLogin(); // after the touch
    void StartGame_Scene(eKRVLogin kind);
    void StartGame_LocalScene(eKRVLogin kind); // with the sign-in at hand
    void StartGame_Scene();                    // with the device alone
    void StartLoginJson();                     // asks for configuration and tables again before it signs in
    void ChangeScene();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override { OnUpdateCallBack(); }
    FIELDS(mImgLoadingBg, mImgLoadingBar, mTxtGaugePercent, mTxtVersion, mGOBtnMgr, mBtn_GamesService, mBtn_Social, mBtn_Apple,
        mBtn_Guest, mAnimator)
    CALLS(StartLoginJson, ChangeScene)

private:
    void OnClickLogin(eKRVLogin kind, const char* label);
    void SetAnalyticsAccountCheck(const char* loginType);
    void SignIn(bool isReported);
    void OfferAnotherTry();
    void OnErrorCallBackLogin(const std::string& error);
    static void OnErrorCallBackJson(const std::string& error);
    void OnUpdateCallBack();
    void PressBackKey();

    bool mIsTouch = false;        // the title waits for a touch
    bool mIsLoginInvalid = false; // despite its name, true: the sign-in buttons can be pressed
    float mLoginTime = 0;         // seconds that the buttons stay locked; 0: they are not
    float mUpdateLoginTime = 0;
};
