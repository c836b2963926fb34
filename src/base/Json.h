// JSON as the game reads and writes it: objects keep the order of their members.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include <string>
#include <string_view>

using Json = nlohmann::ordered_json;

// Null when the text is no JSON, or deeper or larger than any that the game has; nothing is thrown.
Json ReadJson(std::string_view text);

// On one line, without blanks, in plain ASCII. Broken UTF-8 becomes U+FFFD.
std::string JsonText(const Json& json);
