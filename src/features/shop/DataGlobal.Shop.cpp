// The VIP levels, the merge pass and the products as they are for this player: reached, claimable, affordable.
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "state/DataUserMgr.h"

#include <algorithm>

// Writes the level that the points reach back into the user data. FindShopVip() and
// IsShopVipReward read that stored level, not the points.
void DataGlobal::InitVipLevel()
{
    DataUserMgr& user = DataUserMgr::Instance();
    user.VIPLevel() = FindVIPLevelID(user.VIPPoint());
}

bool DataGlobal::IsVipExp(int id) { return IsVipExp(id, DataUserMgr::Instance().VIPPoint()); }
std::shared_ptr<ShopVip> DataGlobal::FindShopVip() { return FindShopVip(DataUserMgr::Instance().VIPLevel()); }

bool DataGlobal::IsEndShoVip()
{
    // With no levels there is nothing left to reach, and the test also keeps back() off an empty
    // list. The last entry is taken for the top level.
    return LstShopVip.empty() || DataUserMgr::Instance().VIPPoint() >= FindTotalShopVip(LstShopVip.back().value->ID);
}

std::shared_ptr<ShopVip> DataGlobal::FindNextShopVip(int& nextExp, int& totalexp)
{
    // The stored level is brought up to date first, because the search for the next one starts
    // from it.
    InitVipLevel();
    return FindNextShopVip(DataUserMgr::Instance().VIPLevel(), nextExp, totalexp);
}

bool DataGlobal::IsShopVipReward(int id)
{
    const auto level = FindShopVip(id);
    // Goes by the stored level, whereas ShopVip::IsEnableReward goes by the points.
    return level && DataUserMgr::Instance().VIPLevel() >= id && !level->IsReward;
}

bool DataGlobal::IsBattlePassExp(int id) { return IsBattlePassExp(id, DataUserMgr::Instance().BattlePoint()); }

bool ShopVip::IsEnableReward() const { return !IsReward && DataGlobal::IsVipExp(ID); }

bool ShopBattlePass::IsReached() const { return IsReached(DataUserMgr::Instance().BattlePoint()); }
// Having just enough points is not yet past the level: with Exp 100, 100 points give false and 101
// give true. A level that needs nothing counts as passed.
bool ShopBattlePass::IsPassed() const { return Exp <= 0 || DataUserMgr::Instance().BattlePoint() > Exp; }
bool ShopBattlePass::IsEnableReward() const { return IsRewardItem() && !IsReward && IsReached(); }

bool ShopBattlePass::IsEnableRewardPass() const
{
    return IsRewardPassItem() && DataGlobal::mIsShopBattlePass && !IsRewardPass && IsReached();
}

// ---- without the server ----

bool DataGlobal::RewardShopVip(const Shared<ShopVip>& level)
{
    if (!LstShopVip.IsFindValue(level) || !level->IsEnableReward()) return false;
    // The assignment is also the result, so this marks the level as claimed and returns true.
    return level->IsReward = true;
}

bool DataGlobal::RewardShopBattlePass(const Shared<ShopBattlePass>& level)
{
    if (!LstShopBattlePass.IsFindValue(level) || !level->IsEnableReward()) return false;
    level->IsReward = true;
    // Without the premium pass IsEnableRewardPass is false, and only the free reward is marked.
    if (level->IsEnableRewardPass()) level->IsRewardPass = true;
    return true;
}

bool DataGlobal::PayShopProduct(int category, int id, Shared<ShopProduct>& product)
{
    // The product is handed back even when the purchase fails, so the caller must go by the
    // result.
    product = FindShopProduct(category, id);
    if (!product || !product->IsEnablePurchase()) return false;
    if (product->eShopPurchase == eShopPurchase::diamond)
    {
        // The balance is tested before anything is changed. A price equal to the balance is
        // allowed and leaves 0.
        if (DataUserMgr::Instance().Dia() < product->PurchasePrice) return false;
        DataUserMgr::Instance().Dia() -= product->PurchasePrice;
    }
    if (product->eShopPurchase == eShopPurchase::cash && product->IsBattlePass()) mIsShopBattlePass = true;
    product->PurchaseCount++;
    return true;
}
