/*
 * Edits five-slot card decks and keeps the lane heroes in step with them. A changing call checks
 * its slots, then goes through Edit or straight to Keep, which stores the deck and has
 * MakeMDeckCombat renew that mode's heroes. mMDeck is a working copy of the record inHand_ points
 * to, so MDeckOf reads the copy for that record and the record itself for the others.
 * SetMDeckFromRecord switches the deck in hand; the derived class decides through RecordOf which
 * record belongs to a type.
 */
#include "battle/BattleDecks.h"

#include "base/Text.h"
#include "foundation/GUtil.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"

#include <algorithm>

bool BattleDecks::IsCard(const Card& card) { return card && card->CardUID_ != 0; }

// Compares unique numbers, so another object for the same card is found too. A null card or one
// numbered 0 gives -1, even if the deck holds such an entry.
int BattleDecks::Find(const Deck& deck, const Card& card)
{
    for (int pos = 0; pos < 5; pos++)
        if (IsCard(card) && IsCard(deck[size_t(pos)]) && deck[size_t(pos)]->CardUID_ == card->CardUID_) return pos;
    return -1;
}

int BattleDecks::FindMDeckPos(const Card& card) const
{
    const auto found = std::find(mMDeck.begin(), mMDeck.end(), card);
    // Null is ruled out because empty slots are null as well and would match it.
    return !card || found == mMDeck.end() ? -1 : int(found - mMDeck.begin());
}

int BattleDecks::Count(const Deck& deck) { return int(std::ranges::count_if(deck, IsCard)); }

// ---- edits ----

const BattleDecks::Deck& BattleDecks::MDeckOf(eManagerType type) const
{
    // The cast is needed because RecordOf hands out a writable pointer; the record is only read
    // here.
    const Deck* record = const_cast<BattleDecks*>(this)->RecordOf(type);
    return record && record != inHand_ ? *record : mMDeck;
}

// Needs a deck that is already complete. Without a record only mMDeck changes; with the record in
// hand both change, which keeps them equal; with another mode's record mMDeck stays as it is.
void BattleDecks::Keep(const Deck& deck, eManagerType type)
{
    Deck* record = RecordOf(type);
    if (!record || record == inHand_) mMDeck = deck;
    if (record) *record = deck;
    // Must come last, since the heroes are made from the record stored just above.
    MakeMDeckCombat(type);
}

int BattleDecks::Edit(int pos, const Card& card, eManagerType type)
{
    // A copy, because MDeckOf returns a reference to the very deck that Keep overwrites.
    Deck deck = MDeckOf(type);
    deck[size_t(pos)] = card;
    Keep(deck, type);
    return pos;
}

// Takes the lowest free slot: with cards in 0, 1 and 3 the new one goes to 2. A full deck gives -1
// and nothing is renewed.
int BattleDecks::AddMDeck(const Card& card, eManagerType type)
{
    const Deck& deck = MDeckOf(type);
    const auto empty = std::ranges::find_if_not(deck, IsCard);
    return empty == deck.end() ? -1 : Edit(int(empty - deck.begin()), card, type);
}

int BattleDecks::SetMDeck(int pos, const Card& card, eManagerType type)
{
    return IsSlot(pos) && !IsCard(MDeckOf(type)[size_t(pos)]) ? Edit(pos, card, type) : -1;
}
int BattleDecks::ChangeMDeck(int pos, const Card& card, eManagerType type) { return IsSlot(pos) ? Edit(pos, card, type) : -1; }

bool BattleDecks::MoveMDeck(int pos1, int pos2, eManagerType type)
{
    if (pos1 == pos2 || !IsSlot(pos1) || !IsSlot(pos2)) return false;
    Deck deck = MDeckOf(type);
    // The card of pos1 drops out and pos2 is left empty: A, B, C with pos1 0 and pos2 2 becomes C,
    // B, empty.
    deck[size_t(pos1)] = std::exchange(deck[size_t(pos2)], nullptr);
    Keep(deck, type);
    return true;
}

bool BattleDecks::SwapMDeck(int pos1, int pos2, eManagerType type)
{
    if (pos1 == pos2 || !IsSlot(pos1) || !IsSlot(pos2)) return false;
    Deck deck = MDeckOf(type);
    std::swap(deck[size_t(pos1)], deck[size_t(pos2)]);
    Keep(deck, type);
    return true;
}

int BattleDecks::RemoveMDeck(int index, eManagerType type)
{
    // Two cards must be there beforehand, so one is left after the removal.
    return IsSlot(index) && Count(MDeckOf(type)) >= 2 ? Edit(index, nullptr, type) : -1;
}

// Has no such minimum: taking out a card this way can leave the deck empty.
int BattleDecks::RemoveMDeck(const Card& card, eManagerType type)
{
    const int pos = FindMDeck(card, type);
    return pos < 0 ? -1 : Edit(pos, nullptr, type);
}

void BattleDecks::ClearMDeck(eManagerType type) { Keep({}, type); }

void BattleDecks::ClearMDecks()
{
    mMDeck = mMDeckBattle = mMDeckDarkCrack = {};
    mMDeckCatacomb = {};
    inHand_ = &mMDeckBattle; // with which the next visit begins
    // Index 0 is the heroes' row; the enemies in row 1 stay.
    for (auto* rows : {&mArrsDeckHero, &mArrsDeckHeroCatacomb, &mArrsDeckHeroDarkCrack}) ClearRow(*rows, 0);
}

// ---- records ----

BattleDecks::Deck* BattleDecks::CatacombRecord(int grade)
{
    return grade >= 1 && grade <= 4 ? &mMDeckCatacomb[size_t(grade - 1)] : nullptr;
}

// Copies the deck in hand whichever record it came from; inHand_ and the heroes do not change.
void BattleDecks::SetMDeckToRecord(eManagerType type)
{
    if (Deck* record = RecordOf(type)) *record = mMDeck;
}

void BattleDecks::SetMDeckFromRecord(eManagerType type)
{
    const Deck* record = RecordOf(type);
    if (!record) return;
    // Pointer and copy must change together, or later edits would go to the wrong deck.
    inHand_ = record;
    mMDeck = *record;
    // Catacomb and raid fill rows of their own; any other type puts the deck in hand into the main
    // lane.
    if (type == eManagerType::catacomb || type == eManagerType::darkcrack) MakeMDeckCombat(type);
    else FillHeroes(mMDeck);
}

// ---- heroes ----

void BattleDecks::MakeMDeckCombat(eManagerType type)
{
    if (type == eManagerType::darkcrack) MakeMDeckCombatDarkCrack();
    else if (type == eManagerType::catacomb) MakeMDeckCombatCatacomb();
    else MakeMDeckCombatBattle();
}

void BattleDecks::MakeMDeckCombatCatacomb()
{
    if (const Deck* record = RecordOf(eManagerType::catacomb)) KeepHeroes(*record, mArrsDeckHeroCatacomb[0]);
}

void BattleDecks::MakeMDeckCombatToCatacomb()
{
    const Deck* record = RecordOf(eManagerType::catacomb);
    // Without a record the main lane's row is emptied, whereas MakeMDeckCombatCatacomb leaves its
    // row alone.
    FillHeroes(record ? *record : Deck{});
}

// The main lane's heroes are those of the cards themselves.
void BattleDecks::FillHeroes(const Deck& deck)
{
    for (size_t pos = 0; pos < 5; pos++)
    {
        // The hero is made once and then shared with the card, so both see the same object.
        if (IsCard(deck[pos]) && !deck[pos]->dataHero_) deck[pos]->MakeDataHero();
        mArrsDeckHero[0][pos] = IsCard(deck[pos]) ? deck[pos]->dataHero_ : nullptr;
    }
}

// A mode has heroes of its own, who stay while their card does and rise with it.
void BattleDecks::KeepHeroes(const Deck& deck, Row& row)
{
    for (size_t pos = 0; pos < 5; pos++)
    {
        // An emptied slot loses its hero, a different card brings a new one, and the same card
        // keeps its object and only has id and level set again.
        if (!IsCard(deck[pos])) row[pos] = nullptr;
        else if (!row[pos] || row[pos]->UID != deck[pos]->CardUID_) row[pos] = deck[pos]->CreateDataHero();
        else row[pos]->SetHero(deck[pos]->CardUID_, deck[pos]->cardInfo_->cardID_, deck[pos]->cardInfo_->GetLevel());
    }
}

void BattleDecks::ClearRow(std::array<Row, 2>& rows, int index)
{
    if (index == 0 || index == 1) rows[size_t(index)] = {};
}

// An index other than 0 or 1 counts as empty.
bool BattleDecks::IsEmptyDeckHero(int index) const { return (index != 0 && index != 1) || mArrsDeckHero[size_t(index)] == Row{}; }

std::array<std::array<int32_t, 5>, 2> BattleDecks::ArrsHeroID() const
{
    std::array<std::array<int32_t, 5>, 2> ids{};
    for (size_t side = 0; side < ids.size(); side++)
        std::ranges::transform(mArrsDeckHero[side], ids[side].begin(), [](const auto& hero) { return hero ? hero->ID : 0; });
    return ids;
}

// ---- as text ----

std::string BattleDecks::MakeString(const Deck& deck)
{
    // An empty slot is written as 0 so that positions survive: ids 12 and 7 in slots 0 and 2 give
    // "12,0,7,0,0".
    std::string text;
    for (const Card& card : deck)
        text += Format("{0}{1}", text.empty() ? "" : ",", card && card->cardInfo_ ? card->cardInfo_->cardID_ : 0);
    return text;
}

std::string BattleDecks::MakeCatacombDeck(int grade) const
{
    const Deck* record = const_cast<BattleDecks*>(this)->CatacombRecord(grade);
    return record ? MakeString(*record) : "";
}

// Only the record changes; the deck in hand and the heroes are not renewed here.
void BattleDecks::MakeCatacombDeck(int grade, std::string_view sdeck)
{
    if (Deck* record = CatacombRecord(grade)) ReadDeck(*record, sdeck);
}

// An empty part, and slots behind the last part, stay as they are.
void BattleDecks::ReadDeck(Deck& deck, std::string_view sdeck)
{
    // Empty text clears the deck, while "5,,7" replaces slots 0 and 2 only. Parts after the fifth
    // are ignored.
    if (sdeck.empty()) deck = {};
    const auto parts = Split(sdeck, ',');
    for (size_t pos = 0; pos < std::min(parts.size(), deck.size()); pos++)
        if (!parts[pos].empty()) deck[pos] = DataUserMgr::Instance().FindSpecialCardNoGrade(GUtil::StringToInt(parts[pos]));
}
