// Adverts that a player watches for a reward. One is always kept loaded; after three failures in a row there are none until the
// next start.
#include "platform/studio/KRV_Helper.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/objects/Canvas.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Audio.h"
#include "engine/templates/Templates.h"
#include "foundation/ListExtensions.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "platform/local/Adverts.h"
#include "platform/local/Behaviour.h"
#include "ui/popups/PopupManager.h"

namespace
{
constexpr int LoadsInARow = 3;
constexpr int NoAdvert = 700051, NotToTheEnd = 700123; // texts

bool IsInBattle() { return Scenes::ActiveName() == "Battle"; }
}

// ---- loading ----

void KRV_Helper::Init_AdMobRewardAds(std::function<void()> action)
{
    // Once the service has started, a further call only runs the action, and loads nothing.
    if (mIsAdmobInit) return action ? action() : void();
    LocalPlatform::AnswerLater(LocalPlatform::Next("adverts").seconds, [this, action] {
        mIsAdmobInit = true;
        RequestRewarded();
        // Runs when the first advert has been asked for, not when it has loaded; isVideoAdsAble
        // tells that.
        if (action) action();
    });
}

void KRV_Helper::RequestRewarded()
{
    // A fresh advert object serves each request, and its handlers are all set before Load, so no
    // answer can come too early for them.
    rewardVideo = Advert::New();
    const auto again = [this] {
        // Counted from 0, the first and second failure bring the count to 1 and 2 and load again;
        // the third makes it 3 and stops. A successful load sets it back to 0.
        if (++RewardedRequestsTry < LoadsInARow) RequestRewarded();
    };
    rewardVideo->loaded = [this] { RewardedRequestsTry = 0; };
    rewardVideo->failedToLoad = again;
    rewardVideo->opening = [this] {
        // Clears the mark left by the advert before, so that closing this one early can't count as
        // earned.
        isRewardComplete_ = false;
        AppsFlyer_EventLog("af_click_ad_show");
    };
    rewardVideo->failedToShow = [this, again] {
        Audio::SetPaused(Audio::Reason::ForeignSound, false);
        // The callback is taken out before it runs: it is told once, and one that asks for another
        // advert can store its own.
        if (const Done asked = std::exchange(RewardAdsCompleted_, {})) asked(false);
        again();
    };
    // Only notes that the reward is due; the waiting callback isn't run here.
    rewardVideo->earned = [this] { isRewardComplete_ = true; };
    // Despite the flag's name it is the rewarded advert that raises it; the interstitial's handler
    // further down leaves it alone.
    rewardVideo->closed = [this] { interstitialClosed = true; };
    rewardVideo->Load({Settings::Get("advert_unit")});
}

bool KRV_Helper::isVideoAdsAble() const { return IsPhone() && rewardVideo && rewardVideo->IsLoaded(); }

// ---- showing ----

void KRV_Helper::ShowRewardedAds(Done _callBack)
{
    if (rewardVideo && rewardVideo->IsLoaded())
    {
        fAdsTime_ = 0;
        // Stored before Show, because a failure to show looks for it there and answers false.
        RewardAdsCompleted_ = std::move(_callBack);
        Audio::SetPaused(Audio::Reason::ForeignSound, true);
        return rewardVideo->Show();
    }
    Audio::SetPaused(Audio::Reason::ForeignSound, false);
    // Outside a battle, a request without a loaded advert ends here, with no message and without
    // running the callback.
    if (!IsInBattle()) return;
    // In battle the first vain request notes the time and shows a remark; one more than 1.5
    // seconds later opens a page instead, which takes the callback over. After a request at 10.0,
    // one at 11.0 gets the remark again and keeps the time, and one at 12.0 opens the page. 0
    // means that no time is noted.
    if (fAdsTime_ > 0 && Time::Now() - fAdsTime_ > 1.5)
    {
        fAdsTime_ = 0;
        return PopupManager::Instance().ShowPageNothingAds(std::move(_callBack));
    }
    if (fAdsTime_ == 0) fAdsTime_ = Time::Now();
    PopupManager::Instance().Remark(NoAdvert);
    if (_callBack) _callBack(false);
}

// Answers whoever asked for the advert, then loads the next one in any case. If no callback is
// waiting, nothing is counted or remarked.
Routine KRV_Helper::RewardedDone(bool isEarned)
{
    co_await Seconds(0.1);
    if (const Done asked = std::exchange(RewardAdsCompleted_, {}))
    {
        asked(isEarned);
        if (isEarned) CountReward();
        else if (IsInBattle()) PopupManager::Instance().Remark(NotToTheEnd);
    }
    RequestRewarded();
}

void KRV_Helper::CountReward()
{
    int32_t hadOne = 0, count = 0;
    RegistUtil::Read_Int(PrefDefine::AD_FIRST, hadOne);
    if (hadOne == 0)
    {
        AppsFlyer_EventLog("af_first_ad");
        RegistUtil::Write_Int(PrefDefine::AD_FIRST, 1);
    }
    RegistUtil::Read_Int(PrefDefine::AD_REWARD_COUNT, count);
    count++;
    AppsFlyer_EventLog("af_click_ad_rewards");
    RegistUtil::Write_Int(PrefDefine::AD_REWARD_COUNT, count);
    // The tests are for equality, so each step is told once as the count climbs by one: a stored 4
    // becomes 5 and sends the first, and 6 sends nothing more.
    if (count == 5) AppsFlyer_EventLog("af_ad_bu_light");
    if (count == 10) AppsFlyer_EventLog("af_ad_bu_mid");
    if (count == 30) AppsFlyer_EventLog("af_ad_bu_heavy");
}

// ---- adverts without a reward ----

void KRV_Helper::Add_AdsTestDeviceIDs(const std::string& id)
{
    if (!id.empty()) ListExtensions::TryAdd(AdsTestDeviceIDs, id);
}

// Appends the list as it is, empty ids and repeats included; the overload for a single id drops an
// empty one.
void KRV_Helper::Add_AdsTestDeviceIDs(const std::vector<std::string>& ids)
{
    AdsTestDeviceIDs.insert(AdsTestDeviceIDs.end(), ids.begin(), ids.end());
}

void KRV_Helper::ADMobTestDeivce()
{
    if (mIsAdmobInit) return;
    // Kept in a variable because the pieces that Split gives are views into this text.
    const std::string devices = Settings::Get("advert_test_devices");
    for (const std::string_view id : Split(devices, ',')) Add_AdsTestDeviceIDs(std::string(id));
}

AdRequest KRV_Helper::RequestFor(const std::string& _adsUnitID_AOS, const std::string& _adsUnitID_IOS) const
{
    // Whatever isn't Android gets the iOS unit. The test devices are copied into the request, so
    // later additions reach only later requests.
    const bool isAndroid = Device::Current().phone == Device::Phone::Android;
    return {isAndroid ? _adsUnitID_AOS : _adsUnitID_IOS, AdsTestDeviceIDs, {{"npa", "1"}}}; // npa: not chosen for this player
}

void KRV_Helper::Init_AdMobInterstitialAds(const std::string& _adsUnitID_AOS, const std::string& _adsUnitID_IOS)
{
    // The ids are kept because InterAdNew needs them again each time an advert has been closed.
    InterAdUnitId_AOS = _adsUnitID_AOS;
    InterAdUnitId_IOS = _adsUnitID_IOS;
    InterAdNew();
}

bool KRV_Helper::isViewInterAdsAble() const { return IsPhone() && interstitial && interstitial->IsLoaded(); }

void KRV_Helper::InterAdNew()
{
    interstitial = Advert::New();
    interstitial->closed = [this] { InterAdNew(); };
    AdRequest request = RequestFor(InterAdUnitId_AOS, InterAdUnitId_IOS);
    request.extras.insert(InterAdsMediationExtras.begin(), InterAdsMediationExtras.end());
    interstitial->Load(request);
}

void KRV_Helper::ShowInterAds()
{
    // Doesn't check that the advert has loaded; callers ask isViewInterAdsAble first.
    if (interstitial) interstitial->Show();
}

void KRV_Helper::Init_AdMobBannerAds(
    const std::string& _adsUnitID_AOS, const std::string& _adsUnitID_IOS, Vector2 _adSize, Vector2 _adPosition)
{
    bannerAdUnitId_AOS = _adsUnitID_AOS;
    bannerAdUnitId_IOS = _adsUnitID_IOS;
    RequestBannerAds(_adSize, _adPosition);
}

void KRV_Helper::RequestBannerAds(Vector2 _adSize, Vector2 _adPosition)
{
    if (bannerView) bannerView->Destroy(); // nobody could hide it any more
    banner = Advert::New();
    // The banner's object exists only from here on, so SetVisibleBannerAds does nothing before. It
    // outlives scene changes and stays hidden until asked for.
    banner->loaded = [this, _adSize, _adPosition] {
        LogInfo("BannerView AdLoaded");
        bannerView = new SceneObject("BannerView");
        bannerView->KeepAcrossScenes();
        bannerView->Add<Canvas>();
        bannerView->SetActive(false);
        SceneObject* strip = Templates::Load("Prefabs/4_Platform/PlatformBanner", bannerView.Get());
        if (!strip) return;
        strip->SetSize(_adSize);
        strip->SetWorldPosition({_adPosition.x, _adPosition.y, 0});
    };
    banner->Load(RequestFor(bannerAdUnitId_AOS, bannerAdUnitId_IOS));
}

void KRV_Helper::SetVisibleBannerAds(bool _setActive)
{
    if (bannerView) bannerView->SetActive(_setActive);
}
