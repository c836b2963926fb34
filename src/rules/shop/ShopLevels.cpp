/*
 * Fills the levels of both ladders from table rows and answers how far a number of points carries
 * a player. VIP levels each cost points of their own, so their look-ups walk the list from the
 * lowest level up and add or subtract Exp on the way; the list has to be in ascending order of ID.
 * What was claimed sits in the ShopReward part of a level, and shared templates copy that part
 * out, put it back or clear it. Loading a row resets IsReward, so claims have to be put back after
 * the tables are loaded.
 */
#include "rules/shop/ShopLevels.h"

#include "rules/DataGlobal.h"
#include "tables/stages/ShopTables.h"

#include <algorithm>

void ShopVip::SetShopVip(const shop_vip_tableData& row)
{
    ID = row.id_;
    IsReward = false;
    Exp = row.vip_exp_;
    Reward = row.vip_reward_;
    // Reward has to be set before this, since both lists are made from its text.
    TableReward::MakeReward(Reward, LstItem, LstHero);
    Icon = row.vip_icon_;
    Des = row.vip_description_;
    BattleGold = row.battle_gold_;
    BattleStone = row.battle_upgradestone_;
    OfflineGold = row.offline_gold_;
    OfflineStone = row.offline_upgradestone_;
    ReturnPoint = row.returnpoint_;
    Desscription = row.description_;
}

// 105 at a rate of 0.1 gives a share of 10.5, cut to 10, and so 115. Only the share passes through
// float: above 16,777,216 it may be slightly off, while the amount itself stays exact.
int64_t ShopVip::AddShare(int64_t amount, float rate) { return amount + int64_t(float(amount) * rate); }

// The caller picks the share by member pointer, such as &ShopVip::BattleGold. A level that isn't
// in the table, as before the first one is reached, leaves the amount as it is.
int64_t ShopVip::AddShare(int64_t amount, int viplevel, float ShopVip::*rate)
{
    const auto level = DataGlobal::FindShopVip(viplevel);
    return level ? AddShare(amount, (*level).*rate) : amount;
}

void ShopBattlePass::SetShopBattlePass(const shop_battlepass_tableData& row)
{
    ID = row.id_;
    IsReward = false;
    Exp = row.exp_point_;
    RewardFree = row.free_reward_;
    RewardPass1 = row.pass1_reward_;
    RewardPass2 = row.pass2_reward_;
    TableReward::MakeReward(RewardFree, LstItemFree, LstHeroFree);
    TableReward::MakeReward(RewardPass1, LstItemPass1, LstHeroPass1);
    TableReward::MakeReward(RewardPass2, LstItemPass2, LstHeroPass2);
}

// Both lists are overwritten in either case, and come back empty while the free reward isn't
// taken.
void ShopBattlePass::MakeBattleFree(RewardList& lstitem, RewardList& lsthero, bool) const
{
    lstitem = IsReward ? LstItemFree : RewardList{};
    lsthero = IsReward ? LstHeroFree : RewardList{};
}

void ShopBattlePass::MakeBattlePass(RewardList& lstitem, RewardList& lsthero, bool) const
{
    const bool istaken = DataGlobal::mIsShopBattlePass && IsRewardPass;
    lstitem = istaken ? LstItemPass1 : RewardList{};
    lsthero = istaken ? LstHeroPass1 : RewardList{};
}

// ---- both ladders ----

namespace
{
// Whether the points are enough for the level and all below it.
template<class Levels> bool IsReached(const Levels& levels, int id, int64_t points)
{
    for (const auto& [levelid, level] : levels)
    {
        // Compares IDs rather than counting steps, so gaps between IDs do no harm, but a lower
        // level behind a higher one would be missed.
        if (level->ID > id) break;
        points -= level->Exp;
        if (points < 0) return false;
    }
    return !levels.empty();
}

template<class Levels> std::vector<ShopReward> RewardsOf(const Levels& levels)
{
    // Pushing a level into this list slices it: just the ID and the two flags are kept.
    std::vector<ShopReward> rewards;
    for (const auto& [id, level] : levels) rewards.push_back(*level);
    return rewards;
}

// The cast limits the assignment to the flags and the ID, so points and reward lists of the level
// survive. IDs without a level are skipped, and levels that `rewards` doesn't mention keep their
// flags.
template<class Levels> void TakeRewards(const Levels& levels, const std::vector<ShopReward>& rewards)
{
    for (const ShopReward& reward : rewards)
        if (const auto& level = levels.FindKey(reward.ID)) static_cast<ShopReward&>(*level) = reward;
}

template<class Levels> void ClearRewards(const Levels& levels)
{
    for (const auto& [id, level] : levels) level->IsReward = level->IsRewardPass = false;
}
}

std::vector<ShopReward> DataGlobal::MakeShopVipReward() { return RewardsOf(LstShopVip); }
void DataGlobal::MakeShopVipReward(const std::vector<ShopReward>& rewards) { TakeRewards(LstShopVip, rewards); }
void DataGlobal::ClearShopVip() { ClearRewards(LstShopVip); }
std::vector<ShopReward> DataGlobal::MakeShopBattlePassReward() { return RewardsOf(LstShopBattlePass); }
void DataGlobal::MakeShopBattlePassReward(const std::vector<ShopReward>& rewards) { TakeRewards(LstShopBattlePass, rewards); }
void DataGlobal::ClearShopBattlePass() { ClearRewards(LstShopBattlePass); }

// ---- VIP ----

int DataGlobal::FindVIPLevelID(int64_t points)
{
    if (LstShopVip.empty()) return 0;
    // Too few points for the first level give the ID just below it, so 0 when the levels start at
    // 1.
    int level = LstShopVip[0].value->ID - 1;
    for (const auto& [id, next] : LstShopVip)
    {
        // With costs of 100, 200 and 300, 350 points pay for level 1 (250 left) and level 2 (50
        // left), then stop before level 3: the answer is 2.
        if (points < next->Exp) break;
        points -= next->Exp;
        level = next->ID;
    }
    return level;
}

bool DataGlobal::IsVipExp(int id, int64_t points) { return IsReached(LstShopVip, id, points); }
std::shared_ptr<ShopVip> DataGlobal::FindShopVip(int id) { return LstShopVip.FindKey(id); }

// The sum includes the level asked for: with costs of 100, 200 and 300, level 2 gives 300. An
// unknown ID never ends the walk early and gives the sum of all, 600.
int64_t DataGlobal::FindTotalShopVip(int id)
{
    int64_t total = 0;
    for (const auto& [levelid, level] : LstShopVip)
    {
        total += level->Exp;
        if (level->ID == id) break;
    }
    return total;
}

// With those costs and viplevel 1 it returns level 2, with nextExp 200 and totalexp 300, counted
// from zero points. At the top level it returns the last one again, with nextExp still 0 and
// totalexp the whole sum.
std::shared_ptr<ShopVip> DataGlobal::FindNextShopVip(int viplevel, int& nextExp, int& totalexp)
{
    nextExp = totalexp = 0;
    for (const auto& [id, level] : LstShopVip)
    {
        totalexp += level->Exp;
        if (level->ID <= viplevel) continue;
        nextExp = level->Exp;
        return level;
    }
    return LstShopVip.empty() ? nullptr : LstShopVip.back().value;
}

// ---- merge pass ----

bool ShopBattlePass::IsSeason()
{
    return DataGlobal::mBattlePassStart < Clock::UtcNow() && Clock::UtcNow() < DataGlobal::mBattlePassEnd;
}
// Unlike IsSeason this asks for ownership and doesn't look at the start; the very moment of the
// end still counts.
bool DataGlobal::IsShopBattlePass() { return mIsShopBattlePass && mBattlePassEnd >= Clock::UtcNow(); }
std::shared_ptr<ShopBattlePass> DataGlobal::FindShopBattlePass(int id) { return LstShopBattlePass.FindKey(id); }
bool DataGlobal::IsBattlePassExp(int id, int64_t points) { return IsReached(LstShopBattlePass, id, points); }
