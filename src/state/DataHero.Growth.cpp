// How special heroes rise in level and grade, and what that costs.
#include "state/DataHero.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroGrowth.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"

void DataHero::SetLevelUp(int level)
{
    // The level has to be set before ResetState, which computes the stats from it, and the cards
    // are sorted last because their order may depend on those stats.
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
    // Number, tribe and grade are all read from the ID, so SetID must follow it at once. The
    // legendary check below then sees the new grade, not the old one.
    ID = id;
    SetID();
    ResetState();
    DataGlobal::AddQuestAchievement(eAchievement::upgrade_s_hero, 1);
    if (eGrade == eHeroGradeType::legendary) DataGlobal::AddQuestAchievement(eAchievement::legendary_s_hero, 1);
    DataUserMgr::Instance().SortSpecialCard();
}

// Only the grade part of the ID changes; kind, tribe and number stay the same.
void DataHero::SetGradeUp(eHeroGradeType egrade) { ChangeID(MakeID(eChar, eTribe, egrade, Number)); }

bool DataHero::IsUpgrade(int copies) const
{
    int stones = 0, needed = 0;
    // SpecialUpgrade fills both amounts, so it has to stay first in the chain; when it fails they
    // are not looked at.
    return JsonTableMgr::Instance().SpecialUpgrade(ID, stones, needed) && copies >= needed &&
        DataUserMgr::Instance().TribeStone(eTribe) >= stones;
}

int DataHero::LimitLevel() const { return HeroGrowth::LevelLimit(ID); }
bool DataHero::IsLevelUp() const { return Level < LimitLevel() && DataUserMgr::Instance().Gold() >= SpecialNextLevelGold(); }

int64_t DataHero::SpecialNextLevelGold() const
{
    return eChar == eCharacterType::HeroSpecial ? HeroGrowth::LevelGold(Level, Level + 1) : 0;
}

int DataHero::EnableSpecialLevel(int64_t& levelupgold) const
{
    if (eChar != eCharacterType::HeroSpecial) return 0;
    levelupgold = 0;
    int level = Level;
    // Buys level after level while the gold lasts. With 250 gold and steps of 100, 120 and 150,
    // the sums are 100, 220 and 370: it stops after two levels, and levelupgold is 220.
    for (const int limit = LimitLevel(); level < limit; level++)
    {
        const int64_t more = levelupgold + HeroGrowth::LevelGold(level, level + 1);
        if (more > DataUserMgr::Instance().Gold()) break;
        levelupgold = more;
    }
    return level - Level;
}

int64_t DataHero::SpecialAddLevelGold(int levelup) const
{
    // At level 10 with a limit of 12, up to 2 levels can be asked for; 3 gives 0.
    if (eChar != eCharacterType::HeroSpecial || levelup < 1 || levelup > LimitLevel() - Level) return 0;
    const int64_t gold = HeroGrowth::LevelGold(Level, Level + levelup);
    // 0 also stands for a price beyond the player's gold, so a caller cannot tell the reasons
    // apart.
    return gold <= DataUserMgr::Instance().Gold() ? gold : 0;
}

int64_t DataHero::TotalSpecialLevelGold() const
{
    return eChar == eCharacterType::HeroSpecial ? HeroGrowth::SpentGold(Level) : 0;
}
