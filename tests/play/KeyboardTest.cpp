/*
 * Types with no input field behind the keyboard: the keys are added to the text given to Show, and
 * Done closes the bar and keeps the result.
 */
#include "engine/Touches.h"
#include "tests/support/PlayTest.h"

using Typing = PlayTest;

TEST_F(Typing, WithoutAFieldShowsInABarOverTheScreen)
{
    Play(GivenAccount{}, [](Player& player) {
        // The limit is 5: "Ma" and "rens" would make 6 letters, so the last one is dropped.
        TouchKeyboard::Show("Ma", 5);
        player.Type("rens");
        EXPECT_THAT(player.TextOf("KeyboardBar/Field"), testing::StartsWith("Maren"));
        player.Touch("KeyboardBar/Done");
        EXPECT_EQ(TouchKeyboard::GetStatus(), TouchKeyboard::Done);
        EXPECT_EQ(TouchKeyboard::Text(), "Maren");
        EXPECT_FALSE(player.Sees("KeyboardBar"));
    });
}
