// What the lane earned while the game was closed: a step of the table, or what the server reckoned for this player.
#pragma once

#include "rules/TableReward.h"

#include <memory>

struct offline_time_rewardData;

struct OfflineTimeReward
{
    int32_t Time = 0; // seconds away; of a step: from how many on it counts
    int32_t CurTime = 0;
    std::string Reward;
    int32_t Dia = 0; // the price of taking it doubled
    int32_t StartStage = 0;
    int32_t EndStage = 0;
    int32_t RepeatStage = 0; // how often the last stage was fought again
    RewardList LstItem;
    RewardList LstHero;

    static int LongestHours(int viplevel); // for so long it grows

    // For so many seconds away: the last step that they reach, with its VIP shares. Null below the first one.
    static std::shared_ptr<OfflineTimeReward> Make(int seconds, int viplevel, int maxstage);

    void SetOfflineTimeReward(int time, int startstage, int endstage, int repeatstage);
    void SetReward(
        int64_t gold, int64_t hustone, int64_t fistone, int64_t anstone, int64_t nastone, std::string_view hero, int dia);
    void SetOfflineTimeReward(const offline_time_rewardData& row);
};
