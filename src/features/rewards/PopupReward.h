// "You got ...": the one popup for everything that the player gains. It is the player's already, except for `ereward`; the popup
// shows the server's answer and drops it. Another reward that comes meanwhile takes its place. When it closes, the icons fly to
// where they are counted.
#pragma once

#include "features/rewards/PopupRewardItem.h"
#include "ui/PopupBehaviour.h"

class DataHero;
class ExplorationTable;
struct Post;
struct QuestAchievement;
struct QuestDaily;
struct ShopBattlePass;
struct ShopProduct;
struct ShopVip;
struct recvreward;

enum class eRewardType // where a reward comes from
{
    none,
    ereward,
    datahero,
    questdaily,
    questachievement,
    shopproductcash,
    shopproductdia,
    shopbattlepass,
    shopvip,
    explorationtable,
    darkcrackrewardget,
    catacomb,
    catacombsweep,
    post,
    postall,
    offline,
    attendance,
    presentcard,
    tutorial,
    monthly,
    firstjoingift,
    max
};

class PopupReward : public PopupBehaviour
{
public:
    // Whoever opens the popup calls one of these.
    void SetRewardData(eReward ereward);      // of the table; the player gets it now
    void SetRewardData(const DataHero& hero); // the gold that a hero's levels have cost
    void SetRewardData(const QuestDaily& quest);
    void SetRewardData(const QuestAchievement& quest);
    void SetRewardData(const ShopProduct& product);
    void SetRewardData(const ShopBattlePass& level, bool isFree);
    void SetRewardData(const ShopVip& level);
    void SetRewardData(ExplorationTable& dispatch);
    void SetRewardData(
        const std::vector<std::shared_ptr<ExplorationTable>>& dispatches, const RewardList& lstitem, const RewardList& lsthero);
    void SetRewardData(const Post& post);
    void SetRewardDataPostAll();
    void SetRewardDataExploration();
    void SetRewardDataWorldBoss_RewardGet();
    void SetRewardDataCatacomb(bool issweep);
    void SetRewardDataOffline();
    void SetRewardDataAttendance();
    void SetRewardDataPresentCard();
    void SetRewardDataTutorial(); // closes at once when there is nothing to show, like the next
    void SetGiftFirstjoin();
    void SetRewardDataMonthly();
    void SetRewardData(const RewardList& lstitem, const RewardList& lsthero, bool isFullGold = false);

    static void RewardHero(const RewardList& lsthero);

    void HideStart() override;
    void HideEnd() override;

    eRewardType meRewardType = eRewardType::none;
    Ref<PopupRewardItem> resourceRewardItem_; // copied for each reward
    Ref<SceneObject> rewardItemContents_;
    Ref<SceneObject> fitted_;                          // if there is one: the window, which takes the size of its rows
    float narrow_ = 960;                               // how wide it is with one or two
    std::vector<Ref<PopupRewardItem>> rewardItemList_; // the ones that are left over are hidden

    FIELDS_OF(PopupBehaviour, resourceRewardItem_, rewardItemContents_, fitted_, narrow_)

private:
    using Reply = std::shared_ptr<const recvreward>;
    bool Show(eRewardType kind, const Reply& reply); // false: there is none
    void ShowOrClose(eRewardType kind, const Reply& reply);
    void ShowPaid(eRewardType kind, const Reply& reply, const RewardList& promiseditem, const RewardList& promisedhero);
    PopupRewardItem* Cell(size_t place);
    void FitWindow(size_t cells);
};
