// An object of the game that outlives its scenes, for whatever wants to live as long.
#pragma once

#include "scene/Instance.h"

class GameManager : public GSingleton<GameManager>
{
};
