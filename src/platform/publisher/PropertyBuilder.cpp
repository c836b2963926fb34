#include "platform/publisher/PropertyBuilder.h"

#include "platform/publisher/QXJson.h"

#include <nlohmann/json.hpp>

namespace VelmorPlus
{
using namespace Constants::Properties;

namespace
{
constexpr std::string_view order[] = {APP_ID, APP_KEY, APP_SECRET, DISPLAY_SDK_VERSION, REQUEST_TIMEOUT, REQUIRE_AGE_VERIFICATION,
    ENABLE_CAMERA_GALLERY_PROFILE, ALLOW_OLD_POLICY, SHARE_UDID, DSA, USE_URLSESSION, USE_ANALYTICS, TARGET_SERVER, LOG_LEVEL,
    USE_RETRY_UNFINISHED_PURCHASE_ONLOGIN, EXTRA_SESSION_INFO, EXTERNAL_PLATFORM_SESSION_ID, EXTERNAL_PLATFORM_CODE,
    EXTERNAL_ACCESS_TOKEN, EXTERNAL_NICKNAME, EXTERNAL_PROFILE_IMG_URL, ANDROID_TARGET_MARKET, ANDROID_ONESTORE_APPLICATION_ID,
    ANDROID_SCREEN_ORIENTATION, ANDROID_CSBOARD_ORIENTATION, ANDROID_USE_IMEI};
}

PropertyBuilder::PropertyBuilder(int32_t appId, const std::string& appKey, const std::string& appSecret)
{
    values_ = {{APP_ID, appId}, {APP_KEY, appKey}, {APP_SECRET, appSecret}};
    for (const std::string_view number : {TARGET_SERVER, LOG_LEVEL, EXTERNAL_PLATFORM_CODE, ANDROID_TARGET_MARKET,
             ANDROID_SCREEN_ORIENTATION, ANDROID_CSBOARD_ORIENTATION})
        values_[number] = 0;
}

PropertyBuilder& PropertyBuilder::ExternalPlatformCode(Constants::PlatformCode code)
{
    if (code != Constants::PlatformCode::NONE) return Set(EXTERNAL_PLATFORM_CODE, int32_t(code));
    values_.erase(EXTERNAL_PLATFORM_CODE);
    return *this;
}

PropertyBuilder& PropertyBuilder::Set(std::string_view key, Value value)
{
    if (value == Value(std::string())) values_.erase(key);
    else values_[key] = std::move(value);
    return *this;
}

Json PropertyBuilder::Build() const
{
    Json properties = Json::object();
    for (const std::string_view key : order)
        if (const auto found = values_.find(key); found != values_.end())
            std::visit([&](const auto& value) { properties[std::string(key)] = value; }, found->second);
    return properties;
}

std::string PropertyBuilder::ToJSON() const { return JSON::ToJson(Build()); }
}
