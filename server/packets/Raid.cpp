// The dark crack: a raid on one boss. Whoever does the most damage in a period stands first among those of his grade.
#include "rules/packets/Raid.h"

#include "rules/DataGlobal.h"
#include "rules/account/PlayerText.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/modes/ZOrnaDarkCrackMgr.h"
#include "server/account/NewDay.h"
#include "server/account/Progress.h"
#include "server/account/Standing.h"
#include "server/packets/Packets.h"

#include <algorithm>
#include <cmath>

namespace
{
// Runs the raid's tries, its rankings and the reward for a past period. No ranking is stored:
// RankingOf builds it from the realm's accounts for each request, and RankIn and Rows read from
// that list. WorldbossStart spends a try and sets raid.started, without which WorldbossEnd takes
// no damage. WorldbossRewardinfo and WorldbossRewardget both go through LastPeriodOf, so what is
// shown as waiting is decided in the same way as what is paid.
constexpr size_t TopRows = 100, LastPeriodRows = 5;

// Points into realm.accounts without owning anything, so a ranking must not outlive the request or
// a change to that container.
struct Ranked
{
    const Account* account;
    double damage;
};

// Those who fought in a period at a grade, best first. An account that has not played since still has it as its present one.
std::vector<Ranked> RankingOf(const Realm& realm, int period, int grade)
{
    std::vector<Ranked> ranking;
    for (const auto& [gsn, account] : realm.accounts)
    {
        const RaidPeriod* own = account.raid.Find(period);
        if (own && own->grade == grade && own->total > 0) ranking.push_back({&account, own->total});
    }
    // Equal damage keeps the order in which realm.accounts is walked; such players still get
    // different ranks.
    std::stable_sort(
        ranking.begin(), ranking.end(), [](const Ranked& one, const Ranked& other) { return one.damage > other.damage; });
    return ranking;
}

size_t RankIn(const std::vector<Ranked>& ranking, const Account& account) // 0: none
{
    const auto found =
        std::find_if(ranking.begin(), ranking.end(), [&account](const Ranked& row) { return row.account->gsn == account.gsn; });
    return found == ranking.end() ? 0 : size_t(found - ranking.begin()) + 1;
}

std::string DamageText(double damage) { return Format("{0:0}", damage); }

// Stops at the end of the ranking, so a window may come out short or empty: of 7 ranked, first 4
// and count 5 give the three rows at 4, 5 and 6.
std::vector<recv_worldboss_ranking::ctop10> Rows(const std::vector<Ranked>& ranking, size_t first, size_t count)
{
    std::vector<recv_worldboss_ranking::ctop10> rows;
    for (size_t i = first; i < std::min(ranking.size(), first + count); i++)
    {
        const Account& account = *ranking[i].account;
        // Only the damage belongs to the ranked period. Comment, deck and stage are those that the
        // account has now, also in the ranking of an earlier period.
        rows.push_back({account.savedata.profileindex, account.ShownName(), DamageText(ranking[i].damage), account.raid.comment,
            account.raid.deck, std::max(1, BestStage(account))});
    }
    return rows;
}

Reply WorldbossRanking(const worldboss_ranking&, Account& account, Realm& realm)
{
    const Raid& raid = account.raid;
    const auto ranking = RankingOf(realm, raid.period, raid.grade);
    std::string days;
    for (const double damage : raid.damage) days += (days.empty() ? "" : ",") + DamageText(damage);
    if (raid.total <= 0) days = "0"; // the game's word for no damage at all
    return Accept()
        .With("boss", raid.grade)
        .With("count", raid.tries)
        .With("my_rank", RankIn(ranking, account))
        .With("total_count", ranking.size())
        .With("my_comment", raid.comment)
        .With("my_damage", DamageText(raid.total))
        .With("day_count", raid.damage.size())
        .With("remain_seconds", int64_t(RaidPeriodEnd(raid.period).SecondsSince(Clock::UtcNow())))
        .With("daily_record", days)
        .With("deck", raid.deck)
        .With("top10", Rows(ranking, 0, TopRows));
}

Reply WorldbossStart(const worldboss_start&, Account& account)
{
    if (account.raid.tries <= 0) return Refuse("catacomb_start_noticket").With("count", 0);

    // The try is spent at the start, so a run that is never ended still costs one.
    account.raid.tries--;
    account.raid.started = true;
    // The boss is fixed here because WorldbossEnd works out the goods from it and not from the
    // grade.
    account.raid.boss = account.raid.grade;
    return Accept().With("count", account.raid.tries);
}

Reply WorldbossEnd(const worldboss_end& ask, Account& account)
{
    Raid& raid = account.raid;
    const double damage = GUtil::StringToFloat(ask.damage);
    // NaN needs the isfinite test, since it is not below 0 either. Once added to the total it
    // would stay there and upset the order of the ranking.
    if (!raid.started || !std::isfinite(damage) || damage < 0)
        return Refuse("worldboss_end_damageinvalid").With("count", raid.tries);

    // Cleared before anything is added, so a second end without a new start is refused.
    raid.started = false;
    // The last element takes the damage, so the list must not be empty; the total grows by the
    // same amount.
    raid.damage.back() += damage;
    raid.total += damage;
    raid.deck = ask.deck;
    // The rules' own raid class works out the goods: it is set to the boss, started and ended with
    // the damage done. Its two lists are read only after EndClear.
    ZOrnaDarkCrackMgr run;
    run.LoadDarkCrack();
    run.SetDarkCrack(raid.boss);
    run.StartWave();
    run.EndClear(float(damage));
    Payout paid(account);
    paid.Add(run.mLstItem);
    paid.Add(run.mLstHero);
    return Accept().With("count", raid.tries).With(paid);
}

// The outcome of one past period for one player: rank 0 means not ranked, an empty reward means
// nothing to pay, and isWaiting is true only for a reward not yet claimed.
struct LastPeriod
{
    int period;
    std::vector<Ranked> ranking;
    size_t rank;
    std::string reward;
    bool isWaiting;
};

// Only the reward of the period just before the one in which the player asks for it can be claimed.
LastPeriod LastPeriodOf(const Account& account, const sendseq& ask, const Realm& realm)
{
    // The present period may have begun while the request was under way.
    const bool isLate = DayOf(ask) < RaidPeriodEnd(account.raid.period - 1);
    // With 8 as the present period, a request dated before the end of 7 is answered for 6, and a
    // later one for 7.
    const int period = account.raid.period - (isLate ? 2 : 1);
    const RaidPeriod* own = account.raid.Find(period);
    // A player without a record of that period is shown the ranking of his present grade.
    const int grade = own ? own->grade : account.raid.grade;
    LastPeriod last{period, RankingOf(realm, period, grade), 0, "", false};
    last.rank = RankIn(last.ranking, account);
    if (const auto band = DataGlobal::FindDarkCrackRank(grade, int(last.rank), int(last.ranking.size())))
        last.reward = band->Reward;
    // The reward is tested first because own may be null. A player without that period has rank 0,
    // so this relies on rank 0 bringing no reward.
    last.isWaiting = !last.reward.empty() && !own->claimed;
    return last;
}

Reply WorldbossRewardinfo(const worldboss_rewardinfo& ask, Account& account, Realm& realm)
{
    const LastPeriod last = LastPeriodOf(account, ask, realm);
    // Rank 7 gives first 4, and so the ranks 5 to 9. Ranks up to 3, and no rank at all, start from
    // the top.
    const size_t first = last.rank > 3 ? last.rank - 3 : 0; // two ranks above the player, then his own
    return Accept()
        .With("my_rank", last.rank)
        .With("total_count", last.ranking.size())
        .With("reward", last.reward)
        .With("reward_get", !last.isWaiting)
        .With("rank_array", Rows(last.ranking, first, LastPeriodRows));
}

Reply WorldbossRewardget(const worldboss_rewardget& ask, Account& account, Realm& realm)
{
    const LastPeriod last = LastPeriodOf(account, ask, realm);
    if (!last.isWaiting) return Refuse("worldboss_rewardget_no");

    // LastPeriodOf has only a const view of the period, so it is found again by its number here
    // and marked before the payout.
    for (RaidPeriod& week : account.raid.before) week.claimed |= week.period == last.period;
    Payout paid(account);
    paid.Add(last.reward);
    return Accept().With(paid);
}

Reply WorldbossComment(const worldboss_comment& ask, Account& account)
{
    // An unfit length and a banned word get the same refusal, and the earlier comment stays.
    if (!GUtil::IsStringWithLengthOfByte(ask.comment, PlayerText::LongestComment) || DataGlobal::IsBannaedString(ask.comment))
        return Refuse("worldboss_comment_filter_word");

    account.raid.comment = ask.comment;
    return Accept();
}
}

// Add takes handlers with and without a Realm; here those that need other accounts for a ranking
// ask for it.
void AddRaidPackets(Packets& packets)
{
    packets.Add(WorldbossRanking);
    packets.Add(WorldbossStart);
    packets.Add(WorldbossEnd);
    packets.Add(WorldbossRewardinfo);
    packets.Add(WorldbossRewardget);
    packets.Add(WorldbossComment);
}
