// The fixture of tests that run parts of the game without its scenes and its server. Each begins with a player who has nothing
// and with empty registries; its tables are GivenTables, or the real ones after OpenRealContent.
#pragma once

#include "tests/support/OpenEngine.h"

class GameTest : public OpenEngine
{
protected:
    GameTest();
    ~GameTest() override;

    static void OpenRealContent(); // templates, tables and English texts, as the game has them
};
