// Puts together the properties that the publisher's platform starts with:
//
//     PropertyBuilder(appId, appKey, appSecret).ShareUdid(false).UseAnalytics(true).ToJSON()
//
// A switch that nobody sets, an empty text and the platform code NONE are left out.
#pragma once

#include "base/Json.h"
#include "platform/publisher/Constants.h"

#include <cstdint>
#include <optional>
#include <string>

namespace VelmorPlus
{
// Collects start-up properties through chained setters and turns them into JSON. Each setter
// stores its value through Set and returns the same builder, so a later call replaces an earlier
// one. The type of a field carries the rule for what is told: an optional switch can be unset, a
// text counts as unset while it is empty, and an enum has a value from the start. Build reads the
// fields without changing them, and ToJSON turns its result into text.
class PropertyBuilder
{
public:
    using AndroidWay = Constants::Android::ScreenOrientation;
    using IOSWays = Constants::iOS::SupportedScreenOrientation;

    // Leaves the app id at 0 and key and secret empty. No setter changes these three later, so an
    // app that has them needs the other constructor.
    PropertyBuilder() = default;
    PropertyBuilder(int32_t id, const std::string& key, const std::string& secret) : appId(id), appKey(key), appSecret(secret) {}

    // A call with false still writes the key; it is missing only when there was no call.
    PropertyBuilder& DisplaySdkVersion(bool isOn) { return Set(displaySdkVersion, isOn); }
    PropertyBuilder& RequestTimeout(bool isOn) { return Set(requestTimeout, isOn); }
    PropertyBuilder& RequireAgeVerification(bool isOn) { return Set(requireAgeVerification, isOn); }
    PropertyBuilder& EnableCameraGalleryProfile(bool isOn) { return Set(enableCameraGalleryProfile, isOn); }
    PropertyBuilder& AllowOldPolicy(bool isOn) { return Set(allowOldPolicy, isOn); }
    PropertyBuilder& ShareUdid(bool isOn) { return Set(shareUdid, isOn); }
    PropertyBuilder& IS_DSA(bool isOn) { return Set(use_dsa, isOn); }
    PropertyBuilder& USE_Urlsession(bool isOn) { return Set(use_urlsession, isOn); }
    PropertyBuilder& UseAnalytics(bool isOn) { return Set(useAnalytics, isOn); }
    // Written as the number of the enumerator, so BRASK_QA gives 3.
    PropertyBuilder& TargetServer(Constants::TargetServer server) { return Set(targetServer, server); }
    PropertyBuilder& LogLevel(Constants::LogLevel level) { return Set(logLevel, level); }
    PropertyBuilder& UseRetryUnfinishedPurchaseOnLogin(bool isOn) { return Set(useRetryUnfinishedPurchaseOnLogin, isOn); }
    // An empty text takes back an earlier one, so an empty text can't be told as such.
    PropertyBuilder& ExtraSessionInfo(const std::string& info) { return Set(extraSessionInfo, info); }
    PropertyBuilder& ExternalPlatformSessionId(const std::string& id) { return Set(externalPlatformSessionId, id); }
    // NONE takes the key out of the result again; KAKAO is written, though it is 0.
    PropertyBuilder& ExternalPlatformCode(Constants::PlatformCode code) { return Set(externalPlatformCode, code); }
    PropertyBuilder& ExternalAccessToken(const std::string& token) { return Set(externalAccessToken, token); }
    PropertyBuilder& ExternalNickname(const std::string& name) { return Set(externalNickname, name); }
    PropertyBuilder& ExternalProfileImgUrl(const std::string& address) { return Set(externalProfileImgUrl, address); }
    PropertyBuilder& AndroidMarket(Constants::Android::Market market) { return Set(androidMarket, market); }
    PropertyBuilder& AndroidOnestoreApplicationId(const std::string& id) { return Set(androidOnestoreApplicationId, id); }
    PropertyBuilder& AndroidScreenOrientation(AndroidWay way) { return Set(androidScreenOrientation, way); }
    // Doesn't follow AndroidScreenOrientation: to have PORTRAIT for both, call both.
    PropertyBuilder& AndroidCsboardOrientation(AndroidWay way) { return Set(androidCsboardOrientation, way); }
    PropertyBuilder& AndroidUseImei(bool isOn) { return Set(androidUseImei, isOn); }

    // For other kinds of devices: kept, but this app never tells them.
    PropertyBuilder& IOSUseNewPurchase(bool isOn) { return Set(iosUseNewPurchase, isOn); }
    PropertyBuilder& iOSPurchaseVersion(Constants::iOS::PurchaseVersion version) { return Set(iosPurchaseVersion, version); }
    // Holds one value, so for all ways pass ALL; of four calls with one way each, the last would
    // win.
    PropertyBuilder& iOSScreenOrientation(IOSWays ways) { return Set(iosScreenOrientation, ways); }
    PropertyBuilder& iOSCsboardOrientation(IOSWays ways) { return Set(iosCsboardOrientation, ways); }
    PropertyBuilder& WsaAppVersion(const std::string& version) { return Set(wsaAppVersion, version); }

    Json Build() const; // always in the same order, whatever came first
    std::string ToJSON() const;

private:
    // Assigning to a std::optional also marks it as set, which is what Build looks at.
    template<class Place, class Value> PropertyBuilder& Set(Place& place, const Value& value)
    {
        place = value;
        return *this;
    }

    // A number, where ParamBuilder keeps its app id as a text.
    int32_t appId = 0;
    std::string appKey, appSecret;
    // Each has three states: not set, false and true. With a plain bool, Build couldn't tell a
    // switch that was turned off from one that nobody touched.
    std::optional<bool> displaySdkVersion, requestTimeout, requireAgeVerification, enableCameraGalleryProfile, allowOldPolicy,
        shareUdid, use_dsa, use_urlsession, useAnalytics, useRetryUnfinishedPurchaseOnLogin, androidUseImei, iosUseNewPurchase;
    std::string extraSessionInfo, externalPlatformSessionId, externalAccessToken, externalNickname, externalProfileImgUrl,
        androidOnestoreApplicationId, wsaAppVersion;
    Constants::TargetServer targetServer{};
    Constants::LogLevel logLevel{};
    Constants::PlatformCode externalPlatformCode{};
    // Starts at 0, which is GOOGLEPLAY, and is told even when nobody picks a market.
    Constants::Android::Market androidMarket{};
    // Both start at 0, which is LANDSCAPE, and are told even so.
    AndroidWay androidScreenOrientation{}, androidCsboardOrientation{};
    Constants::iOS::PurchaseVersion iosPurchaseVersion{};
    IOSWays iosScreenOrientation{}, iosCsboardOrientation{};
};
}
