// The game's single numbers: the rows of base_table become the fields of DataGlobal::Base.
#include "tables/JsonTableMgr.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "tables/RuleTables.h"

#include <algorithm>
#include <variant>

namespace
{
using Target = std::variant<std::monostate, float DataBase::*, int32_t DataBase::*, eTribeType DataBase::*>;

// Ties one row of base_table to the fields that its three numbers fill. A target left empty holds
// monostate, and that column is then ignored.
struct Rule
{
    // Must equal the row's name_ exactly, as the rows are looked up by it.
    const char* name;
    Target value1, value2 = {}, consume = {};
    // Scales value1 and value2 but not consume, for rows that keep fractions as whole numbers. It
    // must not be 0.
    float divisor = 1;
};

// The order within a rule is name, value1, value2, consume, divisor. A column that is skipped
// before a later one needs its own {}, as in return_cooltime, which has a consume but no value2.
// The type of each field decides how Set converts the number.
const Rule rules[] = {
    {"return_cooltime", &DataBase::return_cooltime, {}, &DataBase::return_cooltime_dia},
    {"immediate_cooltime", &DataBase::immediate_cooltime, &DataBase::immediate_freetime, &DataBase::immediate_cooltime_dia},
    {"immediate_stage_cnt", &DataBase::immediate_stage_cnt},
    {"auto_play", &DataBase::auto_play, &DataBase::auto_play_max, &DataBase::auto_play_dia},
    {"auto_play_ad", &DataBase::auto_play_ad},
    {"battle_speed", &DataBase::battle_speed, &DataBase::battle_speed_max, &DataBase::battle_speed_dia},
    {"battle_speed_ad", &DataBase::battle_speed_ad},
    {"charge_speed", &DataBase::charge_speed, &DataBase::charge_speed_max, &DataBase::charge_speed_dia},
    {"charge_speed_ad", &DataBase::charge_speed_ad},
    {"charge_base_speed", &DataBase::charge_base_speed},
    {"no_touch_time", &DataBase::no_touch_time},
    {"charge_max_cnt", &DataBase::charge_max_cnt},
    {"event_present_box", &DataBase::event_present_box, &DataBase::event_present_box_close, &DataBase::event_present_box_dia},
    {"event_present_card", &DataBase::event_present_card, &DataBase::event_present_card_icon_close,
        &DataBase::event_present_card_dia},
    {"normal_speed", &DataBase::normal_speed_merge, &DataBase::normal_speed_charge},
    {"auto_speed", &DataBase::auto_speed_merge, &DataBase::auto_speed_charge},
    {"hero_taming_search", &DataBase::hero_taming_searchcount, {}, &DataBase::hero_taming_searchdia},
    {"battle_hero_size", &DataBase::battle_hero_size_min, &DataBase::battle_hero_size_max, {}, 100},
    {"hero_exchange", {}, {}, &DataBase::hero_exchange_dia},
    {"hero_reset", {}, {}, &DataBase::hero_reset_dia},
    {"hero_taming_stage", &DataBase::hero_taming_stage},
    {"auto_play_stage", &DataBase::auto_play_stage},
    {"battle_speed_stage", &DataBase::battle_speed_stage},
    {"charge_speed_stage", &DataBase::charge_speed_stage},
    {"buff_stage", &DataBase::buff_stage},
    {"return_stage", &DataBase::return_stage},
    {"immediate_stage", &DataBase::immediate_stage},
    {"exploration_stage", &DataBase::exploration_stage},
    {"darkcrack_stage", &DataBase::darkcrack_stage},
    {"catacomb_stage", &DataBase::catacomb_stage},
    {"arena_stage", &DataBase::arena_stage},
    {"combo_time", &DataBase::combo_time},
    {"shining_rate_basis", &DataBase::shining_rate_basis, &DataBase::shining_rate_basis_rest},
    {"battle_camera", &DataBase::battle_camera, &DataBase::battle_camera_zoom, {}, 10},
    {"normal_equip_guide_stage", &DataBase::normal_equip_guide_stage_start, &DataBase::normal_equip_guide_stage_end},
    {"equip_guide_cooltime", &DataBase::equip_guide_cooltime_normal, &DataBase::equip_guide_cooltime_special},
    {"equip_guide_slot", &DataBase::equip_guide_slot_normal, &DataBase::equip_guide_slot_special},
    {"darkcrack_range", &DataBase::darkcrackrange_short, &DataBase::darkcrackrange_long},
    {"open_fi_stage", &DataBase::open_fi_stage, &DataBase::open_fi_stage_condition},
    {"open_an_stage", &DataBase::open_an_stage, &DataBase::open_an_stage_condition},
    {"open_na_stage", &DataBase::open_na_stage, &DataBase::open_na_stage_condition},
    {"notice_display_time", &DataBase::notice_display_time},
    {"notice_delay_time", &DataBase::notice_delay_time},
    {"fever_combo_count", &DataBase::fever_combo_count},
    {"fever_time", &DataBase::fever_time},
    {"review_open", &DataBase::review_open},
    {"change_nickname", &DataBase::change_nickname},
};

// A target holds one alternative at a time, so at most one of the three tests below succeeds. An
// empty target passes them all by and writes nothing.
void Set(const Target& target, float value)
{
    // Converting a float beyond the range of int32_t is undefined, so it is limited first. That is
    // done in double, because a float cannot hold 2147483647 exactly. So 2.9 becomes 2, and
    // 3000000000 becomes 2147483647.
    const int32_t whole = int32_t(std::clamp(double(value), -2147483648.0, 2147483647.0)); // cut towards 0
    // get_if gives a pointer to the stored member pointer, so one star fetches the member pointer
    // and the other, with the dot, applies it to Base.
    if (const auto field = std::get_if<float DataBase::*>(&target)) DataGlobal::Base.** field = value;
    if (const auto field = std::get_if<int32_t DataBase::*>(&target)) DataGlobal::Base.** field = whole;
    // The number is cast to the tribe as it is, without a test that such a tribe exists.
    if (const auto field = std::get_if<eTribeType DataBase::*>(&target)) DataGlobal::Base.** field = eTribeType(whole);
}
}

// Lists the names in the order of the rules, whether or not the table has such rows. The views
// point at string literals and so stay valid for the whole run.
std::vector<std::string_view> AskedRules()
{
    std::vector<std::string_view> names;
    for (const Rule& rule : rules) names.emplace_back(rule.name);
    return names;
}

// A rule that the table leaves out keeps its value.
void JsonTableMgr::InitBase()
{
    for (const Rule& rule : rules)
    {
        const base_tableData* row = BaseTable().FindTable("name_", rule.name);
        // Skipping the rule here, before any Set, is what keeps the earlier values of all its
        // fields.
        if (!row) continue;
        // With a divisor of 100, a value of 150 is stored as 1.5. Most rules have the divisor 1
        // and keep the number as it is.
        Set(rule.value1, row->value1_ / rule.divisor);
        Set(rule.value2, row->value2_ / rule.divisor);
        // The price is taken undivided even where the rule has a divisor.
        Set(rule.consume, row->consume_);
    }
    // The rewards of the present box and the present card are text to be taken apart into lists,
    // which a Target cannot describe. Their rows are therefore looked up once more, after the loop
    // has set their numbers.
    if (const base_tableData* box = BaseTable().FindTable("name_", "event_present_box"))
        TableReward::MakeRewardItem(box->reward_, DataGlobal::Base.lstboxitem);
    // The card's reward is read as heroes, the box's above as items, so the two calls are not
    // interchangeable.
    if (const base_tableData* card = BaseTable().FindTable("name_", "event_present_card"))
        TableReward::MakeRewardHero(card->reward_, DataGlobal::Base.lstcardhero);
}
