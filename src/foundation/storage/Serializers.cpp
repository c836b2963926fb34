/*
 * Turns objects into JSON text or sealed bytes and back, driven by their field descriptions.
 * SealObject wraps what Write gives, and UnsealObject undoes the two steps in reverse.
 */
#include "foundation/storage/Serializers.h"

#include "base/Log.h"
#include "base/storage/Cipher.h"
#include "base/storage/Files.h"
#include "base/storage/SavedRecord.h"

#include <nlohmann/json.hpp>

std::string Serializers::Write(const FieldType& type, const void* object) { return ValueText(type, object); }
bool Serializers::Read(const FieldType& type, std::string_view text, void* object)
{
    return LoadValue(ReadJson(text), type, object);
}

std::string Serializers::SealObject(std::string_view name, const FieldType& type, const void* object)
{
    return Seal(name, Write(type, object));
}

bool Serializers::UnsealObject(std::string_view name, const FieldType& type, std::string_view bytes, void* object)
{
    // No bytes means that nothing was stored, so this returns before the warning.
    if (bytes.empty()) return false;
    const std::optional<std::string> content = Unseal(name, bytes);
    if (content && Read(type, *content, object)) return true;
    LogWarning("a stored {0} is damaged or something else and counts as absent", name);
    return false;
}

std::string Serializers::ToText(std::string_view bytes) { return ToBase64(bytes); }
// Text that isn't Base64 becomes a non-empty word, so UnsealObject goes on to Unseal instead of
// returning silently.
std::string Serializers::FromText(std::string_view text) { return FromBase64(text).value_or("damaged"); }
