// For tests that play the heroes' screens: a lane that stands still, so that it earns nothing, and the comparison of game and
// account.
#pragma once

#include "base/Json.h"
#include "battle/lane/UnitBaseManager.h"
#include "engine/widgets/Button.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

class HeroesPlay : public PlayTest
{
protected:
    static constexpr int Bram = 2101001, Marrow = 2101003, Gerda = 2102007, Odette = 2103012, Pinch = 2201014;
    static constexpr int GradeStep = 1000; // of a hero's id

    // When it is over, game and account agree.
    void PlayStill(const GivenAccount& given, const std::function<void(Player&)>& play)
    {
        Play(given, [&](Player& player) {
            UnitBaseManager::Instance().SetSpeed(0);
            play(player);
            ExpectAgreement(player);
        });
    }

    static DataUserMgr& User() { return DataUserMgr::Instance(); }
    static int LevelOf(int hero) { return User().FindSpecialCard(hero)->dataHero_->Level; }
    static void SetOnServer(Player& player, const std::string& fields) { player.Order("{'gsn':'next','set':{" + fields + "}}"); }

    // Both taps come before the answer, and past the cover that a request lays over the screen.
    static void ClickTwice(Player& player, const std::string& button)
    {
        player.PlaceOf(button);
        const Ref<Button> found = player.Find(button).Get<Button>();
        found->Click();
        if (found) found->Click();
        player.Wait(1);
    }

private:
    static void ExpectAgreement(const Player& player)
    {
        const Json account = player.Account();
        EXPECT_EQ(account["gold"], User().Gold());
        EXPECT_EQ(account["dia"], User().Dia());
        EXPECT_EQ(account["tribe_stone"][0], User().HuStone());
        EXPECT_EQ(int(account["heroes"].size()), User().SpecialCount());
        for (const Json& hero : account["heroes"])
        {
            const auto card = User().FindSpecialCardUID(hero["iid"]);
            ASSERT_TRUE(card) << hero;
            EXPECT_EQ(hero["tid"], card->dataHero_->ID);
            EXPECT_EQ(hero["lev"], card->dataHero_->Level);
            EXPECT_EQ(hero["num"], card->cardCount_);
        }
    }
};
