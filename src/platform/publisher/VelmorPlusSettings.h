// The game's account at the publisher's platform, and how the platform's own screens are to behave. What is secret or differs
// between installations comes from the settings.
#pragma once

#include "platform/publisher/Constants.h"

#include <cstdint>
#include <string>

struct VelmorPlusSettings
{
    struct VelmorPlus
    {
        int32_t appId = 0;
        std::string appKey, appSecret;
    } velmorPlus;

    struct GoogleGame // the games service
    {
        bool support = false;
        std::string appId;
    } googleGame;

    struct Push
    {
        std::string gcmSenderId;
    } push;

    struct FCMPush
    {
        std::string firebaseAppId, firebaseSenderId;
    } fcmpush;

    struct Android
    {
        using Way = ::VelmorPlus::Constants::Android::ScreenOrientation;
        ::VelmorPlus::Constants::Android::Market market{};
        Way screenOrientation{}, csboardOrientation{}; // of all its screens; of the support board
    } android;

    struct iOS
    {
        using Ways = ::VelmorPlus::Constants::iOS::SupportedScreenOrientation;
        using Version = ::VelmorPlus::Constants::iOS::PurchaseVersion;
        Ways screenOrientation = Ways::ALL, csboardOrientation = Ways::ALL;
        Version purchaseVersion = Version::V3;
        bool Analytics = false;
        std::string Description; // tells the player what the statistics are for
    } ios;

    struct WSA
    {
        std::string appVersion;
    } wsa;

    struct Windows
    {
        int32_t browserHeight = 640, browserWidth = 480;
    } windows;

    ::VelmorPlus::Constants::TargetServer targetServer{}; // the start of the platform sets these two
    ::VelmorPlus::Constants::LogLevel logLevel{};

    static VelmorPlusSettings& Instance();
    static bool IsValid();           // otherwise a line in the log says what is missing
    static std::string GetBaseUrl(); // of the target server; "" for none

    // ---- each setting of the instance, and whole groups, to be read or written ----

    static auto& VelmorAppId() { return Instance().velmorPlus.appId; }
    static auto& VelmorAppKey() { return Instance().velmorPlus.appKey; }
    static auto& VelmorAppSecret() { return Instance().velmorPlus.appSecret; }
    static auto& SupportGoogleGame() { return Instance().googleGame.support; }
    static auto& GoogleGameAppId() { return Instance().googleGame.appId; }
    static auto& GcmSenderId() { return Instance().push.gcmSenderId; }
    static auto& FirebaseAppId() { return Instance().fcmpush.firebaseAppId; }
    static auto& FirebaseSenderId() { return Instance().fcmpush.firebaseSenderId; }
    static auto& AndroidMarket() { return Instance().android.market; }
    static auto& AndroidScreenOrientation() { return Instance().android.screenOrientation; }
    static auto& AndroidCSBoardOrientation() { return Instance().android.csboardOrientation; }
    static auto& iOSScreenOrientation() { return Instance().ios.screenOrientation; }
    static auto& iOSCSBoardOrientation() { return Instance().ios.csboardOrientation; }
    static auto& iOSPurchaseVersion() { return Instance().ios.purchaseVersion; }
    static auto& iOSAnalytics() { return Instance().ios.Analytics; }
    static auto& iOSAnalyticsDescription() { return Instance().ios.Description; }
    static auto& WsaAppVersion() { return Instance().wsa.appVersion; }
    static auto& WindowsBrowserHeight() { return Instance().windows.browserHeight; }
    static auto& WindowsBrowserWidth() { return Instance().windows.browserWidth; }
    static auto& TargetServer() { return Instance().targetServer; }
    static auto& LogLevel() { return Instance().logLevel; }

    static auto& VelmorPlusProperty() { return Instance().velmorPlus; }
    static auto& PushProperty() { return Instance().push; }
    static auto& AndroidProperty() { return Instance().android; }
    static auto& iOSProperty() { return Instance().ios; }
    static auto& WSAProperty() { return Instance().wsa; }
    static auto& WindowsProperty() { return Instance().windows; }
};
