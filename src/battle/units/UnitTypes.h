// The words in which units, their skills, their views and the lanes speak of a unit.
#pragma once

#include "collections/CompositeKeyOfList.h"
#include "collections/KeyPairOfList.h"
#include "engine/objects/Ref.h"
#include "foundation/Direct.h"
#include "tables/heroes/SkillTypes.h"

#include <memory>
#include <string>

class UnitBase;

enum class eState
{
    None,        // not on the field
    Spawn,       // appears where it stands
    Start,       // walks in
    StartWait,   // walks in, and does not join a walk on the spot afterwards
    SpawnWait,   // walks in unseen, then appears
    Idle,        // looks for a target
    Wait,        // held, as by a stun
    Slow,        // slows down to a halt and speeds up again
    Walk,        // on the spot
    FourBack,    // never entered: a knock-back runs beside any state
    Move,        // to its target
    MoveForward, // to a given point
    MoveEnd,     // back to where it came in, at double speed
    MoonWalk,    // back to its place while the land moves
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

enum class eSkillSubType
{
    None,
    SubSkill,
    Max
};
ENUM_NAMES(eSkillSubType, None, SubSkill, Max)

enum class eUnitType
{
    None,
    Pass,
    KingPass,
    Attack,
    KingAttack,
    Boss1,
    Boss2,
    DarkCrack
};

enum class ePowerType
{
    None,
    Physic,
    Magic,
    Max
};

// The row in which a near fighter comes at its target. `Top` is who looks up to it.
enum class eMovePos
{
    None, // straight
    Top,
    Middle,
    Bottom
};

// Whom a plain attack hits.
enum class eTargetRange
{
    None,
    Only,
    Range,
    Sector,
    Angle,
    All,
    Max
};

// Whom an attack or a skill is meant for. A unit shares the list with its view and effects, which see later changes.
using UnitTargets = CompositeKeyOfList<eNonTarget, Vector3, Ref<UnitBase>>;
using SharedTargets = std::shared_ptr<UnitTargets>;
using UnitEffectTargets = CompositeKeyOfList<eNonTarget, Vector3, Ref<UnitBase>, Vector3>; // each with the point of its effect
using UnitDistances = CompositeKeyOfList<float, float, Ref<UnitBase>>;

// The animations or the effects of a hold with their seconds; the first counts.
using TimedNames = KeyPairOfList<std::string, float>;
