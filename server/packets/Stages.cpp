// Bosses, the return to the first stage, the rush over many stages, tribes and their ranking.
#include "rules/packets/Stages.h"

#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/account/PlayerLevel.h"
#include "rules/progress/StageReturn.h"
#include "rules/progress/StageRush.h"
#include "rules/progress/ZOrnaChapterMgr.h"
#include "server/account/Standing.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
// Moves accounts through the stages and pays gold, tribe stones and return points for it. Tribes
// count from 1 in requests and in account.tribe but from 0 in best, clear_deck and tribe_stone,
// hence the many subtractions of 1. Handlers that can refuse do all their tests before they change
// the account. StageBossclear and Return raise the best stage of the tribe, which in turn limits
// where StartOver and Rush can lead, opens other tribes and orders RankingOfTribe.
constexpr int StagesOfChapter = 10;

// What a stage pays: a boss once, any other for each of its waves.
void PayStage(int viplevel, int stage, const ZOrnaChapter& chapter, int64_t& gold, int64_t& stones)
{
    // Stage 20 pays its gold once and adds stones; stage 21 pays gold times mWaveCount and no
    // stones. Both sums are added to what the caller passes: StageBossclear hands over the
    // account's own balances, Rush sums of its own.
    const bool isBoss = stage % StagesOfChapter == 0;
    gold += chapter.GoldFor(viplevel) * (isBoss ? 1 : chapter.mWaveCount);
    if (isBoss) stones += chapter.StonesFor(viplevel);
}

// The totals of a reply about stages; `stone` is how its fields for tribe stones begin.
Reply WithTotals(Reply reply, const Account& account, const std::array<std::string_view, 4>& stones)
{
    reply.With("cur_gold", account.gold);
    // Name i goes with tribe_stone[i], so the arrays of names below must keep the order of the
    // tribes.
    for (size_t i = 0; i < stones.size(); i++) reply.With(stones[i], account.tribe_stone[i]);
    return reply;
}
constexpr std::array<std::string_view, 4> CurrentStones{"cur_stonehu", "cur_stonefi", "cur_stonean", "cur_stonena"};
constexpr std::array<std::string_view, 4> BossStones{
    "cur_upgrade_stonehu", "cur_upgrade_stonefi", "cur_upgrade_stonean", "cur_upgrade_stonena"};
constexpr std::array<std::string_view, 4> RewardStones{"reward_stonehu", "reward_stonefi", "reward_stonean", "reward_stonena"};

Reply StageBossclear(const stage_bossclear& ask, Account& account)
{
    const int stage = StringToInt(ask.stage);
    // Only whole tens from 10 up to the highest stage are bosses; 25 is refused.
    if (stage <= 0 || stage > Account::HighestStage || stage % StagesOfChapter != 0)
        return WithTotals(Refuse("stage_bossclear_paramstage"), account, BossStones);
    const auto chapter = ChapterOf(account.tribe, stage);
    if (!chapter) return Refuse("stage_bossclear_stagetable");

    const auto tribe = size_t(account.tribe - 1);
    PayStage(VipLevel(account), stage, *chapter, account.gold, account.tribe_stone[tribe]);
    // Beating an earlier boss again does not lower the best stage: with a best of 50, stage 30
    // leaves it at 50.
    account.best[tribe] = std::max(account.best[tribe], stage);
    account.clear_deck[tribe] = ask.deck;
    return WithTotals(Accept(), account, BossStones);
}

// The account starts over at most where its best stage allows. The game is told the whole head start, since the player may still
// choose another tribe.
int HeadStart(const Account& account) { return StageReturn::HeadStart(BuffValue(account, eDataBuff::increasestage)); }
void StartOver(Account& account)
{
    // Reads the present tribe and its best stage, so callers must update either of them first.
    account.stage = StageReturn::Target(HeadStart(account), account.best[size_t(account.tribe - 1)]);
}

Reply Return(const stage_stagereturn& ask, Account& account)
{
    const DataBase& rules = DataGlobal::Base;
    const int stage = StringToInt(ask.stage);
    const auto chapter = ChapterOf(account.tribe, stage);
    // A stage too low, one without a chapter and a wait not yet over all get the same answer, with
    // the time at which the wait ends.
    if (!StageReturn::IsFarEnough(rules, stage) || !chapter || Clock::UtcNow() < account.return_until)
        return Refuse("stage_stagereturn_cooltime").With("cool_seconds", account.return_until);
    const bool isDoubled = StringToInt(ask.type) == 1;
    // An ordinary return has the price 0, so the test and the deduction below serve both kinds.
    const int64_t price = isDoubled ? StageReturn::DoubledDia(rules, stage) : 0;
    if (price > account.dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    const int times = isDoubled ? 2 : 1;
    const int64_t gold = times * chapter->mGoldReturn;
    const int64_t points = times * chapter->ReturnPointsFor(VipLevel(account));
    account.dia -= price;
    account.gold += gold;
    account.return_point += points;
    int32_t& best = account.best[size_t(account.tribe - 1)];
    // The stage reached is not beaten yet, so it proves only the one before: a return from 57 with
    // a best of 50 makes it 56. This has to happen before StartOver reads it.
    best = std::max(best, std::min(stage, Account::HighestStage) - 1); // the game may be ahead of its last report
    StartOver(account);
    account.return_until = Clock::UtcNow().AddSeconds(rules.return_cooltime);
    Reply reply = Accept()
                      .With("cur_stage", HeadStart(account))
                      .With("cur_diamond", account.dia)
                      .With("cool_seconds", account.return_until)
                      .With("reward_gold", gold)
                      .With("reward_return_point", points)
                      .With("cur_return_point", account.return_point);
    // Every tribe is given stones, with ReturnStones told which one is the account's own. The
    // totals are added to the reply only after this loop, so they include them.
    for (size_t i = 0; i < account.tribe_stone.size(); i++)
    {
        const int64_t stones = times * chapter->ReturnStones(int(i) == account.tribe - 1);
        account.tribe_stone[i] += stones;
        reply.With(RewardStones[i], stones);
    }
    return WithTotals(reply, account, CurrentStones);
}

Reply Rush(const stage_stagerush& ask, Account& account)
{
    const DataBase& rules = DataGlobal::Base;
    const auto kind = StageRush::Kind(StringToInt(ask.type));
    // The wait holds for every kind of rush; the free kind must also have a use left.
    if (Clock::UtcNow() < account.rush_until || (kind == StageRush::Free && !StageRush::IsFreeLeft(rules, account.rush_used)))
        return Refuse("stage_stagerush_cooltime").With("cool_seconds", account.rush_until);
    const int price = StageRush::Dia(rules, kind);
    if (price > account.dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    const auto tribe = size_t(account.tribe - 1);
    // The start is held between 1 and the stage after the best: with a best of 40, a request for
    // 99 starts at 41.
    const int from = std::clamp(StringToInt(ask.stage), 1, account.best[tribe] + 1);
    const int reach = StageRush::Reach(rules, BuffValue(account, eDataBuff::immediatelystage));
    const int to = StageRush::Target(from, reach, account.best[tribe]);
    // Summed apart from the balances, since the reply tells what this rush earned as well as the
    // new totals.
    int64_t gold = 0, stones = 0;
    // The target is where the account comes to stand and is not paid: from 11 to 14 pays for 11,
    // 12 and 13. A stage without a chapter is passed over.
    for (int stage = from; stage < to; stage++)
        if (const auto chapter = ChapterOf(account.tribe, stage)) PayStage(VipLevel(account), stage, *chapter, gold, stones);

    account.dia -= price;
    account.gold += gold;
    account.tribe_stone[tribe] += stones;
    account.stage = to;
    account.rush_used = StageRush::CountUsed(rules, account.rush_used);
    account.rush_until = Clock::UtcNow().AddSeconds(StageRush::Wait(rules, BuffValue(account, eDataBuff::immediatelystagetime)));
    Reply reply = Accept()
                      .With("cur_stage", to)
                      .With("cur_diamond", account.dia)
                      .With("cool_seconds", account.rush_until)
                      .With("remain_count", account.rush_used)
                      .With("reward_gold", gold);
    // A rush earns stones for the account's own tribe only; the other fields are sent as 0.
    for (size_t i = 0; i < RewardStones.size(); i++) reply.With(RewardStones[i], i == tribe ? stones : 0);
    return WithTotals(reply, account, CurrentStones);
}

bool IsTribeOpen(const Account& account, int tribe)
{
    // The number comes straight from the request, so it is checked before it is cast to a tribe.
    if (tribe < 1 || tribe > 4) return false;
    const auto condition = size_t(ZOrnaChapterMgr::ConditionTribe(eTribeType(tribe), DataGlobal::Base));
    // The best stage of another tribe may decide whether this one opens. A condition outside 1 to
    // 4 names no tribe and counts as a best of 0; a negative one becomes huge as size_t and ends
    // there too.
    const int best = condition >= 1 && condition <= 4 ? account.best[condition - 1] : 0;
    return ZOrnaChapterMgr::IsOpenStage(eTribeType(tribe), DataGlobal::Base, best);
}

Reply StageReturntribe(const stage_returntribe& ask, Account& account)
{
    // A closed or unknown tribe is no error: the account stays as it is, and cur_tribe tells the
    // game which tribe holds.
    if (const int tribe = StringToInt(ask.tribe); IsTribeOpen(account, tribe))
    {
        // Set before StartOver, which takes the best stage of the new tribe.
        account.tribe = tribe;
        StartOver(account);
    }
    return Accept().With("cur_tribe", account.tribe);
}

Reply RankingOfTribe(const stage_ranking& ask, Account& account, Realm& realm)
{
    // Out of range numbers go to the nearest tribe: 0 is taken as 1, and 9 as 4.
    const auto tribe = size_t(std::clamp(StringToInt(ask.tribe), 1, 4) - 1);
    std::vector<const Account*> ranked;
    for (const auto& [gsn, other] : realm.accounts)
        if (other.best[tribe] > 0) ranked.push_back(&other);
    // Accounts with the same best stage keep the order in which the realm lists them.
    std::stable_sort(ranked.begin(), ranked.end(),
        [tribe](const Account* one, const Account* other) { return one->best[tribe] > other->best[tribe]; });

    // Both ends count from 0 and are included, so 0 and 9 give up to ten rows; an end below the
    // start gives none.
    const int first = std::max(0, StringToInt(ask.index_start)), last = StringToInt(ask.index_end);
    std::vector<recv_stage_ranking::cRanker> rows;
    size_t rank = 0;
    for (size_t i = 0; i < ranked.size(); i++)
    {
        const Account& other = *ranked[i];
        // Looked for in the whole ranking, so the player learns his rank even outside the rows
        // asked for. It stays 0 if he has no best stage in this tribe.
        if (other.gsn == account.gsn) rank = i + 1;
        if (int(i) >= first && int(i) <= last)
            rows.push_back({other.savedata.profileindex, other.ShownName(), std::to_string(other.best[tribe]),
                std::to_string(PlayerLevelAt(BestStage(other))), other.clear_deck[tribe]});
    }
    return Accept()
        .With("total_count", ranked.size())
        .With("my_ranking", rank)
        .With("my_stage", account.best[tribe])
        .With("my_deck", account.clear_deck[tribe])
        .With("ranker", rows);
}
}

void AddStagePackets(Packets& packets)
{
    packets.Add(StageBossclear);
    packets.Add(Return);
    packets.Add(Rush);
    packets.Add(StageReturntribe);
    packets.Add(RankingOfTribe);
}
