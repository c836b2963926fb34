// Where units stand: each formation takes three rows of battlepostable, one an axis.
#include "tables/JsonTableMgr.h"
#include "base/Log.h"
#include "rules/DataGlobal.h"
#include "rules/battle/DataBattlePos.h"
#include "tables/heroes/BattleTables.h"

namespace
{
using Row = battlepostableData;

// Holds the three rows of one formation, borrowed from the table and not copied. Point and Points
// read through all three without a check, so none may be null by then.
struct Formation
{
    const Row *x, *y, *z;

    LanePoint Point(float Row::*column) const { return {x->*column, y->*column, z->*column}; }
    // Place i comes from the i-th column: for deckhero_2_, place 1 takes its x, y and z from that
    // column of the three rows.
    DataBattlePos::Row Points(const std::array<float Row::*, 5>& columns) const
    {
        DataBattlePos::Row points;
        for (size_t i = 0; i < points.size(); i++) points[i] = Point(columns[i]);
        return points;
    }
};

// The lane is a prefix of the row names: "catacomb_" looks for catacomb_x, catacomb_y and
// catacomb_z, and "" for plain x, y and z.
void ReadFormation(const battlepostableLoader& table, const std::string& lane, LanePoint& heroDiff, DataBattlePos::Row& heroes,
    LanePoint& enemyDiff, DataBattlePos::Row& enemies, float& speed)
{
    const Formation rows{table.FindTable("position_", lane + "x"), table.FindTable("position_", lane + "y"),
        table.FindTable("position_", lane + "z")};
    // Tested before anything is written, so a formation is either replaced as a whole or keeps all
    // five of its old values.
    if (!rows.x || !rows.y || !rows.z)
    {
        LogWarning("battlepostable: {0}x, {0}y or {0}z is missing; that formation stays as it is", lane);
        return;
    }
    // A speed has no axis, so it is taken from the x row alone; the same column in y and z is not
    // read.
    speed = rows.x->stagemove_speed_;
    heroDiff = rows.Point(&Row::deckhero_diff_);
    enemyDiff = rows.Point(&Row::deckenemy_diff_);
    heroes = rows.Points({&Row::deckhero_1_, &Row::deckhero_2_, &Row::deckhero_3_, &Row::deckhero_4_, &Row::deckhero_5_});
    enemies = rows.Points({&Row::deckenemy_1_, &Row::deckenemy_2_, &Row::deckenemy_3_, &Row::deckenemy_4_, &Row::deckenemy_5_});
}
}

void JsonTableMgr::InitBattlePos()
{
    DataBattlePos& pos = DataGlobal::BattlePos;
    const battlepostableLoader& table = BattlePosTable();
    ReadFormation(table, "", pos.PosDeckHeroDiff, pos.PosDeckHeros, pos.PosDeckEnemyDiff, pos.PosDeckEnemys, pos.StartMovePerSec);
    ReadFormation(table, "catacomb_", pos.PosCatacombHeroDiff, pos.PosCatacombHeros, pos.PosCatacombEnemyDiff,
        pos.PosCatacombEnemys, pos.StartCatacombMovePerSec);
    ReadFormation(table, "darkcrack_", pos.PosDarkCrackHeroDiff, pos.PosDarkCrackHeros, pos.PosDarkCrackEnemyDiff,
        pos.PosDarkCrackEnemys, pos.StartDarkCrackMovePerSec);
}
