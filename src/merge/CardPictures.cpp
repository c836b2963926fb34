/*
 * Looks up the sprite that fits a card's grade, level and picture names, and puts it on the images
 * of a cell. The lookups only return a sprite; ShowGround and ShowNormal write what they find into
 * the widgets handed to them.
 */
#include "merge/CardPictures.h"

#include "base/Text.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "foundation/ConstClass.h"
#include "rules/merge/CardInformation.h"

#include <algorithm>

Sprite CardPictures::At(const std::vector<Sprite>& list, int index)
{
    // With 3 entries, index 7 gives the last and -1 the first. The empty case goes first, as clamp
    // needs a lower bound no higher than the upper.
    return list.empty() ? Sprite() : list[size_t(std::clamp(index, 0, int(list.size()) - 1))];
}

Sprite CardPictures::Portrait(const CardInformation& card)
{
    if (card.cardGrade_ == CardInformation::SPECIAL) return Sprites::Find("SpecialHeroIcon", card.cardImgeSprite_ + "_");
    return Sprites::Find("NormalHeroIcon", card.cardImgeSpriteFlag_);
}

Sprite CardPictures::Bust(const CardInformation& card)
{
    return Sprites::Find(ConstClass::HERO_REWARD_ICON_ATLAS, card.cardImageReward_);
}

Sprite CardPictures::Whole(const CardInformation& hero) { return Sprites::Find("SpecialHeroIcon", hero.specialResult_); }

Sprite CardPictures::Reward(const CardInformation& card)
{
    return card.cardGrade_ == CardInformation::SPECIAL ? Whole(card) : Bust(card);
}

Sprite CardPictures::Ground(const CardInformation& card)
{
    static constexpr const char* Grades[] = {"card-magic", "card-rare", "card-unique", "card-epic", "card-legendary"};
    // Grade 1 gives card-magic and 5 card-legendary; a grade outside that range takes the nearer
    // end.
    if (card.cardGrade_ == CardInformation::SPECIAL)
        return Sprites::Find("shapes", Grades[std::clamp(int(DataHeroBase::GetIDToGrade(card.cardID_)), 1, 5) - 1]);
    return Sprites::Find("NormalHeroIcon", Format("ground_{0}", card.cardLevel_));
}

void CardPictures::ShowGround(const CardInformation* hero, Image* ground, const Ref<Image>& picture)
{
    if (ground && ground->sprite) ground->sprite = hero ? Ground(*hero) : Sprites::Find("shapes", "card-item");
    // An item sets the scale back to 1, so a cell that showed a hero before doesn't mirror it.
    picture->Owner()->SetScale({hero ? -1.0f : 1.0f, 1, 1}); // heroes look right
}

void CardPictures::ShowNormal(
    const CardInformation& card, const Ref<Image>& ground, const Ref<Image>& hero, const Ref<Text>& level)
{
    ground->sprite = Ground(card);
    hero->sprite = Sprites::Find("NormalHeroIcon", card.cardImgeSprite_);
    level->SetText(std::to_string(card.cardLevel_));
}
