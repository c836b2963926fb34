/*
 * Checks how albums turn the heroes a player owns into bonuses. An album finds its last complete
 * set and adds up the values of that one and of those before it, even incomplete ones. ThreeSets
 * gives the sets the cards 1, 2 and 4, so that each sum tells which sets went into it.
 */
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroAlbum.h"
#include "tests/rules/SomeHeroes.h"

#include <gtest/gtest.h>

namespace
{
// One step in the thousands of a hero's id is one grade. A hero a grade higher fulfils a set, one
// a grade lower doesn't.
constexpr int Grade = 1'000;

HeroAlbum::Album Set(std::vector<int> heroes, float attack, float cards)
{
    HeroAlbum::Album set;
    for (const int heroid : heroes) set.AddHero(heroid);
    set.AddStat(eDataBuff::none, eStat::attack, attack, 0);
    set.AddStat(eDataBuff::cardmax, eStat::none, cards, 0);
    set.AddStat(eDataBuff::cardmax, eStat::none, 100, 0); // only the first of a kind counts
    return set;
}

HeroAlbum ThreeSets()
{
    HeroAlbum album;
    album.LstAlbum.Add(1, Set({Eel}, 0.1f, 1));
    album.LstAlbum.Add(2, Set({Carp, Knight}, 0.2f, 2));
    album.LstAlbum.Add(3, Set({Eel, Carp, Knight}, 0.4f, 4));
    return album;
}
}

TEST(Albums, CountEverySetUpToTheLastCompleteOne)
{
    const HeroAlbum album = ThreeSets();
    static const struct
    {
        OwnedHeroes owned;
        int last;
        float attack;
        float cards;
    } cases[] = {{{}, -1, 0, 0}, {{Carp}, -1, 0, 0}, {{Eel}, 0, 0.1f, 1},
        {{Carp, Knight}, 1, 0.3f, 3}, // the first set is not complete
        {{Carp + Grade, Knight}, 1, 0.3f, 3}, {{Carp - Grade, Knight}, -1, 0, 0}, {{Knight, Carp, Eel}, 2, 0.7f, 7}};
    // Carp and Knight complete the second set, so the first counts as well: 0.1 + 0.2 attack and 1
    // + 2 cards. An index of -1 means that no set is complete.
    for (const auto& [owned, last, attack, cards] : cases)
    {
        EXPECT_EQ(album.FindClearAlbum(owned), last);
        EXPECT_FLOAT_EQ(album.StatValue(eStat::attack, owned), attack);
        EXPECT_FLOAT_EQ(album.BuffValue(eDataBuff::cardmax, owned), cards);
        EXPECT_EQ(album.StatValue(eStat::health, owned), 0);
    }
}

TEST(Albums, AreSummed)
{
    // Replaces the global list. Eel completes the first set in both albums, 1 card each, hence 2.
    DataGlobal::LstHeroAlbum = {{100, std::make_shared<HeroAlbum>(ThreeSets())}, {200, std::make_shared<HeroAlbum>(ThreeSets())}};
    EXPECT_EQ(DataGlobal::HeroAlbumBuffValue(eDataBuff::cardmax, {Eel}), 2);
}

TEST(Albums, ASetWithoutHeroesNeedsAnyHero)
{
    const HeroAlbum::Album set;
    EXPECT_FALSE(set.IsClear({}));
    EXPECT_TRUE(set.IsClear({Eel}));
}
