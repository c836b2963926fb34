/*
 * Counts progress on daily quests and achievements and hands out their rewards. Both kinds pair a
 * definition from one global list with a counter from another under the same key; the local Find
 * joins the two, and the functions that use it treat a pair with a missing half as no quest.
 * Counters grow through the Add and Max functions, the Check functions turn them into an eFind
 * state, and the Reward functions mark a claim. A daily quest has one goal and its counter stops
 * there, while an achievement keeps one running count over all its levels.
 */
#include "rules/quests/Quests.h"

#include "base/Text.h"
#include "foundation/ConstUtil.h"
#include "rules/DataGlobal.h"

#include <algorithm>

void QuestDaily::SetName(std::string_view name) { eDaily = ConstUtil::ToEnum(name, ::eDaily::none); }
void QuestAchievement::SetName(std::string_view name) { eAchievement = ConstUtil::ToEnum(name, ::eAchievement::none); }
std::string QuestDailyCnt::MakeString() const { return Format("{0}={1}", NameOf(eDaily), CurCount); }
std::string QuestAchievementCnt::MakeString() const { return Format("{0}={1}", NameOf(eAchievement), CurCount); }

// ---- daily quests ----

namespace
{
// Points into the global lists without owning anything, so it is meant for use within one call.
// Test it as a bool before IsReached, which uses both pointers.
struct Daily
{
    const QuestDaily* quest;
    QuestDailyCnt* count;
    explicit operator bool() const { return quest && count; }
    bool IsReached() const { return count->CurCount >= quest->Count; }
};
Daily Find(eDaily edaily)
{
    return {DataGlobal::LstQuestDaily.FindKey(edaily).get(), DataGlobal::LstCntQuestDaily.FindKey(edaily).get()};
}
}

bool DataGlobal::AddQuestDaily(eDaily edaily, int add)
{
    const Daily daily = Find(edaily);
    if (!daily) return false;
    // Summed in 64 bits so that a large add cannot overflow before the cap. With goal 5, count 4
    // and add 3, the sum is 7, 5 is stored and the answer is true; further positive adds answer
    // true as well, even after the claim.
    const int64_t count = int64_t(daily.count->CurCount) + add;
    daily.count->CurCount = int32_t(std::min<int64_t>(daily.quest->Count, count));
    return count >= daily.quest->Count;
}

bool DataGlobal::MaxQuestDaily(eDaily edaily, int value)
{
    const Daily daily = Find(edaily);
    if (!daily) return false;
    // Only raises the count, and no further than the goal: with goal 5, a value of 8 stores 5 and
    // a later 3 changes nothing.
    if (daily.count->CurCount < value) daily.count->CurCount = std::min(daily.quest->Count, value);
    return daily.IsReached();
}

bool DataGlobal::RewardQuestDaily(eDaily edaily, Shared<QuestDaily>& questdaily)
{
    // Set before the test, so the caller gets the quest even when the claim is refused.
    questdaily = LstQuestDaily.FindKey(edaily);
    if (!IsQuestDaily(edaily)) return false;
    // Assigns and returns true at once. From here on CheckQuestDaily gives max, which makes a
    // second claim fail.
    return Find(edaily).count->IsReward = true;
}

bool DataGlobal::IsShowQuestDaily(eDaily edaily) { return Find(edaily) && !Find(edaily).count->IsReward; }
bool DataGlobal::IsQuestDaily(eDaily edaily) { return CheckQuestDaily(edaily) == eFind::complete; }

bool DataGlobal::IsQuestDaily()
{
    return std::any_of(LstQuestDaily.begin(), LstQuestDaily.end(), [](const auto& quest) { return IsQuestDaily(quest.key); });
}

float DataGlobal::RateQuestDaily(eDaily edaily)
{
    const Daily daily = Find(edaily);
    if (!daily) return 0;
    if (daily.count->IsReward) daily.count->CurCount = daily.quest->Count; // the server's count may lag behind its flag
    if (daily.count->IsReward) return 1;
    // Keeps a goal of 0 out of the division below. Reached quests give 1 there, so the quotient is
    // used only below the goal: 3 of 4 gives 0.75.
    if (daily.quest->Count == 0) return 0;
    return daily.IsReached() ? 1 : float(daily.count->CurCount) / float(daily.quest->Count);
}

// The claim is tested before the count, so a claimed quest gives max and not complete, though its
// goal is still reached.
eFind DataGlobal::CheckQuestDaily(eDaily edaily)
{
    const Daily daily = Find(edaily);
    if (!daily) return eFind::none;
    if (daily.count->IsReward) return eFind::max;
    return daily.IsReached() ? eFind::complete : eFind::find;
}

eFind DataGlobal::CheckQuestDaily(eDaily edaily, Shared<QuestDaily>& questdaily, Shared<QuestDailyCnt>& find)
{
    questdaily = LstQuestDaily.FindKey(edaily);
    find = LstCntQuestDaily.FindKey(edaily);
    return CheckQuestDaily(edaily);
}

std::vector<std::shared_ptr<QuestDaily>> DataGlobal::EnableRewardQuestDaily()
{
    std::vector<Shared<QuestDaily>> quests;
    for (const auto& [edaily, quest] : LstQuestDaily)
        if (IsQuestDaily(edaily)) quests.push_back(quest);
    return quests;
}

void DataGlobal::ClearQuestDaily()
{
    // Clear keeps the key and resets the count and the claim; the entries stay in the list, so
    // Find still meets them.
    for (const auto& [edaily, count] : LstCntQuestDaily) count->Clear();
}

// ---- achievements ----

namespace
{
// Joins the levels of an achievement with its counter. Level gives null when RewardCount lies
// outside the levels, and IsReached uses it without a test, so ask for the bool first, then for
// Level, then for IsReached.
struct Achievement
{
    const std::vector<std::shared_ptr<QuestAchievement>>* levels;
    QuestAchievementCnt* count;
    explicit operator bool() const { return levels && !levels->empty() && count; }
    bool IsLevel(int place) const { return place >= 0 && place < int(levels->size()); }
    const std::shared_ptr<QuestAchievement>* Level() const // the one that comes next
    {
        return IsLevel(count->RewardCount) ? &(*levels)[size_t(count->RewardCount)] : nullptr;
    }
    bool IsReached() const { return count->CurCount >= (*Level())->Count; }
};

Achievement Find(eAchievement eachievement)
{
    return {DataGlobal::LstQuestAchievement.FindKey(eachievement).get(),
        DataGlobal::LstCntQuestAchievement.FindKey(eachievement).get()};
}
}

bool DataGlobal::AddQuestAchievement(eAchievement eachievement, int add)
{
    const Achievement achievement = Find(eachievement);
    if (!achievement || !achievement.Level()) return false;
    // Capped at the largest int32_t and not at the goal, because the count carries over to later
    // levels: with goals 10 and 30, a count of 12 claims the first level and then stands at 12 of
    // 30.
    achievement.count->CurCount = int32_t(std::min<int64_t>(INT32_MAX, int64_t(achievement.count->CurCount) + add));
    return achievement.IsReached();
}

bool DataGlobal::MaxQuestAchievement(eAchievement eachievement, int value)
{
    const Achievement achievement = Find(eachievement);
    if (!achievement || !achievement.Level()) return false;
    achievement.count->CurCount = std::max(achievement.count->CurCount, value);
    return achievement.IsReached();
}

bool DataGlobal::RewardQuestAchievement(eAchievement eachievement, Shared<QuestAchievement>& questachievement)
{
    const Achievement achievement = Find(eachievement);
    if (!achievement || achievement.count->IsReward) return false;
    // A RewardCount outside the levels, such as 3 with three levels, leaves nothing to claim, so
    // the achievement is marked as finished and the call fails.
    if (!achievement.Level()) achievement.count->IsReward = true;
    if (!achievement.Level() || !achievement.IsReached()) return false;

    // Taken before RewardCount moves, or the caller would get the level after the claimed one.
    questachievement = *achievement.Level();
    // Each call claims one level. With three levels RewardCount goes from 0 to 1 to 2; the third
    // claim sets IsReward and leaves it at 2, so it still points at a real level.
    if (achievement.IsLevel(achievement.count->RewardCount + 1)) achievement.count->RewardCount++;
    else achievement.count->IsReward = true;
    return true;
}

bool DataGlobal::IsShowQuestAchievement(eAchievement eachievement)
{
    const Achievement achievement = Find(eachievement);
    return achievement && !achievement.count->IsReward && achievement.Level();
}

bool DataGlobal::IsQuestAchievement(eAchievement eachievement) { return CheckQuestAchievement(eachievement) == eFind::complete; }

bool DataGlobal::IsQuestAchievement()
{
    return std::any_of(
        LstQuestAchievement.begin(), LstQuestAchievement.end(), [](const auto& quest) { return IsQuestAchievement(quest.key); });
}

float DataGlobal::RateQuestAchievement(eAchievement eachievement)
{
    const Achievement achievement = Find(eachievement);
    if (!achievement) return 0;
    if (achievement.count->IsReward) return 1;
    if (!achievement.Level() || (*achievement.Level())->Count == 0) return 0;
    if (achievement.IsReached()) return 1;
    const int goal = (*achievement.Level())->Count, before = achievement.count->RewardCount - 1;
    // A level with the same goal as the one before shows 0 until it is reached: with goals 5 and
    // 5, a count of 3 on the second level gives 0 and not 0.6.
    const bool isAskedAgain = achievement.IsLevel(before) && (*achievement.levels)[size_t(before)]->Count == goal;
    return isAskedAgain ? 0 : float(achievement.count->CurCount) / float(goal);
}

eFind DataGlobal::CheckQuestAchievement(eAchievement eachievement)
{
    const Achievement achievement = Find(eachievement);
    if (!achievement) return eFind::none;
    if (achievement.count->IsReward || !achievement.Level()) return eFind::max;
    return achievement.IsReached() ? eFind::complete : eFind::find;
}

eFind DataGlobal::CheckQuestAchievement(
    eAchievement eachievement, Shared<QuestAchievement>& questachievement, Shared<QuestAchievementCnt>& find)
{
    const Achievement achievement = Find(eachievement);
    find = LstCntQuestAchievement.FindKey(eachievement);
    questachievement = nullptr;
    // A finished achievement shows its last level; back() is allowed because the bool test demands
    // at least one level. Without a counter or a next level the result stays null.
    if (achievement && achievement.count->IsReward) questachievement = achievement.levels->back();
    else if (achievement && achievement.Level()) questachievement = *achievement.Level();
    return CheckQuestAchievement(eachievement);
}

std::vector<std::shared_ptr<QuestAchievement>> DataGlobal::EnableRewardQuestAchievement()
{
    std::vector<Shared<QuestAchievement>> quests;
    for (const auto& [eachievement, levels] : LstQuestAchievement)
    {
        const Achievement achievement = Find(eachievement);
        if (!achievement) continue;
        // Looks past the next level, so one achievement can give several entries: with goals 10,
        // 20 and 50, RewardCount 0 and a count of 25, the first two are listed.
        // RewardQuestAchievement still claims them one call at a time.
        for (int i = std::max(0, achievement.count->RewardCount); achievement.IsLevel(i); i++)
            if (achievement.count->CurCount >= (*levels)[size_t(i)]->Count) quests.push_back((*levels)[size_t(i)]);
    }
    return quests;
}

void DataGlobal::ClearQuestAchievement()
{
    // Puts RewardCount back to 0 along with the count and the claim, so the first level comes next
    // again.
    for (const auto& [eachievement, count] : LstCntQuestAchievement) count->Clear();
}
