/*
 * Asks the player to confirm leaving, or, once he is leaving, whether he wants to stay after all.
 * Init sets texts, colours and button order for one of the two cases, and mIsLeave remembers
 * which. Confirm sends the request and answers true on success, cancel answers false. While a
 * request runs, mIsPacket blocks both buttons.
 */
#include "features/account/PopupSecession.h"

#include "base/Device.h"
#include "engine/widgets/Button.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/GUtil.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/packets/Member.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.Controls.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupSecession)

void PopupSecession::Init(bool isleave, DateTime leavetime)
{
    // Clears a block that an earlier use of the popup may have left.
    mIsPacket = false;
    mIsLeave = isleave;
    TextTable::SetText(Txt_Title, isleave ? 210159 : 210150);
    TextTable::SetText(Txt_DescriptionTop, isleave ? 210160 : 210151);
    TextTable::SetText(Txt_Description, 210152);
    if (isleave) TextTable::SetText(Txt_DescriptionBottom, 210161, {leavetime.Text("yyyy-MM-dd")});
    else TextTable::SetText(Txt_DescriptionBottom, 210153);
    TextTable::SetText(Txt_BtnConfirm, isleave ? 210163 : 210155);
    TextTable::SetText(Txt_BtnCancel, isleave ? 210162 : 210154);
    UIUtil::SetUI_ButtonSprite(Btn_Confirm, Sprites::Find("shapes", isleave ? "moss" : "ember")); // the good choice is green
    UIUtil::SetUI_ButtonSprite(Btn_Cancel, Sprites::Find("shapes", isleave ? "ember" : "moss"));
    // Confirm deletes when isleave is false, so cancel moves to index 1, on the right. When
    // isleave is true, confirm means staying and cancel goes to index 0, on the left.
    Btn_Cancel->Owner()->SetSiblingIndex(isleave ? 0 : 1); // the button that deletes the account is always the left one
}

void PopupSecession::OnClickConfirm()
{
    // Where the device isn't a phone, the server isn't asked at all.
    if (Device::Current().phone == Device::Phone::None) return LeaveWithoutPhone();
    if (mIsPacket || WebPacket::IsSendPacket<member_leave>()) return;
    mIsPacket = true;
    // Passed for both of the other outcomes: it lifts the block, so the player can try again or
    // cancel.
    const auto again = WhileAlive(this, [this] { mIsPacket = false; });
    const auto success = WhileAlive(this, [this](const std::string& result) {
        mIsPacket = false;
        int32_t code = 0; // an empty text is good, too
        GUtil::StringToInt(result, code);
        // Any other code leaves the popup open with its buttons working again.
        if (code == 0) Answer(true);
    });
    // 1 asks to leave, 0 takes that back.
    WebPacket::Instance().Send_member_leave(mIsLeave ? 0 : 1, success, again, again);
}

// Not while the server is being asked: it would delete the account of somebody who has just said that he stays.
void PopupSecession::OnClickCancel()
{
    if (!mIsPacket) Answer(false);
}

void PopupSecession::LeaveWithoutPhone()
{
    KRV_Helper::Instance().ResetKRVLogin();
    WebPacket::Instance().SetDisconnect();
    // The callback captures nothing of this popup, which is closed right below while the notice is
    // still open. The restart and the return through RoutineFailWebPacketPatch wait until the
    // notice is answered.
    PopupManager::Instance().ShowPopupNotify(PopupNotify::leaveok, 210157, "", "", [](bool) {
        if (TutorialManager::_isCreated()) TutorialManager::Instance().Restart();
        WebPacket::Instance().RoutineFailWebPacketPatch();
    });
    Close();
}

void PopupManager::ShowPopupSecession(bool isleave, DateTime leavetime, Answer closed)
{
    Open<PopupSecession>(
        "PopupSecession", Usual(std::move(closed)), [=](PopupSecession& popup) { popup.Init(isleave, leavetime); });
}
