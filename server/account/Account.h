// All that the server keeps of one player. Each account is one JSON file, in which every field stands under its name.
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"
#include "base/Json.h"
#include "rules/packets/Login.h"
#include "rules/packets/Shop.h"
#include "tables/stages/TutorialTypes.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A sign-in that opens the account.
struct SignInKey
{
    std::string type; // 1 guest, 2 games service, 3 Apple, 4 social network
    std::string key;

    FIELDS(type, key)
};

// A special hero. There is one of each family; more of them are copies, and a grade changes the hero's id.
struct Hero
{
    int64_t iid = 0;
    int32_t tid = 0;
    int32_t lev = 1;
    int32_t num = 0;

    FIELDS(iid, tid, lev, num)
};

struct CardCount
{
    int32_t id = 0;
    int64_t count = 0;

    bool operator==(const CardCount&) const = default;
    FIELDS(id, count)
};

// Buffs, quests and achievements: how far, and what of it was claimed.
struct Progress
{
    std::string name;
    int32_t count = 0;
    int32_t claimed = 0;

    FIELDS(name, count, claimed)
};

struct Product
{
    int32_t id = 0;
    int32_t buy_cnt = 0;
    DateTime start; // of the sale period in which the purchases count

    FIELDS(id, buy_cnt, start)
};

// A purchase for money that was credited, with the answer it got.
struct Receipt
{
    std::string token;
    recv_shop_buycash reply;

    FIELDS(token, reply)
};

// What a season of the premium pass leaves behind.
struct PassSeason
{
    DateTime start;
    bool active = false;
    int64_t points = 0;
    std::vector<int32_t> free, paid;

    FIELDS(start, active, points, free, paid)
};

struct TamingSlot
{
    int32_t no = 0;
    int32_t row = 0; // of hero_taming_table
    bool got = false;
    int32_t tries = 0;

    FIELDS(no, row, got, tries)
};

// An exploration: the offer of its group, or heroes under way.
struct Dispatch
{
    int32_t group = 0;
    int32_t id = 0;
    enum Status
    {
        Offered,
        UnderWay,
        Finished,
        Claimed
    };
    int32_t status = Offered; // stays UnderWay when `end` has passed: ask StatusNow
    DateTime begun;
    DateTime end;
    std::vector<int64_t> heroes;

    int StatusNow() const { return status == UnderWay && end <= Clock::UtcNow() ? Finished : status; }

    FIELDS(group, id, status, begun, end, heroes)
};

struct Catacomb
{
    int32_t free = 0;
    int32_t buy_count = 0;
    int32_t last = 0;
    int32_t best = 0;
    std::string deck;
    bool started = false;                          // a run that has not ended
    bool takes_free = false, takes_ticket = false; // what its end will cost

    FIELDS(free, buy_count, last, best, deck, started, takes_free, takes_ticket)
};

// One week of the raid.
struct RaidPeriod
{
    int32_t period = 0;
    int32_t grade = 1;
    std::vector<double> damage; // of each day since it began
    double total = 0;
    bool claimed = false; // the reward of this week, which is given out in the next

    FIELDS(period, grade, damage, total, claimed)
};

struct Raid : RaidPeriod // the present one
{
    int32_t tries = 0;
    std::string deck;
    std::string comment;
    bool started = false;
    int32_t boss = 0; // the grade of the started fight, which may outlast its period
    std::vector<RaidPeriod> before;

    const RaidPeriod* Find(int wanted) const; // the present one or one before

    FIELDS_OF(RaidPeriod, tries, deck, comment, started, boss, before)
};

struct Mail
{
    static constexpr double DaysKept = 30;

    int32_t seq = 0;
    int32_t state = 0; // 0 waiting, 1 claimed
    std::string title;
    std::string contents;
    int32_t item_type = 0; // 1: a product of the shop
    std::string item;      // a reward string
    int32_t category_id = 0;
    DateTime sent;
    DateTime expire;

    FIELDS(seq, state, title, contents, item_type, item, category_id, sent, expire)
};

inline bool Has(const std::vector<int32_t>& ids, int id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }

struct Account
{
    static constexpr int32_t HighestStage = 1'000'000;         // none is reported above it
    static constexpr double DaysToLeave = 7;                   // to change his mind about the deletion
    static constexpr int64_t Most = 1'000'000'000'000'000'000; // of any item; what one request adds to it still fits

    int64_t gsn = 0;
    DateTime created;
    DateTime last_seen, last_ping;
    DateTime day; // whose midnight has been applied
    int32_t login_cnt = 0;
    int32_t language = 0;
    std::string nickname;
    bool name_free = true;
    std::vector<SignInKey> links;
    DateTime leave_at; // the moment of the deletion that was asked for
    std::optional<cblock> block;

    int64_t gold = 0, dia = 0, stone = 0;
    std::array<int64_t, 4> tribe_stone{}, enhance_stone{};
    int64_t return_point = 0, vip_point = 0, refresh_ticket = 0, battle_point = 0, hero_card = 0;
    std::array<int64_t, 4> cata_ticket{};

    int32_t tribe = 1;
    int32_t stage = 1; // of that tribe, from 1
    std::array<int32_t, 4> best{};
    std::array<std::string, 4> clear_deck;
    std::array<int32_t, 12> merge{};
    std::array<int32_t, 5> battle{};
    std::vector<CardCount> extra; // cards that wait to come to the board
    int32_t lv10_made = 0;
    int32_t gift_low = 0;
    std::vector<Hero> heroes;
    int64_t next_iid = 1;

    SavedClock savedata;
    SavedFlags savecheck;
    DateTime return_until, rush_until;
    int32_t rush_used = 0;
    std::vector<Progress> buffs;
    int32_t tutorial_id = 0;
    std::vector<int32_t> due{int(TutorialID::UseGiftCard), int(TutorialID::UnlockBattleSpeed),
        int(TutorialID::UnlockAutoPlay)}; // lessons whose gift is still to be used
    std::vector<int32_t> tutorials_paid;
    bool first_join = false;
    std::vector<Progress> daily, daily_before, achive; // daily_before: yesterday's, for a game whose clock is late
    int32_t attendance_day = 1;
    bool attendance_taken = false, attendance_missed = false; // missed: yesterday's, whose claim may still be under way

    std::vector<Product> products;
    std::vector<Receipt> receipts;
    int32_t hotdeal = 0;
    DateTime hotdeal_start;
    DateTime pass_season;
    bool pass_active = false;
    int32_t pass_ahead = 0; // seasons after this one that are paid for
    std::vector<int32_t> pass_free, pass_paid, vip_taken;
    std::vector<PassSeason> pass_before;
    DateTime monthly_until, monthly_paid;
    double monthly_left = 60; // days to be paid; enough for whoever bought it before they were counted
    std::string monthly_told; // the request whose answer brought a payout, until the game names it: "game_ping,2035-01-03 ..."

    int32_t taming_renewals = 0;
    bool tamed = false, taming_unseen = false; // unseen: a new day has brought offers that the game has not fetched yet
    std::vector<TamingSlot> taming;
    std::vector<Dispatch> explore;
    std::array<Catacomb, 4> catacomb;
    Raid raid;
    std::vector<Mail> mail;
    int32_t mail_seq = 0, mail_listed = 0; // of the newest mail, and of the newest that the player has seen
    int32_t offline_second = 0;            // time away whose reward was not taken yet
    int32_t paused_second = 0;             // time away since the last login; the next login adds it to offline_second
    std::optional<recv_game_start::coff_reward> offline;

    FIELDS(gsn, created, last_seen, last_ping, day, login_cnt, language, nickname, name_free, links, leave_at, block, gold, dia,
        stone, tribe_stone, enhance_stone, return_point, vip_point, refresh_ticket, battle_point, hero_card, cata_ticket, tribe,
        stage, best, clear_deck, merge, battle, extra, lv10_made, gift_low, heroes, next_iid, savedata, savecheck, return_until,
        rush_until, rush_used, buffs, tutorial_id, due, tutorials_paid, first_join, daily, daily_before, achive, attendance_day,
        attendance_taken, attendance_missed, products, receipts, hotdeal, hotdeal_start, pass_season, pass_active, pass_ahead,
        pass_free, pass_paid, vip_taken, pass_before, monthly_until, monthly_paid, monthly_left, monthly_told, taming_renewals,
        tamed, taming_unseen, taming, explore, catacomb, raid, mail, mail_seq, mail_listed, offline_second, paused_second,
        offline)

    std::string ShownName() const { return nickname.empty() ? "NEW USER" : nickname; }
    int RewardStage() const { return best[size_t(tribe - 1)]; } // rewards grow by it
    void Load(const Json& json);                                // the whole record, also as an older server saved it
    void Mend();                                                // corrects what somebody may have written into the file by hand
    void AddBoost(std::string SavedClock::*boost, int64_t seconds); // the game adds the same to its own clock
    std::optional<cblock> BlockNow() const;                         // none before it begins and after it has ended
    int64_t* Item(int id); // the amount of an item, 10001 to 10024; none for those that are no amount
    Hero* FindHero(std::string_view iid);
    Hero* FindFamily(int heroid);                                          // whatever its grade
    void SendMail(std::string title, std::string reward, int product = 0); // product: whose goods the mail brings
};
