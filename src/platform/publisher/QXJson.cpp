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

std::string VelmorPlus::JSON::Indented(std::string_view json) { return ReadJson(json).dump(4); }

namespace VelmorPlus::Constants
{
const std::string RESPONSE_SUCCESS = ResponseText(ResponseCode::SUCCESS);
const std::string RESPONSE_LOGIC_FAIL = ResponseText(ResponseCode::LOGIC_FAIL);
const std::string RESPONSE_TIMEOUT = ResponseText(ResponseCode::TIMEOUT);
const std::string RESPONSE_HTTP_FAIL = ResponseText(ResponseCode::HTTP_STATUS_FAIL);
const std::string RESPONSE_USER_CANCEL = ResponseText(ResponseCode::USER_CANCEL);
const std::string RESPONSE_PERMISSION_REQUIRED = ResponseText(ResponseCode::PERMISSION_REQUIRED);
}
