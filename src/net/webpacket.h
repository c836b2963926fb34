// Talks to the game server.
#pragma once

#include "foundation/scene/instance.h"

#include <functional>
#include <string>

class WebPacket : public GSingleton<WebPacket>
{
public:
    using CallBack = std::function<void(const std::string& result)>;

    void Send_End(CallBack success, CallBack fail, CallBack error); // all of the player, before the program ends
};
