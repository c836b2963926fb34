// What all players of one server share.
#pragma once

#include "base/Random.h"
#include "server/Accounts.h"
#include "server/Ledger.h"
#include "server/Session.h"

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

struct ServerSettings
{
    std::string dataFolder;   // accounts, and what the operator announces
    std::string packedFolder; // what the packer made: tables and the files of both hosts
    std::string ledgerFile;
    std::string appVersion, testVersion;
    std::vector<std::string> bypassIds; // devices that may play during a maintenance
    std::optional<cinspect> maintenance;
    int firstTutorial = 0;
    // For tests. Each lets something in that no player may do.
    bool isTestLogin = false;
    bool isTestPurchase = false;
    bool isTestDoor = false;
};

// Somebody obtained a special hero. The others read it in their games.
struct HeroNews
{
    DateTime at;
    int64_t gsn = 0;
    cchero news;
};

struct Realm
{
    explicit Realm(ServerSettings settings);

    std::vector<cnotice> Notices() const;  // notices.json in the data folder
    Session& Open(const Account& account); // a new session; the older one of the account ends
    void Tell(const Account& account, int heroid, const char* how);

    ServerSettings settings;
    Accounts accounts;
    Ledger ledger;
    Random dice;                         // the server's own, so that a test can repeat it
    std::map<int64_t, Session> sessions; // by account
    std::deque<HeroNews> news;
};
