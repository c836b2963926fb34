#include "platform/publisher/QXJson.h"

#include <nlohmann/json.hpp>

std::string VelmorPlus::JSON::ToJson(const Json& dictionary) { return JsonText(dictionary); }
Json VelmorPlus::JSON::FromJson(std::string_view json) { return ReadJson(json); }

std::string VelmorPlus::Constants::ResponseText(ResponseCode code)
{
    Json reply{{"response_code", int(code)}};
    if (code != ResponseCode::SUCCESS) reply["result_msg"] = NameOf(code);
    return JsonText(reply);
}
