// A card of the catalogue: what all cards of one id share. The player's state keeps the catalogue, one entry for each row of
// the hero table.
#pragma once

#include "rules/heroes/HeroId.h"

#include <cstdint>
#include <string>

struct DataBase;
class Random;

struct CardInformation
{
    enum CARD_GRADE
    {
        NORMAL,
        SPECIAL
    }; // a merge card or a special hero; no grade of the hero

    static constexpr int HighLightLevel = 10;     // the highest of normal cards; such a card may shine
    static constexpr int dummyMergeMaxLevel = 11; // stands for "a special hero" where the level of a merge result is asked

    int32_t cardID_ = 0;
    int32_t cardNameID_ = 0;
    CARD_GRADE cardGrade_ = NORMAL;
    std::string cardImgeSprite_;
    std::string cardImgeSpriteFlag_;
    std::string cardImgeSpriteInfo_; // the display on information screens
    std::string cardImageReward_;
    std::string specialResult_;
    int32_t cardLevel_ = 1; // of a normal card its merge level, of a special hero the level of the player's own
    bool isHighLight = false;

    CardInformation() = default;
    CardInformation(
        int cardid, int nameid, std::string sprite, std::string flag, std::string result, std::string info, std::string reward);

    int CARDNOGRADE() const { return DataHeroBase::MakeIDNoGrade(cardID_); }
    int GetLevel() const { return cardGrade_ == SPECIAL ? cardLevel_ : 1; } // a normal card always fights at hero level 1
    int64_t GetSortValue() const;
};

// Whether a new level-10 card shines. The player's buff `getshinytier` raises the chance.
bool IsShiningDrawn(const DataBase& base, float getshinytier, Random& random);
