// Builds the bosses of catacomb and raid from their tables.
#include "tables/JsonTableMgr.h"
#include "collections/KeyPairOfLists.h"
#include "rules/modes/ZOrnaCatacombMgr.h"
#include "rules/modes/ZOrnaDarkCrackMgr.h"
#include "tables/stages/ModeTables.h"

int JsonTableMgr::TotalCatacomb() { return CatacombTable().GetTotal(); }

void JsonTableMgr::MakeCatacomb(KeyPairOfLists<int, std::shared_ptr<ZOrnaCatacombWave>>& lstcatacombwave)
{
    for (const catacomb_tableData& row : CatacombTable())
    {
        const auto wave = std::make_shared<ZOrnaCatacombWave>();
        wave->SetTable(row);
        // Whole division groups the bosses by thousands: grades 3000 to 3999 go under key 3. Waves
        // already in the list are not cleared first.
        lstcatacombwave.Add(row.boss_grade_ / 1000, wave);
    }
}

void JsonTableMgr::MakeDarkCrack(KeyPairOfLists<int, std::shared_ptr<ZOrnaDarkCrackWave>>& lstdarkcrackwave)
{
    for (const darkcrack_tableData& row : DarkCrackTable())
    {
        // Each row needs a wave of its own, since the list shares ownership of the object and
        // doesn't copy it. The key is made as in MakeCatacomb.
        const auto wave = std::make_shared<ZOrnaDarkCrackWave>();
        wave->SetTable(row);
        lstdarkcrackwave.Add(row.boss_grade_ / 1000, wave);
    }
}
