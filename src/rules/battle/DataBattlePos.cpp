/*
 * Sets the built-in standing places and answers start speeds by lane and the raid's walk-in
 * offsets by hero. Init leaves the raid's places and offsets as they are.
 */
#include "rules/battle/DataBattlePos.h"

void DataBattlePos::Init()
{
    PosDeckHeroDiff = PosCatacombHeroDiff = {-3, 0, 0};
    PosDeckEnemyDiff = PosCatacombEnemyDiff = {3, 0, 0};
    PosDeckHeros = PosCatacombHeros = {
        {{-0.7f, 0.2f, -0.1f}, {-0.7f, -1.75f, -0.3f}, {-2.5f, 1.15f, 0}, {-2.5f, -0.75f, -0.2f}, {-2.5f, -2.75f, -0.4f}}};
    PosDeckEnemys = PosCatacombEnemys = {
        {{0.95f, 0.2f, -0.1f}, {0.95f, -1.75f, -0.3f}, {2.5f, 1.15f, 0}, {2.5f, -0.75f, -0.2f}, {2.5f, -2.75f, -0.4f}}};
}

float DataBattlePos::GetStartMovePerSec(eManagerType lane) const
{
    if (lane == eManagerType::catacomb) return StartCatacombMovePerSec;
    return lane == eManagerType::darkcrack ? StartDarkCrackMovePerSec : StartMovePerSec;
}

LanePoint DataBattlePos::GetDarkCrackHeroDiff(int i) const
{
    // With an offset of x = 4 and y = -5, hero 0 gets y = -5, heroes 1 and 2 get x = -4, and the
    // others x = 4.
    if (i == 0) return {0, PosDarkCrackHeroDiff.y, 0};
    return {i == 1 || i == 2 ? -PosDarkCrackHeroDiff.x : PosDarkCrackHeroDiff.x, 0, 0};
}
