#include "progress/stages/PopupReturn.h"

#include "features/tutorial/TutorialManager.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "progress/stages/TribeLand.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Stages.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"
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
        if (row == mTxt_Stones.size()) return;
        UIUtil::SetUI_TextAddListner(mTxt_Stones[row], GUtil::NumberToCommaText(count));
        UIUtil::SetUI_ImageSprite(stoneImg_.at(row), TribeLand::Of(tribe).StoneSprite());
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
    if (!DataUserMgr::Instance().DataTime.IsReturnTime()) return TextWait;
    return DataGlobal::IsReturnStage() ? TextNotNow : TextTooEarly;
}

bool PopupReturn::IsOffered()
{
    return TutorialManager::IsPassed(TutorialID::UnlockReturn, true) && DataGlobal::IsEnableAlarmReturn();
}

int PopupReturn::WhyNotOffered()
{
    constexpr int TextNotTaught = 700050;
    const bool isTaught = TutorialManager::IsPassed(TutorialID::UnlockReturn, true);
    return isTaught || !DataGlobal::IsReturnStage() ? WhyNot() : TextNotTaught;
}

std::string PopupReturn::WhyNotOfferedText()
{
    const int why = WhyNotOffered();
    const std::string text = JsonTableMgr::Instance().GetString(why);
    if (why == TextWait) return Format(text, DataUserMgr::Instance().DataTime.ReturnTime());
    return Format(text, DataGlobal::Base.return_stage + 1);
}

void PopupReturn::Explain(TipTouchMessage& tip, int why, eDirect side)
{
    if (why != TextWait) return tip.SetIDDirect(why, side, 1, {FormatArg(DataGlobal::Base.return_stage + 1)});
    const std::string wait = DataUserMgr::Instance().DataTime.ReturnTime();
    tip.SetIDDirect(why, side, 1, {FormatArg(wait)});
}

void PopupReturn::OnFixedStep()
{
    if (IsMoveHide()) return;
    const bool isAllowed = IsOffered(), hasDiamonds = DataUserMgr::Instance().IsReturnDia();
    UIUtil::SetUI_ButtonEnable(mBtn_Return, isAllowed);
    UIUtil::SetUI_ButtonEnable(mBtn_Return2X, isAllowed && hasDiamonds);
    Explain(*tipReturn_, WhyNot(), eDirect::Left);
    if (!hasDiamonds && WhyNot() == TextNotNow) tipReturn2X_->SayTooDear(DataUserMgr::Instance().ReturnDia(), eDirect::Left);
    else Explain(*tipReturn2X_, WhyNot(), eDirect::Left);
}

// ---- the return ----

void PopupReturn::OnClickReturn(bool isDia)
{
    if (IsMoveHide() || !IsOffered() || WebPacket::IsSendPacket<stage_stagereturn>()) return;
    if (!isDia) return SendWhenArrived(false);
    Payment::AskForDiamonds(
        DataUserMgr::Instance().ReturnDia(), Sprites::Find("emoji", "🌀"), WhileAlive(this, [this](bool isYes) {
            if (isYes) SendWhenArrived(true);
        }));
}

// After a lost stage the heroes walk in for a while, and whoever is stuck presses just then.
void PopupReturn::SendWhenArrived(bool isDia)
{
    constexpr float SoonAgain = 0.1f;
    if (IsMoveHide()) return; // he has thought better of it
    if (DataGlobal::IsEnableReturn()) return Send(isDia);
    PopupManager::Instance().Remark(TextNotNow);
    CallLater("arrived", SoonAgain, [=, this] { SendWhenArrived(isDia); });
}

// The answer itself pays the player and starts the lane's sequence.
void PopupReturn::Send(bool isDia)
{
    const auto returned = WhileAlive(this, [this, isDia] {
        if (!isDia && WebPacket::IsReply() && TutorialManager::IsRunning(TutorialID::UnlockReturn))
            TutorialManager::Instance().HideEffects(true, true);
        Close();
    });
    const auto failed = WhileAlive(this, [this] { Reset(); });
    WebPacket::Instance().Send_stage_stagereturn(isDia ? 1 : 0, returned, failed, failed);
}
