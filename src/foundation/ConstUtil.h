// Languages, unique ids, and enumerations by name and by chance.
#pragma once

#include "base/Device.h"
#include "base/Enums.h"
#include "base/Random.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace ConstUtil
{
SystemLanguage GetSystemLanguage();                        // of the device
SystemLanguage GetLanguage();                              // of the game: Korean, ChineseTraditional or English
std::string_view GetNation(SystemLanguage language);       // "KR", "TW", "US"
std::string_view GetLanguageCord(SystemLanguage language); // "KO", "ZH", "EN"

std::string uniqueID();         // "seconds:number:number"
void MakeUniqueRandom(int cnt); // the pool that UniqueID draws from; made once
int64_t UniqueID();             // of cards and units; never repeats within a run
int32_t GenerateSeed();         // the same sequence in every run; leaves the shared generator as it is

template<NamedEnum T> int EnumMinInt() { return std::ranges::min(NamesOf(T{}), {}, &EnumName::value).value; }
template<NamedEnum T> int EnumMaxInt() { return std::ranges::max(NamesOf(T{}), {}, &EnumName::value).value; }
template<NamedEnum T> T EnumMinValue() { return T(EnumMinInt<T>()); }
template<NamedEnum T> T EnumMaxValue() { return T(EnumMaxInt<T>()); }

// The largest value is left out unless `max` reaches over it. The two differ in the sign of `max`.
template<NamedEnum T> T RandomEnum(int min = 0, int max = 0)
{
    return T(Random::Shared().Between(EnumMinInt<T>() + min, EnumMaxInt<T>() + max));
}
template<NamedEnum T> int RandomEnumInt(int min = 0, int max = 0)
{
    return Random::Shared().Between(EnumMinInt<T>() + min, EnumMaxInt<T>() - max);
}

// By the exact name; std::invalid_argument when there is none.
template<NamedEnum T> T ToEnum(std::string_view str)
{
    if (const auto value = ReadEnum(NamesOf(T{}), str)) return T(*value);
    throw std::invalid_argument("no such value: " + std::string(str));
}

// By the name in any case; whole numbers stand for themselves.
template<NamedEnum T> T ToEnum(std::string_view str, T defaultValue)
{
    const auto value = ReadEnum(NamesOf(T{}), str, true);
    return value ? T(*value) : defaultValue;
}

// std::out_of_range for an empty list.
template<class T> const T& RandomList(const std::vector<T>& lst)
{
    return lst.at(size_t(Random::Shared().Below(int(lst.size()))));
}
}
