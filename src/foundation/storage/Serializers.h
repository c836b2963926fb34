// Records and lists as bytes or texts that read back into equal ones.
#pragma once

#include "base/Fields.h"
#include "base/TypeName.h"

#include <optional>
#include <string>
#include <string_view>

namespace Serializers
{
// Field by field as JSON text. False when a text holds something else; a field that it doesn't name stays as it is.
std::string Write(const FieldType& type, const void* object);
bool Read(const FieldType& type, std::string_view text, void* object);

// The same with the type's name and a check sum, so that damaged bytes and those of another type count as absent.
std::string SealObject(std::string_view name, const FieldType& type, const void* object);
bool UnsealObject(std::string_view name, const FieldType& type, std::string_view bytes, void* object);

std::string ToText(std::string_view bytes); // Base64
std::string FromText(std::string_view text);

template<class T> std::string ObjectToByteArraySerialize(const T& object)
{
    return SealObject(TypeName<T>(), fieldType<T>, &object);
}
template<class T> std::string ObjectToStringSerialize(const T& object) { return ToText(ObjectToByteArraySerialize(object)); }
template<class T> std::optional<T> DeserializeBytes(std::string_view bytes)
{
    std::optional<T> object(std::in_place);
    if (!UnsealObject(TypeName<T>(), fieldType<T>, bytes, &*object)) object.reset();
    return object;
}
template<class T> std::optional<T> Deserialize(std::string_view text) { return DeserializeBytes<T>(FromText(text)); }
}
