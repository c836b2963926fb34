/*
 * Connects the Summon button with the board. The first tap under another tab only brings the
 * player back to the board; with the board in front the tap goes on to Summon. Summon rolls for a
 * bonus, asks the panel for a card and counts the charge only after Success, so a refused tap
 * costs nothing.
 */
#include "merge/board/Tab_1.h"

#include "engine/widgets/Button.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/Refusal.h"
#include "merge/board/CardCreateTimer.h"
#include "merge/board/Tab_MergePanel.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"

COMPONENTS(Tab_1)

Tab_MergePanel* Tab_1::GetMergePanel() const { return mergePanel_.Get(); }

void Tab_1::OnFirstUse() { createBtn_->clicked.Add(WhileAlive(this, &Tab_1::OnClickCreateMergeCardItem)); }

void Tab_1::OnDisabled()
{
    if (CardCreateTimer* timer = mergePanel_ ? mergePanel_->GetCreateTimer() : nullptr) timer->DisableCardEffect();
}

void Tab_1::ResetMergeCardItem()
{
    if (mergePanel_) mergePanel_->ResetMergeCardItem();
}

void Tab_1::OnClickCreateMergeCardItem()
{
    TabManager& tabs = TabManager::Instance();
    if (tabs.IsMergePanelOn())
    {
        tabs.TabDisableCheck();
        Summon();
    }
    else
    {
        tabs.ClickMergePanel();
        TutorialManager::Report(TutorialID::LevelupSpecialHero, HeroStep::Home);
        TutorialManager::Report(TutorialID::LevelupBuff);
    }
    // Asked again, because the click above may just have brought the board to the front.
    mergePanel_->MergeButtonImageChange(tabs.IsMergePanelOn());
}

void Tab_1::Summon()
{
    const float chance = DataUserMgr::Instance().BuffValue(eDataBuff::cardcreategrade);
    // A chance of 0 skips the roll. A bonus card comes at level 2 instead of 1 and carries the
    // bonus effect.
    const bool isBonus = chance != 0 && GUtil::Rand_Per(chance);
    switch (mergePanel_->CreateNormalCard(isBonus ? 2 : 1, false, isBonus))
    {
    case Tab_MergePanel::FailNoCharge: return ShowRefusal(Refusal::NoCharge);
    case Tab_MergePanel::FailEmptySlot: return ShowRefusal(Refusal::BoardFull);
    case Tab_MergePanel::Success: break;
    }
    if (!isBonus) KRV_Helper::Instance().FA_LogMenu("get_1st_hero", 1);
    // CreateNormalCard only checks for a charge, so it is counted here, once a card is on the
    // board.
    mergePanel_->GetCreateTimer()->CreateCardCount();
    AudioManager::Instance().PlayEffect("ui_get_card");
    TutorialManager::Report(TutorialID::Start);
    TutorialManager::Report(TutorialID::PickCardsContinuous);
}
