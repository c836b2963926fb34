/*
 * Tests the decks of UnitBaseData, five places for each mode. mMDeck is the deck in hand, that of
 * the current battle type; while another mode is in hand, the main deck is reached as
 * mMDeckBattle. The tests cover the form in which decks are saved as text, edits by place and by
 * card, the switch between modes and the separate decks of unique ids. Calls that name a place
 * return it, or -1 if they did nothing.
 */
#include "state/UnitBaseData.h"
#include "tests/support/PlayerTest.h"

using testing::ElementsAre;

namespace
{
constexpr auto Main = eManagerType::none, Catacomb = eManagerType::catacomb, Raid = eManagerType::darkcrack;

class Decks : public PlayerTest
{
protected:
    std::shared_ptr<CardCreateInformation> knight = Own(Knight, 1), eel = Own(Eel, 2), carp = Own(Carp, 3);
    UnitBaseData& battle = UnitBaseData::Instance();
};
}

TEST_F(Decks, TravelAsFiveIds)
{
    battle.SetMDeck(0, knight, Main);
    battle.SetMDeck(3, carp, Main);
    EXPECT_EQ(battle.MakeStringMDeck(), "2103004,0,0,2203002,0");
    EXPECT_EQ(battle.MakeDarkCrackDeck(), "0,0,0,0,0");
    // Catacomb decks are numbered from 1, one above their index. A number without a deck gives an
    // empty text, not five zeros.
    EXPECT_EQ(battle.MakeCatacombDeck(5), "");
}

// Read into a deck that holds knight, eel, carp, knight, eel.
TEST_F(Decks, AreReadWithGapsAndSurplusIds)
{
    // An empty piece keeps the card at its place, while 0, an unknown id or a piece that is no
    // number clears it. Ids after the fifth are dropped, and blanks around an id don't matter. A
    // wholly empty text clears the deck.
    static constexpr struct
    {
        const char* text;
        const char* deck;
    } cases[] = {{"2203002,,2202001", "2203002,2202001,2202001,2103004,2202001"}, // gaps and missing ends stay
        {"2203002,0,0,0,0,2103004,7", "2203002,0,0,0,0"}, {"2203002,1234567,x, 2103004 ,0", "2203002,0,0,2103004,0"},
        {"", "0,0,0,0,0"}};
    for (const auto& [text, deck] : cases)
    {
        battle.mMDeckCatacomb[1] = {knight, eel, carp, knight, eel};
        battle.MakeCatacombDeck(2, text);
        EXPECT_EQ(battle.MakeCatacombDeck(2), deck) << text;
    }
    // There is no ninth deck; the call just has to come back without harm.
    battle.MakeCatacombDeck(9, "2203002");
}

TEST_F(Decks, KeepAHeroWhoHasRisenSinceTheyWereSaved)
{
    knight->SetGradeUp(eHeroGradeType::epic);
    // The texts still carry the id from before the rise, and must lead to the same card.
    battle.MakeDarkCrackDeck("0,2103004");
    battle.MakeCatacombDeck(2, "2103004");
    EXPECT_EQ(battle.mMDeckDarkCrack[1], knight);
    EXPECT_EQ(battle.mMDeckCatacomb[1][0], knight);
}

TEST_F(Decks, OfAnotherModeThanTheOneInHandAreEditedAlone)
{
    battle.AddMDeck(knight, Main);
    battle.SetBattleType(Catacomb);
    battle.AddMDeck(eel, Catacomb);
    // The catacomb deck is in hand now, so this and the swap have to reach the main deck behind
    // it.
    battle.AddMDeck(carp, Main);
    battle.SwapMDeck(0, 1, Main);
    EXPECT_EQ(battle.mMDeck, (UnitBaseData::Deck{eel}));
    EXPECT_EQ(battle.mMDeckBattle, (UnitBaseData::Deck{carp, knight}));
    // An edit of the deck in hand is written to the mode's own record too.
    EXPECT_EQ(battle.mMDeckCatacomb[0], (UnitBaseData::Deck{eel}));
    // The eel stands only in the catacomb deck.
    EXPECT_EQ(battle.RemoveMDeck(eel, Main), -1);
}

TEST_F(Decks, BeginWithTheMainOneInHandWhereverTheLastPlayWasBrokenOff)
{
    battle.SetBattleType(Catacomb);
    // Clear has to bring the main deck back in hand, or TotalMDeck wouldn't count the knight added
    // next.
    battle.Clear();
    battle.AddMDeck(knight, Main);
    EXPECT_EQ(battle.TotalMDeck(), 1);
}

TEST_F(Decks, TakeACardOnlyWhereNoneIs)
{
    const auto none = std::make_shared<CardCreateInformation>(); // a card without a number
    battle.mMDeck[0] = none;
    // A card without a number counts as a free place, so the knight goes to 0.
    EXPECT_EQ(battle.AddMDeck(knight, Main), 0);
    EXPECT_EQ(battle.SetMDeck(0, eel, Main), -1);
    // The places run from 0 to 4.
    EXPECT_EQ(battle.SetMDeck(5, eel, Main), -1);
    EXPECT_EQ(battle.RemoveMDeck(0, Main), -1); // the last one stays
    EXPECT_EQ(battle.ChangeMDeck(2, eel, Main), 2);
    EXPECT_FALSE(battle.MoveMDeck(2, 2, Main));
    EXPECT_FALSE(battle.SwapMDeck(0, 5, Main));
    EXPECT_TRUE(battle.SwapMDeck(0, 2, Main));
    EXPECT_EQ(battle.MakeStringMDeck(), "2202001,0,2103004,0,0");
    // The eel at 0 drops out and the knight moves there from 2.
    EXPECT_TRUE(battle.MoveMDeck(0, 2, Main)); // whose card leaves
    EXPECT_EQ(battle.MakeStringMDeck(), "2103004,0,0,0,0");
    EXPECT_EQ(battle.FindMDeck(eel), -1);
    // Removal by card may take the last one, which removal by place refused above.
    EXPECT_EQ(battle.RemoveMDeck(knight, Main), 0);
    EXPECT_TRUE(battle.IsEmptyMDeck());
    EXPECT_TRUE(battle.IsEmptyDeckHero(0));
}

TEST_F(Decks, OfEachModeKeepTheirOwnHeroes)
{
    battle.AddMDeck(knight, Main);
    // The main deck uses the card's own hero data; the catacomb deck below fights with a separate
    // object.
    EXPECT_EQ(battle.mArrsDeckHero[0][0], knight->dataHero_);

    battle.SetBattleType(Catacomb);
    EXPECT_TRUE(battle.IsEmptyMDeck());
    battle.AddMDeck(knight, Catacomb);
    battle.AddMDeck(eel, Catacomb);
    const auto fighter = battle.mArrsDeckHeroCatacomb[0][0];
    EXPECT_NE(fighter, knight->dataHero_);
    battle.ChangeMDeck(1, carp, Catacomb);
    // Changing one place must not build the fighters at the others anew.
    EXPECT_EQ(battle.mArrsDeckHeroCatacomb[0][0], fighter);
    EXPECT_EQ(battle.mArrsDeckHeroCatacomb[0][1]->ID, Carp);
    knight->SetLevelUp(2);
    battle.MakeMDeckCombat(Catacomb);
    // fighter was fetched before the level rose, so the refresh has to happen in the same object.
    EXPECT_EQ(fighter->Level, 2);
    EXPECT_EQ(fighter->Health, knight->dataHero_->Health);

    battle.SetBattleType(Raid);
    EXPECT_TRUE(battle.IsEmptyMDeck());
    battle.SetBattleType(Main);
    EXPECT_EQ(battle.MakeStringMDeck(), "2103004,0,0,0,0");
    EXPECT_EQ(battle.TotalMDeck(), 1);
    // The carp has taken the eel's place, and the record has outlived two changes of mode.
    EXPECT_EQ(battle.MakeCatacombDeck(1), "2103004,2203002,0,0,0");

    battle.mMDeckDarkCrack[2] = eel;
    // Loads the record into the hand although the battle type is still the main one.
    battle.SetMDeckFromRecordCatacomb();
    EXPECT_EQ(battle.mMDeck, (UnitBaseData::Deck{knight, carp}));
    battle.SetMDeckFromRecordDarkCrack();
    EXPECT_EQ(battle.mMDeck, (UnitBaseData::Deck{nullptr, nullptr, eel}));
}

TEST_F(Decks, OfUniqueIdsDropWhoIsNoLongerOwned)
{
    user.DicDataHero = {{1, knight->dataHero_}, {2, eel->dataHero_}};
    EXPECT_TRUE(battle.AddDeak(1));
    // An unknown id is accepted at first; adding the next one drops it, so 2 ends up in the second
    // place.
    EXPECT_TRUE(battle.AddDeak(9)); // unknown
    EXPECT_TRUE(battle.AddDeak(2));
    EXPECT_EQ(battle.mDeck, (std::array<int64_t, 5>{1, 2, 0, 0, 0}));
    battle.mIsSameHero = false;
    // With mIsSameHero off, an id that is already in the deck is refused.
    EXPECT_FALSE(battle.AddDeak(1));
    battle.StageToIdle();
    EXPECT_EQ(battle.mArrDeckLastHero[1], eel->dataHero_);

    battle.AddDeakBoss(7);
    battle.AddDeakBoss(8);
    // key2 is the place within the deck. 7 and 8 aren't among the owned heroes, and the boss deck
    // takes them all the same.
    EXPECT_EQ(battle.FindDeckBoss(8).key2, 1);
    battle.RemoveDeakBoss(7);
    // The place of 7 becomes free, and a search for it then gives -1.
    EXPECT_TRUE(battle.IsEmptyDeckBoss(0, 0));
    EXPECT_EQ(battle.FindDeckBoss(7).key1, -1);
}
