// The two ways in which a player pays for a favour in the middle of the game. `decided` hears true when the price
// was agreed to or the advert's reward was earned; it may come when the screen that asked has gone.
#pragma once

#include "engine/sprites/Sprite.h"

#include <cstdint>
#include <functional>

namespace Payment
{
void AskForDiamonds(int64_t price, const Sprite& picture, std::function<void(bool)> decided); // the picture shows what they buy
void ShowAdvert(std::function<void(bool)> decided);
}
