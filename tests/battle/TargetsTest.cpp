// Whom a unit finds and chooses.
#include "tests/battle/SkillField.h"

namespace
{
// Puts enemies around a caster at the origin and writes search results as strings of slot digits,
// so that one comparison covers both who was found and in which order.
class TargetSearch : public SkillField
{
protected:
    static constexpr eNonTarget Off = eNonTarget::off;

    void PutEnemies(const std::vector<Vector3>& places) // from slot 0 on
    {
        Reset();
        // With this direction the front is the side of larger x, as the FindFront case below
        // shows.
        caster.meDirect = eDirect::Left;
        for (size_t slot = 0; slot < places.size(); slot++) Put(1, int(slot), places[slot]);
    }
    template<class List> static std::string Slots(const List& targets) // "201"
    {
        std::string slots;
        for (const auto& target : targets) slots += std::to_string(target.key3->mPos);
        return slots;
    }
    std::string Choose(eTargetRange kind, float range, int count = 0) // the list, then the main target: "20>2"
    {
        const Vector3 point = lane.MakeTargetEnemy(kind, range, count, &caster, Off, caster.mUnitBaseTarget);
        // The returned point is the main target's place, or the caster's own when nobody was
        // chosen.
        EXPECT_EQ(point, caster.mUnitBaseTarget ? caster.mUnitBaseTarget->mPosition : caster.mPosition);
        return Slots(*caster.mLstUnitBaseTarget) + (caster.mUnitBaseTarget ? Format(">{0}", caster.mUnitBaseTarget->mPos) : "");
    }
};
}

TEST_F(TargetSearch, MonstersWithoutASlotStandInForTheSecondRow)
{
    PutEnemies({{1, 0}, {2, 0}, {3, 0}});
    lane.Unit(1, 0)->SetStateDead();
    lane.Unit(1, 1)->mIsStart = true;
    EXPECT_EQ(Slots(lane.MakeHeroAll(false, &caster, Off)), "2") << "not the dead, nor who still walks in";

    const auto walker = std::make_shared<UnitBase>(eManagerType::none, -1, 7);
    walker->SetDataHero(0, Knight, 1);
    EXPECT_EQ(Slots(lane.MakeHeroAll(false, walker.get(), Off)), "") << "he is not on the field yet";
    // Once listed, he replaces the enemy row for searches: slot 2, found before, is missing from
    // the next result.
    lane.mLstUnitBaseMonster = {walker};
    EXPECT_EQ(Slots(lane.MakeHeroAll(false, &caster, Off)), "7");
    EXPECT_EQ(Slots(lane.MakeHeroAll(false, walker.get(), Off)), "0");
    EXPECT_EQ(Slots(lane.MakeHeroAll(true, walker.get(), Off)), "7");
    EXPECT_EQ(Slots(lane.FindHealth(true, walker.get(), Off, true)), "");
}

TEST_F(TargetSearch, ShapesEndAtTheirEdges)
{
    // Edges count as inside: distance 3 is found and 3.01 is not. Slot 2, straight above, is not
    // in front but still belongs to the area. Around {2, 0} with radius 1, slot 0 lies exactly on
    // the edge.
    PutEnemies({{3, 0}, {3.01f, 0}, {0, 1}, {1, 1.01f}, {-1, 0}});
    EXPECT_EQ(Slots(lane.MakeHeroAll(false, &caster, Off, 3)), "0234");
    EXPECT_EQ(Slots(lane.FindFront(false, &caster, Off)), "013");
    EXPECT_EQ(Slots(lane.FindPositionFront(false, &caster, Off, 2)), "2");
    EXPECT_EQ(Slots(lane.FindUpDown(false, &caster, Off, 3)), "24");
    EXPECT_EQ(Slots(lane.FindArea(false, &caster, Off)), "0123");
    EXPECT_EQ(Slots(lane.FindDistanceRange(false, &caster, {2, 0}, Off, 1)), "0");

    // The sector is bounded by slope and by distance. 1 up on 3 along is about 18 degrees and
    // passes, 1.5 on 3 is about 27 and fails, and 5.01 is too far. Slot 2 shows that it opens to
    // the back as well.
    PutEnemies({{3, 1}, {3, 1.5f}, {-3, 1}, {0, 2}, {5.01f, 0}});
    EXPECT_EQ(Slots(lane.FindSector(false, &caster, Off, 5)), "023");

    // Piercing lists the farthest first, here x = 6, 4, 2, leaves out slot 2 as too far off the
    // line and slot 4 as behind, and takes a range of 0 as no limit. FindDistance lists the
    // nearest first.
    PutEnemies({{2, 0}, {6, 0}, {3, 2}, {4, 0.4f}, {-2, 0}});
    EXPECT_EQ(Slots(lane.FindPiercing(false, &caster, Off, 0)), "130");
    EXPECT_EQ(Slots(lane.FindDistance(false, &caster, Off, false)), "04231") << "equals stay in order";

    PutEnemies({{1, -1}, {1, 1}, {-1, -1}, {-2, -2}, {2, 2}});
    // The flag picks the half of the front: true takes y above the caster, false y below.
    EXPECT_EQ(Slots(lane.FindArea(false, &caster, Off, true)), "14");
    EXPECT_EQ(Slots(lane.FindArea(false, &caster, Off, false)), "0");

    // The same circle three ways: a line runs on in both directions, a ray only forwards, and a
    // segment ends at its second point, here more than 0.5 short of the circle's centre.
    EXPECT_TRUE(lane.LineIntersectSphere({0, 0}, {2, 0}, {-3, 0.4f}, 0.5f));
    EXPECT_FALSE(lane.RayIntersectSphere({0, 0}, {1, 0}, {-3, 0.4f}, 0.5f));
    EXPECT_TRUE(lane.RayIntersectSphere({0, 0}, {1, 0}, {3, 0.4f}, 0.5f));
    EXPECT_FALSE(lane.LineSegmentIntersectSphere({0, 0}, {2, 0}, {3, 0.4f}, 0.5f));
}

TEST_F(TargetSearch, AUnitAttacksTheMostLevelEnemyInRangeAndElseWalksToTheMostLevel)
{
    // Slots 1 to 3 are level with the caster and slot 0 stands at 45 degrees, 1.41 away. Level
    // comes before near, so All lists 2, 3, 1, 0. A range of 1.5 reaches only slot 0. With a range
    // of 0 the list stays empty, but slot 2 is still the main target to walk to.
    const std::vector<Vector3> enemies = {{1, 1}, {4, 0}, {2, 0}, {2.01f, 0}};
    const struct
    {
        std::vector<Vector3> enemies;
        eTargetRange kind;
        float range;
        int count;
        const char* chosen;
    } cases[] = {{enemies, eTargetRange::Only, 2, 0, "2>2"}, {enemies, eTargetRange::None, 1.5f, 0, "0>0"},
        {enemies, eTargetRange::Only, 0, 0, ">2"}, {enemies, eTargetRange::Range, 2, 0, "20>2"},
        {enemies, eTargetRange::Angle, 9, 2, "23>2"}, {enemies, eTargetRange::Sector, 3, 0, "23>2"},
        {enemies, eTargetRange::All, 0, 0, "2310>2"}, {enemies, eTargetRange::Max, 9, 0, ">2"},
        {{}, eTargetRange::All, 9, 0, ""}};
    for (const auto& c : cases)
    {
        PutEnemies(c.enemies);
        EXPECT_EQ(Choose(c.kind, c.range, c.count), c.chosen) << int(c.kind);
    }

    PutEnemies({{2, 1}, {2, -1}});
    UnitBase& ally = Put(0, 1, {0, 0});
    lane.MakeTargetEnemyDistance(&ally);
    EXPECT_EQ(Slots(ally.mLstUnitBaseDistance), "10") << "of two alike, the one in his own slot";

    Put(0, 2, {-9, 0});
    // The caster in slot 0 is not among his own targets.
    lane.MakeTargetOwn(eTargetRange::Range, 0, 0, &caster, Off, caster.mUnitBaseTarget);
    EXPECT_EQ(Slots(*caster.mLstUnitBaseTarget), "12") << "turned against his own, a range of 0 is no limit";
}

TEST_F(TargetSearch, SomeBattlesShareOutTheEnemies)
{
    // An ally already aims at slot 1, whose limit is set to 0. ZOrna takes this nearest enemy all
    // the same, Pass and Attack go on to slot 2, and TOrvo takes slot 0 although it stands at 9,
    // beyond the range of 3.
    const std::pair<eBattleType, const char*> cases[] = {
        {eBattleType::ZOrna, "1>1"}, {eBattleType::Pass, "2>2"}, {eBattleType::Attack, "2>2"}, {eBattleType::TOrvo, "0>0"}};
    for (const auto& [type, chosen] : cases)
    {
        PutEnemies({{9, 0}, {1, 0}, {2, 0}});
        Put(0, 1, {0, 1}).mUnitBaseTarget = lane.Unit(1, 1);
        lane.Unit(1, 1)->mMaxTargetCnt = 0;
        battle.meBattleType = type;
        EXPECT_EQ(Choose(eTargetRange::Only, 3), chosen) << NameOf(type);
    }
}
