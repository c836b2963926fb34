// A hero's id says what he is: kind x 1,000,000 + tribe x 100,000 + grade x 1,000 + number. Cards, monsters and bosses have
// such ids too. All grades of one special hero are a family; its key is the id without the grade.
#pragma once

#include "base/Enums.h"

#include <cstdint>

enum class eCharacterType
{
    None,
    HeroNormal,
    HeroSpecial,
    Monster,
    Boss,
    DarkCrack
};
ENUM_NAMES(eCharacterType, None, HeroNormal, HeroSpecial, Monster, Boss, DarkCrack)

enum class eTribeType
{
    none,
    human,
    fish,
    animal,
    nature
};
ENUM_NAMES(eTribeType, none, human, fish, animal, nature)

constexpr bool IsTribe(eTribeType tribe) { return tribe >= eTribeType::human && tribe <= eTribeType::nature; }

enum class eHeroGradeType
{
    none,
    magic,
    rare,
    unique,
    epic,
    legendary,
    max
};
ENUM_NAMES(eHeroGradeType, none, magic, rare, unique, epic, legendary, max)

// What is kept of a hero; all else follows from it.
struct DataHeroBase
{
    int64_t UID = 0; // the server's number of this very hero; a monster gets a fresh one
    int32_t ID = 0;
    int32_t Level = 1;

    // These compute no stats.
    void SetHeroBase(int64_t uid, int id, int level) { *this = {uid, id, level}; }
    void SetLevelUpBase(int level) { Level = level; }

    static constexpr eCharacterType GetIDToChar(int id) { return eCharacterType(id / 1'000'000 % 10); }
    static constexpr eTribeType GetIDToTribe(int id) { return eTribeType(id / 100'000 % 10); }
    static constexpr eHeroGradeType GetIDToGrade(int id) { return eHeroGradeType(id / 1'000 % 100); }
    static constexpr int GetIDToNumber(int id) { return id % 1'000; }

    static constexpr int MakeID(eCharacterType echar, eTribeType etribe, eHeroGradeType egrade, int number)
    {
        return int(echar) % 10 * 1'000'000 + int(etribe) % 10 * 100'000 + int(egrade) % 10 * 1'000 + number % 1'000;
    }
    static constexpr int MakeIDNoGrade(int id) { return MakeID(GetIDToChar(id), GetIDToTribe(id), eHeroGradeType::none, id); }
};

// Whether the first of these heroes who is of the family has at least the id's grade.
template<class Ids> bool IsOwnedAtGrade(const Ids& heroids, int id)
{
    for (const int owned : heroids)
        if (DataHeroBase::MakeIDNoGrade(owned) == DataHeroBase::MakeIDNoGrade(id))
            return DataHeroBase::GetIDToGrade(owned) >= DataHeroBase::GetIDToGrade(id);
    return false;
}
