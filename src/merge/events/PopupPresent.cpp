/*
 * Offers a gift card or the gift box, takes the player's choice to payment, and opens the gift.
 * Choose locks the popup and gets the consent, then Send pays out a box at once or asks the server
 * to open a card, and Answer(true) ends it. mIsReturn ties the steps together: while it is set the
 * buttons rest and the popup refuses to close, and in HideEnd it tells an opened card from a
 * declined one.
 */
#include "merge/events/PopupPresent.h"

#include "features/tutorial/TutorialManager.h"
#include "foundation/ConstClass.h"
#include "merge/events/EventManager.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/merge/CardCreateInformation.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "ui/popups/Payment.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupPresent)

namespace
{
constexpr TutorialID GiftLesson = TutorialID::UseGiftCard;

bool IsGiftFree() { return DataUserMgr::Instance().RemainTutorialRewards.contains(int(GiftLesson)); }

void ShowOpenedGift(bool wasFree)
{
    const auto show = [] { PopupManager::Instance().ShowPopupRewardPresentCard(); };
    if (!wasFree) return show();
    TutorialManager::Instance().SendUseItem(GiftLesson, show);
    // Removed once it is used, so that IsGiftFree offers the next card at its price.
    DataUserMgr::Instance().RemainTutorialRewards.erase(int(GiftLesson));
}
}

void PopupManager::ShowPopupPresent(const std::shared_ptr<CardCreateInformation>& card, Answer closed)
{
    if (EventManager::Instance().IsChoosing()) return; // the second tap of somebody who closes it is not for the card below
    Open<PopupPresent>("PopupPresent", Usual(std::move(closed)), [&](PopupPresent& popup) {
        popup.Init(card);
        TutorialManager::Report(GiftLesson, GuideStep::GiftCard);
    });
}

void PopupManager::ShowPopupPresent(Closed closed)
{
    Open<PopupPresent>("PopupPresent", Usual(std::move(closed)), [](PopupPresent& popup) { popup.Init(); });
}

void PopupPresent::OnFirstUse()
{
    UIUtil::SetUI_ButtonAddListner(mBtn_Dia, [this] { Choose(ForDiamonds); });
    UIUtil::SetUI_ButtonAddListner(mBtn_Ad, [this] { Choose(ForAdvert); });
    UIUtil::SetUI_ButtonAddListner(mBtn_Free, [this] { Choose(ForTutorial); });
    UIUtil::SetUI_ButtonAddListner(mBtn_Cancel, [this] { Answer(false); });
    UIUtil::SetUI_ButtonAddListner(mProbability, [] { PopupManager::Instance().ShowPopupProbabilityEventCard(); });
}

void PopupPresent::ShowStart()
{
    if (TutorialManager::IsDue(GiftLesson)) TutorialManager::Instance().StartTutorial(GiftLesson, false);
    SetOpening(false);
}

void PopupPresent::Init(const std::shared_ptr<CardCreateInformation>& card)
{
    if (!card || mIsReturn) return;
    // From here on the card does not run out, and the manager knows which one a later opening or
    // refusal concerns.
    EventManager::Instance().ChooseGiftCard(card, *this);
    const Sprite picture = Sprites::Find(ConstClass::NORMAL_CARD_ICON_ATLAS, ConstClass::NORMAL_CARD_ICON_REWARD);
    mPopupRewardItem->SetRewardItemData(picture, std::to_string(card->cardCount_), true);
}

void PopupPresent::Init()
{
    mePresent = ePresent::box;
    mPopupRewardItem->SetRewardItemData(Sprites::Find("emoji", "🎁"), "1", true);
    SetOpening(false);
}

int PopupPresent::Price() const
{
    return mePresent == ePresent::box ? DataGlobal::Base.event_present_box_dia : DataGlobal::Base.event_present_card_dia;
}

void PopupPresent::SetOpening(bool isOpening)
{
    mIsReturn = isOpening;
    UIUtil::SetUI_TextNumber(mTxt_Dia, Price());
    for (const Ref<Button>& button : {mBtn_Dia, mBtn_Ad, mBtn_Cancel, mBtn_Free})
    {
        // Both sides are compared: a free gift shows the free button alone, otherwise the other
        // three appear without it. The diamond button also needs enough diamonds to be enabled.
        GUtil::SetActive(button, (button == mBtn_Free) == IsGiftFree());
        UIUtil::SetUI_ButtonEnable(button, !isOpening && (button != mBtn_Dia || DataUserMgr::Instance().Dia() >= Price()));
    }
}

void PopupPresent::Choose(How how)
{
    // Locked before the question is asked, so a second tap cannot start a second payment. A
    // refusal unlocks the buttons again.
    SetOpening(true);
    const auto decided = WhileAlive(this, [this, how](bool isYes) { isYes ? Send(how) : SetOpening(false); });
    if (how == ForDiamonds) Payment::AskForDiamonds(Price(), Sprites::Find("emoji", "🎁"), decided);
    else if (how == ForAdvert) Payment::ShowAdvert(decided);
    else if (IsGiftFree()) Send(how);
    else Answer(true);
}

void PopupPresent::Send(How how)
{
    SetOpening(true);
    if (mePresent == ePresent::box)
    {
        DataUserMgr::Instance().RewardPresentBox(how == ForDiamonds);
        return Answer(true);
    }
    const auto failed = WhileAlive(this, [this](const std::string&) { SetOpening(false); });
    // The popup is held by a Ref and not by WhileAlive, so the opened gift is shown even if the
    // popup has gone by the time the reply comes. A reply that IsReply rejects is treated as a
    // failure.
    const auto opened = [self = Ref(this), how, failed](const std::string& result) {
        if (!WebPacket::IsReply()) return failed(result);
        ShowOpenedGift(how == ForTutorial);
        if (self) self->Answer(true);
    };
    WebPacket::Instance().Send_gift_card(how, opened, failed, failed);
}

void PopupPresent::HideEnd()
{
    // Hidden without an opening, the card counts as declined, whichever way the popup was closed.
    if (!mIsReturn && mePresent == ePresent::card && EventManager::_isCreated()) EventManager::Instance().ClearCardSlot();
}
