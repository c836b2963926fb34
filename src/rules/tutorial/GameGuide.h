// A topic of the game guide: two pages with a picture each.
#pragma once

#include <cstdint>
#include <string>

struct game_guideData;

struct GameGuide
{
    std::string Name; // as the guide's button asks for it
    int32_t TitleName = 0;
    int32_t Description_01 = 0;
    std::string Image_01;
    int32_t Description_02 = 0;
    std::string Image_02;

    GameGuide() = default;
    explicit GameGuide(const game_guideData& row);
};
