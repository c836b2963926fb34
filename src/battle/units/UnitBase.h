// One hero or monster on a lane.
#pragma once

#include "battle/rules/BattleType.h"
#include "battle/skills/Buff.h"
#include "collections/CompositeKeyOfList.h"
#include "engine/objects/Ref.h"
#include "foundation/Direct.h"
#include "tables/heroes/SkillTypes.h"

#include <memory>
#include <string>

class DataHero;
class UnitBaseObject;

enum class eState
{
    None, // not on the field
    Spawn,
    Start,
    StartWait,
    SpawnWait,
    Idle,
    Wait, // held, as by a stun
    Slow,
    Walk,
    FourBack,
    Move,
    MoveForward,
    MoveEnd,
    MoonWalk,
    Attack,
    SkillMove,
    SkillAttack,
    Dead,
    DeadAlive, // knocked out, but still there
    End,
    Erase,
    Respawn,
    Win,
    Stop,
    Max
};
ENUM_NAMES(eState, None, Spawn, Start, StartWait, SpawnWait, Idle, Wait, Slow, Walk, FourBack, Move, MoveForward, MoveEnd,
    MoonWalk, Attack, SkillMove, SkillAttack, Dead, DeadAlive, End, Erase, Respawn, Win, Stop, Max)

enum class eDamageType
{
    none,
    Attack1,
    Attack2,
    Skill1,
    Skill2,
    Skill3,
    Skill4,
    Max
};

class UnitBase : public Object
{
public:
    // Whom an attack or a skill is meant for: shared by the unit with its view, which sees later changes.
    using Targets = CompositeKeyOfList<eNonTarget, Vector3, Ref<UnitBase>>;

    eManagerType meManagerType = eManagerType::none; // the lane
    int32_t mIndex = 0, mPos = 0;                    // its side, 0 being the player's, and its place there
    eState meState = eState::None;
    eDirect meDirect = eDirect::Left;
    Vector3 mPosition;
    float mAttackPerSec = 1; // how fast what it throws flies
    float mSkillScale = 1;
    std::shared_ptr<DataHero> mDataHero; // who it is
    Ref<UnitBaseObject> mObjectHero;     // its view

    bool IsOwn() const { return mIndex == 0; }
    bool IsAlive() const;
    float HealthRate() const;       // 0 to 1
    float HealthShieldRate() const; // with its shields
    float SkillTimeRate() const;    // how far its next skill is
    float HASTE() const;            // 1: as fast as it was made
    bool IsBuff(eBuff ebuff) const;
    float BaseBuff(eBuff ebuff) const; // sum of what its buffs of a kind began with

    // Where a target lies. `Left` is who stands at the smaller x, and so looks to larger ones.
    static eDirect Direct(Vector3 position, Vector3 target);
    static float TargetAngle(Vector3 position, Vector3 target); // between the horizontal and the line to it, 0 to 90
};
