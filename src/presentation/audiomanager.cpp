#include "presentation/audiomanager.h"

#include <algorithm>

void AudioManager::SetVolumeEffect(float volume) { mVolumeEffect = std::clamp(volume, 0.0f, 1.0f); }
void AudioManager::SetVolumeBGM(float volume) { mVolumeBGM = std::clamp(volume, 0.0f, 1.0f); }
void AudioManager::PlayBGM(std::string_view) { NotBuilt("AudioManager::PlayBGM"); }
