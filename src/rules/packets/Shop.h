// Products for diamonds and for money, the premium pass and the VIP levels. `category_id` always holds a product's id.
#pragma once

#include "rules/packets/Rewards.h"

// Sent with no member of its own: it relies on sendseq for its fields and on `nature` for how it
// is handled.
struct shop_info : sendseq
{
    // Members of PacketNature that are not named here keep their defaults. The named ones have to
    // stand in the order in which PacketNature declares them, or this does not compile.
    static constexpr PacketNature nature{.needsNoConnection = true, .keepsTimes = true};
};
struct recv_shop_info : recverror
{
    struct cproduct
    {
        std::string category_id;
        std::string buy_cnt;
        std::string start_time;

        FIELDS(category_id, buy_cnt, start_time)
    };
    // Shared with recv_shop_vip through its alias, so a changed member alters both replies.
    struct cvip
    {
        std::string grade;
        std::string status; // 1: taken

        FIELDS(grade, status)
    };
    // One step of the pass with two separate flags, since the free and the paid reward of a step
    // are taken one by one. recv_shop_battlepass uses the same type.
    struct cbattlepass
    {
        std::string id;
        std::string free; // 1: taken
        std::string pass; // 1: taken

        FIELDS(id, free, pass)
    };

    std::string start_date; // of the pass season
    std::string end_date;
    std::string active; // 1: the pass is owned
    std::vector<cproduct> product;
    std::vector<cvip> vip;
    std::vector<cbattlepass> battlepass;

    bool IsProduct() const { return !product.empty(); }
    bool IsVip() const { return !vip.empty(); }
    bool IsBattlePass() const { return !battlepass.empty(); }

    // The base comes first, then the members of this reply. A member that is declared but left out
    // here is unknown to whatever walks the list.
    FIELDS_OF(recverror, start_date, end_date, active, product, vip, battlepass)
};

struct shop_buyitem : sendseq
{
    std::string id;
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, id, gold, nowtime)
};
// Derives from recvreward, so what was bought arrives in `asset` and `hero`, and only the counters
// of the product are added here.
struct recv_shop_buyitem : recvreward
{
    std::string category_id;
    std::string buy_cnt;
    std::string cur_diamond;

    FIELDS_OF(recvreward, category_id, buy_cnt, cur_diamond)
};

struct shop_buycashcheck : sendseq
{
    std::string id;

    FIELDS_OF(sendseq, id)
};
// Built on recverror and not on recvreward: the check can refuse or report the count, but it has
// no place for a payment.
struct recv_shop_buycashcheck : recverror
{
    std::string category_id;
    std::string buy_cnt;

    FIELDS_OF(recverror, category_id, buy_cnt)
};

struct shop_buycash : sendseq
{
    std::string id;
    std::string gold;
    std::string payload;
    std::string purchase_token;
    std::string nowtime;
    std::string os;
    std::string payid;
    std::string uuid;

    FIELDS_OF(sendseq, id, gold, payload, purchase_token, nowtime, os, payid, uuid)
};
// One reply for different kinds of products: the pass has its dates and `active`, the monthly
// product its two fields, and goods come through recvreward. Look at `category_id` before reading
// `buy_cnt`, whose meaning depends on it.
struct recv_shop_buycash : recvreward
{
    std::string category_id;
    std::string start_date;
    std::string end_date;
    std::string active;
    std::string buy_cnt; // of the premium pass: the battle points
    std::string monthly;
    std::string monthly_time;

    FIELDS_OF(recvreward, category_id, start_date, end_date, active, buy_cnt, monthly, monthly_time)
};

// A purchase that was left open.
struct shop_retrypurchase : shop_buycash
{
};
// Inherits the whole reply of shop_buycash, so a field added there appears here too and both can
// be handled by the same code.
struct recv_shop_retrypurchase : recv_shop_buycash
{
};

struct shop_battlepass : sendseq
{
};
struct recv_shop_battlepass : recverror
{
    using cbattlepass = recv_shop_info::cbattlepass;

    std::string start_date;
    std::string end_date;
    std::string active;
    // The same points that recv_shop_buycash carries in `buy_cnt` after the pass was bought.
    std::string cur_battlepoint;
    std::vector<cbattlepass> battlepass;

    bool IsBattlePass() const { return !battlepass.empty(); }

    FIELDS_OF(recverror, start_date, end_date, active, cur_battlepoint, battlepass)
};

struct shop_battlepassreward : sendseq
{
    static constexpr PacketNature nature{.isOfItsDay = true};

    std::string id;
    std::string gold;
    // Chooses which flag of cbattlepass is meant: 0 goes with `free`, 1 with `pass`.
    std::string type; // 0 free, 1 paid
    std::string nowtime;

    FIELDS_OF(sendseq, id, gold, type, nowtime)
};
// Repeats `id` and `type`, so the step and its flag can be found from the reply alone.
struct recv_shop_battlepassreward : recvreward
{
    std::string id;
    std::string cur_battlepoint;
    std::string type;

    FIELDS_OF(recvreward, id, cur_battlepoint, type)
};

struct shop_vip : sendseq
{
};
struct recv_shop_vip : recverror
{
    using cvip = recv_shop_info::cvip;

    std::vector<cvip> vip;

    bool IsVip() const { return !vip.empty(); }

    FIELDS_OF(recverror, vip)
};

struct shop_vipreward : sendseq
{
    std::string vip_grade;
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, vip_grade, gold, nowtime)
};
struct recv_shop_vipreward : recvreward
{
    std::string vip_grade;
    // A total and not a gain; gains are in the lists of recvreward.
    std::string cur_vip_point;

    FIELDS_OF(recvreward, vip_grade, cur_vip_point)
};
