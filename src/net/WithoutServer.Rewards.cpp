// What the player is given in a build that plays without the server. As with one, it is booked when the request is answered, and
// the reply tells the screen that shows it.
#include "rules/WithoutServer.h"

#include "features/rewards/PopupReward.h"
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/packets/Boosts.h"
#include "rules/packets/Exploration.h"
#include "rules/packets/Quests.h"
#include "rules/packets/Shop.h"
#include "rules/progress/OfflineTimeReward.h"
#include "rules/quests/AttendanceReward.h"
#include "rules/quests/Quests.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "state/UnitBaseData.h"

using namespace Replies;

namespace
{
// Fills the reply only and books nothing. It returns true so that it can stand in a chain of
// conditions.
template<class Reply> bool Tell(std::shared_ptr<Reply>& slot, const RewardList& items, const RewardList& heroes)
{
    // The lists hold packed counts; the reply needs the plain number as text.
    const auto textOf = [](int64_t packed) { return std::to_string(TableReward::MakeRewardCnt(packed)); };
    slot = std::make_shared<Reply>();
    // The count is the second text of an asset but the third of a hero, so the two pushes cannot
    // be swapped or merged.
    for (const auto& [id, count] : items) slot->asset.push_back({std::to_string(id), textOf(count), ""});
    for (const auto& [id, count] : heroes) slot->hero.push_back({std::to_string(id), "", textOf(count), ""});
    return true;
}

// Hands over the lists with their counts still packed, unlike the texts in the reply. No reply is
// made here.
bool Book(const RewardList& items, const RewardList& heroes)
{
    User().RewardItem(items);
    PopupReward::RewardHero(heroes);
    return true;
}

template<class Reply> bool Give(std::shared_ptr<Reply>& slot, const RewardList& items, const RewardList& heroes)
{
    // Tell is always true, so the booking is never skipped.
    return Tell(slot, items, heroes) && Book(items, heroes);
}
}

bool WithoutServer::QuestDailyReward(eDaily kind)
{
    std::shared_ptr<QuestDaily> quest;
    std::shared_ptr<QuestDailyCnt> counter;
    // The check fills in quest, so its lists may be read only after the answer was complete; the
    // && keeps that order. The counter is just a second result of the check.
    return DataGlobal::CheckQuestDaily(kind, quest, counter) == eFind::complete &&
        Give(WebPacket_Receive::mrecv_quest_dailyreward, quest->LstItem, quest->LstHero);
}

bool WithoutServer::QuestAchievementReward(eAchievement kind)
{
    std::shared_ptr<QuestAchievement> level;
    std::shared_ptr<QuestAchievementCnt> counter;
    // Here too the level comes out of the check and is not touched unless it is complete.
    return DataGlobal::CheckQuestAchievement(kind, level, counter) == eFind::complete &&
        Give(WebPacket_Receive::mrecv_quest_achivereward, level->LstItem, level->LstHero);
}

bool WithoutServer::AttendanceReward()
{
    // This has to succeed before a reply is made. What follows only tells the screen about the
    // day's lists; Give is not used, so they are not booked a second time from here.
    if (!DataGlobal::RewardAttendance()) return false;
    // The day serves directly as an index from 0, so 3 picks the fourth entry. The leading :: is
    // needed because the method's own name hides the type.
    const ::AttendanceReward& today = *DataGlobal::LstAttendanceReward[size_t(User().DataTime.ATTENDANCEDAY())];
    return Tell(WebPacket_Receive::mrecv_attendance_reward, today.LstItem, today.LstHero);
}

bool WithoutServer::OffReward(bool isDoubled)
{
    // A reference to the slot, not a copy: the slot must stay filled until the lists have been
    // read. If doubling cannot be paid, the request fails as a whole and the single reward keeps
    // waiting.
    const auto& waiting = WebPacket_Receive::mOfflineTimeReward;
    if (!waiting || (isDoubled && !Pay(waiting->Dia))) return false;
    RewardList items, heroes;
    // Doubling makes the reward twice and adds both rounds to the same lists, so one reply covers
    // them.
    for (int i = 0; i < (isDoubled ? 2 : 1); i++) TableReward::AddMakeReward(waiting->LstItem, waiting->LstHero, items, heroes);
    return Give(WebPacket_Receive::mrecv_game_offreward, items, heroes);
}

bool WithoutServer::ExploreReward(int id)
{
    RewardList items, heroes;
    for (const auto& [group, offer] : DataGlobal::LstMakeExploration)
    {
        // An id of 0 collects from every completed offer, another id only from its own. Offers
        // that are not complete are passed over without a change.
        if (offer->eFind != eFind::complete || (id != 0 && offer->ID != id)) continue;
        offer->ClearTribeHero();
        offer->SetReward();
        TableReward::AddMakeReward(offer->LstItem, offer->LstHero, items, heroes);
    }
    // With nothing collected the request fails, and an earlier reply stays in its slot.
    return (!items.empty() || !heroes.empty()) && Give(WebPacket_Receive::mrecv_explore_reward, items, heroes);
}

bool WithoutServer::CatacombReward()
{
    // The run has gathered its lists already; they are booked as they are, without a reply from
    // here.
    const ZOrnaCatacombMgr& run = UnitBaseData::Instance().mZOrnaCatacombMgr;
    return Book(run.mLstItem, run.mLstHero);
}

// ---- the shop ----

namespace
{
template<class Reply> bool Sell(std::shared_ptr<Reply>& slot, int id)
{
    const auto product = DataGlobal::FindProductCategory(id);
    std::shared_ptr<ShopProduct> paid;
    // The order matters: the category needs a product that was found, and paid is filled in only
    // by the payment. A refused payment gives nothing and leaves the slot alone.
    return product && DataGlobal::PayShopProduct(product->CATEGORY(), id, paid) && Give(slot, paid->LstItem, paid->LstHero);
}
}

// Both purchases run the same way and differ only in the slot, which decides where the screen
// finds the reply.
bool WithoutServer::ShopBuyItem(int id) { return Sell(WebPacket_Receive::mrecv_shop_buyitem, id); }
bool WithoutServer::ShopBuyCash(int id) { return Sell(WebPacket_Receive::mrecv_shop_buycash, id); }

bool WithoutServer::ShopBattlePassReward(int id, bool isFree)
{
    const auto level = DataGlobal::FindShopBattlePass(id);
    // A level holds two rewards, free and pass, each with its own mark. The check, the lists and
    // the mark must all follow isFree: taking the free one sets IsReward and leaves IsRewardPass,
    // so the other can still be collected.
    if (!level || !level->IsPassed() || !(isFree ? level->IsEnableReward() : level->IsEnableRewardPass())) return false;
    RewardList items, heroes;
    if (isFree) level->MakeBattleFree(items, heroes);
    else level->MakeBattlePass(items, heroes);
    (isFree ? level->IsReward : level->IsRewardPass) = true;
    return Give(WebPacket_Receive::mrecv_shop_battlepassreward, items, heroes);
}

bool WithoutServer::ShopVipReward(int id)
{
    const auto level = DataGlobal::FindShopVip(id);
    // The level is passed on as it was found, and its lists are read only after RewardShopVip has
    // agreed.
    return DataGlobal::RewardShopVip(level) && Give(WebPacket_Receive::mrecv_shop_vipreward, level->LstItem, level->LstHero);
}
