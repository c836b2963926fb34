// Records that many replies carry: what the player gained, and news from the server.
#pragma once

#include "rules/packets/Packet.h"

// A currency, item or timed right that changed.
struct casset
{
    std::string id;      // 10001 to 10024
    std::string receive; // gained now
    std::string total;   // owned after it

    FIELDS(id, receive, total)
};

// A hero that was granted.
struct chero
{
    std::string hero_id;
    std::string hero_inst_id;         // "0" for a normal card
    std::string receive;              // copies
    std::string cur_special_hero_cnt; // copies owned after it; "0" for a normal card

    FIELDS(hero_id, hero_inst_id, receive, cur_special_hero_cnt)
};

// The base of every reply that pays something.
struct recvreward : recverror
{
    std::vector<casset> asset;
    std::vector<chero> hero;

    bool IsAsset() const { return !asset.empty(); }
    bool IsHero() const { return !hero.empty(); }

    FIELDS_OF(recverror, asset, hero)
};

// Another player obtained a hero.
struct cchero
{
    std::string nickname;
    std::string hero_id;
    std::string get_type; // 0 by a merge, 1 by an upgrade

    FIELDS(nickname, hero_id, get_type)
};

// The account is blocked.
struct cblock
{
    std::string block_type;
    std::string period_type; // 0: without end
    std::string start_time;
    std::string end_time;

    FIELDS(block_type, period_type, start_time, end_time)
};

// An announced maintenance.
struct cinspect
{
    std::string os; // 1 Android, 2 iPhone
    std::string start_time;
    std::string end_time;
    std::string content;

    FIELDS(os, start_time, end_time, content)
};

// A notice that runs over the screen.
struct cnotice
{
    std::string id;
    std::string os;
    std::string repeat_yn;
    std::string repeat_time; // how often a repeating one is shown
    std::string position;
    std::string content;
    std::string start_time;
    std::string end_time;
    std::string update_time; // a later one replaces the notice
    std::string state;       // 1: withdrawn

    FIELDS(id, os, repeat_yn, repeat_time, position, content, start_time, end_time, update_time, state)
};
