// What the game tells the server by itself: board and lane every few seconds, clocks, flags, latency.
#include "rules/packets/Saving.h"

#include "server/account/Progress.h"
#include "server/account/Report.h"
#include "server/account/Rights.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
// The notices that the game lacks or has in an older form. `held` names those that it has: "id=update time,...".
std::vector<cnotice> NewNotices(const Realm& realm, std::string_view held)
{
    std::vector<cnotice> notices = realm.Notices();
    const auto known = Split(held, ',');
    std::erase_if(notices, [&known](const cnotice& notice) {
        return std::any_of(known.begin(), known.end(), [&notice](std::string_view entry) {
            const auto parts = Split(entry, '=');
            return parts.size() == 2 && parts[0] == notice.id && parts[1] >= notice.update_time;
        });
    });
    return notices;
}

Reply GamePing(const game_ping& ask, Account& account, Realm& realm)
{
    StoreReport(account, ask);

    std::vector<cchero> news;
    for (const HeroNews& entry : realm.news)
        if (entry.gsn != account.gsn && entry.at > account.last_ping) news.push_back(entry.news);
    account.last_ping = Clock::UtcNow();
    std::vector<cinspect> maintenance;
    if (realm.settings.maintenance) maintenance.push_back(*realm.settings.maintenance);
    const bool isPayoutHeard = StringToInt(ask.monthly_reward) == 1;
    if (isPayoutHeard) account.monthly_told.clear();
    const auto monthly = isPayoutHeard ? std::vector<casset>{} : PayMonthly(account, ask);
    return WithMonthly(Accept(), account)
        .With("monthly_reward", monthly)
        .With("is_post", account.mail_seq > account.mail_listed)
        .With("notice", NewNotices(realm, ask.notice))
        .With("hero", news)
        .With("inspect", maintenance)
        .With("block", account.BlockNow());
}

Reply GamePingtest(const game_pingtest& ask, Account& account, Realm& realm) { return GamePing(ask, account, realm); }

// The result 1 tells a game whose clock is ahead that the server's day has not begun yet: the lists that it asks for after its
// midnight would be yesterday's.
Reply GameSavedata(const game_savedata& ask, Account& account)
{
    account.savedata = ask;
    return Accept().With("result", DayOf(ask) == Clock::UtcNow().Date().AddDays(1));
}

Reply GameSavecheck(const game_savecheck& ask, Account& account)
{
    account.savecheck = ask;
    return Accept();
}

Reply GameSaveall(const game_saveall& ask, Account& account)
{
    StoreReport(account, ask);
    account.savedata = ask.savedata;
    account.savecheck = ask.savecheck;
    if (DayOf(ask) <= account.day) StoreProgress(DailyQuests(account, ask), ask.daily); // else the game's clock is ahead
    StoreProgress(account.achive, ask.achive);
    return Accept();
}

Reply GameReset(const game_reset&, Account&) { return Accept(); }
Reply CheckLatency(const check_latency&, Account&) { return Accept(); }
}

void AddSavingPackets(Packets& packets)
{
    packets.Add(GamePing);
    packets.Add(GamePingtest);
    packets.Add(GameSavedata);
    packets.Add(GameSavecheck);
    packets.Add(GameSaveall);
    packets.Add(GameReset);
    packets.Add(CheckLatency);
}
