// A row of the quest popup: what a quest pays, how far the player is, and the button that claims it. The rows of daily quests
// and of achievements differ in where they read their state and in the request that claims them.
#pragma once

#include "features/quests/QuestRewardItem.h"
#include "rules/quests/Quests.h"
#include "ui/widgets/ShownFor.h"

class Animator;
class Grid;
class PopupQuest;
class PopupQuestPannel;
class Scroll;
class TextTable;

class QuestListItem : public Component
{
public:
    std::vector<Sprite> questGage_;   // on the way, and at the goal
    std::vector<Sprite> questGround_; // on the way, ready, claimed
    Ref<SceneObject> questItemRect_;
    Ref<Scroll> questItemScroll_;
    Ref<Grid> questRewardContents_;
    Ref<TextTable> nameTxtTable_;
    Ref<Text> countTxt_;
    Ref<Image> rateImg_;
    Ref<SceneObject> onTheWay_, acquireBtn_, claimed_; // one of them stands at its right end
    Ref<Animator> completeAni_;

    virtual bool IsShow() = 0; // reads its state anew; an achievement moves on to its next level
    virtual float Rate() const = 0;
    bool IsClaimed() const { return state_ == eFind::max; }
    const Quest* GetQuestData() const { return QuestItemTable_.get(); }
    void Refresh();
    bool Follow(); // shows what has been done meanwhile; true: the row now belongs elsewhere in the list
    void OnClickAcquire();

    FIELDS(questGage_, questGround_, questItemRect_, questItemScroll_, questRewardContents_, nameTxtTable_, countTxt_, rateImg_,
        onTheWay_, acquireBtn_, claimed_, completeAni_)
    CALLS(OnClickAcquire)

protected:
    using CallBack = std::function<void(const std::string&)>;
    using Closed = std::function<void(bool)>;

    void Init(PopupQuestPannel* panel);
    virtual void Claim() = 0;
    // The call-backs of a claim. `record` notes it and opens the reward popup, also when the row has gone by then.
    CallBack WhenClaimed(std::function<void(Closed)> record);
    CallBack WhenRefused();

    std::shared_ptr<const Quest> QuestItemTable_;
    eFind state_ = eFind::none;
    int count_ = 0;
    bool mIsPacket = false; // from its claim until the row has been redrawn

private:
    void ShowRewards();
    void Finish();

    Ref<PopupQuestPannel> PopupQuestPannel_;
    std::vector<Ref<QuestRewardItem>> questRewardList_;
    ShownFor shownFor_; // the count, and the best stage by which gold is counted
};

class QuestDailyListItem : public QuestListItem
{
public:
    void InitQuestDailyItem(PopupQuestPannel* panel, eDaily kind, PopupQuest* parent);
    bool IsShow() override;
    float Rate() const override;
    void OnClickGo(); // closes the popup, and opens the screen where the task is done if there is one
    CALLS_OF(QuestListItem, OnClickGo)

private:
    void Claim() override;

    eDaily kind_ = eDaily::none;
    Ref<PopupQuest> PopupQuest_;
};

class QuestAchievementListItem : public QuestListItem
{
public:
    static bool IsOpen(eFind state) { return state == eFind::find || state == eFind::complete; } // a level is left

    void InitQuestAchievementItem(PopupQuestPannel* panel, eAchievement kind);
    bool IsShow() override;
    float Rate() const override;

private:
    void Claim() override;

    eAchievement kind_ = eAchievement::none;
};
