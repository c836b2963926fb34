/*
 * Answers these requests on the spot: each one passes its name to NotBuilt and then calls success
 * with "0". The fail and error callbacks are accepted but not used. Since success runs before the
 * Send_ call returns, a caller must have prepared whatever his callback needs beforehand.
 */
#include "net/webpacket.h"

namespace
{
void AnswerAtOnce(std::string_view operation, const WebPacket::CallBack& success)
{
    NotBuilt(operation);
    // An empty callback is allowed; calling one would throw std::bad_function_call.
    if (success) success("0");
}
}

void WebPacket::Send_End(CallBack success, CallBack, CallBack) { AnswerAtOnce("WebPacket::Send_End", success); }
void WebPacket::Send_Start(CallBack success, CallBack, CallBack) { AnswerAtOnce("WebPacket::Send_Start", success); }
void WebPacket::Send_game_loadall(CallBack success, CallBack, CallBack) { AnswerAtOnce("WebPacket::Send_game_loadall", success); }
void WebPacket::Send_game_savedata(CallBack success) { AnswerAtOnce("WebPacket::Send_game_savedata", success); }
void WebPacket::Send_game_savecheck(CallBack success) { AnswerAtOnce("WebPacket::Send_game_savecheck", success); }
void WebPacket::Send_explore_list(CallBack success, CallBack, CallBack) { AnswerAtOnce("WebPacket::Send_explore_list", success); }
void WebPacket::Send_catacomb_list(CallBack success, CallBack, CallBack) { AnswerAtOnce("WebPacket::Send_catacomb_list", success); }
void WebPacket::Send_worldboss_ranking(CallBack success, CallBack, CallBack) { AnswerAtOnce("WebPacket::Send_worldboss_ranking", success); }
