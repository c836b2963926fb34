/*
 * Draws special heroes by grade from the tables. Merged rolls a grade by the chances for the
 * number of shining cards, or takes unique when it is the player's first, and OneBornAt then picks
 * one of the heroes born at that grade.
 */
#include "rules/heroes/HeroDraw.h"

#include "base/Random.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/HeroTables.h"

#include <algorithm>

float HeroDraw::Chance(eHeroGradeType grade, int shining)
{
    static constexpr float special_chance_tableData::*chances[] = {
        &special_chance_tableData::chance_01_, &special_chance_tableData::chance_02_, &special_chance_tableData::chance_03_};
    const special_chance_tableLoader& rows = JsonTableMgr::Instance().SpecialChanceTable();
    return int(grade) < 1 || int(grade) > rows.GetTotal() ? 0 : rows.Get(int(grade) - 1).*chances[std::clamp(shining, 0, 2)];
}

std::vector<int> HeroDraw::BornAt(eHeroGradeType grade)
{
    JsonTableMgr& tables = JsonTableMgr::Instance();
    std::vector<int> heroes;
    for (const hero_tableData& row : tables.HeroTable())
    {
        const bool isSpecial = DataHeroBase::GetIDToChar(row.id_) == eCharacterType::HeroSpecial;
        // A family can have an id for each of several grades; the second test keeps only the one
        // it is born with.
        if (isSpecial && DataHeroBase::GetIDToGrade(row.id_) == grade && tables.BirthGrade(row.id_) == grade)
            heroes.push_back(row.id_);
    }
    return heroes;
}

int HeroDraw::Merged(Random& dice, int shining, bool isFirst)
{
    if (isFirst) return OneBornAt(dice, eHeroGradeType::unique);
    std::vector<int> weights;
    for (const auto grade : {eHeroGradeType::magic, eHeroGradeType::rare, eHeroGradeType::unique})
        weights.push_back(int(Chance(grade, shining) * 1000));
    // The place drawn is one below the grade, as 0 stands for magic, which is 1. The list above
    // therefore has to keep the enum's order.
    return OneBornAt(dice, eHeroGradeType(dice.ByWeight(weights) + 1));
}

int HeroDraw::OneBornAt(Random& dice, eHeroGradeType grade, std::initializer_list<int> given)
{
    std::vector<int> heroes = BornAt(grade);
    // Compares without the grade: 2101005 and 2103005 both become 2100005, so neither can come
    // back for the other.
    for (const int id : given)
        std::erase_if(heroes, [id](int hero) { return DataHeroBase::MakeIDNoGrade(hero) == DataHeroBase::MakeIDNoGrade(id); });
    return heroes.empty() ? 0 : heroes[size_t(dice.Below(int(heroes.size())))];
}
