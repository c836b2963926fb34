// The list of all sign-ins and paid purchases that the phone's services have issued. It is a file that only the user can read.
// The game server reads it too, and refuses every token that is not in it.
#pragma once

#include "base/Json.h"

namespace LocalPlatform
{
// Adds a line, such as {"kind": "guest", ...}; server/Ledger.h lists the fields. False when the file can't be written.
bool Issue(const Json& line);
}
