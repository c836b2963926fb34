// The catacomb. `tribe` is its grade, 1 to 4.
#pragma once

#include "rules/packets/Rewards.h"

struct catacomb_list : sendseq
{
};
struct recv_catacomb_list : recverror
{
    struct ccatacomb
    {
        std::string tribe;
        std::string open; // 1: today
        std::string deck;
        std::string free; // entries left today
        std::string ticket;
        std::string buy_count; // tickets bought today
        std::string last;      // bosses killed in the last run
        std::string best;

        FIELDS(tribe, open, deck, free, ticket, buy_count, last, best)
    };

    std::vector<ccatacomb> catacomb;

    bool IsCatacomb() const { return !catacomb.empty(); }

    FIELDS_OF(recverror, catacomb)
};

struct catacomb_start : sendseq
{
    static constexpr PacketNature nature{.isOfItsDay = true};

    std::string tribe;

    FIELDS_OF(sendseq, tribe)
};
struct recv_catacomb_start : recverror
{
    std::string tribe;

    FIELDS_OF(recverror, tribe)
};

struct catacomb_end : sendseq
{
    std::string tribe;
    std::string deck;
    std::string step; // bosses killed
    std::string current_gold;
    std::string gold; // collected in the run, like return points and heroes
    std::string return_point;
    std::string hero; // a reward string
    std::string nowtime;

    FIELDS_OF(sendseq, tribe, deck, step, current_gold, gold, return_point, hero, nowtime)
};
struct recv_catacomb_end : recvreward
{
    std::string tribe;
    std::string free;
    std::string ticket;

    FIELDS_OF(recvreward, tribe, free, ticket)
};

// Takes the reward of the last run again without fighting.
struct catacomb_sweep : sendseq
{
    static constexpr PacketNature nature{.isOfItsDay = true};

    std::string tribe;
    std::string current_gold;
    std::string nowtime;

    FIELDS_OF(sendseq, tribe, current_gold, nowtime)
};
struct recv_catacomb_sweep : recv_catacomb_end
{
};

struct catacomb_buyticket : sendseq
{
    std::string tribe;

    FIELDS_OF(sendseq, tribe)
};
struct recv_catacomb_buyticket : recverror
{
    std::string tribe;
    std::string ticket;
    std::string buy_count;
    std::string cur_diamond;

    FIELDS_OF(recverror, tribe, ticket, buy_count, cur_diamond)
};
