/*
 * Draws 20 rounds of three from a Rotation and expects each round to hold all three indexes.
 */
#include "base/Random.h"

#include <gtest/gtest.h>

#include <set>

TEST(Rotation, ShowsAllBeforeOneComesAgainAndNoneTwiceInARow)
{
    Rotation scenes;
    size_t latest = SIZE_MAX;
    for (int round = 0; round < 20; round++)
    {
        std::set<size_t> seen;
        for (int i = 0; i < 3; i++)
        {
            const size_t shown = scenes.Next(3);
            // latest outlives the round, so the border between two rounds is checked as well.
            EXPECT_NE(shown, latest);
            seen.insert(latest = shown);
        }
        EXPECT_EQ(seen, (std::set<size_t>{0, 1, 2}));
    }
}
