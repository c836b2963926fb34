/*
 * Follows the rows of the hero skill table to the skills that a hero has at a given level. The
 * index is built from the tables that JsonTableMgr holds at that moment, so a test fills
 * GivenTables first and constructs the index afterwards. Conversion of cells, the random part of a
 * cooling and the lists of steps are tested without an index, on single objects.
 */
#include "tables/heroes/SkillIndex.h"

#include "rules/heroes/HeroId.h"
#include "tables/heroes/SkillTable.h"
#include "tests/support/GivenTables.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
// The two ids differ in one digit, the grade, and must lead to the same skills.
constexpr int Hero = 2100007, RareHero = 2102007;

// "slot.level" of each skill that the hero has.
std::vector<std::string> SkillsAt(const UnitBaseSkillTableDatasManager& index, int hero, int level)
{
    std::vector<std::string> found;
    for (const UnitBaseSkillTableData* skill : index.FindLstUnitBaseSkillTableData({0, hero, level}))
        found.push_back(std::to_string(int(skill->meSkillType)) + "." + std::to_string(skill->mSkillLevel));
    return found;
}
}

TEST(HeroSkills, TheHighestLevelThatTheHeroHasReachedCounts)
{
    GivenTables tables;
    // The digits of a level are slot, skill level and number: 121 is slot 1 at level 2. The rows
    // are out of order on purpose, since the result is expected by slot. At hero level 45 slot 1
    // has reached its rows for 1 and 30 but not those for 60, which gives 1.2.
    tables.Set("hero_skill_table", "id|level|herolevel|skill_name_id",
        {"2100007|311|1|0", "2100007|111|1|0", "2100007|121|30|0", "2100007|131|60|5", "2100007|131|60|6"});
    const UnitBaseSkillTableDatasManager index(JsonTableMgr::Instance().HeroSkillTable());
    EXPECT_THAT(SkillsAt(index, Hero, 0), ElementsAre());
    EXPECT_THAT(SkillsAt(index, Hero, 45), ElementsAre("1.2", "3.1"));
    EXPECT_THAT(SkillsAt(index, RareHero, 60), ElementsAre("1.3", "3.1")) << "all grades share their skills";
    EXPECT_EQ(index.FindLstUnitBaseSkillTableData({0, Hero, 60})[0]->mSkillNameID, 6) << "the later of two equal rows";
    EXPECT_THAT(SkillsAt(index, 2100008, 60), ElementsAre());
}

TEST(HeroSkills, RowsWithALevelThatNobodyCanReachAreLeftOut)
{
    struct Case
    {
        const char* level;
        std::vector<std::string> skills;
        bool isHeroKnown;
    };
    // Only the last three digits before the point count, so 5213 and 213.7 read like 213. Slot 5,
    // slot 0, skill level 5, skill level 0 and a negative number give no skill, though the hero is
    // still known. A level that reads as 0 leaves the hero unknown as well.
    for (const Case& c :
        {Case{"213", {"2.1"}, true}, {"5213", {"2.1"}, true}, {"213.7", {"2.1"}, true}, {"250", {}, true}, {"203", {}, true},
            {"-213", {}, true}, {"513", {}, true}, {"13", {}, true}, {"0", {}, false}, {"", {}, false}, {"two", {}, false}})
    {
        GivenTables tables;
        tables.Set("hero_skill_table", "id|level", {std::string("2100007|") + c.level});
        const UnitBaseSkillTableDatasManager index(JsonTableMgr::Instance().HeroSkillTable());
        EXPECT_EQ(SkillsAt(index, Hero, 1), c.skills) << c.level;
        EXPECT_EQ(index.GetUnitBaseSkillTableData({0, Hero, 1}) != nullptr, c.isHeroKnown) << c.level;
    }
}

TEST(HeroSkills, CellsBecomeWhatTheBattleReads)
{
    // The names are written in mixed case because they are matched without regard to it; a name
    // that is not known becomes none.
    hero_skill_tableData row;
    row.level_ = "213";
    row.skill_type_ = "RANDOM";
    row.targettype_ = "self";
    row.nontarget_ = "On";
    row.coolingtype_ = "9";
    row.effecttype_ = "no_such_skill";
    row.atk_type_ = "Long";
    row.arousetime_ = 31;
    row.sreserved_1_ = "Attack_Per,Stun";
    row.reserved_1_ = -3;
    row.reserved_8_ = 2;
    const UnitBaseSkillTableData skill(row);
    EXPECT_EQ(skill.mSkillNumber, 3);
    EXPECT_EQ(skill.meSkillActiveType, eSkillActiveType::random);
    EXPECT_EQ(skill.meArouseTargetType, eArouseTargetType::self);
    EXPECT_EQ(skill.meSkillNonTarget, eNonTarget::on);
    EXPECT_EQ(skill.meArouseCoolingTimeType, eArouseCoolingTimeType::passive);
    EXPECT_EQ(skill.meSkillEffectType, eSkillEffectType::none);
    EXPECT_EQ(skill.meSkillAttackType, eAttackType::Long);
    EXPECT_FLOAT_EQ(skill.mSkillArouseTime, 1.1f);
    EXPECT_EQ(skill.mSkillEndTime, 0);
    // A part of the cell is enough for a match, in any case of letters. An empty text does not
    // match even an empty cell.
    EXPECT_TRUE(skill.IsSkillSReserved(0, "ATTACK"));
    EXPECT_FALSE(skill.IsSkillSReserved(1, ""));
    EXPECT_EQ(skill.SplitEndSkillSReserved(0), "stun");
    // Amount and sign are kept apart, so -3 reads as 3 with a false sign. The index starts at 0:
    // reserved_8_ is number 7.
    EXPECT_EQ(skill.SkillReserved(0), 3);
    EXPECT_FALSE(skill.IsSkillReservedSign(0));
    EXPECT_TRUE(skill.IsSkillReservedSign(7));
    EXPECT_TRUE(skill.IsSkillReservedSign(8)) << "there is no such number";
}

TEST(HeroSkills, TheDrawnPartOfACoolingNeverMakesItNegative)
{
    struct Case
    {
        const char* range;
        float cooling, least, most;
    };
    // A bound below the negative cooling is raised to it: with a cooling of 10, -20 becomes -10,
    // so their sum cannot fall below 0. A bound that is no number counts as 0, and a text without
    // exactly two parts draws 0.
    for (const Case& c : {Case{"none", 10, 0, 0}, {"2,5", 10, 2, 5}, {"-20,1", 10, -10, 1}, {"-20,-15", 10, -10, -10},
             {"x,5", 1, 0, 5}, {"1,2,3", 1, 0, 0}})
    {
        UnitBaseSkillTableData skill;
        skill.mSkillCoolingValue = c.cooling;
        skill.SetSkillCoolingRand(c.range);
        // The value is random, so many draws are compared with the bounds and none with a fixed
        // number.
        for (int i = 0; i < 100; i++)
        {
            const float drawn = skill.MakeSkillCoolingRand();
            ASSERT_GE(drawn, c.least) << c.range;
            ASSERT_LE(drawn, c.most) << c.range;
        }
    }
}

TEST(HeroSkills, StepsAreReadFromThreeListsOfWhichTheShorterRepeat)
{
    using Step = CompositeKey123<float, eArouseValueType, float>;
    std::vector<Step> steps;
    // The values 2,0 are stretched to 2,0,0 by repeating the last one, not by starting over, or
    // the third step would have the value 2. The step of kind none is dropped after the lists are
    // matched up, so the others keep their own values.
    UnitBaseSkillTableDatasManager::MakeSkillEffectTimeValue(steps, "0.5,0,0", "percent,none,plus", "2,0");
    EXPECT_THAT(steps, ElementsAre(Step(0.5f, eArouseValueType::percent, 2), Step(0, eArouseValueType::plus, 0)));
}
