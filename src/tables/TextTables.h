// Tables of words: every text of the game in three languages, and what a player may not write.
#pragma once

#include "tables/TableLoader.h"

// A text by its id. Ids above 9000000 are lines of the news ticker. A text that is null was left out on purpose: a label
// then stays empty, while for an empty text it shows the id.
struct string_tableData
{
    int id_ = -1;
    std::optional<std::string> KR_ = "", EN_ = "", CH_T_ = "";
    std::string Description_; // for those who write the texts

    COLUMNS(id, KR, EN, CH_T, Description)
};
using string_tableLoader = TableLoader<string_tableData>;

// One word in each language that names and comments may not contain.
struct banned_string_tableData
{
    int id_ = -1;
    std::string KR_, EN_, CH_T_;

    COLUMNS(id, KR, EN, CH_T)
};
using banned_string_tableLoader = TableLoader<banned_string_tableData>;
