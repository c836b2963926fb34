// The fixture of tests that play the real game by touch, against the real server:
//
//     using Board = PlayTest;
//     TEST_F(Board, TwoOfALevelBecomeOneOfTheNext)
//     {
//         Play({.stage = 30, .cards = {3, 3}}, [](Player& player) {
//             player.Drag("GridCardSlot_1", "GridCardSlot_2");
//             player.Wait(1);
//             EXPECT_EQ(player.TextOf("GridCardSlot_2"), "4");
//         });
//     }
#pragma once

#include "tests/support/Ground.h"
#include "tools/player/Player.h"

class PlayTest : public testing::Test
{
protected:
    // One start of the game; the next finds what phone and server have kept. It runs in a process of its own: `play` may ask the
    // game's classes anything, but what it writes into variables of the test is lost. Errors announced before are expected of it.
    void Play(const std::function<void(Player&)>& play);
    void Play(const GivenAccount& given, const std::function<void(Player&)>& play); // signed in, with no window open

    static std::string MusicHeard();

    Sandbox sandbox;
    Player::Setup setup;
};
