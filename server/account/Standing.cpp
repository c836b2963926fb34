/*
 * Derives an account's standing from its stored points, buffs, heroes and stages and from the
 * game's tables. Nothing is cached or changed, so an answer follows the account as soon as that
 * changes. BuffValue builds on BuffLevel, and ChapterOf picks the table of a tribe and leaves the
 * choice of the row to Chapter.
 */
#include "server/account/Standing.h"

#include "rules/DataGlobal.h"
#include "rules/heroes/HeroId.h"
#include "rules/progress/TableBuff.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/HeroTables.h"
#include "tables/stages/StageTables.h"

#include <algorithm>

int VipLevel(const Account& account) { return DataGlobal::FindVIPLevelID(account.vip_point); }

int BuffLevel(const Account& account, eDataBuff buff)
{
    for (const Progress& owned : account.buffs)
        if (owned.name == NameOf(buff)) return owned.count;
    // A buff without a record has level 0, so its first upgrade is level 1.
    return 0;
}

float BuffValue(const Account& account, eDataBuff buff)
{
    std::vector<int> owned;
    for (const Hero& hero : account.heroes) owned.push_back(hero.tid);
    return TableBuff::Amount(buff, BuffLevel(account, buff), owned);
}

int BestStage(const Account& account) { return *std::max_element(account.best.begin(), account.best.end()); }

namespace
{
template<class Table> std::optional<ZOrnaChapter> Chapter(const Table& table, int stage)
{
    if (table.GetTotal() == 0) return std::nullopt;
    ZOrnaChapter chapter;
    // Ten stages share a row: 1 to 10 take row 0 and 25 takes row 2. Stages below 1 count as 1. In
    // a table of three rows, stage 57 would be row 5 and is held at row 2.
    chapter.SetAmounts(table.Get(std::min((std::max(stage, 1) - 1) / 10, table.GetTotal() - 1)));
    return chapter;
}
}

std::optional<ZOrnaChapter> ChapterOf(int tribe, int stage)
{
    JsonTableMgr& tables = JsonTableMgr::Instance();
    switch (tribe)
    {
    case 1: return Chapter(tables.StageHuTable(), stage);
    case 2: return Chapter(tables.StageFiTable(), stage);
    case 3: return Chapter(tables.StageAnTable(), stage);
    case 4: return Chapter(tables.StageNaTable(), stage);
    default: return std::nullopt;
    }
}

bool IsInHeroTable(int heroid) { return JsonTableMgr::Instance().HeroTable().FindIndex("id_", heroid) >= 0; }
