#include "platform/local/ServerKeeper.h"

#include <gtest/gtest.h>

#include <csignal>

TEST(ServerKeeper, TheServerOutlivesALogoutButNotTheGame)
{
    int server = 0; // one that knows no better than to tell its number for an address
    const auto isAlive = [&server] { return kill(server, 0) == 0; };
    {
        ServerKeeper keeper;
        server = std::stoi(keeper.Start({"/bin/sh", "-c", "echo $$; exec sleep 60"}));
        kill(server, SIGTERM); // all programs of the player get it, and the game still has to save
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        EXPECT_TRUE(isAlive());
    }
    EXPECT_FALSE(isAlive());
}

TEST(ServerKeeper, AServerThatCannotStartIsNoAddress) { EXPECT_EQ(ServerKeeper().Start({"/bin/false"}), ""); }
