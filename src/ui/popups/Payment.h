// The two ways in which a player pays for a favour in the middle of the game. `decided` hears true when he has agreed to the
// price or earned the advert's reward; it may come when the screen that asked has gone.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Payment
{
void AskForDiamonds(int64_t price, std::function<void(bool)> decided, const std::string& goods = ""); // one of many: which

// False: `decided` will hear of success only, so nothing may be locked until it comes. That is so on all but phones.
bool IsAdvertAlwaysAnswered();
void ShowAdvert(std::function<void(bool)> decided);
}
