// Heroes that can be tamed.
#pragma once

#include "rules/packets/Rewards.h"

struct hero_taminglist : sendseq
{
    std::string type;

    FIELDS_OF(sendseq, type)
};
struct recv_hero_taminglist : recverror
{
    struct cslot
    {
        std::string no;
        std::string id; // the row of hero_taming_table that the slot offers
        std::string get_yn;
        std::string try_cnt;

        FIELDS(no, id, get_yn, try_cnt)
    };

    std::string renewal_cnt; // used today
    std::vector<cslot> slot;

    FIELDS_OF(recverror, renewal_cnt, slot)
};

struct hero_tamingrenewal : sendseq
{
    std::string type; // 0 free, 2 after an advert

    FIELDS_OF(sendseq, type)
};
struct recv_hero_tamingrenewal : recverror
{
    using cslot = recv_hero_taminglist::cslot;

    std::string renewal_cnt;
    std::string cur_diamond;
    std::vector<cslot> slot;

    FIELDS_OF(recverror, renewal_cnt, cur_diamond, slot)
};

struct hero_taming : sendseq
{
    static constexpr PacketNature nature{.isMoneyAnimated = true, .isOfItsDay = true};

    std::string slot;
    std::string now_yn; // 0 try, 1 buy at once for diamonds

    FIELDS_OF(sendseq, slot, now_yn)
};
// A missed try arrives as a refusal that the game takes for a success.
struct recv_hero_taming : recverror
{
    std::string slot_no;
    std::string try_cnt;
    std::string hero_inst_id;
    std::string hero_id;
    std::string cur_special_hero_cnt;
    std::string cur_vip_point;
    std::string cur_diamond;

    FIELDS_OF(recverror, slot_no, try_cnt, hero_inst_id, hero_id, cur_special_hero_cnt, cur_vip_point, cur_diamond)
};
