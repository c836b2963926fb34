// The dark crack: a raid on one boss, with a ranking for each period.
#pragma once

#include "foundation/GUtil.h"
#include "rules/packets/Rewards.h"

struct worldboss_ranking : sendseq
{
};
struct recv_worldboss_ranking : recverror
{
    struct ctop10
    {
        std::string icon;
        std::string name;
        std::string damage;
        std::string comment;
        std::string deck;
        int32_t maxstage = 1; // the one number on the wire

        FIELDS(icon, name, damage, comment, deck, maxstage)
    };

    std::string boss;  // the player's grade
    std::string count; // tries left
    std::string my_rank;
    std::string total_count;
    std::string my_comment;
    std::string my_damage;
    std::string day_count; // of the period, from 1
    std::string remain_seconds;
    std::string daily_record; // "d1,d2,..."
    std::string deck;
    std::vector<ctop10> top10;

    bool IsTop10() const { return !top10.empty(); }

    FIELDS_OF(
        recverror, boss, count, my_rank, total_count, my_comment, my_damage, day_count, remain_seconds, daily_record, deck, top10)
};

struct worldboss_start : sendseq
{
};
struct recv_worldboss_start : recverror
{
    std::string count;

    FIELDS_OF(recverror, count)
};

struct worldboss_end : sendseq
{
    std::string damage;
    std::string deck;
    std::string gold;
    std::string name;
    std::string icon;

    FIELDS_OF(sendseq, damage, deck, gold, name, icon)
};
struct recv_worldboss_end : recvreward
{
    std::string count;

    FIELDS_OF(recvreward, count)
};

// The ranking of the period before and what it pays.
struct worldboss_rewardinfo : sendseq
{
};
struct recv_worldboss_rewardinfo : recverror
{
    using crank_array = recv_worldboss_ranking::ctop10;

    std::string my_rank;
    std::string total_count;
    std::string reward;     // a reward string
    std::string reward_get; // 0: waits to be claimed
    std::vector<crank_array> rank_array;

    bool IsRank() const { return !rank_array.empty(); }
    bool IsRewardGet() const { return GUtil::StringToInt(reward_get) == 0 && !reward.empty(); } // one waits

    FIELDS_OF(recverror, my_rank, total_count, reward, reward_get, rank_array)
};

struct worldboss_rewardget : sendseq
{
    static constexpr PacketNature nature{.isOfItsDay = true};

    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, gold, nowtime)
};
struct recv_worldboss_rewardget : recvreward
{
};

struct worldboss_comment : sendseq
{
    static constexpr PacketNature nature{.isEachSent = true}; // the last one counts

    std::string comment;
    std::string name;
    std::string icon;

    FIELDS_OF(sendseq, comment, name, icon)
};
struct recv_worldboss_comment : recverror
{
};
