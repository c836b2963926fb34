// One mail. It brings rewards, or a product of the shop.
#pragma once

#include "rules/TableReward.h"
#include "rules/packets/Mail.h"

#include <cstdint>
#include <string>

enum class ePost
{
    none,
    confirm,
    max
}; // confirm: received

struct Post
{
    int32_t Seq = 0;
    ::ePost ePost = ::ePost::none;
    int32_t ItemType = 0; // 1: a product of the shop
    int32_t ProductID = 0;
    std::string Title;
    std::string Contents;
    std::string Reward;
    RewardList LstItem;
    RewardList LstHero;
    int32_t Elapsed_Time = 0;
    double Expire_Time = 0; // seconds left; a float of some days is too coarse to take a frame off
    bool IsReward = false;  // received

    void SetPost(const recv_post_list::cpost& entry);
    bool IsClaimable() const { return !IsReward && Expire_Time > 0; }
    bool IsRewards() const { return !LstItem.empty() || !LstHero.empty(); }
    void Update(float deltatime);
};
