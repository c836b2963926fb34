#include "platform/publisher/VelmorPlusSettings.h"

#include "base/Text.h"
#include "base/storage/Settings.h"
#include "platform/publisher/QXUtils.h"

using Server = VelmorPlus::Constants::TargetServer;
using VelmorPlus::Constants::Android::ScreenOrientation;

VelmorPlusSettings& VelmorPlusSettings::Instance()
{
    static VelmorPlusSettings settings = [] {
        VelmorPlusSettings made;
        made.velmorPlus.appId = ReadInt(Settings::Get("publisher_app_id")).value_or(0);
        made.velmorPlus.appKey = Settings::Get("publisher_app_key");
        made.velmorPlus.appSecret = Settings::Get("publisher_app_secret");
        made.android.screenOrientation = made.android.csboardOrientation = ScreenOrientation::PORTRAIT;
        return made;
    }();
    return settings;
}

bool VelmorPlusSettings::IsValid() const
{
    const char* missing = velmorPlus.appId < 1 ? "ID"
        : velmorPlus.appKey.empty()            ? "Key"
        : velmorPlus.appSecret.empty()         ? "Secret"
                                               : nullptr;
    if (missing) VelmorPlus::QXUtils::LogError(Format("You didn't specify a VelmorPlus App {0}.", missing));
    return !missing;
}

std::string VelmorPlusSettings::GetBaseUrl() const
{
    if (targetServer == Server::BRASK_LIVE) return Settings::Get("publisher_url");
    return targetServer == Server::BRASK_QA ? Settings::Get("publisher_test_url") : "";
}
