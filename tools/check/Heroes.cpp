/*
 * Checks the tables around heroes: units, normal cards, growth, skills, buffs, combo items and
 * profile pictures. CheckHeroes at the end runs it all; each unit goes through CheckHero, which
 * picks the checks by the kind in its id and hands special heroes on. Rules that need several
 * rows, such as sums or unbroken levels, have functions of their own that walk a whole table.
 * Nothing stops at a finding, so one run gathers the complaints of all rows.
 */
#include "tools/check/Content.h"

#include "foundation/ConstClass.h"
#include "rules/heroes/HeroId.h"
#include "tables/RuleTables.h"
#include "tables/heroes/HeroTables.h"
#include "tables/heroes/ItemTables.h"
#include "tables/heroes/SkillTable.h"

#include <cmath>

namespace
{
// Folder and name are joined as they stand, so the folder must bring its own slash. The complaint
// goes to the column prefab_name, while the field is template_name_.
void CheckFigure(Content& content, const hero_tableData& hero, const std::string& folder)
{
    if (!content.HasTemplate(folder + hero.template_name_))
        content.Complain(hero, "prefab_name", "there is no template {0}{1}", folder, hero.template_name_);
}

// The column only says where the complaint belongs; the sprite may differ from the cell, as with
// the underscore added for sprite_name.
void CheckSprite(Content& content, const hero_tableData& hero, const char* column, const char* atlas, const std::string& sprite)
{
    if (!content.HasSprite(atlas, sprite)) content.Complain(hero, column, "there is no picture \"{0}\" in {1}", sprite, atlas);
}

void CheckSpecialHero(Content& content, const hero_tableData& hero)
{
    const eHeroGradeType grade = DataHeroBase::GetIDToGrade(hero.id_);
    // The next grade of a hero is the row with its id plus 1000, so each grade below legendary
    // needs that row. A grade out of range gets the first complaint only.
    if (grade < eHeroGradeType::magic || grade > eHeroGradeType::legendary)
        content.Complain(hero, "id", "special heroes have grades 1 to 5");
    else if (grade < eHeroGradeType::legendary && !content.Table<hero_tableData>().FindTable("id_", hero.id_ + 1000))
        content.Complain(hero, "id", "{0} cannot be raised: there is no row {1}", hero.id_, hero.id_ + 1000);
    if (hero.sprite_flag_ != "dps" && hero.sprite_flag_ != "tank" && hero.sprite_flag_ != "heal")
        content.Complain(hero, "sprite_flag", "\"{0}\" is no role; write dps, tank or heal", hero.sprite_flag_);
    CheckSprite(content, hero, "sprite_reward", "RewardHeroIcon", hero.sprite_reward_);
    CheckSprite(content, hero, "sprite_name", "SpecialHeroIcon", hero.sprite_name_ + "_");
    CheckSprite(content, hero, "sprite_result", "SpecialHeroIcon", hero.sprite_result_);
    // The missing row would be in another table, so the complaint is about that table as a whole
    // and names the hero in its text.
    if (!content.Table<profile_imageData>().FindTable("hero_name_id_", hero.hero_name_id_))
        content.Complain("profile_image", "there is no row with hero_name_id {0}, so players cannot choose the picture of {1}",
            hero.hero_name_id_, hero.sprite_name_);
    CheckFigure(content, hero, ConstClass::HERO_TEMPLATE_PATH);
    if (!content.HasTemplate(ConstClass::HERO_INFO_TEMPLATE_PATH + hero.sprite_info_))
        content.Complain(
            hero, "sprite_info", "there is no template {0}{1}", ConstClass::HERO_INFO_TEMPLATE_PATH, hero.sprite_info_);
}

void CheckHero(Content& content, const hero_tableData& hero)
{
    const int tribe = int(DataHeroBase::GetIDToTribe(hero.id_));
    const eCharacterType kind = DataHeroBase::GetIDToChar(hero.id_);
    const bool needsTribe = kind == eCharacterType::HeroSpecial || kind == eCharacterType::DarkCrack;
    // Tribe 0 is fine for normal cards, monsters and bosses, but not for special heroes and raid
    // bosses. Above 4 is wrong for all.
    if (tribe > 4 || (tribe == 0 && needsTribe)) content.Complain(hero, "id", "{0} names no tribe", hero.id_);
    switch (kind)
    {
    case eCharacterType::HeroNormal:
        CheckSprite(content, hero, "sprite_reward", "RewardHeroIcon", hero.sprite_reward_);
        CheckSprite(content, hero, "sprite_name", "NormalHeroIcon", hero.sprite_name_);
        CheckSprite(content, hero, "sprite_flag", "NormalHeroIcon", hero.sprite_flag_);
        CheckFigure(content, hero, ConstClass::HERO_TEMPLATE_PATH);
        break;
    case eCharacterType::HeroSpecial: CheckSpecialHero(content, hero); break;
    case eCharacterType::Monster: CheckFigure(content, hero, ConstClass::MOB_TEMPLATE_PATH); break;
    case eCharacterType::Boss: CheckFigure(content, hero, ConstClass::BOSS_TEMPLATE_PATH); break;
    case eCharacterType::DarkCrack:
        CheckFigure(content, hero, ConstClass::BOSS_TEMPLATE_PATH);
        // A raid boss needs two templates in the boss folder, NAME and NAME_sub.
        if (!content.HasTemplate(ConstClass::BOSS_TEMPLATE_PATH + hero.template_name_ + "_sub"))
            content.Complain(hero, "prefab_name", "a raid boss has a second template, {0}_sub", hero.template_name_);
        if (hero.atk_range_ < 4)
            content.Complain(
                hero, "atk_range", "heroes stand up to 4 away from a raid boss; {0} does not reach them", hero.atk_range_);
        break;
    // An id of unknown kind still goes through the checks of health, speed and attack below.
    default: content.Complain(hero, "id", "{0} is of no kind; ids start with 1 to 5", hero.id_);
    }
    if (hero.health_ <= 0) content.Complain(hero, "health", "nobody lives with {0}", hero.health_);
    if (hero.movespeed_ <= 0) content.Complain(hero, "movespeed", "the unit never reaches its place with {0}", hero.movespeed_);
    if (hero.atk_type_ < 0 || hero.atk_type_ > 3)
        content.Complain(hero, "atk_type", "{0} is no way to attack; write 1 short, 2 long or 3 bomb", hero.atk_type_);
}

void CheckNormalCards(Content& content)
{
    bool isPlain = false, isShining = false;
    for (const hero_tableData& hero : content.Table<hero_tableData>())
        if (DataHeroBase::GetIDToChar(hero.id_) == eCharacterType::HeroNormal)
        {
            // The last three digits are the card's number: 1000010 is the plain card of level 10,
            // 1000011 a shining one. Levels 1 to 9 have one fixed id each, 1000001 to 1000009.
            isPlain |= hero.id_ % 1000 == 10;
            isShining |= hero.id_ % 1000 > 10;
        }
    for (int level = 1; level < 10; level++)
        if (!content.Table<hero_tableData>().FindTable("id_", 1'000'000 + level))
            content.Complain("hero_table", "there is no normal card of level {0}", level);
    if (!isPlain || !isShining)
        content.Complain("hero_table", "normal cards of level 10 come plain (number 10) and shining (above 10)");
}

void CheckGrowth(Content& content)
{
    const auto& stats = content.Table<hero_stats_tableData>();
    // Row i must hold level i + 1, so the levels have no gap, no repeat and no other order.
    for (int i = 0; i < stats.GetTotal(); i++)
        if (stats.Get(i).level_ != i + 1)
            content.Complain(stats.Get(i), "level", "level {0} stands where level {1} belongs", stats.Get(i).level_, i + 1);
    // Asks for the total first, since an empty table has no row 0.
    if (stats.GetTotal() && stats.Get(0).consume_gold_ != 0)
        content.Complain(stats.Get(0), "consume_gold", "the first level is free; a reset would pay its price back");

    int limit = 0;
    for (const special_upgradeData& grade : content.Table<special_upgradeData>())
    {
        // Limits may stay equal from grade to grade but not fall. Each row is compared with the
        // one just before, even a wrong one: 30, 20, 25 gives one complaint, at 20.
        if (grade.limit_level_ < limit || grade.limit_level_ > stats.GetTotal())
            content.Complain(grade, "limit_level", "{0} is below the grade before or beyond the {1} levels there are",
                grade.limit_level_, stats.GetTotal());
        limit = grade.limit_level_;
    }

    const auto& chances = content.Table<special_chance_tableData>();
    float sums[3] = {};
    for (const special_chance_tableData& row : chances)
        sums[0] += row.chance_01_, sums[1] += row.chance_02_, sums[2] += row.chance_03_;
    for (const float sum : sums)
        if (std::abs(sum - 1) > 0.0005f)
            content.Complain("special_chance_table", "the chances of a column make {0} instead of 1", sum);
    if (chances.GetTotal() != 3) content.Complain("special_chance_table", "three rows are read: magic, rare, unique");
}

void CheckSkills(Content& content)
{
    std::set<int> families;
    // Skills are listed once for all grades of a unit, so the ids are compared with the grade
    // taken out.
    for (const hero_tableData& hero : content.Table<hero_tableData>()) families.insert(DataHeroBase::MakeIDNoGrade(hero.id_));
    for (const hero_skill_tableData& skill : content.Table<hero_skill_tableData>())
    {
        // Text that is no number becomes 0 and falls under the complaint about codes below 100.
        const int code = ReadInt(skill.level_).value_or(0);
        if (!families.contains(skill.id_)) content.Complain(skill, "id", "there is no unit {0}, its grade left out", skill.id_);
        // The code 234 is skill 2, level 3 and number 4; the last digit may be anything. 250 fails
        // by its level 5, and 1234 because 12 is above 4.
        if (code < 100 || code / 100 > 4 || code / 10 % 10 < 1 || code / 10 % 10 > 4)
            content.Complain(
                skill, "level", "\"{0}\" is no skill level; write skill 1 to 4, level 1 to 4 and a number", skill.level_);
        if (DataHeroBase::GetIDToChar(skill.id_) == eCharacterType::HeroSpecial &&
            (skill.skill_name_id_ <= 0 || skill.skill_info_id_ <= 0 || skill.skill_icon_.empty()))
            content.Complain(skill, "skill_name_id", "the detail screen shows a hero's skills with name, account and icon");
        const auto ends = Split(skill.cooling_random_, ',');
        // "none" makes one piece and so skips the second test as well. That test may read the ends
        // without asking, because this one has caught the unreadable ones. It looks at the maximum
        // only: "-3,1" passes with a cooling of 2, though the minimum gives -1.
        if (skill.cooling_random_ != "none" && (ends.size() != 2 || !ReadFloat(ends[0]) || !ReadFloat(ends[1])))
            content.Complain(
                skill, "cooling_random", "\"{0}\" is no range; write none, or minimum,maximum", skill.cooling_random_);
        else if (ends.size() == 2 && *ReadFloat(ends[1]) + skill.coolingvalue_ < 0)
            content.Complain(skill, "cooling_random", "even the longest cooling is negative");
    }
}

void CheckBuffs(Content& content)
{
    std::map<std::string, int> levels;
    std::map<std::string, float> bases;
    for (const buff_tableData& buff : content.Table<buff_tableData>())
    {
        // Counts the rows of each type, whatever its case, so the levels must run 1, 2, 3 in table
        // order; rows of other types may stand between. The count goes on after a mistake: 1, 3, 3
        // draws one complaint.
        if (buff.buff_lv_ != ++levels[ToLower(buff.buff_type_)])
            content.Complain(buff, "buff_lv", "level {0} follows level {1}", buff.buff_lv_, levels[ToLower(buff.buff_type_)] - 1);
        // emplace changes nothing when the type is there already, so this stays the value of the
        // type's first row.
        const auto base = bases.emplace(ToLower(buff.buff_type_), buff.default_value_).first->second;
        if (buff.default_value_ != base)
            content.Complain(buff, "default_value", "what the player has without the buff is {0} at its first level", base);
    }
}
}

void CheckHeroes(Content& content)
{
    for (const hero_tableData& hero : content.Table<hero_tableData>()) CheckHero(content, hero);
    CheckNormalCards(content);
    CheckGrowth(content);
    CheckSkills(content);
    CheckBuffs(content);

    // Both ends of the id range belong to it.
    for (const item_tableData& item : content.Table<item_tableData>())
        if (item.id_ >= ConstClass::ITEM_HUSTONE && item.id_ <= ConstClass::ITEM_NASTONE &&
            !content.HasSprite("CommonComponentUI", item.resourcename_))
            content.Complain(
                item, "resourcename", "the combo banner looks for \"{0}\" in CommonComponentUI too", item.resourcename_);

    const auto& pictures = content.Table<profile_imageData>();
    // Pictures are numbered from 0 by their place in the table, unlike the hero levels, which
    // start at 1.
    for (int i = 0; i < pictures.GetTotal(); i++)
        if (pictures.Get(i).index_ != i)
            content.Complain(pictures.Get(i), "index", "picture {0} stands in place {1}", pictures.Get(i).index_, i);
}
