// Where this build of the game takes its content from; shipped as "GameEnvData".
#pragma once

#include "base/Enums.h"
#include "startup/tables/SmartSettingsAsset.h"

namespace GAME_ENV_DEFINE
{
enum class ASSET_LOAD_TYPE
{
    resources,     // only what was shipped with the app
    ContentBundle, // also bundles that are downloaded
    simulate,      // the same for developers
};
ENUM_NAMES(ASSET_LOAD_TYPE, resources, ContentBundle, simulate)
}
using GAME_ENV_DEFINE::ASSET_LOAD_TYPE;

struct GameEnv : SmartSettingsAsset<GameEnv>
{
    int32_t m_assetLoadType = 0;
    FIELDS(m_assetLoadType)

    static ASSET_LOAD_TYPE AssetLoadType() { return ASSET_LOAD_TYPE(Instance().m_assetLoadType); }
};
