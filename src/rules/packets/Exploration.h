// Sending heroes out to explore.
#pragma once

#include "rules/packets/Rewards.h"

// Carries explorations from offer to reward: explore_list asks for them, explore_dispatch sends
// heroes to one or more, and explore_reward claims what has finished. The reply to a reward reuses
// the list's entry type, and the reply to a dispatch extends the request's entry, so a change to
// either entry reaches two packets. Ids and seconds are texts throughout.
struct explore_list : sendseq
{
    static constexpr PacketNature nature{.needsNoConnection = true};
};
struct recv_explore_list : recverror
{
    struct cexplore
    {
        std::string explore_id;
        std::string status; // 0 offered, 1 under way, 2 finished, 3 claimed
        std::string remain_sec;
        std::string hero; // instance ids: "17,21"

        FIELDS(explore_id, status, remain_sec, hero)
    };

    std::vector<cexplore> explore;

    bool IsExplore() const { return !explore.empty(); }

    FIELDS_OF(recverror, explore)
};

struct explore_dispatch : sendseq
{
    static constexpr PacketNature nature{.isOfItsDay = true};

    struct cdispatch
    {
        std::string explore_id;
        std::string hero_inst_id1; // empty slots are empty texts
        std::string hero_inst_id2;
        std::string hero_inst_id3;

        FIELDS(explore_id, hero_inst_id1, hero_inst_id2, hero_inst_id3)
    };

    std::vector<cdispatch> dispatch;

    FIELDS_OF(sendseq, dispatch)
};
struct recv_explore_dispatch : recverror
{
    // Shares its short name with the request's entry, which is also its base; that is why
    // FIELDS_OF names explore_dispatch::cdispatch here and not recverror.
    struct cdispatch : explore_dispatch::cdispatch
    {
        std::string remain_sec;

        FIELDS_OF(explore_dispatch::cdispatch, remain_sec)
    };

    std::vector<cdispatch> dispatch;

    bool IsDispatch() const { return !dispatch.empty(); }

    FIELDS_OF(recverror, dispatch)
};

struct explore_reward : sendseq
{
    std::string explore_id; // 0: every finished one
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, explore_id, gold, nowtime)
};
struct recv_explore_reward : recvreward
{
    using cexplore = recv_explore_list::cexplore;

    std::string explore_id; // "3,7"
    std::vector<cexplore> explore;

    bool IsExplore() const { return !explore.empty(); }

    FIELDS_OF(recvreward, explore_id, explore)
};
