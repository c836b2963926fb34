// Daily quests, achievements and attendance.
#include "rules/packets/Quests.h"

#include "rules/DataGlobal.h"
#include "rules/quests/AttendanceReward.h"
#include "rules/quests/Quests.h"
#include "server/account/Progress.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
// Every kind that the table has: "name=count=claimed,..."
template<class Quests> std::string ProgressText(std::vector<Progress> progress, const Quests& quests)
{
    // progress is a copy, so whatever FindProgress does to the list here never reaches the
    // account; AchievementText counts on that with its const account.
    std::string text;
    for (const auto& quest : quests)
    {
        const Progress& own = FindProgress(progress, NameOf(quest.key));
        // The comma goes before every entry but the first, so two kinds come out as "a=3=0,b=1=1".
        text += Format("{0}{1}={2}={3}", text.empty() ? "" : ",", own.name, own.count, own.claimed);
    }
    return text;
}
std::string DailyText(Account& account, const sendseq& ask)
{
    return ProgressText(DailyQuests(account, ask), DataGlobal::LstQuestDaily);
}
std::string AchievementText(const Account& account) { return ProgressText(account.achive, DataGlobal::LstQuestAchievement); }

Reply QuestList(const quest_list& ask, Account& account)
{
    return Accept().With("daily", DailyText(account, ask)).With("achive", AchievementText(account));
}
Reply QuestDailylist(const quest_dailylist& ask, Account& account) { return Accept().With("progress", DailyText(account, ask)); }
Reply QuestAchivelist(const quest_achivelist&, Account& account) { return Accept().With("progress", AchievementText(account)); }

// The count in the request can only raise the stored one. With 3 stored, "5" sent and 5 needed,
// the count becomes 5 and the reward is paid; with "2" sent it stays 3 and is refused.
Reply QuestDailyreward(const quest_dailyreward& ask, Account& account)
{
    const auto kind = eDaily(ReadEnum(NamesOf(eDaily{}), ask.name).value_or(0));
    const auto quest = DataGlobal::LstQuestDaily.FindKey(kind);
    if (!quest) return Refuse("quest_dailyreward_no");
    // own refers to the stored entry, so a raised count is kept even when the reward is then
    // refused as not yet reached.
    Progress& own = FindProgress(DailyQuests(account, ask), ask.name);
    if (own.claimed > 0) return Refuse("quest_dailyreward_already");
    own.count = std::max(own.count, StringToInt(ask.cnt));
    if (own.count < quest->Count) return Refuse("quest_dailyreward_no");

    // From here on a repeated request ends at the claimed test above, so the reward is paid once
    // for this entry.
    own.claimed = 1;
    Payout paid(account);
    paid.Add(quest->LstItem);
    paid.Add(quest->LstHero);
    return Accept().With(paid);
}

// claimed is both the number of tiers paid so far and the index of the next one. With claimed at
// 2, the request must name tier 3, which is element 2 of tiers.
Reply QuestAchivereward(const quest_achivereward& ask, Account& account)
{
    const auto kind = eAchievement(ReadEnum(NamesOf(eAchievement{}), ask.category).value_or(0));
    const auto& tiers = DataGlobal::LstQuestAchievement.FindKey(kind);
    if (!tiers) return Refuse("quest_achivereward_no");
    Progress& own = FindProgress(account.achive, ask.category);
    const int tier = StringToInt(ask.curreward); // from 1
    // This has to come before the indexing below: once claimed equals the number of tiers, there
    // is no next element to read.
    if (own.claimed >= int(tiers->size())) return Refuse("quest_achivereward_already2");
    // A tier already paid gets an answer of its own; one too far ahead is refused further down,
    // together with a count that is too low.
    if (tier <= own.claimed) return Refuse("quest_achivereward_already1");
    own.count = std::max(own.count, StringToInt(ask.curcnt));
    const auto& next = (*tiers)[size_t(own.claimed)];
    if (tier != own.claimed + 1 || own.count < next->Count) return Refuse("quest_achivereward_no");

    own.claimed++;
    Payout paid(account);
    paid.Add(next->LstItem);
    paid.Add(next->LstHero);
    return Accept().With(paid);
}

// These three are acknowledged without reading what they carry; progress that the game reports is
// stored by GameSaveall.
Reply QuestSave(const quest_save&, Account&) { return Accept(); }
Reply QuestDailysave(const quest_dailysave&, Account&) { return Accept(); }
Reply QuestAchivesave(const quest_achivesave&, Account&) { return Accept(); }

Reply AttendanceDay(const attendance_day&, Account& account)
{
    return Accept().With("day", account.attendance_day).With("status", account.attendance_taken);
}

Reply ClaimAttendance(const attendance_reward& ask, Account& account)
{
    if (account.attendance_taken) return Refuse("attendance_reward_already").With("day", account.attendance_day);
    const auto& days = DataGlobal::LstAttendanceReward;
    // The upper bound protects the index below, which also needs attendance_day to be at least 1.
    if (StringToInt(ask.day) != account.attendance_day || account.attendance_day > int(days.size()))
        return Refuse("attendance_reward_wrongday").With("day", account.attendance_day);

    Payout paid(account);
    // Paid before attendance_day may move on, since the index must still be that of the day
    // claimed.
    paid.Add(days[size_t(account.attendance_day - 1)]->Reward);
    // A claim dated before the account's present day settles the missed one. attendance_taken
    // stays false in that case, so a second claim can follow for the new attendance_day.
    if (DayOf(ask) < account.day && account.attendance_missed)
    {
        account.attendance_missed = false;
        account.attendance_day = AttendanceReward::DayAfter(account.attendance_day); // and today's still waits
    }
    else account.attendance_taken = true;
    // The day of the request is returned because attendance_day may already be the following one.
    return Accept().With("day", ask.day).With(paid);
}
}

void AddQuestPackets(Packets& packets)
{
    packets.Add(QuestList);
    packets.Add(QuestDailylist);
    packets.Add(QuestAchivelist);
    packets.Add(QuestDailyreward);
    packets.Add(QuestAchivereward);
    packets.Add(QuestSave);
    packets.Add(QuestDailysave);
    packets.Add(QuestAchivesave);
    packets.Add(AttendanceDay);
    packets.Add(ClaimAttendance);
}
