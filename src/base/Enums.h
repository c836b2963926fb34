// The names of an enumeration's values, listed once behind it. Tables, replies and screen templates write values by name.
//
//     enum class eTribeType { none, human, fish };
//     ENUM_NAMES(eTribeType, none, human, fish)
#pragma once

#include "base/Each.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>

struct EnumName
{
    std::string_view name;
    int32_t value;
};
using EnumNames = std::span<const EnumName>;

#define ENUM_NAMES(Type, ...)                                                                                                    \
    inline EnumNames NamesOf(Type)                                                                                               \
    {                                                                                                                            \
        using Values_ = Type;                                                                                                    \
        static constexpr EnumName names[] = {EACH(ENUM_NAME_, __VA_ARGS__)};                                                     \
        return names;                                                                                                            \
    }
#define ENUM_NAME_(name) {#name, int32_t(Values_::name)},

template<class T>
concept NamedEnum = std::is_enum_v<T> && requires(T value)
{
    NamesOf(value);
};

// A value by its name, blanks around it allowed. A whole number stands for itself, whether or not it has a name.
std::optional<int32_t> ReadEnum(EnumNames names, std::string_view text, bool isCaseIgnored = false);

std::string_view NameOf(EnumNames names, int32_t value); // "" when it has none
template<NamedEnum T> std::string_view NameOf(T value) { return NameOf(NamesOf(value), int32_t(value)); }
