// How cards are pictured, for all screens that show one.
#pragma once

#include "engine/objects/Ref.h"
#include "engine/sprites/Sprite.h"

#include <vector>

class Image;
class Text;
struct CardInformation;

namespace CardPictures
{
// The entry of a template's list for a grade, a tribe or a count: beyond its ends the nearest one, none of an empty list.
Sprite At(const std::vector<Sprite>& list, int index);

Sprite Portrait(const CardInformation& card); // of the lane's slots and the special heroes' cells

Sprite Bust(const CardInformation& card);   // of small tiles; it looks left
Sprite Whole(const CardInformation& hero);  // a special hero from head to foot
Sprite Reward(const CardInformation& card); // what is won or given: a special hero whole

Sprite Ground(const CardInformation& card); // of a normal hero's level, of a special one's grade

// Of a small cell for rewards, in which this hero's bust is shown, or without one an item. Some cells have no ground.
void ShowGround(const CardInformation* hero, Image* ground, const Ref<Image>& picture);

// A card of the board: the ground of its level, its hero and its number.
void ShowNormal(const CardInformation& card, const Ref<Image>& ground, const Ref<Image>& hero, const Ref<Text>& level);
}
