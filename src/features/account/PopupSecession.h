// Asks for the deletion of the account or, when that is on its way, offers to take it back.
#pragma once

#include "base/DateTime.h"
#include "ui/PopupBehaviour.h"

class TextTable;

class PopupSecession : public PopupBehaviour
{
public:
    Ref<Button> Btn_Confirm, Btn_Cancel;
    Ref<TextTable> Txt_Title, Txt_DescriptionTop, Txt_Description, Txt_DescriptionBottom, Txt_BtnConfirm, Txt_BtnCancel;

    void Init(bool isleave, DateTime leavetime); // whether the deletion is on its way already, and its date
    void OnClickConfirm();
    void OnClickCancel();

    bool IsClosePopup() override { return !mIsPacket; }
    FIELDS_OF(PopupBehaviour, Btn_Confirm, Btn_Cancel, Txt_Title, Txt_DescriptionTop, Txt_Description, Txt_DescriptionBottom,
        Txt_BtnConfirm, Txt_BtnCancel)
    CALLS_OF(PopupBehaviour, OnClickConfirm, OnClickCancel)

private:
    void LeaveWithoutPhone();
    bool mIsLeave = false, mIsPacket = false; // the server has been asked
};
