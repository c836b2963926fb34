// Talks to the game server.
#pragma once

#include "foundation/scene/instance.h"

#include <functional>
#include <string>

class WebPacket : public GSingleton<WebPacket>
{
public:
    using CallBack = std::function<void(const std::string& result)>;

    std::string mGSN = "0"; // the account's number

    template<class Request> bool IsSendPacket() const { return false; } // is under way

    void Send_End(CallBack success, CallBack fail, CallBack error); // all of the player, before the program ends
    void Send_Start(CallBack success, CallBack fail, CallBack error); // the shop and the buffs anew
    void Send_game_loadall(CallBack success, CallBack fail, CallBack error);
    void Send_game_savedata(CallBack success);
    void Send_game_savecheck(CallBack success);
    void Send_explore_list(CallBack success, CallBack fail, CallBack error);
    void Send_catacomb_list(CallBack success, CallBack fail, CallBack error);
    void Send_worldboss_ranking(CallBack success, CallBack fail, CallBack error);
};
