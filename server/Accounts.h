// All accounts, in memory and in one file each. An account is changed on a copy and takes its place here only after it was
// saved, so that file and memory never differ.
#pragma once

#include "base/storage/VitalFile.h"
#include "server/account/Account.h"

#include <filesystem>
#include <map>
#include <vector>

class Accounts
{
public:
    explicit Accounts(std::filesystem::path folder); // reads every account in it

    const Account* Find(int64_t gsn) const;
    const Account* Find(const SignInKey& signIn) const;
    int64_t NextNumber() const { return last_ + 1; }

    void Save(const Account& account);      // std::runtime_error when the file can't be written; nothing has changed then
    void Touch(int64_t gsn, DateTime seen); // saved with the next change
    void RemoveDue();                       // those whose deletion was asked for and has come due; their numbers stay taken

    // An account that can't be read may be that of any player who seems to be new. True once, for the first of them, so that he
    // is told before he gets another account.
    bool GiveUpLost();

    auto begin() const { return accounts_.begin(); } // by number
    auto end() const { return accounts_.end(); }

private:
    VitalFile FileOf(int64_t gsn) const { return VitalFile(folder_ / (std::to_string(gsn) + ".json")); }
    std::filesystem::path RemovedOf(int64_t gsn) const { return folder_ / (std::to_string(gsn) + ".gone"); }
    void Load(int64_t gsn);
    void LoadRemoved(int64_t gsn); // a removed account is kept for a week: the clock may only have been ahead

    std::filesystem::path folder_;
    std::map<int64_t, Account> accounts_;
    std::vector<int64_t> lost_; // accounts of which neither file nor copy can be read
    int64_t last_ = 0;          // the highest number that a file bears
    DateTime checked_;          // when deletions were last looked for
};
