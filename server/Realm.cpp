/*
 * Sets up what the players share, and keeps their sessions and the latest news of heroes.
 */
#include "server/Realm.h"

#include "base/storage/Cipher.h"
#include "base/storage/Files.h"
#include "base/storage/SavedRecord.h"

#include <nlohmann/json.hpp>

#include <cstring>

namespace fs = std::filesystem;

namespace
{
constexpr size_t NewsKept = 50;

uint64_t Seed()
{
    uint64_t seed = 0;
    std::memcpy(&seed, RandomBytes(sizeof seed).data(), sizeof seed);
    return seed;
}
}

// Members are initialised in the order of their declaration. settings must stay the first, because
// the others read it after given has been moved from.
Realm::Realm(ServerSettings given)
    : settings(std::move(given)),
      accounts(fs::path(settings.dataFolder) / "accounts"),
      ledger(settings.ledgerFile),
      dice(Seed())
{
}

std::vector<cnotice> Realm::Notices() const
{
    std::vector<cnotice> notices;
    for (const Json& notice : ReadJson(ReadWholeFile(fs::path(settings.dataFolder) / "notices.json").value_or("")))
        LoadRecord(notice, notices.emplace_back());
    return notices;
}

// Assigning over the old session drops its id and its kept answers, so a repeat from the earlier
// login finds nothing.
Session& Realm::Open(const Account& account) { return sessions[account.gsn] = Session(); }

void Realm::Tell(const Account& account, int heroid, const char* how)
{
    if (account.nickname.empty()) return;
    news.push_back({Clock::UtcNow(), account.gsn, {account.nickname, std::to_string(heroid), how}});
    if (news.size() > NewsKept) news.pop_front();
}
