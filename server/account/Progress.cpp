/*
 * Keeps named counts in plain lists and decides to which day a request of the game belongs.
 * StoreProgress overwrites counts and leaves what was claimed alone.
 */
#include "server/account/Progress.h"

#include "base/Text.h"
#include "foundation/GUtil.h"

#include <algorithm>

Progress& FindProgress(std::vector<Progress>& list, std::string_view name)
{
    const auto found = std::find_if(list.begin(), list.end(), [name](const Progress& entry) { return entry.name == name; });
    // A new entry may move the list, so references from earlier calls must not be used afterwards.
    return found != list.end() ? *found : list.emplace_back(Progress{std::string(name)});
}

void StoreProgress(std::vector<Progress>& list, std::string_view counts)
{
    for (const std::string_view entry : Split(counts, ','))
    {
        const auto parts = Split(entry, '=');
        if (parts.size() == 2) FindProgress(list, parts[0]).count = std::max(0, GUtil::StringToInt(parts[1]));
    }
}

DateTime DayOf(const sendseq& ask)
{
    // A time that cannot be read counts as now.
    return DateTime::Read(ask.req_time, "yyyy-MM-dd HH:mm:ss.fff").value_or(Clock::UtcNow()).Date();
}

std::vector<Progress>& DailyQuests(Account& account, const sendseq& ask)
{
    return DayOf(ask) < account.day ? account.daily_before : account.daily;
}
