/*
 * Offers the rush and follows the lane at every step, so that the stages shown match where it
 * stands. A click on either payment sets mIsReturn, which turns the buttons off and freezes the
 * starting stage until the payment and the request are settled. Refusal or failure goes through
 * Reset, which releases them; success closes the popup.
 */
#include "progress/stages/PopupImmediate.h"

#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Stages.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/Payment.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PopupImmediate)

void PopupManager::ShowPopupImmediate(Closed closed)
{
    Open("PopupImmediate", Usual(std::move(closed)), {}, LogMenu("Sidebar_menu", 2));
}

void PopupImmediate::Reset()
{
    // Reset also serves as the way back from a refused payment or a failed request, so it has to
    // release the buttons.
    mIsReturn = false;
    UIUtil::SetUI_TextAddListner(mTxt_Dia, ToStringExtensions::NumberString(DataUserMgr::Instance().ImmediateDia(), 4));
    OnFixedStep();
}

void PopupImmediate::OnFixedStep()
{
    if (IsMoveHide()) return;
    const DataUserMgr& user = DataUserMgr::Instance();
    const bool isOpen = !mIsReturn && DataGlobal::IsEnableImmediate();
    UIUtil::SetUI_ButtonEnable(mBtn_Ad, isOpen);
    UIUtil::SetUI_ButtonEnable(mBtn_Dia, isOpen && user.IsImmediateDia());
    UIUtil::SetUI_ButtonEnable(mBtn_Cancel, !mIsReturn);
    // From here on mFrom follows the lane. Leaving early keeps it at the stage that the player saw
    // when he chose to pay.
    if (mIsReturn) return;

    const UnitBaseData& battle = UnitBaseData::Instance();
    const int reach = StageRush::Reach(DataGlobal::Base, user.BuffValue(eDataBuff::immediatelystage));
    mFrom = battle.CurStage();
    mTxt_From->SetText(std::to_string(mFrom));
    mTxt_To->SetText(std::to_string(StageRush::Target(mFrom, reach, battle.ToldStage())));
}

bool PopupImmediate::MayRush() const
{
    return !mIsReturn && DataGlobal::IsEnableImmediate() && !WebPacket::IsSendPacket<stage_stagerush>();
}

void PopupImmediate::OnClickDia()
{
    if (!MayRush()) return;
    mIsReturn = true;
    Payment::AskForDiamonds(DataUserMgr::Instance().ImmediateDia(), Sprites::Find("emoji", "🚀"),
        WhileAlive(this, [this](bool isYes) { isYes ? Send(StageRush::ForDiamonds, mFrom, this) : Reset(); }));
}

void PopupImmediate::OnClickAd()
{
    if (!MayRush()) return;
    mIsReturn = true;
    // Takes a Ref and a copy of the stage instead of WhileAlive: an advert that was watched to the
    // end must still send the rush when the popup is gone, and mFrom can't be read then.
    Payment::ShowAdvert([popup = Ref(this), from = mFrom](bool isEarned) {
        if (isEarned) SuccessAdsImmediate(from, popup);
        else if (popup) popup->Reset();
    });
}

void PopupImmediate::OnClickCancel()
{
    if (DataGlobal::IsEnableImmediate()) Close();
}

void PopupImmediate::SuccessAdsImmediate(int from, Ref<PopupImmediate> popup)
{
    if (popup) popup->Close();
    Send(StageRush::ForAdvert, from, popup);
}

// The answer itself pays the player and starts the lane's sequence. The lane has fought on behind the popup: when it has lost its
// stage meanwhile, the rush still begins where the popup said; when it has won, it begins at the later stage.
void PopupImmediate::Send(StageRush::Kind kind, int from, Ref<PopupImmediate> popup)
{
    const auto rushed = [popup](const std::string&) {
        if (popup) popup->Close();
    };
    const auto failed = [popup](const std::string&) {
        if (popup) popup->Reset();
    };
    // With from at 120, a lane now at 115 sends 120, and one at 123 sends 123.
    WebPacket::Instance().Send_stage_stagerush(kind, std::max(from, UnitBaseData::Instance().CurStage()), rushed, failed, failed);
}
