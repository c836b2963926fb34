/*
 * Fills in the one Device on first use from a setting and the locale variables, and makes the
 * installation's id when first asked for it. Id reads `dataFolder`, so that must be set before the
 * first call, or the new id lasts only as long as the object.
 */
#include "base/Device.h"

#include "base/Text.h"
#include "base/storage/Cipher.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"

#include <cstdlib>

SystemLanguage Device::LanguageOf(std::string_view locale)
{
    // Tried from the top, so zh must stay last: before zh_TW it would claim that locale as plain
    // Chinese.
    static constexpr struct
    {
        std::string_view start;
        SystemLanguage language;
    } known[] = {{"ko", SystemLanguage::Korean}, {"en", SystemLanguage::English}, {"ja", SystemLanguage::Japanese},
        {"zh_TW", SystemLanguage::ChineseTraditional}, {"zh_HK", SystemLanguage::ChineseTraditional},
        {"zh_CN", SystemLanguage::ChineseSimplified}, {"zh_SG", SystemLanguage::ChineseSimplified},
        {"zh", SystemLanguage::Chinese}};
    for (const auto& [start, language] : known)
        if (locale.starts_with(start)) return language;
    return SystemLanguage::Unknown;
}

Device& Device::Current()
{
    static Device device = [] {
        Device made;
        const std::string phone = Settings::Get("platform");
        if (phone == "iphone") made.phone = Phone::IPhone;
        if (phone == "other") made.phone = Phone::None;
        for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        {
            const char* locale = std::getenv(name);
            // The first variable that is set and not empty decides, even if its language is
            // Unknown.
            if (!locale || !*locale) continue;
            made.language = LanguageOf(locale);
            break;
        }
        return made;
    }();
    return device;
}

const std::string& Device::Id()
{
    if (!id.empty()) return id;
    const std::string path = dataFolder + "/device";
    if (!dataFolder.empty()) id = Trim(ReadWholeFile(path).value_or(""));
    if (!id.empty()) return id;
    id = ToHex(RandomBytes(16));
    if (!dataFolder.empty()) ReplaceFile(path, id + "\n");
    return id;
}
