/*
 * Checks how buffs are priced, unlocked, sorted and bought, on a small table of their own. The
 * fixture fills that table and has the game read it; each test then sets levels, points, stage or
 * VIP level on the shared user and asks for the next level or its effect.
 */
#include "rules/DataBase.h"
#include "rules/heroes/HeroAlbum.h"
#include "rules/progress/TableBuff.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayerTest.h"

namespace
{
class Buffs : public PlayerTest
{
protected:
    Buffs()
    {
        // The second level of cardmax needs stage 20 and the third needs VIP level 2, so each
        // condition can fail alone. The table has to be set before InitBuffTable reads it.
        tables.Set("buff_table", "buff_type|buff_lv|require_stage|requier_vip_class|upgrade_coin|value",
            {"cardmax|1|0|0|10|1", "cardmax|2|20|0|20|2.9", "cardmax|3|0|2|30|4", "cardchargetime|1|0|0|99|2",
                "humanattack|1|0|0|999|5"});
        JsonTableMgr::Instance().InitBuffTable();
    }
};
}

TEST_F(Buffs, AreBoughtLevelByLevel)
{
    struct Case
    {
        int level;
        int64_t points;
        int stage, vip;
        eFind next;
        bool isEnabled;
    };
    // Each limit is tried just below and just at its value: 9 and 10 points, stages 19 and 20, VIP
    // levels 1 and 2. The last row has 98 points, one short of cardchargetime, so that
    // IsEnableBuffCard speaks for cardmax alone.
    static constexpr Case cases[] = {{0, 9, 0, 0, eFind::find, false}, {0, 10, 0, 0, eFind::find, true},
        {1, 50, 19, 0, eFind::find, false}, {1, 50, 20, 0, eFind::find, true}, {2, 50, 20, 1, eFind::find, false},
        {2, 50, 20, 2, eFind::find, true}, {3, 98, 20, 2, eFind::complete, false}};
    for (const Case& c : cases)
    {
        user.Buff.SetBuffValue(eDataBuff::cardmax, c.level);
        user.ReturnPoint() = c.points;
        UnitBaseData::Instance().Chapters().mMaxStage = c.stage;
        user.VIPLevel() = c.vip;
        std::shared_ptr<TableBuff> next;
        EXPECT_EQ(user.BuffNextTable(eDataBuff::cardmax, next), c.next) << c.level;
        // At the highest level the next row is that level again, reported as complete.
        EXPECT_EQ(next->level, std::min(3, c.level + 1));
        EXPECT_EQ(user.IsEnableBuff(*next), c.isEnabled) << c.level;
        EXPECT_EQ(user.IsEnableBuffCard(), c.isEnabled) << c.level;
        EXPECT_FALSE(user.IsEnableBuffBattle());
    }
    std::shared_ptr<TableBuff> none;
    EXPECT_EQ(user.BuffNextTable(eDataBuff::getshinytier, none), eFind::none); // not in the table
    EXPECT_EQ(none, nullptr);
}

TEST_F(Buffs, StandInTheOrderOfWhatThePlayersLevelNeeds)
{
    user.Buff.SetBuffValue(eDataBuff::cardmax, 2);
    DataGlobal::SortBuffList();
    // The table names cardmax first, so this order can only come from sorting.
    EXPECT_EQ(DataGlobal::LstTableBuffCard.ToListKey(), (std::vector{eDataBuff::cardchargetime, eDataBuff::cardmax}));
}

TEST_F(Buffs, RaiseTheChargesAndTheirTime)
{
    DataGlobal::Base.charge_base_speed = 10;
    EXPECT_EQ(user.MaxChargeCnt(), 7);
    user.Buff.SetBuffValue(eDataBuff::cardmax, 2);
    EXPECT_EQ(user.MaxChargeCnt(), 9); // 2.9 are two
    user.Buff.SetBuffValue(eDataBuff::cardchargetime, 1);
    // The buff adds its 2 to the base of 10, and a running charge booster then halves the 12 to 6.
    EXPECT_EQ(user.ChargeTime(), 12);
    user.DataTime.AddCardChargeTime(5);
    EXPECT_EQ(user.ChargeTime(), 6);
}

TEST_F(Buffs, AreSoldOnceForEachLevelWithoutAServer)
{
    user.ReturnPoint() = 35;
    // The first level costs 10 of 35 points. The second would cost 20 of the 25 left, so it is the
    // stage and not the price that stops it.
    for (int i = 0; i < 3; i++) user.AddBuff(eDataBuff::cardmax);
    EXPECT_EQ(user.Buff.BuffValue(eDataBuff::cardmax), 1); // the next one needs stage 20
    EXPECT_EQ(user.ReturnPoint(), 25);
}
