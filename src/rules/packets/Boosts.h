// Permanent buffs, boosts for some minutes, and the reward for the time away.
#pragma once

#include "rules/packets/Rewards.h"

struct buff_list : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true};
};
struct recv_buff_list : recverror
{
    struct cbuff
    {
        std::string type;
        std::string level;

        FIELDS(type, level)
    };

    std::vector<cbuff> buff;

    bool IsBuff() const { return !buff.empty(); }

    FIELDS_OF(recverror, buff)
};

struct buff_levelup : sendseq
{
    std::string type;
    std::string max_stage;

    FIELDS_OF(sendseq, type, max_stage)
};
struct recv_buff_levelup : recverror
{
    std::string type;
    std::string cur_vip_point;
    std::string cur_level;
    std::string cur_return_point;

    FIELDS_OF(recverror, type, cur_vip_point, cur_level, cur_return_point)
};

struct game_efficiency : sendseq
{
    std::string efficiency_type; // 1 automatic merging, 2 card charging, 3 battle speed
    std::string how;             // 1 for diamonds, 2 after an advert, 5 free

    FIELDS_OF(sendseq, efficiency_type, how)
};
struct recv_game_efficiency : recverror
{
    std::string efficiency_type;
    std::string increased_seconds;
    std::string cur_diamond;

    FIELDS_OF(recverror, efficiency_type, increased_seconds, cur_diamond)
};

struct game_offreward : sendseq
{
    std::string type; // 1 take, 2 take it doubled for diamonds
    std::string nowtime;

    FIELDS_OF(sendseq, type, nowtime)
};
struct recv_game_offreward : recvreward
{
    std::string diamond; // empty: the total stays as it was

    bool IsDiamond() const { return !diamond.empty(); }

    FIELDS_OF(recvreward, diamond)
};
