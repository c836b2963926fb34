// A server with a few rows of each table, and a player who talks to it. What the game's real tables say does not matter here.
#pragma once

#include "base/Json.h"
#include "base/storage/TemporaryFolder.h"
#include "server/LocalServer.h"
#include "tests/support/Ground.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <filesystem>
#include <memory>
#include <string>

Json J(std::string text); // JSON with single quotes

// One request of a fresh player, in JSON with single quotes.
struct Case
{
    const char* what;
    const char* account; // written into the new account first
    const char* packet;
    const char* ask;
    const char* answer; // what the reply must hold; "error" is the name of a refusal
    const char* after;  // what the account must hold then
};

class SmallWorld : public testing::Test
{
protected:
    SmallWorld();

    void StartServer();                               // anew, as after a kill
    Json SignIn(const std::string& device = "phone"); // the reply; the player then plays with this account
    Json Send(const std::string& packet, const Json& fields = Json::object()); // the whole reply
    Json Ask(const std::string& packet, const Json& fields = Json::object()) { return Send(packet, fields)["data"]; }
    Json Repeat(Json request, const Json& newer = Json::object()); // one that was sent; what tells of the moment is newer
    void Lose(const std::string& packet, const Json& fields = Json::object()); // the server does it, but the answer gets lost
    std::string Error(const Json& data) const; // the name behind a refusal's code; "" when it was accepted
    Json Account() const;                      // the one that plays, as it stands in its file
    void Set(const Json& fields) { server->Write(std::stoll(gsn), fields); } // into the account that plays
    void Try(const std::vector<Case>& cases);

    Json Deliver(Json& request, const std::string& repeatOf);
    void ExpectWhole(const Json& reply) const; // a total that is missing would count as 0 in the game

    TemporaryFolder temporary;
    const std::filesystem::path folder = temporary.Path();
    ServerSettings settings;
    std::unique_ptr<LocalServer> server;
    std::string gsn = "0", sessionid = "0", res_time;
    int seq_no = 0;
    Json last;
};

// Every member of `expected` is in `found`, at any depth. Lists must agree in length.
testing::AssertionResult Holds(const Json& found, const Json& expected);
