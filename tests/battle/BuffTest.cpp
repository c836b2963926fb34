/*
 * Exercises BuffManager, which keeps its buffs by the unit that gave them: how they tick, renew,
 * add up, take hits and are refilled. The fixture's clear action sums the base values of the buffs
 * that end.
 */
#include "battle/units/UnitBase.h"
#include "tests/support/GameTest.h"

namespace
{
class Buffs : public GameTest
{
protected:
    int Ticks(float time)
    {
        int ticks = 0;
        BuffManager poison;
        poison.SetBuff(&fox, time, 10, {});
        // Steps of 0.02 seconds until UpdateBuff reports that no buff is left.
        while (!poison.UpdateBuff(0.02f, [&](Buff&) { ticks++; }, {})) {}
        return ticks;
    }

    UnitBase fox, bear;
    BuffManager shields;
    float left = 0; // by those that ended
    Buff::Action clear = [this](Buff& buff) { left += buff.mBaseValue; };
};
}

TEST_F(Buffs, WorkOnceASecond)
{
    EXPECT_EQ(Ticks(3), 3);
    EXPECT_EQ(Ticks(2.5f), 2);
    EXPECT_EQ(Ticks(0), 0);
}

TEST_F(Buffs, OfOneUnitAreRenewedAndOfSeveralAddUp)
{
    shields.SetBuff(&fox, 5, 30, {});
    // The same unit again replaces its buff: 40, not 70.
    shields.SetBuff(&fox, 2, 40, {});
    EXPECT_EQ(shields.Value(), 40);
    // 40 + 20 would be 60, but the last argument caps it at 50. The base value stays at 40, which
    // gives 47 together with the bear's 7.
    shields.AddBuff(&fox, 1, 20, {}, 50);
    EXPECT_EQ(shields.Value(), 50);
    shields.AddBuff(&bear, 9, 7, {});
    EXPECT_EQ(shields.Value(), 57);
    EXPECT_EQ(shields.BaseValue(), 47);
    // The fox's time is over, but the bear's 9 seconds aren't, so the manager isn't empty yet.
    EXPECT_FALSE(shields.UpdateBuff(5.1f, {}, clear));
    EXPECT_FALSE(shields.IsBuff(&fox));
    EXPECT_EQ(left, 40);
}

TEST_F(Buffs, AShieldThatBreaksLetsTheWholeHitThrough)
{
    static constexpr struct
    {
        // Against shields of 30 and 50, a hit of 40 breaks the first and strikes the second with
        // its full 40, which leaves 10. A hit of 60 breaks both and arrives undiminished. A hit of
        // exactly 30 uses up the first and goes no further.
        float hit, through, left;
    } cases[] = {{40, 0, 10}, {60, 60, 0}, {30, 0, 50}, {0, 0, 80}};
    for (const auto& [hit, through, rest] : cases)
    {
        shields = {};
        shields.SetBuff(&fox, 5, 30, {});
        shields.SetBuff(&bear, 5, 50, {});
        EXPECT_EQ(shields.DecBuff(hit, clear), through) << hit;
        EXPECT_EQ(shields.Value(), rest) << hit;
    }
}

TEST_F(Buffs, AreFilledUpToWhatTheyWere)
{
    shields.SetBuff(&fox, 5, 25, {});
    shields.DecBuff(15, clear);
    // 25 - 15 leaves 10, so of the 30 offered only 15 are taken, and that amount is returned.
    EXPECT_EQ(shields.IncBuff(30), 15);
    EXPECT_EQ(shields.Value(), 25);
}
