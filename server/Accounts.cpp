#include "server/Accounts.h"

#include "base/Log.h"
#include "base/storage/Files.h"
#include "base/storage/SavedRecord.h"
#include "foundation/GUtil.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

namespace fs = std::filesystem;

Accounts::Accounts(fs::path folder) : folder_(std::move(folder))
{
    fs::create_directories(folder_);
    fs::permissions(folder_, fs::perms::owner_all); // they hold purchase tokens
    for (const fs::directory_entry& entry : fs::directory_iterator(folder_))
    {
        if (entry.path().extension() != ".json") continue;
        last_ = std::max(last_, GUtil::StringToLong(entry.path().stem().string()));
        Account account;
        LoadRecord(ReadJson(ReadWholeFile(entry.path()).value_or("")), account);
        account.Mend();
        if (entry.path().stem() == std::to_string(account.gsn) && account.gsn > 0)
            accounts_.emplace(account.gsn, std::move(account));
        else LogError("{0} is no account; it is left alone", entry.path().string());
    }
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

void Accounts::Save(const Account& account)
{
    if (!ReplaceFile(FileOf(account.gsn), RecordText(account)))
        throw std::runtime_error(FileOf(account.gsn).string() + " can't be written");
    accounts_.insert_or_assign(account.gsn, account);
    last_ = std::max(last_, account.gsn);
}

void Accounts::Touch(int64_t gsn, DateTime seen)
{
    if (const auto found = accounts_.find(gsn); found != accounts_.end()) found->second.last_seen = seen;
}

void Accounts::Remove(int64_t gsn)
{
    std::error_code failure;
    fs::remove(FileOf(gsn), failure);
    accounts_.erase(gsn);
}
