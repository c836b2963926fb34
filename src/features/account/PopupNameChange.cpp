/*
 * Takes a new name from the phone's keyboard, checks it and sends it to the server.
 * OnClickNameText opens the keyboard, OnLateFrame waits for it to finish and puts the text into
 * mNameText, and OnChangeName later sends what stands there. The flag isTextEvent_ ties the first
 * two together. Payment is asked for only once the free change has been used.
 */
#include "features/account/PopupNameChange.h"

#include "base/Text.h"
#include "engine/Touches.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/account/PopupMyProfile.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/account/PlayerText.h"
#include "rules/packets/Member.h"
#include "state/DataUserMgr.h"
#include "ui/main/OpenScreen.h"
#include "ui/popups/Payment.h"

COMPONENTS(PopupNameChange)

namespace
{
// Trimming serves only to find names made of nothing but blanks. Length and banned words are
// judged on the name as typed, which is also what gets shown and sent.
int ObjectionTo(const std::string& name) // its text; 0: none
{
    constexpr int TextEmpty = 210192, TextTooLong = 210172, TextBanned = 210176;
    if (Trim(name).empty()) return TextEmpty;
    if (!GUtil::IsStringWithLengthOfByte(name, PlayerText::LongestName)) return TextTooLong;
    return DataGlobal::IsBannaedString(name) ? TextBanned : 0;
}
}

void PopupNameChange::Reset()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    const bool isFree = user.FirstChangeNickname;
    const int price = DataGlobal::Base.change_nickname;
    // A free change needs no diamonds, otherwise owning exactly the price is enough.
    mBtnDia->SetInteractable(isFree || user.DataItem.Dia >= price);
    mObjFree->SetActive(isFree);
    mObjDia->SetActive(!isFree);
    mDiaText->SetText(isFree ? "" : std::to_string(price));
    ShowName(user.DataUser.Name);
}

void PopupNameChange::ShowName(const std::string& name)
{
    mNameText->SetText(name);
    mHint->SetActive(name.empty());
}

// ---- typing ----

void PopupNameChange::OnClickNameText()
{
    TouchKeyboard::Show(mNameText->text, PlayerText::LongestName);
    isTextEvent_ = true;
}

void PopupNameChange::OnLateFrame()
{
    // The flag keeps this popup from picking up a text that was typed for something else.
    if (!isTextEvent_ || TouchKeyboard::GetStatus() == TouchKeyboard::Open) return;
    isTextEvent_ = false;
    // If the typing was broken off, the name shown before stays.
    if (TouchKeyboard::GetStatus() != TouchKeyboard::Done) return;
    const std::string typed = TouchKeyboard::Text();
    const int objection = ObjectionTo(typed);
    // A refused name gives way to the player's present one, so mNameText never keeps a typed name
    // that failed the checks.
    ShowName(objection ? DataUserMgr::Instance().DataUser.Name : typed);
    if (objection) PopupManager::Instance().ShowPopupMessage({}, objection, 1.5f);
}

void PopupNameChange::HideStart()
{
    // Clearing the flag as well stops OnLateFrame from taking over the text after the popup has
    // begun to close.
    if (std::exchange(isTextEvent_, false)) TouchKeyboard::Hide();
}

// ---- the change ----

void PopupNameChange::OnChangeName()
{
    constexpr int TextUnchanged = 210193;
    // A second tap while the server is working would otherwise send the change twice.
    if (WebPacket::IsSendPacket<member_changenick>()) return;
    const DataUserMgr& user = DataUserMgr::Instance();
    // Compared before payment comes up, so an unchanged name never costs anything.
    if (mNameText->text == user.DataUser.Name) return PopupManager::Instance().Remark(TextUnchanged);
    if (user.FirstChangeNickname) return Send();
    Payment::AskForDiamonds(
        DataGlobal::Base.change_nickname, Sprites::Find("emoji", "✏️"), WhileAlive(this, [this](bool isPaying) {
            if (isPaying) Send();
        }));
}

void PopupNameChange::Send()
{
    // Holds a Ref instead of using WhileAlive, because the free change must be marked as used and
    // an open profile refreshed even if this popup has gone. Only the closing depends on it.
    WebPacket::Instance().Send_member_changenick(mNameText->text, [self = Ref(this)](const std::string&) {
        if (!WebPacket::IsReply()) return;
        DataUserMgr::Instance().FirstChangeNickname = false;
        if (PopupMyProfile* profile = OpenScreen<PopupMyProfile>()) profile->Reset();
        if (self) self->Close();
    });
}
