#include "server/account/NewDay.h"

#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/modes/ZOrnaCatacombMgr.h"
#include "rules/modes/ZOrnaDarkCrackMgr.h"
#include "rules/progress/StageRush.h"
#include "rules/quests/AttendanceReward.h"
#include "rules/shop/ShopProduct.h"
#include "server/account/Offers.h"
#include "server/account/Rights.h"
#include "server/account/Standing.h"
#include "tables/JsonTableMgr.h"
#include "tables/stages/ModeTables.h"

#include <algorithm>

namespace
{
// Periods count from a Monday.
const DateTime FirstPeriod = DateTime::From(1970, 1, 5);
ZOrnaDarkCrackMgr RaidRules()
{
    ZOrnaDarkCrackMgr rules;
    rules.LoadRules();
    return rules;
}
int RaidDays() { return std::max(1, RaidRules().mPeriod); }

int LastRaidGrade()
{
    int last = 1;
    for (const darkcrack_tableData& wave : JsonTableMgr::Instance().DarkCrackTable())
        last = std::max(last, wave.boss_grade_ / 1000);
    return last;
}

void ContinueRaid(Raid& raid, DateTime today)
{
    const int days = int(today.SecondsSince(FirstPeriod) / 86400);
    const int period = days / RaidDays();
    if (raid.period != period)
    {
        const bool isFirst = raid.period == 0, isBack = raid.last_period == period; // back: from a clock that was ahead
        const Raid before = raid;
        raid = {};
        raid.period = period;
        raid.grade = isFirst ? 1 : isBack ? before.last_grade : std::min(before.grade + 1, LastRaidGrade());
        raid.total = isBack ? before.last_total : 0;
        raid.deck = before.deck;
        raid.comment = before.comment;
        raid.started = before.started; // a fight that lasts into the new period counts there
        raid.last_period = before.period;
        raid.last_grade = before.grade;
        raid.last_total = before.total;
    }
    raid.damage.resize(size_t(days % RaidDays()) + 1);
    raid.tries = RaidRules().mFreeCount;
}

// The pass changes places with that of the season before, to which a clock that was ahead comes back.
void ContinuePass(Account& account)
{
    if (account.pass_season == SeasonStart()) return;
    const PassSeason next = account.pass_before.start == SeasonStart() ? account.pass_before : PassSeason();
    account.pass_before = {account.pass_season, account.pass_active, account.battle_point, account.pass_free, account.pass_paid};
    account.pass_season = SeasonStart();
    account.pass_active = next.active;
    account.battle_point = next.points;
    account.pass_free = next.free;
    account.pass_paid = next.paid;
    std::erase_if(account.products, [](const Product& bought) { return bought.id == ShopProduct::PremiumPass; }); // sold anew
}

// A letter with goods that were paid for waits until they are taken, however long the player stays away.
void ClearOutMail(Account& account, DateTime today)
{
    for (Mail& mail : account.mail)
        if (mail.item_type == 1 && mail.state == 0) mail.expire = Clock::UtcNow().AddDays(Mail::DaysKept);
    std::erase_if(account.mail, [today](const Mail& mail) { return mail.expire < today; });
}
}

DateTime RaidPeriodEnd(int period) { return FirstPeriod.AddDays(double(period + 1) * RaidDays()); }

void MakeNewDay(Account& account, Random& dice)
{
    const DateTime today = Clock::UtcNow().Date();
    if (account.day >= today) return;

    account.rush_used = 0;
    account.taming_renewals = 0;
    account.taming_unseen = !account.taming.empty();
    OfferTaming(account, dice);
    OfferExplorations(account, dice);
    account.daily_before = account.day == today.AddDays(-1) ? account.daily : std::vector<Progress>();
    account.daily.clear();
    ClearOutMail(account, today);
    if (account.attendance_taken) account.attendance_day = AttendanceReward::DayAfter(account.attendance_day);
    account.attendance_taken = false;
    ZOrnaCatacombMgr catacomb;
    catacomb.LoadRules();
    for (Catacomb& grade : account.catacomb)
    {
        grade.free = catacomb.TotalFreeCnt(VipLevel(account));
        grade.buy_count = 0;
    }
    ContinueRaid(account.raid, today);
    ContinuePass(account);
    account.day = today;
}

void MendDates(Account& account)
{
    const DateTime now = Clock::UtcNow();
    const auto shorten = [now](DateTime& end, double wait) { end = std::min(end, now.AddSeconds(wait)); };
    shorten(account.last_seen, 0);
    shorten(account.return_until, DataGlobal::Base.return_cooltime);
    shorten(account.rush_until, StageRush::Wait(DataGlobal::Base, BuffValue(account, eDataBuff::immediatelystagetime)));
    for (Dispatch& dispatch : account.explore)
        if (const auto row = DataGlobal::FindExplorationTable(dispatch.id)) shorten(dispatch.end, row->Time);

    if (account.day <= now.AddDays(1)) return;
    for (DateTime* begun : {&account.created, &account.last_ping, &account.monthly_paid, &account.hotdeal_start})
        shorten(*begun, 0);
    for (Product& bought : account.products) shorten(bought.start, 0);
    for (Dispatch& dispatch : account.explore) shorten(dispatch.begun, 0);
    account.day = {}; // today begins anew
}
