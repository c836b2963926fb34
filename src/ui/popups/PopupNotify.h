// The dialog for every confirmation, error and question. Its kind says which buttons it has.
#pragma once

#include "engine/sprites/Sprite.h"
#include "ui/PopupBehaviour.h"

class Text;
class TextTable;

class PopupNotify : public PopupBehaviour
{
public:
    enum eNotifyType
    {
        none,
        confirm,
        packetconfirm,
        packetappretry,
        select,
        appexit,
        leaveok,
        leavecancel,
        showad,
        dialack,
        diapay
    };

    Ref<Button> Btn_Confirm, Btn_Cancel, Btn_AppRetry, Btn_Select, Btn_Dia;
    Ref<TextTable> Txt_Title, Txt_Name, Txt_Confirm, Txt_Cancel;
    Ref<Text> Txt_Dia;
    Ref<SceneObject> purse_; // the diamonds that the player has, where they matter
    Ref<Text> Txt_Purse;
    Ref<Image> Picture;
    std::vector<Sprite> pictures; // by kind

    // `value` is the price of diapay, and the one that dialack can't pay. The message is the text of the id with `lstmessage` in
    // its places, or with id 0 the entries of `lstmessage` as they are; `addmessage` follows it.
    void Init(eNotifyType type, int64_t value, int messageid, const std::vector<std::string>& lstmessage,
        const std::string& addmessage);
    void OnClickAppRetry();

    bool IsClosePopup() override { return meNotifyType != packetappretry; } // only its button does
    FIELDS_OF(PopupBehaviour, Btn_Confirm, Btn_Cancel, Btn_AppRetry, Btn_Select, Btn_Dia, Txt_Title, Txt_Name, Txt_Confirm,
        Txt_Cancel, Txt_Dia, purse_, Txt_Purse, Picture, pictures)
    CALLS_OF(PopupBehaviour, OnClickAppRetry)

private:
    void Lay(eNotifyType type, int64_t value);
    eNotifyType meNotifyType = none;
};
