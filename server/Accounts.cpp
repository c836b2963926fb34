/*
 * Holds the accounts in a map and writes each into a file of its own. The constructor collects the
 * numbers from the file names and loads them. Save writes the file before it changes the map.
 * RemoveDue takes out accounts whose time has come and leaves a copy in a .gone file, from which
 * LoadRemoved can bring them back if the clock had run ahead. last_ only rises, so the number of a
 * removed account isn't given out again.
 */
#include "server/Accounts.h"

#include "base/Log.h"
#include "base/Text.h"
#include "base/storage/Files.h"
#include "base/storage/SavedRecord.h"
#include "foundation/GUtil.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <set>
#include <stdexcept>

namespace fs = std::filesystem;

Accounts::Accounts(fs::path folder) : folder_(std::move(folder))
{
    fs::create_directories(folder_);
    fs::permissions(folder_, fs::perms::owner_all); // accounts hold purchase tokens
    // A set, because one account can have several files: 7.json and 7.gone both yield 7, which is
    // loaded once.
    std::set<int64_t> numbers;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder_))
        numbers.insert(GUtil::StringToLong(Split(entry.path().filename().native(), '.').front()));
    for (const int64_t gsn : numbers)
        if (gsn > 0) Load(gsn);
}

void Accounts::Load(int64_t gsn)
{
    // Comes before the reading, so that the number of an unreadable account stays taken too.
    last_ = std::max(last_, gsn);
    Account account;
    const Json read = FileOf(gsn).Read([&](const Json& json) {
        account.Load(json);
        // A record counts as read only if it bears the number of its file.
        return account.gsn == gsn;
    });
    if (!read.is_null()) accounts_.emplace(gsn, std::move(account));
    else if (FileOf(gsn).Exists()) lost_.push_back(gsn);
    else LoadRemoved(gsn);
}

void Accounts::LoadRemoved(int64_t gsn)
{
    Account account;
    account.Load(ReadJson(ReadWholeFile(RemovedOf(gsn)).value_or("")));
    const DateTime now = Clock::UtcNow();
    // last_seen holds the time of the removal here, set by RemoveDue, so DaysToLeave counts from
    // then. Between the two cases the copy is left as it is.
    const bool isBack = now < account.leave_at, isOver = now >= account.last_seen.AddDays(Account::DaysToLeave);
    if (account.gsn != gsn || (!isBack && !isOver)) return;

    if (isBack) Save(account);
    // Emptied and not deleted: the name of the file keeps the number taken after a restart. It
    // comes after Save, which may throw and then leaves the copy whole.
    ReplaceFile(RemovedOf(gsn), "");
}

bool Accounts::GiveUpLost()
{
    for (const int64_t gsn : lost_) FileOf(gsn).PutAside();
    // The exchange empties the list, so the next call returns false.
    return !std::exchange(lost_, {}).empty();
}

const Account* Accounts::Find(int64_t gsn) const
{
    const auto found = accounts_.find(gsn);
    return found == accounts_.end() ? nullptr : &found->second;
}

const Account* Accounts::Find(const SignInKey& signIn) const
{
    for (const auto& [gsn, account] : accounts_)
        for (const SignInKey& link : account.links)
            if (link.type == signIn.type && link.key == signIn.key) return &account;
    return nullptr;
}

namespace
{
// True when a new sign-in or a new receipt would be lost in a power cut: nobody could restore it.
bool MustReachDisk(const Account* before, const Account& now)
{
    // Receipts are compared by their count alone, links one by one.
    return !before || before->receipts.size() != now.receipts.size() ||
        !std::ranges::equal(before->links, now.links, IsSameRecord<SignInKey>);
}
}

void Accounts::Save(const Account& account)
{
    constexpr int SecondsAtRisk = 20; // a power cut loses no more of the play than that
    // Find still gives the account as it was before this change, since the map is updated only
    // below. When the write fails, the exception leaves the map untouched.
    if (!FileOf(account.gsn).Write(RecordText(account), MustReachDisk(Find(account.gsn), account) ? 0 : SecondsAtRisk))
        throw std::runtime_error(Format("account {0} can't be written into {1}", account.gsn, folder_.string()));
    accounts_.insert_or_assign(account.gsn, account);
    last_ = std::max(last_, account.gsn);
}

void Accounts::Touch(int64_t gsn, DateTime seen)
{
    if (const auto found = accounts_.find(gsn); found != accounts_.end()) found->second.last_seen = seen;
}

void Accounts::RemoveDue()
{
    const DateTime now = Clock::UtcNow();
    // True when the last check was made at a later time than now. If it was on the 10th and it is
    // now the 3rd, deletions may have come too early, and all numbers without an account are
    // looked at again.
    const bool wasClockAhead = std::exchange(checked_, now) > now;
    for (int64_t gsn = 1; wasClockAhead && gsn <= last_; gsn++)
        if (!accounts_.contains(gsn)) LoadRemoved(gsn);
    std::erase_if(accounts_, [this, now](const auto& entry) {
        const auto& [gsn, account] = entry;
        if (account.leave_at == DateTime{} || account.leave_at > now) return false;
        Account removed = account;
        removed.last_seen = now;
        // The copy must exist before the account's file goes. If it can't be written, the account
        // leaves memory all the same, and its file is loaded again at the next start.
        if (ReplaceFile(RemovedOf(gsn), RecordText(removed))) FileOf(gsn).Remove();
        else LogWarning("account {0} is gone, but stays in its file: no copy of it can be written", gsn);
        return true;
    });
}
