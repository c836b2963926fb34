// Settings that are shipped with the game as a small JSON file and read once: GameEnv::Instance() reads "GameEnvData". What the
// file leaves out keeps its default.
//
//     struct GameEnv : SmartSettingsAsset<GameEnv> { int32_t loadType = 0; FIELDS(loadType) };
#pragma once

#include "base/Log.h"
#include "base/TypeName.h"
#include "engine/Resources.h"
#include "foundation/storage/JsonUtil.h"

#include <memory>

template<class T> class SmartSettingsAsset
{
public:
    static T& Instance()
    {
        if (!instance) instance = CreateObject();
        return *instance;
    }
    static void Release() { instance.reset(); } // the next reader reads the file again

private:
    static std::unique_ptr<T> CreateObject()
    {
        auto made = std::make_unique<T>();
        if (const auto text = Resources::Text(std::string(TypeName<T>()) + "Data")) JsonUtil::Parse(*text, *made);
        else LogWarning("cannot load data. gameenv");
        return made;
    }

    inline static std::unique_ptr<T> instance;
};
