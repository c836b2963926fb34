/*
 * Runs the entrance to one grade: it draws the counts, offers entry, sweep or ticket, and sends
 * the requests for the last two. Opening the popup sets catacombGrade, and each click then asks
 * the catacomb's manager again whether a try or ticket is at hand. If not, the path leads through
 * the ticket notice and the diamond payment to the purchase. Replies to a sweep or a purchase end
 * in ShowCounts, which redraws popup and page from the shared state. hasNewTicket_ carries a
 * purchase over to the closing of the popup.
 */
#include "modes/catacomb/PopupCatacombEntrance.h"

#include "foundation/ConstClass.h"
#include "modes/catacomb/PageCatacomb.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.Controls.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/OpenScreen.h"
#include "ui/popups/Payment.h"
#include "ui/widgets/Choice.h"
#include "ui/widgets/TipTouchMessage.h"

COMPONENTS(PopupCatacombEntrance)

namespace
{
constexpr int TextEnter = 244018, TextBuyTicket = 602055, TextNothingToSweep = 602054;

const ZOrnaCatacombMgr& Entries() { return UnitBaseData::Instance().mZOrnaCatacombMgr; }
}

void PopupManager::ShowPopupCatacombEntrance(int _grade, Answer closed)
{
    // Callers count grades from 1 and InitCatacombEnter from 0, so grade 3 goes in as 2 and is
    // stored as 3 again.
    Open<PopupCatacombEntrance>("PopupCatacombEntrance", Still(std::move(closed)),
        [=](PopupCatacombEntrance& popup) { popup.InitCatacombEnter(_grade - 1); });
}

void PopupCatacombEntrance::Reset()
{
    // The VIP level alone decides whether the sweep button is there. Without it the enter button
    // moves from -170 to the centre.
    const bool canSweep = Entries().IsEnableSweep(DataUserMgr::Instance().VIPLevel());
    GUtil::SetActive(skipButton_, canSweep);
    RectTransform place = enterButton_->Owner()->GetRect();
    place.anchoredPosition = {canSweep ? -170.0f : 0.0f, -520};
    enterButton_->Owner()->SetRect(place);
}

void PopupCatacombEntrance::InitCatacombEnter(int _grade)
{
    // The cast turns a negative index into a huge one, so a single comparison rejects both ends.
    // On this return catacombGrade keeps its former value.
    if (size_t(_grade) >= ticketSprite_.size())
        return LogWarning("the catacomb has no grade {0}; its entrance stays as it is", _grade + 1);
    catacombGrade = _grade + 1;
    TextTable::SetText(title_, PageCatacomb::NameOfGrade(catacombGrade));
    Choice::Show(kings_, _grade);
    for (const Ref<Image>& image : ticketImage_) image->sprite = ticketSprite_[size_t(_grade)];
    bossKillCount_->SetText(std::to_string(DataGlobal::Recorder.CatacombKill(catacombGrade)));
    ticketCount_->SetText(std::to_string(Entries().CurTicketCnt(catacombGrade)));
    PageCatacomb::ShowFreeTries(freeCount_, catacombGrade);

    // The enter button stays clickable without a try or ticket; only its look and text change, and
    // the click then leads to the ticket offer.
    const bool canEnter = Entries().IsEnableFreeTicket(catacombGrade);
    UIUtil::SetUI_ButtonSprite(enterButton_, Sprites::Find("shapes", canEnter ? "sun" : "moss"));
    TextTable::SetText(enterText_, canEnter ? TextEnter : TextBuyTicket);

    const bool hasKilled = DataGlobal::Recorder.IsCatacombKill(catacombGrade);
    skipButton_->SetInteractable(hasKilled);
    skipButton_->Owner()->Get<TipTouchMessage>()->SetIDDirect(hasKilled ? 0 : TextNothingToSweep, eDirect::Top, 1);
}

// The player may have gone back to the page before the answer came.
void PopupCatacombEntrance::ShowCounts(const Ref<PopupCatacombEntrance>& popup, bool hasNewTicket)
{
    // The page is redrawn even when the popup is gone. A sweep passes false here, so that closing
    // the popup afterwards does not enter the grade.
    if (popup)
    {
        popup->hasNewTicket_ = hasNewTicket;
        popup->InitCatacombEnter(popup->catacombGrade - 1);
    }
    if (auto* page = OpenScreen<PageCatacomb>()) page->Reset();
}

void PopupCatacombEntrance::OnClickCatacombEnter()
{
    if (Entries().IsEnableFreeTicket(catacombGrade)) Answer(true);
    else OfferTicket();
}

void PopupCatacombEntrance::OnClickCatacombSkip()
{
    // The missing ticket comes first, so a player without one gets the offer even if he has no
    // kill in this grade yet.
    if (!Entries().IsEnableFreeTicket(catacombGrade)) return OfferTicket();
    if (!DataGlobal::Recorder.IsCatacombKill(catacombGrade)) return PopupManager::Instance().Remark(TextNothingToSweep);
    if (!Entries().IsEnableGrade(catacombGrade)) return; // a new day has come
    // The callback holds a Ref and not WhileAlive, because the page and the reward popup have to
    // be served even if this popup has closed.
    WebPacket::Instance().Send_catacomb_sweep(catacombGrade, [self = Ref(this)](const std::string&) {
        if (!WebPacket::IsReply()) return;
        ShowCounts(self, false);
        PopupManager::Instance().ShowPopupRewardCatacomb(true);
    });
}

// ---- buying a ticket ----

void PopupCatacombEntrance::OfferTicket()
{
    PopupManager::Instance().ShowPopupTicketNotice(catacombGrade, WhileAlive(this, [this](bool isBuying) {
        if (isBuying) ConfirmPrice();
    }));
}

void PopupCatacombEntrance::ConfirmPrice()
{
    constexpr int TextTooFewDiamonds = 700017;
    // The diamonds are checked before the payment popup opens, so a player who has too few gets a
    // remark and no question.
    if (!Entries().IsEnableDiaPurchase(catacombGrade, DataUserMgr::Instance().Dia()))
        return PopupManager::Instance().Remark(TextTooFewDiamonds);
    // While a purchase is still on its way, no second one can be started.
    if (WebPacket::IsSendPacket<catacomb_buyticket>()) return;
    const Sprite ticket = Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, "item_ticket");
    Payment::AskForDiamonds(Entries().PurchaseDia(catacombGrade), ticket, WhileAlive(this, [this](bool isYes) {
        const bool isNeeded = !Entries().IsEnableFreeTicket(catacombGrade); // a new day may have brought a free try
        if (isYes && isNeeded) BuyTicket();
    }));
}

void PopupCatacombEntrance::BuyTicket()
{
    WebPacket::Instance().Send_catacomb_buyticket(catacombGrade, [self = Ref(this)](const std::string&) {
        if (WebPacket::IsReply()) ShowCounts(self, true);
    });
}

// After a ticket was bought here, closing the popup in any way enters the grade.
void PopupCatacombEntrance::HideStart()
{
    // The exchange clears the flag, so one purchase forces the answer only once. Without a
    // purchase mIsActionReturn stays as the click left it.
    if (std::exchange(hasNewTicket_, false)) mIsActionReturn = true;
}
