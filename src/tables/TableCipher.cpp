#include "tables/TableCipher.h"

#include "base/Json.h"
#include "base/Text.h"
#include "base/storage/Cipher.h"

#include <nlohmann/json.hpp>

namespace
{
constexpr size_t StartLength = 16;

std::string KeyOf(std::string_view fileName, std::string_view version, std::string_view secret)
{
    return ToHex(Md5(std::string(secret) + std::string(fileName) + std::string(version)));
}

// What a wrong key or a damaged byte makes of sixteen characters has broken or control characters, but for one case in 200,000.
// Looking for them takes far less time than reading the JSON.
bool IsText(std::string_view bytes)
{
    for (size_t at = 0; at < bytes.size();)
    {
        const char32_t sign = NextCodePoint(bytes, at);
        if (sign == 0xFFFD || (sign < ' ' && sign != '\n' && sign != '\r' && sign != '\t')) return false;
    }
    return true;
}

// Damage to the start value only exchanges some of the first sixteen characters, so the first row is enough.
bool BeginsAsJson(std::string_view text)
{
    const std::string first(text.substr(0, text.find("},"))); // ends too early when the row has such a text
    return Json::accept(first + "}]") || Json::accept(text);
}
}

std::string EncipherTable(std::string_view json, std::string_view fileName, int version, std::string_view secret)
{
    return EncipherTable(json, fileName, version, secret, ToHex(RandomBytes(StartLength / 2)));
}

std::string EncipherTable(
    std::string_view json, std::string_view fileName, int version, std::string_view secret, std::string_view start)
{
    const std::string number = std::to_string(version);
    return number + "&" + std::string(start) + ToBase64(AesEncipher(json, KeyOf(fileName, number, secret), start).value_or(""));
}

std::string_view TableVersion(std::string_view enciphered)
{
    const size_t end = enciphered.find('&');
    return end == std::string_view::npos ? std::string_view{} : enciphered.substr(0, end);
}

std::optional<std::string> DecipherTable(std::string_view enciphered, std::string_view fileName, std::string_view secret)
{
    const std::string_view version = TableVersion(enciphered);
    const std::string_view rest = enciphered.substr(version.empty() ? 0 : version.size() + 1);
    if (rest.size() < StartLength) return std::nullopt;
    const std::optional<std::string> body = FromBase64(rest.substr(StartLength));
    if (!body) return std::nullopt;
    std::optional<std::string> json = AesDecipher(*body, KeyOf(fileName, version, secret), rest.substr(0, StartLength));
    if (!json || !IsText(*json) || !BeginsAsJson(*json)) return std::nullopt;

    // A line break that was escaped twice on its way into the table.
    for (size_t at = json->find("\\\\n"); at != std::string::npos; at = json->find("\\\\n", at + 2)) json->erase(at, 1);
    return json;
}
