/*
 * Lays out rewards as cells in a window, sends their icons flying when it closes, and books heroes
 * for the player. The SetRewardData that takes two lists is where the other kinds end up: it fills
 * the cells in order, registers an icon with DirectionManager for each, hides the cells left over
 * and fits the window. HideStart then releases these icons, and HideEnd uses meRewardType to
 * decide whether the popups at the start of play go on. DirectionManager and TabManager may not
 * exist, so both are asked for before use.
 */
#include "features/rewards/PopupReward.h"

#include "engine/widgets/Lines.h"
#include "foundation/ConstClass.h"
#include "presentation/AudioManager.h"
#include "presentation/effects/DirectionManager.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/merge/CardInformation.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"

#include <algorithm>

COMPONENTS(PopupReward)

// ---- the cells ----

PopupRewardItem* PopupReward::Cell(size_t place)
{
    // Grows the list by one at most, so places must be asked for without gaps. Null when the
    // template is missing or the place lies beyond the end.
    if (place == rewardItemList_.size() && resourceRewardItem_)
        rewardItemList_.push_back(resourceRewardItem_->Owner()->Copy(rewardItemContents_.Get())->Get<PopupRewardItem>());
    return place < rewardItemList_.size() ? rewardItemList_[place].Get() : nullptr;
}

void PopupReward::SetRewardData(const RewardList& lstitem, const RewardList& lsthero, bool isFullGold)
{
    Create_Obj();
    DirectionManager* flight = DirectionManager::_isCreated() ? &DirectionManager::Instance() : nullptr;
    // Icons from an earlier reward in the same popup would otherwise fly along with the new ones.
    if (flight) flight->ClearMoveIcon(*this);
    size_t shown = 0;
    const auto letFly = [&](PopupRewardItem& cell, int id) {
        shown++;
        if (flight) flight->AddMoveIcon(*this, id, cell.Count(), cell.rewardImage_);
    };
    for (const RewardList::Pair& entry : lstitem)
    {
        PopupRewardItem* cell = Cell(shown);
        // `shown` doesn't advance for an unknown item, so the next entry takes the same cell; if
        // none follows, the loop at the end hides it.
        if (!cell || !cell->SetRewardItemDataItem(entry, isFullGold)) continue;
        // The key is known to exist, since the cell has just accepted it. This tip replaces the
        // one the cell set itself and adds the exact count, which the cell may have shortened, as
        // 123K for 123456.
        cell->SetTipMessage(DataGlobal::LstTableItem.FindKey(entry.key)->ItemInfo,
            "\nx" + GUtil::NumberToCommaText(TableReward::MakeRewardCnt(entry.value)));
        letFly(*cell, entry.key);
    }
    for (const RewardList::Pair& entry : lsthero)
    {
        const auto card = DataUserMgr::Instance().GetCardInformation(entry.key);
        // The card is looked up first so that an unknown hero doesn't cause a cell to be made.
        PopupRewardItem* cell = card ? Cell(shown) : nullptr;
        if (!cell) continue;
        // Special heroes have their pictures in another atlas, under the name with "_" added, and
        // are fitted to the size of a card instead of keeping their own.
        const bool isSpecial = card->cardGrade_ == CardInformation::SPECIAL;
        const Sprite sprite = isSpecial ? Sprites::Find(ConstClass::SPECIAL_CARD_ICON_ATLAS, card->cardImgeSprite_ + "_")
                                        : Sprites::Find(ConstClass::NORMAL_CARD_ICON_ATLAS, card->cardImgeSprite_);
        cell->SetRewardItemDataHero(*card, sprite, std::to_string(TableReward::MakeRewardCnt(entry.value)), !isSpecial);
        cell->SetTipMessage(card->cardNameID_);
        letFly(*cell, entry.key);
    }
    for (size_t i = shown; i < rewardItemList_.size(); i++) GUtil::SetActive(rewardItemList_[i], false);
    if (fitted_) FitWindow(shown);
    AudioManager::Instance().PlayEffect("ui_reward");
}

void PopupReward::FitWindow(size_t cells)
{
    constexpr float OneRow = 308, TwoRows = 518, CutThirdRow = 648, Wide = 960;
    // The height of everything but the rows, measured before the size changes. If the window is
    // 500 high and the area of the rows 308, `around` is 192, and six cells make it 192 + 518 =
    // 710.
    const float around = fitted_->Size().y - rewardItemContents_->Parent()->Size().y;
    const float rows = cells <= 4 ? OneRow : cells <= 8 ? TwoRows : CutThirdRow;
    fitted_->SetSize({cells <= 2 ? narrow_ : Wide, around + rows});
    // Five or six cells stand in threes, as 3 + 2 or 3 + 3, where four columns would leave one or
    // two alone in the second row. Seven or eight fill two rows of four; from nine on the third
    // row is cut.
    rewardItemContents_->Get<Grid>()->columns = cells == 5 || cells == 6 ? 3 : 4;
    Layout::Changed(*rewardItemContents_);
}

// ---- what follows ----

void PopupReward::RewardHero(const RewardList& lsthero)
{
    DataUserMgr& user = DataUserMgr::Instance();
    for (const auto& [heroid, value] : lsthero)
    {
        const int count = int(TableReward::MakeRewardCnt(value));
        // Compares ids without their grade, so a hero owned in another grade counts as the same
        // one and just gains copies. Cards without cardInfo_ are passed over.
        const auto owned = std::ranges::find_if(user.spMergecardList_, [&](const auto& card) {
            return card->cardInfo_ && card->cardInfo_->CARDNOGRADE() == DataHeroBase::MakeIDNoGrade(heroid);
        });
        if (owned != user.spMergecardList_.end()) (*owned)->cardCount_ += count;
        else user.AddHero(heroid, -1, count, count);
    }
}

void PopupReward::HideStart()
{
    PopupBehaviour::HideStart();
    // Done as the closing begins, with the icons that SetRewardData has registered for this popup.
    if (DirectionManager::_isCreated()) DirectionManager::Instance().SetMoveIcon(*this);
}

// The popups at the start of play come one after the other.
void PopupReward::HideEnd()
{
    PopupBehaviour::HideEnd();
    // Attendance and the first gift pass true on to TabManager, the offline reward passes false;
    // every other kind ends here.
    const bool isAttendanceOver = meRewardType == eRewardType::attendance || meRewardType == eRewardType::firstjoingift;
    if (!isAttendanceOver && meRewardType != eRewardType::offline) return;
    if (TabManager::_isCreated()) TabManager::Instance().ShowStartGamePopups(isAttendanceOver, false);
}
