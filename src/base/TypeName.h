// A class's name as it stands in the program, without namespaces: packets, tables and settings are named after their records.
#pragma once

#include <string_view>

template<class T> constexpr std::string_view TypeName()
{
    constexpr std::string_view text = __PRETTY_FUNCTION__; // "... [with T = hero_tableData; std::string_view = ...]"
    constexpr size_t start = text.find("T = ") + 4;
    constexpr std::string_view name = text.substr(start, text.find_first_of(";]", start) - start);
    constexpr size_t scope = name.substr(0, name.find('<')).rfind("::");
    return scope == std::string_view::npos ? name : name.substr(scope + 2);
}
