// The small cell in which the rows of quests, dispatches and the raid show a reward; touched, it says what that is. A row keeps
// its cells and has them filled:
//
//     QuestRewardItem::Show(questRewardList_, questRewardContents_, quest.LstItem, quest.LstHero);
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "rules/TableReward.h"
#include "ui/widgets/TipTouchMessage.h"

struct CardInformation;
struct TableItem;

class QuestRewardItem : public Component
{
public:
    // A cell for each item, then for each hero, that the tables know. Those that are lacking are made under `parent`, those that
    // are left over hidden.
    static void Show(std::vector<Ref<QuestRewardItem>>& cells, ObjectOf parent, const RewardList& items, const RewardList& heroes,
        std::string_view path = "Prefabs/2_UI/QuestRewardItem_");

    void UpdateRewardItem(const Sprite& imgReward, int itemID, int64_t rewardCount); // a count of 0 isn't shown
    void UpdateRewardItem(const Sprite& imgReward, int itemID, int64_t rewardCount, int tipKey);
    void SetRewardItemInfo(const TableItem* tableitem); // the tip
    void SetRewardItemInfo(const CardInformation* cardInfo);
    void SetTaken(bool isTaken); // ticks it off

    Ref<Image> rewardItemImg_;
    Ref<Text> rewardItemCount_;
    Ref<TipTouchMessage> tipTouchMessage_;
    FIELDS(rewardItemImg_, rewardItemCount_, tipTouchMessage_)

private:
    void SetTip(int text);
};
