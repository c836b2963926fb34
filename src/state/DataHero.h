// One character as the game reckons with him: a card, an owned hero, a monster or a boss. Everything follows from his id and
// level, the tables, the player's buffs and, for special heroes, his albums; it is built anew whenever one of them changes.
#pragma once

#include "collections/KeyPairOfList.h"
#include "rules/heroes/HeroId.h"
#include "tables/heroes/SkillTypes.h"

#include <cstdint>
#include <string>

struct hero_tableData;

class DataHero : public DataHeroBase
{
public:
    int32_t NameID = 0;
    int32_t DescID = 0;
    std::string sResourName = "hero_1"; // his figure on the field
    std::string sSkinName = "default";
    eCharacterType eChar = eCharacterType::None;
    eTribeType eTribe = eTribeType::none;
    eHeroGradeType eGrade = eHeroGradeType::none;
    eAttackType eAttack = eAttackType::Short;
    int32_t Number = 0;
    float MoveSpeed = 1.5f;
    float AttackSpeed = 1; // seconds
    float HitSpeed = 0.2f;
    float BulletSpeed = 4;
    float AttackRange = 2;
    float Health = 0;
    float PlayHealth = 0; // what is left of it in the fight
    float Attack = 0;
    float Defense = 0;
    float CriticalRating = 0;
    float CriticalDamage = 0;
    float IgnoreDefense = 0;
    float IgnoreAttack = 0;
    float TribalAdvantage = 0;
    float TribalWeekness = 0;
    float UpHealth = 0; // factors on what a level adds
    float UpAttack = 0;
    float UpDefense = 0;
    float SkillScale = 1;
    float ImmuneRate = 0; // at 100 nothing can hold him
    float BossRange = 0;
    bool IsPlayDeath = false; // fell in this fight

    DataHero() = default;
    DataHero(int64_t uid, int id, int level) { SetHero(uid, id, level); }
    explicit DataHero(const DataHeroBase& base) : DataHero(base.UID, base.ID, base.Level) {}

    void SetHero(int64_t uid, int id, int level);
    void SetID(int64_t uid, int id, int level) { SetHero(uid, id, level); }
    void SetID();      // what the id says
    void ResetState(); // the stats anew
    void ResetHero();  // ready for a new fight
    void MakeTable();
    void MakeAlbum();

    // Growth. The quests count it, and the player's heroes are sorted again.
    void SetLevelUp(int level);
    void InitLevel();
    void ChangeID(int id);
    void SetGradeUp(eHeroGradeType egrade);

    int CHAR() const { return int(eChar); }
    int TRIBE() const { return int(eTribe); }
    int GRADE() const { return int(eGrade); }
    int IDNOGRADE() const { return MakeIDNoGrade(ID); }
    bool IsOwnHero() const { return eChar == eCharacterType::HeroNormal || eChar == eCharacterType::HeroSpecial; }
    bool IsBoss() const { return eChar == eCharacterType::Boss || eChar == eCharacterType::DarkCrack; }
    bool IsAlive() const { return PlayHealth > 0; }

    float GetCombatPower() const;
    int GetCombatPowerShow() const;
    int64_t GetSortValue() const; // the highest comes first: by power, grade and tribe

    // What the player can afford. Levels cost gold for special heroes only: all amounts are 0 for others.
    bool IsUpgrade(int copies) const;
    bool IsLevelUp() const;
    int64_t SpecialNextLevelGold() const;
    int EnableSpecialLevel(int64_t& levelupgold) const;             // how many levels, and their price
    int64_t SpecialAddLevelGold(int levelup) const;                 // 0 when it is too much, or too high
    int64_t TotalSpecialLevelGold() const;                          // spent so far
    KeyPairOfList<int, int64_t> InitializeSpecialHeroLevel() const; // the same as a reward, for a reset without the server

private:
    void TakeRow(const hero_tableData& row);
    void Grow();
    void AddBuffs();
    int LimitLevel() const;
};
