// Rewards of the merge board, gifts and the tutorial.
#pragma once

#include "rules/packets/Rewards.h"

// Asked for when the combo's time is up, wherever the player's finger is by then.
struct combo_reward : sendseq
{
    static constexpr PacketNature nature{.isEachSent = true};

    std::string combo; // merges in a row
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, combo, gold, nowtime)
};
struct recv_combo_reward : recverror
{
    std::vector<casset> asset;

    bool IsAsset() const { return !asset.empty(); }

    FIELDS_OF(recverror, asset)
};

struct gift_card : sendseq
{
    std::string gold;
    std::string how; // 1 for diamonds, 2 after an advert, 5 free
    std::string nowtime;

    FIELDS_OF(sendseq, gold, how, nowtime)
};
struct recv_gift_card : recvreward
{
    std::string cur_diamond;

    FIELDS_OF(recvreward, cur_diamond)
};

struct gift_box : sendseq
{
    std::string gold;
    std::string nowtime;

    FIELDS_OF(sendseq, gold, nowtime)
};
struct recv_gift_box : recvreward
{
};

struct game_tutorial : sendseq
{
    std::string tutorial_id;
    std::string gold;
    std::string use_item; // 0: a step ended; else the free item that was taken
    std::string nowtime;

    FIELDS_OF(sendseq, tutorial_id, gold, use_item, nowtime)
};
struct recv_game_tutorial : recvreward
{
};

struct gift_firstjoin : sendseq
{
    std::string gold;

    FIELDS_OF(sendseq, gold)
};
struct recv_gift_firstjoin : recvreward
{
};
