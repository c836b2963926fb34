// Where this build of the game takes its content from; shipped as "GameEnvData".
#pragma once

#include "tables/scene/smartsettingsasset.h"

struct GameEnv : SmartSettingsAsset<GameEnv>
{
    int32_t m_assetLoadType = 0; // 0: only what was shipped; else also the downloaded bundles
    FIELDS(m_assetLoadType)

    static int AssetLoadType() { return Instance().m_assetLoadType; }
};
