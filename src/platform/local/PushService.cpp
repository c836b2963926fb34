/*
 * Turns both push events into log lines; the token handler drops the token it is given.
 */
#include "platform/local/PushService.h"

#include "base/Log.h"

void PushService::LogFor(Component& listener)
{
    OnTokenReceived.Subscribe(listener, [](const std::string&) { LogInfo("Received Registration Token: "); });
    OnMessageReceived.Subscribe(listener, [](const std::string& sender) { LogInfo("Received a new message from: {0}", sender); });
}
