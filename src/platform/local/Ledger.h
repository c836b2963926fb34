// What the phone's services have issued: sign-ins and paid purchases. They append it to a file that only the user can read; the
// game server believes no token that does not stand there.
#pragma once

#include "base/Json.h"

namespace LocalPlatform
{
bool Issue(const Json& line); // {"kind": "guest", ...}, as server/Ledger.h lists the fields; false: it can't be written
}
