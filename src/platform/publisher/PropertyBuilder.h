// Puts together the properties that the publisher's platform starts with:
//
//     PropertyBuilder(appId, appKey, appSecret).ShareUdid(false).UseAnalytics(true).ToJSON()
//
// What nobody sets, and what is set to an empty text, is left out.
#pragma once

#include "base/Json.h"
#include "platform/publisher/Constants.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace VelmorPlus
{
class PropertyBuilder
{
public:
    explicit PropertyBuilder(int32_t appId = 0, const std::string& appKey = "", const std::string& appSecret = "");

    PropertyBuilder& DisplaySdkVersion(bool isOn) { return Set(Constants::Properties::DISPLAY_SDK_VERSION, isOn); }
    PropertyBuilder& RequestTimeout(bool isOn) { return Set(Constants::Properties::REQUEST_TIMEOUT, isOn); }
    PropertyBuilder& RequireAgeVerification(bool isOn) { return Set(Constants::Properties::REQUIRE_AGE_VERIFICATION, isOn); }
    PropertyBuilder& EnableCameraGalleryProfile(bool isOn)
    {
        return Set(Constants::Properties::ENABLE_CAMERA_GALLERY_PROFILE, isOn);
    }
    PropertyBuilder& AllowOldPolicy(bool isOn) { return Set(Constants::Properties::ALLOW_OLD_POLICY, isOn); }
    PropertyBuilder& ShareUdid(bool isOn) { return Set(Constants::Properties::SHARE_UDID, isOn); }
    PropertyBuilder& IS_DSA(bool isOn) { return Set(Constants::Properties::DSA, isOn); }
    PropertyBuilder& USE_Urlsession(bool isOn) { return Set(Constants::Properties::USE_URLSESSION, isOn); }
    PropertyBuilder& UseAnalytics(bool isOn) { return Set(Constants::Properties::USE_ANALYTICS, isOn); }
    PropertyBuilder& TargetServer(Constants::TargetServer server)
    {
        return Set(Constants::Properties::TARGET_SERVER, int32_t(server));
    }
    PropertyBuilder& LogLevel(Constants::LogLevel level) { return Set(Constants::Properties::LOG_LEVEL, int32_t(level)); }
    PropertyBuilder& UseRetryUnfinishedPurchaseOnLogin(bool isOn)
    {
        return Set(Constants::Properties::USE_RETRY_UNFINISHED_PURCHASE_ONLOGIN, isOn);
    }
    PropertyBuilder& ExtraSessionInfo(const std::string& info) { return Set(Constants::Properties::EXTRA_SESSION_INFO, info); }
    PropertyBuilder& ExternalPlatformSessionId(const std::string& id)
    {
        return Set(Constants::Properties::EXTERNAL_PLATFORM_SESSION_ID, id);
    }
    PropertyBuilder& ExternalPlatformCode(Constants::PlatformCode code); // NONE leaves it out
    PropertyBuilder& ExternalAccessToken(const std::string& token)
    {
        return Set(Constants::Properties::EXTERNAL_ACCESS_TOKEN, token);
    }
    PropertyBuilder& ExternalNickname(const std::string& name) { return Set(Constants::Properties::EXTERNAL_NICKNAME, name); }
    PropertyBuilder& ExternalProfileImgUrl(const std::string& address)
    {
        return Set(Constants::Properties::EXTERNAL_PROFILE_IMG_URL, address);
    }
    PropertyBuilder& AndroidMarket(Constants::Android::Market market)
    {
        return Set(Constants::Properties::ANDROID_TARGET_MARKET, int32_t(market));
    }
    PropertyBuilder& AndroidOnestoreApplicationId(const std::string& id)
    {
        return Set(Constants::Properties::ANDROID_ONESTORE_APPLICATION_ID, id);
    }
    PropertyBuilder& AndroidScreenOrientation(Constants::Android::ScreenOrientation way)
    {
        return Set(Constants::Properties::ANDROID_SCREEN_ORIENTATION, int32_t(way));
    }
    PropertyBuilder& AndroidCsboardOrientation(Constants::Android::ScreenOrientation way)
    {
        return Set(Constants::Properties::ANDROID_CSBOARD_ORIENTATION, int32_t(way));
    }
    PropertyBuilder& AndroidUseImei(bool isOn) { return Set(Constants::Properties::ANDROID_USE_IMEI, isOn); }

    // For other kinds of devices: kept, but this app never tells them.
    PropertyBuilder& IOSUseNewPurchase(bool isOn) { return Set(Constants::Properties::IOS_USE_NEW_PURCHASE, isOn); }
    PropertyBuilder& iOSPurchaseVersion(Constants::iOS::PurchaseVersion version)
    {
        return Set(Constants::Properties::IOS_IN_APP_PURCHASE_VERSION, int32_t(version));
    }
    PropertyBuilder& iOSScreenOrientation(Constants::iOS::SupportedScreenOrientation ways)
    {
        return Set(Constants::Properties::IOS_SUPPORTED_ORIENTATIONS, int32_t(ways));
    }
    PropertyBuilder& iOSCsboardOrientation(Constants::iOS::SupportedScreenOrientation ways)
    {
        return Set(Constants::Properties::IOS_CSBOARD_ORIENTATION, int32_t(ways));
    }
    PropertyBuilder& WsaAppVersion(const std::string& version)
    {
        return Set(Constants::Properties::WINDOWS_STORE_APP_VERSION, version);
    }

    Json Build() const; // always in the same order, whatever came first
    std::string ToJSON() const;

private:
    using Value = std::variant<bool, int32_t, std::string>;
    PropertyBuilder& Set(std::string_view key, Value value);

    std::map<std::string_view, Value> values_;
};
}
