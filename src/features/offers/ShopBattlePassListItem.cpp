/*
 * Draws one level of the pass and claims its free and premium rewards. A row keeps a shared level
 * record, and a redraw works out from it, the player's points and the pass flag what state each
 * side is in, then hands that to the two reward cells. A claim goes to the server first; the
 * reward popup and the redraw follow once a reply is there. The private helpers use the level
 * without a null check, so the public methods that lead to them test it or need it set beforehand.
 */
#include "features/offers/ShopBattlePassListItem.h"

#include "foundation/ConstClass.h"
#include "merge/CardPictures.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/merge/CardInformation.h"
#include "rules/shop/ShopLevels.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(MergePassRewardItem, ShopBattlePassListItem)

// ---- a reward ----

void MergePassRewardItem::Show(const RewardList& items, const RewardList& heroes, State state)
{
    // Items go before heroes: a hero is looked up only when the item list is empty. An item key
    // that the table does not know therefore hides the cell, even if heroes are listed too.
    const auto item = items.empty() ? nullptr : DataGlobal::LstTableItem.FindKey(items[0].key);
    const auto hero = items.empty() && !heroes.empty() ? DataUserMgr::Instance().GetCardInformation(heroes[0].key) : nullptr;
    Owner()->SetActive(item || hero);
    if (item)
        ResetItemUpdate(Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, item->ResourceName),
            TableReward::MakeRewardCnt(items[0].value), state, item->ItemInfo);
    if (hero) ResetItemUpdate(CardPictures::Bust(*hero), TableReward::MakeRewardCnt(heroes[0].value), state, hero->cardNameID_);
    CardPictures::ShowGround(hero.get(), Owner()->Get<Image>(), rewardImg_);
}

void MergePassRewardItem::ResetItemUpdate(const Sprite& sprite, int64_t count, State state, int tip)
{
    GUtil::SetActive(rewardImg_, bool(sprite));
    GUtil::SetActive(rewardCount_, bool(sprite));
    // Without a picture the state becomes Open, the one state in which both overlays are off, so
    // no lock or mark is left on an empty cell.
    SetCheckItem(sprite ? state : Open);
    if (!sprite) return;
    rewardImg_->sprite = sprite;
    rewardImg_->catchesTouches = false;
    rewardCount_->SetText(std::to_string(count));
    rewardTipMsg_->SetIDDirect(tip, eDirect::Top, 1);
}

void MergePassRewardItem::SetCheckItem(State state)
{
    checkIdx_ = state;
    checkObj_->SetActive(state == Taken);
    LockObject_->SetActive(state == Locked);
}

// ---- a level ----

void ShopBattlePassListItem::InitShopBattlePassItem(std::shared_ptr<ShopBattlePass> level)
{
    ShopBattlePass_ = std::move(level);
    if (ShopBattlePass_) Owner()->SetName("Level_" + std::to_string(ShopBattlePass_->ID));
    UpdateShopBattlePassItemInfo();
}

void ShopBattlePassListItem::UpdateShopBattlePassItemInfo()
{
    if (!ShopBattlePass_) return;
    const ShopBattlePass& level = *ShopBattlePass_;
    // The first level has no level before it, so no path leads to it.
    progressObject_->SetActive(level.ID > 1);
    UIUtil::SetUI_ImageFillAmount(progressImg_, PathWalked());
    countTxt_->SetText(std::to_string(level.ID));
    medal_->grey = level.IsReached() ? 0 : 1;
    PopupRewardItemFree_->Show(level.LstItemFree, level.LstHeroFree, GetCheckStatus(true));
    PopupRewardItemPass1_->Show(level.LstItemPass1, level.LstHeroPass1, GetCheckStatus(false));
    for (const bool isFree : {true, false})
    {
        (isFree ? freeItemBtn_ : passItemBtn_)->SetInteractable(CanClaim(isFree));
        (isFree ? freeEffect_ : passEffect_)->SetActive(CanClaim(isFree));
    }
}

float ShopBattlePassListItem::PathWalked() const
{
    const auto before = DataGlobal::FindShopBattlePass(ShopBattlePass_->ID - 1);
    const int from = before ? before->Exp : 0;
    // The share is counted from the level before, not from zero. With 100 Exp there, 300 here and
    // 150 points it is (150 - 100) / (300 - 100) = 0.25. The divisor is at least 1, so two levels
    // with the same Exp do not divide by zero.
    return float(DataUserMgr::Instance().BattlePoint() - from) / float(std::max(ShopBattlePass_->Exp - from, 1));
}

bool ShopBattlePassListItem::IsTaken(bool freeItem) const
{
    return freeItem ? ShopBattlePass_->IsReward : ShopBattlePass_->IsRewardPass;
}

// Open means reached and not yet taken. The level must also be passed, so a reward can be drawn
// without a lock while its button is still off.
bool ShopBattlePassListItem::CanClaim(bool freeItem) const
{
    return GetCheckStatus(freeItem) == MergePassRewardItem::Open && ShopBattlePass_->IsPassed();
}

MergePassRewardItem::State ShopBattlePassListItem::GetCheckStatus(bool freeItem) const
{
    // Locked is tested before the taken flag, so without the pass the premium side stays locked
    // whatever that flag says.
    if (!ShopBattlePass_->IsReached() || (!freeItem && !DataGlobal::mIsShopBattlePass)) return MergePassRewardItem::Locked;
    return IsTaken(freeItem) ? MergePassRewardItem::Taken : MergePassRewardItem::Open;
}

void ShopBattlePassListItem::OnClickClaim(bool freeItem)
{
    if (!ShopBattlePass_ || IsTaken(freeItem)) return;
    const auto redraw = WhileAlive(this, &ShopBattlePassListItem::UpdateShopBattlePassItemInfo);
    // The level is captured by shared ownership, not through the row, so the popup still has its
    // data if the list drops the row before the answer comes. The redraw is bound to the row
    // separately.
    const auto show = WhileAlive(&PopupManager::Instance(), [level = ShopBattlePass_, freeItem, redraw] {
        PopupManager::Instance().ShowPopupReward(*level, freeItem);
        redraw();
    });
    // The last number tells the server which side is claimed: 0 for the free one, 1 for the
    // premium one. Without a reply nothing is shown or redrawn.
    WebPacket::Instance().Send_shop_battlepassreward(ShopBattlePass_->ID, freeItem ? 0 : 1, [show](const std::string&) {
        if (WebPacket::IsReply()) show();
    });
}

void ShopBattlePassListItem::OnClickQuestDailyItem() { AudioManager::Instance().PlayEffect("ui_button"); }
