// The mailbox.
#pragma once

#include "foundation/GUtil.h"
#include "rules/packets/Rewards.h"

struct post_list : sendseq
{
    std::string type; // 0 the first page, 1 the page after seq
    std::string seq;

    FIELDS_OF(sendseq, type, seq)
};
// The result "1" means: more mail follows.
struct recv_post_list : recverror
{
    struct cpost
    {
        std::string seq;
        std::string state; // 0: not yet claimed
        std::string title;
        std::string contents;
        std::string item_type; // 1: a product of the shop
        std::string item;      // a reward string
        std::string category_id;
        std::string elapsed_time; // seconds since it was sent
        std::string expire_time;  // seconds left

        FIELDS(seq, state, title, contents, item_type, item, category_id, elapsed_time, expire_time)
    };

    std::vector<cpost> post;

    bool IsPost() const { return !post.empty(); }
    bool IsNextPost() const { return GUtil::StringToInt(result) == 1; } // another page follows

    FIELDS_OF(recverror, post)
};

struct post_read : sendseq
{
    std::string seq;
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, seq, gold, nowtime)
};
struct recv_post_read : recvreward
{
    std::string seq;
    std::string start_date;
    std::string end_date;
    std::string active;
    std::string cur_battlepoint;
    std::string monthly;

    FIELDS_OF(recvreward, seq, start_date, end_date, active, cur_battlepoint, monthly)
};

struct post_readall : sendseq
{
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, gold, nowtime)
};
struct recv_post_readall : recvreward
{
    std::string battle_point;
    std::string start_date;
    std::string end_date;
    std::string active;
    std::string cur_battlepoint;
    std::string monthly;

    FIELDS_OF(recvreward, battle_point, start_date, end_date, active, cur_battlepoint, monthly)
};

struct post_delall : sendseq
{
};
struct recv_post_delall : recverror
{
};
