/*
 * Shows what a return would pay, says why it can't be had yet, and sends the request. Amounts are
 * filled in by Reset, while buttons and tips are checked again at each step. A plain return is
 * sent at once, one for diamonds only after the player has agreed to the price. Success closes the
 * popup, and failure resets it so that the player can try again.
 */
#include "progress/stages/PopupReturn.h"

#include "battle/screen/BattleUIManager.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "progress/stages/TribeLand.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Stages.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/Payment.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupReturn)

void PopupManager::ShowPopupReturn(Closed closed)
{
    Open<PopupReturn>("PopupReturn", Usual(std::move(closed)), {}, [] {
        LogMenu("Sidebar_menu", 1)();
        TutorialManager::Report(TutorialID::UnlockReturn);
    });
}

// ---- what it brings ----

void PopupReturn::Reset()
{
    const UnitBaseData& battle = UnitBaseData::Instance();
    UIUtil::SetUI_TextAddListner(mTxt_Gold, ToStringExtensions::MoneyNumberString3(battle.ReturnGold(), true));
    UIUtil::SetUI_TextAddListner(mTxt_Return, GUtil::NumberToCommaText(battle.ReturnPoint()));
    UIUtil::SetUI_TextAddListner(mTxt_Return2X, GUtil::NumberToCommaText(DataUserMgr::Instance().ReturnDia()));
    ShowStones();
    ImageSet();
    OnFixedStep();
}

void PopupReturn::ShowStones()
{
    size_t row = 0;
    for (const auto& [tribe, count] : UnitBaseData::Instance().MakeReturnStone())
    {
        // Stones beyond the rows of the popup are dropped: with three rows, a fourth tribe's
        // stones aren't shown.
        if (row == mTxt_Stones.size()) return;
        UIUtil::SetUI_TextAddListner(mTxt_Stones[row], GUtil::NumberToCommaText(count));
        UIUtil::SetUI_ImageSprite(stoneImg_.at(row), TribeLand::Of(tribe).StoneSprite());
        // The row advances only here, in its last use, so that count, picture and name land in the
        // same row.
        TextTable::SetText(mTT_Stones.at(row++), TribeLand::Of(tribe).stoneName);
    }
}

void PopupReturn::ImageSet()
{
    UIUtil::SetUI_ImageSprite(goldImg_, Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, "reworde_gold"));
    UIUtil::SetUI_ImageSprite(rpImage_, Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, "returnCoinL"));
}

// ---- whether it may be ----

int PopupReturn::WhyNot()
{
    constexpr int TextWait = 700012, TextTooEarly = 700011;
    // Waiting time comes before the stage, so a player held back by both is told to wait.
    // TextNotNow remains when neither of the two is the obstacle.
    if (!DataUserMgr::Instance().DataTime.IsReturnTime()) return TextWait;
    return DataGlobal::IsReturnStage() ? TextNotNow : TextTooEarly;
}

int PopupReturn::WhyNotOffered()
{
    constexpr int TextNotTaught = 700050;
    return TutorialManager::IsPassed(TutorialID::UnlockReturn, true) ? WhyNot() : TextNotTaught;
}

void PopupReturn::OnFixedStep()
{
    if (IsMoveHide()) return;
    const bool isAllowed = DataGlobal::IsEnableReturn(), hasDiamonds = DataUserMgr::Instance().IsReturnDia();
    UIUtil::SetUI_ButtonEnable(mBtn_Return, isAllowed);
    UIUtil::SetUI_ButtonEnable(mBtn_Return2X, isAllowed && hasDiamonds);
    tipReturn_->SetIDDirect(WhyNot(), eDirect::Left, 1);
    // The price is given as the reason only when WhyNot finds neither waiting time nor stage in
    // the way. Otherwise both buttons give the same reason, since diamonds alone wouldn't help.
    if (!hasDiamonds && WhyNot() == TextNotNow) tipReturn2X_->SayTooDear(DataUserMgr::Instance().ReturnDia(), eDirect::Left);
    else tipReturn2X_->SetIDDirect(WhyNot(), eDirect::Left, 1);
}

// ---- the return ----

void PopupReturn::OnClickReturn(bool isDia)
{
    // Asked again at the click, because the buttons show the state of the last step. The second
    // test keeps a return from being sent twice while the first is unanswered.
    if (!DataGlobal::IsEnableReturn() || WebPacket::IsSendPacket<stage_stagereturn>()) return;
    BattleUIManager::Instance().HidePopupAlarm();
    if (!isDia) return Send(false);
    Payment::AskForDiamonds(
        DataUserMgr::Instance().ReturnDia(), Sprites::Find("emoji", "🌀"), WhileAlive(this, [this](bool isYes) {
            // A no changes nothing, and the popup stays open for another choice.
            if (isYes) Send(true);
        }));
}

// The answer itself pays the player and starts the lane's sequence.
void PopupReturn::Send(bool isDia)
{
    const auto returned = WhileAlive(this, [this, isDia] {
        // The tutorial's effects are taken down only after a plain return that was made while its
        // lesson was running.
        if (!isDia && WebPacket::IsReply() && TutorialManager::IsRunning(TutorialID::UnlockReturn))
            TutorialManager::Instance().HideEffects(true, true);
        Close();
    });
    const auto failed = WhileAlive(this, [this] { Reset(); });
    WebPacket::Instance().Send_stage_stagereturn(isDia ? 1 : 0, returned, failed, failed);
}
