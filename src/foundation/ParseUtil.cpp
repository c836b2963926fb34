/*
 * Splits a cell at its commas and passes each piece through a reader; the three parsers share one
 * template and differ in the reader and the type they collect.
 */
#include "foundation/ParseUtil.h"

#include "foundation/GUtil.h"

namespace
{
template<class T, class Read> std::vector<T> ReadList(std::string_view text, Read read)
{
    std::vector<T> list;
    if (text.empty()) return list;
    // `T(...)` makes an owned string of a view, so the list outlives `text`.
    for (const std::string_view item : Split(text, ',')) list.push_back(T(read(item)));
    return list;
}
}

std::vector<float> ParseUtil::ParseStringToFloatLst(std::string_view text) { return ReadList<float>(text, GUtil::StringToFloat); }
std::vector<int> ParseUtil::ParseStringToIntLst(std::string_view text)
{
    return ReadList<int>(text, [](std::string_view item) { return GUtil::StringToInt(item); });
}
std::vector<std::string> ParseUtil::ParseStringToStringLst(std::string_view text)
{
    return ReadList<std::string>(text, [](std::string_view item) { return item; });
}
