// Where the game keeps its files on the device.
#pragma once

#include "foundation/storage/DebLib.h"

namespace PATH
{
inline const std::string& persistentDataFolder() { return DebLib::DebUtil::persistentDataPath(); }
inline std::string Packages() { return persistentDataFolder() + "/Packages"; } // downloaded content bundles
}
