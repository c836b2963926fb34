/*
 * Turns the collected properties into JSON for the start of the platform. Switches, texts and
 * enums have different rules for what is left out, so a new property must take the path that fits
 * its type.
 */
#include "platform/publisher/PropertyBuilder.h"

#include "platform/publisher/QXJson.h"

#include <nlohmann/json.hpp>

namespace VelmorPlus
{
Json PropertyBuilder::Build() const
{
    using namespace Constants::Properties;
    // These three are told even when they are 0 or empty.
    Json all = {{APP_ID, appId}, {APP_KEY, appKey}, {APP_SECRET, appSecret}};
    // Asks whether a switch was set, not whether it is on: false is told as false.
    const auto flag = [&](const char* key, std::optional<bool> isOn) {
        if (isOn) all[key] = *isOn;
    };
    const auto text = [&](const char* key, const std::string& value) {
        if (!value.empty()) all[key] = value;
    };
    flag(DISPLAY_SDK_VERSION, displaySdkVersion);
    flag(REQUEST_TIMEOUT, requestTimeout);
    flag(REQUIRE_AGE_VERIFICATION, requireAgeVerification);
    flag(ENABLE_CAMERA_GALLERY_PROFILE, enableCameraGalleryProfile);
    flag(ALLOW_OLD_POLICY, allowOldPolicy);
    flag(SHARE_UDID, shareUdid);
    flag(DSA, use_dsa);
    flag(USE_URLSESSION, use_urlsession);
    flag(USE_ANALYTICS, useAnalytics);
    // Enums go out as numbers, so BRASK_LIVE is written as 4.
    all[TARGET_SERVER] = int(targetServer);
    all[LOG_LEVEL] = int(logLevel);
    flag(USE_RETRY_UNFINISHED_PURCHASE_ONLOGIN, useRetryUnfinishedPurchaseOnLogin);
    text(EXTRA_SESSION_INFO, extraSessionInfo);
    text(EXTERNAL_PLATFORM_SESSION_ID, externalPlatformSessionId);
    // KAKAO is 0, so the test has to be against NONE and not against 0.
    if (externalPlatformCode != Constants::PlatformCode::NONE) all[EXTERNAL_PLATFORM_CODE] = int(externalPlatformCode);
    text(EXTERNAL_ACCESS_TOKEN, externalAccessToken);
    text(EXTERNAL_NICKNAME, externalNickname);
    text(EXTERNAL_PROFILE_IMG_URL, externalProfileImgUrl);
    all[ANDROID_TARGET_MARKET] = int(androidMarket);
    text(ANDROID_ONESTORE_APPLICATION_ID, androidOnestoreApplicationId);
    all[ANDROID_SCREEN_ORIENTATION] = int(androidScreenOrientation);
    all[ANDROID_CSBOARD_ORIENTATION] = int(androidCsboardOrientation);
    flag(ANDROID_USE_IMEI, androidUseImei);
    return all;
}

std::string PropertyBuilder::ToJSON() const { return JSON::ToJson(Build()); }
}
