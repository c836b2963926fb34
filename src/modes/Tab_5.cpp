/*
 * Keeps the doors of the adventure tab in step with what DataGlobal says is open. Reset writes the
 * texts on the locks, while the doors are compared again at each fixed step, so that one may open
 * while the tab is on show. Dispatches and catacomb ask the server for their list and show the
 * page from its answer; the raid's page is shown directly.
 */
#include "modes/Tab_5.h"

#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "ui/main/PageManager.h"

COMPONENTS(Tab_5)

namespace
{
void ShowDoor(const Ref<Button>& door, const Ref<SceneObject>& lock, bool isOpen)
{
    if (door && door->interactable != isOpen) door->SetInteractable(isOpen);
    // Lock and door are opposites, so only equal flags call for a change: an active lock with
    // isOpen true is switched off, and "Go" comes on. At all other steps nothing is touched.
    if (!lock || lock->IsActive() != isOpen) return;
    lock->SetActive(!isOpen);
    GUtil::TrySetActive(door->Owner()->Find("Go"), isOpen);
}
}

void Tab_5::Reset()
{
    constexpr int TextStageNeeded = 500207, TextHeroNeeded = 244002;
    const DataBase& base = DataGlobal::Base;
    const bool hasHero = DataUserMgr::Instance().IsSpecialCard();
    TextTable::SetText(
        btn_Contents_01_Lock->GetBelow<TextTable>(), hasHero ? TextStageNeeded : TextHeroNeeded, {base.exploration_stage});
    TextTable::SetText(btn_Contents_02_Lock->GetBelow<TextTable>(), TextStageNeeded, {base.catacomb_stage});
    TextTable::SetText(btn_Contents_03_Lock->GetBelow<TextTable>(), TextStageNeeded, {base.darkcrack_stage});
    // Sets the doors at once, without waiting for the next step.
    OnFixedStep();
    KRV_Helper::Instance().FA_LogMenu("stage_menu", 12);
}

void Tab_5::OnFixedStep()
{
    ShowDoor(btn_Contents_01, btn_Contents_01_Lock, DataGlobal::IsCheckExplorationStage());
    ShowDoor(btn_Contents_02, btn_Contents_02_Lock, DataGlobal::IsCatacombStage());
    ShowDoor(btn_Contents_03, btn_Contents_03_Lock, DataGlobal::IsDarkCrackStage());
    ShowDoor(btn_Contents_04, nullptr, DataGlobal::IsArenaStage());
}

void Tab_5::OnClickAdventure()
{
    WebPacket::Instance().Send_explore_list(
        WhileAlive(this, [](const std::string&) { PageManager::Instance().ShowPageHeroAdventure(); }));
}

void Tab_5::OnClickCataComb()
{
    WebPacket::Instance().Send_catacomb_list(
        WhileAlive(this, [](const std::string&) { PageManager::Instance().ShowPageCatacom(); }));
}

void Tab_5::OnClickRaidBoss() { PageManager::Instance().ShowPageRaidBoss(); }
