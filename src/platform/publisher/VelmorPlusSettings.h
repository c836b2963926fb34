// The game's account at the publisher's platform, and how the platform's own screens are to behave. What is secret or differs
// between installations comes from the settings.
#pragma once

#include "platform/publisher/Constants.h"

#include <cstdint>
#include <string>

struct VelmorPlusSettings
{
    struct
    {
        int32_t appId = 0;
        std::string appKey, appSecret;
    } velmorPlus;

    struct
    {
        VelmorPlus::Constants::Android::Market market{};
        VelmorPlus::Constants::Android::ScreenOrientation screenOrientation{},
            csboardOrientation{}; // of all its screens; of the support board
    } android;

    VelmorPlus::Constants::TargetServer targetServer{}; // the start of the platform sets these two
    VelmorPlus::Constants::LogLevel logLevel{};

    static VelmorPlusSettings& Instance();
    bool IsValid() const;           // otherwise a line in the log says what is missing
    std::string GetBaseUrl() const; // of the target server; "" for none
};
