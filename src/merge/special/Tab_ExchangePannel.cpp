/*
 * Runs the exchange of two heroes for a new one, from the choice to the reply. InitExchangePannel
 * empties the slots and deals the heroes with spare copies to tiles, which report taps to
 * OnClickEventAction and OnClickRemoveAction. Those change the slots, where the choice is kept,
 * and ShowChoice redraws the rest from them. OnClickExchange asks first, Exchange sends, and
 * ShowNewHero shows the result and has the panel built anew.
 */
#include "merge/special/Tab_ExchangePannel.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "merge/CardPictures.h"
#include "merge/Special_Slot.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "presentation/AudioManager.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Heroes.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/TipTouchMessage.h"

#include <algorithm>

COMPONENTS(Tab_ExchangePannel)

void Tab_ExchangePannel::InitExchangePannel()
{
    exchangeDiaCount_->SetText(std::to_string(DataGlobal::Base.hero_exchange_dia));
    // Emptied before the tiles are marked, because ShowChoice at the end reads the slots.
    for (const Ref<Special_Slot>& slot : exchangeResourceSlot_) slot->NullCardInformation();

    size_t used = 0;
    for (const Card& hero : DataUserMgr::Instance().spMergecardList_)
    {
        // The last copy is not offered: a hero with 1 copy is left out, one with 2 is listed.
        if (hero->cardCount_ <= 1) continue;
        // Tiles are reused in order, and a new one is made only when they run out; with 7 tiles
        // and 4 heroes, 0 to 3 are filled and 4 to 6 hidden below.
        if (used == exchangeCardList_.size())
        {
            exchangeCardList_.emplace_back(
                GUtil::NewTemplateGameObj<SpecialCardExchangeItem>(exchangeItemResources_, itemContents_));
            exchangeCardList_.back()->Owner()->SetName(Format("MergeSpecialCardItem_{0}", used));
        }
        exchangeCardList_[used++]->InitSpecialCardExchange(hero, std::bind_front(&Tab_ExchangePannel::OnClickEventAction, this),
            std::bind_front(&Tab_ExchangePannel::OnClickRemoveAction, this), true);
    }
    for (size_t i = 0; i < exchangeCardList_.size(); i++) GUtil::SetActive(exchangeCardList_[i], i < used);
    emptyText_->SetActive(used == 0);
    constexpr float OneRow = 448, TwoRows = 664; // what the list leaves is the stage's
    // From 1 to 5 heroes take one row; none at all, or 6 and more, get the greater height.
    list_->SetSize({list_->Size().x, used > 0 && used <= 5 ? OneRow : TwoRows});
    ShowChoice();
}

// ---- choosing ----

bool Tab_ExchangePannel::IsExchangeSlotNullCheck() const
{
    return std::ranges::none_of(exchangeResourceSlot_, &Special_Slot::IsUseSlot);
}
bool Tab_ExchangePannel::AreBothChosen() const { return std::ranges::all_of(exchangeResourceSlot_, &Special_Slot::IsUseSlot); }

void Tab_ExchangePannel::OnClickEventAction(const Card& hero, const Outcome& outcome)
{
    // With both slots taken nothing changes, and the tile is told false.
    const auto free = std::ranges::find_if_not(exchangeResourceSlot_, &Special_Slot::IsUseSlot);
    if (free != exchangeResourceSlot_.end()) (*free)->SetExchangeSlotCharcater(hero);
    ShowChoice();
    // Told last, when the slots and the tiles' grade marks already follow the new choice.
    outcome(free != exchangeResourceSlot_.end());
}

void Tab_ExchangePannel::OnClickRemoveAction(const Card& hero, const Outcome& outcome)
{
    // Looked up by CardUID_ and not by pointer, so another object for the same hero finds his slot
    // too.
    const auto his = std::ranges::find(exchangeResourceSlot_, hero->CardUID_, &Special_Slot::CardUID);
    if (his != exchangeResourceSlot_.end()) (*his)->NullCardInformation();
    ShowChoice();
    outcome(his != exchangeResourceSlot_.end());
}

// The first hero who is chosen settles the grade: of the second, and of the result.
void Tab_ExchangePannel::ShowChoice()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    const auto used = std::ranges::find_if(exchangeResourceSlot_, &Special_Slot::IsUseSlot);
    const Card chosen = used == exchangeResourceSlot_.end() ? nullptr : (*used)->GetCardInfo();
    exchangeText->SetActive(!chosen);
    // A base grade of 3 gives index 2; with nobody chosen the index is the list's size, one past
    // its end.
    exchangeResultImage_->sprite =
        CardPictures::At(exchangeResultSprite_, chosen ? int(user.GetBaseGrade(*chosen)) - 1 : int(exchangeResultSprite_.size()));
    for (const Ref<SpecialCardExchangeItem>& tile : exchangeCardList_)
    {
        // The test for nobody comes first because *chosen is read after it. Hidden tiles are asked
        // too, so they must keep the hero they were last given.
        const bool fits = !chosen || user.GetBaseGrade(*chosen, *tile->GetCardInformation());
        tile->UpdateUseCardItem(fits);
        tile->InitGradeMark(fits);
    }
}

// ---- the exchange ----

void Tab_ExchangePannel::OnFixedStep()
{
    constexpr int ChooseTwo = 400012;
    const int price = DataGlobal::Base.hero_exchange_dia;
    // Asked on each fixed step, so a change in diamonds reaches the button without a tap.
    exchangeButton_->SetInteractable(AreBothChosen() && DataUserMgr::Instance().Dia() >= price);
    if (AreBothChosen()) tipMessage_->SayTooDear(price, eDirect::Top);
    else tipMessage_->SetIDDirect(ChooseTwo, eDirect::Top, 0.5f);
}

void Tab_ExchangePannel::OnClickExchange()
{
    if (WebPacket::IsSendPacket<hero_exchange>()) return;
    std::vector<int> given;
    // Reads the hero of each slot without a test, so it relies on the button being open only while
    // both are chosen.
    for (const Ref<Special_Slot>& slot : exchangeResourceSlot_)
        given.push_back(DataUserMgr::Instance().GetBaseGradeID(slot->GetCardInfo()->cardInfo_->cardID_));
    const auto exchange = WhileAlive(this, [this](bool isYes) {
        // Asked again at the answer, because Exchange reads the slots as they are then, not as
        // they were at the tap.
        if (isYes && AreBothChosen()) Exchange();
    });
    PopupManager::Instance().ShowPopupNotice1(PopupNotice::ConfirmCancel, 400015, exchange, given);
}

void Tab_ExchangePannel::Exchange()
{
    WebPacket::Instance().Send_hero_exchange(exchangeResourceSlot_[0]->CardUID(), exchangeResourceSlot_[1]->CardUID(),
        WhileAlive(this, &Tab_ExchangePannel::ShowNewHero));
}

void Tab_ExchangePannel::ShowNewHero()
{
    const auto& reply = WebPacket_Receive::mrecv_hero_exchange;
    // Without a reply or a known hero nothing is shown, and the choice stays as it was.
    if (!WebPacket::IsReply() || !reply) return;
    const auto hero = DataUserMgr::Instance().GetCardInformation(GUtil::StringToInt(reply->hero_id));
    if (!hero) return;
    AudioManager::Instance().PlayEffect("ui_reward");
    // The slots keep the two heroes until the popup calls InitExchangePannel, which then lists
    // whoever still has a spare copy.
    PopupManager::Instance().ShowPopupHeroNotice(
        PopupNotice::Special_Success, hero, WhileAlive(this, &Tab_ExchangePannel::InitExchangePannel));
}
