// The pictures and texts by which screens show a tribe's land, and the stones that are found there.
#pragma once

#include "engine/sprites/Sprite.h"
#include "rules/heroes/HeroId.h"

struct TribeLand
{
    const char *button, *stone;
    int name, notice;
    int lock; // says at which stage it opens; 0: it is always open
    int stoneName;
    int tip; // which heroes do well there

    static const TribeLand& Of(eTribeType etribe); // the human land for a value that is no tribe
    Sprite ButtonSprite() const;
    Sprite StoneSprite() const;
};
