#include "server/account/NewDay.h"

#include "rules/DataGlobal.h"
#include "rules/modes/ZOrnaCatacombMgr.h"
#include "rules/modes/ZOrnaDarkCrackMgr.h"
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
        const bool isFirst = raid.period == 0;
        const Raid before = raid;
        raid = {};
        raid.period = period;
        raid.grade = isFirst ? 1 : std::min(before.grade + 1, LastRaidGrade());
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
    OfferTaming(account, dice);
    OfferExplorations(account, dice);
    account.daily.clear();
    ClearOutMail(account, today);
    if (account.attendance_taken)
        account.attendance_day = account.attendance_day % std::max(1, int(DataGlobal::LstAttendanceReward.size())) + 1;
    account.attendance_taken = false;
    ZOrnaCatacombMgr catacomb;
    catacomb.LoadRules();
    for (Catacomb& grade : account.catacomb)
    {
        grade.free = catacomb.TotalFreeCnt(VipLevel(account));
        grade.buy_count = 0;
    }
    ContinueRaid(account.raid, today);
    if (account.pass_season != SeasonStart())
    {
        account.pass_season = SeasonStart();
        account.pass_active = false;
        account.battle_point = 0;
        account.pass_free.clear();
        account.pass_paid.clear();
        std::erase_if(account.products,
            [](const Product& bought) { return bought.id == ShopProduct::PremiumPass; }); // each season has its own
    }
    account.day = today;
}
