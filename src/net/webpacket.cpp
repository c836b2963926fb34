#include "net/webpacket.h"

void WebPacket::Send_End(CallBack success, CallBack, CallBack)
{
    NotBuilt("WebPacket::Send_End");
    if (success) success("0");
}
