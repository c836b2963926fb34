// What the reward popup shows of each kind: mostly what the server has just answered, else what the tables promise.
#include "features/rewards/PopupReward.h"
#include "net/WebPacket_Receive.h"
#include "rules/DataGlobal.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/news/Post.h"
#include "rules/packets/Boosts.h"
#include "rules/packets/Exploration.h"
#include "rules/packets/Gifts.h"
#include "rules/packets/Mail.h"
#include "rules/packets/Quests.h"
#include "rules/packets/Raid.h"
#include "rules/packets/Shop.h"
#include "rules/quests/Quests.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

namespace
{
// Whoever shows a reply drops it.
template<class Packet> std::shared_ptr<const recvreward> TakeOut(std::shared_ptr<Packet>& reply)
{
    // Empties the static slot and returns what was in it, so a later popup can't show the same
    // reply again. The caller's pointer keeps the reply alive while it is being shown.
    return std::exchange(reply, nullptr);
}

// False for a missing reply as well as for one that brings neither items nor heroes.
bool HasGoods(const std::shared_ptr<const recvreward>& reply) { return reply && (reply->IsAsset() || reply->IsHero()); }
}

// Shows the table's entry first and then books it: items through DataUserMgr, heroes through
// RewardHero. Each call books once more, so it must not be used just to redraw. An unknown key
// shows and books nothing.
void PopupReward::SetRewardData(eReward ereward)
{
    meRewardType = eRewardType::ereward;
    const auto& reward = DataGlobal::LstTableReward.FindKey(ereward);
    if (!reward) return;
    SetRewardData(reward->LstItem, reward->LstHero);
    DataUserMgr::Instance().RewardItem(reward->LstItem);
    RewardHero(reward->LstHero);
}

void PopupReward::SetRewardData(const DataHero&)
{
    meRewardType = eRewardType::datahero;
    // The gold comes from the stored reply and not from the hero, whose parameter is therefore
    // unnamed. It is written out in full, and the list is read before SetHeroReset is called.
    SetRewardData(WebPacket_Receive::HeroReset(), {}, true);
    WebPacket_Receive::SetHeroReset();
}

void PopupReward::SetRewardData(const QuestDaily& quest)
{
    // The reply wins if it has goods; otherwise the quest's own lists from the table are shown.
    ShowPaid(eRewardType::questdaily, TakeOut(WebPacket_Receive::mrecv_quest_dailyreward), quest.LstItem, quest.LstHero);
}

void PopupReward::SetRewardData(const QuestAchievement& quest)
{
    ShowPaid(eRewardType::questachievement, TakeOut(WebPacket_Receive::mrecv_quest_achivereward), quest.LstItem, quest.LstHero);
}

void PopupReward::SetRewardData(const ShopProduct& product)
{
    // Purchases with cash and those without have separate reply slots, and just the one that
    // belongs to this product is emptied.
    const bool isCash = product.eShopPurchase == eShopPurchase::cash;
    const auto reply = isCash ? TakeOut(WebPacket_Receive::mrecv_shop_buycash) : TakeOut(WebPacket_Receive::mrecv_shop_buyitem);
    // The product's lists stand in only when there is no reply at all. A reply without goods
    // counts as an answer here, unlike in ShowPaid.
    if (!Show(isCash ? eRewardType::shopproductcash : eRewardType::shopproductdia, reply))
        SetRewardData(product.LstItem, product.LstHero);
}

void PopupReward::SetRewardData(const ShopBattlePass& level, bool isFree)
{
    // The level doesn't hold ready lists, so the ones to fall back on are made first, for the free
    // or the paid side.
    RewardList items, heroes;
    if (isFree) level.MakeBattleFree(items, heroes);
    else level.MakeBattlePass(items, heroes);
    ShowPaid(eRewardType::shopbattlepass, TakeOut(WebPacket_Receive::mrecv_shop_battlepassreward), items, heroes);
}

void PopupReward::SetRewardData(const ShopVip& level)
{
    ShowPaid(eRewardType::shopvip, TakeOut(WebPacket_Receive::mrecv_shop_vipreward), level.LstItem, level.LstHero);
}

void PopupReward::SetRewardData(ExplorationTable& dispatch)
{
    meRewardType = eRewardType::explorationtable;
    // SetReward may change the dispatch, so it comes before its lists are read.
    dispatch.SetReward();
    SetRewardData(dispatch.LstItem, dispatch.LstHero);
}

void PopupReward::SetRewardData(
    const std::vector<std::shared_ptr<ExplorationTable>>& dispatches, const RewardList& lstitem, const RewardList& lsthero)
{
    // Left before meRewardType is touched, so an empty call changes nothing.
    if (dispatches.empty()) return;
    meRewardType = eRewardType::explorationtable;
    for (const auto& dispatch : dispatches) dispatch->SetReward();
    SetRewardData(lstitem, lsthero);
}

void PopupReward::SetRewardData(const Post& post)
{
    // As with a product, any reply is shown as it is, and the letter's own lists are used when
    // there is none.
    if (!Show(eRewardType::post, TakeOut(WebPacket_Receive::mrecv_post_read))) SetRewardData(post.LstItem, post.LstHero);
}

void PopupReward::SetRewardDataPostAll()
{
    const auto reply = TakeOut(WebPacket_Receive::mrecv_post_readall);
    // A reply without goods closes the popup. Only when there is no reply are the lists gathered
    // by PostRewardAll.
    if (reply) return ShowOrClose(eRewardType::postall, reply); // some letters bring only words
    RewardList items, heroes;
    DataGlobal::PostRewardAll(items, heroes);
    SetRewardData(items, heroes);
}

void PopupReward::SetRewardDataCatacomb(bool issweep)
{
    meRewardType = issweep ? eRewardType::catacombsweep : eRewardType::catacomb;
    const ZOrnaCatacombMgr& run = UnitBaseData::Instance().mZOrnaCatacombMgr;
    // The run's lists are read before the run is reported as done to WebPacket_Receive, by the
    // call that fits a sweep or a normal end.
    SetRewardData(run.mLstItem, run.mLstHero);
    if (issweep) WebPacket_Receive::SetCatacombSweep();
    else WebPacket_Receive::SetCatacombEnd();
}

void PopupReward::SetRewardDataMonthly()
{
    meRewardType = eRewardType::monthly;
    SetRewardData(DataGlobal::LstMonthlyItem, {});
}

void PopupReward::SetRewardDataExploration()
{
    // There is nothing to fall back on: without a reply, Show notes the kind and fills no cells.
    // The same holds for the raid, offline, attendance and gift card rewards below.
    Show(eRewardType::explorationtable, TakeOut(WebPacket_Receive::mrecv_explore_reward));
}
void PopupReward::SetRewardDataWorldBoss_RewardGet()
{
    Show(eRewardType::darkcrackrewardget, TakeOut(WebPacket_Receive::mrecv_worldboss_rewardget));
}

void PopupReward::SetRewardDataOffline()
{
    // This slot is passed without TakeOut; SetOffReward follows once the cells have been filled,
    // so the order of the two lines matters.
    Show(eRewardType::offline, WebPacket_Receive::mrecv_game_offreward);
    WebPacket_Receive::SetOffReward();
}
void PopupReward::SetRewardDataAttendance()
{
    Show(eRewardType::attendance, TakeOut(WebPacket_Receive::mrecv_attendance_reward));
}
void PopupReward::SetRewardDataPresentCard() { Show(eRewardType::presentcard, TakeOut(WebPacket_Receive::mrecv_gift_card)); }
void PopupReward::SetRewardDataTutorial() { ShowOrClose(eRewardType::tutorial, TakeOut(WebPacket_Receive::mrecv_game_tutorial)); }
void PopupReward::SetGiftFirstjoin()
{
    ShowOrClose(eRewardType::firstjoingift, TakeOut(WebPacket_Receive::mrecv_gift_firstjoin));
}

// For rewards that may turn out empty: the popup closes instead of standing there without cells.
void PopupReward::ShowOrClose(eRewardType kind, const Reply& reply)
{
    if (HasGoods(reply)) Show(kind, reply);
    else Close();
}

// For rewards whose contents are known from the tables. If the reply is missing, or is there but
// brings neither items nor heroes, the promised lists are shown under the same kind.
void PopupReward::ShowPaid(eRewardType kind, const Reply& reply, const RewardList& promiseditem, const RewardList& promisedhero)
{
    if (HasGoods(reply)) return void(Show(kind, reply));
    meRewardType = kind;
    SetRewardData(promiseditem, promisedhero);
}

bool PopupReward::Show(eRewardType kind, const Reply& reply)
{
    // Set even when false is returned, because callers that then fill the cells from a table rely
    // on the kind being noted already.
    meRewardType = kind;
    if (!reply) return false;
    RewardList items, heroes;
    // The reply's assets and heroes are turned into the same kind of lists as the tables use, so
    // both sources go through one way of filling the cells.
    TableReward::MakeRewardItem(reply->asset, items);
    TableReward::MakeRewardHero(reply->hero, heroes);
    SetRewardData(items, heroes);
    return true;
}
