#include "base/Json.h"

#include <nlohmann/json.hpp>

Json ReadJson(std::string_view text)
{
    Json json = Json::parse(text, nullptr, false);
    return json.is_discarded() ? Json() : json;
}

std::string JsonText(const Json& json) { return json.dump(-1, ' ', true, Json::error_handler_t::replace); }
