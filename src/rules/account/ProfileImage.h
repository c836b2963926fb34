// A picture that a player may show beside his name.
#pragma once

#include <cstdint>
#include <string>

struct ProfileImage
{
    int32_t index = 0;        // also its place in the chooser
    int32_t hero_name_id = 0; // from 11 on, owning this hero unlocks it
    std::string sprite_reward;
};
