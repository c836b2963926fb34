// Merging cards to heroes; levels, grades and exchange of special heroes.
#pragma once

#include "rules/packets/Rewards.h"

// Describes the exchanges that create and change heroes. A merge sends the board as it stood, and
// a special merge also names its two cards. Level-up, upgrade and reset each name one hero by its
// instance id, while an exchange names two slots. No request here declares a nature, so the one
// inherited from sendseq applies, with every flag false.
struct hero_mergenormal : sendseq
{
    std::string merge_slot; // the board before the merge
    std::string extra_slot;

    FIELDS_OF(sendseq, merge_slot, extra_slot)
};
struct recv_hero_mergenormal : recverror
{
    std::string hero_id;

    FIELDS_OF(recverror, hero_id)
};

struct hero_mergespecial : sendseq
{
    std::string merge_slot;
    std::string extra_slot;
    std::string merge; // the two cards: "id1,id2"

    FIELDS_OF(sendseq, merge_slot, extra_slot, merge)
};
struct recv_hero_mergespecial : recverror
{
    std::string hero_id;
    std::string hero_inst_id;
    std::string cur_hero_cnt;
    std::string hotdeal; // a product whose short sale this merge opened; "0": none
    std::string hotdeal_start;
    std::vector<casset> asset;

    bool IsAsset() const { return !asset.empty(); }

    FIELDS_OF(recverror, hero_id, hero_inst_id, cur_hero_cnt, hotdeal, hotdeal_start, asset)
};

struct hero_levelup : sendseq
{
    std::string hero_inst_id;
    std::string gold;
    // The level to reach, not the number of levels to add: "12" asks for level 12. The reply tells
    // the level in cur_level.
    std::string level; // wanted
    std::string nowtime;

    FIELDS_OF(sendseq, hero_inst_id, gold, level, nowtime)
};
struct recv_hero_levelup : recverror
{
    std::string hero_inst_id;
    std::string cur_gold;
    std::string cur_level;

    FIELDS_OF(recverror, hero_inst_id, cur_gold, cur_level)
};

struct hero_upgrade : sendseq
{
    std::string hero_inst_id;

    FIELDS_OF(sendseq, hero_inst_id)
};
struct recv_hero_upgrade : recverror
{
    std::string hero_inst_id;
    std::string hero_id;
    std::string cur_hero_cnt;
    std::string cur_stonehu;
    std::string cur_stonefi;
    std::string cur_stonean;
    std::string cur_stonena;

    FIELDS_OF(recverror, hero_inst_id, hero_id, cur_hero_cnt, cur_stonehu, cur_stonefi, cur_stonean, cur_stonena)
};

struct hero_reset : sendseq
{
    std::string hero_inst_id;
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, hero_inst_id, gold, nowtime)
};
struct recv_hero_reset : recverror
{
    std::string hero_inst_id;
    std::string reset_gold; // given back
    std::string cur_gold;
    std::string cur_diamond;
    std::string cur_level;

    FIELDS_OF(recverror, hero_inst_id, reset_gold, cur_gold, cur_diamond, cur_level)
};

struct hero_exchange : sendseq
{
    std::string slot1;
    std::string slot2;

    FIELDS_OF(sendseq, slot1, slot2)
};
struct recv_hero_exchange : recverror
{
    // A hero that was given up, with the copies left of it.
    struct cexchange_hero
    {
        std::string hero_inst_id;
        std::string cur_hero_cnt;

        FIELDS(hero_inst_id, cur_hero_cnt)
    };

    // This field and the next two describe the outcome of the exchange. The entries of
    // exchange_hero reuse the names hero_inst_id and cur_hero_cnt for the heroes given up, so do
    // not mix the two levels.
    std::string hero_id;
    std::string hero_inst_id;
    std::string cur_hero_cnt;
    std::string cur_diamond;
    std::vector<cexchange_hero> exchange_hero;

    // Looks at the heroes given up, not at hero_id; false says only that exchange_hero is empty.
    bool IsHero() const { return !exchange_hero.empty(); }

    FIELDS_OF(recverror, hero_id, hero_inst_id, cur_hero_cnt, cur_diamond, exchange_hero)
};
