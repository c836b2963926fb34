// The service that brings messages from outside to the phone. Nobody writes to a local one; tests raise its events.
#pragma once

#include "platform/publisher/QXPlugController.h"

namespace PushService
{
inline QXEvent OnTokenReceived;   // with the token under which this device can be reached
inline QXEvent OnMessageReceived; // with the sender

void LogFor(Component& listener); // both events go into the log for as long as the listener lives; never the token itself
}
