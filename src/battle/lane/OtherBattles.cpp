/*
 * Sets up each battle type and puts later fighters on the field. Start loads the enemies, fills
 * the slots in the way the battle type asks for, and only then starts all units together. Nearly
 * everyone enters through Fill, which skips an entry without a hero and gives a reused slot its
 * default states again; a boss enters through EnterBoss and stands outside the slots. After the
 * start, Boss1 draws the next hero for a slot when one falls, and TOrvo replaces the whole enemy
 * side wave by wave.
 */
#include "battle/lane/OtherBattles.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/lane/Walkers.h"
#include "battle/units/Bosses.h"
#include "battle/view/UnitBaseObject.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

void OtherBattles::Start()
{
    UnitBaseData& data = UnitBaseData::Instance();
    data.LoadEnemy();
    switch (data.meBattleType)
    {
    case eBattleType::Pass: SetPassStart(); break;
    case eBattleType::Attack: SetAttackStart(); break;
    case eBattleType::Boss1: SetBoss1Start(); break;
    case eBattleType::Boss2: SetBoss2Start(); break;
    case eBattleType::TOrvo: SetTOrvoStart(); break;
    // Stage, Idle, Scroll and the test type share this branch, and SetBattleStart tells them
    // apart.
    default: SetBattleStart();
    }
    StartAll();
}

void OtherBattles::StartAll()
{
    for (int index = 0; index < Lane::MANAGERCNT; index++)
        for (UnitBase* unit : lane_.Present(index))
        {
            unit->SetStart(true);
            if (UnitBaseData::Instance().IsScroll()) unit->SetScroll();
        }
    // Bosses belong to no slot, so the loop over the sides does not reach them.
    for (const auto& monster : lane_.mLstUnitBaseMonster) monster->SetStart(true);
}

// A slot's unit still knows how its last fighter came and fell, who may have been of another battle type.
UnitBase* OtherBattles::Fill(int index, int pos, const Lane::Hero& hero, Vector3 start, Vector3 end)
{
    // Without a hero or a slot nothing is changed, so whoever stood there before stays. Callers
    // that replace a whole side must clear it first.
    if (!hero || !lane_.Unit(index, pos)) return nullptr;
    UnitBase* unit = lane_.CreateHeroData(index, pos, hero, lane_.CreateObjectHero(hero), start, end);
    unit->meStateStart = eState::Start;
    unit->meStateDead = eState::Dead;
    return unit;
}

UnitBase* OtherBattles::Fill(int index, int pos, const Lane::Hero& hero, int place)
{
    // The slot and the place are separate, so a unit can be kept in one slot and stand at the
    // point of another.
    const size_t side = size_t(index);
    return Fill(index, pos, hero, lane_.mPositionStart[side][size_t(place)], lane_.mPositionEnd[side][size_t(place)]);
}

// ---- the deck against a row of monsters, or against crowds ----

void OtherBattles::SetBattleStart()
{
    UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsIdle() || data.IsTest())
    {
        CreateIdleHeroData();
        CreateIdleData();
    }
    else if (data.IsScroll())
    {
        CreateScrollHeroData();
        CreateScrollData();
    }
    else
    {
        CreateHeroData();
        CreateBattleData();
        // Only this branch counts as a stage battle; Idle, Test and Scroll leave the counter as it
        // is.
        data.mStageBattleCnt++;
    }
}

void OtherBattles::SetPassStart()
{
    CreateHeroData();
    lane_.GetWalkers().CreatePassData();
}

void OtherBattles::SetAttackStart()
{
    CreateHeroData();
    lane_.GetWalkers().CreateAttackData();
}

void OtherBattles::CreateHeroData()
{
    // The combat deck is made before the row is read, since the row supplies the heroes for the
    // slots.
    UnitBaseData::Instance().MakeDeckCombat();
    for (int pos = 0; pos < Lane::UNITBASECNT; pos++) Fill(0, pos, lane_.DeckRow(0)[size_t(pos)], pos);
}

// A monster's slot is the one that the list names, but where it stands follows from its place in the list.
void OtherBattles::CreateBattleData()
{
    UnitBaseData& data = UnitBaseData::Instance();
    data.MakeEnemyCombat();
    // If the second entry has key 4, its monster fills slot 4 but stands at place 1. An entry's
    // key is read only where the row holds a monster.
    for (size_t i = 0; i < Lane::UNITBASECNT; i++)
        if (const Lane::Hero monster = lane_.DeckRow(1)[i]) Fill(1, data.mLstBattleMonster[i].key, monster, int(i));
}

// ---- bosses ----

void OtherBattles::SetBoss1Start()
{
    CreateBossHeroData();
    CreateBoss1Data();
}

void OtherBattles::SetBoss2Start()
{
    CreateBossHeroData();
    CreateBoss2Data();
}

void OtherBattles::CreateBossHeroData()
{
    // A new battle starts again from the first hero of each slot's boss deck.
    mDeckBossIndex = {};
    for (int pos = 0; pos < Lane::UNITBASECNT; pos++) FillFromBossDeck(pos);
}

UnitBase* OtherBattles::FillFromBossDeck(int pos)
{
    const auto& owned = DataUserMgr::Instance().DicDataHero;
    // The boss deck holds unique ids, which are looked up among the user's own heroes. An id that
    // isn't found leaves the slot unfilled.
    const auto hero = owned.find(UnitBaseData::Instance().GetDeckBoss(pos, int(mDeckBossIndex[size_t(pos)])));
    return hero == owned.end() ? nullptr : Fill(0, pos, hero->second, pos);
}

void OtherBattles::NextCreateHeroData(Lane::GridKey key)
{
    const int pos = key.key2;
    if (key.key1 != 0 || !lane_.Unit(0, pos)) return;
    // The reference moves the stored index itself, which FillFromBossDeck then reads. If hero 0
    // falls and entry 1 is empty, the index stops at 2. The loop relies on IsEmptyDeckBoss turning
    // false at some index.
    size_t& next = ++mDeckBossIndex[size_t(pos)];
    while (UnitBaseData::Instance().IsEmptyDeckBoss(pos, int(next))) next++;
    if (UnitBase* hero = FillFromBossDeck(pos)) hero->SetStart(false);
}

void OtherBattles::CreateBoss1Data() { EnterBoss(std::make_shared<UnitBaseMonsterBoss1>()); }
void OtherBattles::CreateBoss2Data() { EnterBoss(std::make_shared<UnitBaseMonsterBoss2>()); }

void OtherBattles::EnterBoss(std::shared_ptr<UnitBase> boss)
{
    constexpr size_t place = 3;
    const auto& monsters = UnitBaseData::Instance().mLstIdleMonster;
    // Without an idle list no boss enters, and the monster list stays as it was.
    const Lane::Hero hero = monsters.empty() ? nullptr : monsters[0].value.MakeHero();
    if (!hero) return;
    UnitBaseObject* view = lane_.CreateObjectHero(hero);
    if (view) view->SetScale(2);
    boss->SetStartPosition(lane_.mPositionStart[1][place], lane_.mPositionEnd[1][place]);
    boss->SetDataHero(hero);
    boss->SetObjectHero(view);
    // The key {-1, -1} stands for no side and no slot; HasLeft relies on it to tell the boss from
    // a hero.
    lane_.AddObjectHero({-1, -1}, view);
    // The pointer is moved into the list, so boss must not be used after this.
    lane_.mLstUnitBaseMonster.push_back(std::move(boss));
}

// ---- TOrvo ----

// The chapters are loaded already. Loading them again would throw every tribe back to its first stage.
void OtherBattles::SetTOrvoStart()
{
    CreateTOrvoHeroData();
    CreateTOrvoEnemyData();
}

void OtherBattles::CreateTOrvoHeroData()
{
    UnitBaseData::Instance().MakeDeckCombat();
    for (int pos = 0; pos < Lane::UNITBASECNT; pos++) StandTOrvoHero(pos);
}

UnitBase* OtherBattles::StandTOrvoHero(int pos)
{
    const Vector3 place = lane_.mPositionEnd[0][size_t(pos)];
    // Start and end are the same point, so the hero has no way to walk.
    UnitBase* hero = Fill(0, pos, lane_.DeckRow(0)[size_t(pos)], place, place);
    if (!hero) return nullptr;
    hero->SetScale(pos == 0 ? 1.5f : 1, false);
    hero->mIsNonMove = true;
    // This has to follow Fill, which sets meStateDead to Dead. Respawn is what lets the hero rise
    // again.
    hero->meStateDead = eState::Respawn;
    return hero;
}

void OtherBattles::AddTOrvoHeroData(int64_t uid)
{
    UnitBaseData::Instance().AddDeak(uid);
    // Each empty slot is tried, and one without a hero in the deck row stays empty. Only the newly
    // placed are started, so those already fighting are not disturbed.
    for (const int pos : lane_.FindEmpty(0))
        if (UnitBase* hero = StandTOrvoHero(pos)) hero->SetStart(true);
}

void OtherBattles::CreateTOrvoEnemyData()
{
    UnitBaseData::Instance().MakeWave();
    // JudgeSide waits for the enemy side to be in Erase before it calls the next wave, so the
    // state is set on each enemy after Fill has reset it.
    for (int pos = 0; pos < Lane::UNITBASECNT; pos++)
        if (UnitBase* enemy = Fill(1, pos, lane_.DeckRow(1)[size_t(pos)], pos)) enemy->meStateDead = eState::Erase;
}

void OtherBattles::ResetCreateTOrvoData()
{
    // All five slots are cleared first because the next wave may have fewer enemies, and Fill
    // would leave the old one in a slot without a successor.
    for (int pos = 0; pos < Lane::UNITBASECNT; pos++) lane_.RemoveHero(1, pos); // their views go on fading
    CreateTOrvoEnemyData();
    for (UnitBase* enemy : lane_.Present(1)) enemy->SetStart(true);
}
