// Music and sounds.
#pragma once

#include "foundation/scene/instance.h"

#include <string_view>

class AudioManager : public GSingleton<AudioManager>
{
public:
    void PlayBGM(std::string_view name); // until other music is asked for
};
