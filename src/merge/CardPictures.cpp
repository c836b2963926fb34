#include "merge/CardPictures.h"

#include "base/Text.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "foundation/ConstClass.h"
#include "rules/merge/CardInformation.h"

#include <algorithm>

Sprite CardPictures::At(const std::vector<Sprite>& list, int index)
{
    return list.empty() ? Sprite() : list[size_t(std::clamp(index, 0, int(list.size()) - 1))];
}

Sprite CardPictures::Portrait(const CardInformation& card)
{
    if (card.cardGrade_ == CardInformation::SPECIAL) return Sprites::Find("SpecialHeroIcon", card.cardImgeSprite_ + "_");
    return Sprites::Find("NormalHeroIcon", card.cardImgeSpriteFlag_);
}

Sprite CardPictures::Whole(const CardInformation& hero) { return Sprites::Find("SpecialHeroIcon", hero.specialResult_); }

Sprite CardPictures::Reward(const CardInformation& card)
{
    return card.cardGrade_ == CardInformation::SPECIAL ? Whole(card)
                                                       : Sprites::Find(ConstClass::HERO_REWARD_ICON_ATLAS, card.cardImageReward_);
}

Sprite CardPictures::Ground(const CardInformation& card)
{
    return Sprites::Find("NormalHeroIcon", Format("ground_{0}", card.cardLevel_));
}

void CardPictures::ShowNormal(
    const CardInformation& card, const Ref<Image>& ground, const Ref<Image>& hero, const Ref<Text>& level)
{
    ground->sprite = Ground(card);
    hero->sprite = Sprites::Find("NormalHeroIcon", card.cardImgeSprite_);
    level->SetText(std::to_string(card.cardLevel_));
}
