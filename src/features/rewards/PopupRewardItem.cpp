/*
 * Fills one reward cell with picture, count, frame, marks and tip. The public fillers build on
 * SetRewardItemData, which first brings the cell back to a plain state, because cells are used
 * again for other rewards. Special heroes then get their frame and marks on top, so that call has
 * to come first. The variants that take a list entry look it up before they touch anything, and so
 * can report an unknown id with the cell unchanged.
 */
#include "features/rewards/PopupRewardItem.h"

#include "foundation/ConstClass.h"
#include "foundation/Direct.h"
#include "foundation/ToStringExtensions.h"
#include "merge/CardPictures.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/merge/CardInformation.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"

COMPONENTS(PopupRewardItem)

namespace
{
// The mark of this number, counted from 1. Without one it is hidden.
void Show(const Ref<Image>& mark, const std::vector<Sprite>& sprites, int number)
{
    if (!mark) return;
    // Number 1 shows sprites[0]. With five sprites, 0 and 6 both hide the mark, and so does an
    // empty list.
    const bool isThere = number >= 1 && number <= int(sprites.size());
    if (isThere) mark->sprite = sprites[size_t(number - 1)];
    mark->Owner()->SetActive(isThere);
}
}

void PopupRewardItem::SetRewardItemData(const Sprite& sprite, const std::string& count, bool isNativeSize)
{
    Create_Obj();
    if (rewardImage_)
    {
        rewardImage_->sprite = sprite;
        const Vector2 card{150, 214}, own = sprite.Size();
        // Only the width is tested: a picture of 120 x 300 keeps its size, while one of 200 x 100
        // is set to 150 x 214.
        rewardImage_->Owner()->SetSize(isNativeSize && own.x <= card.x ? own : card);
    }
    // Kept without the "x" because the reward popup passes Count() on with the flying icon.
    count_ = count;
    UIUtil::SetUI_TextAddListner(itemCount_, "x" + count);
    Owner()->SetActive(true);
    // Wipes what a special hero may have left in this cell: the frame goes back to the default and
    // the three marks are hidden.
    if (frameImage_) frameImage_->sprite = framedefaultIcon_;
    for (const Ref<Image>& mark : {gradeImage_, tribeImage_, classImage_}) Show(mark, {}, 0);
}

void PopupRewardItem::SetRewardItemDataHero(
    const CardInformation& card, const Sprite& sprite, const std::string& count, bool isNativeSize)
{
    SetRewardItemData(sprite, count, isNativeSize);
    // Other heroes keep the default frame and no marks.
    if (card.cardGrade_ != CardInformation::SPECIAL) return;
    const int grade = int(DataHeroBase::GetIDToGrade(card.cardID_)), tribe = int(DataHeroBase::GetIDToTribe(card.cardID_));
    // Grades count from 1, so grade 3 takes frameIcon_[2]; a grade without a picture keeps the
    // default frame.
    if (frameImage_ && grade >= 1 && grade <= int(frameIcon_.size())) frameImage_->sprite = frameIcon_[size_t(grade - 1)];
    Show(gradeImage_, gradeIcon_, grade);
    Show(tribeImage_, tribeIcon_, tribe);
    // The class mark is chosen by the tribe as well, so classIcon_ must be in the same order as
    // tribeIcon_.
    Show(classImage_, classIcon_, tribe);
}

bool PopupRewardItem::SetRewardItemDataItem(const RewardList::Pair& entry, bool isFullGold)
{
    const auto& item = DataGlobal::LstTableItem.FindKey(entry.key);
    if (!item) return false;
    const int64_t count = TableReward::MakeRewardCnt(entry.value);
    const bool isGold = entry.key == ConstClass::ITEM_GOLD;
    // Gold is written out in full or in its short money form, depending on isFullGold; for other
    // items the flag has no effect.
    SetRewardItemData(Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, item->ResourceName),
        isGold && isFullGold ? std::to_string(count)
            : isGold         ? ToStringExtensions::MoneyNumberString3(count, true)
                             : ToStringExtensions::NumberString(count, 4),
        true);
    // Set after the cell is filled, so a caller who wants another tip must set it after this
    // method.
    SetTipMessage(item->ItemInfo);
    return true;
}

bool PopupRewardItem::SetRewardItemDataHero(const RewardList::Pair& entry)
{
    const auto card = DataUserMgr::Instance().GetCardInformation(entry.key);
    if (!card) return false;
    // Takes the picture from CardPictures and allows its own size; the reward popup calls the
    // other overload to choose both itself.
    SetRewardItemDataHero(*card, CardPictures::Reward(*card), std::to_string(TableReward::MakeRewardCnt(entry.value)), true);
    SetTipMessage(card->cardNameID_);
    return true;
}

void PopupRewardItem::SetTipMessage(int id, const std::string& addmessage)
{
    if (!tipTouchMessage_) return;
    // Without added text the shorter overload is called, so the tip consists of the text of `id`
    // alone.
    if (addmessage.empty()) tipTouchMessage_->SetIDDirect(id, eDirect::Top, 1);
    else tipTouchMessage_->SetIDDirect(id, addmessage, eDirect::Top, 1);
}
