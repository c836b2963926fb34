// The premium pass and the VIP levels.
#include "rules/DataGlobal.h"
#include "rules/packets/Shop.h"
#include "rules/shop/ShopLevels.h"
#include "server/account/Progress.h"
#include "server/account/Rights.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
Reply ShopBattlepass(const shop_battlepass&, Account& account)
{
    return WithPass(Accept(), account).With("cur_battlepoint", account.battle_point).With("battlepass", PassRows(account));
}

// A season that ended while the request was under way still pays.
Reply ShopBattlepassreward(const shop_battlepassreward& ask, Account& account)
{
    const int id = StringToInt(ask.id);
    const bool isPaid = StringToInt(ask.type) != 0;
    // Looks for the season of the request's day among those the account has finished. If it is
    // there, its own lists, points and active flag decide; otherwise those of the running season
    // do.
    const auto over = std::ranges::find(account.pass_before, SeasonStart(DayOf(ask)), &PassSeason::start);
    const bool isOver = over != account.pass_before.end();
    // A reference, so that the id added below lands in the list it was checked against: free or
    // paid, of the old season or the present one.
    std::vector<int32_t>& taken = isOver ? (isPaid ? over->paid : over->free) : isPaid ? account.pass_paid : account.pass_free;
    const bool isActive = isOver ? over->active : account.pass_active;
    const int64_t points = isOver ? over->points : account.battle_point;
    const auto level = DataGlobal::FindShopBattlePass(id);
    // An unknown id is refused here too, so the level can be used without a test from now on. Free
    // rewards do not need an active pass.
    if (!level || (isPaid && !isActive))
        return Refuse("shop_battlepassreward_season").With("cur_battlepoint", account.battle_point);
    if (Has(taken, id)) return Refuse("shop_battlepassreward_already").With("cur_battlepoint", account.battle_point);
    if (!level->IsReached(points))
        return Refuse("shop_battlepassreward_battlepoint").With("cur_battlepoint", account.battle_point);

    taken.push_back(id);
    Payout paid(account);
    paid.Add(isPaid ? level->RewardPass1 : level->RewardFree);
    // The points sent are those of the running season, even when the reward came from an earlier
    // one.
    return Accept().With("id", id).With("type", ask.type).With("cur_battlepoint", account.battle_point).With(paid);
}

Reply ShopVipList(const shop_vip&, Account& account) { return Accept().With("vip", VipRows(account)); }

Reply ShopVipreward(const shop_vipreward& ask, Account& account)
{
    const int id = StringToInt(ask.vip_grade);
    const auto level = DataGlobal::FindShopVip(id);
    if (Has(account.vip_taken, id)) return Refuse("shop_vipreward_already").With("vip_grade", id);
    // Tests that the grade exists before its reward is read below. The points are compared but not
    // spent, so one total can open several grades, each claimed once.
    if (!level || !DataGlobal::IsVipExp(id, account.vip_point))
        return Refuse("shop_vipreward_notcondition").With("cur_vip_point", account.vip_point);

    account.vip_taken.push_back(id);
    Payout paid(account);
    paid.Add(level->Reward);
    return Accept().With("vip_grade", id).With("cur_vip_point", account.vip_point).With(paid);
}
}

void AddPassPackets(Packets& packets)
{
    packets.Add(ShopBattlepass);
    packets.Add(ShopBattlepassreward);
    packets.Add(ShopVipList);
    packets.Add(ShopVipreward);
}
