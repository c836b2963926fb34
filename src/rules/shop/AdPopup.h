// A hero who is promoted on the page that stands in for a missing advert.
#pragma once

#include <cstdint>
#include <string>

struct ad_popupData;

struct AdPopup
{
    int32_t ID = 0;
    std::string ResourceName; // background
    std::string SpriteInfo;
    std::string TribeIcon;
    int32_t HeroName = 0;
    int32_t HeroDescription = 0;
    std::string SkillIcon;
    int32_t SkillInfoID = 0;

    AdPopup() = default;
    explicit AdPopup(const ad_popupData& row);
};
