// Quests, achievements and buffs of an account are lists of names with a count.
#pragma once

#include "server/account/Account.h"

#include <string>
#include <string_view>

Progress& FindProgress(std::vector<Progress>& list, std::string_view name); // made when absent

// Takes over counts that the game reports: "gethero=3,combo=1".
void StoreProgress(std::vector<Progress>& list, std::string_view counts);

// The game may still be in yesterday: its clock is late, or the request was under way at midnight.
DateTime DayOf(const sendseq& ask);
std::vector<Progress>& DailyQuests(Account& account, const sendseq& ask); // of that day
