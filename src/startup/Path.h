// Where the game keeps its files on the device.
#pragma once

#include "foundation/storage/DebLib.h"

namespace PATH
{
inline const std::string& persistentDataFolder() { return DebLib::DebUtil::persistentDataPath(); }
inline const std::string& SDCardRootPath() { return persistentDataFolder(); }  // this device has no card
inline std::string Packages() { return persistentDataFolder() + "/Packages"; } // downloaded content bundles
}
