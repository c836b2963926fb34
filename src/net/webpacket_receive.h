// What the game server answered: applies replies to the player's state, and keeps those that a screen reads later.
#pragma once

#include "base/log.h"

class WebPacket_Receive
{
public:
    static void PrevReset() { NotBuilt("WebPacket_Receive::PrevReset"); } // the day's lists count as not yet fetched
};
