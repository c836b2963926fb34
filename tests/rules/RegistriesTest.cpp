/*
 * Checks how JsonTableMgr turns table rows into the registries of DataGlobal and answers questions
 * about them. A test sets its tables through GivenTables, as a header line and rows split by bars,
 * then calls the Init function and reads the result; texts and hero values are asked for without
 * such a call. The rows are untidy on purpose of the checks: doubled keys, missing names, mixed
 * case and absent tables. Where a key comes twice the first row wins, and what a table doesn't
 * mention keeps its built-in value.
 */
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/battle/DataBattlePos.h"
#include "rules/heroes/DataCoefficient.h"
#include "rules/heroes/HeroId.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/progress/TableBuff.h"
#include "rules/quests/Quests.h"
#include "tables/stages/GuideTables.h"
#include "tests/support/GivenTables.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
JsonTableMgr& Tables() { return JsonTableMgr::Instance(); }
}

TEST(Start, ARuleOfTheTableReplacesTheBuiltInOne)
{
    GivenTables tables;
    tables.Set("base_table", "name|value1|value2|consume|reward",
        {"immediate_cooltime|3600|2.9|15.5|", "battle_hero_size|70|130|0|", "battle_camera|88|120|0|", "open_an_stage|300|1|0|",
            "Fever_time|8|0|0|", "hero_reset|0|0|-1|", "event_present_box|60|20|50|10001=100,10003=5,1000010=1",
            "event_present_card|70|60|50|10001=100,1000010=1", "battle_camera|1|1|1|"});
    Tables().InitBase();
    const DataBase& base = DataGlobal::Base;
    EXPECT_EQ(base.immediate_cooltime, 3600);
    // Whole-number rules drop the fraction: 2.9 becomes 2 and 15.5 becomes 15.
    EXPECT_EQ(base.immediate_freetime, 2);
    EXPECT_EQ(base.immediate_cooltime_dia, 15);
    // The table holds whole steps: the size 70 is divided by 100, and the camera's 88 by 10. The
    // second battle_camera row, with 1, is ignored.
    EXPECT_FLOAT_EQ(base.battle_hero_size_min, 0.7f);
    EXPECT_FLOAT_EQ(base.battle_camera, 8.8f);
    EXPECT_EQ(base.open_an_stage_condition, eTribeType::human);
    // The row is spelled Fever_time, so its 8 isn't taken and the built-in 5 stays.
    EXPECT_EQ(base.fever_time, 5) << "names are exact";
    EXPECT_EQ(base.hero_reset_dia, -1);
    // Items and heroes share one reward text and are split by kind. The box keeps 10001 and 10003,
    // so index 2 is already past its end.
    EXPECT_EQ(base.GetBoxItem(1), std::pair(10003, int64_t(5)));
    EXPECT_EQ(base.GetBoxItem(2), std::pair(-1, int64_t(-1))) << "a box holds no heroes";
    EXPECT_EQ(base.GetCardHero(0), std::pair(1000010, int64_t(1)));
    EXPECT_EQ(base.GetCardHero(1), std::pair(-1, int64_t(-1))) << "and a card no items";
    EXPECT_EQ(base.return_cooltime, 1800) << "nothing said about it";
}

TEST(Start, BuffsStandInTheOrderInWhichAPlayerCanHaveThem)
{
    GivenTables tables;
    tables.Set("buff_table", "buff_type|buff_lv|requier_vip_class|require_stage",
        {"cardmax|3|1|0", "cardmax|1|0|0", "fevertimeup|1|0|100", "HumanAttack|1|0|0", "cardmergegrade|1|0|-1", "cardmax|2|0|0",
            "luck|1|0|0"});
    for (int run = 0; run < 2; run++) Tables().InitBuffTable(); // a second run doubles nothing
    // The order doesn't follow the table: fevertimeup with stage 100 comes before cardmergegrade
    // with -1, and cardmax, which has a row asking for class 1, is last. The full list below keeps
    // the order in which the kinds first appear.
    EXPECT_THAT(DataGlobal::LstTableBuffCard.ToListKey(),
        ElementsAre(eDataBuff::fevertimeup, eDataBuff::cardmergegrade, eDataBuff::cardmax));
    // HumanAttack is recognised despite its capitals, unlike the names in base_table. The luck row
    // ends up in none of the three lists.
    EXPECT_THAT(DataGlobal::LstTableBuffBattle.ToListKey(), ElementsAre(eDataBuff::humanattack));
    EXPECT_THAT(DataGlobal::LstTableBuff.ToListKey(),
        ElementsAre(eDataBuff::cardmax, eDataBuff::fevertimeup, eDataBuff::humanattack, eDataBuff::cardmergegrade));
    std::vector<int> levels;
    for (const auto& buff : *DataGlobal::LstTableBuffCard.FindKey(eDataBuff::cardmax)) levels.push_back(buff->level);
    // The rows came as 3, 1, 2, so the levels have to be sorted.
    EXPECT_THAT(levels, ElementsAre(1, 2, 3));
}

TEST(Start, AnAchievementHasItsTiersByGoalAndOneCounter)
{
    GivenTables tables;
    tables.Set("quest_achievement", "name|goal", {"acquire_c_hero|50", "|5", "Acquire_C_Hero|10"});
    for (int run = 0; run < 2; run++) Tables().InitTableAchievement();
    ASSERT_EQ(DataGlobal::LstQuestAchievement.size(), 1u);
    const auto& tiers = *DataGlobal::LstQuestAchievement.FindKey(eAchievement::acquire_c_hero);
    // Both spellings are the same achievement and the row without a name is dropped. Two tiers
    // after two runs also show that Init starts from an empty list.
    ASSERT_EQ(tiers.size(), 2u);
    // Sorted by goal, so 10 comes before 50 although its row is later; claims go through the tiers
    // in this order.
    EXPECT_EQ(tiers[0]->Count, 10);
    EXPECT_EQ(DataGlobal::LstCntQuestAchievement.size(), 1u);
}

TEST(Start, RaidBandsAreFiledByGradeAndTutorialsByStep)
{
    GivenTables tables;
    tables.Set("darkcrack_rank_table", "index|rank|rank_type", {"10105|1|num", "199|5|Percent"});
    tables.Set("tutorial_viewinfo_table", "id|step|string_index", {"3|0|5", "3|1|6", "3|1|7"});
    Tables().InitDarkCrackRank();
    Tables().InitTutorialTable();
    // The key is the index without its last two digits: 10105 / 100 = 101 and 199 / 100 = 1.
    EXPECT_THAT(DataGlobal::LstDarkCrackRank.ToListKey(), ElementsAre(101, 1));
    EXPECT_EQ(DataGlobal::GetTutorialViewInfo(3, 1)->string_index_, 6) << "the first of two equal steps";
    EXPECT_EQ(DataGlobal::GetTutorialViewInfo(3, 2), nullptr);
}

TEST(Start, AFormationIsPutTogetherFromItsAxes)
{
    GivenTables tables;
    tables.Set("battlepostable", "position|deckhero_3|deckenemy_diff|stagemove_speed",
        {"catacomb_z|-0.1|0|9", "catacomb_x|-2.5|3|2", "catacomb_y|1.5|0|9", "X|7|7|7", "catacomb_x|5|5|5", "darkcrack_x|7|7|7"});
    Tables().InitBattlePos();
    // Each row gives one axis, and the column deckhero_3 gives the third hero, at index 2. The
    // rows may come in any order, and the second catacomb_x with its 5 is ignored.
    EXPECT_EQ(DataGlobal::BattlePos.PosCatacombHeros[2], (LanePoint{-2.5f, 1.5f, -0.1f}));
    EXPECT_EQ(DataGlobal::BattlePos.PosCatacombEnemyDiff, (LanePoint{3, 0, 0}));
    // The speed is taken from the x row; the 9 in the rows for y and z isn't used.
    EXPECT_EQ(DataGlobal::BattlePos.StartCatacombMovePerSec, 2);
    // With only an x row the point stays at zero and isn't filled in part.
    EXPECT_EQ(DataGlobal::BattlePos.PosDarkCrackHeros[2], LanePoint{}) << "an axis is missing";
}

TEST(Start, CombatPowerWeighsEachStat)
{
    GivenTables tables;
    Tables().InitPowerCalculate();
    // Without a table each of these stats weighs 1: 100 + 20 + 5.
    EXPECT_EQ(Tables().GetCombatPower(100, 20, 5, 0, 0, 0, 0, 0, 0), 125);
    tables.Set("power_calculate", "name|coefficient", {"Health|0.5", "attack|9", "Health|7"});
    Tables().InitPowerCalculate();
    // Health now weighs 0.5, so this is 50 + 20 + 5. The attack row in lower case changes nothing,
    // and the second Health row doesn't replace the first.
    EXPECT_EQ(Tables().GetCombatPower(100, 20, 5, 0, 0, 0, 0, 0, 0), 75);
}

TEST(Texts, FollowTheLanguage)
{
    GivenTables tables;
    tables.Set("string_table", "id|KR|EN|CH_T",
        {"210007|알림|Notice|通知", "5||Only|", "9000000|a|a|a", "9000001|b|b|b", "210007|x|x|x"});
    struct Case
    {
        SystemLanguage language;
        const char* text;
    };
    // The table has no column for Japanese or simplified Chinese, so those two get the English
    // text. The second row for 210007 is never seen.
    for (const Case& c :
        {Case{SystemLanguage::Korean, "알림"}, {SystemLanguage::English, "Notice"}, {SystemLanguage::ChineseTraditional, "通知"},
            {SystemLanguage::Japanese, "Notice"}, {SystemLanguage::ChineseSimplified, "Notice"}})
    {
        DataGlobal::Language = c.language;
        EXPECT_EQ(Tables().GetString(210007), c.text);
    }
    // Blanks around the number and a plus sign are accepted, but the rest must be a whole number.
    // The language is still the last one of the loop above, which gives English.
    for (const char* id : {" 210007 ", "+210007"}) EXPECT_EQ(Tables().GetString(id), "Notice") << id;
    for (const char* id : {"210007a", "2.5", "", "6"}) EXPECT_EQ(Tables().GetString(id), "") << id;
    DataGlobal::Language = SystemLanguage::Korean;
    // The column exists but its cell is empty, and that isn't filled from English.
    EXPECT_EQ(Tables().GetString(5), "") << "no other language steps in";
    Tables().InitScrollText();
    // 9000000 itself is not a scroll text; the ids after it are.
    EXPECT_THAT(DataGlobal::LstScrollTextTable, ElementsAre(9000001));
}

TEST(HeroTables, AnswerWhatAGradeCostsAndAdds)
{
    GivenTables tables;
    tables.Set("hero_table", "id|prefab_name|skin_name", {"2101007|knight|red", "2102007|knight|blue", "2204001|eel|default"});
    tables.Set("special_upgrade", "grade|upgrade_stone|magic_birth|limit_level",
        {"rare|10|2|100", "legendary|90|8|800", "legendary|1|1|1"});
    tables.Set("hero_stats_table", "level|rare_hp", {"1|11", "2|12", "3|13"});
    // The outputs begin with values that no row holds, so one that wasn't written can be told from
    // one that was.
    int stone = -7, copies = -7, limit = 1500;
    // 2104007 has no row of its own in hero_table, only 2101007 and 2102007 have, and it is
    // answered all the same. The numbers come from the first legendary row, the grade it would
    // rise to.
    EXPECT_TRUE(Tables().SpecialUpgrade(2104007, stone, copies));
    EXPECT_EQ(std::pair(stone, copies), std::pair(90, 8));
    copies = 3;
    // The call succeeds and sets the stones but leaves copies alone, so a caller has to give
    // copies a value beforehand.
    EXPECT_TRUE(Tables().SpecialUpgrade(2204001, stone, copies));
    EXPECT_EQ(copies, 3) << "nobody is born epic";
    EXPECT_FALSE(Tables().SpecialUpgrade(2105007, stone, copies)) << "the highest grade";
    EXPECT_FALSE(Tables().SpecialUpgrade(2102007, stone, copies)) << "no row for unique";
    EXPECT_FALSE(Tables().SpecialUpgrade(2101008, stone, copies)) << "no such hero";
    EXPECT_TRUE(Tables().SpecialLevelUp(2102007, limit));
    // The limit comes from the row of the hero's present grade, rare, while the upgrade above
    // looks at the next grade.
    EXPECT_EQ(limit, 100);
    EXPECT_EQ(Tables().SpecialLevelUpMax(eHeroGradeType::epic), 5);

    // A level outside the table takes the nearest row: -5 gives level 1 and 99 gives level 3.
    EXPECT_EQ(Tables().GetHealthGrade(eHeroGradeType::rare, -5), 11);
    EXPECT_EQ(Tables().GetHealthGrade(eHeroGradeType::rare, 2), 12);
    EXPECT_EQ(Tables().GetHealthGrade(eHeroGradeType::rare, 99), 13);
    EXPECT_EQ(Tables().GetHealthGrade(eHeroGradeType::none, 2), 0);

    EXPECT_EQ(Tables().FindResourceNameToHeroTable("knight", "blue"), 2102007);
    // An unknown skin falls back to the first row with that prefab. The prefab name itself must
    // match in case, or the answer is -1.
    EXPECT_EQ(Tables().FindResourceNameToHeroTable("knight", "green"), 2101007);
    EXPECT_EQ(Tables().FindResourceNameToHeroTable("Knight", "red"), -1);
}
