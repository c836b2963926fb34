// Why the server refuses something. Each name has a row in error_code with the code that travels and the message shown; the
// game also mends what it had wrong, by these names.
#pragma once

#include <algorithm>
#include <string_view>

// Turns a mistyped error name into a build error. The array holds the accepted names, and
// ErrorName looks the literal it is given up in it during compilation, which leaves only a view of
// the text for run time. A new name has to be added to the array before an ErrorName can be made
// from it. The order is not alphabetical throughout: account_lost stands after session_invalid, so
// a lookup has to scan the array and cannot halve it.
inline constexpr std::string_view errorNames[] = {"attendance_reward_already", "attendance_reward_wrongday", "buff_levelup_lock",
    "buff_levelup_maxlevel", "buff_levelup_returnpoint", "catacomb_buyticket_limitpurchase", "catacomb_buyticket_redis",
    "catacomb_buyticket_ticket", "catacomb_end_nostart", "catacomb_end_noticket", "catacomb_end_redis", "catacomb_end_timeover",
    "catacomb_end_verifyfail", "catacomb_list_unlock", "catacomb_start_noopen", "catacomb_start_noticket", "catacomb_start_redis",
    "catacomb_sweep_nodata", "catacomb_sweep_noticket", "catacomb_sweep_redis", "combo_reward_noreward",
    "combo_reward_verifyfail", "explore_dispatch_alreday", "explore_dispatch_conditionhero", "explore_dispatch_diff",
    "explore_dispatch_findid", "explore_dispatch_noid", "explore_dispatch_redis", "explore_reward_findreward",
    "explore_reward_noend", "explore_reward_notend", "game_efficiency_timeover", "game_loadall_attendanceloaddayfail",
    "game_loadall_tamingrenewalcntfail", "game_loadall_verifyplaydatafail", "game_offreward_no", "game_ping_time",
    "game_ping_verifynormalhero", "game_ping_verifystage", "game_saveall_guest", "game_saveall_sql",
    "game_start_verifyplaydatafail", "gift_box_cooltime", "gift_card_cooltime", "gift_firstjoin_already", "hero_exchange_nohero",
    "hero_exchange_nomaterial", "hero_exchange_notsamegrade", "hero_levelup_maxlevel", "hero_levelup_ownhero",
    "hero_levelup_samelevel", "hero_reset_level_1", "hero_reset_nohero", "hero_taming_already", "hero_taming_fail",
    "hero_taming_lockslot", "hero_taming_overcount", "hero_taminglist_time", "hero_tamingrenewal_count", "hero_upgrade_herocount",
    "hero_upgrade_max", "hero_upgrade_nohero", "hero_upgrade_nostone", "hero_upgrade_notribe", "insufficientdia",
    "member_accountcheck_snsfail", "member_accountlinkage_braskfail", "member_accountlinkage_snsfail",
    "member_accountoverwrite_braskfail", "member_accountoverwrite_snsfail", "member_brasklogin_braskfail", "member_brasklogin_db",
    "member_brasklogin_gsn", "member_brasklogin_snsfail", "member_changenick_filter_word", "member_leave_already",
    "member_leave_braskfail", "post_read_already", "post_read_expire", "post_read_no", "quest_achivereward_already1",
    "quest_achivereward_already2", "quest_achivereward_no", "quest_dailyreward_already", "quest_dailyreward_no", "quest_save_no1",
    "quest_save_no2", "server_failure", "session_invalid", "account_lost", "shop_battlepassreward_already",
    "shop_battlepassreward_battlepoint", "shop_battlepassreward_notseason", "shop_battlepassreward_season",
    "shop_buycash_hotdeal_unique", "shop_buycash_limit", "shop_buycash_receipt", "shop_buycashcheck_hotdeal_unique",
    "shop_buyitem_limit", "shop_info_wrongproduct", "shop_retrypurchase_receipt", "shop_vipreward_already",
    "shop_vipreward_notcondition", "stage_bossclear_paramstage", "stage_bossclear_stagetable", "stage_stagereturn_cooltime",
    "stage_stagerush_cooltime", "worldboss_comment_filter_word", "worldboss_end_damageinvalid", "worldboss_rewardget_no",
    "worldboss_rewardinfo_redis", "wronggold"};

// One of them: another name does not compile.
struct ErrorName
{
    // Not explicit, so a function that takes an ErrorName can be called with a plain literal such
    // as "hero_reset_nohero". Being consteval, it needs an argument known at compile time; a name
    // read at run time cannot become an ErrorName this way.
    consteval ErrorName(const char* name) : text(name)
    {
        // Compares whole texts, case included. "hero_upgrade_max" is found, so the throw is not
        // reached; "hero_upgrade_maxlevel" runs to the end, and a throw reached during constant
        // evaluation stops the build.
        if (std::find(std::begin(errorNames), std::end(errorNames), text) == std::end(errorNames)) throw "no such error";
    }

    // Points at the characters of the literal passed in, not at the array's entry, so compare it
    // by content and not by address.
    std::string_view text;
};
