/*
 * Moves values between JSON and records that are described by field lists, without code of its own
 * for each record type. Fill finds the member for each field and hands it to Store, which passes
 * single values to Convert and comes back to Fill for records within. WriteTexts and MakeReply
 * walk the field lists the other way, the first for texts alone, the second for nearly all kinds.
 * Fields travel as void pointers, so the kind of a field must match its real C++ type. The span of
 * named types decides which inner records are touched.
 */
#include "foundation/storage/JsonUtil.h"

#include "base/Text.h"
#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace JsonUtil
{
// ---- single values ----

namespace
{
// Null, objects and arrays are refused and leave `to` alone. Whole numbers come out as their plain
// digits, while numbers with a fraction go through ShortestText.
bool ToText(const Json& value, std::string& to)
{
    if (value.is_string()) to = value.get_ref<const std::string&>();
    else if (value.is_boolean()) to = value.get<bool>() ? "True" : "False";
    else if (value.is_number_float()) to = ShortestText(value.get<double>());
    else if (value.is_number()) to = value.dump();
    else return false;
    return true;
}

bool ToBool(const Json& value, bool& to)
{
    if (value.is_string())
    {
        const std::string_view text = Trim(value.get_ref<const std::string&>());
        // Only the two words count in a text, so "1" is refused although the number 1 is true.
        if (!EqualsIgnoringCase(text, "true") && !EqualsIgnoringCase(text, "false")) return false;
        to = EqualsIgnoringCase(text, "true");
    }
    else if (value.is_boolean()) to = value.get<bool>();
    else if (value.is_number()) to = value.get<double>() != 0;
    else return false;
    return true;
}

template<class T> bool ToWhole(const Json& value, T& to)
{
    // The value first goes into 64 bits, whatever T is, so that one range check at the end serves
    // both int32_t and int64_t. A text must be readable by ReadLong; only JSON floats are rounded.
    std::optional<int64_t> whole;
    if (value.is_string()) whole = ReadLong(value.get_ref<const std::string&>());
    else if (value.is_boolean()) whole = value.get<bool>();
    else if (value.is_number_float() && std::abs(value.get<double>()) < 0x1p63) whole = RoundToEven(value.get<double>());
    else if (value.is_number_integer() && !(value.is_number_unsigned() && value.get<uint64_t>() > INT64_MAX))
        whole = value.get<int64_t>();
    // The way to T and back shows whether the value fits: 3000000000 becomes -1294967296 as
    // int32_t, which differs, so it is refused instead of being stored wrongly.
    if (!whole || *whole != T(*whole)) return false;
    to = T(*whole);
    return true;
}

template<class T> bool ToFraction(const Json& value, std::optional<T> (*read)(std::string_view), T& to)
{
    std::optional<T> number;
    if (value.is_string()) number = read(value.get_ref<const std::string&>());
    else if (value.is_boolean()) number = value.get<bool>();
    else if (value.is_number()) number = value.get<T>();
    // Infinity and NaN count as not fitting, whether they come from a text or a number.
    if (!number || !std::isfinite(*number)) return false;
    to = *number;
    return true;
}
}

bool Convert(const Json& value, FieldType::Kind kind, void* to)
{
    // An enumeration is written through an int32_t pointer, so its field must be 32 bits wide.
    // Dates, records and lists end in the default; Store deals with them before it gets here.
    switch (kind)
    {
    case FieldType::Text: return ToText(value, *static_cast<std::string*>(to));
    case FieldType::NullText:
        // The text is read into a local first, so an optional that held something keeps it when
        // the value doesn't fit.
        if (std::string text; ToText(value, text)) *static_cast<std::optional<std::string>*>(to) = std::move(text);
        else return false;
        return true;
    case FieldType::Bool: return ToBool(value, *static_cast<bool*>(to));
    case FieldType::Int:
    case FieldType::Enum: return ToWhole(value, *static_cast<int32_t*>(to));
    case FieldType::Long: return ToWhole(value, *static_cast<int64_t*>(to));
    case FieldType::Float: return ToFraction(value, ReadFloat, *static_cast<float*>(to));
    case FieldType::Double: return ToFraction(value, ReadDouble, *static_cast<double*>(to));
    default: return false;
    }
}

template<class T> T Parse(const Json& str)
{
    T value{};
    // The kind is taken from T itself, so the pointer handed to Convert matches the type that it
    // writes.
    if (!Convert(str, fieldType<T>.kind, &value)) throw std::invalid_argument("this value doesn't fit: " + JsonText(str));
    return value;
}

template<class T> T Parse(const Json& dic, std::string_view key)
{
    // For JSON that is no object, find gives end() as well, so that is reported as a missing
    // member. A member that is null is found and then refused as not fitting.
    const auto found = dic.find(std::string(key));
    if (found == dic.end()) throw std::invalid_argument("no member " + std::string(key));
    return Parse<T>(*found);
}

template<class T> std::vector<T> ParseList(std::string_view str, std::string_view split)
{
    std::vector<T> list;
    while (true)
    {
        // Each character of `split` cuts by itself: "1, 2" split by ", " gives "1", "" and "2".
        // The empty text still has one piece, so a list of texts made from it holds one empty
        // text.
        const size_t end = str.find_first_of(split);
        list.push_back(Parse<T>(Json(std::string(str.substr(0, end)))));
        if (end == std::string_view::npos) return list;
        str.remove_prefix(end + 1);
    }
}

// The templates are defined in this file and not in the header, so other files can link only with
// the types instantiated here. A new type needs its line below.
#define VALUE_TYPE(T)                                                                                                            \
    template T Parse<T>(const Json&);                                                                                            \
    template T Parse<T>(const Json&, std::string_view);
#define LISTED_TYPE(T) VALUE_TYPE(T) template std::vector<T> ParseList<T>(std::string_view, std::string_view);
VALUE_TYPE(bool)
LISTED_TYPE(int32_t)
LISTED_TYPE(int64_t)
LISTED_TYPE(float)
LISTED_TYPE(std::string)

bool Parse(std::string_view str, DateTime& date)
{
    // The date is overwritten even on failure. Store therefore reads into a local and copies it
    // only on success, to keep the field's old date.
    const std::optional<DateTime> read = ToStringExtensions::ReadRemarkedDate(str, "yyyy-MM-dd HH:mm:ss");
    date = read.value_or(DateTime{});
    return read.has_value();
}

// Both return a pointer to the argument itself, valid only as long as that JSON lives.
const Json* ParseDic(const Json& obj) { return obj.is_object() ? &obj : nullptr; }
const Json* ParseLst(const Json& obj) { return obj.is_array() ? &obj : nullptr; }

// ---- records ----

namespace
{
// The types that may stand in a record of this type; nothing when it isn't named itself.
std::optional<Types> TypesWithin(Types nested, const FieldType* type)
{
    for (size_t i = 0; i < nested.size(); i++)
    {
        // A null entry stands for any type and is handed on whole, so it holds at every depth.
        if (!nested[i]) return nested; // any
        // Types are matched by address, and those up to the match drop out: of assets, stages,
        // casset, a stages record gets casset alone. The last type gets an empty span, which
        // differs from nothing: it is filled itself, but no record inside it.
        if (nested[i] == type) return nested.subspan(i + 1);
    }
    return std::nullopt;
}

// Members mostly come in the order of the fields, so the search goes on where the last one ended.
const Json* FindMember(const Json& dic, std::string_view name, size_t& next)
{
    const auto& members = dic.get_ref<const Json::object_t&>();
    for (size_t i = 0; i < members.size(); i++)
    {
        // With three members and `next` at 2, the places tried are 2, 0 and 1. A hit on the last
        // member leaves `next` equal to the size, and the remainder brings it back to 0. A name
        // that isn't found leaves `next` as it was.
        const size_t place = (next + i) % members.size();
        const auto& [key, value] = *(members.begin() + long(place));
        if (key != name) continue;
        next = place + 1;
        return &value;
    }
    return nullptr;
}

// One item that doesn't fit leaves the whole list as it was.
template<class T> bool StoreValues(const Json& value, const FieldType& list, void* to)
{
    // Everything is collected here before the field is touched. Parse throws at the first item
    // that doesn't fit, and Fill catches it while the old list is still whole.
    std::vector<T> read;
    if (value.is_string()) read = ParseList<T>(value.get_ref<const std::string&>(), ",");
    else if (!value.is_array()) return false;
    // A text was split into `read` already, so the loop then runs over an empty array.
    for (const Json& item : value.is_array() ? value : Json::array())
    {
        if (std::is_same_v<T, std::string> && !item.is_string()) read.emplace_back(); // what is no text leaves a gap
        else read.push_back(Parse<T>(item));
    }
    list.resize(to, read.size());
    // Takes the length the target really has. For an array of four, two values are padded with two
    // zeros or empty texts, and of six values the last two are dropped.
    read.resize(list.count(to)); // an array keeps its length
    for (size_t i = 0; i < read.size(); i++) *static_cast<T*>(list.at(to, i)) = std::move(read[i]);
    return true;
}

bool StoreRecords(const Json& value, const FieldType& list, void* to, Types nested)
{
    const std::optional<Types> within = TypesWithin(nested, list.item);
    // True means handled, not stored: a type left out on purpose must not cause a warning in Fill.
    if (!within) return true; // nobody named it
    const bool isOne = list.kind == FieldType::Maybe;
    if (!isOne && !value.is_array()) return false;
    // For a Maybe the value is itself the record, so room for one is made; a list takes the length
    // of the JSON array.
    list.resize(to, isOne ? 1 : value.size());
    for (size_t i = 0; i < list.count(to); i++) // an array may be longer than what came
    {
        // Old contents go first, since Fill skips absent members and would let them show through.
        // Places beyond the end of the JSON array stay in this reset state.
        list.item->reset(list.at(to, i));
        if (isOne || i < value.size()) Fill(isOne ? value : value[i], list.at(to, i), list.item->fields(), *within);
    }
    return true;
}

// False, or std::invalid_argument, when the value doesn't fit. Types that nobody fills are passed over.
bool Store(const Json& value, const FieldType& type, void* to, Types nested)
{
    // Only a null at the front means any type; an empty span names none.
    const bool isAny = !nested.empty() && !nested.front();
    switch (type.kind)
    {
    case FieldType::Double:
    // Without anyType these kinds count as handled, so they are passed over without a warning.
    case FieldType::Enum: return !isAny || Convert(value, type.kind, to);
    case FieldType::Reference:
    case FieldType::Other: return true;
    case FieldType::Date:
        if (!value.is_string()) return false;
        if (DateTime date; Parse(value.get_ref<const std::string&>(), date)) *static_cast<DateTime*>(to) = date;
        return true;
    case FieldType::Record:
        if (const std::optional<Types> within = TypesWithin(nested, &type))
        {
            // Reset before filling, so that a member absent from the JSON doesn't keep its value
            // from an earlier reply.
            type.reset(to);
            Fill(value, to, type.fields(), *within);
        }
        return true;
    case FieldType::Maybe: return StoreRecords(value, type, to, nested);
    case FieldType::List:
        switch (type.item->kind)
        {
        case FieldType::Record: return StoreRecords(value, type, to, nested);
        case FieldType::Int: return StoreValues<int32_t>(value, type, to);
        case FieldType::Long: return StoreValues<int64_t>(value, type, to);
        case FieldType::Float: return StoreValues<float>(value, type, to);
        case FieldType::Text: return StoreValues<std::string>(value, type, to);
        // Lists of other kinds are passed over when types are named, but reported through Fill
        // under anyType.
        default: return !isAny;
        }
    default: return Convert(value, type.kind, to);
    }
}

std::string Tag(size_t nested) // "Parse<T, Ts1, Ts2>" for two
{
    std::string tag = "Parse<T";
    // A single type gets no number, "Parse<T, Ts>", and anyType reads the same because it is a
    // span of one.
    for (size_t i = 1; i <= nested; i++) tag += ", Ts" + (nested == 1 ? "" : std::to_string(i));
    return tag + ">";
}
}

void Fill(const Json& dic, void* record, const FieldList& fields, Types nested)
{
    size_t next = 0;
    for (const Field& field : fields)
    {
        // When `dic` is no object, `value` points to the whole of it, so that the warning below
        // has something to show. Each field then gets its own warning.
        const Json* value = dic.is_object() ? FindMember(dic, field.name, next) : &dic;
        if (dic.is_object() && (!value || value->is_null())) continue;
        bool isStored = false;
        // Lists report a bad item by exception and single values by false; both end in the same
        // warning, and the loop goes on. An inner record runs its own Fill, so a bad field there
        // costs only that field.
        try
        {
            isStored = dic.is_object() && Store(*value, *field.type, field.In(record), nested);
        }
        catch (const std::invalid_argument&)
        {
        }
        if (isStored) continue;
        const std::string found = JsonText(*value).substr(0, 60);
        GUtil::Warning_NoObj(Tag(nested.size()), Format("{0} can't be read from {1} and stays as it is", field.name, found));
    }
}

void Fill(const std::string& text, void* record, const FieldList& fields, Types nested)
{
    Fill(ReadJson(text), record, fields, nested);
}

// ---- writing ----

void WriteTexts(Json& dicjson, const void* record, const FieldList& fields, Types nested)
{
    // A null target becomes an object, while an object that already has members is extended.
    if (dicjson.is_null()) dicjson = Json::object();
    const auto add = [&](const Field& field, Json value) {
        // emplace doesn't replace a member that exists, so a clash of names shows as an exception
        // instead of a lost value.
        if (!dicjson.emplace(std::string(field.name), std::move(value)).second)
            throw std::invalid_argument("written twice: " + std::string(field.name));
    };
    const auto texts = [](const void* inner, const FieldType& type) {
        Json json = Json::object();
        // Inner records are written with no types named, so only their own texts go in.
        WriteTexts(json, inner, type.fields(), {});
        return json;
    };
    // Kinds without a branch here, such as numbers, bools and dates, don't appear in a request.
    for (const Field& field : fields)
    {
        const FieldType& type = *field.type;
        void* value = const_cast<void*>(field.In(record)); // the list operations serve readers and writers
        if (type.kind == FieldType::Text) add(field, *static_cast<const std::string*>(value));
        else if (type.kind == FieldType::NullText)
        {
            const auto& text = *static_cast<const std::optional<std::string>*>(value);
            add(field, text ? Json(*text) : Json());
        }
        else if (type.kind == FieldType::Record && TypesWithin(nested, &type)) add(field, texts(value, type));
        else if (type.kind == FieldType::List && TypesWithin(nested, type.item))
        {
            // Made as an array from the start, so an empty list is written as [] and not as null.
            Json array = Json::array();
            for (size_t i = 0; i < type.count(value); i++) array.push_back(texts(type.at(value, i), *type.item));
            add(field, std::move(array));
        }
    }
}

void WriteTexts(std::string& json, const void* record, const FieldList& fields, Types nested)
{
    // Starts out null, so a record without any texts still gives an empty object, and what `json`
    // held before is replaced.
    Json dicjson;
    WriteTexts(dicjson, record, fields, nested);
    json = JsonText(dicjson);
}

namespace
{
// Null for what is left out.
Json ReplyValue(const FieldType& type, void* value)
{
    switch (type.kind)
    {
    case FieldType::Text: return *static_cast<std::string*>(value);
    case FieldType::NullText: return static_cast<std::optional<std::string>*>(value)->value_or("");
    // ToBool accepts these words in any case, so a reply written here can be read back by Fill.
    case FieldType::Bool: return *static_cast<bool*>(value) ? "True" : "False";
    case FieldType::Int: return *static_cast<int32_t*>(value);
    case FieldType::Enum: return std::to_string(*static_cast<int32_t*>(value));
    case FieldType::Long: return std::to_string(*static_cast<int64_t*>(value));
    case FieldType::Float: return ShortestText(*static_cast<float*>(value));
    case FieldType::Double: return ShortestText(*static_cast<double*>(value));
    case FieldType::Date: return static_cast<DateTime*>(value)->Text();
    case FieldType::Record: return MakeReply(value, type.fields());
    case FieldType::Maybe: return type.count(value) ? ReplyValue(*type.item, type.at(value, 0)) : Json();
    case FieldType::List:
    {
        // Stays null until the first push_back turns it into an array. That is how MakeReply
        // recognises an empty list and leaves it out.
        Json array;
        for (size_t i = 0; i < type.count(value); i++) array.push_back(ReplyValue(*type.item, type.at(value, i)));
        return array;
    }
    default: return {};
    }
}
}

Json MakeReply(const void* record, const FieldList& fields)
{
    // ReplyValue calls back here for each inner record. Starting as an object keeps a record with
    // nothing to show as {} instead of null, so it isn't left out.
    Json reply = Json::object();
    for (const Field& field : fields)
        if (Json value = ReplyValue(*field.type, const_cast<void*>(field.In(record))); !value.is_null())
            reply[std::string(field.name)] = std::move(value);
    return reply;
}
}
