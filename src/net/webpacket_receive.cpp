/*
 * Keeps track of what the server has already answered and clears it again. The queries tell a
 * screen whether a list still has to be fetched, and IsResult turns a result code into a question
 * about a named error. Clearing comes in three sizes: PrevReset makes lists count as unfetched,
 * ClearRecv drops stored replies, and ClearBattleScene calls ClearRecv and then empties the
 * running battle.
 */
#include "net/webpacket_receive.h"

#include "battle/battleuimanager.h"
#include "battle/unitbasedata.h"
#include "battle/unitbasemanager.h"
#include "engine/scenes.h"
#include "engine/tween.h"
#include "features/rules/herotaming.h"
#include "foundation/gutil.h"
#include "merge/eventmanager.h"
#include "net/weberrorcode.h"
#include "presentation/cameramanager.h"
#include "presentation/directionmanager.h"
#include "presentation/effectmanager.h"
#include "state/datausermgr.h"
#include "state/rules/dataglobal.h"
#include "ui/checkpointmanager.h"
#include "ui/pagemanager.h"
#include "ui/popupmanager.h"

#include <functional>

void WebPacketReceived::DayReset() { IsExplore = IsCatacomb = IsDarkCrack = IsQuest = IsStageRanking = false; }
// This query and the two below are also true while the player hasn't got the feature yet: there is
// nothing to fetch then, and nobody should wait for it.
bool WebPacketReceived::ISEXPLORE() const { return IsExplore || !DataGlobal::IsCheckExplorationStage(); }
bool WebPacketReceived::ISCATACOMB() const { return IsCatacomb || !DataGlobal::IsCatacombStage(); }
bool WebPacketReceived::ISDARKCRACK() const { return IsDarkCrack || !DataGlobal::IsDarkCrackStage(); }

bool WebPacket_Receive::IsReceiveHeroTaming()
{
    // The flag alone isn't enough: an empty list of offers counts as not received and is asked for
    // again.
    return !DataGlobal::IsHeroTamingStage() || (mIsReceiveHeroTaming && !DataGlobal::LstHeroTamingCnt.empty());
}

// ---- results ----

int WebPacket_Receive::Result(std::string_view result) { return GUtil::StringToInt(result); }
bool WebPacket_Receive::IsResult(std::string_view result, std::string_view errorname)
{
    // An empty name matches no result, not even a failed one.
    return !errorname.empty() && WebErrorCode::mLstWebErrorCode.FindKey(Result(result)).IsError(errorname);
}

// ---- clearing ----

void WebPacket_Receive::PrevReset()
{
    // The offers themselves stay; clearing the flag is enough to have them fetched anew.
    mIsReceiveHeroTaming = false;
    mWebPacketReceived.DayReset();
}

// The fight that the raid has begun goes on without the server.
void WebPacket_Receive::ClearRecv()
{
    // The macro below sets each kept reply to null, this one included, so it is put aside first
    // and restored afterwards.
    const auto started = mrecv_worldboss_start;
#define DROP_REPLY(packet) mrecv_##packet = nullptr;
    EACH(DROP_REPLY, KEPT_REPLIES)
    mrecv_worldboss_start = started;
    mOfflineTimeReward = nullptr;
}

namespace
{
template<class Manager, class Operation> void Tell(Operation operation)
{
    // Clearing mustn't create a manager just to empty it. std::invoke takes both member functions
    // and lambdas, which is why the calls below can use either.
    if (Manager::_isCreated()) std::invoke(operation, Manager::Instance());
}
}

void WebPacket_Receive::ClearBattleScene()
{
    // Elsewhere nothing is cleared, not even the replies.
    if (Scenes::ActiveName() != "Battle") return;
    ClearRecv();
    Tell<DirectionManager>(&DirectionManager::ClearMove);
    Tell<DirectionManager>([](DirectionManager& flights) { flights.ClearMoveIcon(); });
    Tell<EffectManager>(&EffectManager::ClearSkillEffect);
    Tell<EventManager>(&EventManager::ResetEventManager);
    Tell<BattleUIManager>(&BattleUIManager::AllClearBattleUIManager);
    Tween::StopEverything();
    Tell<CameraManager>(&CameraManager::ResetOrthographicSize);
    Tell<CheckPointManager>(&CheckPointManager::ResetCheckPoint);
    Tell<UnitBaseManager>(&UnitBaseManager::ClearHeroData);
    Tell<UnitBaseManager>(&UnitBaseManager::ClearBattleStage);
    Tell<UnitBaseData>(&UnitBaseData::Clear);
    Tell<PageManager>(&PageManager::RemoveAllSubPage);
    Tell<PopupManager>(&PopupManager::RemoveAllCanvasPopup);
    DataUserMgr::Instance().TestDataSet(true);
}
