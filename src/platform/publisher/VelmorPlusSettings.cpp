/*
 * Keeps one settings object for the whole program, filled from the stored settings at its first
 * use. The accessors give references into it, so what one caller writes the next one reads, and
 * the check and the address below go through them too.
 */
#include "platform/publisher/VelmorPlusSettings.h"

#include "base/Text.h"
#include "base/storage/Settings.h"
#include "platform/publisher/QXUtils.h"

using Server = VelmorPlus::Constants::TargetServer;
using VelmorPlus::Constants::Android::ScreenOrientation;

VelmorPlusSettings& VelmorPlusSettings::Instance()
{
    static VelmorPlusSettings settings = [] {
        // Fill `made` directly: an accessor would call Instance() again while its static is still
        // being built.
        VelmorPlusSettings made;
        // A missing or unreadable number becomes 0, which IsValid refuses.
        made.velmorPlus.appId = ReadInt(Settings::Get("publisher_app_id")).value_or(0);
        made.velmorPlus.appKey = Settings::Get("publisher_app_key");
        made.velmorPlus.appSecret = Settings::Get("publisher_app_secret");
        made.android.screenOrientation = made.android.csboardOrientation = ScreenOrientation::PORTRAIT;
        return made;
    }();
    return settings;
}

bool VelmorPlusSettings::IsValid()
{
    // The leading :: is needed, as VelmorPlus alone names the nested struct here.
    const auto lacks = [](const char* what) {
        ::VelmorPlus::QXUtils::LogError(Format("You didn't specify a VelmorPlus App {0}.", what));
        return false;
    };
    // Only the first gap is logged.
    if (VelmorAppId() < 1) return lacks("ID");
    if (VelmorAppKey().empty()) return lacks("Key");
    if (VelmorAppSecret().empty()) return lacks("Secret");
    return true;
}

std::string VelmorPlusSettings::GetBaseUrl()
{
    if (TargetServer() == Server::BRASK_LIVE) return Settings::Get("publisher_url");
    return TargetServer() == Server::BRASK_QA ? Settings::Get("publisher_test_url") : "";
}
