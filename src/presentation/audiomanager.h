// Music and sounds.
#pragma once

#include "foundation/scene/instance.h"

#include <string_view>

class AudioManager : public GSingleton<AudioManager>
{
public:
    float mVolumeEffect = 1; // 0 to 1
    float mVolumeBGM = 1;
    void SetVolumeEffect(float volume);
    void SetVolumeBGM(float volume);
    void PlayEffect(std::string_view key);
    void PlayForceEffect(std::string_view key); // also while effects are switched off
    void PlayBGM(std::string_view name); // until other music is asked for
};
