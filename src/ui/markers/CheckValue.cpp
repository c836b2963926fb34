/*
 * Takes a snapshot of what is waiting by asking the user's state and the global rules, one flag
 * for each question. Markers then read the flags instead of repeating the lookups.
 */
#include "ui/markers/CheckValue.h"

#include "features/tutorial/TutorialManager.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "tables/stages/TutorialTypes.h"

void CheckValue::SetCheck()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    // Without a TutorialManager the lesson counts as passed, so isreturn then depends on the rules
    // alone.
    const bool isReturnTaught = !TutorialManager::_isCreated() || TutorialManager::IsPassed(TutorialID::UnlockReturn, true);

    isquestdaily = DataGlobal::IsQuestDaily();
    isquestachievment = DataGlobal::IsQuestAchievement();
    ishero = user.IsCheckSpecialHero();
    isimmediate = DataGlobal::IsCheckImmediate();
    isreturn = isReturnTaught && DataGlobal::IsCheckReturn();
    isefficiency = DataGlobal::IsAutoChargeBattle();
    isbuff = DataGlobal::IsOpenBuffStage();
    isenablebuff = user.IsEnableBuff();
    isenablebuffcard = user.IsEnableBuffCard();
    isenablebuffbattle = user.IsEnableBuffBattle();
    isadventure = DataGlobal::IsAdventure();
    isexploration = DataGlobal::IsExploration();
    isherotaming = DataGlobal::IsCheckHeroTamingStage();
    // Has to follow the six flags it combines, or it would mix in the previous snapshot. A single
    // waiting daily quest is enough to set it.
    ismainbtn = isimmediate || isreturn || isefficiency || isherotaming || isquestdaily || isquestachievment;
    iscatacomb = DataGlobal::IsOpenCatacombStage();
    isdarkcrack = DataGlobal::IsOpenDarkCrackStage();
    isarena = DataGlobal::IsOpenArenaStage();
    isattendance = DataGlobal::IsOpenAttendance();
    ismail = DataGlobal::IsPost;
    isshopvip = DataGlobal::IsShopVip();
    isbattlepass = DataGlobal::IsBattlePassReward();
}
