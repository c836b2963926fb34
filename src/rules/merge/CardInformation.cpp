/*
 * Derives a catalogue card's kind, merge level and shine from its id, and draws whether a new card
 * shines.
 */
#include "rules/merge/CardInformation.h"

#include "base/Random.h"
#include "foundation/Bit.h"
#include "rules/DataBase.h"

#include <algorithm>

CardInformation::CardInformation(
    int cardid, int nameid, std::string sprite, std::string flag, std::string result, std::string info, std::string reward)
    : cardID_(cardid),
      cardNameID_(nameid),
      cardImgeSprite_(std::move(sprite)),
      cardImgeSpriteFlag_(std::move(flag)),
      cardImgeSpriteInfo_(std::move(info)),
      cardImageReward_(std::move(reward)),
      specialResult_(std::move(result))
{
    const eCharacterType kind = DataHeroBase::GetIDToChar(cardid);
    if (kind == eCharacterType::HeroSpecial) cardGrade_ = SPECIAL;
    if (kind != eCharacterType::HeroNormal) return;

    const int number = DataHeroBase::GetIDToNumber(cardid);
    // Number 10 gives a plain card of level 10; number 11 gives level 10 too, but shining.
    isHighLight = number > HighLightLevel;
    cardLevel_ = std::min(HighLightLevel, number);
}

int64_t CardInformation::GetSortValue() const
{
    // Both parts are turned round, so a lower tribe or grade gives the larger part.
    return BIT::BD_INTTOLONG(5 - int(DataHeroBase::GetIDToTribe(cardID_)), 6 - int(DataHeroBase::GetIDToGrade(cardID_)));
}

bool IsShiningDrawn(const DataBase& base, float getshinytier, Random& random)
{
    const int times = int(getshinytier) != 0 ? int(getshinytier) : 1;
    const int chance = int(base.shining_rate_basis) * times;
    // The rest does not grow with the tier: with basis 10, rest 90 and tier 2, rolls 0 to 20 out
    // of 0 to 109 shine.
    return chance >= random.Below(chance + int(base.shining_rate_basis_rest));
}
