// The service that brings messages from outside to the phone. Nobody can write to this computer that way, so only tests raise its
// events.
#pragma once

#include "platform/publisher/QXPlugController.h"

namespace PushService
{
inline QXEvent OnTokenReceived;   // its text is the token under which this device can be reached
inline QXEvent OnMessageReceived; // its text is the sender

void LogFor(Component& listener); // logs both events, without the token, for as long as `listener` lives
}
