// Signing in, and loading all that the server keeps of the player.
#include "rules/packets/Login.h"

#include "base/storage/Cipher.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/progress/OfflineTimeReward.h"
#include "server/SignIn.h"
#include "server/account/NewDay.h"
#include "server/account/Rights.h"
#include "server/account/Standing.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
// Nothing has happened yet: "0" in each field of a record.
struct Zeros
{
    // ListFields passes a name with one or more text fields; the fold sets each of these fields
    // and ignores the name.
    template<class... Texts> void Add(const char*, Texts&... texts) { ((texts = "0"), ...); }
};

// Builds the account of a sign-in seen for the first time. It is not saved here; LogIn does that
// after its own steps.
Account NewAccount(const SignInKey& signIn, const Realm& realm)
{
    Account account;
    account.gsn = realm.accounts.NextNumber();
    account.created = account.last_seen = Clock::UtcNow();
    // The sign-in becomes the first link of the account. Link in the member packets can add others
    // later.
    account.links = {signIn};
    account.tutorial_id = realm.settings.firstTutorial;
    if (account.tutorial_id > 0) account.due.clear(); // they belong to the tutorials that are left out
    Zeros zeros;
    account.savedata.ListFields(zeros);
    // This and the lines below must follow the fill with zeros, which would overwrite them. The
    // three times start as the text of an empty date rather than "0".
    account.savedata.returnutctime = account.savedata.immediateutctime = account.savedata.resetutctime = DateTime{}.Text();
    // The charges start full, not at zero.
    account.savedata.current_count = std::to_string(DataGlobal::Base.charge_max_cnt);
    account.savecheck.ListFields(zeros);
    // The one field of savecheck that starts empty instead of "0".
    account.savecheck.iscreateaccount.clear();
    return account;
}

// The time away adds up until a reward for it is taken.
void EndAbsence(Account& account)
{
    // Time noted in paused_second counts as absence too. It is cleared below so that it is not
    // added again at the next sign-in.
    const double away = Clock::UtcNow().SecondsSince(account.last_seen) + account.paused_second;
    // At most one day is kept: 80000 seconds left over plus 10000 new ones give 86400, not 90000.
    // The lower bound keeps the sum from going negative if the clock was set back.
    account.offline_second = int32_t(std::clamp(account.offline_second + away, 0.0, 86400.0));
    account.paused_second = 0;
    account.last_seen = Clock::UtcNow();
}

// The way in that the sign-in packets share. It works on a copy of the stored account, or on a new
// one, and saves it once after all steps are done.
Reply LogIn(const SignInKey& signIn, Realm& realm)
{
    const Account* known = realm.accounts.Find(signIn);
    Account account = known ? *known : NewAccount(signIn, realm);
    account.login_cnt++;
    MendDates(account);
    EndAbsence(account);
    MakeNewDay(account, realm.dice);
    // Saved before the session is opened. For a new account this is also what makes it findable,
    // which MemberBrasklogin relies on right after the call.
    realm.accounts.Save(account);
    return Accept().With("gsn", account.gsn).With("sessionid", realm.Open(account).Id());
}

Reply MemberBrasklogin(const member_brasklogin& ask, Realm& realm)
{
    const Proof proof = Check(ask, realm);
    if (proof == Proof::NoPlatformToken) return Refuse("member_brasklogin_braskfail");
    if (proof == Proof::NoNetworkToken) return Refuse("member_brasklogin_snsfail");
    // An unknown sign-in would get a new account from LogIn. GiveUpLost is asked only in that
    // case, and if it says yes the player is told of the loss instead of starting over unawares.
    if (!realm.accounts.Find(KeyOf(ask)) && realm.accounts.GiveUpLost()) return Refuse("account_lost");

    Reply reply = LogIn(KeyOf(ask), realm);
    // LogIn has just saved the account under this sign-in, so the result is used without a test
    // for null.
    const Account& account = *realm.accounts.Find(KeyOf(ask));
    return reply.With("link_member_type", LinkedTypes(account))
        .With("member_status", account.leave_at != DateTime{})
        .With("leave_time", account.leave_at)
        .With("block", account.BlockNow());
}

// The token is 16 random bytes written as 32 hex digits. Since the function takes no account, it
// is registered as open and can be called before there is a session.
Reply MemberLoginbrask(const member_loginbrask&, Realm&) { return Accept().With("token", ToHex(RandomBytes(16))); }

Reply MemberLogin(const member_login& ask, Realm& realm)
{
    // Signs in by member id alone, with no token, and therefore answers only where the settings
    // allow test logins.
    if (!realm.settings.isTestLogin || ask.member_id.empty()) return Refuse("member_brasklogin_braskfail");
    return LogIn(KeyOf("1", ask.member_id, ""), realm);
}

Reply GameLoadall(const game_loadall&, Account& account)
{
    // A copy, because two of its times are replaced for the reply: the account's own return_until
    // and rush_until count, not the texts in savedata.
    SavedClock clock = account.savedata;
    clock.returnutctime = account.return_until.Text();
    clock.immediateutctime = account.rush_until.Text();
    return Accept()
        .With("savedata", std::optional(clock))
        .With("savecheck", std::optional(account.savecheck))
        .With("freeimmediatecnt", account.rush_used)
        .With("attendanceday", account.attendance_day)
        .With("isattendance", account.attendance_taken)
        .With("curherotamingcnt", account.taming_renewals);
}

recv_game_start::stages Stages(const Account& account)
{
    const auto best = [&account](size_t tribe) { return std::to_string(account.best[tribe]); };
    // The values are matched to the fields by position, and all of them are text, so two that are
    // swapped would still compile.
    return {std::to_string(account.stage), std::to_string(account.tribe), best(0), best(1), best(2), best(3)};
}

recv_game_start::assets Assets(const Account& own)
{
    const auto text = [](int64_t amount) { return std::to_string(amount); };
    // Filled by position as well: the order must stay that of the struct, with the four stones and
    // the four tickets each in the order of their array.
    return {text(own.gold), text(own.dia), text(own.tribe_stone[0]), text(own.tribe_stone[1]), text(own.tribe_stone[2]),
        text(own.tribe_stone[3]), text(own.return_point), text(own.vip_point), text(own.refresh_ticket), text(own.battle_point),
        text(own.cata_ticket[0]), text(own.cata_ticket[1]), text(own.cata_ticket[2]), text(own.cata_ticket[3])};
}

// Works out what the time away is worth without paying it or changing the account. If Make yields
// no reward the result is empty.
std::optional<recv_game_start::coff_reward> OfflineReward(const Account& account)
{
    const auto reward = OfflineTimeReward::Make(account.offline_second, VipLevel(account), account.RewardStage());
    if (!reward) return std::nullopt;
    const auto amount = [&reward](int item) {
        // Adds up every entry with this item id, as the list may name an item more than once. An
        // item that is not in it gives "0".
        int64_t sum = 0;
        for (const auto& [id, count] : reward->LstItem)
            if (id == item) sum += TableReward::MakeRewardCnt(count, 0);
        return std::to_string(sum);
    };
    const std::string stage = std::to_string(account.stage);
    // Seconds become whole minutes, rounded down: 3599 seconds are sent as 59.
    return recv_game_start::coff_reward{stage, stage, std::to_string(account.offline_second / 60), amount(ConstClass::ITEM_GOLD),
        amount(ConstClass::ITEM_HUSTONE), amount(ConstClass::ITEM_FISTONE), amount(ConstClass::ITEM_ANSTONE),
        amount(ConstClass::ITEM_NASTONE), TableReward::MakeString(reward->LstHero), std::to_string(reward->Dia)};
}

template<class List> std::vector<std::string> Texts(const List& numbers)
{
    std::vector<std::string> texts;
    for (const auto number : numbers) texts.push_back(std::to_string(number));
    return texts;
}

// The order matters: the time away is cut first, the offline reward is made from it, the monthly
// reward is paid, and only then are the totals read for the reply.
Reply GameStart(const game_start& ask, Account& account, Realm& realm)
{
    const int longest = OfflineTimeReward::LongestHours(VipLevel(account)) * 3600;
    // EndAbsence caps the time at a day for everyone; this is the limit of the player's VIP level.
    // With a limit of 2 hours, 9000 seconds become 7200.
    account.offline_second = std::min(account.offline_second, longest);
    // The reward is only kept in the account and shown to the player; nothing is paid out here.
    account.offline = OfflineReward(account);
    const auto monthly = PayMonthly(account, ask); // before the totals

    std::vector<std::string> extra;
    // Each entry is the card id and its count, so three cards with id 12 are sent as "12=3".
    for (const CardCount& card : account.extra) extra.push_back(Format("{0}={1}", card.id, card.count));
    std::vector<recv_game_start::cspecial_hero> heroes;
    for (const Hero& hero : account.heroes)
        heroes.push_back(
            {std::to_string(hero.iid), std::to_string(hero.tid), std::to_string(hero.lev), std::to_string(hero.num)});
    return WithMonthly(Accept(), account)
        .With("monthly_reward", monthly)
        .With("stage", std::optional(Stages(account)))
        .With("asset", std::optional(Assets(account)))
        .With("battle", Texts(account.battle))
        .With("merge", Texts(account.merge))
        .With("extra", extra)
        .With("special_hero", heroes)
        .With("hero_card", account.hero_card)
        .With("tutorial_id", account.tutorial_id)
        .With("tutorial_id_reward", Texts(account.due))
        .With("offline_second", account.offline_second)
        .With("off_reward", account.offline)
        .With("nickname", account.nickname)
        .With("first_change_nickname", !account.name_free)
        .With("first_join_gift", account.first_join)
        .With("notice", realm.Notices());
}
}

void AddLoginPackets(Packets& packets)
{
    // The first three take no account and so need no session. The last two are answered only
    // within one.
    packets.Add(MemberBrasklogin);
    packets.Add(MemberLoginbrask);
    packets.Add(MemberLogin);
    packets.Add(GameLoadall);
    packets.Add(GameStart);
}
