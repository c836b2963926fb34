// The game's way to the stored preferences. Every value is kept as a text, so a bool can be read as a number and back. A read
// answers whether there was such a value; without one the caller's variable stays, and with `bLog` a warning says why.
#pragma once

#include "foundation/storage/Serializers.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace RegistUtil
{
void Save(); // at once; otherwise it happens after the frame
bool IsKey(std::string_view key);
void Delete_Key(std::string_view key);
void DeleteAll();

void Write_String(std::string_view key, std::string_view text);
void Write_Int(std::string_view key, int32_t value);
void Write_Long(std::string_view key, int64_t value);
void Write_Float(std::string_view key, float value);
void Write_Bool(std::string_view key, bool value);

bool Read_String(std::string_view key, std::string& text, bool bLog = false); // the empty text is none
bool Read_Int(std::string_view key, int32_t& value, bool bLog = false);
bool Read_Long(std::string_view key, int64_t& value, bool bLog = false);
bool Read_Float(std::string_view key, float& value, bool bLog = false);
bool Read_Bool(std::string_view key, bool& value, bool bLog = false); // 1 is true, any other number false

template<class T> void Write_Instance(std::string_view key, const T& object)
{
    Write_String(key, Serializers::ObjectToStringSerialize(object));
}
template<class T> std::optional<T> Read_Instance(std::string_view key, bool bLog = false)
{
    std::string text;
    return IsKey(key) && Read_String(key, text, bLog) ? Serializers::Deserialize<T>(text) : std::nullopt;
}

// The same, kept from curious eyes.
void Write_StringEncrypt(std::string_view key, std::string_view text);
bool Read_StringDecrypt(std::string_view key, std::string& text, bool bLog = false);
template<class T> void Write_InstanceEncrypt(std::string_view key, const T& object)
{
    Write_StringEncrypt(key, Serializers::ObjectToStringSerialize(object));
}
template<class T> std::optional<T> Read_InstanceDecrypt(std::string_view key, bool bLog = false)
{
    std::string text;
    return IsKey(key) && Read_StringDecrypt(key, text, bLog) ? Serializers::Deserialize<T>(text) : std::nullopt;
}
}

// The cipher of protected preferences. Equal texts give equal results; damaged ones give the empty text.
namespace GEncryptStr
{
std::string Encrypt(std::string_view text);
std::string Decrypt(std::string_view text);
}
