// How a deck and a wave take the field: walking in at a start, or appearing one by one when the deck is edited.
#include "battle/lane/Lane.h"

#include "battle/units/UnitBase.h"
#include "battle/view/EffectManager.h"
#include "battle/view/UnitBaseObject.h"
#include "presentation/AudioManager.h"
#include "presentation/CameraManager.h"
#include "presentation/effects/DirectionManager.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// The lane's own type picks the table, not Formation(), so a manager that borrows another
// formation's points still reads its own deck. The index goes in unchecked, so callers pass 0 for
// the heroes or 1 for the enemies.
const Lane::Row& Lane::DeckRow(int index) const
{
    const UnitBaseData& data = UnitBaseData::Instance();
    if (type_ == eManagerType::catacomb) return data.mArrsDeckHeroCatacomb[size_t(index)];
    if (type_ == eManagerType::darkcrack) return data.mArrsDeckHeroDarkCrack[size_t(index)];
    return data.mArrsDeckHero[size_t(index)];
}

UnitBase* Lane::Place(int index, int pos)
{
    // Tested before the row is read, because a wrong pos would index outside it long before
    // CreateHeroData could refuse it.
    if (!IsSlot(pos)) return nullptr;
    const Hero hero = DeckRow(index)[size_t(pos)];
    UnitBaseObject* view = CreateObjectHero(hero);
    // The index goes in twice: as the side the unit belongs to and as the row of points it uses.
    // An empty place in the row gives no view, and then whoever held the slot before is left
    // there.
    return view ? CreateHeroData(index, index, pos, hero, view) : nullptr;
}

// ---- a start: heroes first, so that they see the boss's range when they are started ----

void Lane::PlaceHeroes(eState fallen)
{
    for (int pos = 0; pos < UNITBASECNT; pos++)
    {
        UnitBase* hero = Place(0, pos);
        if (!hero) continue;
        hero->meStateDead = fallen;
        hero->mSpawnTime = 1;
    }
    ResetLayer();
}

void Lane::PlaceEnemies()
{
    placedEnemies_ = 0;
    for (int pos = 0; pos < UNITBASECNT; pos++)
    {
        UnitBase* enemy = Place(1, pos);
        if (!enemy) continue;
        enemy->meStateStart = eState::Start;
        enemy->meStateDead = eState::Dead;
        // Counts only those who really got a view, so HasPlacedEnemies stays false for a row that
        // is empty or has no figures.
        placedEnemies_++;
    }
    ResetLayer();
}

float Lane::StartHeroes()
{
    // All set off together, so the longest walk counts and not the sum: 2, 3 and 2.5 seconds give
    // 3. With nobody present it stays 0.
    float longest = 0;
    for (UnitBase* hero : Present(0))
    {
        hero->SetStart(true);
        longest = std::max(longest, hero->TimeStartMove());
    }
    return longest;
}

void Lane::WalkHeroesIn(std::function<void()> then)
{
    const float longest = StartHeroes();
    // Drops an arrival that is still waiting from an earlier walk. It has to come before
    // CallLater, or it would drop the new call too.
    host_.CancelCalls();
    // Nobody has to walk, so `then` runs inside this call, before WalkHeroesIn returns.
    if (longest == 0) return then();
    // Turns battle seconds into the host's seconds: a walk of 3 at scale 2 waits 1.5.
    // DivideTimeScale is used because it is never 0, and no wait is shorter than 0.1.
    host_.CallLater("HeroesHaveArrived", std::max(0.1f, longest / DivideTimeScale()), std::move(then));
}

float Lane::StartEnemies(eState start)
{
    float longest = 0;
    for (UnitBase* enemy : Present(1))
    {
        // Replaces the state that PlaceEnemies gave, and does so before SetStart, so that the unit
        // is started with it.
        enemy->meStateStart = start;
        enemy->SetStart(true);
        longest = std::max(longest, enemy->TimeStartMove());
    }
    return longest;
}

void Lane::MoonWalkHeroes()
{
    for (UnitBase* hero : Present(0))
        if (hero->IsAlive()) hero->SetMoonWalk();
}

void Lane::SetMoonWalkTime(float movetime)
{
    mMoonWalkTime = movetime;
    // A walk that is set while another runs gets its full time, since the elapsed part starts from
    // 0 again.
    mUpdateMoonWalkTime = 0;
    SetBGMoveTime(movetime);
}

void Lane::SetBGMoveTime(float movetime)
{
    // Has to come first: it also zeroes mBGMoveTime, and would wipe the new time if it came after.
    StopBGMoveTime();
    mBGMoveTime = movetime;
    // The camera is shared, so a covered lane leaves it alone.
    if (IsSeen() && CameraManager::_isCreated()) CameraManager::Instance().SetOrthographicSize();
}

void Lane::DropCoins(UnitBase& unit) const
{
    if (unit.IsOther() && !unit.IsAlive() && unit.IsActiveObjectHero()) DirectionManager::Instance().PlayGoldExp(unit.mPosition);
}

// ---- single heroes ----

void Lane::StandDeck()
{
    for (int pos = 0; pos < UNITBASECNT; pos++)
        if (UnitBase* hero = Place(0, pos)) hero->SetDeckSetting();
    ResetLayer();
}

UnitBase* Lane::SpawnHero(int pos)
{
    // Refuses slots that don't exist as well as taken ones, so the slot number a deck change
    // returns can be passed in as it is.
    if (!Unit(0, pos) || !Unit(0, pos)->IsEmptyHero()) return nullptr;
    UnitBase* hero = Place(0, pos);
    if (!hero) return nullptr;
    hero->SetSpawn(true);
    ShowAppear(*hero);
    return hero;
}

UnitBase* Lane::RespawnHero(int pos)
{
    UnitBase* hero = Unit(0, pos);
    // The unit is tested first, because that also proves pos valid for the row. If the deck has
    // nobody for this slot, the one who stands there stays.
    if (!hero || !DeckRow(0)[size_t(pos)]) return nullptr;
    if (hero->IsEmptyHero()) return SpawnHero(pos);

    const Hero successor = DeckRow(0)[size_t(pos)];
    // Made before the old view goes. Without a figure for the successor the slot is emptied, since
    // its hero no longer matches the deck.
    UnitBaseObject* view = CreateObjectHero(successor);
    if (!view)
    {
        RemoveHeroData(0, pos);
        return nullptr;
    }
    if (!hero->IsAlive()) hero->SetPOSITION(hero->mPosition); // the land may have carried the fallen far out of sight
    // Must precede ChangeHeroData, after which the unit no longer knows its old view and nobody
    // would take it off the lists.
    EraseHeroData(hero->mObjectHero.Get());
    ChangeHeroData(0, pos, successor, view);
    // The same unit object now carries the successor, who must not inherit the aims and hits meant
    // for his predecessor.
    RemoveDamageHero(hero);
    hero->ResetSpawn();
    ShowAppear(*hero);
    return hero;
}

void Lane::ShowAppear(UnitBase& unit)
{
    // Sorts first, because the effect's layer name below is built from the layer that the view has
    // now.
    ResetLayer();
    if (!unit.IsActiveObjectHero()) return;
    const UnitBaseObject& view = *unit.mObjectHero;
    EffectManager::Instance().MakeEffectPool("appear", unit.mPosition, view.Owner(), view.GetSortingLayerID() + "Effect", {});
}

void Lane::DismissHero(int pos)
{
    if (!Unit(0, pos) || Unit(0, pos)->IsEmptyHero()) return;
    RemoveHeroData(0, pos);
    AudioManager::Instance().PlayEffect("ui_hero_rest");
}

// ---- editing a deck before its fight: it holds only cards whose heroes stand there ----

bool Lane::KeepInDeck(const UnitBase* hero, const Card& card)
{
    // The card was entered in the deck before its hero could be made, so a failure has to take the
    // entry back.
    if (!hero) UnitBaseData::Instance().ClearMDeck(card, type_);
    return hero;
}

bool Lane::AddZOrnaDeckHeroData(const Card& card)
{
    UnitBaseData& data = UnitBaseData::Instance();
    // The order matters: a card that is already in the deck stops here, before it could be entered
    // twice or have its entry cleared by KeepInDeck.
    if (data.IsFindMDeck(card) || !KeepInDeck(SpawnHero(data.AddMDeck(card, type_)), card)) return false;
    AudioManager::Instance().PlayEffect("ui_hero_entry");
    return true;
}

bool Lane::SetZOrnaDeckHeroData(int pos, const Card& card)
{
    UnitBaseData& data = UnitBaseData::Instance();
    return !data.IsFindMDeck(card) && KeepInDeck(SpawnHero(data.SetMDeck(pos, card, type_)), card);
}

void Lane::ChangeZOrnaDeckHeroData(int pos, const Card& card)
{
    UnitBaseData& data = UnitBaseData::Instance();
    if (!data.IsFindMDeck(card)) KeepInDeck(RespawnHero(data.ChangeMDeck(pos, card, type_)), card);
}

void Lane::SwapZOrnaDeckHeroData(int pos1, int pos2)
{
    // The deck decides. If it refuses, the units stay too, so that slots and deck keep matching.
    if (!UnitBaseData::Instance().SwapMDeck(pos1, pos2, type_)) return;
    SwapHeroData(0, pos1, pos2);
    ResetLayer();
}

// DismissHero ignores a slot that is empty or doesn't exist, so the result needs no check.
void Lane::RemoveZOrnaDeckHeroData(const Card& card) { DismissHero(UnitBaseData::Instance().ClearMDeck(card, type_)); }

void Lane::RemoveZOrnaDeckHeroData()
{
    UnitBaseData::Instance().ClearMDeck(type_);
    ClearHeroData(0);
    AudioManager::Instance().PlayEffect("ui_hero_rest");
}
