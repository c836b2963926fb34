// Bosses, the return to the first stage, the rush over many stages, tribes and their ranking.
#pragma once

#include "rules/packets/Rewards.h"

struct stage_bossclear : sendseq
{
    static constexpr PacketNature nature{.isMoneyAnimated = true};

    std::string stage;
    std::string gold;
    std::string nowtime;
    std::string deck;

    // `iscancel` is inherited, so it can't stand in a member initializer list and is set in the
    // body. With this constructor the struct is no aggregate: the fields are assigned after it is
    // made.
    stage_bossclear() { iscancel = true; }
    FIELDS_OF(sendseq, stage, gold, nowtime, deck)
};
// An empty total: it stays as it was.
struct recv_stage_bossclear : recverror
{
    std::string cur_gold;
    std::string cur_upgrade_stonehu;
    std::string cur_upgrade_stonefi;
    std::string cur_upgrade_stonean;
    std::string cur_upgrade_stonena;

    // Tests for a missing text, not for zero: "" gives false and leaves the old total, while "0"
    // gives true and is a real total of nothing. The four stone tests below work alike.
    bool IsGold() const { return !cur_gold.empty(); }
    bool IsHuStone() const { return !cur_upgrade_stonehu.empty(); }
    bool IsFiStone() const { return !cur_upgrade_stonefi.empty(); }
    bool IsAnStone() const { return !cur_upgrade_stonean.empty(); }
    bool IsNaStone() const { return !cur_upgrade_stonena.empty(); }

    FIELDS_OF(recverror, cur_gold, cur_upgrade_stonehu, cur_upgrade_stonefi, cur_upgrade_stonean, cur_upgrade_stonena)
};

struct stage_stagereturn : sendseq
{
    static constexpr PacketNature nature{.isMoneyAnimated = true};

    std::string stage;
    // With 1 the price follows StageReturn::DoubledDia, which drops the fraction: at stage 101 and
    // a divisor of 2 it is 50 diamonds.
    std::string type; // 0 plain, 1 doubled for diamonds
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, stage, type, gold, nowtime)
};
// Carries each currency twice: `reward_` is what this return paid, `cur_` what is owned after it.
// Adding the first to the second would count the pay double. There are no tests for empty totals
// as in recv_stage_bossclear.
struct recv_stage_stagereturn : recverror
{
    std::string cur_stage;
    std::string cur_diamond;
    std::string cool_seconds; // the moment at which the wait ends
    std::string reward_gold;
    std::string reward_return_point;
    std::string reward_stonehu;
    std::string reward_stonefi;
    std::string reward_stonean;
    std::string reward_stonena;
    std::string cur_gold;
    std::string cur_return_point;
    std::string cur_stonehu;
    std::string cur_stonefi;
    std::string cur_stonean;
    std::string cur_stonena;

    FIELDS_OF(recverror, cur_stage, cur_diamond, cool_seconds, reward_gold, reward_return_point, reward_stonehu, reward_stonefi,
        reward_stonean, reward_stonena, cur_gold, cur_return_point, cur_stonehu, cur_stonefi, cur_stonean, cur_stonena)
};

struct stage_stagerush : sendseq
{
    static constexpr PacketNature nature{.isMoneyAnimated = true};

    std::string stage;
    // The numbers are those of StageRush::Kind, so the order of that enum is part of the protocol.
    // StageRush::Dia asks a price for 1 alone.
    std::string type; // 0 free, 1 for diamonds, 2 after an advert
    std::string nowtime;

    FIELDS_OF(sendseq, stage, type, nowtime)
};
struct recv_stage_stagerush : recverror
{
    // By StageRush::Target a rush ends at most one stage past the best: from 10 with a reach of 20
    // and 25 stages cleared it is 26, not 30.
    std::string cur_stage;
    std::string cur_diamond;
    std::string cool_seconds; // the moment at which the wait ends
    // Counts upwards in spite of its name. StageRush::CountUsed stops it at `immediate_freetime`:
    // with 3 allowed, 2 becomes 3 and 3 stays 3.
    std::string remain_count; // used today
    std::string reward_gold;
    std::string reward_stonehu;
    std::string reward_stonefi;
    std::string reward_stonean;
    std::string reward_stonena;
    std::string cur_gold;
    std::string cur_stonehu;
    std::string cur_stonefi;
    std::string cur_stonean;
    std::string cur_stonena;

    FIELDS_OF(recverror, cur_stage, cur_diamond, cool_seconds, remain_count, reward_gold, reward_stonehu, reward_stonefi,
        reward_stonean, reward_stonena, cur_gold, cur_stonehu, cur_stonefi, cur_stonean, cur_stonena)
};

struct stage_returntribe : sendseq
{
    std::string tribe;

    FIELDS_OF(sendseq, tribe)
};
struct recv_stage_returntribe : recverror
{
    std::string cur_tribe;

    FIELDS_OF(recverror, cur_tribe)
};

struct stage_ranking : sendseq
{
    std::string tribe;
    // Places count from 0 and both ends belong to the range, so the defaults ask for 50 rows.
    std::string index_start = "0";
    std::string index_end = "49"; // included

    FIELDS_OF(sendseq, tribe, index_start, index_end)
};
// Does not say which tribe it is about. StageRanking therefore files it under the tribe that was
// requested last.
struct recv_stage_ranking : recverror
{
    // Has no rank of its own, so the order of `ranker` must be kept. StageRankingData::SetRanking
    // reads these five members by name.
    struct cRanker
    {
        std::string icon;
        std::string name;
        std::string stage;
        std::string level;
        std::string deck;

        FIELDS(icon, name, stage, level, deck)
    };

    std::string total_count;
    std::string my_ranking;
    std::string my_stage;
    std::string my_deck;
    std::vector<cRanker> ranker; // in the order of their ranks

    FIELDS_OF(recverror, total_count, my_ranking, my_stage, my_deck, ranker)
};
