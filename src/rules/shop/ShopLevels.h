// The two ladders of the shop. VIP points add up to a VIP level, which raises what stages pay; battle points reach the levels
// of the merge pass, each with a free reward and one for owners of the pass.
#pragma once

#include "base/Fields.h"
#include "rules/TableReward.h"

#include <cstdint>
#include <string>

struct shop_battlepass_tableData;
struct shop_vip_tableData;

struct ShopReward
{
    int32_t ID = 0;
    bool IsReward = false;     // taken
    bool IsRewardPass = false; // the one for pass owners is taken

    FIELDS(ID, IsReward, IsRewardPass)
};

struct ShopVip : ShopReward
{
    int32_t Exp = 0; // points on top of all lower levels
    std::string Reward;
    RewardList LstItem;
    RewardList LstHero;
    std::string Icon;
    int32_t Des = 0;
    float BattleGold = 0; // shares: 0.1 adds a tenth
    float BattleStone = 0;
    float OfflineGold = 0;
    float OfflineStone = 0;
    float ReturnPoint = 0;
    std::string Desscription;

    void SetShopVip(const shop_vip_tableData& row);
    bool IsEnableReward() const; // reached by the player's points, and not yet taken

    static int64_t AddShare(int64_t amount, float rate); // the share is cut to a whole number
    static int64_t AddShare(int64_t amount, int viplevel, float ShopVip::*rate);
};

struct ShopBattlePass : ShopReward
{
    int32_t Exp = 0; // battle points in all, with those of the lower levels
    std::string RewardFree;
    RewardList LstItemFree;
    RewardList LstHeroFree;
    std::string RewardPass1;
    RewardList LstItemPass1;
    RewardList LstHeroPass1;
    std::string RewardPass2;
    RewardList LstItemPass2;
    RewardList LstHeroPass2;

    static bool IsSeason(); // one runs now, as far as the game knows
    bool IsReached(int64_t points) const { return points >= Exp; }

    // By the player's points of now. A level is reached at its points, and passed with one more: then the popup opens its
    // buttons.
    bool IsReached() const;
    bool IsPassed() const;

    void SetShopBattlePass(const shop_battlepass_tableData& row);
    bool IsRewardItem() const { return !LstItemFree.empty() || !LstHeroFree.empty(); }
    bool IsRewardPassItem() const
    {
        return !LstItemPass1.empty() || !LstHeroPass1.empty() || !LstItemPass2.empty() || !LstHeroPass2.empty();
    }
    bool IsEnableReward() const;
    bool IsEnableRewardPass() const;

    // What was just claimed, for the popup that shows it.
    void MakeBattleFree(RewardList& lstitem, RewardList& lsthero, bool isjoin = false) const;
    void MakeBattlePass(RewardList& lstitem, RewardList& lsthero, bool isjoin = false) const;
};
