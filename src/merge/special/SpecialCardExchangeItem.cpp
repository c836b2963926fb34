/*
 * Dresses one tile for several uses. The Init calls wipe the former use through Clear, then set
 * pictures, tips and handlers for the new one. A tap on insert or remove only asks the owner's
 * handler; marks and counts change when the owner answers through the outcome callback. The count
 * of spare copies therefore follows what the owner has accepted.
 */
#include "merge/special/SpecialCardExchangeItem.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "merge/CardPictures.h"
#include "merge/Refusal.h"
#include "rules/DataGlobal.h"
#include "rules/account/ProfileImage.h"
#include "rules/account/SaveCheck.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/TipTouchMessage.h"

#include <algorithm>

COMPONENTS(SpecialCardExchangeItem)

namespace
{
constexpr float TipSeconds = 1;
constexpr int TextBothAreChosen = 460001;

// The grade of birth is asked from the player's data, the other is read off the card id.
int FrameGradeOf(const CardCreateInformation& hero, bool isByBirth)
{
    const int id = hero.cardInfo_->cardID_;
    return int(isByBirth ? DataUserMgr::Instance().GetBaseGrade(id) : DataHeroBase::GetIDToGrade(id));
}

// Matches by name, so a hero counts whatever his card id is; the first in the list wins. The
// pointer belongs to the player's list and must not be kept.
const CardInformation* OwnedHeroNamed(int nameid)
{
    for (const auto& hero : DataUserMgr::Instance().spMergecardList_)
        if (hero->cardInfo_->cardNameID_ == nameid) return hero->cardInfo_.get();
    return nullptr;
}

// The first ten pictures are the cards of the board, the next is the shining card, and the rest are special heroes.
bool IsEarned(const ProfileImage& picture)
{
    constexpr int Shining = 10;
    // A highest merged level of 4 earns pictures 0 to 3. Picture 4 then needs an owned hero of its
    // name.
    const bool wasMerged = picture.index == Shining ? DataGlobal::SaveCheck.IsGetHilightNormalCard
                                                    : DataUserMgr::Instance().DataTime.MaxNormalCardMergeLevel > picture.index;
    return wasMerged || OwnedHeroNamed(picture.hero_name_id);
}
}

// ---- its looks ----

void SpecialCardExchangeItem::Clear()
{
    // Without this a tap could still reach the former owner's handler. isExchange_ is left alone,
    // as it matters only together with the handlers, and InitSpecialCardExchange sets them all.
    cardInformation_ = nullptr;
    eventAction_ = removeAction_ = nullptr;
    selectAction_ = nullptr;
    heroCheckCounting_ = 0;
    enableProfile = false;
    UpdateUseCardItem(true);
    HeroCheckItem(false);
    for (const ObjectOf part :
        std::initializer_list<ObjectOf>{heroInsertBtn_, heroSelectBtn_, heroColor_, charTribeIcon_, heroCount_, lockedObject_})
        GUtil::SetActive(part, false);
    GUtil::SetActive(heroPanel_, true);
    // The hot deal and ranking looks switch these off, so a reused tile needs them back on.
    heroPanel_->catchesTouches = heroSpriteImg_->catchesTouches = true;
    heroTouchMsg_->Clear();
    tipTouchMessage_->Clear();
}

void SpecialCardExchangeItem::ShowHero(const CardInformation& hero, int grade)
{
    const int tribe = int(DataHeroBase::GetIDToTribe(hero.cardID_));
    // Grade 3 takes index 2.
    const int frame = grade >= 1 ? grade - 1 : int(heroBackPannel_.size()); // a card of the board has no grade: the last
    heroPanel_->sprite = CardPictures::At(heroBackPannel_, frame);
    heroColor_->sprite = CardPictures::At(heroColorPannel_, frame);
    charTribeIcon_->sprite = CardPictures::At(tribeIcon_, tribe - 1);
    heroSpriteImg_->sprite = CardPictures::Bust(hero);
    GUtil::SetActive(heroColor_, true);
    GUtil::SetActive(charTribeIcon_, tribe >= 1 && tribe <= int(tribeIcon_.size()));
}

void SpecialCardExchangeItem::ShowCount(int64_t count, bool isShown)
{
    heroCount_->SetText(Format("x{0}", count));
    GUtil::SetActive(heroCount_, isShown);
}

void SpecialCardExchangeItem::InitSpecialCardExchange(const Card& hero, Handler choose, Handler takeBack, bool isPopupChange)
{
    Clear();
    cardInformation_ = hero;
    eventAction_ = std::move(choose);
    removeAction_ = std::move(takeBack);
    // Must be set before ShowSpareCopies, which reads it to decide whether the count is visible.
    isExchange_ = isPopupChange;
    ShowHero(*hero->cardInfo_, FrameGradeOf(*hero, isPopupChange));
    // One copy stays with the player: of 4 copies, 3 can be chosen.
    ShowSpareCopies(hero->cardCount_ - 1);
    GUtil::SetActive(heroInsertBtn_, true);
}

void SpecialCardExchangeItem::InitCardExplotionImageSet(const std::shared_ptr<CardInformation>& hero, int tribe, int grade)
{
    constexpr int FirstTribeName = 700032;
    Clear();
    if (hero)
    {
        const CardInformation* owned = OwnedHeroNamed(hero->cardNameID_);
        // An owned hero is framed by the grade he has now, not by that of the card passed in.
        ShowHero(*hero, int(DataHeroBase::GetIDToGrade(owned ? owned->cardID_ : hero->cardID_)));
        // ShowHero may just have switched the icon on, so this has to come after it.
        GUtil::SetActive(charTribeIcon_, false);
        return tipTouchMessage_->SetIDDirect(hero->cardNameID_, eDirect::Top, TipSeconds);
    }
    // Tribe and grade count from 0 here and are used as they are, whereas ShowHero subtracts 1.
    heroSpriteImg_->sprite = CardPictures::At(tribeIcon_, tribe);
    heroPanel_->sprite = CardPictures::At(heroBackPannel_, grade);
    if (tribe < 0 || tribe >= int(tribeTip_.size())) return;
    heroTouchMsg_->SetIDDirect(tribeTip_[size_t(tribe)], eDirect::Bottom, TipSeconds);
    // Tribe 2 gives text 700034.
    tipTouchMessage_->SetIDDirect(FirstTribeName + tribe, eDirect::Top, TipSeconds);
}

void SpecialCardExchangeItem::InitHotDealImageSet(const Card& hero, int64_t amount, bool isPopupChange)
{
    Clear();
    cardInformation_ = hero;
    ShowHero(*hero->cardInfo_, FrameGradeOf(*hero, isPopupChange));
    ShowCount(amount, isPopupChange);
    // Only the portrait, which Clear has made touchable, is left to catch the touch for the name
    // tip.
    heroPanel_->catchesTouches = false;
    heroTouchMsg_->SetIDDirect(hero->cardInfo_->cardNameID_, eDirect::Top, TipSeconds);
}

void SpecialCardExchangeItem::InitRankingImageSet(const Card& hero, bool isPopupChange)
{
    GUtil::SetActive(this, hero && hero->cardInfo_);
    if (!GUtil::IsActive(this)) return;
    // Passing true frames him by his grade of birth in both cases; isPopupChange then decides only
    // whether the count is seen.
    InitHotDealImageSet(hero, hero->cardCount_, true);
    GUtil::SetActive(heroCount_, isPopupChange);
    heroSpriteImg_->catchesTouches = false;
}

void SpecialCardExchangeItem::InitProfileImage(const ProfileImage& picture, std::function<void(int index)> chosen)
{
    Clear();
    enableProfile = IsEarned(picture);
    GUtil::SetActive(heroPanel_, false);
    GUtil::SetActive(disableImage_, true);
    GUtil::SetActive(heroSelectBtn_, enableProfile);
    lockedObject_->SetActive(!enableProfile);
    // HeroCheckItem would also bring up the button for taking a hero back, which a profile picture
    // has no use for.
    ProfileCheckItem(picture.index == DataUserMgr::Instance().DataTime.ProfileIndex);
    heroSpriteImg_->sprite = Sprites::Find("RewardHeroIcon", picture.sprite_reward);
    tipTouchMessage_->SetIDDirect(picture.hero_name_id, eDirect::Top, TipSeconds);
    // A picture that is not earned gets no action, so OnClickSelect does nothing on it.
    if (enableProfile && chosen) selectAction_ = std::bind_front(std::move(chosen), picture.index);
}

void SpecialCardExchangeItem::UpdateUseCardItem(bool canBeChosen)
{
    UnableObject_->SetActive(!canBeChosen);
    GUtil::SetActive(disableImage_, !canBeChosen);
    heroInsertBtn_->SetInteractable(canBeChosen);
    heroRemoveBtn_->SetInteractable(canBeChosen);
}

void SpecialCardExchangeItem::InitGradeMark(bool isInColour)
{
    constexpr int Grey = 5;
    // Without a hero the frame is grey even when colour is asked for, as on a dispatch place,
    // whose Init leaves cardInformation_ empty.
    heroPanel_->sprite =
        CardPictures::At(heroBackPannel_, isInColour && cardInformation_ ? FrameGradeOf(*cardInformation_, true) - 1 : Grey);
}

void SpecialCardExchangeItem::HeroCheckItem(bool isChosen)
{
    heroInsertCheck_->SetActive(isChosen);
    GUtil::SetActive(heroRemoveBtn_, isChosen);
}

// ---- taps ----

void SpecialCardExchangeItem::ShowSpareCopies(int count)
{
    heroCheckCounting_ = count;
    ShowCount(count, isExchange_);
    // The mark shows as soon as one copy is chosen. With 4 copies, 3 spare means no mark and 2
    // spare means a mark; taking that copy back clears it.
    HeroCheckItem(count < cardInformation_->cardCount_ - 1);
}

void SpecialCardExchangeItem::OnClickInsert()
{
    if (!eventAction_ || (isExchange_ && heroCheckCounting_ < 1)) return;
    // The handler gets its own copy of the pointer, so the hero stays valid for it even if the
    // tile is cleared meanwhile.
    eventAction_(Card(cardInformation_), WhileAlive(this, [this](bool isChosen) {
        if (!isExchange_) return isChosen ? HeroCheckItem(true) : ShowRefusal(Refusal::WrongHeroForDispatch);
        if (isChosen) ShowSpareCopies(heroCheckCounting_ - 1);
        else PopupManager::Instance().ShowPopupMessageUp(TextBothAreChosen);
    }));
}

void SpecialCardExchangeItem::OnClickRemove()
{
    if (!removeAction_ || (isExchange_ && heroCheckCounting_ >= cardInformation_->cardCount_)) return;
    removeAction_(Card(cardInformation_), WhileAlive(this, [this](bool isTakenBack) {
        // A refusal leaves the tile as it was, without a message.
        if (!isTakenBack) return;
        if (isExchange_) ShowSpareCopies(heroCheckCounting_ + 1);
        else HeroCheckItem(false);
    }));
}

void SpecialCardExchangeItem::OnClickSelect()
{
    // Calls a copy, because the owner may set up this tile anew in response, and that would
    // destroy the function while it runs.
    if (const auto select = selectAction_) select();
}
