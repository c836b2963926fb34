#include "presentation/audiomanager.h"

void AudioManager::PlayBGM(std::string_view) { NotBuilt("AudioManager::PlayBGM"); }
