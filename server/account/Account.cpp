/*
 * Fills an account from its JSON record, takes in what an older layout held, corrects values out
 * of range, and finds raid weeks, heroes and item amounts in it. Load clears the account first and
 * ends with Mend, so that code which indexes by tribe - 1 gets a valid tribe. The lookups return
 * pointers into the account itself: a change made through Item or a hero lookup is a change of the
 * account, and a pointer to a hero or a former raid week is lost when its vector grows.
 */
#include "server/account/Account.h"

#include "base/storage/SavedRecord.h"
#include "foundation/ConstClass.h"
#include "foundation/GUtil.h"
#include "rules/heroes/HeroId.h"

#include <algorithm>

const RaidPeriod* Raid::Find(int wanted) const
{
    if (period == wanted) return this;
    const auto found = std::ranges::find(before, wanted, &RaidPeriod::period);
    return found == before.end() ? nullptr : &*found;
}

namespace
{
// Accounts that an older server saved have only the last week of the raid and the last season of the pass.
struct OlderRaid
{
    int32_t last_period = 0, last_grade = 1;
    double last_total = 0;
    bool last_claimed = false;

    FIELDS(last_period, last_grade, last_total, last_claimed)
};
struct OlderAccount
{
    OlderRaid raid;
    PassSeason pass_before;

    FIELDS(raid, pass_before)
};
}

void Account::Load(const Json& json)
{
    *this = {};
    LoadRecord(json, *this);
    OlderAccount older;
    LoadRecord(json, older);
    const OlderRaid& week = older.raid;
    // Period 0 is the default and means that no older week was saved. The damage of the single
    // days stays empty, since the older layout has only the total.
    if (week.last_period != 0) raid.before.push_back({week.last_period, week.last_grade, {}, week.last_total, week.last_claimed});
    if (raid.boss == 0) raid.boss = raid.grade; // an older server's account has none
    if (older.pass_before.start != DateTime{}) pass_before.push_back(older.pass_before);
    Mend();
}

void Account::Mend()
{
    tribe = std::clamp(tribe, 1, 4);
    if (raid.damage.empty()) raid.damage.resize(1);
}

void Account::AddBoost(std::string SavedClock::*boost, int64_t seconds)
{
    std::string& granted = savedata.*boost;
    // A negative amount counts as 0 and a fraction is dropped: "90.5" with 3600 seconds becomes
    // "3690". The upper bound keeps the float within what int64_t can hold.
    granted = std::to_string(int64_t(std::clamp(GUtil::StringToFloat(granted), 0.0f, 1e9f)) + seconds);
}

std::optional<cblock> Account::BlockNow() const
{
    if (!block) return std::nullopt;
    const DateTime now = Clock::UtcNow();
    const auto start = DateTime::Read(block->start_time), end = DateTime::Read(block->end_time);
    const bool isForever = GUtil::StringToInt(block->period_type) == 0;
    // The start belongs to the block, the end does not. A start that cannot be read counts as
    // passed, an end that cannot be read as never reached.
    const bool isNow = (!start || *start <= now) && (isForever || !end || now < *end);
    return isNow ? block : std::nullopt;
}

int64_t* Account::Item(int id)
{
    using namespace ConstClass;
    switch (id)
    {
    case ITEM_GOLD: return &gold;
    case ITEM_DIA:
    case ITEM_DIA_MONTH:
    case ITEM_DIA_DAY: return &dia;
    case ITEM_STONE: return &stone;
    case ITEM_RETURNPOINT: return &return_point;
    case ITEM_VIPPOINT: return &vip_point;
    case ITEM_REFRESHTICKET: return &refresh_ticket;
    case ITEM_BATTLEPOINT: return &battle_point;
    case ITEM_CARDMAX: return &hero_card;
    default: break;
    }
    // The first id of the run gives index 0, so the ids have to follow the order of the array.
    if (id >= ITEM_HU_ENHANCE_STONE && id <= ITEM_NA_ENHANCE_STONE) return &enhance_stone[size_t(id - ITEM_HU_ENHANCE_STONE)];
    if (id >= ITEM_CATACOMB_HU_TIECKTE && id <= ITEM_CATACOMB_NA_TIECKTE)
        return &cata_ticket[size_t(id - ITEM_CATACOMB_HU_TIECKTE)];
    if (IsTribeStone(id)) return &tribe_stone[size_t(id - ITEM_HUSTONE)];
    return nullptr;
}

Hero* Account::FindHero(std::string_view iid)
{
    const int64_t wanted = GUtil::StringToLong(iid);
    const auto found = std::find_if(heroes.begin(), heroes.end(), [wanted](const Hero& hero) { return hero.iid == wanted; });
    return found == heroes.end() ? nullptr : &*found;
}

Hero* Account::FindFamily(int heroid)
{
    // The tid changes with the grade, so both ids are compared without it.
    const int family = DataHeroBase::MakeIDNoGrade(heroid);
    const auto found = std::find_if(
        heroes.begin(), heroes.end(), [family](const Hero& hero) { return DataHeroBase::MakeIDNoGrade(hero.tid) == family; });
    return found == heroes.end() ? nullptr : &*found;
}

void Account::SendMail(std::string title, std::string reward, int product)
{
    Mail& letter = mail.emplace_back();
    letter.seq = ++mail_seq;
    letter.title = std::move(title);
    letter.item = std::move(reward);
    // ClearOutMail renews the expiry of unclaimed letters of type 1, so goods of a product have to
    // be marked here.
    letter.item_type = product != 0;
    letter.category_id = product;
    letter.sent = Clock::UtcNow();
    letter.expire = letter.sent.AddDays(Mail::DaysKept);
}
