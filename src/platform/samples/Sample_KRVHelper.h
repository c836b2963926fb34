// Four small scenes that show how a game of the studio uses KRV_Helper; each is named as its class. The game opens none of them;
// `show scene Sample_KRVHelper` does. Their ids and names are placeholders.
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/sprites/Sprite.h"
#include "platform/studio/KRV_Helper.h"

// The start, with the studio's consent and a guest; purchases, other games and the letter to support.
class Sample_KRVHelper : public Component
{
public:
    enum class UseLogin
    {
        NotUse,
        SNS_Guest,
        GamePlay_Guest
    };
    UseLogin NowUseLogin = UseLogin::NotUse;
    Ref<SceneObject> Obj_PanPrivacy;

    void OnFirstFrame() override;
    void ShowMoreGame();
    void BuyItem(std::string itemID, std::string userPayload); // finished at once: no game server credits it
    void RetryPurchases();                                     // asks the store for those that are not finished
    void Check_UnFinishedPurchase(bool ckResult, const std::vector<KRV_Helper::Value>& listUnFinish);
    void SendCS_Mail();

    FIELDS(NowUseLogin, Obj_PanPrivacy)
    CALLS(ShowMoreGame, BuyItem, RetryPurchases, SendCS_Mail)

private:
    Routine Load();
    Routine Finish(std::vector<KRV_Helper::Value> purchases);
};
ENUM_NAMES(Sample_KRVHelper::UseLogin, NotUse, SNS_Guest, GamePlay_Guest)

// The three kinds of adverts.
class Sample_KRVHelper_AdMob : public Component
{
public:
    void OnFirstFrame() override;
    void ShowRewardAds();
    void ShowInterstitialAds();
    void ShowBannerAds();
    CALLS(ShowRewardAds, ShowInterstitialAds, ShowBannerAds)
};

// One of each thing that can be told to the statistics.
class Sample_KRVHelper_FA : public Component
{
public:
    void OnFirstFrame() override;
};

// The games service without the publisher.
class Sample_KRVHelper_GPGS : public Component
{
public:
    std::string nickname; // the player's, once the service has told them
    Sprite picture;

    void OnFirstFrame() override;
    void ShowLeaderBoard() { KRV_Helper::Instance().GPGS_AGC_ShowLeaderboardUI(""); }
    void ShowAchievement() { KRV_Helper::Instance().GPGS_AGC_ShowAchievementUI(); }
    void SignOut_GPGS() { KRV_Helper::Instance().GPGS_SignOut(); }
    CALLS(ShowLeaderBoard, ShowAchievement, SignOut_GPGS)
};
