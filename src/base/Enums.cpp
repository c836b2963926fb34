/*
 * Translates between enum names and values by scanning the listed names in order, so where two
 * entries match, the first one listed wins.
 */
#include "base/Enums.h"

#include "base/Text.h"

std::optional<int32_t> ReadEnum(EnumNames names, std::string_view text, bool isCaseIgnored)
{
    text = Trim(text);
    for (const EnumName& known : names)
        if (isCaseIgnored ? EqualsIgnoringCase(known.name, text) : known.name == text) return known.value;
    return ReadInt(text);
}

std::string_view NameOf(EnumNames names, int32_t value)
{
    for (const EnumName& known : names)
        if (known.value == value) return known.name;
    return {};
}
