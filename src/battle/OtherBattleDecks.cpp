/*
 * Keeps decks as lists of hero ids and derives the rows of heroes from them. Changes to the
 * five-hero decks write ids first and then run Resolve, which looks each id up among the owned
 * heroes and zeroes those not found. The boss deck holds ids alone and is not resolved. Enemies
 * arrive as texts or as monster lists and are turned into heroes by MakeEnemyCombat and
 * MakeIdleCombat.
 */
#include "battle/OtherBattleDecks.h"

#include "state/DataHero.h"
#include "state/DataUserMgr.h"

#include <algorithm>

namespace
{
std::shared_ptr<DataHero> OwnedHero(int64_t uid)
{
    const auto& heroes = DataUserMgr::Instance().DicDataHero;
    const auto found = heroes.find(uid);
    return found == heroes.end() ? nullptr : found->second;
}

// Who is no longer owned leaves the deck.
void Resolve(std::array<int64_t, 5>& deck, BattleDecks::Row& heroes)
{
    for (size_t pos = 0; pos < deck.size(); pos++)
    {
        heroes[pos] = OwnedHero(deck[pos]);
        if (!heroes[pos]) deck[pos] = 0;
    }
}

// The key is the position in the texts, so gaps survive: a text, an empty one and another text
// give keys 0 and 2. Texts from position `most` on are dropped.
void TakeEnemies(KeyPairOfList<int, DataMonster>& list, const std::vector<std::string>& texts, size_t most)
{
    list.clear();
    for (size_t i = 0; i < std::min(texts.size(), most); i++)
        if (!texts[i].empty()) list.Add(int(i), DataMonster(texts[i]));
}
}

// ---- five heroes ----

int OtherBattleDecks::FindDeck(int64_t uid) const
{
    const auto found = std::find(mDeck.begin(), mDeck.end(), uid);
    return found == mDeck.end() ? -1 : int(found - mDeck.begin());
}

void OtherBattleDecks::SetDeck(int index, int64_t uid)
{
    if (!IsSlot(index)) return;
    mDeck[size_t(index)] = uid;
    // All five slots are resolved again, so an id that is not owned is back to 0 when this
    // returns.
    MakeDeckCombat();
}

bool OtherBattleDecks::AddDeak(int64_t uid)
{
    const int empty = FindDeck(0);
    if (empty < 0 || !IsSameHeroCheck(uid)) return false;
    SetDeck(empty, uid);
    return true;
}

// An absent id gives slot -1, which SetDeck ignores.
void OtherBattleDecks::RemoveDeck(int64_t uid) { SetDeck(FindDeck(uid), 0); }
bool OtherBattleDecks::IsDeck() const { return mDeck != std::array<int64_t, 5>{}; }

bool OtherBattleDecks::IsSameHeroCheck(int64_t uid) const
{
    // With doubles allowed, ownership is not looked at here.
    if (mIsSameHero) return true;
    const auto hero = OwnedHero(uid);
    // Compares the heroes' ID, not the unique id, so a second copy of the same hero is refused. It
    // reads the row of heroes, which must therefore be up to date with mDeck.
    return hero && std::none_of(mArrsDeckHero[0].begin(), mArrsDeckHero[0].end(), [&](const auto& other) {
        return other && other->ID == hero->ID;
    });
}

void OtherBattleDecks::MakeDeckCombat() { Resolve(mDeck, mArrsDeckHero[0]); }
void OtherBattleDecks::MakeDeckLastCombat() { Resolve(mDeckLast, mArrDeckLastHero); }

void OtherBattleDecks::SetHero(const std::vector<int64_t>& herolastid, const std::vector<int64_t>& heroid)
{
    // Clearing comes first so that lists shorter than five leave zeros behind them.
    ClearHero();
    for (size_t pos = 0; pos < std::min(herolastid.size(), mDeckLast.size()); pos++) mDeckLast[pos] = herolastid[pos];
    for (size_t pos = 0; pos < std::min(heroid.size(), mDeck.size()); pos++)
    {
        mDeck[pos] = heroid[pos];
        // All three places at this position get the same id; positions beyond the list keep their
        // boss entries.
        mDeckBoss[pos].fill(heroid[pos]);
    }
    MakeDeckCombat();
    MakeDeckLastCombat();
}

// Only the last deck is cleared beforehand: with two ids, slots 2 to 4 of mDeck keep theirs. The
// row of mDeck is not made anew here.
void OtherBattleDecks::SetHeroLast(const std::vector<int64_t>& heroid)
{
    ClearHeroLast();
    for (size_t pos = 0; pos < std::min(heroid.size(), mDeck.size()); pos++)
    {
        mDeck[pos] = mDeckLast[pos] = heroid[pos];
        mDeckBoss[pos].fill(heroid[pos]);
    }
    MakeDeckLastCombat();
}

void OtherBattleDecks::ClearHero()
{
    mDeck = {};
    ClearDeckHero(0);
    ClearHeroLast();
}

void OtherBattleDecks::ClearHero(int64_t uid)
{
    // Every occurrence goes, in both decks; the boss deck is not touched.
    for (auto* deck : {&mDeck, &mDeckLast}) std::replace(deck->begin(), deck->end(), uid, int64_t{0});
    MakeDeckCombat();
    MakeDeckLastCombat();
}

void OtherBattleDecks::ClearHeroLast()
{
    mDeckLast = {};
    ClearDeckLastHero();
}

// Copies ids and resolves only the receiving deck; StageFromIdle does the same the other way
// round.
void OtherBattleDecks::StageToIdle()
{
    mDeckLast = mDeck;
    MakeDeckLastCombat();
}

void OtherBattleDecks::StageFromIdle()
{
    mDeck = mDeckLast;
    MakeDeckCombat();
}

// ---- three heroes at each place, against a boss ----

CompositeKey2<int> OtherBattleDecks::FindDeckBoss(int64_t uid) const
{
    // Goes through the three places of one position before the next, so with position 0 full the
    // first free place is (1, 0).
    for (int pos = 0; pos < 5; pos++)
        for (int index = 0; index < 3; index++)
            if (GetDeckBoss(pos, index) == uid) return {pos, index};
    return {-1, -1};
}

void OtherBattleDecks::SetDeckBoss(int pos, int index, int64_t uid)
{
    if (IsBossPlace(pos, index)) mDeckBoss[size_t(pos)][size_t(index)] = uid;
}

void OtherBattleDecks::AddDeakBoss(int64_t uid)
{
    // A full deck yields (-1, -1), and SetDeckBoss drops the write.
    const CompositeKey2<int> empty = FindDeckBoss(0);
    SetDeckBoss(empty.key1, empty.key2, uid);
}

void OtherBattleDecks::RemoveDeakBoss(int64_t uid)
{
    // Frees only the first place found. An id that SetHero put in all three places of a position
    // stays in the other two.
    const CompositeKey2<int> place = FindDeckBoss(uid);
    SetDeckBoss(place.key1, place.key2, 0);
}

bool OtherBattleDecks::IsDeckBoss() const { return mDeckBoss != decltype(mDeckBoss){}; }

// ---- enemies given by hand ----

void OtherBattleDecks::SetBattleEnemy(const std::vector<std::string>& lstenemy)
{
    TakeEnemies(mLstTestBattleMonster, lstenemy, 5);
    // Refills the heroes' row from the card deck in hand; the enemies' row is not made here.
    MakeMDeckCombat();
}

void OtherBattleDecks::SetIdleEnemy(const std::vector<std::string>& lstenemy)
{
    TakeEnemies(mLstTestIdleMonster, lstenemy, 3);
    MakeMDeckCombat();
}

void OtherBattleDecks::ResetEnemy()
{
    mLstTestBattleMonster.clear();
    mLstTestIdleMonster.clear();
    MakeMDeckCombat();
}

void OtherBattleDecks::MakeEnemyCombat()
{
    // Without this, fewer than five monsters would leave earlier enemies in the last slots.
    ClearDeckHero(1);
    for (size_t i = 0; i < std::min<size_t>(5, mLstBattleMonster.size()); i++)
        mArrsDeckHero[1][i] = mLstBattleMonster[i].value.MakeHero();
}

void OtherBattleDecks::MakeIdleCombat()
{
    mLstIdleHero.clear();
    // Empty monsters are skipped and the rest close up, so an index in mLstIdleHero is not a slot.
    for (const auto& [pos, monster] : mLstIdleMonster)
        if (!monster.IsEmpty()) mLstIdleHero.push_back(monster.MakeHero());
}
