// The main lane with units that stand still. Only the skills of `caster`, a hero at the origin, are stepped;
// the hits that they send off stay in the lane's list.
#pragma once

#include "battle/skills/UnitBaseSkill.h"
#include "tables/heroes/SkillTable.h"
#include "tests/support/UnitTest.h"

class SkillField : public UnitTest
{
protected:
    static constexpr float Step = 0.125f; // sums of it are exact

    // The free parameters of a row.
    using Parameters = std::vector<std::pair<std::string, float>>;

    SkillField()
    {
        battle.meBattleType = eBattleType::ZOrna;
        Reset();
    }

    void Reset() // the caster alone
    {
        for (BattleField::Side& side : lane.mArrsStateMachine)
            for (const std::shared_ptr<UnitBase>& unit : side) unit->ClearHero();
        lane.mLstUnitBaseDamage.clear();
        Put(0, 0, {0, 0});
    }

    UnitBase& Put(int side, int slot, Vector3 place)
    {
        UnitBase& unit = Stand(side, slot, place);
        unit.mDefense = 0;    // so that damage is the attack
        unit.mTimeAttack = 0; // who never attacks needs no target of his own to cast
        return unit;
    }

    // Every 2 seconds at the nearest enemy, from anywhere. It hits after half a second and is over after two.
    static UnitBaseSkillTableData Row(const char* kind = "acri_skill", const Parameters& parameters = {{"attack_per", 2}})
    {
        hero_skill_tableData cells;
        cells.level_ = "111";
        cells.effecttype_ = kind;
        const std::pair<std::string*, float*> slots[] = {{&cells.sreserved_1_, &cells.reserved_1_},
            {&cells.sreserved_2_, &cells.reserved_2_}, {&cells.sreserved_3_, &cells.reserved_3_},
            {&cells.sreserved_4_, &cells.reserved_4_}, {&cells.sreserved_5_, &cells.reserved_5_}};
        for (size_t i = 0; i < parameters.size(); i++) std::tie(*slots[i].first, *slots[i].second) = parameters[i];

        UnitBaseSkillTableData row(cells);
        row.meArouseCoolingTimeType = eArouseCoolingTimeType::time;
        row.meArouseObjectType = eArouseObjectType::enemy;
        row.meArouseTargetType = eArouseTargetType::distancemin;
        row.meArouseEffectRangeType = eArouseEffectRangeType::only;
        row.mSkillCoolingValue = row.mSkillEndTime = row.mSkillMovePerSec = 2;
        row.mSkillArouseTime = 0.5f;
        row.mSkillTargetCnt = 1;
        row.mSkillAttackRange = row.mSkillEffectRange = row.mSkillAttackDelay = row.mSkillMovePos = 0;
        row.mSkillEffectMaxCnt = row.mSkillTimes = 0;
        return row;
    }

    static UnitBaseSkill& Teach(UnitBase& unit, const UnitBaseSkillTableData& row)
    {
        unit.AddSkill(row);
        unit.UnitBaseToSkillStart();
        return *(row.meSkillActiveType == eSkillActiveType::random ? unit.mLstRandom : unit).back().value;
    }

    void Wait(float seconds)
    {
        for (float time = 0; time < seconds; time += Step) caster.SkillUpdate(Step);
    }

    // "2:20" for each hit sent off since the last call: the slot of its target, and its damage.
    std::vector<std::string> Hits()
    {
        std::vector<std::string> hits;
        for (const UnitBaseDamage& hit : std::exchange(lane.mLstUnitBaseDamage, {}))
            hits.push_back(Format("{0}:{1}", hit.GetTarget()->mPos, std::lround(hit.mDamage)));
        return hits;
    }

    UnitBase& caster = *lane.Unit(0, 0);
};
