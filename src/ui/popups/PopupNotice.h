// Notices with a picture or several buttons: what became of a hero, a ticket to buy, a question with an advert. Three
// templates have this class, and each has only some of its parts.
#pragma once

#include "ui/PopupBehaviour.h"

struct CardInformation;
struct HeroTaming;
class PopupRewardItem;
class SpecialMergeCardItem;
class Text;
class TextTable;
class TipTouchMessage;

class PopupNotice : public PopupBehaviour
{
public:
    enum eNoticeTxtType
    {
        Confirm,
        ConfirmCancel,
        ConfirmGoshop,
        CancelAdview,
        CancelDiaBuy,
        CanelGetNow
    };
    enum eNoticeType
    {
        Normal_Success,
        Normal_Failure,
        Special_Success,
        Special_Failure
    };

    Ref<SceneObject> Go_Btns_1, Go_Btns_2;
    Ref<Button> Btn_AdView, Btn_GoShop, Btn_Confirm, Btn_Cancel, Btn_GetNow, Btn_DiaBuy_, Btn_Get;
    Ref<TextTable> Txt_Title, Txt_Name;
    Ref<Text> Txt_Dia, Txt_Num;
    Ref<TipTouchMessage> TipTouch_Dia;
    Ref<SpecialMergeCardItem> specialItem_;
    Ref<SceneObject> charcterTrans_; // holds a hero's figure
    std::vector<Ref<TextTable>> Txt_notice_;
    Ref<SceneObject> asker_;                   // a picture, shown when no hero would be given away
    std::vector<Ref<PopupRewardItem>> stakes_; // the heroes who would be

    void Init(eNoticeTxtType type);
    void Init(eNoticeTxtType type, const std::string& value);
    void Init(eNoticeTxtType type, int value, const std::vector<int>& stakes = {}); // the text's id
    void Init(eNoticeType type);
    void Init(eNoticeType type, const CardInformation& cardInfo);
    void Init(eNoticeType type, std::shared_ptr<HeroTaming> taming);
    void InitTicket(int grade); // of the catacomb

    void Reset() override;
    FIELDS_OF(PopupBehaviour, Go_Btns_1, Go_Btns_2, Btn_AdView, Btn_GoShop, Btn_Confirm, Btn_Cancel, Btn_GetNow, Btn_DiaBuy_,
        Btn_Get, Txt_Title, Txt_Name, Txt_Dia, Txt_Num, TipTouch_Dia, specialItem_, charcterTrans_, Txt_notice_, asker_, stakes_)

protected:
    void OnFirstUse() override;

private:
    void ShowStakes(const std::vector<int>& heroes);
    void UpdateTamingNotice();
    std::shared_ptr<HeroTaming> heroTaming_;
};
