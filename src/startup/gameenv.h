// Where this build of the game takes its content from; shipped as "GameEnvData".
#pragma once

#include "base/enums.h"
#include "tables/scene/smartsettingsasset.h"

enum class ASSET_LOAD_TYPE
{
    resources,     // only what was shipped with the app
    ContentBundle, // also bundles that are downloaded
    simulate,      // the same for developers
};
ENUM_NAMES(ASSET_LOAD_TYPE, resources, ContentBundle, simulate)

struct GameEnv : SmartSettingsAsset<GameEnv>
{
    ASSET_LOAD_TYPE m_assetLoadType = ASSET_LOAD_TYPE::resources;
    FIELDS(m_assetLoadType)

    static ASSET_LOAD_TYPE AssetLoadType() { return Instance().m_assetLoadType; }
};
