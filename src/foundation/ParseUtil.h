// Table cells that hold several values: "1.5,2,3". The empty cell is an empty list; what is no number is 0.
#pragma once

#include "foundation/ConstUtil.h"

#include <string>
#include <string_view>
#include <vector>

namespace ParseUtil
{
std::vector<float> ParseStringToFloatLst(std::string_view text);
std::vector<int> ParseStringToIntLst(std::string_view text);
std::vector<std::string> ParseStringToStringLst(std::string_view text); // blanks and empty items stay

template<NamedEnum T> std::vector<T> ParseStringToEnumLst(std::string_view text, T defaultvalue)
{
    std::vector<T> list;
    for (const std::string& item : ParseStringToStringLst(text)) list.push_back(ConstUtil::ToEnum<T>(item, defaultvalue));
    return list;
}
}
