/*
 * Keeps preferences as texts and turns them into numbers, bools or enciphered texts on the way.
 * The typed writers end in Write_String and the typed readers start from Read_String, which
 * decides what counts as absent. The enciphered pair adds GEncryptStr on top, whose key is made
 * once from the settings. A value written by one pair must be read by its counterpart, as the
 * plain reader would return the Base64 text.
 */
#include "foundation/storage/RegistUtil.h"

#include "base/Log.h"
#include "base/Text.h"
#include "base/storage/Cipher.h"
#include "base/storage/Preferences.h"
#include "base/storage/Settings.h"

#include <algorithm>

namespace RegistUtil
{
void Save() { Preferences::Save(); }
bool IsKey(std::string_view key) { return !key.empty() && Preferences::Has(key); }
void Delete_Key(std::string_view key) { Preferences::Remove(key); }
void DeleteAll() { Preferences::RemoveAll(); }

void Write_String(std::string_view key, std::string_view text) { Preferences::Set(key, text); }
void Write_Int(std::string_view key, int32_t value) { Write_String(key, std::to_string(value)); }
void Write_Long(std::string_view key, int64_t value) { Write_String(key, std::to_string(value)); }
void Write_Float(std::string_view key, float value) { Write_String(key, ShortestText(value)); }
void Write_Bool(std::string_view key, bool value) { Write_Int(key, value ? 1 : 0); }

bool Read_String(std::string_view key, std::string& text, bool bLog)
{
    const std::optional<std::string> stored = IsKey(key) ? Preferences::Text(key) : std::nullopt;
    // A stored empty text counts as absent, although IsKey may still find its key.
    if (stored && !stored->empty())
    {
        text = *stored;
        return true;
    }
    const char* why = key.empty() ? "RegUtil: Key(null)" : !stored ? "RegUtil: No HasKey({0})" : "RegUtil: Key({0}) Value(null)";
    if (bLog) LogWarning(why, key);
    return false;
}

namespace
{
// The caller's value changes only after the whole text was read as a T. With `bLog` a missing text
// is logged by Read_String, but one that is no number just gives false.
template<class T> bool ReadNumber(std::string_view key, T& value, bool bLog, std::optional<T> (*read)(std::string_view))
{
    std::string text;
    const std::optional<T> number = Read_String(key, text, bLog) ? read(text) : std::nullopt;
    if (number) value = *number;
    return number.has_value();
}
}

bool Read_Int(std::string_view key, int32_t& value, bool bLog) { return ReadNumber(key, value, bLog, ReadInt); }
bool Read_Long(std::string_view key, int64_t& value, bool bLog) { return ReadNumber(key, value, bLog, ReadLong); }
bool Read_Float(std::string_view key, float& value, bool bLog) { return ReadNumber(key, value, bLog, ReadFloat); }

bool Read_Bool(std::string_view key, bool& value, bool bLog)
{
    int32_t number = 0;
    // Goes through the number because Write_Bool stores "1" or "0".
    if (!Read_Int(key, number, bLog)) return false;
    value = number == 1;
    return true;
}

void Write_StringEncrypt(std::string_view key, std::string_view text)
{
    // The empty text is stored as it is, so that reading it back finds no value.
    Write_String(key, text.empty() ? "" : GEncryptStr::Encrypt(text));
}

bool Read_StringDecrypt(std::string_view key, std::string& text, bool bLog)
{
    std::string stored;
    if (Read_String(key, stored, bLog)) stored = GEncryptStr::Decrypt(stored);
    // `stored` is empty when the key is absent and also when deciphering fails; both leave the
    // caller's text alone.
    if (!stored.empty()) text = stored;
    return !stored.empty();
}
}

namespace
{
struct Secret
{
    std::string key, start;
    Secret()
    {
        // `start` first holds all 48 bytes. The key must be copied from the front before those 32
        // are erased, which leaves 16 for the start value.
        start = KeyFromPassword(Settings::Get("preferences_password"), Settings::Get("preferences_salt"), 1000, 48);
        key = start.substr(0, 32);
        start.erase(0, 32);
    }
};

const Secret& TheSecret()
{
    // Built at the first use and kept until the program ends, so both settings must be in place by
    // then, and later changes to them have no effect.
    static const Secret secret;
    return secret;
}
}

std::string GEncryptStr::Encrypt(std::string_view text)
{
    return ToBase64(AesEncipher(ToUtf16(text), TheSecret().key, TheSecret().start).value_or(""));
}

std::string GEncryptStr::Decrypt(std::string_view text)
{
    std::string base64(text);
    // The Base64 alphabet has no space, so this can't alter a text that arrived whole.
    std::replace(base64.begin(), base64.end(), ' ', '+'); // what a web address makes of it
    const std::optional<std::string> bytes = FromBase64(base64);
    return bytes ? FromUtf16(AesDecipher(*bytes, TheSecret().key, TheSecret().start).value_or("")) : "";
}
