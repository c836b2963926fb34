// What the hit of each kind of skill does.
#include "tests/battle/SkillField.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class SkillKinds : public SkillField
{
protected:
    // All that one cast does to an enemy who has 50 of 100 health and whose own skill has cooled half way.
    std::string Cast(const char* kind, const Parameters& parameters)
    {
        Reset();
        // Doubles the caster's full health to 200 while the target keeps 100, so that a share of
        // the one cannot pass for a share of the other. An eighth heals the target from 50 to
        // 62.5, shown as 63, or to 75 when the caster's health is the measure.
        caster.mMultiHealth = 2;
        UnitBase& target = Put(1, 0, {3, 0});
        target.mHealth = 50;
        // Half of the two seconds. Wait() steps the caster alone, so this rate moves only if the
        // cast changes it.
        Teach(target, Row()).mUpdateCoolingTime = 1;
        Teach(caster, Row(kind, parameters));
        // Two seconds of cooling and two of casting: room for a whole volley, but not for a second
        // cast.
        Wait(4);

        std::string done;
        // Cuts off the slot and its colon, as there is one target only: "0:20" becomes "20".
        for (const std::string& hit : Hits()) done += Format("hit {0}, ", hit.substr(2));
        if (!target.IsAlive()) done += "dead, ";
        else if (target.mHealth != 50) done += Format("health {0}, ", std::lround(target.mHealth));
        if (target.IsStateWait()) done += Format("held {0}, ", target.mWaitTime);
        if (target.IsAlive() && target.SkillTimeRate() != 0.5f) done += Format("cooled {0}, ", target.SkillTimeRate());
        // The sign tells whether the unit holds the value as a buff or as a debuff. A row's
        // defense of -4 is a debuff of 4 and reads "defense -4".
        for (const eBuff buff : {eBuff::attack, eBuff::defense, eBuff::haste, eBuff::health_inc, eBuff::health_dec, eBuff::scale})
        {
            if (target.IsBuff(buff)) done += Format("{0} +{1}, ", NameOf(buff), target.Buff(buff));
            if (target.IsDebuff(buff)) done += Format("{0} -{1}, ", NameOf(buff), target.Debuff(buff));
        }
        // Drops the last comma and space. When nothing was done the subtraction wraps round to a
        // huge length, which substr() cuts to the empty text.
        return done.substr(0, done.size() - 2);
    }
};
}

TEST_F(SkillKinds, EachDoesWhatItsParametersSay)
{
    const Parameters stun = {{"attack_per", 2}, {"wait,stun", 3}};
    // Places matter as well as names, since effect_time occurs twice: first the gap between hits,
    // then how long the defense lasts. 2.5 times makes three hits.
    const Parameters volley = {
        {"attack_per", 2}, {"attack_times", 2.5f}, {"effect_time", 0.25f}, {"defense", -4}, {"effect_time", 5}};
    // Each effect is followed by its own time. One of the cases leaves out the last entry, and
    // without a time the change of scale does not happen.
    const Parameters giant = {{"health_inc_per", 0.25f}, {"effect_time", 5}, {"scale", 2}, {"effect_time", 5}};
    const struct
    {
        std::vector<const char*> kinds;
        Parameters parameters;
        const char* done;
    } cases[] = {
        {{"zahada_skill", "acri_skill", "treant_skill", "treant_skill2", "serios_skill", "pesado_skill", "karaka_skill"}, stun,
            "hit 20"},
        {{"acri_skill"}, {{"nonsense", 2}}, "hit 10"},
        {{"attack_per_skill", "tianjin_skill", "aidia_skill", "bighead_skill", "titan_skill1"}, stun, "hit 20, held 3"},
        {{"attack_per_skill"}, volley, "hit 20"},
        {{"attack_per_times_skill", "lizard_skill", "titan_skill2"}, volley, "hit 20, hit 20, hit 20"},
        {{"lizard_skill"}, {{"attack_per", 2}, {"attack_times", 0}, {"effect_time", 0.25f}}, "hit 20"},
        {{"titan_skill3"}, volley, "hit 20, hit 20, hit 20, defense -4"},
        {{"attack_skill", "lada_skill", "daya_skill"}, {{"attack", 3}, {"effect_time", 5}}, "attack +3"},
        {{"attack_skill"}, {{"attack", 3}}, ""},
        {{"haste_skill", "harsh_skill"}, {{"haste", -20}, {"effect_time", 5}}, "haste -20"},
        {{"ataa_skill"}, {{"defense", 3}, {"effect_time", 5}}, "defense +3"},
        {{"talasi_skill"}, giant, "health_inc +25"},
        {{"health_inc_per_skill", "blind_skill"}, giant, "health_inc +25, scale +2"},
        {{"blind_skill"}, {giant.begin(), giant.end() - 1}, "health_inc +25"},
        {{"hp_per_skill"}, {{"hp_per", 0.125f}}, "health 63"},
        {{"leto_skill"}, {{"hp_per", 0.125f}}, "health 75"},
        {{"health_dec_per_skill", "dhahiri_skill"}, {{"health_dec_per", 0.25f}, {"effect_time", 5}}, "health 25, health_dec -25"},
        {{"dhahiri_skill"}, {{"health_dec_per", 0.5f}, {"effect_time", 5}}, "dead"},
        {{"cooltime_per_skill", "stille_skill"}, {{"cooltime_per", 0.25f}}, "cooled 0.75"},
        {{"stille_skill"}, {{"cooltime_per", -3}}, "cooled 0"},
    };
    for (const auto& [kinds, parameters, done] : cases)
        for (const char* kind : kinds) EXPECT_EQ(Cast(kind, parameters), done) << kind;

    Reset();
    // Neither kind makes a skill. Teach() would take the last skill of a list that is empty, so
    // AddSkill() is called directly.
    for (const char* kind : {"defense_skill", "nonsense"}) caster.AddSkill(Row(kind));
    EXPECT_FALSE(caster.IsMakeSkill());
}

TEST_F(SkillKinds, OnlyTheFirstHitOfAVolleyPushesAndWhoFallsIsNotHitAgain)
{
    UnitBase &first = Put(1, 0, {1, 0}), &second = Put(1, 1, {1.5f, 0});
    UnitBaseSkillTableData row = Row("lizard_skill", {{"attack_per", 1}, {"attack_times", 3}, {"effect_time", 0.25f}});
    row.mSkillTargetCnt = 0;
    row.mSkillMovePos = 0.5f;
    Teach(caster, row);
    // Just long enough for the first hit, which reaches both. The other two follow at gaps of 0.25
    // and find only the second enemy.
    Wait(2.5f);
    first.SetStateDead();
    Wait(1.5f);
    // Goes through a copy, so that the lane's own list is left for Hits() to read.
    for (const UnitBaseDamage& hit : std::vector(lane.mLstUnitBaseDamage)) hit.SetDamage(hit.GetTarget());
    EXPECT_THAT(Hits(), ElementsAre("0:10", "1:10", "1:10", "1:10"));
    // One push of 0.5 from 1.5. Three pushes would have brought him to 3.
    EXPECT_FLOAT_EQ(second.mPosition.x, 2);
}

TEST_F(SkillKinds, AReflectionAnswersHitsUntilItsCastEnds)
{
    for (const char* kind : {"reflection_skill", "crab_skill"})
    {
        Reset();
        UnitBase& enemy = Put(1, 2, {3, 0});
        const auto answerTo = [&](float damage) {
            caster.SetDamage(eDamageType::Attack1, damage, &enemy, false, true);
            return Hits();
        };
        Teach(caster, Row(kind, {{"reflection", 0.5f}}));
        // The cast has begun, but its effect is due half a second later, so this blow gets no
        // answer.
        Wait(2);
        EXPECT_THAT(answerTo(10), IsEmpty());
        Wait(1);
        EXPECT_THAT(answerTo(40), ElementsAre("2:20"));
        // A shield of 10 against a blow of 10. It is used up by it, so the silence after the next
        // wait comes from the end of the cast.
        caster.AddBuff(eBuff::health_inc, &caster, 100, 10, "none");
        EXPECT_THAT(answerTo(10), IsEmpty()) << "the shield has taken it";
        Wait(1);
        EXPECT_THAT(answerTo(10), IsEmpty());
    }
}

TEST_F(SkillKinds, TwoReflectorsAnswerEachOtherOnceAFrameUntilNothingIsLeft)
{
    UnitBase& enemy = Put(1, 2, {1, 0});
    for (UnitBase* unit : {&caster, &enemy}) Teach(*unit, Row("reflection_skill", {{"reflection", 0.5f}}));
    // Past the 2.5 seconds at which both reflections begin, and well before the casts end at 4.
    Play(2.7f);
    caster.SetDamage(eDamageType::Attack1, 30, &enemy, false, true);
    Play(step);
    EXPECT_EQ(std::pair(caster.mHealth, enemy.mHealth), std::pair(70.f, 85.f));
    // Each answer is half of the one before. The caster loses 30 + 7.5 + 1.875 and so on, 40 in
    // all, and the enemy 15 + 3.75 and so on, 20 in all.
    Play(2);
    EXPECT_NEAR(caster.mHealth, 60, 0.01);
    EXPECT_NEAR(enemy.mHealth, 80, 0.01);
    EXPECT_THAT(Hits(), IsEmpty());
}
