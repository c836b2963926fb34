/*
 * Stages fights with a fixed troupe, to measure what a skill adds and to show it by itself. Skills
 * gives pairs of owner and slot; Fight returns the health that the enemies lose, so two calls with
 * the same number, with and without the skill, can be compared. Cue strips all units of their
 * other skills and waits until the chosen one begins. Both go through BeginStage, which overwrites
 * the deck, land and chapter in the shared UnitBaseData, so only one fight can run at a time.
 */
#include "tools/player/Rehearsal.h"

#include "base/Random.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/skills/UnitBaseSkill.h"
#include "battle/units/UnitBase.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/HeroTables.h"
#include "tools/player/Player.h"

#include <algorithm>

namespace
{
constexpr int TroupeLevel = 20;                                                   // from which heroes have their second skill
constexpr auto TroupeGrade = eHeroGradeType::unique;                              // that every hero has or can rise to
constexpr int Troupe[] = {2'103'002, 2'303'037, 2'203'020, 2'403'043, 2'103'003}; // a tank, three who strike, a healer
constexpr int TankPlace = 0, NearPlace = 1, FarPlace = 3;
constexpr int WaveStage = 125, BossStage = 90; // they fell the troupe, yet not before each skill has come a few times
constexpr int BossPlace = 2;

// Health decides first: a hero with raised health stands in the tank's place even if he strikes at
// short range.
int PlaceFor(const DataHero& hero)
{
    if (hero.UpHealth > 1) return TankPlace;
    return hero.eAttack == eAttackType::Short ? NearPlace : FarPlace;
}

void BeginStage(const DataHero& owner, eTribeType land, int stage)
{
    BattleUIManager::Instance().ClearAnimation(); // the curtain after a loss would build a stage of its own
    UnitBaseData& data = UnitBaseData::Instance();
    for (int pos = 0; pos < std::ssize(Troupe); pos++)
    {
        // The owner replaces the troupe's member in his own place, and the other four stay. For an
        // owner who is not one of the player's heroes, such as a boss, the troupe stays whole.
        const int id = owner.IsOwnHero() && pos == PlaceFor(owner) ? owner.ID : Troupe[pos];
        const auto card = data.mMDeckBattle[size_t(pos)] = std::make_shared<CardCreateInformation>();
        card->MakeFirst(id, int64_t(pos + 1));
        card->dataHero_ = std::make_shared<DataHero>(pos + 1, id, TroupeLevel);
    }
    data.meTribeType = land;
    data.SetChapter(stage - 1);
    // Comes last, as the stage starts from the deck, land and chapter set above.
    UnitBaseManager::Instance().SetStart(eBattleType::ZOrna);
}
}

std::vector<Rehearsal::Skill> Rehearsal::Skills()
{
    std::vector<Skill> skills;
    for (const hero_tableData& row : JsonTableMgr::Instance().HeroTable())
    {
        const DataHero owner(1, row.id_, TroupeLevel);
        // Special heroes count at one grade only, so that none is listed again for each grade. All
        // other characters pass.
        if (owner.eChar == eCharacterType::HeroSpecial && owner.eGrade != TroupeGrade) continue;
        for (const auto& [slot, skill] : UnitBaseSkillTableDatasManager::Instance().FindDicUnitBaseSkillTableData(owner))
            skills.push_back({owner, slot});
    }
    return skills;
}

double Rehearsal::Fight(Player& player, const Skill& skill, bool hasIt, int number)
{
    constexpr double Longest = 80; // seconds; a boss's time is not up by then
    UnitBaseManager& lane = UnitBaseManager::Instance();
    // Leaves a hundred seeds to each fight: number 3 begins with 300 and takes 301 after its first
    // wave.
    auto dice = uint64_t(number) * 100;
    Random::Shared().Seed(dice);
    // Eight numbers in a row cover each of the four lands with both stages. Number 6 gives land 1
    // + 2 = 3 and, as 6 / 4 is 1, the boss stage.
    BeginStage(skill.owner, eTribeType(1 + number % 4), number / 4 % 2 ? BossStage : WaveStage);
    // Later skills go in either case, so two fights with the same number differ only in the skill
    // itself.
    std::erase_if(*lane.Unit(0, PlaceFor(skill.owner)),
        [&](const auto& known) { return known.key > skill.slot || (known.key == skill.slot && !hasIt); });

    double taken = 0;
    float left = 0; // to the enemies, a frame ago
    const auto isOver = [&] {
        // Adds the health lost since the last look: from 500 to 420 gives 80. Healing among the
        // enemies counts against it.
        if (left > 0) taken += left - lane.CurHealth(1);
        if (left > 0 && !lane.IsAlive(1)) dice++, UnitBaseData::Instance().Chapters().SetChapter(); // no stronger wave
        if (!lane.IsAlive(1)) Random::Shared().Seed(dice); // so that the same monsters come next, however the fight went
        for (const int side : {0, 1})
            for (UnitBase* unit : lane.Present(side))
            {
                unit->mCriticalRating = 0; // without this luck, fewer fights are needed
                // Keeps a boss in the fight: one with 590 of 1000 goes back to 690.
                if (unit->mDataHero->IsBoss() && unit->HealthRate() < 0.6f) unit->mHealth += unit->MAXHEALTH() / 10;
            }
        // Read after the boss has been healed, so that this gift is not taken off the damage in
        // the next frame.
        left = lane.CurHealth(1);
        return !lane.IsAlive(0);
    };
    player.WaitFor(isOver, Longest);
    return taken;
}

bool Rehearsal::Cue(Player& player, const Skill& skill)
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    UnitBaseData& data = UnitBaseData::Instance();
    data.mIsNoDeadOwn = data.mIsNoDeadOther = true;
    BeginStage(skill.owner, data.meTribeType, WaveStage);
    UnitBase* caster = lane.Unit(0, PlaceFor(skill.owner));
    if (skill.owner.IsBoss())
    {
        // The troupe has the numbers 1 to 5, so the boss gets 6.
        const auto boss = std::make_shared<DataHero>(std::ssize(Troupe) + 1, skill.owner.ID, WaveStage);
        caster = lane.CreateHeroData(1, 1, BossPlace, boss, lane.CreateObjectHero(boss));
    }
    for (const int side : {0, 1})
        for (UnitBase* unit : lane.Present(side))
            std::erase_if(*unit, [&](const auto& known) { return unit != caster || known.key != skill.slot; });
    // Looked up only after the others are erased. If the caster has no such skill, the result is
    // false without any waiting.
    const auto cast = caster->FindKey(skill.slot);
    const auto begins = [&] {
        // Extra mana at each look while he attacks brings the skill on sooner.
        if (caster->IsState(eState::Attack)) caster->IncMana(1);
        return cast->mUpdateSkillEndTime > 0;
    };
    return cast && player.WaitFor(begins, 60);
}
