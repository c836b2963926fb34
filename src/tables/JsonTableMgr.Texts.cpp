// The game's texts by id, in the player's language.
#include "tables/JsonTableMgr.h"
#include "foundation/GUtil.h"
#include "rules/DataGlobal.h"
#include "tables/TextTables.h"

namespace
{
// Languages other than Korean and traditional Chinese get English. The result refers into the row,
// so it lasts only as long as the table does.
const std::optional<std::string>& InPlayersLanguage(const string_tableData& row)
{
    switch (DataGlobal::Language)
    {
    case SystemLanguage::Korean: return row.KR_;
    case SystemLanguage::ChineseTraditional: return row.CH_T_;
    default: return row.EN_;
    }
}
}

const std::optional<std::string>* JsonTableMgr::FindString(int id)
{
    // The language is looked up at each call, so a change shows in the next text asked for.
    const string_tableData* row = StringTable().FindTable("id_", id);
    return row ? &InPlayersLanguage(*row) : nullptr;
}

const std::optional<std::string>* JsonTableMgr::FindString(std::string_view sid)
{
    // An sid that isn't a number is treated like an unknown id.
    int32_t id = 0;
    return GUtil::StringToInt(sid, id) ? FindString(id) : nullptr;
}

std::string JsonTableMgr::GetString(int id)
{
    const std::optional<std::string>* text = FindString(id);
    // A missing id and a missing translation both end as "".
    return text ? text->value_or("") : "";
}

std::string JsonTableMgr::GetString(std::string_view sid)
{
    const std::optional<std::string>* text = FindString(sid);
    return text ? text->value_or("") : "";
}

std::string JsonTableMgr::GetStringTableIndex(int index)
{
    // The index is a row's position, not an id; only -1 stands for no text.
    return index == -1 ? "" : InPlayersLanguage(StringTable().Get(index)).value_or("");
}
