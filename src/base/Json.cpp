/*
 * Measures a text's size, nesting and member counts in one cheap pass before the parser builds
 * anything, and gives null for an oversized text as for a malformed one.
 */
#include "base/Json.h"

#include <nlohmann/json.hpp>

namespace
{
constexpr size_t MostBytes = 16 << 20;
constexpr int MostLevels = 64;    // copying and writing go down by recursion
constexpr int MostMembers = 2000; // of one object: each is searched among those before it

bool IsWithinLimits(std::string_view text)
{
    if (text.size() > MostBytes) return false;
    int members[MostLevels + 1] = {}, level = 0;
    bool isInText = false;
    for (size_t at = 0; at < text.size(); at++)
    {
        const char c = text[at];
        if (c == '"') isInText = !isInText;
        else if (isInText) at += c == '\\';
        else if (c == '[' || c == '{')
        {
            if (++level > MostLevels) return false;
            // Starts the new object at zero; its parent's count waits one level up and resumes
            // after the closing bracket.
            members[level] = 0;
        }
        else if ((c == ']' || c == '}') && --level < 0) return false;
        else if (c == ':' && ++members[level] > MostMembers) return false;
    }
    return true;
}
}

Json ReadJson(std::string_view text)
{
    if (!IsWithinLimits(text)) return {};
    Json json = Json::parse(text, nullptr, false);
    if (json.is_discarded()) return {};
    return json;
}

std::string JsonText(const Json& json) { return json.dump(-1, ' ', true, Json::error_handler_t::replace); }
