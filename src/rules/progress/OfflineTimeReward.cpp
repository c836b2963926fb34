/*
 * Fills the reward from a table row, from amounts given by the caller, or, in Make, from a copy of
 * the step reached, adjusted to VIP level and stage. The copy keeps the shared steps of the table
 * unchanged.
 */
#include "rules/progress/OfflineTimeReward.h"

#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "tables/stages/QuestTables.h"

#include <algorithm>

// Level 3 gives 18 hours; from level 6 on it stays at 24.
int OfflineTimeReward::LongestHours(int viplevel) { return std::min(12 + 2 * viplevel, 24); }

std::shared_ptr<OfflineTimeReward> OfflineTimeReward::Make(int seconds, int viplevel, int maxstage)
{
    std::shared_ptr<OfflineTimeReward> reward;
    // Goes on after a match, so the last fitting step wins; this needs the steps in rising order
    // of time.
    for (const auto& [time, step] : DataGlobal::LstOfflineTimeReward)
        if (time <= seconds) reward = std::make_shared<OfflineTimeReward>(*step);
    if (!reward) return nullptr;
    reward->CurTime = seconds;
    for (auto& [id, count] : reward->LstItem)
    {
        const auto share = id == ConstClass::ITEM_GOLD ? &ShopVip::OfflineGold : &ShopVip::OfflineStone;
        // The packed count is first worked out for `maxstage`, then the VIP share is added.
        // Packing it again with `none` keeps the multiplier from being applied twice.
        const int64_t amount = ShopVip::AddShare(TableReward::MakeRewardCnt(count, maxstage), viplevel, share);
        count = TableReward::Pack(eRewardMulti::none, amount);
    }
    return reward;
}

void OfflineTimeReward::SetOfflineTimeReward(int time, int startstage, int endstage, int repeatstage)
{
    Time = CurTime = time;
    StartStage = startstage;
    EndStage = endstage;
    RepeatStage = repeatstage;
}

void OfflineTimeReward::SetReward(
    int64_t gold, int64_t hustone, int64_t fistone, int64_t anstone, int64_t nastone, std::string_view hero, int dia)
{
    LstItem.clear();
    const auto add = [this](int id, int64_t amount) {
        // Amounts below 1 leave no entry.
        if (amount >= 1) LstItem.Add(id, TableReward::Pack(eRewardMulti::none, amount));
    };
    add(ConstClass::ITEM_GOLD, gold);
    add(ConstClass::ITEM_HUSTONE, hustone);
    add(ConstClass::ITEM_FISTONE, fistone);
    add(ConstClass::ITEM_ANSTONE, anstone);
    add(ConstClass::ITEM_NASTONE, nastone);
    TableReward::MakeRewardHero(hero, LstHero);
    Dia = dia;
}

void OfflineTimeReward::SetOfflineTimeReward(const offline_time_rewardData& row)
{
    Time = CurTime = row.time_;
    Dia = row.double_diamonds_;
    Reward = row.reward_;
    TableReward::MakeReward(Reward, LstItem, LstHero);
}
