/*
 * Holds the two volumes and, during static initialisation, gives the controls a handler that
 * passes their sounds to PlayForceEffect.
 */
#include "presentation/audiomanager.h"

#include "engine/widgets/control.h"

#include <algorithm>

// Values outside the range are cut, not refused: 1.5 is stored as 1, -0.2 as 0.
void AudioManager::SetVolumeEffect(float volume) { mVolumeEffect = std::clamp(volume, 0.0f, 1.0f); }
void AudioManager::SetVolumeBGM(float volume) { mVolumeBGM = std::clamp(volume, 0.0f, 1.0f); }
void AudioManager::PlayBGM(std::string_view) { NotBuilt("AudioManager::PlayBGM"); }
void AudioManager::PlayEffect(std::string_view) { NotBuilt("AudioManager::PlayEffect"); }
void AudioManager::PlayForceEffect(std::string_view) { NotBuilt("AudioManager::PlayForceEffect"); }

// Buttons and switches sound as their looks say.
[[maybe_unused]] static const bool areControlsHeard = (Control::playSound = [](const std::string& sound) { AudioManager::Instance().PlayForceEffect(sound); }, true);
