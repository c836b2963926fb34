/*
 * Computes the stats of a hero or monster from its ID and level. SetHero splits the ID into its
 * parts, then ResetState builds the stats in layers: the table row, growth by level, the player's
 * tribe buffs and, for special heroes, the album bonuses. Each layer works on the result of the
 * one before, so their order changes the numbers. Combat power and the sort value are worked out
 * from the finished stats when asked for.
 */
#include "state/DataHero.h"

#include "base/Text.h"
#include "foundation/Bit.h"
#include "foundation/ConstClass.h"
#include "foundation/ConstUtil.h"
#include "rules/DataGlobal.h"
#include "rules/battle/DataMonster.h"
#include "rules/heroes/HeroAlbum.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/BattleTables.h"
#include "tables/heroes/HeroTables.h"

#include <algorithm>
#include <cmath>

// Each call makes a new hero with a unique ID of its own; an empty slot gives null.
std::shared_ptr<DataHero> DataMonster::MakeHero() const
{
    return IsEmpty() ? nullptr : std::make_shared<DataHero>(ConstUtil::UniqueID(), ID, Level);
}

void DataHero::SetHero(int64_t uid, int id, int level)
{
    UID = uid;
    ID = id;
    Level = level;
    SetID();
    // ResetHero has to come after this, because it fills the play health from the Health computed
    // here.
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
    // TakeRow writes the plain row values again, so growth and buffs do not pile up when a hero is
    // reset.
    MakeTable();
    MakeAlbum();
}

void DataHero::ResetHero()
{
    IsPlayDeath = false;
    PlayHealth = Health;
}

// ---- stats ----

void DataHero::MakeTable()
{
    const hero_tableData* row = JsonTableMgr::Instance().HeroTable().FindTable("id_", ID);
    // Without a row the stats keep the values they had.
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
    // A factor of 0 in the table means that none is given. It counts as 1, since it would
    // otherwise wipe out the growth.
    const auto factor = [](float up) { return up != 0 ? up : 1; };
    JsonTableMgr& tables = JsonTableMgr::Instance();
    const auto multiply = [&](const auto* growth) {
        if (!growth) return;
        // Monsters grow by multiplying: an attack of 100 with a growth of 1.5 and a factor of 2
        // becomes 300. A level without a growth row leaves the row values.
        Attack *= growth->growth_atk_ * factor(UpAttack);
        if (eChar == eCharacterType::DarkCrack) return; // the raid's boss only hits harder
        Health *= growth->growth_hp_ * factor(UpHealth);
        Defense *= growth->growth_def_ * factor(UpDefense);
    };
    switch (eChar)
    {
    case eCharacterType::HeroSpecial:
        // Special heroes grow by adding: a health of 100 with 50 for the grade and level becomes
        // 150, or 160 when the factor is 1.2.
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
    struct Buffs
    {
        eDataBuff health, attack, defense;
    };
    // Indexed by TRIBE(), so the order of the rows matters. The empty first row only fills index
    // 0.
    static constexpr Buffs buffs[] = {{}, {eDataBuff::humanhealth, eDataBuff::humanattack, eDataBuff::humandefense},
        {eDataBuff::fishhealth, eDataBuff::fishattack, eDataBuff::fishdefense},
        {eDataBuff::animalhealth, eDataBuff::animalattack, eDataBuff::animaldefense},
        {eDataBuff::naturehealth, eDataBuff::natureattack, eDataBuff::naturedefense}};
    // Must stay ahead of the lookups below, which use the tribe as an index.
    if (!IsTribe(eTribe)) return;
    const auto raise = [](float& stat, eDataBuff edatabuff) {
        const float percent = DataUserMgr::Instance().BuffValue(edatabuff);
        // The buff is in percent: 10 raises 200 to 220. Zero and negative values change nothing.
        if (percent > 0) stat += stat * percent / 100;
    };
    raise(Health, buffs[TRIBE()].health);
    raise(Attack, buffs[TRIBE()].attack);
    raise(Defense, buffs[TRIBE()].defense);
}

void DataHero::MakeAlbum()
{
    if (eChar != eCharacterType::HeroSpecial) return;
    struct Bonus
    {
        eStat estat;
        float DataHero::*stat;
    };
    // Pairs each album stat with the member it raises, so one loop serves them all; a new stat
    // needs only a new row.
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
            // The share is a fraction, not a percent, and the albums compound: two with 0.1 each
            // raise 100 to 110 and then to 121.
            if (share > 0) this->*bonus.stat += share * this->*bonus.stat;
        }
    }
}

float DataHero::GetCombatPower() const
{
    return JsonTableMgr::Instance().GetCombatPower(
        Health, Attack, Defense, CriticalRating, CriticalDamage, IgnoreDefense, IgnoreAttack, TribalAdvantage, TribalWeekness);
}

int DataHero::GetCombatPowerShow() const
{
    // Rounded and clamped as a double before the cast, because converting a number that int cannot
    // hold is undefined.
    return int(std::clamp(std::nearbyint(double(GetCombatPower())), -2147483648.0, 2147483647.0));
}

int64_t DataHero::GetSortValue() const
{
    // The upper bound is the largest float below 2 to the power of 31; the next one up would no
    // longer fit into int32_t.
    const float power = std::clamp(GetCombatPower(), 0.0f, 2'147'483'520.0f);
    // In the second number grade outweighs tribe, and a lower tribe number ranks higher: grade 4
    // gives 262148 with tribe 1 and 262147 with tribe 2.
    return BIT::BD_INTTOLONG(int32_t(power), GRADE() << 16 | (5 - TRIBE()));
}
