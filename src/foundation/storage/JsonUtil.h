// Fills records from JSON and writes records as JSON, field by field: a key is a field's name, letter for letter. The game
// fills replies and writes requests with it; the local server reads those requests and writes those replies.
//
// Records within a record are filled or written when their types are named, outermost first:
//
//     JsonUtil::Parse<recv_game_start, assets, stages, casset>(json, reply);
//
// A record can then hold records of the types that stand behind its own. Who knows a record by its field list alone, as the
// game and its server do, passes `anyType`, and all that is in it is filled or written.
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"
#include "base/Json.h"

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

template<class T>
concept JsonRecord = requires(T& record, FieldList& list)
{
    record.ListFields(list);
};

namespace JsonUtil
{
using Types = std::span<const FieldType* const>;
template<class... T> inline constexpr std::array<const FieldType*, sizeof...(T)> types{&fieldType<T>...};
inline constexpr std::array<const FieldType*, 1> anyType{nullptr};

// ---- reading ----

// What is absent or null leaves its field as it was, and so does a value that doesn't fit, with one line in the log. A
// record within the record is always a new one. Texts, whole numbers, floats, bools, dates, records and lists are filled; with
// `anyType` also doubles and enumerations.
void Fill(const Json& dic, void* record, const FieldList& fields, Types nested);
void Fill(const std::string& text, void* record, const FieldList& fields, Types nested);

template<JsonRecord T, class... Nested, class Source> bool Parse(const Source& json, T& t) // JSON or its text
{
    Fill(json, &t, FieldsOf<T>(), types<Nested...>);
    return true; // each field stands for itself
}
template<JsonRecord T, class Ts, class S1> bool ParseTS(const Json& dic, T& t) { return Parse<T, Ts, S1>(dic, t); }

// Stores a value in a bool, a number, an enumeration or a std::string, as its kind says. Fractions become the nearest whole
// number, halves the even one. False when the value doesn't fit; `to` then stays.
bool Convert(const Json& value, FieldType::Kind kind, void* to);

// The same, with std::invalid_argument when a value doesn't fit: one value, the value of a key, the pieces of a text
// between any of the characters `split`. For the types above, without bool in lists.
template<class T> T Parse(const Json& str);
template<class T> T Parse(const Json& dic, std::string_view key);
template<class T> std::vector<T> ParseList(std::string_view str, std::string_view split);

// "2021-03-04 05:06:07 (UTC+9)"; what stands in brackets is a remark. False, and the unset date, for anything else.
bool Parse(std::string_view str, DateTime& date);

const Json* ParseDic(const Json& obj); // null unless it is an object
const Json* ParseLst(const Json& obj); // null unless it is an array

// ---- writing ----

// A request: its texts, and those of the records whose types are named. An absent text is null. std::invalid_argument when
// `dicjson` has a member of that name already.
void WriteTexts(Json& dicjson, const void* record, const FieldList& fields, Types nested);
void WriteTexts(std::string& json, const void* record, const FieldList& fields, Types nested);

template<JsonRecord T, class... Nested, class Target> void MakeJson(const T& req, Target& json) // JSON or its text
{
    WriteTexts(json, &req, FieldsOf<T>(), types<Nested...>);
}

// A reply: every field, however deep, and every value as a text, but for int32_t (a rank's best stage). Empty lists and absent
// records are left out.
Json MakeReply(const void* record, const FieldList& fields);
template<JsonRecord T> auto MakeReply(const T& reply) { return MakeReply(&reply, FieldsOf<T>()); }
}
