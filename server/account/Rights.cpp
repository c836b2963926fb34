/*
 * Handles what a player has bought for a time: the pass, whose season is a calendar month, and the
 * monthly package with its daily diamonds. The package is bounded twice, by the moment in
 * monthly_until and by the days in monthly_left, and the earlier one ends it. PayMonthly credits
 * at most once a day but repeats its answer until HearOfMonthly learns that the game received it.
 */
#include "server/account/Rights.h"

#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopProduct.h"

#include <algorithm>

namespace
{
constexpr int DaysWithoutLimit = 30;

// `monthly_until` is too late when the package was bought while the clock was ahead. The days that are still to be paid limit it.
DateTime MonthlyEnd(const Account& account)
{
    // The comparison adds one day when today is paid already. With 3 days left, the limit is then
    // the midnight three days after tomorrow's; otherwise it is a day earlier.
    const DateTime today = Clock::UtcNow().Date(), firstUnpaid = today.AddDays(account.monthly_paid >= today);
    return std::min(account.monthly_until, firstUnpaid.AddDays(account.monthly_left));
}
}

DateTime SeasonStart(DateTime day) { return DateTime::From(day.Year(), day.Month(), 1); }

DateTime SeasonEnd()
{
    // 31 days after the first of a month always fall in the next one, whose first day less one is
    // the last day of this season.
    const DateTime next = SeasonStart().AddDays(31);
    return DateTime::From(next.Year(), next.Month(), 1).AddDays(-1);
}

// The store may take the money after the sale has ended, or a second time. That pays for the next season.
void BuyPass(Account& account)
{
    // The sale ends at 23:59 of the last day. A purchase in the last minute opens the present
    // season too, and ContinuePass uses pass_ahead for the next.
    const DateTime endOfSale = SeasonEnd().AddDays(1).AddSeconds(-60);
    if (account.pass_active || Clock::UtcNow() >= endOfSale) account.pass_ahead++;
    account.pass_active = true;
}

Reply WithPass(Reply reply, const Account& account)
{
    return reply.With("start_date", SeasonStart().Text("yyyy-MM-dd"))
        .With("end_date", SeasonEnd().Text("yyyy-MM-dd"))
        .With("active", account.pass_active);
}

std::vector<recv_shop_info::cbattlepass> PassRows(const Account& account)
{
    std::vector<recv_shop_info::cbattlepass> rows;
    for (const auto& [id, level] : DataGlobal::LstShopBattlePass)
        rows.push_back({std::to_string(id), Has(account.pass_free, id) ? "1" : "0", Has(account.pass_paid, id) ? "1" : "0"});
    return rows;
}

std::vector<recv_shop_info::cvip> VipRows(const Account& account)
{
    std::vector<recv_shop_info::cvip> rows;
    for (const auto& [id, level] : DataGlobal::LstShopVip)
        rows.push_back({std::to_string(id), Has(account.vip_taken, id) ? "1" : "0"});
    return rows;
}

bool IsMonthlyProduct(const ShopProduct& product) { return product.LstItem.IsFindKey(ConstClass::ITEM_AUTOPLAY_NOLIMIT); }

void ExtendMonthly(Account& account, double days)
{
    // 30 times 24 hours that begin in the middle of a day are paid on 31 days.
    if (account.monthly_until == DateTime{}) account.monthly_left = 1;
    account.monthly_left += days;
    // A package that still runs is prolonged from its end, one that is over from now.
    account.monthly_until = std::max(account.monthly_until, Clock::UtcNow()).AddDays(days);
}

void StartMonthly(Account& account, const ShopProduct& product)
{
    // LimitTime is in hours: 48 gives 2 days.
    ExtendMonthly(account, product.LimitTime > 0 ? product.LimitTime / 24.0 : DaysWithoutLimit);
    account.monthly_paid = Clock::UtcNow().Date(); // the purchase itself pays the first day
}

bool IsMonthly(const Account& account) { return MonthlyEnd(account) > Clock::UtcNow(); }

void HearOfMonthly(Account& account, const sendseq& ask)
{
    // Must come before PayMonthly for the same request, which overwrites monthly_told with the
    // name of its own answer.
    if (ask.res_time.starts_with(account.monthly_told)) account.monthly_told.clear();
}

std::vector<casset> PayMonthly(Account& account, const sendseq& ask)
{
    if (!IsMonthly(account)) return {};
    int64_t diamonds = 0;
    for (const auto& [category, products] : DataGlobal::LstShopProduct)
        for (const auto& product : *products)
            if (IsMonthlyProduct(*product))
                diamonds = std::max(diamonds, TableReward::MakeRewardCnt(product->LstItem.FindKey(ConstClass::ITEM_DIA_DAY), 0));
    const DateTime today = Clock::UtcNow().Date();
    const bool isDue = account.monthly_paid < today;
    // When today is paid but its answer was not confirmed, the code goes on and reports the
    // diamonds again without crediting them.
    if (diamonds == 0 || (!isDue && account.monthly_told.empty())) return {};

    // One payout is made however many days were missed, and it uses up one day.
    if (isDue) account.dia += diamonds, account.monthly_left--;
    account.monthly_paid = today;
    account.monthly_told = ask.pg + ',' + ask.req_time;
    return {{std::to_string(ConstClass::ITEM_DIA_DAY), std::to_string(diamonds), std::to_string(account.dia)}};
}

Reply WithMonthly(Reply reply, const Account& account)
{
    return reply.With("monthly", IsMonthly(account)).With("monthly_time", MonthlyEnd(account));
}
