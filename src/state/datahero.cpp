/*
 * Turns an ID and a level into the finished stats of a hero or monster, and works out what further
 * growth costs. The ID is split into number, kind, tribe and grade; the table row then gives the
 * base stats, over which level growth, the player's tribe buffs and the album bonuses are laid in
 * that order. The row assigns the base anew, so a change of Level or ID is followed by a full
 * rebuild instead of an adjustment. The gold methods only calculate from one shared price list;
 * spending is left to their callers.
 */
#include "state/datahero.h"

#include "base/text.h"
#include "features/rules/heroalbum.h"
#include "features/rules/quests.h"
#include "foundation/bit.h"
#include "foundation/constclass.h"
#include "foundation/constutil.h"
#include "state/datausermgr.h"
#include "state/rules/datacoefficient.h"
#include "state/rules/dataglobal.h"
#include "state/rules/datamonster.h"
#include "tables/heroes/battletables.h"
#include "tables/heroes/herotables.h"
#include "tables/jsontablemgr.h"

#include <algorithm>
#include <cmath>

std::shared_ptr<DataHero> DataMonster::MakeHero() const
{
    // An empty monster gives null, and each call gives the new hero a UID of its own.
    return IsEmpty() ? nullptr : std::make_shared<DataHero>(ConstUtil::UniqueID(), ID, Level);
}

void DataHero::SetHero(int64_t uid, int id, int level)
{
    UID = uid;
    ID = id;
    Level = level;
    // SetID must come first, since growth, buffs and albums choose by kind, tribe and grade.
    // ResetHero comes last because it copies the finished Health.
    SetID();
    ResetState();
    ResetHero();
}

void DataHero::SetID()
{
    Number = GetIDToNumber(ID);
    eChar = GetIDToChar(ID);
    eTribe = GetIDToTribe(ID);
    eGrade = GetIDToGrade(ID);
}

void DataHero::ResetState()
{
    MakeTable();
    // The album shares are taken of stats that are already grown and buffed, so the table has to
    // come first.
    MakeAlbum();
}

void DataHero::ResetHero()
{
    IsPlayDeath = false;
    // Only this refills the health used in play; a rebuild through ResetState alone leaves
    // PlayHealth as it was.
    PlayHealth = Health;
}

// ---- stats ----

void DataHero::MakeTable()
{
    const hero_tableData* row = JsonTableMgr::Instance().HeroTable().FindTable("id_", ID);
    // Without a row there is no fresh base, and growing the old stats again would compound them.
    if (!row) return;
    TakeRow(*row);
    Grow();
    AddBuffs();
}

void DataHero::TakeRow(const hero_tableData& row)
{
    NameID = row.hero_name_id_;
    DescID = row.hero_description_id_;
    sResourName = ToLower(row.template_name_);
    sSkinName = ToLower(row.skin_name_);
    eAttack = eAttackType(row.atk_type_);
    MoveSpeed = row.movespeed_;
    AttackSpeed = ConstClass::CalcAniSkeletonPerSec(row.atk_speed_);
    HitSpeed = ConstClass::CalcAniSkeletonPerSec(row.hit_speed_);
    BulletSpeed = row.bullet_speed_;
    AttackRange = row.atk_range_;
    Health = row.health_;
    Attack = row.attack_;
    Defense = row.defense_;
    CriticalRating = row.crit_rating_;
    CriticalDamage = row.crit_damage_;
    IgnoreDefense = row.ignore_def_;
    IgnoreAttack = row.ignore_atk_;
    TribalAdvantage = row.tribal_advantage_;
    TribalWeekness = row.tribal_weakness_;
    UpHealth = row.up_hp_;
    UpAttack = row.up_atk_;
    UpDefense = row.up_def_;
    SkillScale = row.skill_size_;
    ImmuneRate = float(row.immune_rate_);
    BossRange = row.boss_range_;
}

void DataHero::Grow()
{
    // A 0 in the table means no factor of its own; used as it is, it would wipe out the growth.
    const auto factor = [](float up) { return up != 0 ? up : 1; };
    JsonTableMgr& tables = JsonTableMgr::Instance();
    // Generic because the monster and boss tables have different row types. A level without a row
    // changes nothing. An Attack of 100 with growth 1.5 and UpAttack 2 becomes 300.
    const auto multiply = [&](const auto* growth) {
        if (!growth) return;
        Attack *= growth->growth_atk_ * factor(UpAttack);
        if (eChar == eCharacterType::DarkCrack) return; // the raid's boss only hits harder
        Health *= growth->growth_hp_ * factor(UpHealth);
        Defense *= growth->growth_def_ * factor(UpDefense);
    };
    switch (eChar)
    {
    case eCharacterType::HeroSpecial:
        // Special heroes add where the others multiply: a Health of 100, with 40 from the grade
        // table and UpHealth 2, becomes 180.
        Health += tables.GetHealthGrade(eGrade, Level) * factor(UpHealth);
        Attack += tables.GetAttackGrade(eGrade, Level) * factor(UpAttack);
        Defense += tables.GetDefenseGrade(eGrade, Level) * factor(UpDefense);
        break;
    case eCharacterType::Monster:
    case eCharacterType::DarkCrack: multiply(tables.MonsterGrowthStatsTable().FindTable("level_", Level)); break;
    case eCharacterType::Boss: multiply(tables.BossGrowthStatsTable().FindTable("level_", Level)); break;
    default: break;
    }
}

// Monsters of a tribe get the player's buffs of that tribe too.
void DataHero::AddBuffs()
{
    struct Buffs { eDataBuff health, attack, defense; };
    // TRIBE() is the index, so the rows must keep the order of the tribes; the empty first row
    // only fills index 0.
    static constexpr Buffs buffs[] = {{},
        {eDataBuff::humanhealth, eDataBuff::humanattack, eDataBuff::humandefense},
        {eDataBuff::fishhealth, eDataBuff::fishattack, eDataBuff::fishdefense},
        {eDataBuff::animalhealth, eDataBuff::animalattack, eDataBuff::animaldefense},
        {eDataBuff::naturehealth, eDataBuff::natureattack, eDataBuff::naturedefense}};
    // Keeps the index inside the table; a hero outside these four tribes gets no buff.
    if (eTribe < eTribeType::human || eTribe > eTribeType::nature) return;
    const auto raise = [](float& stat, eDataBuff edatabuff) {
        const float percent = DataUserMgr::Instance().BuffValue(edatabuff);
        // The value is a percentage: an Attack of 200 with a buff of 15 becomes 230.
        if (percent > 0) stat += stat * percent / 100;
    };
    raise(Health, buffs[TRIBE()].health);
    raise(Attack, buffs[TRIBE()].attack);
    raise(Defense, buffs[TRIBE()].defense);
}

void DataHero::MakeAlbum()
{
    if (eChar != eCharacterType::HeroSpecial) return;
    struct Bonus { eStat estat; float DataHero::* stat; };
    // Each stat is paired with its field through a member pointer, so one loop can raise them all.
    static constexpr Bonus bonuses[] = {{eStat::health, &DataHero::Health}, {eStat::attack, &DataHero::Attack},
        {eStat::defense, &DataHero::Defense}, {eStat::crit_rating, &DataHero::CriticalRating},
        {eStat::crit_damage, &DataHero::CriticalDamage}, {eStat::ignore_def, &DataHero::IgnoreDefense},
        {eStat::ignore_atk, &DataHero::IgnoreAttack}, {eStat::tribal_advantage, &DataHero::TribalAdvantage},
        {eStat::tribal_weakness, &DataHero::TribalWeekness}};

    const OwnedHeroes& owned = DataUserMgr::Instance().SpecialHeroIds();
    for (const auto& [id, album] : DataGlobal::LstHeroAlbum)
    {
        const int last = album->FindClearAlbum(owned);
        for (const Bonus& bonus : bonuses)
        {
            const float share = album->StatSum(bonus.estat, last);
            // The share is a fraction, not a percentage, and is taken of the stat as earlier
            // albums left it: two albums of 0.1 turn 100 into 121.
            if (share > 0) this->*bonus.stat += share * this->*bonus.stat;
        }
    }
}

float DataHero::GetCombatPower() const
{
    const DataCoefficient& weight = DataGlobal::Coefficient;
    // Uses the full Health, not PlayHealth, so damage taken in a fight doesn't lower the power.
    return weight.Health * Health + weight.Attack * Attack + weight.Defense * Defense + weight.CriticalRating * CriticalRating
        + weight.CriticalDamage * CriticalDamage + weight.IgnoreDefense * IgnoreDefense + weight.IgnoreAttack * IgnoreAttack
        + weight.TribalAdvantage * TribalAdvantage + weight.TribalWeekness * TribalWeekness;
}

// The limits are applied in double, which holds both int bounds exactly, and before the cast,
// which is undefined outside them. By default halves round to the even number: 2.5 shows as 2 and
// 3.5 as 4.
int DataHero::GetCombatPowerShow() const { return int(std::clamp(std::nearbyint(double(GetCombatPower())), -2147483648.0, 2147483647.0)); }

int64_t DataHero::GetSortValue() const
{
    // The upper bound is the largest float below 2^31; the next one up would no longer fit in
    // int32_t.
    const float power = std::clamp(GetCombatPower(), 0.0f, 2'147'483'520.0f);
    // The second number holds the grade from bit 16 up and the tribe, reversed, below it. Grade 3
    // and tribe 2 give 3 << 16 | 3, or 196611, so a higher grade outweighs any tribe and a lower
    // tribe number counts more.
    return BIT::BD_INTTOLONG(int32_t(power), GRADE() << 16 | (5 - TRIBE()));
}

// ---- growth ----

void DataHero::SetLevelUp(int level)
{
    // Takes the level to reach, not the number of levels to add. Neither the limit nor the gold is
    // checked here.
    Level = level;
    ResetState();
    DataGlobal::MaxQuestAchievement(eAchievement::level_s_hero, level);
    DataUserMgr::Instance().SortSpecialCard();
}

void DataHero::InitLevel()
{
    Level = 1;
    ResetState();
    DataUserMgr::Instance().SortSpecialCard();
}

void DataHero::ChangeID(int id)
{
    ID = id;
    SetID();
    ResetState();
    DataGlobal::AddQuestAchievement(eAchievement::upgrade_s_hero, 1);
    // SetID has already run, so this looks at the grade of the new ID.
    if (eGrade == eHeroGradeType::legendary) DataGlobal::AddQuestAchievement(eAchievement::legendary_s_hero, 1);
    DataUserMgr::Instance().SortSpecialCard();
}

// Only the grade part of the ID changes; the level is kept and no copies or stones are taken here.
void DataHero::SetGradeUp(eHeroGradeType egrade) { ChangeID(MakeID(eChar, eTribe, egrade, Number)); }

bool DataHero::IsUpgrade(int copies) const
{
    int stones = 0, needed = 0;
    // Both amounts are filled by SpecialUpgrade, so they are compared only once it has succeeded.
    return JsonTableMgr::Instance().SpecialUpgrade(ID, stones, needed) && copies >= needed && DataUserMgr::Instance().TribeStone(eTribe) >= stones;
}

int DataHero::LimitLevel() const
{
    // The general maximum stands unless the table call replaces it.
    int limit = ConstClass::HERO_LEVEL_MAX;
    JsonTableMgr::Instance().SpecialLevelUp(ID, limit);
    return limit;
}

namespace
{
// From this level to the next.
int64_t StepGold(int level)
{
    const auto& gold = DataGlobal::LstLevelUpConsumeGold;
    // Levels outside the list cost 0, so callers have to set their own upper bound.
    return level >= 0 && level < int(gold.size()) ? gold[size_t(level)] : 0;
}
}

bool DataHero::IsLevelUp() const { return Level < LimitLevel() && DataUserMgr::Instance().Gold() >= SpecialNextLevelGold(); }
int64_t DataHero::SpecialNextLevelGold() const { return eChar == eCharacterType::HeroSpecial ? StepGold(Level) : 0; }

int DataHero::EnableSpecialLevel(int64_t& levelupgold) const
{
    if (eChar != eCharacterType::HeroSpecial) return 0;
    levelupgold = 0;
    // The end of the price list is a limit too; past it each step would cost 0 and the loop would
    // count levels as free.
    const int last = std::min(LimitLevel(), int(DataGlobal::LstLevelUpConsumeGold.size()));
    int level = Level;
    // At level 3 with 250 gold and steps of 100, 120 and 150, the sum goes to 100 and 220, and 370
    // would be too much: the result is 2 levels for 220.
    for (; level < last && levelupgold + StepGold(level) <= DataUserMgr::Instance().Gold(); level++) levelupgold += StepGold(level);
    return level - Level;
}

int64_t DataHero::SpecialAddLevelGold(int levelup) const
{
    // 0 stands for "not possible": the wrong kind, no levels asked for, past the limit or, below,
    // too little gold.
    if (eChar != eCharacterType::HeroSpecial || levelup < 1 || levelup > LimitLevel() - Level) return 0;
    int64_t gold = 0;
    for (int level = Level; level < Level + levelup; level++) gold += StepGold(level);
    return gold <= DataUserMgr::Instance().Gold() ? gold : 0;
}

int64_t DataHero::TotalSpecialLevelGold() const
{
    int64_t gold = 0;
    // Adds the steps already behind the hero: at level 3, entries 0, 1 and 2. Other kinds never
    // enter the loop and give 0.
    for (int level = 0; eChar == eCharacterType::HeroSpecial && level < Level; level++) gold += StepGold(level);
    return gold;
}
