/*
 * Fills a row of small reward cells from a list of items and a list of heroes. Show walks both
 * lists with one running position, so the cells follow the order of the lists, items first, and an
 * id that the tables don't know leaves no gap. Cells are kept in the caller's vector and used
 * again on the next call, which is why what a cell showed before has to be overwritten or hidden.
 * The tip is set apart from picture and count, so a caller can fill a cell without touching it.
 */
#include "features/quests/QuestRewardItem.h"

#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "merge/CardPictures.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/merge/CardInformation.h"
#include "scene/UIUtil.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"

COMPONENTS(QuestRewardItem)

void QuestRewardItem::Show(std::vector<Ref<QuestRewardItem>>& cells, ObjectOf parent, const RewardList& items,
    const RewardList& heroes, std::string_view path)
{
    size_t used = 0;
    // Fills the cell at `used` and moves on. The vector grows by one when the position has reached
    // its end; if no cell can be made, `used` stays, and the next entry tries again.
    const auto add = [&](const Sprite& icon, int itemID, int64_t amount, int tip, const CardInformation* hero) {
        if (used == cells.size())
        {
            SceneObject* model = ResourcesLoader::FindTemplate(path);
            auto* made = GUtil::AddChildTemplate<QuestRewardItem>(parent, model, "QuestRewardItem", false);
            if (!made) return;
            cells.push_back(made);
        }
        cells[used]->UpdateRewardItem(icon, itemID, TableReward::MakeRewardCnt(amount), tip);
        CardPictures::ShowGround(hero, cells[used]->Owner()->Get<Image>(), cells[used]->rewardItemImg_);
        used++;
    };
    for (const auto& [id, amount] : items)
        if (const auto& item = DataGlobal::LstTableItem.FindKey(id))
            add(Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, item->ResourceName), id, amount, item->ItemInfo, nullptr);
    // A hero has no item id, so 0 is passed and his name serves as the tip.
    for (const auto& [id, amount] : heroes)
        if (const auto card = DataUserMgr::Instance().GetCardInformation(id))
            add(CardPictures::Bust(*card), 0, amount, card->cardNameID_, card.get());
    // With five cells from last time and two rewards now, cells 0 and 1 are switched on and 2 to 4
    // off.
    for (size_t i = 0; i < cells.size(); i++) cells[i]->Owner()->SetActive(i < used);
}

void QuestRewardItem::UpdateRewardItem(const Sprite& imgReward, int itemID, int64_t rewardCount)
{
    UIUtil::SetUI_ImageSprite(rewardItemImg_, imgReward);
    // The text is still set below when the count is 0; it is just not seen.
    GUtil::TrySetActive(rewardItemCount_, rewardCount != 0);
    UIUtil::SetUI_TextAddListner(rewardItemCount_,
        itemID == ConstClass::ITEM_GOLD ? ToStringExtensions::MoneyNumberString3(rewardCount, true)
                                        : GUtil::NumberToCommaText(rewardCount));
}

void QuestRewardItem::UpdateRewardItem(const Sprite& imgReward, int itemID, int64_t rewardCount, int tipKey)
{
    UpdateRewardItem(imgReward, itemID, rewardCount);
    SetTip(tipKey);
}

void QuestRewardItem::SetRewardItemInfo(const TableItem* tableitem)
{
    if (tableitem) SetTip(tableitem->ItemInfo);
}

void QuestRewardItem::SetRewardItemInfo(const CardInformation* cardInfo)
{
    if (cardInfo) SetTip(cardInfo->cardNameID_);
}

void QuestRewardItem::SetTaken(bool isTaken) { GUtil::SetActive(this, "Taken", isTaken); }

void QuestRewardItem::SetTip(int text)
{
    if (tipTouchMessage_) tipTouchMessage_->SetIDDirect(text, eDirect::Top, 1);
}
