/*
 * Writes the platform's log lines and takes secrets out of text before it is logged or shown.
 * WithoutSecrets and Hide call each other: the first parses a text that names a secret, the second
 * walks the parsed tree and sends each string back through the first. ArrangeJSON only lays a text
 * out.
 */
#include "platform/publisher/QXUtils.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace VelmorPlus::QXUtils
{
namespace
{
// Wherever they stand in a name: "accessToken", "receipt_data".
constexpr std::string_view secrets[] = {"token", "secret", "auth_code", "authcode", "receipt", "signed_data", "signeddata",
    "passwd", "password", "sessionid", "session_id"};

// The result is an offset behind the name, for use in the original text, so ToLower must not
// change its length. "receipt_data" gives 7.
size_t BehindSecretName(std::string_view text) // npos: none is named
{
    const std::string lower = ToLower(text);
    size_t first = std::string::npos;
    // Each name's first place is enough, as the smallest end wins.
    for (const std::string_view name : secrets)
        if (const size_t at = lower.find(name); at != std::string::npos) first = std::min(first, at + name.size());
    return first;
}

void Hide(Json& json)
{
    if (json.is_string()) json = WithoutSecrets(json.get_ref<const std::string&>()); // it may hold JSON itself, or an address
    const bool isNamed = json.is_object();
    if (!json.is_structured()) return;
    for (const auto& member : json.items())
    {
        // Whatever stands under a secret name goes as a whole, be it a number or a subtree. Array
        // elements have only their index as key, so they are always searched instead.
        if (isNamed && BehindSecretName(member.key()) != std::string::npos) member.value() = "…";
        else Hide(member.value());
    }
}
}

void Log(const std::string& msg) { WriteLog(LogKind::Info, msg); }
// The layout comes last, because dump() in WithoutSecrets would drop the line breaks again.
void Log(const std::string& msg1, std::string_view jsonString) { Log(msg1 + "\n" + ArrangeJSON(WithoutSecrets(jsonString))); }
void LogWarning(const std::string& msg) { WriteLog(LogKind::Warning, msg); }
void LogError(const std::string& msg) { WriteLog(LogKind::Error, msg); }

std::string ArrangeJSON(std::string_view jsonStr)
{
    std::string arranged;
    int depth = 0;
    const auto breakLine = [&] {
        arranged += '\n';
        // A text with too many closing brackets makes the depth negative, which would become a
        // huge count as size_t.
        if (depth > 0) arranged.append(size_t(depth) * 3, ' ');
    };
    for (const char letter : jsonStr)
    {
        const bool isOpening = letter == '{' || letter == '[', isClosing = letter == '}' || letter == ']';
        // The depth changes before the break, so a closing bracket lines up with the line that
        // opened it: {"a":1} puts "a" behind three spaces and } behind none.
        depth += isOpening - isClosing;
        if (isClosing) breakLine();
        arranged += letter;
        if (isOpening || letter == ',') breakLine();
    }
    return arranged;
}

std::string WithoutSecrets(std::string_view text)
{
    const size_t secret = BehindSecretName(text);
    if (secret == std::string::npos) return std::string(text);
    Json json = ReadJson(text);
    // Plain text is cut behind the name: "token=abc" becomes "token…", while "bad token" ends
    // there anyway and stays as it is.
    if (!json.is_structured()) return std::string(text.substr(0, secret)) + (secret < text.size() ? "…" : "");
    Hide(json);
    // With `replace`, invalid UTF-8 becomes a replacement character; the default handler would
    // throw in the middle of logging.
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}
}
