// What the game knows of the device it runs on. The program fills it at start; tests set what they need.
#pragma once

#include "base/Enums.h"

#include <string>

enum class SystemLanguage
{
    Chinese = 6,
    English = 10,
    Japanese = 22,
    Korean = 23,
    ChineseSimplified = 40,
    ChineseTraditional = 41,
    Unknown = 42
};
ENUM_NAMES(SystemLanguage, Chinese, English, Japanese, Korean, ChineseSimplified, ChineseTraditional, Unknown)

struct Device
{
    enum class Phone
    {
        Android,
        IPhone,
        None
    }; // None: there are no services of a phone

    std::string id;                // of this installation; ask Id()
    std::string version = "1.0.0"; // of the app
    Phone phone = Phone::Android;  // a desktop counts as one, too
    std::string dataFolder;        // where the user's files go; without one nothing is kept
    std::string contentFolder;     // what was shipped with the app
    SystemLanguage language = SystemLanguage::English;

    static Device& Current();
    const std::string& Id();                                   // made at the first start and kept in the data folder
    static SystemLanguage LanguageOf(std::string_view locale); // "ko_KR.UTF-8"
};
