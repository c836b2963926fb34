/*
 * Runs the raid's fight on a lane, which is either the main lane or one of its own; that choice
 * decides which functions of UnitBaseData make the deck and start or advance waves. PlaceSides
 * puts up the heroes and then the boss, StartEnemy sets him going, and NextWave gives him stronger
 * data without replacing the unit. The damage lives in the bosses' mDecHealth, from which both the
 * gauge and the final settlement are taken.
 */
#include "modes/darkcrack/DarkCrackFight.h"

#include "battle/lane/Lane.h"
#include "battle/units/UnitBaseMonsterDarkCrack.h"
#include "battle/view/UnitBaseObject.h"
#include "modes/AdventureManager.h"
#include "state/UnitBaseData.h"

float DarkCrackFight::Speed() const { return UnitBaseData::Instance().mZOrnaDarkCrackMgr.mSpeed; }
float DarkCrackFight::LimitTime() const { return UnitBaseData::Instance().mZOrnaDarkCrackMgr.mLimitTime; }

void DarkCrackFight::StartWave()
{
    if (IsOnMainLane()) UnitBaseData::Instance().StartWave();
    else UnitBaseData::Instance().StartWaveDarkCrack();
}

void DarkCrackFight::PlaceSides()
{
    CreateZOrnaDarkCrackHeroData();
    CreateZOrnaDarkCrackEnemyData();
}

void DarkCrackFight::CreateZOrnaDarkCrackHeroData()
{
    // The deck's data has to be made before PlaceHeroes can put it on the lane.
    if (IsOnMainLane()) UnitBaseData::Instance().MakeMDeckCombatToDarkCrack();
    else UnitBaseData::Instance().MakeMDeckCombatDarkCrack();
    lane_.PlaceHeroes(eState::Dead);
}

void DarkCrackFight::CreateZOrnaDarkCrackEnemyData()
{
    // Row 1 is the enemy's side. A record for which no view can be made gets no boss.
    for (const Lane::Hero& record : lane_.DeckRow(1))
        if (UnitBaseObject* view = lane_.CreateObjectHero(record))
            CreateZOrnaDarkCrackEnemy(record, view, lane_.CreateObjectHeroSub(record))->CheckBossStage();
    lane_.ResetLayer();
    const UnitBaseData& data = UnitBaseData::Instance();
    AdventureManager::Instance().SetDarkCrackStageInfo(data.CurDarkCrackStage(), data.NextDarkCrackStage());
}

UnitBase* DarkCrackFight::CreateZOrnaDarkCrackEnemy(
    const Lane::Hero& datahero, UnitBaseObject* unitbaseobject, UnitBaseObject* unitbaseobjectsub)
{
    const auto boss = std::make_shared<UnitBaseMonsterDarkCrack>();
    boss->meManagerType = lane_.Type();
    boss->meStateStart = eState::SpawnWait;
    boss->mIsStart = true; // else the first hero to arrive would strike the boss before he is seen
    boss->SetStartPosition(lane_.mPositionStart[1][0], lane_.mPositionEnd[1][0]);
    boss->SetDataHero(datahero);
    boss->SetObjectHero(unitbaseobject);
    // The boss joins the lane before the view is checked, so even without a view he counts in
    // StartEnemy, NextWave and Damage.
    lane_.mLstUnitBaseMonster.push_back(boss);
    if (!unitbaseobject) return boss.get();

    constexpr float BossSize = 1.3f; // the boss stands at the back, and towers over the heroes
    unitbaseobject->SetScale(BossSize);
    unitbaseobject->SetSubUnitBaseObject(unitbaseobjectsub);
    // The key of -1 keeps the boss's view apart from the grid's own places.
    lane_.AddObjectHero(Lane::GridKey(-1), unitbaseobject);
    unitbaseobject->SetActive(false);
    return boss.get();
}

void DarkCrackFight::StartEnemy()
{
    for (const auto& boss : lane_.mLstUnitBaseMonster) boss->SetStart(true);
}

void DarkCrackFight::NextWave(float damage)
{
    UnitBaseData& data = UnitBaseData::Instance();
    // A false result means that no new wave is due, and the bosses keep their data.
    if (!(IsOnMainLane() ? data.NextWave(damage) : data.NextWaveDarkCrack(damage))) return;
    auto boss = lane_.mLstUnitBaseMonster.begin();
    for (const Lane::Hero& record : lane_.DeckRow(1))
    {
        // Only filled records move on to the next boss: with the first record empty, the second
        // goes to the first boss. The check for the end guards against more records than bosses.
        if (!record || boss == lane_.mLstUnitBaseMonster.end()) continue;
        (*boss)->ChageDataHero(record);
        (*boss++)->CheckBossStage();
    }
}

float DarkCrackFight::Damage() const
{
    float damage = 0;
    // The unit's type must be checked before the static cast, which checks nothing itself.
    for (const auto& monster : lane_.mLstUnitBaseMonster)
        if (monster->meUnitType == eUnitType::DarkCrack) damage += static_cast<UnitBaseMonsterDarkCrack&>(*monster).mDecHealth;
    return damage;
}

float DarkCrackFight::RateDamage() const { return UnitBaseData::Instance().mZOrnaDarkCrackMgr.RateDamage(Damage()); }

void DarkCrackFight::Settle()
{
    // The damage is handed over before the adventure manager is told of the end, while the bosses
    // still hold it.
    UnitBaseData::Instance().EndClearDarkCrack(Damage());
    AdventureManager::Instance().SetDarkCrackGameEnd();
}
