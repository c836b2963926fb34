/*
 * Decides whether fetched lists and kept replies count as present, and empties them in steps of
 * different reach. PrevReset withdraws only what belongs to a day, ClearRecv drops the kept
 * replies, and ClearBattleScene starts with ClearRecv and goes on to the battle, its managers and
 * the player's data. The state is static, so a reply dropped here is gone for whichever screen
 * would have read it next.
 */
#include "net/WebPacket_Receive.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/view/EffectManager.h"
#include "engine/animation/Tween.h"
#include "engine/objects/Scenes.h"
#include "foundation/GUtil.h"
#include "merge/events/EventManager.h"
#include "net/WebErrorCode.h"
#include "presentation/CameraManager.h"
#include "presentation/effects/DirectionManager.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/PageManager.h"
#include "ui/markers/CheckPointManager.h"
#include "ui/popups/PopupManager.h"

#include <functional>

// Unlike Clear, this leaves the battle pass, shop, profile and both deck flags as they are, so
// those lists still count after the change of day.
void WebPacketReceived::DayReset() { IsExplore = IsCatacomb = IsDarkCrack = IsQuest = IsStageRanking = false; }
bool WebPacketReceived::ISEXPLORE() const { return IsExplore || !DataGlobal::IsCheckExplorationStage(); }
bool WebPacketReceived::ISCATACOMB() const { return IsCatacomb || !DataGlobal::IsCatacombStage(); }
bool WebPacketReceived::ISDARKCRACK() const { return IsDarkCrack || !DataGlobal::IsDarkCrackStage(); }

bool WebPacket_Receive::IsReceiveHeroTaming()
{
    // Before the stage is reached the answer is true with nothing fetched. After it the flag alone
    // is not enough: an empty list of offers counts as not received.
    return !DataGlobal::IsHeroTamingStage() || (mIsReceiveHeroTaming && !DataGlobal::LstHeroTamingCnt.empty());
}

// ---- results ----

int WebPacket_Receive::Result(std::string_view result) { return GUtil::StringToInt(result); }
bool WebPacket_Receive::IsResult(std::string_view result, std::string_view errorname)
{
    // An empty name matches no error, and testing it first spares the look-up of the code.
    return !errorname.empty() && WebErrorCode::mLstWebErrorCode.FindKey(Result(result)).IsError(errorname);
}

// ---- clearing ----

void WebPacket_Receive::PrevReset()
{
    mIsReceiveHeroTaming = false;
    mWebPacketReceived.DayReset();
}

// The answer that began a raid stays: its fight goes on without a connection.
void WebPacket_Receive::ClearRecv()
{
    // The copy keeps this one reply alive while the macro below sets every slot to null, its own
    // included; afterwards it goes back into its slot.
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
    // A manager that was not created is passed over. std::invoke lets callers hand in a member
    // function or a lambda alike.
    if (Manager::_isCreated()) std::invoke(operation, Manager::Instance());
}
}

void WebPacket_Receive::ClearBattleScene()
{
    // In another scene nothing at all happens; even the kept replies stay.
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
    if (UnitBaseManager::_isCreated()) UnitBaseManager::Instance().ClearHeroData();
    Tell<UnitBaseManager>(&UnitBaseManager::ClearBattleStage);
    Tell<UnitBaseData>(&UnitBaseData::Clear);
    Tell<PageManager>(&PageManager::RemoveAllSubPage);
    Tell<PopupManager>(&PopupManager::RemoveAllCanvasPopup);
    DataUserMgr::Instance().TestDataSet(true);
}
