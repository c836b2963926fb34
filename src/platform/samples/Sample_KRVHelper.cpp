/*
 * Tries out the studio's helper in four separate components: start and purchases, adverts,
 * statistics, and the games service. They all work through the one KRV_Helper instance. Helper
 * answers that use a component's own members are wrapped in WhileAlive, since they may come after
 * the scene is gone. Adverts and other games are shown only once the helper reports them ready, so
 * an early call does nothing.
 */
#include "platform/samples/Sample_KRVHelper.h"

#include "base/Log.h"
#include "base/storage/SavedRecord.h"
#include "engine/Screen.h"
#include "platform/publisher/QXUtils.h"
#include "scene/GUtil.Objects.h"
#include "state/DataUserMgr.h"

COMPONENTS(Sample_KRVHelper, Sample_KRVHelper_AdMob, Sample_KRVHelper_FA, Sample_KRVHelper_GPGS)

namespace
{
KRV_Helper& StudioHelper() { return KRV_Helper::Instance(); }

void LogUnfinished(const KRV_Helper::Value& purchase)
{
    // The record goes through WithoutSecrets before it is written; keep that step for whatever
    // else is logged about a purchase.
    LogInfo("UnFinishedPurchase Info\n{0}", VelmorPlus::QXUtils::WithoutSecrets(RecordText(purchase)));
}
}

// ---- start, purchases, other games, support ----

void Sample_KRVHelper::OnFirstFrame()
{
    DataUserMgr::Instance(); // reads the game's shop, from which the local store sells
    // The result is ignored: it is false when the statistics can't start, and the sample goes on
    // without them. QXPlug_Init has to precede Load, which signs in.
    StudioHelper().InitHelper(WhileAlive(this, [this](bool) {
        LogInfo("KRV_Helper Init Complete!");
        StudioHelper().QXPlug_Init(NowUseLogin == UseLogin::GamePlay_Guest);
        Start(Load());
    }));
}

Routine Sample_KRVHelper::Load()
{
    if (StudioHelper().IsAgree_PolicyKRV()) co_await Seconds(0.1);
    // Asks once a second for as long as the consent is missing, with no time limit, so no sign-in
    // below happens without it. The panel is switched on again in each round.
    while (!StudioHelper().IsAgree_PolicyKRV())
    {
        GUtil::SetActive(Obj_PanPrivacy, true);
        co_await Seconds(1);
    }
    GUtil::SetActive(Obj_PanPrivacy, false);

    // NotUse matches neither test, so the player stays signed out and only the other games are
    // prepared.
    if (NowUseLogin == UseLogin::GamePlay_Guest) StudioHelper().QXPlugin_LoginGameCenter({});
    if (NowUseLogin == UseLogin::SNS_Guest)
        StudioHelper().QXPlug_LoginGuest([](bool isGood) { LogInfo("QXPlug_LoginGuest {0}", isGood); });
    StudioHelper().Init_MoreGame(600);
}

void Sample_KRVHelper::ShowMoreGame()
{
    if (StudioHelper().isLoadedMoreGame()) StudioHelper().ShowPopup_MoreGame();
}

void Sample_KRVHelper::BuyItem(std::string itemID, std::string userPayload)
{
    StudioHelper().IAP_PurchaseItem(itemID, userPayload, [](bool isPaid, const KRV_Helper::Value& purchase) {
        // An unpaid purchase ends here; only a paid one is logged and consumed.
        if (!isPaid) return;
        LogUnfinished(purchase);
        StudioHelper().IAP_Consume_NowPurchase();
    });
}

void Sample_KRVHelper::RetryPurchases()
{
    StudioHelper().IAP_RetryPurchase(WhileAlive(this,
        [this](bool isGood, const std::vector<KRV_Helper::Value>& unfinished) { Check_UnFinishedPurchase(isGood, unfinished); }));
}

void Sample_KRVHelper::Check_UnFinishedPurchase(bool ckResult, const std::vector<KRV_Helper::Value>& listUnFinish)
{
    if (ckResult) Start(Finish(listUnFinish));
}

// The list is taken by value because the routine pauses between purchases, and the caller's list
// may be gone by the time it resumes. One purchase is finished per frame.
Routine Sample_KRVHelper::Finish(std::vector<KRV_Helper::Value> purchases)
{
    for (const KRV_Helper::Value& purchase : purchases)
    {
        LogUnfinished(purchase);
        StudioHelper().IAP_FinishPurchase(purchase.transaction_id, purchase.pay_id);
        co_await NextFrame();
    }
}

void Sample_KRVHelper::SendCS_Mail() { StudioHelper().KRV_MailCS("게임 이름", "유저 아이디", "앱 버전"); }

// ---- adverts ----

void Sample_KRVHelper_AdMob::OnFirstFrame()
{
    CallLater("start", 2, [] {
        constexpr Vector2 banner{Screen::DesignSize.x, 130};
        // Comes before the interstitial and banner calls: their requests copy the list of test
        // devices at once, and an id added later would miss them.
        StudioHelper().Add_AdsTestDeviceIDs("테스트 기기");
        StudioHelper().Init_AdMobRewardAds({});
        StudioHelper().Init_AdMobInterstitialAds("전면 광고 1", "전면 광고 2");
        // The position is in screen pixels while the size stays in design units, hence the scale
        // on the height only: at a scale of 2, half of 130 becomes 130 pixels.
        StudioHelper().Init_AdMobBannerAds(
            "배너 광고 1", "배너 광고 2", banner, {Screen::Size().x / 2, banner.y / 2 * Screen::CanvasScale()});
    });
}

void Sample_KRVHelper_AdMob::ShowRewardAds()
{
    if (StudioHelper().isVideoAdsAble()) StudioHelper().ShowRewardedAds([](bool) {});
}

void Sample_KRVHelper_AdMob::ShowInterstitialAds()
{
    if (StudioHelper().isViewInterAdsAble()) StudioHelper().ShowInterAds();
}

void Sample_KRVHelper_AdMob::ShowBannerAds()
{
    // A loaded banner is created hidden, so it needs this call before anyone sees it.
    if (StudioHelper().isBannerLoaded()) StudioHelper().SetVisibleBannerAds(true);
}

// ---- statistics ----

void Sample_KRVHelper_FA::OnFirstFrame()
{
    // The result needs no check: if the start failed, the helper drops each of these calls by
    // itself.
    StudioHelper().FA_Init([](bool) {
        StudioHelper().FA_SetUserId("유저 아이디");
        StudioHelper().FA_SetUserProperty("Gold", "1000");
        StudioHelper().FA_SetUserProperty("Name", "NickName");
        StudioHelper().FA_LogEvent("이벤트");
        StudioHelper().FA_LogEvent("이벤트", "항목", "값");
        StudioHelper().FA_LogEvent("level_up", "level", 10);
        StudioHelper().FA_LogEventPurchase("가격"); // no number, so nothing is told
    });
}

// ---- the games service ----

void Sample_KRVHelper_GPGS::OnFirstFrame()
{
    StudioHelper().Init_GPGS_AGC_WithoutBRASK();
    CallLater("ask", 3, [this] {
        StudioHelper().GPGS_AGC_GetUserNickName(WhileAlive(this, [this](const std::string& name) {
            // An empty name leaves the nickname as it was, just as a missing picture leaves the
            // old one below.
            if (name.empty()) return;
            nickname = name;
            LogInfo("The games service knows the player as {0}", name);
        }));
        StudioHelper().GPGS_AGC_GetUserPic(WhileAlive(this, [this](const Sprite& face) {
            if (face) picture = face;
        }));
    });
}
