/*
 * Builds a small reward window by hand and checks which amounts stand in its cells after a reward
 * came from a text, a server answer or a quest. Show turns a text into item and hero lists and
 * hands them to the popup; Shown reads back the counts. The last test goes through PopupManager
 * with the real content instead, and there popup is pointed at the manager's window.
 */
#include "engine/objects/Canvas.h"
#include "features/rewards/PopupReward.h"
#include "net/WebPacket_Receive.h"
#include "rules/packets/Gifts.h"
#include "rules/packets/Quests.h"
#include "rules/quests/Quests.h"
#include "tests/support/PlayerTest.h"
#include "ui/popups/PopupManager.h"

using testing::ElementsAre;

namespace
{
class RewardPopup : public PlayerTest
{
protected:
    RewardPopup()
    {
        // Set makes the table manager forget what it has loaded, so InitTableItem has to follow
        // it.
        tables.Set("item_table", "id", {"10001", "10003", "10007"});
        JsonTableMgr::Instance().InitTableItem();
        auto* window = new SceneObject("Popup");
        auto* cell = new SceneObject("Cell", window);
        popup = window->Add<PopupReward>();
        popup->rewardItemContents_ = new SceneObject("Contents", window);
        popup->resourceRewardItem_ = cell->Add<PopupRewardItem>();
        popup->resourceRewardItem_->itemCount_ = (new SceneObject("Count", cell))->Add<Text>();
    }

    void Show(std::string_view reward, bool isFullGold = false)
    {
        RewardList items, heroes;
        TableReward::MakeReward(reward, items, heroes);
        popup->SetRewardData(items, heroes, isFullGold);
    }
    std::vector<std::string> Shown() const
    {
        std::vector<std::string> counts;
        // The list keeps the cells of earlier, longer rewards, so only active ones count as shown.
        for (const auto& cell : popup->rewardItemList_)
            if (cell->Owner()->IsActive()) counts.push_back(cell->itemCount_->text);
        return counts;
    }

    Ref<PopupReward> popup;
};
}

TEST_F(RewardPopup, ShowsWhatThereIsInFewSigns)
{
    // 10099 isn't in item_table nor 1000099 in hero_table, so these two get no cell. 12345 becomes
    // 12K for 10001 and 12.34K for 10003, while a hero's number stays whole.
    Show("10001=12345,10099=7,10003=12345,1000099=1,1000001=3,2103004=12345");
    EXPECT_THAT(Shown(), ElementsAre("x12K", "x12.34K", "x3", "x12345"));
    Show("10001=12345,10007=2", true);
    EXPECT_THAT(Shown(), ElementsAre("x12345", "x2"));
    // Two amounts are shown now, but the four cells of the first reward remain for reuse.
    EXPECT_EQ(popup->rewardItemList_.size(), 4u);
    // Six billion doesn't fit into 32 bits, so the amount must stay wider all the way from the
    // text to the cell.
    Show("10001=6000000000");
    EXPECT_THAT(Shown(), ElementsAre("x6G"));
}

TEST_F(RewardPopup, GrantsNothingAndDropsTheAnswerItHasShown)
{
    const auto answer = std::make_shared<recv_attendance_reward>();
    // Of the asset's two numbers the 500 is shown, not the 9000.
    answer->asset = {{"10001", "500", "9000"}};
    answer->hero = {{"2103004", "17", "2", "2"}};
    WebPacket_Receive::mrecv_attendance_reward = answer;
    popup->SetRewardDataAttendance();
    EXPECT_THAT(Shown(), ElementsAre("x500", "x2"));
    EXPECT_EQ(WebPacket_Receive::mrecv_attendance_reward, nullptr);
    EXPECT_EQ(user.Gold(), 0);
    EXPECT_FALSE(user.IsSpecialCard());

    WebPacket_Receive::mrecv_quest_dailyreward = std::make_shared<recv_quest_dailyreward>();
    QuestDaily quest;
    quest.SetReward("10007=4"); // what the table says is shown
    popup->SetRewardData(quest);
    EXPECT_THAT(Shown(), ElementsAre("x4"));
    EXPECT_EQ(WebPacket_Receive::mrecv_quest_dailyreward, nullptr);
}

TEST_F(RewardPopup, ShowsAnotherRewardInTheSameWindow)
{
    // This closes the engine in which the constructor built its window, so popup is of no use
    // until open sets it.
    OpenRealContent();
    (new SceneObject("Canvas"))->Add<Canvas>();
    PopupManager& popups = PopupManager::Instance();
    std::string told;
    const auto open = [&](std::string_view reward, const char* opener) {
        RewardList items, heroes;
        TableReward::MakeReward(reward, items, heroes);
        popups.ShowPopupReward(items, heroes, [&told, opener](bool) { told += opener; });
        popup = popups.GetPopupComponent<PopupReward>();
    };
    open("10001=1,10003=2,10007=3", "first");
    Engine::Step(10, 0.1f);
    const Ref<PopupReward> window = popup;
    open("10007=4", "second");
    EXPECT_EQ(popup, window);
    EXPECT_EQ(popups.PopupCount(), 1);
    EXPECT_THAT(Shown(), ElementsAre("x4"));
    popup->Close();
    Engine::Step(10, 0.1f);
    // The first opener is told once; the callback of the second hasn't run, even after Close.
    EXPECT_EQ(told, "first");
}
