// JSON as the bridge to the publisher's platform writes and reads it, and the ready-made answers of that platform.
#pragma once

#include "base/Json.h"
#include "base/storage/SavedRecord.h"
#include "platform/publisher/Constants.h"

#include <string>
#include <string_view>

namespace VelmorPlus
{
namespace JSON
{
std::string ToJson(const Json& dictionary); // on one line, members in their order
inline std::string ToJson(const Json& dictionary, bool /*prettyPrint*/) { return ToJson(dictionary); } // never indented
template<class Record> std::string ToJson(const Record& record) { return RecordText(record); }
std::string Indented(std::string_view json);
template<class Record> std::string ToJson(const Record& record, bool prettyPrint)
{
    return prettyPrint ? Indented(RecordText(record)) : RecordText(record);
}

Json FromJson(std::string_view json); // null for a text that is none
// Only the fields that the text has.
template<class Record> void FromJsonOverwrite(std::string_view json, Record& target) { LoadRecord(ReadJson(json), target); }
template<class Record> Record FromJson(std::string_view json)
{
    Record made;
    FromJsonOverwrite(json, made);
    return made;
}
}

namespace Constants
{
std::string ResponseText(ResponseCode code); // {"response_code":500,"result_msg":"USER_CANCEL"}
extern const std::string RESPONSE_SUCCESS, RESPONSE_LOGIC_FAIL, RESPONSE_TIMEOUT, RESPONSE_HTTP_FAIL, RESPONSE_USER_CANCEL,
    RESPONSE_PERMISSION_REQUIRED;
}
}
