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

// Makes `next` the present season or raid period and keeps `over` for a while: its reward can still be claimed, and when the
// clock was ahead and is set right, the player gets the former one back.
template<class Span, class Start> Span ChangePlaces(std::vector<Span>& before, const Span& over, Span next, Start Span::*start)
{
    constexpr size_t Kept = 4;
    const auto known = std::ranges::find(before, next.*start, start);
    if (known != before.end())
    {
        next = *known;
        before.erase(known);
    }
    if (over.*start != Span{}.*start) before.push_back(over); // a new account has none yet
    if (before.size() > Kept) before.erase(before.begin());
    return next;
}

void ContinueRaid(Raid& raid, DateTime today)
{
    const int days = int(today.SecondsSince(FirstPeriod) / 86400);
    RaidPeriod next;
    next.period = days / RaidDays();
    if (raid.period != 0) next.grade = std::min(raid.grade + 1, LastRaidGrade());
    RaidPeriod& now = raid; // a fight that lasts beyond midnight counts in the new period
    if (now.period != next.period) now = ChangePlaces(raid.before, now, next, &RaidPeriod::period);
    raid.damage.resize(size_t(days % RaidDays()) + 1);
    raid.tries = RaidRules().mFreeCount;
}

void ContinuePass(Account& account)
{
    PassSeason now;
    now.start = SeasonStart();
    if (account.pass_season == now.start) return;
    const PassSeason over{account.pass_season, account.pass_active, account.battle_point, account.pass_free, account.pass_paid};
    now = ChangePlaces(account.pass_before, over, now, &PassSeason::start);
    account.pass_season = now.start;
    account.pass_active = now.active || (over.active && over.start > now.start); // bought while the clock was ahead: it stays
    if (!account.pass_active && account.pass_ahead > 0)
    {
        account.pass_active = true;
        account.pass_ahead--;
    }
    account.battle_point = now.points;
    account.pass_free = now.free;
    account.pass_paid = now.paid;
    // The next one can be bought.
    std::erase_if(account.products, [](const Product& bought) { return bought.id == ShopProduct::PremiumPass; });
}

// A letter with goods that were paid for waits until they are taken, however long the player stays away.
void ClearOutMail(Account& account, DateTime today)
{
    for (Mail& mail : account.mail)
        if (mail.item_type == 1 && mail.state == 0) mail.expire = Clock::UtcNow().AddDays(Mail::DaysKept);
    std::erase_if(account.mail, [today](const Mail& mail) { return mail.state != 0 && mail.expire < today; });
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
    const bool wasThereYesterday = account.day == today.AddDays(-1);
    account.daily_before = wasThereYesterday ? account.daily : std::vector<Progress>();
    account.daily.clear();
    ClearOutMail(account, today);
    const bool isGone = account.attendance_day > int(DataGlobal::LstAttendanceReward.size()); // the table has become shorter
    if (account.attendance_taken || isGone) account.attendance_day = AttendanceReward::DayAfter(account.attendance_day);
    account.attendance_missed = wasThereYesterday && !account.attendance_taken;
    account.attendance_taken = false;
    ZOrnaCatacombMgr catacomb;
    catacomb.LoadRules();
    for (Catacomb& grade : account.catacomb)
    {
        grade.takes_free = false; // it was one of an earlier day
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
    account.day = {}; // MakeNewDay has to begin today once more
}
