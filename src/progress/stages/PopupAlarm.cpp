/*
 * Picks one piece of advice when the popup is shown, marks the matching button and keeps the
 * return button up to date while it stands. Each button first answers the popup with false and
 * then opens its screen: the merge panel, the hero list or the return popup.
 */
#include "progress/stages/PopupAlarm.h"

#include "battle/lane/UnitBaseManager.h"
#include "merge/board/Tab_MergePanel.h"
#include "progress/stages/PopupReturn.h"
#include "progress/stages/TribeLand.h"
#include "rules/DataGlobal.h"
#include "scene/UIUtil.Controls.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupAlarm)

void PopupAlarm::Reset()
{
    constexpr int TextLostStage = 230021;
    TextTable::SetText(mTextTable_FailStage, TextLostStage, {UnitBaseManager::Instance().mFailStage});
    TextTable::SetText(mTextTable_Tip, TribeLand::Of(UnitBaseData::Instance().meTribeType).tip);
    OnFixedStep();
}

void PopupAlarm::ShowCheck()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    const bool mayReturn = DataGlobal::IsEnableAlarmReturn(), mayTrain = user.IsSpecialLevelUp() || user.IsSpecialUpgrade();
    if (!mayReturn && !mayTrain) return Close();
    // IsShowAlarmReturn remembers the last advice and makes the two alternate. If both would help
    // and it is true, the heroes are advised and it turns false, so next time the return is
    // advised. If only one would help, that one is advised whatever the flag says.
    mIsReturnOrHero = mayReturn && !(mayTrain && DataGlobal::IsShowAlarmReturn);
    DataGlobal::IsShowAlarmReturn = mIsReturnOrHero;
    TextTable::SetText(mTxtTable_Title, mIsReturnOrHero ? 210001 : 210004);
    TextTable::SetText(mTxtTable_Contents, mIsReturnOrHero ? 210002 : 210005);
    const Move advised = mIsReturnOrHero ? ToReturn : ToHeroes;
    for (const Move move : {ToHeroes, ToReturn})
        GUtil::SetActive(GUtil::GetChild<Image>(mBtnMoves.at(move), "Advised"), move == advised);
    if (!MainMenuManager::_isCreated()) return;
    MainMenuManager::Instance().SetHideMainBtn(false); // the panels at the edge would lie over the advice
    MainMenuManager::Instance().SetHideCashPannel(false);
}

void PopupAlarm::OnFixedStep()
{
    // Checked again at every step, since a return can become possible while the popup stands.
    UIUtil::SetUI_ButtonEnable(mBtnMoves.at(ToReturn), DataGlobal::IsEnableReturn());
    tipReturn_->SetIDDirect(PopupReturn::WhyNotOffered(), eDirect::Top, 1);
}

void PopupAlarm::OnClickTeam()
{
    Answer(false);
    TabManager::Instance().GetTabMergePannel()->SpecialPannelOpen();
}

void PopupAlarm::OnClickHeroes()
{
    Answer(false);
    TabManager::Instance().ClickTab(TabManager::HeroList);
}

void PopupAlarm::OnClickReturn()
{
    Answer(false);
    PopupManager::Instance().ShowPopupReturn();
}
