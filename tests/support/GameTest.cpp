#include "tests/support/GameTest.h"

#include "net/Screens.h"
#include "platform/local/Behaviour.h"
#include "platform/local/EventLog.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "tools/player/Built.h"

namespace
{
void ForgetGame()
{
    Engine::Close(); // first: components may use all the rest while they end
    DataUserMgr::Instance() = {};
    Ground::ForgetRegistries();
    JsonTableMgr::Instance().Forget();
    Screens::standIn = {};
    LocalPlatform::ForgetPlans();
    LocalPlatform::ForgetReports();
}
}

GameTest::GameTest()
{
    DataUserMgr::Instance(); // it loads at its first use, which must not be within whichever test comes first
    ForgetGame();
    faults.clear();
    Open({.isDrawing = false});
}

GameTest::~GameTest() { ForgetGame(); }

void GameTest::OpenRealContent()
{
    Open({.isDrawing = false, .contentFolder = Built::Content});
    DataGlobal::Language = SystemLanguage::English;
    JsonTableMgr::Instance().Forget();
}
