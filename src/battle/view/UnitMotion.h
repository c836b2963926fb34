// How a unit moves, and the places on it where effects appear. Skeletons name their animations, events and bones so.
#pragma once

#include "base/Enums.h"

enum class eAniType
{
    none,
    spawn,
    idle,
    walk,
    attack_1,
    skill_1,
    skill_2,
    skill_3,
    stun,
    down,
    die
};
ENUM_NAMES(eAniType, none, spawn, idle, walk, attack_1, skill_1, skill_2, skill_3, stun, down, die)

enum class eEventType
{
    none,
    action_1,
    action_2
}; // none: the animation's start
ENUM_NAMES(eEventType, none, action_1, action_2)

enum class eEffectPos
{
    hp,
    hitpoint,
    bullet,
    pivot,
    entire,
    bottom,
    damage,
    buff
};
ENUM_NAMES(eEffectPos, hp, hitpoint, bullet, pivot, entire, bottom, damage, buff)
