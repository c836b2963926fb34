// How special heroes rise in level and grade, and what that costs.
#include "state/DataHero.h"
#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>

void DataHero::SetLevelUp(int level)
{
    SetLevelUpBase(level);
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
    if (eGrade == eHeroGradeType::legendary) DataGlobal::AddQuestAchievement(eAchievement::legendary_s_hero, 1);
    DataUserMgr::Instance().SortSpecialCard();
}

void DataHero::SetGradeUp(eHeroGradeType egrade) { ChangeID(MakeID(eChar, eTribe, egrade, Number)); }

bool DataHero::IsUpgrade(int copies) const
{
    int stones = 0, needed = 0;
    return JsonTableMgr::Instance().SpecialUpgrade(ID, stones, needed) && copies >= needed &&
        DataUserMgr::Instance().TribeStone(eTribe) >= stones;
}

int DataHero::LimitLevel() const
{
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
    return level >= 0 && level < int(gold.size()) ? gold[size_t(level)] : 0;
}
}

bool DataHero::IsLevelUp() const { return Level < LimitLevel() && DataUserMgr::Instance().Gold() >= SpecialNextLevelGold(); }
int64_t DataHero::SpecialNextLevelGold() const { return eChar == eCharacterType::HeroSpecial ? StepGold(Level) : 0; }

int DataHero::EnableSpecialLevel(int64_t& levelupgold) const
{
    if (eChar != eCharacterType::HeroSpecial) return 0;
    levelupgold = 0;
    const int last = std::min(LimitLevel(), int(DataGlobal::LstLevelUpConsumeGold.size()));
    int level = Level;
    for (; level < last && levelupgold + StepGold(level) <= DataUserMgr::Instance().Gold(); level++)
        levelupgold += StepGold(level);
    return level - Level;
}

int64_t DataHero::SpecialAddLevelGold(int levelup) const
{
    if (eChar != eCharacterType::HeroSpecial || levelup < 1 || levelup > LimitLevel() - Level) return 0;
    int64_t gold = 0;
    for (int level = Level; level < Level + levelup; level++) gold += StepGold(level);
    return gold <= DataUserMgr::Instance().Gold() ? gold : 0;
}

int64_t DataHero::TotalSpecialLevelGold() const
{
    int64_t gold = 0;
    for (int level = 0; eChar == eCharacterType::HeroSpecial && level < Level; level++) gold += StepGold(level);
    return gold;
}
