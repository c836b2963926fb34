// What the game tells the server by itself: the state of board and lane every few seconds, clocks, flags, latency.
#pragma once

#include "rules/packets/Rewards.h"

struct game_ping : sendseq
{
    static constexpr PacketNature nature{.isEachSent = true, .isReport = true};

    std::string merge_slot;  // 12 card ids
    std::string extra_slot;  // "id=count,..."
    std::string battle_hero; // 5 card ids
    std::string current_tribe;
    std::string current_stage;
    std::string max_stage;
    std::string gold;
    std::string notice; // the notices that the game holds: "id=update time,..."
    std::string nowtime;
    std::string hero_card;
    std::string monthly_reward; // 1: today's payout was received

    game_ping() { iscancel = true; }
    FIELDS_OF(sendseq, merge_slot, extra_slot, battle_hero, current_tribe, current_stage, max_stage, gold, notice, nowtime,
        hero_card, monthly_reward)
};
struct recv_game_ping : recverror
{
    std::string is_post; // new mail
    std::vector<cnotice> notice;
    std::vector<cchero> hero;
    std::vector<cinspect> inspect;
    std::optional<cblock> block;
    std::string monthly;
    std::string monthly_time;
    std::vector<casset> monthly_reward;

    bool IsNotice() const { return !notice.empty(); }
    bool IsHero() const { return !hero.empty(); }
    bool IsInspect() const { return !inspect.empty(); }
    bool IsBlock() const { return block.has_value(); }
    bool IsMonthlyReward() const { return !monthly_reward.empty(); }

    FIELDS_OF(recverror, is_post, notice, hero, inspect, block, monthly, monthly_time, monthly_reward)
};

struct game_pingtest : game_ping
{
    game_pingtest() { iscrypt = true; }
};
struct recv_game_pingtest : recv_game_ping
{
};

struct check_latency : sendseq
{
    std::string ip;
    std::string time; // milliseconds

    check_latency() { iscancel = true; }
    FIELDS_OF(sendseq, ip, time)
};
struct recv_check_latency : recverror
{
};

// The player's clock: boosts with their seconds granted and used, and the moments at which waits end.
struct SavedClock
{
    std::string automergetime;
    std::string cardchargetime;
    std::string battlespeedtime;
    std::string updateautomergetime;
    std::string updatecardchargetime;
    std::string updatebattlespeedtime;
    std::string returnutctime;
    std::string immediateutctime;
    std::string resetutctime;
    std::string maxnormalcardmergelevel;
    std::string current_count; // card charges
    std::string profileindex;

    FIELDS(automergetime, cardchargetime, battlespeedtime, updateautomergetime, updatecardchargetime, updatebattlespeedtime,
        returnutctime, immediateutctime, resetutctime, maxnormalcardmergelevel, current_count, profileindex)
};

// What the player did for the first time: "1" or "0" each, and three counters of the review question.
struct SavedFlags
{
    std::string isfirstapp;
    std::string isadventure;
    std::string isbuff;
    std::string ismain;
    std::string isreturn;
    std::string isfreecharging;
    std::string isfreebattlespeed;
    std::string isfreeautoplay;
    std::string isherotaming;
    std::string isgethilightnormalcard;
    std::string isinappreviewopen;
    std::string isinappreviewopenday;
    std::string isinappreviewtermscount;
    std::string isfirstjoingiftreceive;
    std::string iscreateaccount;

    FIELDS(isfirstapp, isadventure, isbuff, ismain, isreturn, isfreecharging, isfreebattlespeed, isfreeautoplay, isherotaming,
        isgethilightnormalcard, isinappreviewopen, isinappreviewopenday, isinappreviewtermscount, isfirstjoingiftreceive,
        iscreateaccount)
};

// A request that only saves such a record.
template<class Saved> struct saverequest : sendseq, Saved
{
    static constexpr PacketNature nature{.isReport = true};

    saverequest() { iscancel = true; }
    template<class List> void ListFields(List& list)
    {
        Saved::ListFields(list);
        sendseq::ListFields(list);
    }
};

struct game_savedata : saverequest<SavedClock>
{
};
struct recv_game_savedata : recverror // result 1: the game's clock is ahead, and its new day is still to come
{
};
struct game_savecheck : saverequest<SavedFlags>
{
};
struct recv_game_savecheck : recverror
{
};

// Everything at once, now and then and when the game is left.
struct game_saveall : sendseq
{
    static constexpr PacketNature nature{.isEachSent = true, .isReport = true};

    game_savedata savedata;
    game_savecheck savecheck;
    std::string daily;  // "name=count,..."
    std::string achive; // "name=count,..."
    std::string merge_slot;
    std::string extra_slot;
    std::string battle_hero;
    std::string current_tribe;
    std::string current_stage;
    std::string max_stage;
    std::string gold;
    std::string hero_card;

    FIELDS_OF(sendseq, savedata, savecheck, daily, achive, merge_slot, extra_slot, battle_hero, current_tribe, current_stage,
        max_stage, gold, hero_card)
};
struct recv_game_saveall : recverror
{
};

struct game_reset : sendseq
{
    static constexpr PacketNature nature{.isEachSent = true};
};
struct recv_game_reset : recverror
{
};
