// The catacomb: four grades of bosses, each entered with a free try of the day or a ticket. A run costs it when it has ended, so
// that whoever turns back, leaves or loses the line has lost nothing.
#include "rules/packets/Catacomb.h"

#include "rules/modes/ZOrnaCatacombMgr.h"
#include "server/account/Report.h"
#include "server/account/Standing.h"
#include "server/packets/Packets.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>

namespace
{
using Bosses = std::vector<std::shared_ptr<ZOrnaCatacombWave>>;

Bosses BossesOf(int grade)
{
    KeyPairOfLists<int, std::shared_ptr<ZOrnaCatacombWave>> bosses;
    JsonTableMgr::Instance().MakeCatacomb(bosses);
    const auto& own = bosses.FindKey(grade);
    // The copied list shares ownership of the bosses, so they outlive the local table. A grade
    // without bosses gives an empty list, which IsOpenToday takes as closed.
    return own ? *own : Bosses();
}

bool IsOpenToday(int grade)
{
    const Bosses bosses = BossesOf(grade);
    // The weekdays of the first boss stand for the whole grade, and the day is that of UTC.
    return !bosses.empty() && std::ranges::count(bosses.front()->LstAvailableWeek, WeekOf(Clock::UtcNow())) > 0;
}

// The place of a grade in the account's lists; the grade itself is 1 to 4.
size_t GradeOf(std::string_view tribe) { return size_t(std::clamp(StringToInt(tribe), 1, 4) - 1); }

Reply CatacombList(const catacomb_list&, Account& account)
{
    std::vector<recv_catacomb_list::ccatacomb> rows;
    for (size_t i = 0; i < account.catacomb.size(); i++)
    {
        const Catacomb& own = account.catacomb[i];
        // Lists count from 0 and the game's grades from 1, hence i + 1 for both the name and the
        // check of the day.
        rows.push_back({std::to_string(i + 1), IsOpenToday(int(i + 1)) ? "1" : "0", own.deck, std::to_string(own.free),
            std::to_string(account.cata_ticket[i]), std::to_string(own.buy_count), std::to_string(own.last),
            std::to_string(own.best)});
    }
    return Accept().With("catacomb", rows);
}

bool HasEntry(const Account& account, size_t grade) { return account.catacomb[grade].free > 0 || account.cata_ticket[grade] > 0; }
// Free tries go before tickets. HasEntry must have been true, or the tickets would fall below 0.
void UseEntry(Account& account, size_t grade)
{
    account.catacomb[grade].free > 0 ? account.catacomb[grade].free-- : int(account.cata_ticket[grade]--);
}

Reply WithEntries(Reply reply, const Account& account, size_t grade)
{
    // Reads the account at the moment of the call, so an entry must be taken before this to show
    // in the answer.
    return reply.With("tribe", grade + 1).With("free", account.catacomb[grade].free).With("ticket", account.cata_ticket[grade]);
}

Reply CatacombStart(const catacomb_start& ask, Account& account)
{
    const size_t grade = GradeOf(ask.tribe);
    if (!IsOpenToday(int(grade + 1))) return Refuse("catacomb_start_noopen").With("tribe", grade + 1);
    if (!HasEntry(account, grade)) return Refuse("catacomb_start_noticket").With("tribe", grade + 1);

    Catacomb& own = account.catacomb[grade];
    own.started = true; // until catacomb_end
    // Only the choice is noted here. With 1 free try and 3 tickets, the free one is marked, and
    // CatacombEnd leaves 0 and 3.
    own.takes_free = own.free > 0;
    own.takes_ticket = !own.takes_free;
    return Accept().With("tribe", grade + 1);
}

Reply CatacombEnd(const catacomb_end& ask, Account& account)
{
    const size_t grade = GradeOf(ask.tribe);
    Catacomb& own = account.catacomb[grade];
    // A run can be ended once: the flag is cleared below, so a second report finds no start and
    // pays nothing.
    if (!own.started) return WithEntries(Refuse("catacomb_end_nostart"), account, grade);

    own.started = false;
    // The two flags count as 0 or 1, and CatacombStart sets exactly one of them, so one entry is
    // taken in all.
    own.free -= own.takes_free;
    account.cata_ticket[grade] -= own.takes_ticket;
    // The last run decides what a sweep pays, even if it was worse than the best one.
    own.last = std::max(0, StringToInt(ask.step));
    own.best = std::max(own.best, own.last);
    own.deck = ask.deck;
    Payout paid(account);
    paid.Add(ConstClass::ITEM_GOLD, StringToLong(ask.gold));
    paid.Add(ConstClass::ITEM_RETURNPOINT, StringToLong(ask.return_point));
    for (const CardCount& card : ReadCards(ask.hero)) paid.Add(card.id, card.count);
    return WithEntries(Accept(), account, grade).With(paid);
}

Reply CatacombSweep(const catacomb_sweep& ask, Account& account, Realm& realm)
{
    const size_t grade = GradeOf(ask.tribe);
    const int kills = account.catacomb[grade].last;
    ZOrnaCatacombMgr rules;
    rules.LoadRules();
    // A sweep repeats the last run, so it needs at least one kill there, and a VIP level that the
    // rules allow.
    if (kills <= 0 || !rules.IsEnableSweep(VipLevel(account))) return Refuse("catacomb_sweep_nodata").With("tribe", grade + 1);
    if (!IsOpenToday(int(grade + 1))) return Refuse("catacomb_start_noopen").With("tribe", grade + 1);
    if (!HasEntry(account, grade)) return WithEntries(Refuse("catacomb_sweep_noticket"), account, grade);

    UseEntry(account, grade);
    // With 1 free try marked by a start, the sweep uses it up; a later CatacombEnd would then
    // bring free to -1. Dropping the start prevents that.
    account.catacomb[grade].started = false; // it may have stood on that entry
    RewardList items, heroes;
    const Bosses bosses = BossesOf(int(grade + 1));
    // Kills are above 0 here, so the cast is harmless. After 5 kills the first 5 bosses pay; 12
    // kills in a list of 8 pay for 8.
    for (size_t i = 0; i < std::min(bosses.size(), size_t(kills)); i++)
        bosses[i]->BossNormal.MakeReward(items, heroes, realm.dice);
    Payout paid(account);
    paid.Add(items);
    paid.Add(heroes);
    return WithEntries(Accept(), account, grade).With(paid);
}

Reply CatacombBuyticket(const catacomb_buyticket& ask, Account& account)
{
    const size_t grade = GradeOf(ask.tribe);
    Catacomb& own = account.catacomb[grade];
    ZOrnaCatacombMgr rules;
    rules.LoadRules();
    // The price depends on the tickets bought so far, before this one is counted. No price means
    // that the limit is reached.
    const auto price = rules.TicketDia(own.buy_count);
    if (!price)
        return Refuse("catacomb_buyticket_limitpurchase")
            .With("tribe", grade + 1)
            .With("ticket", account.cata_ticket[grade])
            .With("buy_count", own.buy_count);
    if (*price > account.dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    account.dia -= *price;
    account.cata_ticket[grade]++;
    own.buy_count++;
    return Accept()
        .With("tribe", grade + 1)
        .With("ticket", account.cata_ticket[grade])
        .With("buy_count", own.buy_count)
        .With("cur_diamond", account.dia);
}
}

void AddCatacombPackets(Packets& packets)
{
    packets.Add(CatacombList);
    packets.Add(CatacombStart);
    packets.Add(CatacombEnd);
    packets.Add(CatacombSweep);
    packets.Add(CatacombBuyticket);
}
