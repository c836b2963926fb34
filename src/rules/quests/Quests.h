// Daily quests and achievements: what they ask and pay, and how far the player is. An achievement has several levels, which
// are claimed one after the other.
#pragma once

#include "base/Fields.h"
#include "rules/Find.h"
#include "rules/TableReward.h"

#include <cstdint>
#include <string>
#include <string_view>

enum class eDaily
{
    none,
    gethero,
    mergehero,
    stageclear,
    returnstage,
    dailyboss,
    giftbox,
    herotaming,
    boost,
    combo,
    arena,
    max
};
ENUM_NAMES(eDaily, none, gethero, mergehero, stageclear, returnstage, dailyboss, giftbox, herotaming, boost, combo, arena, max)

enum class eAchievement
{
    none,
    acquire_c_hero,
    merge_c_hero,
    stage_hu_clear,
    stage_fi_clear,
    stage_an_clear,
    stage_na_clear, // best stages
    acquire_s_hero,
    level_s_hero,
    upgrade_s_hero,
    return_cnt,
    daily_boss,
    victory_arena,
    legendary_s_hero,
    level_player,
    hero_exchange,
    change_nickname,
    link_account,
    max,
};
ENUM_NAMES(eAchievement, none, acquire_c_hero, merge_c_hero, stage_hu_clear, stage_fi_clear, stage_an_clear, stage_na_clear,
    acquire_s_hero, level_s_hero, upgrade_s_hero, return_cnt, daily_boss, victory_arena, legendary_s_hero, level_player,
    hero_exchange, change_nickname, link_account, max)

// What both kinds ask and pay.
struct Quest
{
    int32_t NameId = 0;
    int32_t Count = 0; // the goal
    RewardList LstItem;
    RewardList LstHero;

    void SetReward(std::string_view reward) { TableReward::MakeReward(reward, LstItem, LstHero); }
    auto MakeItem() const { return TableReward::MakeItem(LstItem); }
    auto MakeCard() const { return TableReward::MakeCard(LstHero); }
    auto MakeCardCreate() const { return TableReward::MakeCardCreate(LstHero); }
};

struct QuestDaily : Quest
{
    ::eDaily eDaily = ::eDaily::none;
    void SetName(std::string_view name);
};

struct QuestAchievement : Quest // one level
{
    ::eAchievement eAchievement = ::eAchievement::none;
    void SetName(std::string_view name);
};

struct QuestDailyCnt
{
    ::eDaily eDaily = ::eDaily::none;
    int32_t CurCount = 0; // never above the goal
    bool IsReward = false;

    void Clear() { *this = {eDaily}; }
    std::string MakeString() const; // "gethero=3"

    FIELDS(eDaily, CurCount, IsReward)
};

struct QuestAchievementCnt
{
    ::eAchievement eAchievement = ::eAchievement::none;
    int32_t CurCount = 0;    // never starts again
    int32_t RewardCount = 0; // place of the level that comes next
    bool IsReward = false;   // all levels are claimed

    void Clear() { *this = {eAchievement}; }
    std::string MakeString() const;

    FIELDS(eAchievement, CurCount, RewardCount, IsReward)
};
