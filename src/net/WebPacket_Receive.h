// The replies that a screen reads after its request is over: each is there from a good answer until the screen has shown it
// and drops it. An empty one has nothing to show or to grant; what it brought belongs to the player already.
#pragma once

#include "base/Each.h"
#include "rules/TableReward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <utility>

struct OfflineTimeReward;

// The lists that were fetched since the login.
struct WebPacketReceived
{
    bool IsExplore = false;
    bool IsCatacomb = false;
    bool IsDarkCrack = false;
    bool IsBattlePass = false;
    bool IsQuest = false;
    bool IsShop = false;
    bool IsProfile = false;
    bool IsStageRanking = false;
    bool IsCatacombDeck = false; // the decks of the last runs, too; later lists bring older decks than the game has
    bool IsDarkCrackDeck = false;

    void Clear() { *this = {}; }
    void DayReset();

    // True: the list is there, or the player has not unlocked it yet.
    bool ISEXPLORE() const;
    bool ISCATACOMB() const;
    bool ISDARKCRACK() const;
    bool ISBATTLEPASS() const { return IsBattlePass; }
    bool ISQUEST() const { return IsQuest; }
    bool ISSHOP() const { return IsShop; }
    bool ISPROFILE() const { return IsProfile; }
    bool ISSTAGERANKING() const { return IsStageRanking; }
};

#define KEPT_REPLIES                                                                                                             \
    game_reset, game_ping, game_offreward, hero_mergenormal, hero_mergespecial, hero_levelup, hero_upgrade, hero_exchange,       \
        hero_taming, attendance_reward, quest_dailyreward, quest_achivereward, hero_reset, post_read, post_readall,              \
        shop_buyitem, shop_buycash, shop_battlepassreward, shop_vipreward, explore_reward, catacomb_end, catacomb_sweep,         \
        worldboss_start, worldboss_end, worldboss_rewardget, combo_reward, stage_stagereturn, stage_stagerush, gift_card,        \
        game_tutorial, gift_firstjoin
#define DECLARE_REPLY(packet) struct recv_##packet;
EACH(DECLARE_REPLY, KEPT_REPLIES)

struct WebPacket_Receive
{
#define KEPT_REPLY(packet)                                                                                                       \
    inline static std::shared_ptr<recv_##packet> mrecv_##packet;                                                                 \
    static auto& Slot(const recv_##packet&) { return mrecv_##packet; }
    EACH(KEPT_REPLY, KEPT_REPLIES)

    inline static std::shared_ptr<OfflineTimeReward> mOfflineTimeReward; // waits to be offered
    inline static WebPacketReceived mWebPacketReceived;
    inline static bool mIsReceiveHeroTaming = false; // the offers to tame are there
    static bool IsReceiveHeroTaming();

    // Called when the reward popup has shown the reply: drops it.
    static void SetOffReward(); // also plans the phone's reminder of the next reward for the time away
    static void SetAttendanceReward() { mrecv_attendance_reward = nullptr; }
    static void SetQuestDailyReward() { mrecv_quest_dailyreward = nullptr; }
    static void SetQuestAchievementReward() { mrecv_quest_achivereward = nullptr; }
    static RewardList HeroReset(); // the gold that was given back for a hero's levels
    static void SetHeroReset() { mrecv_hero_reset = nullptr; }
    static void SetPostRead() { mrecv_post_read = nullptr; }
    static void SetPostReadAll() { mrecv_post_readall = nullptr; }
    static void SetShopBuyItem() { mrecv_shop_buyitem = nullptr; }
    static void SetShopBuyCash() { mrecv_shop_buycash = nullptr; }
    static void SetShopBattlePassReward() { mrecv_shop_battlepassreward = nullptr; }
    static void SetShopVipReward() { mrecv_shop_vipreward = nullptr; }
    static void SetExploreReward() { mrecv_explore_reward = nullptr; }
    static void SetCatacombEnd() { mrecv_catacomb_end = nullptr; }
    static void SetCatacombSweep() { mrecv_catacomb_sweep = nullptr; }
    static void SetDarkCrackEnd() { mrecv_worldboss_end = nullptr; }
    static void SetDarkCrackRewardGet() { mrecv_worldboss_rewardget = nullptr; }
    static void SetComboReward() { mrecv_combo_reward = nullptr; }
    static void SetGiftCard() { mrecv_gift_card = nullptr; }
    static bool SetTutorialReward() { return std::exchange(mrecv_game_tutorial, nullptr) != nullptr; } // whether there was one
    static bool SetFirstJoinGift() { return std::exchange(mrecv_gift_firstjoin, nullptr) != nullptr; }

    // What a call-back was told.
    static int Result(std::string_view result);
    static bool IsResult(std::string_view result, std::string_view errorname); // it was refused for this

    static void PrevReset(); // a new day is near: lists of the old one no longer count
    static void ClearRecv();
    static void ClearBattleScene(); // before another login: all that the game holds of the player
};
