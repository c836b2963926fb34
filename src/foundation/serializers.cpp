/*
 * Turns objects into JSON text and back by walking a `FieldType` description, without knowing the
 * C++ class. `Written` and `Restore` are mirror images that call themselves for items and fields,
 * so a change to how one kind is stored belongs in both. The sealed forms wrap the same text, and
 * reading them back unseals first and parses second.
 */
#include "foundation/serializers.h"

#include "base/cipher.h"
#include "base/datetime.h"
#include "base/files.h"
#include "base/json.h"
#include "base/log.h"

#include <nlohmann/json.hpp>

namespace
{
// `value` must point to an object of exactly the described type, since the casts check nothing. An
// enum is handled as an `int32_t` and so has to be four bytes wide.
Json Written(const FieldType& type, void* value)
{
    switch (type.kind)
    {
    case FieldType::Bool: return *static_cast<bool*>(value);
    case FieldType::Int:
    case FieldType::Enum: return *static_cast<int32_t*>(value);
    case FieldType::Long: return *static_cast<int64_t*>(value);
    case FieldType::Float: return *static_cast<float*>(value);
    case FieldType::Double: return *static_cast<double*>(value);
    case FieldType::Text: return *static_cast<std::string*>(value);
    case FieldType::NullText:
    {
        const auto& text = *static_cast<std::optional<std::string>*>(value);
        // An absent text becomes null, which keeps it apart from an empty one.
        return text ? Json(*text) : Json();
    }
    case FieldType::Date: return static_cast<DateTime*>(value)->ticks;
    case FieldType::List:
    case FieldType::Maybe:
    {
        // A `Maybe` is stored as an array as well, with as many items as `count` reports.
        Json list = Json::array();
        for (size_t i = 0; i < type.count(value); i++) list.push_back(Written(*type.item, type.at(value, i)));
        return list;
    }
    case FieldType::Record:
    {
        Json record = Json::object();
        // Fields are stored under their names, not their positions, so reordering them keeps old
        // data readable, while renaming one loses its stored value.
        for (const Field& field : type.fields()) record[std::string(field.name)] = Written(*field.type, field.In(value));
        return record;
    }
    default: return {};
    }
}

// Throws when the bytes hold something else than the type wants.
void Restore(const Json& from, const FieldType& type, void* to)
{
    switch (type.kind)
    {
    case FieldType::Bool: from.get_to(*static_cast<bool*>(to)); break;
    case FieldType::Int:
    case FieldType::Enum: from.get_to(*static_cast<int32_t*>(to)); break;
    case FieldType::Long: from.get_to(*static_cast<int64_t*>(to)); break;
    case FieldType::Float: from.get_to(*static_cast<float*>(to)); break;
    case FieldType::Double: from.get_to(*static_cast<double*>(to)); break;
    case FieldType::Text: from.get_to(*static_cast<std::string*>(to)); break;
    case FieldType::NullText:
        // Null leaves the target as it is, so a text already there is not cleared.
        if (!from.is_null()) *static_cast<std::optional<std::string>*>(to) = from.get<std::string>();
        break;
    case FieldType::Date: from.get_to(static_cast<DateTime*>(to)->ticks); break;
    case FieldType::List:
    case FieldType::Maybe:
        // The places must exist before `at` can hand them out to be filled.
        type.resize(to, from.size());
        for (size_t i = 0; i < from.size(); i++) Restore(from.at(i), *type.item, type.at(to, i));
        break;
    case FieldType::Record:
        // The loop follows the type, not the data: a field missing from the JSON keeps its present
        // value, and unknown names are ignored.
        for (const Field& field : type.fields())
            if (const auto found = from.find(std::string(field.name)); found != from.end()) Restore(*found, *field.type, field.In(to));
        break;
    default: break;
    }
}
}

std::string Serializers::Write(const FieldType& type, const void* object)
{
    return JsonText(Written(type, const_cast<void*>(object))); // the list operations serve readers and writers
}

bool Serializers::Read(const FieldType& type, std::string_view text, void* object)
{
    try
    {
        // The object is filled in place. When an exception ends this halfway, the fields restored
        // before it keep their new values, so after false the object may be partly changed.
        Restore(ReadJson(text), type, object);
        return true;
    }
    catch (const Json::exception&)
    {
        return false;
    }
}

std::string Serializers::SealObject(std::string_view name, const FieldType& type, const void* object) { return Seal(name, Write(type, object)); }

bool Serializers::UnsealObject(std::string_view name, const FieldType& type, std::string_view bytes, void* object)
{
    // Nothing stored is an ordinary case and gives no warning, unlike bytes that can't be unsealed
    // or read.
    if (bytes.empty()) return false;
    const std::optional<std::string> content = Unseal(name, bytes);
    if (content && Read(type, *content, object)) return true;
    LogWarning("a stored {0} is damaged or something else and counts as absent", name);
    return false;
}

std::string Serializers::ToText(std::string_view bytes) { return ToBase64(bytes); }
// Text that can't be decoded gives the word "damaged", not an empty string.
std::string Serializers::FromText(std::string_view text) { return FromBase64(text).value_or("damaged"); }
