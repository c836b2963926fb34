/*
 * Checks the tables of the catacomb, the raid and the dispatches and complains of rows that break
 * their rules. CheckModes runs the three parts one after another; they share nothing but content,
 * so a fault found in one does not stop the next. The two wave tables and the raid's rank table go
 * through CheckGrades, which depends on the order in which the rows stand.
 */
#include "tools/check/Content.h"

#include "rules/heroes/HeroId.h"
#include "tables/heroes/BattleTables.h"
#include "tables/stages/ModeTables.h"

namespace
{
// Grades are the four tribes, and each has its waves numbered from 1 on.
template<class Row>
void CheckGrades(Content& content, const TableLoader<Row>& table, const char* column, int Row::*code, int step)
{
    // Holds the last place given out in each grade, from 0 on. With step 1000, code 2003 is grade
    // 2 and number 3, so it is right only as the third row of grade 2. Step 100 splits 203 the
    // same way.
    std::map<int, int> numbers;
    for (const Row& row : table)
    {
        const int grade = row.*code / step, number = row.*code % step;
        // A code outside the four grades gets no entry in numbers, so the count at the end sees
        // real grades alone. The place moves on at a wrong row too: after 1001, both 1003 and 1004
        // are told, standing in places 2 and 3.
        if (grade < 1 || grade > 4) content.Complain(row, column, "{0} is of grade {1}; there are 1 to 4", row.*code, grade);
        else if (number != ++numbers[grade])
            content.Complain(row, column, "{0} stands in place {1} of its grade", row.*code, numbers[grade]);
    }
    if (numbers.size() != 4) content.Complain(table.TableName(), "{0} of the 4 grades have rows", numbers.size());
}

template<class Row> void CheckChance(Content& content, const Row& row, const char* column, float chance)
{
    // Written as a negated range so that NaN, which fails both comparisons, is told as well.
    if (!(chance >= 0 && chance <= 1)) content.Complain(row, column, "{0} is no chance; write 0 to 1", chance);
}

void CheckCatacomb(Content& content)
{
    CheckGrades(content, content.Table<catacomb_tableData>(), "boss_grade", &catacomb_tableData::boss_grade_, 1000);
    for (const catacomb_tableData& wave : content.Table<catacomb_tableData>())
    {
        CheckChance(content, wave, "king_rate", wave.king_rate_);
        CheckChance(content, wave, "boss_gethero_rate", wave.boss_gethero_rate_);
        CheckChance(content, wave, "king_gethero_rate", wave.king_gethero_rate_);
        if (!content.Table<boss_growth_statsData>().FindTable("level_", wave.boss_level_))
            content.Complain(wave, "boss_level", "level {0} has no growth", wave.boss_level_);
    }

    const catacomb_base_tableData* tickets =
        content.Table<catacomb_base_tableData>().FindTable("name_", "catacomb_purchase_count");
    if (!tickets) return;
    if (tickets->value2_ != "day")
        content.Complain(
            *tickets, "value2", "tickets are offered for a day; with \"{0}\" they would never come back", tickets->value2_);
    // The prices are one list parted by commas: with a value1 of 3, "10,20,30" fits and "10,20"
    // does not.
    if (int(Split(tickets->consume_, ',').size()) != int(tickets->value1_))
        content.Complain(*tickets, "consume", "{0} tickets need as many prices", tickets->value1_);
}

void CheckRaid(Content& content)
{
    CheckGrades(content, content.Table<darkcrack_tableData>(), "boss_grade", &darkcrack_tableData::boss_grade_, 1000);
    CheckGrades(content, content.Table<darkcrack_rank_tableData>(), "index", &darkcrack_rank_tableData::index_, 100);
    const darkcrack_tableData* before = nullptr;
    for (const darkcrack_tableData& wave : content.Table<darkcrack_tableData>())
    {
        // A new grade starts its damage afresh: 2001 need only be above 0, however high the last
        // wave of grade 1 was, while 1006 must be above 1005.
        const bool isSameGrade = before && before->boss_grade_ / 1000 == wave.boss_grade_ / 1000;
        if (before && before->boss_grade_ > wave.boss_grade_)
            content.Complain(wave, "boss_grade", "grades follow each other from 1 to 4");
        if (wave.damage_ <= (isSameGrade ? before->damage_ : 0))
            content.Complain(wave, "damage", "{0} is not above the wave before", wave.damage_);
        if (DataHeroBase::GetIDToChar(wave.boss_id_) != eCharacterType::DarkCrack)
            content.Complain(wave, "boss_id", "{0} is no raid boss; their ids start with 5", wave.boss_id_);
        before = &wave;
    }
}

void CheckDispatches(Content& content)
{
    for (const exploration_tableData& dispatch : content.Table<exploration_tableData>())
    {
        std::string problem;
        // The problem text is not used here, since CheckReferences reads the same column and tells
        // it.
        if (ReadReward(dispatch.reward_, problem).empty())
            content.Complain(dispatch, "reward", "a dispatch brings something; its row in the list shows it");
        if (dispatch.trib_ == "none" || Split(dispatch.trib_, ',').size() > 3)
            content.Complain(dispatch, "trib", "one to three heroes go, not \"{0}\"", dispatch.trib_);
        if (dispatch.requ_grade_ == "none")
            content.Complain(
                dispatch, "requ_grade", "a dispatch without a lowest grade is not offered; write magic where everybody may go");
        if (dispatch.time_ <= 0) content.Complain(dispatch, "time", "a dispatch takes time, not {0} seconds", dispatch.time_);
    }
}
}

void CheckModes(Content& content)
{
    CheckCatacomb(content);
    CheckRaid(content);
    CheckDispatches(content);
}
