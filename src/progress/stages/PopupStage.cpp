/*
 * Fills a confirmation popup for one tribe's land, with its picture, name and two stage numbers,
 * and passes the player's answer to the caller.
 */
#include "progress/stages/PopupStage.h"

#include "features/tutorial/TutorialManager.h"
#include "progress/stages/TribeLand.h"
#include "scene/UIUtil.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupStage)

void PopupManager::ShowPopupStage(eTribeType etribetype, Answer closed)
{
    // The setup lambda captures the tribe by reference, so Open has to run it before this function
    // returns.
    Open<PopupStage>(
        "PopupStage", Still(std::move(closed)), [&](PopupStage& popup) { popup.Init(etribetype); },
        [] { TutorialManager::Report(TutorialID::UnlockReturn); });
}

void PopupStage::Init(eTribeType etribe)
{
    const UnitBaseData& battle = UnitBaseData::Instance();
    UIUtil::SetUI_ImageSprite(mImg_Tribe, TribeLand::Of(etribe).ButtonSprite());
    TextTable::SetText(mTT_Tribe, TribeLand::Of(etribe).name);
    UIUtil::SetUI_TextNumber(mTxt_Stage, battle.ReturnStartStage(etribe));
    UIUtil::SetUI_TextNumber(mTxt_MaxStage, battle.ArriveMaxStage(etribe));
}
