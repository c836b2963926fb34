// How an effect of many small pictures looks, shared by all that show it. Read from a text such as
//
//     # Gold that spills out and falls.
//     particles Figures/⭐
//       burst  12               so many at once; a second number: so many seconds after the start
//       rate   30 .5            so many a second, for so long; without the second number until it is stopped
//       life   .5 .9            seconds, between the two
//       area   40 10            where they begin, around the object; from: around that point instead
//       aim    90 60            degrees, counter-clockwise from the right, and how far to either side
//       speed  300 500
//       fall   1200             gathers so much speed downwards each second; drag slows them down
//       turn   0 360            at the start, spin each second; ahead: they look where they fly
//       size   .3 .5            of the picture
//       tint   #ffc93c #ff8800  colours between the two
//       grow   0:.4  over .3:1  1:.8      over its life, 0 to 1 (Keys.h); fade is its alpha
//       stay                    where they are when the object moves on
//
// Lengths are pixels (100 are one unit of the world). Several parts are drawn in their order.
#pragma once

#include "engine/animation/Keys.h"
#include "engine/sprites/Sprite.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct ParticleRange
{
    float low = 0, high = 0;
};

struct ParticlePart
{
    std::string picture;
    Sprite sprite;
    struct Burst
    {
        int count;
        float time;
    };
    std::vector<Burst> bursts;
    float rate = 0, rateSeconds = -1; // below 0: without end
    ParticleRange life{1, 1}, speed, turn, spin, size{1, 1};
    Vector2 from, area;
    float aim = 0, spread = 180, fall = 0, drag = 0;
    Color tints[2];
    Keys grow, fade;
    bool looksAhead = false, stays = false;
};

class ParticleData
{
public:
    static std::shared_ptr<const ParticleData> Load(std::string_view path); // "Effects/hit"; null when there is none
    ParticleData(std::string_view text, std::string_view name);             // a broken line is logged and left out

    std::vector<ParticlePart> parts;
    float LongestLife() const;
};
