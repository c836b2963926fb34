// Which skills a hero has at its level. Battle makes a skill object of each row found here; the detail screen shows the first.
#pragma once

#include "collections/CompositeKey.h"
#include "collections/KeyPairOfList.h"
#include "tables/heroes/SkillTypes.h"

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct DataHeroBase;
struct hero_skill_tableData;
template<class Row> class TableLoader;

// One level of one skill, ready for use. Times are seconds. The battle's skills derive from it.
class UnitBaseSkillTableData
{
public:
    static constexpr int RESERVED = 8;

    int32_t mSkillHeroLevel = 0;
    int32_t mSkillLevel = 0;
    int32_t mSkillNumber = 0;
    eSkillActiveType meSkillActiveType = eSkillActiveType::none;
    eSkillType meSkillType = eSkillType::Skill1;
    int32_t mSkillNameID = 0;
    int32_t mSkillInfoID = 0;
    std::string mSkillIcon;
    eArouseObjectType meArouseObjectType = eArouseObjectType::none;
    eSkillEffectType meSkillEffectType = eSkillEffectType::none;
    eSkillActType meSkillActType = eSkillActType::none;
    eArouseCoolingTimeType meArouseCoolingTimeType = eArouseCoolingTimeType::none;
    float mSkillCoolingValue = 1;
    float mSkillCoolingRandMin = 0;
    float mSkillCoolingRandMax = 0;
    eArouseTargetType meArouseTargetType = eArouseTargetType::none;
    eAttackType meSkillAttackType = eAttackType::None;
    float mSkillAttackRange = 0;
    float mSkillMovePerSec = 2; // of the caster
    eNonTarget meSkillNonTarget = eNonTarget::off;
    int32_t mSkillTargetCnt = 0;
    eArouseEffectRangeType meArouseEffectRangeType = eArouseEffectRangeType::none;
    float mSkillEffectRange = 5;
    int32_t mSkillEffectMaxCnt = 1;
    float mSkillArouseTime = 1; // from the start of the action to its effect
    float mSkillSceneTime = 1;
    float mSkillAttackDelay = 0;
    int32_t mSkillEffectCnt = 1;
    int32_t mSkillTimes = 0;
    float mSkillValueTime = 1;
    float mSkillEndTime = 2;
    std::string msBuff1; // effect of the buffs it gives
    std::string msBuff2; // effect of the hold it puts on a target
    eBackWardType meBackWardType = eBackWardType::none;
    float mSkillMovePos = 2; // how far a hit pushes; 0: not at all
    float mSkillMovePosPass = 2;
    std::vector<CompositeKey123<float, eArouseValueType, float>> mLstEffectTimeValue; // time, kind, value

    virtual ~UnitBaseSkillTableData() = default;
    virtual void SetUnitBaseSkillTableData(const UnitBaseSkillTableData& data) { *this = data; }

    // The free parameters, 0 to 7: a text that says what the number means, and the number, whose sign is told apart.
    bool IsSkillSReserved(int index, std::string_view find) const; // whether the text contains it: "attack" is in "attack_per"
    std::vector<std::string> SplitSkillSReserved(int index) const;
    std::string SplitEndSkillSReserved(int index) const; // what stands behind the last ","
    float SkillReserved(int index) const;
    int SkillReservedInt(int index) const { return int(SkillReserved(index)); }
    bool IsSkillReservedSign(int index) const; // above 0

    void SetSkillCoolingRand(std::string_view range);         // "none" or "2,5"
    static eAttackType MakeAttackType(std::string_view text); // "long", or else near
    float MakeSkillCoolingRand() const; // drawn anew each time, never so low that the whole cooling is negative

    UnitBaseSkillTableData() = default;
    UnitBaseSkillTableData(const UnitBaseSkillTableData&) = default;
    UnitBaseSkillTableData& operator=(const UnitBaseSkillTableData&) = default;
    explicit UnitBaseSkillTableData(const hero_skill_tableData& row);

protected:
    std::array<std::string, RESERVED> mSkillSReserved;
    std::array<float, RESERVED> mSkillReserved{};
};

// The skills of one hero: for each slot its levels, the highest first.
class UnitBaseSkillTableDatas
{
public:
    static constexpr int SKILLCNT = 4;
    using Levels = KeyPairOfList<int, UnitBaseSkillTableData>;

    const Levels* GetUnitBaseSkillTableData(eSkillType eskilltype) const; // null for a slot that isn't there
    std::map<eSkillType, const UnitBaseSkillTableData*> FindDicUnitBaseSkillTableData(int herolevel) const;
    std::vector<const UnitBaseSkillTableData*> FindLstUnitBaseSkillTableData(int herolevel) const;

private:
    friend class UnitBaseSkillTableDatasManager;
    std::array<Levels, SKILLCNT> mDicsUnitBaseSkillTableData;
};

class UnitBaseSkillTableDatasManager
{
public:
    static const UnitBaseSkillTableDatasManager& Instance(); // of the game's skill table, read when first asked for
    static void Forget();                                    // with the tables
    explicit UnitBaseSkillTableDatasManager(const TableLoader<hero_skill_tableData>& table);

    // The best level of each skill that the hero has reached, by slot. All grades of a hero share their skills.
    std::map<eSkillType, const UnitBaseSkillTableData*> FindDicUnitBaseSkillTableData(const DataHeroBase& hero) const;
    std::vector<const UnitBaseSkillTableData*> FindLstUnitBaseSkillTableData(const DataHeroBase& hero) const;
    const UnitBaseSkillTableDatas* GetUnitBaseSkillTableData(const DataHeroBase& hero) const; // null: the hero has no skills
    const UnitBaseSkillTableDatas::Levels* GetUnitBaseSkillTableData(const DataHeroBase& hero, eSkillType eskilltype) const;

    static bool LevelToSkill(std::string_view level, eSkillType& eskilltype, int& skilllevel, int& skillnumber); // false for 0
    // Adds steps from three lists with "," between their parts. A shorter list repeats its last; a step of nothing is left out.
    static void MakeSkillEffectTimeValue(decltype(UnitBaseSkillTableData::mLstEffectTimeValue)& steps, std::string_view times,
        std::string_view types, std::string_view values);

private:
    std::map<int, UnitBaseSkillTableDatas> mArrUnitBaseSkillTableDatas; // by hero without grade
};
