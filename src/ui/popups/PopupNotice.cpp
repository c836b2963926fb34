/*
 * Fills the notice templates and opens them. An opener builds its PopupInfo with `Notice`, whose
 * question tells one notice from another, and hands `Open` a lambda that calls the matching `Init`
 * on the new popup. The `Init` overloads with more arguments call the short one first, because it
 * sets the buttons and default texts, and then write their own texts over those. Templates lack
 * some of the parts, which is why many fields are tested before use.
 */
#include "ui/popups/PopupNotice.h"

#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/rewards/PopupRewardItem.h"
#include "foundation/ToStringExtensions.h"
#include "merge/CardPictures.h"
#include "merge/special/SpecialMergeCardItem.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/merge/CardInformation.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/TipTouchMessage.h"

COMPONENTS(PopupNotice)

namespace
{
constexpr const char *NoticeTitle = "NOTICE", *SuccessTitle = "SUCCESS", *FailureTitle = "FAILURE!!";

std::string Short(int64_t amount) { return ToStringExtensions::NumberString(amount, 4); }
int64_t Diamonds() { return DataUserMgr::Instance().Dia(); }
}

// Prices the diamond button where the template has one. With a price of 300, a player with 300
// diamonds can press it and one with 299 can't. `Txt_Dia` holds the price here, but the player's
// own diamonds in `InitTicket` and in the notices about a hero.
void PopupNotice::OnFirstUse()
{
    if (!Btn_DiaBuy_) return;
    const int price = DataGlobal::Base.hero_reset_dia;
    UIUtil::SetUI_Text(Txt_Dia, Format("{0}", price));
    UIUtil::SetUI_ButtonEnable(Btn_DiaBuy_, Diamonds() >= price);
}

// Turns off the swap effect that the `Init` with a card turns on.
void PopupNotice::Reset()
{
    if (specialItem_) specialItem_->SetSwapEffectVisible(false);
}

// ---- one text and up to two buttons ------------------------------------------------------------------------------------

void PopupNotice::Init(eNoticeTxtType type)
{
    using Buttons = std::vector<Ref<Button> PopupNotice::*>;
    // Indexed by eNoticeTxtType, so the rows must stand in the order of the enum: CancelAdview is
    // 3 and finds the row with `Btn_AdView` and `Btn_Cancel`. A new kind needs its row at the same
    // place, and the range check below must take it in.
    static const Buttons shown[] = {{&PopupNotice::Btn_Confirm}, {&PopupNotice::Btn_Confirm, &PopupNotice::Btn_Cancel},
        {&PopupNotice::Btn_GoShop, &PopupNotice::Btn_Confirm}, {&PopupNotice::Btn_AdView, &PopupNotice::Btn_Cancel},
        {&PopupNotice::Btn_Cancel, &PopupNotice::Btn_DiaBuy_}, {&PopupNotice::Btn_Cancel, &PopupNotice::Btn_GetNow}};
    if (type < Confirm || type > CanelGetNow) return;
    GUtil::TrySetActive(Go_Btns_1, true);
    GUtil::TrySetActive(Go_Btns_2, false);
    // Visits all seven buttons, not just those of the row, so that the others are switched off
    // too. `Btn_Get` is in no row and is therefore hidden for each of these kinds.
    for (const auto button : Buttons{&PopupNotice::Btn_AdView, &PopupNotice::Btn_GoShop, &PopupNotice::Btn_Confirm,
             &PopupNotice::Btn_Cancel, &PopupNotice::Btn_GetNow, &PopupNotice::Btn_Get, &PopupNotice::Btn_DiaBuy_})
        GUtil::TrySetActive(this->*button, std::ranges::find(shown[type], button) != shown[type].end());
    // CanelGetNow leaves the title alone; `InitTicket` writes its own after this call.
    if (type == CancelDiaBuy) TextTable::SetText(Txt_Title, 400017);
    else if (type != CanelGetNow) TextTable::SetText(Txt_Title, NoticeTitle);
}

void PopupNotice::Init(eNoticeTxtType type, const std::string& value)
{
    Init(type);
    if (Txt_Name) Txt_Name->SetText(Text::Plain(value));
}

void PopupNotice::Init(eNoticeTxtType type, int value, const std::vector<int>& stakes)
{
    Init(type);
    TextTable::SetText(Txt_Name, value);
    ShowStakes(stakes);
}

// Fills one slot per hero and hides the rest: with four slots and two heroes, slots 0 and 1 are
// filled, 2 and 3 hidden. An empty list hides all slots and shows `asker_` instead. The template
// needs as many slots as the longest list, since heroes beyond them aren't shown.
void PopupNotice::ShowStakes(const std::vector<int>& heroes)
{
    GUtil::TrySetActive(asker_, heroes.empty());
    for (size_t i = 0; i < stakes_.size(); i++)
    {
        stakes_[i]->Owner()->SetActive(i < heroes.size());
        if (i < heroes.size()) stakes_[i]->SetRewardItemDataHero({heroes[i], 1});
    }
}

// ---- what became of a hero ---------------------------------------------------------------------------------------------

void PopupNotice::Init(eNoticeType type)
{
    // Hidden before anything else; the overload with a card shows it again after this call.
    GUtil::TrySetActive(specialItem_, false);
    if (type < Normal_Success || type > Special_Failure) return;
    const bool isSuccess = type == Normal_Success || type == Special_Success;
    // Success and failure have separate button groups, and exactly one of them is on.
    GUtil::TrySetActive(Go_Btns_1, isSuccess);
    GUtil::TrySetActive(Go_Btns_2, !isSuccess);
    for (const auto& hidden : {Btn_AdView, Btn_GoShop, Btn_Cancel}) GUtil::TrySetActive(hidden, false);
    for (const auto& again : {Btn_GetNow, Btn_Get}) GUtil::TrySetActive(again, !isSuccess);
    GUtil::TrySetActive(Btn_Confirm, true);
    TextTable::SetText(Txt_Title, isSuccess ? SuccessTitle : FailureTitle);
    // Only a default: the overloads for a card or a taming put the hero's name here when they have
    // one.
    if (!isSuccess) TextTable::SetText(Txt_Name, FailureTitle);
    // The other three kinds, Special_Success among them, go on to the diamonds and the count.
    if (type == Normal_Success) return;
    if (Txt_Dia) UIUtil::SetUI_Text(Txt_Dia, Short(Diamonds()));
    if (Txt_Num) UIUtil::SetUI_Text(Txt_Num, Format("{0}/{1}", 1, 2));
}

void PopupNotice::Init(eNoticeType type, const CardInformation& cardInfo)
{
    // Must come first, as it hides `specialItem_` and may write the failure text into `Txt_Name`;
    // both are replaced below.
    Init(type);
    if (specialItem_)
    {
        GUtil::SetActive(specialItem_, true);
        specialItem_->InitializeCardItem(&cardInfo, false);
        specialItem_->cardImage_->sprite = CardPictures::Whole(cardInfo);
        specialItem_->SetSwapEffectVisible(true);
    }
    TextTable::SetText(Txt_Name, cardInfo.cardNameID_);
}

void PopupNotice::Init(eNoticeType type, std::shared_ptr<HeroTaming> taming)
{
    // Stored because `UpdateTamingNotice` reads the field. With null, the buttons and texts of the
    // plain `Init` are all that is set.
    heroTaming_ = std::move(taming);
    Init(type);
    UpdateTamingNotice();
}

void PopupNotice::UpdateTamingNotice()
{
    if (!heroTaming_ || !charcterTrans_) return;
    // The place holds one figure, so the earlier one goes before the new one is looked up. If hero
    // 12 has no template "Prefabs/1_Character/uihero/12", the place stays empty and the name isn't
    // changed.
    if (SceneObject* earlier = charcterTrans_->Child(0)) GUtil::Remove(earlier);
    SceneObject* figure = ResourcesLoader::FindTemplate(Format("Prefabs/1_Character/uihero/{0}", heroTaming_->HeroID));
    if (!figure) return;
    GUtil::AddChildTemplate(charcterTrans_, figure, "uiHero", false);
    if (const auto card = DataUserMgr::Instance().GetCardInformation(heroTaming_->HeroID))
        TextTable::SetText(Txt_Name, card->cardNameID_);
}

// ---- a ticket for the catacomb -----------------------------------------------------------------------------------------

void PopupNotice::InitTicket(int grade)
{
    const ZOrnaCatacombMgr& catacomb = UnitBaseData::Instance().mZOrnaCatacombMgr;
    const int price = catacomb.PurchaseDia(grade);
    Init(CanelGetNow);
    TextTable::SetText(Txt_Title, 602055);
    // The number of the purchase now offered: after two purchases it is 3.
    TextTable::SetText(Txt_Name, 602056, {catacomb.CurPurchase(grade) + 1});
    UIUtil::SetUI_Text(Txt_Dia, Short(Diamonds()));
    const std::string lines[] = {"602058", Short(price), "", "210012"};
    // Stops at the shorter of the two lists. An empty entry is skipped, so that its text stays as
    // it was.
    for (size_t i = 0; i < std::min(Txt_notice_.size(), std::size(lines)); i++)
        if (!lines[i].empty()) TextTable::SetText(Txt_notice_[i], lines[i]);

    // `mLstPurchase` has one entry per allowed purchase: with three entries, a count of 0 to 2
    // leaves one to make, and 3 leaves none.
    const bool isLeft = catacomb.CurPurchase(grade) < int(catacomb.mLstPurchase.size());
    if (TipTouch_Dia && isLeft) TipTouch_Dia->SayTooDear(price, eDirect::Top);
    else if (TipTouch_Dia) TipTouch_Dia->SetIDDirect(300045, eDirect::Top, 1);
    // Needs both a purchase left and enough diamonds; the tip chosen above gives the reason that
    // fits.
    if (Btn_GetNow) UIUtil::SetUI_ButtonEnable(Btn_GetNow, isLeft && Diamonds() >= price);
}

// ---- openers -----------------------------------------------------------------------------------------------------------

PopupInfo PopupManager::Notice(const std::string& question, Answer closed)
{
    // Keeps the backdrop and removal of `Usual` and replaces only the movement.
    PopupInfo info = Usual(std::move(closed));
    info.appear = APPEAR_FADE_BOTTOM;
    info.disappear = APPEAR_FADE_TOP;
    info.question = question;
    return info;
}

void PopupManager::ShowPopupNotice1(PopupNotice::eNoticeTxtType type, Answer closed)
{
    // The lambda refers to this call's arguments instead of copying them, so it must run before
    // the opener returns. The same holds for the openers below.
    Open<PopupNotice>("PopupNotice1", Notice(Format("{0}", int(type)), closed), [&](PopupNotice& notice) { notice.Init(type); });
}

void PopupManager::ShowPopupNotice1(PopupNotice::eNoticeTxtType type, const std::string& value, Answer closed)
{
    // The quotes keep a text apart from an id: the text "5" gives "0 '5'", while the id 5 gives "0
    // 5" in the next opener.
    Open<PopupNotice>("PopupNotice1", Notice(Format("{0} '{1}'", int(type), value), closed),
        [&](PopupNotice& notice) { notice.Init(type, value); });
}

void PopupManager::ShowPopupNotice1(PopupNotice::eNoticeTxtType type, int value, Answer closed, const std::vector<int>& stakes)
{
    // The stakes aren't part of the question; the kind and the text's id alone make it up.
    Open<PopupNotice>("PopupNotice1", Notice(Format("{0} {1}", int(type), value), closed),
        [&](PopupNotice& notice) { notice.Init(type, value, stakes); });
}

void PopupManager::ShowPopupNotice2(PopupNotice::eNoticeType type, Answer closed)
{
    Open<PopupNotice>("PopupNotice2", Notice(Format("{0}", int(type)), closed), [&](PopupNotice& notice) { notice.Init(type); });
}

void PopupManager::ShowPopupHeroNotice(PopupNotice::eNoticeType type, std::shared_ptr<CardInformation> data, Answer closed)
{
    // Without a card nothing opens, and `closed` isn't called.
    if (!data) return;
    Open<PopupNotice>("PopupNotice2", Notice(Format("{0} {1}", int(type), data->cardID_), closed),
        [&](PopupNotice& notice) { notice.Init(type, *data); });
}

void PopupManager::ShowPopupTamingNotice(PopupNotice::eNoticeType type, std::shared_ptr<HeroTaming> data, Answer closed)
{
    // The word "taming" separates this from a hero notice on the same template: "1 taming 12"
    // against "1 12". Null data is allowed here and counts as ID 0.
    Open<PopupNotice>("PopupNotice2", Notice(Format("{0} taming {1}", int(type), data ? data->ID : 0), closed),
        [&](PopupNotice& notice) { notice.Init(type, data); });
}

void PopupManager::ShowPopupTicketNotice(int grade, Answer closed)
{
    Open<PopupNotice>(
        "PopupNotice3", Notice(Format("{0}", grade), closed), [&](PopupNotice& notice) { notice.InitTicket(grade); });
}
