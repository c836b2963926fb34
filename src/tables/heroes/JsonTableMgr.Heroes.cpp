// What the hero tables answer about one unit or grade.
#include "tables/JsonTableMgr.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/DataCoefficient.h"
#include "rules/heroes/HeroId.h"
#include "tables/RuleTables.h"
#include "tables/heroes/HeroTables.h"

#include <algorithm>
#include <array>

// Searches by the record's field name, not by the JSON key, which is "prefab_name" for this
// column. Of several units with the same template the first row counts.
int JsonTableMgr::FindResourceNameToHeroTable(std::string_view resourcename)
{
    const hero_tableData* row = HeroTable().FindTable("template_name_", resourcename);
    return row ? row->id_ : -1;
}

int JsonTableMgr::FindResourceNameToHeroTable(std::string_view resourcename, std::string_view skinname)
{
    // An index covers a single field, so the pair needs a scan. When no row has both names, the
    // template alone decides.
    for (const hero_tableData& row : HeroTable())
        if (row.template_name_ == resourcename && row.skin_name_ == skinname) return row.id_;
    return FindResourceNameToHeroTable(resourcename);
}

namespace
{
using GradeColumns = std::array<float hero_stats_tableData::*, 5>; // magic to legendary

// A level below the first row reads as the first, one past the last as the last.
float GradeStat(const hero_stats_tableLoader& table, const GradeColumns& columns, eHeroGradeType egrade, int level)
{
    // The columns start with magic, so the grade's number less one is the position in the array.
    const int grade = int(egrade) - 1;
    // The empty table must be caught before the clamp, whose upper bound would be -1 and lie below
    // the lower one. A grade without a column gives 0 as well.
    if (grade < 0 || grade >= int(columns.size()) || table.GetTotal() == 0) return 0;
    // With 60 rows, level 1 reads row 0, level 0 also row 0, and level 99 row 59.
    return table.Get(std::clamp(level - 1, 0, table.GetTotal() - 1)).*columns[grade];
}
}

// The members must be listed in the order of the grades, since GradeStat picks them by position.
// The same holds for attack and defense.
float JsonTableMgr::GetHealthGrade(eHeroGradeType egrade, int level)
{
    using Row = hero_stats_tableData;
    return GradeStat(HeroStatsTable(), {&Row::magic_hp_, &Row::rare_hp_, &Row::unique_hp_, &Row::epic_hp_, &Row::legendary_hp_},
        egrade, level);
}

float JsonTableMgr::GetAttackGrade(eHeroGradeType egrade, int level)
{
    using Row = hero_stats_tableData;
    return GradeStat(HeroStatsTable(),
        {&Row::magic_atk_, &Row::rare_atk_, &Row::unique_atk_, &Row::epic_atk_, &Row::legendary_atk_}, egrade, level);
}

float JsonTableMgr::GetDefenseGrade(eHeroGradeType egrade, int level)
{
    using Row = hero_stats_tableData;
    return GradeStat(HeroStatsTable(),
        {&Row::magic_def_, &Row::rare_def_, &Row::unique_def_, &Row::epic_def_, &Row::legendary_def_}, egrade, level);
}

// There is one row for each level, so the number of rows is the highest level.
int JsonTableMgr::GetHeroMaxLevel() { return HeroStatsTable().GetTotal(); }

// A special hero has a row for each grade it can have, so the lowest grade with a row is the one
// it was born with. For 2103007 the ids 2101007, 2102007 and so on are tried; if 2102007 is the
// first to exist, the answer is grade 2.
eHeroGradeType JsonTableMgr::BirthGrade(int heroid)
{
    for (int grade = int(eHeroGradeType::magic); grade <= int(eHeroGradeType::legendary); grade++)
        if (HeroTable().FindTable("id_", DataHeroBase::MakeIDNoGrade(heroid) + grade * 1000)) return eHeroGradeType(grade);
    return eHeroGradeType::none;
}

// The price stands in the row of the grade to be reached, not the present one. On false both
// outputs keep the caller's values, and legendary heroes get false because no grade follows.
bool JsonTableMgr::SpecialUpgrade(int heroid, int& stone, int& cnt)
{
    const eHeroGradeType birth = BirthGrade(heroid);
    const int next = int(DataHeroBase::GetIDToGrade(heroid)) + 1;
    if (DataHeroBase::GetIDToChar(heroid) != eCharacterType::HeroSpecial || birth == eHeroGradeType::none ||
        next > int(eHeroGradeType::legendary))
        return false;
    const special_upgradeData* row = SpecialUpgradeTable().FindTable("grade_", NameOf(eHeroGradeType(next)));
    if (!row) return false;
    stone = row->upgrade_stone_;
    // The copies depend on the grade of birth, not on the present one. Only these three births
    // have a column; for another, cnt stays as the caller set it.
    if (birth == eHeroGradeType::magic) cnt = row->magic_birth_;
    if (birth == eHeroGradeType::rare) cnt = row->rare_birth_;
    if (birth == eHeroGradeType::unique) cnt = row->unique_birth_;
    return true;
}

// Looks up the present grade, unlike SpecialUpgrade, and leaves limit_level alone when there is no
// row.
bool JsonTableMgr::SpecialLevelUp(int heroid, int& limit_level)
{
    const special_upgradeData* row = SpecialUpgradeTable().FindTable("grade_", NameOf(DataHeroBase::GetIDToGrade(heroid)));
    if (row) limit_level = row->limit_level_;
    return row != nullptr;
}

int JsonTableMgr::SpecialLevelUpMax(eHeroGradeType egrade)
{
    const special_upgradeData* row = SpecialUpgradeTable().FindTable("grade_", NameOf(egrade));
    // There is no way to report a missing row here, so such a grade gets the limit 5.
    return row ? row->limit_level_ : 5;
}

// A plain weighted sum: each stat counts by itself, with no cap or rounding. The weights are read
// at each call, so a change to them affects the next result.
float JsonTableMgr::GetCombatPower(float health, float attack, float defense, float criticalrating, float criticaldamage,
    float ignoredefense, float ignoreattack, float tribaladvantage, float tribalweekness)
{
    const DataCoefficient& by = DataGlobal::Coefficient;
    return by.Health * health + by.Attack * attack + by.Defense * defense + by.CriticalRating * criticalrating +
        by.CriticalDamage * criticaldamage + by.IgnoreDefense * ignoredefense + by.IgnoreAttack * ignoreattack +
        by.TribalAdvantage * tribaladvantage + by.TribalWeekness * tribalweekness;
}

namespace
{
// The last row whose condition the stage has not passed.
const player_levelData* LevelRow(const player_levelLoader& table, int stage)
{
    for (int i = table.GetTotal() - 1; i >= 0; i--)
        if (table.Get(i).stage_condition_ >= stage) return &table.Get(i);
    return nullptr;
}
}

int JsonTableMgr::PlayerLevel(int stage)
{
    const player_levelData* row = LevelRow(PlayerLevelTable(), stage);
    // Without a fitting row, as in an empty table, the player counts as level 1.
    return row ? row->player_level_ : 1;
}

float JsonTableMgr::OffReward(int stage)
{
    const player_levelData* row = LevelRow(PlayerLevelTable(), stage);
    // Here a missing row means no reward at all, not that of the first level.
    return row ? row->offreward_persec_ : 0;
}
