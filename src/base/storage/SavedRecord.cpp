/*
 * Writes records as JSON, reads them back and compares them without knowing their C++ types. A
 * FieldList gives the name, place and FieldType of each field, and writing, reading and comparing
 * are each a switch over the kind of that type. They call themselves for what lies inside records,
 * maybes and lists, so nesting may go to any depth the stack allows. A new kind needs a case in
 * all three: without one it is written as null, refused when read and taken as the same when
 * compared.
 */
#include "base/storage/SavedRecord.h"

#include "base/DateTime.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>

namespace
{
// Nothing checks this cast. The pointer must lead to exactly the type that the kind stands for, or
// the behaviour is undefined.
template<class T> const T& As(const void* value) { return *static_cast<const T*>(value); }
template<class T> T& As(void* value) { return *static_cast<T*>(value); }

// `at` wants a list that may be changed, hence the const_cast; the item comes back as const, so
// writing and comparing can't alter it.
const void* ItemOf(const FieldType& type, const void* list, size_t index) { return type.at(const_cast<void*>(list), index); }

// Declared ahead because the two Write functions for values and records call each other.
void Write(std::string& text, const void* record, const FieldList& fields);

void WriteText(std::string& text, const std::string& value)
{
    // Bytes outside ASCII fail this test whether char is signed (below ' ') or unsigned (above
    // '~'), so they go to JsonText, as control characters do.
    const bool isPlain =
        std::all_of(value.begin(), value.end(), [](char c) { return c >= ' ' && c <= '~' && c != '"' && c != '\\'; });
    if (isPlain) text.append("\"").append(value).append("\""); // most texts need no escapes
    else text += JsonText(value);
}

void Write(std::string& text, const FieldType& type, const void* value)
{
    switch (type.kind)
    {
    case FieldType::Bool: text += As<bool>(value) ? "true" : "false"; return;
    case FieldType::Int:
    // An enum is read through an int32_t, so it has to be stored in that size.
    case FieldType::Enum: text += std::to_string(As<int32_t>(value)); return;
    case FieldType::Long: text += std::to_string(As<int64_t>(value)); return;
    case FieldType::Float: text += JsonText(As<float>(value)); return;
    case FieldType::Double: text += JsonText(As<double>(value)); return;
    case FieldType::Text: return WriteText(text, As<std::string>(value));
    case FieldType::NullText:
        if (const auto& words = As<std::optional<std::string>>(value)) text += JsonText(*words);
        else text += "null";
        return;
    // Put in without escapes, which relies on a date's text having no quotes or backslashes.
    case FieldType::Date: text += '"' + As<DateTime>(value).Text() + '"'; return;
    case FieldType::Record: return Write(text, value, type.fields());
    case FieldType::Maybe:
        // A maybe is handled like a list with no item or one: the item at 0 is written, or null.
        if (type.count(value)) Write(text, *type.item, ItemOf(type, value, 0));
        else text += "null";
        return;
    case FieldType::List:
        text += '[';
        for (size_t i = 0; i < type.count(value); i++)
        {
            if (i > 0) text += ',';
            Write(text, *type.item, ItemOf(type, value, i));
        }
        text += ']';
        return;
    default: text += "null";
    }
}

void Write(std::string& text, const void* record, const FieldList& fields)
{
    char before = '{';
    for (const Field& field : fields)
    {
        text += before;
        // Names are not escaped either, so a field's name must be fit to stand in quotes as it is.
        text.append("\"").append(field.name).append("\":");
        Write(text, *field.type, field.In(record));
        before = ',';
    }
    text += '}';
}

template<class T> bool LoadWhole(const Json& json, T& value)
{
    // get<int64_t> would turn an unsigned number above INT64_MAX into a negative one, so that is
    // refused first. 3.0 is refused too, since the parser keeps it as a fraction.
    if (!json.is_number_integer() || (json.is_number_unsigned() && json.get<uint64_t>() > uint64_t(INT64_MAX))) return false;
    const auto whole = json.get<int64_t>();
    // Going to T and back shows an overflow: 3000000000 becomes -1294967296 as an int32_t,
    // differs, and leaves the value alone.
    if (whole != T(whole)) return false;
    value = T(whole);
    return true;
}

template<class T> bool LoadFraction(const Json& json, T& value)
{
    // A number too large for T turns infinite, as 1e300 does in a float, and is refused. Whole
    // numbers are accepted here.
    if (!json.is_number() || !std::isfinite(json.get<T>())) return false;
    value = json.get<T>();
    return true;
}
}

std::string ValueText(const FieldType& type, const void* value)
{
    std::string text;
    Write(text, type, value);
    return text;
}

// For a record or a list, true speaks only of the outer shape: fields or items inside may still
// have been refused.
bool LoadValue(const Json& json, const FieldType& type, void* value)
{
    switch (type.kind)
    {
    case FieldType::Bool:
        if (json.is_boolean()) As<bool>(value) = json.get<bool>();
        return json.is_boolean();
    case FieldType::Int:
    case FieldType::Enum: return LoadWhole(json, As<int32_t>(value));
    case FieldType::Long: return LoadWhole(json, As<int64_t>(value));
    case FieldType::Float: return LoadFraction(json, As<float>(value));
    case FieldType::Double: return LoadFraction(json, As<double>(value));
    case FieldType::Text:
        if (json.is_string()) As<std::string>(value) = json.get<std::string>();
        return json.is_string();
    case FieldType::NullText:
        if (json.is_string()) As<std::optional<std::string>>(value) = json.get<std::string>();
        else if (json.is_null()) As<std::optional<std::string>>(value).reset();
        return json.is_string() || json.is_null();
    case FieldType::Date:
    {
        // A string that is no date counts as a misfit, just like a value that is no string.
        const auto date = json.is_string() ? DateTime::Read(json.get_ref<const std::string&>()) : std::nullopt;
        if (date) As<DateTime>(value) = *date;
        return date.has_value();
    }
    case FieldType::Record: LoadRecord(json, value, type.fields()); return json.is_object();
    case FieldType::Maybe:
        // Sized before loading, so that there is an item to load into. Only an object fills it;
        // null empties it and counts as a fit.
        type.resize(value, json.is_object() ? 1 : 0);
        return json.is_object() ? LoadValue(json, *type.item, type.at(value, 0)) : json.is_null();
    case FieldType::List:
        if (!json.is_array()) return false;
        type.resize(value, json.size());
        // Bounded by both sizes, as the list may not have taken the size it was asked for. An item
        // that doesn't fit stays as the resize left it, and the later ones keep their places.
        for (size_t i = 0; i < std::min(json.size(), type.count(value)); i++) LoadValue(json[i], *type.item, type.at(value, i));
        return true;
    default: return false;
    }
}

namespace
{
bool IsSame(const FieldType& type, const void* one, const void* other)
{
    switch (type.kind)
    {
    case FieldType::Bool: return As<bool>(one) == As<bool>(other);
    case FieldType::Int:
    case FieldType::Enum: return As<int32_t>(one) == As<int32_t>(other);
    case FieldType::Long: return As<int64_t>(one) == As<int64_t>(other);
    // Compared with ==, so 0 and -0 are the same, while a NaN differs even from itself.
    case FieldType::Float: return As<float>(one) == As<float>(other);
    case FieldType::Double: return As<double>(one) == As<double>(other);
    case FieldType::Text: return As<std::string>(one) == As<std::string>(other);
    case FieldType::NullText: return As<std::optional<std::string>>(one) == As<std::optional<std::string>>(other);
    case FieldType::Date: return As<DateTime>(one) == As<DateTime>(other);
    case FieldType::Record: return IsSameRecord(one, other, type.fields());
    case FieldType::Maybe:
    case FieldType::List:
        // Counts come first, so that every index below is valid in both. Two empty ones are the
        // same.
        if (type.count(one) != type.count(other)) return false;
        for (size_t i = 0; i < type.count(one); i++)
            if (!IsSame(*type.item, ItemOf(type, one, i), ItemOf(type, other, i))) return false;
        return true;
    default: return true;
    }
}
}

std::string RecordText(const void* record, const FieldList& fields)
{
    std::string text;
    Write(text, record, fields);
    return text;
}

void LoadRecord(const Json& json, void* record, const FieldList& fields)
{
    if (!json.is_object()) return;
    // Goes by the fields, not by the JSON, so unknown names are passed over. The result of
    // LoadValue is not used: a field that doesn't fit doesn't stop those after it.
    for (const Field& field : fields)
        if (const auto found = json.find(field.name); found != json.end()) LoadValue(*found, *field.type, field.In(record));
}

bool IsSameRecord(const void* one, const void* other, const FieldList& fields)
{
    // Stops at the first field that differs.
    return std::all_of(
        fields.begin(), fields.end(), [&](const Field& field) { return IsSame(*field.type, field.In(one), field.In(other)); });
}
