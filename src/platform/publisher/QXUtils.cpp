#include "platform/publisher/QXUtils.h"

#include "base/Log.h"

namespace VelmorPlus::QXUtils
{
namespace
{
// Whole names, or their last words: "token" stands for "access_token" too.
constexpr std::string_view secrets[] = {
    "token", "secret", "auth_code", "receipt", "signed_data", "signedData", "passwd", "sessionid", "session_id", "brasktoken"};

// Takes out what stands behind "name": until the text or the value ends. The quotes may themselves stand in a text.
void Hide(std::string& text, std::string_view name)
{
    for (size_t found = text.find(name); found != std::string::npos; found = text.find(name, found + 1))
    {
        const size_t behind = found + name.size();
        const size_t value = text.find_first_not_of("\\\": ", behind);
        if (found == 0 || (text[found - 1] != '"' && text[found - 1] != '_') || value == std::string::npos) continue;
        if (text.find(':', behind) > value) continue; // no name but a value
        text.replace(value, text.find_first_of("\\\",}]", value) - value, "…");
    }
}
}

void Log(const std::string& msg) { WriteLog(LogKind::Info, msg); }
void Log(const std::string& msg1, std::string_view jsonString) { Log(msg1 + "\n" + ArrangeJSON(WithoutSecrets(jsonString))); }
void LogWarning(const std::string& msg) { WriteLog(LogKind::Warning, msg); }
void LogError(const std::string& msg) { WriteLog(LogKind::Error, msg); }

std::string ArrangeJSON(std::string_view jsonStr)
{
    std::string arranged;
    int depth = 0;
    const auto breakLine = [&] {
        arranged += '\n';
        if (depth > 0) arranged.append(size_t(depth) * 3, ' ');
    };
    for (const char letter : jsonStr)
    {
        const bool isOpening = letter == '{' || letter == '[', isClosing = letter == '}' || letter == ']';
        depth += isOpening - isClosing;
        if (isClosing) breakLine();
        arranged += letter;
        if (isOpening || letter == ',') breakLine();
    }
    return arranged;
}

std::string WithoutSecrets(std::string_view text)
{
    std::string shown(text);
    for (const std::string_view name : secrets) Hide(shown, name);
    return shown;
}
}
