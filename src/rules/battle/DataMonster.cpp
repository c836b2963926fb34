/*
 * Reads "id,level" text; when the level is left out, it stays 1.
 */
#include "rules/battle/DataMonster.h"

#include "base/Text.h"
#include "foundation/GUtil.h"

DataMonster::DataMonster(std::string_view text)
{
    const auto parts = Split(text, ',');
    ID = GUtil::StringToInt(parts[0]);
    if (parts.size() > 1) Level = GUtil::StringToInt(parts[1]);
}
