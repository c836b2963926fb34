// The decks of the main lane, the catacomb's grades and the raid, and who stands in the lanes for them. An edit goes into its
// mode's record and heroes, and into the deck in hand if that is the same one.
#pragma once

#include "rules/battle/BattleType.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

class CardCreateInformation;
class DataHero;

class BattleDecks
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;
    using Deck = std::array<Card, 5>;
    using Hero = std::shared_ptr<DataHero>;
    using Row = std::array<Hero, 5>;

    Deck mMDeck; // the one in hand, which is the open mode's
    Deck mMDeckBattle;
    std::array<Deck, 4> mMDeckCatacomb; // by grade - 1
    Deck mMDeckDarkCrack;

    // The slot that was changed, or -1. A card without a number is no card.
    int AddMDeck(const Card& card, eManagerType type);
    int SetMDeck(int pos, const Card& card, eManagerType type);    // only into an empty slot
    int ChangeMDeck(int pos, const Card& card, eManagerType type); // replaces the card in that slot
    bool MoveMDeck(int pos1, int pos2, eManagerType type);         // moves slot 2's card over that of slot 1
    bool SwapMDeck(int pos1, int pos2, eManagerType type);
    int RemoveMDeck(int index, eManagerType type); // never removes the deck's last card
    int RemoveMDeck(const Card& card, eManagerType type);
    int ClearMDeck(const Card& card, eManagerType type) { return RemoveMDeck(card, type); }
    void ClearMDeck(eManagerType type);
    void ClearMDecks(); // of all modes

    Card GetMDeck(int pos) const { return IsSlot(pos) ? mMDeck[size_t(pos)] : nullptr; }
    Card FindMDeck(int pos) const { return GetMDeck(pos); }
    int FindMDeck(const Card& card) const { return Find(mMDeck, card); }
    bool IsFindMDeck(const Card& card) const { return FindMDeck(card) >= 0; }
    int FindMDeckPos(const Card& card) const; // the slot of this very card object
    int FindMDeckBattle(const Card& card) const { return Find(mMDeckBattle, card); }
    bool IsFindMDeckBattle(const Card& card) const { return FindMDeckBattle(card) >= 0; }
    int TotalMDeck() const { return Count(mMDeck); }
    int UsedMDeck() const { return TotalMDeck(); }
    int TotalEmptyMDeck() const { return 5 - TotalMDeck(); }
    bool IsEmptyMDeck(int pos) const { return IsSlot(pos) && !IsCard(mMDeck[size_t(pos)]); }
    bool IsEmptyMDeck() const { return TotalMDeck() == 0; }

    // The same of a mode's deck, whichever is in hand.
    int FindMDeck(const Card& card, eManagerType type) const { return Find(MDeckOf(type), card); }
    int TotalEmptyMDeck(eManagerType type) const { return 5 - Count(MDeckOf(type)); }

    void SetMDeckToRecord(eManagerType type = eManagerType::none);
    void SetMDeckFromRecord(eManagerType type = eManagerType::none);
    void SetMDeckFromRecordCatacomb() { SetMDeckFromRecord(eManagerType::catacomb); }
    void SetMDeckFromRecordDarkCrack() { SetMDeckFromRecord(eManagerType::darkcrack); }

    // As the server keeps them: five card ids with commas between them. Reading needs the player's special heroes.
    std::string MakeStringMDeck() const { return MakeString(mMDeckBattle); }
    std::string MakeCatacombDeck(int grade) const;
    std::string MakeDarkCrackDeck() const { return MakeString(mMDeckDarkCrack); }
    void MakeCatacombDeck(int grade, std::string_view sdeck);
    void MakeDarkCrackDeck(std::string_view sdeck) { ReadDeck(mMDeckDarkCrack, sdeck); }

    // ---- who stands in the lanes: first the heroes, then the enemies ----

    std::array<Row, 2> mArrsDeckHero;
    std::array<Row, 2> mArrsDeckHeroCatacomb;
    std::array<Row, 2> mArrsDeckHeroDarkCrack;

    void MakeMDeckCombat(eManagerType type); // makes the heroes anew from a mode's record
    void MakeMDeckCombatBattle() { FillHeroes(mMDeckBattle); }
    void MakeMDeckCombatCatacomb();
    void MakeMDeckCombatDarkCrack() { KeepHeroes(mMDeckDarkCrack, mArrsDeckHeroDarkCrack[0]); }
    void MakeMDeckCombat() { FillHeroes(mMDeck); }
    void MakeMDeckCombatToCatacomb(); // a mode's deck as the main lane's heroes
    void MakeMDeckCombatToDarkCrack() { FillHeroes(mMDeckDarkCrack); }
    void LoadEnemy() { MakeMDeckCombat(); }
    void ClearDeckHero(int index) { ClearRow(mArrsDeckHero, index); }
    void ClearDeckHeroCatacomb(int index) { ClearRow(mArrsDeckHeroCatacomb, index); }
    void ClearDeckHeroDarkCrack(int index) { ClearRow(mArrsDeckHeroDarkCrack, index); }
    bool IsEmptyDeckHero(int index) const;
    std::array<std::array<int32_t, 5>, 2> ArrsHeroID() const; // of the main lane's rows; 0: nobody

protected:
    BattleDecks() = default;
    BattleDecks(const BattleDecks&) = delete;
    ~BattleDecks() = default;

    virtual Deck* RecordOf(eManagerType type) = 0; // none when nothing with a deck is played
    Deck* CatacombRecord(int grade);               // none for a grade that does not exist
    static bool IsSlot(int pos) { return pos >= 0 && pos < 5; }

private:
    static bool IsCard(const Card& card);
    static int Find(const Deck& deck, const Card& card);
    static int Count(const Deck& deck);
    static std::string MakeString(const Deck& deck);
    static void ReadDeck(Deck& deck, std::string_view sdeck);
    static void ClearRow(std::array<Row, 2>& rows, int index);

    const Deck& MDeckOf(eManagerType type) const;
    void Keep(const Deck& deck, eManagerType type);
    int Edit(int pos, const Card& card, eManagerType type);
    void FillHeroes(const Deck& deck); // makes the main lane's heroes of a deck
    static void KeepHeroes(const Deck& deck, Row& row);

    const Deck* inHand_ = &mMDeckBattle; // the record of which mMDeck is a copy
};
