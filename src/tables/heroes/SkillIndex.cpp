/*
 * Turns the rows of the hero skill table into an index by hero, skill slot and skill level, and
 * picks from it what a hero may use. Instance builds the manager on its first call and Forget
 * drops it. The constructor splits a row's level code, files the row under its slot and sorts each
 * slot from the highest level down. Queries strip the grade from the hero's ID and take the first
 * row in a slot that the hero's level opens. The pointers they return lead into the index and end
 * with it.
 */
#include "tables/heroes/SkillIndex.h"

#include "base/Log.h"
#include "foundation/ConstClass.h"
#include "foundation/ConstUtil.h"
#include "foundation/GUtil.h"
#include "rules/heroes/HeroId.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/SkillTable.h"

#include <cmath>
#include <optional>

namespace
{
std::optional<UnitBaseSkillTableDatasManager> gameSkills;

struct LevelCode // "213": skill 2, level 1, number 3
{
    int type, level, number;
    // Digits above the hundreds are dropped, so 1213 reads like 213. A short code has zeros in
    // front: 13 is type 0, level 1, number 3.
    explicit LevelCode(int code) : type(code / 100 % 10), level(code / 10 % 10), number(code % 10) {}
};

// Enum{} is the enumerator with value 0, which is none or off in the enums read here.
template<class Enum> void Read(Enum& value, const std::string& word) { value = ConstUtil::ToEnum(word, Enum{}); }
}

// mSkillEffectCnt, mSkillValueTime and mLstEffectTimeValue have no column here and keep their
// defaults.
UnitBaseSkillTableData::UnitBaseSkillTableData(const hero_skill_tableData& row)
{
    const LevelCode code(GUtil::StringToInt(row.level_));
    mSkillHeroLevel = row.herolevel_;
    mSkillLevel = code.level;
    mSkillNumber = code.number;
    // The cast checks nothing; the manager lets only types 1 to 4 come this far.
    meSkillType = eSkillType(code.type);
    Read(meSkillEffectType, row.effecttype_);
    Read(meSkillActiveType, row.skill_type_);
    mSkillNameID = row.skill_name_id_;
    mSkillInfoID = row.skill_info_id_;
    mSkillIcon = row.skill_icon_;
    Read(meSkillActType, row.acttype_);
    Read(meArouseObjectType, row.objecttype_);
    Read(meArouseCoolingTimeType, row.coolingtype_);
    mSkillCoolingValue = row.coolingvalue_;
    SetSkillCoolingRand(row.cooling_random_);
    Read(meArouseTargetType, row.targettype_);
    Read(meSkillNonTarget, row.nontarget_);
    meSkillAttackType = MakeAttackType(row.atk_type_);
    mSkillAttackRange = row.atk_range_;
    mSkillMovePerSec = row.movepersec_;
    mSkillTargetCnt = row.targetcnt_;
    Read(meArouseEffectRangeType, row.effectrangetype_);
    mSkillEffectRange = row.effectrange_;
    mSkillEffectMaxCnt = row.effectmaxcnt_;
    // The table counts these four times in animation frames, the members in seconds.
    mSkillArouseTime = ConstClass::CalcAniSkeletonPerSec(row.arousetime_);
    mSkillAttackDelay = ConstClass::CalcAniSkeletonPerSec(row.delaytime_);
    mSkillSceneTime = ConstClass::CalcAniSkeletonPerSec(row.sceneend_);
    mSkillEndTime = ConstClass::CalcAniSkeletonPerSec(row.endtime_);
    mSkillTimes = row.times_;
    msBuff1 = row.buff_1_;
    msBuff2 = row.buff_2_;
    mSkillMovePos = row.movepos_;
    mSkillMovePosPass = row.g_movepos_;
    Read(meBackWardType, row.g_movepos_type_);
    const std::string* const texts[] = {&row.sreserved_1_, &row.sreserved_2_, &row.sreserved_3_, &row.sreserved_4_,
        &row.sreserved_5_, &row.sreserved_6_, &row.sreserved_7_, &row.sreserved_8_};
    // Lower case is made once here; IsSkillSReserved relies on it and lowers only the word it
    // looks for.
    for (int i = 0; i < RESERVED; i++) mSkillSReserved[i] = ToLower(*texts[i]);
    mSkillReserved = {row.reserved_1_, row.reserved_2_, row.reserved_3_, row.reserved_4_, row.reserved_5_, row.reserved_6_,
        row.reserved_7_, row.reserved_8_};
}

eAttackType UnitBaseSkillTableData::MakeAttackType(std::string_view text)
{
    return EqualsIgnoringCase(text, "long") ? eAttackType::Long : eAttackType::Short;
}

bool UnitBaseSkillTableData::IsSkillSReserved(int index, std::string_view find) const
{
    // Without the test for an empty text, an empty find would count as found in it.
    if (index < 0 || index >= RESERVED || mSkillSReserved[index].empty()) return false;
    return mSkillSReserved[index].find(ToLower(find)) != std::string::npos;
}

std::vector<std::string> UnitBaseSkillTableData::SplitSkillSReserved(int index) const
{
    if (index < 0 || index >= RESERVED) return {};
    const std::vector<std::string_view> parts = Split(mSkillSReserved[index], ',');
    // The parts are views into the member; the strings made of them are copies that may outlive
    // it.
    return {parts.begin(), parts.end()};
}

std::string UnitBaseSkillTableData::SplitEndSkillSReserved(int index) const
{
    if (index < 0 || index >= RESERVED) return {};
    // Without a comma rfind gives npos, and npos + 1 wraps to 0, so the whole text is returned.
    // "a,b" gives "b", and "a," gives an empty text.
    return mSkillSReserved[index].substr(mSkillSReserved[index].rfind(',') + 1);
}

float UnitBaseSkillTableData::SkillReserved(int index) const
{
    // The sign is dropped, so -30 gives 30; IsSkillReservedSign tells the two apart.
    return index < 0 || index >= RESERVED ? 0 : std::abs(mSkillReserved[index]);
}

bool UnitBaseSkillTableData::IsSkillReservedSign(int index) const
{
    // A stored 0 gives false, but an index outside 0 to 7 gives true.
    return index < 0 || index >= RESERVED || mSkillReserved[index] > 0;
}

void UnitBaseSkillTableData::SetSkillCoolingRand(std::string_view range)
{
    const std::vector<std::string_view> ends = Split(range, ',');
    // Anything but two parts, such as "none", sets both ends to 0, which MakeSkillCoolingRand
    // takes as no random share.
    const bool isRange = ends.size() == 2;
    mSkillCoolingRandMin = isRange ? GUtil::StringToFloat(ends[0]) : 0;
    mSkillCoolingRandMax = isRange ? GUtil::StringToFloat(ends[1]) : 0;
}

float UnitBaseSkillTableData::MakeSkillCoolingRand() const
{
    if (mSkillCoolingRandMin == 0 && mSkillCoolingRandMax == 0) return 0;
    const float least = -mSkillCoolingValue; // the whole cooling is then 0
    if (mSkillCoolingRandMax < least)
    {
        LogWarning("hero_skill_table: skill text {0}, level {1}: even the longest cooling is negative; it counts as 0",
            mSkillNameID, mSkillLevel);
        return least;
    }
    // Raising the lower end keeps cooling plus draw at 0 or more: with a cooling of 3 and a range
    // of -5 to 2, the draw is from -3 to 2 and the whole from 0 to 5.
    return GUtil::Rand(std::max(mSkillCoolingRandMin, least), mSkillCoolingRandMax);
}

const UnitBaseSkillTableDatas::Levels* UnitBaseSkillTableDatas::GetUnitBaseSkillTableData(eSkillType eskilltype) const
{
    // Skill1 has the value 1 and stands in slot 0, so None becomes -1 and Max becomes 4, and both
    // give null. A slot without rows gives an empty list instead.
    const int slot = int(eskilltype) - 1;
    return slot < 0 || slot >= SKILLCNT ? nullptr : &mDicsUnitBaseSkillTableData[slot];
}

std::map<eSkillType, const UnitBaseSkillTableData*> UnitBaseSkillTableDatas::FindDicUnitBaseSkillTableData(int herolevel) const
{
    std::map<eSkillType, const UnitBaseSkillTableData*> found;
    // Levels stand highest first, so the first row the hero has reached is the best one, and the
    // break keeps it. If levels 3, 2 and 1 open at 60, 30 and 1, a hero of level 40 gets level 2.
    // A slot with nothing reached is missing from the map.
    for (int slot = 0; slot < SKILLCNT; slot++)
        for (const auto& [level, skill] : mDicsUnitBaseSkillTableData[slot])
            if (skill.mSkillHeroLevel <= herolevel && found.emplace(eSkillType(slot + 1), &skill).second) break;
    return found;
}

std::vector<const UnitBaseSkillTableData*> UnitBaseSkillTableDatas::FindLstUnitBaseSkillTableData(int herolevel) const
{
    std::vector<const UnitBaseSkillTableData*> found;
    // The map runs in the order of eSkillType, so the list is in slot order, with one row a skill
    // at most.
    for (const auto& [type, skill] : FindDicUnitBaseSkillTableData(herolevel)) found.push_back(skill);
    return found;
}

const UnitBaseSkillTableDatasManager& UnitBaseSkillTableDatasManager::Instance()
{
    if (!gameSkills) gameSkills.emplace(JsonTableMgr::Instance().HeroSkillTable());
    return *gameSkills;
}

// References from Instance and row pointers taken from it must not be used after this; the next
// Instance builds a new index.
void UnitBaseSkillTableDatasManager::Forget() { gameSkills.reset(); }

UnitBaseSkillTableDatasManager::UnitBaseSkillTableDatasManager(const hero_skill_tableLoader& table)
{
    for (const hero_skill_tableData& row : table)
    {
        const int number = GUtil::StringToInt(row.level_);
        if (number == 0) continue;
        const LevelCode code(number);
        // The entry is made before the checks below, so a hero whose rows all fail them is still
        // found, with empty slots.
        UnitBaseSkillTableDatas& hero = mArrUnitBaseSkillTableDatas[row.id_];
        if (code.level < 1 || code.level > 4) continue;
        if (code.type < 1 || code.type > UnitBaseSkillTableDatas::SKILLCNT)
        {
            LogWarning(
                "hero_skill_table: hero {0}, level {1}: heroes have skills 1 to 4; the row is ignored", row.id_, row.level_);
            continue;
        }
        // The last digit is not part of the key: 213 and 214 both go to slot 1 under key 1.
        hero.mDicsUnitBaseSkillTableData[code.type - 1].TryAdd(code.level, UnitBaseSkillTableData(row));
    }
    // Sorting waits until the rows are in; FindDicUnitBaseSkillTableData depends on this order.
    // The keys are 1 to 4, so the subtraction can't overflow.
    for (auto& [id, hero] : mArrUnitBaseSkillTableDatas)
        for (auto& levels : hero.mDicsUnitBaseSkillTableData)
            levels.SortCompare([](const auto& a, const auto& b) { return b.key - a.key; });
}

const UnitBaseSkillTableDatas* UnitBaseSkillTableDatasManager::GetUnitBaseSkillTableData(const DataHeroBase& hero) const
{
    const auto found = mArrUnitBaseSkillTableDatas.find(DataHeroBase::MakeIDNoGrade(hero.ID));
    return found == mArrUnitBaseSkillTableDatas.end() ? nullptr : &found->second;
}

std::map<eSkillType, const UnitBaseSkillTableData*> UnitBaseSkillTableDatasManager::FindDicUnitBaseSkillTableData(
    const DataHeroBase& hero) const
{
    const UnitBaseSkillTableDatas* skills = GetUnitBaseSkillTableData(hero);
    return skills ? skills->FindDicUnitBaseSkillTableData(hero.Level) : std::map<eSkillType, const UnitBaseSkillTableData*>{};
}

std::vector<const UnitBaseSkillTableData*> UnitBaseSkillTableDatasManager::FindLstUnitBaseSkillTableData(
    const DataHeroBase& hero) const
{
    const UnitBaseSkillTableDatas* skills = GetUnitBaseSkillTableData(hero);
    return skills ? skills->FindLstUnitBaseSkillTableData(hero.Level) : std::vector<const UnitBaseSkillTableData*>{};
}

const UnitBaseSkillTableDatas::Levels* UnitBaseSkillTableDatasManager::GetUnitBaseSkillTableData(
    const DataHeroBase& hero, eSkillType eskilltype) const
{
    const UnitBaseSkillTableDatas* skills = GetUnitBaseSkillTableData(hero);
    return skills ? skills->GetUnitBaseSkillTableData(eskilltype) : nullptr;
}

bool UnitBaseSkillTableDatasManager::LevelToSkill(
    std::string_view level, eSkillType& eskilltype, int& skilllevel, int& skillnumber)
{
    const int number = GUtil::StringToInt(level);
    // The outputs are written even when the result is false, then as None, 0 and 0. The digits are
    // not held to 1 to 4 as in the constructor.
    const LevelCode code(number);
    eskilltype = eSkillType(code.type);
    skilllevel = code.level;
    skillnumber = code.number;
    return number != 0;
}

void UnitBaseSkillTableDatasManager::MakeSkillEffectTimeValue(decltype(UnitBaseSkillTableData::mLstEffectTimeValue)& steps,
    std::string_view times, std::string_view types, std::string_view values)
{
    const std::vector<std::string_view> lists[] = {Split(times, ','), Split(types, ','), Split(values, ',')};
    for (size_t i = 0; i < std::max({lists[0].size(), lists[1].size(), lists[2].size()}); i++)
    {
        // Times "0,1,2", types "plus" and values "10,20" give the steps (0, plus, 10), (1, plus,
        // 20) and (2, plus, 20).
        const auto part = [&](int list) { return lists[list][std::min(i, lists[list].size() - 1)]; };
        const float time = GUtil::StringToFloat(part(0)), value = GUtil::StringToFloat(part(2));
        const eArouseValueType type = ConstUtil::ToEnum(std::string(part(1)), eArouseValueType::none);
        if (time != 0 || type != eArouseValueType::none || value != 0) steps.emplace_back(time, type, value);
    }
}
