// Daily quests, achievements and attendance. The game counts by itself, and what the server lists can be a minute old: the
// higher count holds.
#include "rules/packets/Quests.h"

#include "foundation/ConstUtil.h"
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/quests/AttendanceReward.h"
#include "rules/quests/Quests.h"

#include <algorithm>

using namespace Replies;

namespace
{
// Calls `take` with the counter of each entry "name=number=number" and its numbers. What is written otherwise is passed over,
// and so is a quest that this game doesn't have.
template<class Kind, class Counter, class Take>
void ForEachEntry(
    std::string_view list, const KeyPairOfList<Kind, std::shared_ptr<Counter>>& counters, size_t parts, const Take& take)
{
    for (const std::string_view entry : Split(list, ','))
    {
        const auto values = Split(entry, '=');
        // The number of fields must match exactly: "name=5=1" is taken with 3 parts and passed
        // over with 2.
        if (values.size() != parts) continue;
        // The name is compared in lower-case letters. With two parts the second field is also the
        // last, so "name=7" hands 7 over twice, and TakeCounts ignores the second one.
        if (const auto& counter = counters.FindKey(ConstUtil::ToEnum(ToLower(values[0]), Kind::none)))
            take(*counter, StringToInt(values[1]), StringToInt(values.back()));
    }
}

void TakeDaily(std::string_view list)
{
    ForEachEntry(list, DataGlobal::LstCntQuestDaily, 3, [](QuestDailyCnt& counter, int count, int claimed) {
        // With 12 counted here and 9 on the server, 12 stays; with 9 here and 12 there, it becomes
        // 12.
        counter.CurCount = std::max(counter.CurCount, count);
        // The claim is the server's alone: it overwrites the flag in both directions, and only 1
        // means claimed.
        counter.IsReward = claimed == 1;
    });
}

void TakeAchievements(std::string_view list)
{
    ForEachEntry(list, DataGlobal::LstCntQuestAchievement, 3, [](QuestAchievementCnt& counter, int count, int claimed) {
        counter.CurCount = std::max(counter.CurCount, count);
        // For an achievement the last number is how many of its levels are claimed, not a yes or
        // no.
        counter.RewardCount = claimed;
        const auto& levels = DataGlobal::LstQuestAchievement.FindKey(counter.eAchievement);
        // The achievement is finished when the claimed number is negative or reaches the number of
        // levels. With 5 levels, 4 leaves the flag alone and 5 raises it. The flag is not lowered
        // here, and without a level table it stays as it is.
        if (levels && (claimed < 0 || claimed >= int(levels->size()))) counter.IsReward = true;
    });
}

// Unlike the lists above, these counts come as the answer to a save and replace the game's own,
// even when they are lower.
template<class Counters> void TakeCounts(std::string_view list, const Counters& counters)
{
    ForEachEntry(list, counters, 2, [](auto& counter, int count, int) { counter.CurCount = count; });
}

// ---- lists ----

bool SetQuestList(const recv_quest_list& reply)
{
    if (!IsGood(reply)) return false;
    TakeDaily(reply.daily);
    TakeAchievements(reply.achive);
    // Only the full list raises this flag. The separate lists of daily quests and of achievements
    // do not.
    WebPacket_Receive::mWebPacketReceived.IsQuest = true;
    return true;
}

bool SetQuestDailyList(const recv_quest_dailylist& reply)
{
    if (!IsGood(reply)) return false;
    TakeDaily(reply.progress);
    return true;
}

bool SetQuestAchivementList(const recv_quest_achivelist& reply)
{
    if (!IsGood(reply)) return false;
    TakeAchievements(reply.progress);
    return true;
}

bool SetQuestSave(const recv_quest_save& reply)
{
    if (!IsGood(reply)) return false;
    TakeCounts(reply.daily, DataGlobal::LstCntQuestDaily);
    TakeCounts(reply.achive, DataGlobal::LstCntQuestAchievement);
    return true;
}

// The reply names in `fail` the quests whose count is to be set to the server's number. Counters
// that it does not name keep theirs.
bool SetQuestDailySave(const recv_quest_dailysave& reply)
{
    if (!IsGood(reply)) return false;
    TakeCounts(reply.fail, DataGlobal::LstCntQuestDaily);
    return true;
}

// Works like SetQuestDailySave, for the achievements.
bool SetQuestAchivementSave(const recv_quest_achivesave& reply)
{
    if (!IsGood(reply)) return false;
    TakeCounts(reply.fail, DataGlobal::LstCntQuestAchievement);
    return true;
}

// ---- rewards ----

template<class Reply> bool SetQuestReward(const Reply& reply)
{
    // Serves daily quests and achievements alike, so both replies need the fields `asset` and
    // `hero`. ShowReward comes last, when assets and heroes are both booked.
    if (!Keep(reply)) return false;
    SetReward(reply.asset);
    LogHeroCards(reply.hero, 4);
    SetReward(reply.hero);
    ShowReward();
    return true;
}

bool SetAttendanceDay(const recv_attendance_day& reply)
{
    if (!IsGood(reply)) return false;
    DataTime& time = User().DataTime;
    const int day = StringToInt(reply.day);
    // The day is kept between 1 and the number of rewards. With 28 rewards 28 stays, while 0 and
    // 29 both become 1.
    time.AttendanceDay = day >= 1 && day <= int(DataGlobal::LstAttendanceReward.size()) ? day : 1;
    time.IsAttendance = StringToInt(reply.status) == 1;
    return true;
}

// Special and normal heroes are logged with different numbers, and other kinds are not logged. The
// hero with the first id has an event name of its own.
void LogAttendanceHero(int heroid)
{
    constexpr int firstHero = 1'000'001;
    const eCharacterType kind = DataHeroBase::GetIDToChar(heroid);
    if (kind == eCharacterType::HeroSpecial) LogHero("get_special_hero", heroid, 99);
    if (kind == eCharacterType::HeroNormal) LogHero(heroid == firstHero ? "get_1st_hero" : "get_hero", heroid, 2);
}

bool SetAttendanceReward(const recv_attendance_reward& reply)
{
    if (!Keep(reply)) return false;
    // The reply to a claim has no status field read here, so the day is marked as attended
    // directly.
    User().DataTime.IsAttendance = true;
    Take(User().DataTime.AttendanceDay, reply.day);
    SetReward(reply.asset);
    // One log entry is made for each element of `receive`: a hero with three elements is logged
    // three times, one with an empty list not at all.
    for (const chero& hero : reply.hero)
        for (size_t i = 0; i < hero.receive.size(); i++) LogAttendanceHero(StringToInt(hero.hero_id));
    SetReward(reply.hero);
    ShowReward();
    return true;
}
}

void WebPacket::Send_attendance_day(CallBack success, CallBack fail, CallBack error)
{
    Ask<attendance_day>({success, fail, error}, SetAttendanceDay);
}

void WebPacket::Send_attendance_reward(CallBack success, CallBack fail, CallBack error)
{
    // With ISNOTPACKET set, WithoutServer makes the answer and Ask is not reached. `error` is not
    // used on this path.
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::AttendanceReward(), success, fail);
    // The request sends the day that the game holds, as last set by an attendance reply.
    Ask<attendance_reward>({success, fail, error}, SetAttendanceReward,
        [](attendance_reward& ask) { ask.day = std::to_string(User().DataTime.AttendanceDay); });
}

void WebPacket::Send_quest_list(CallBack success, CallBack fail, CallBack error)
{
    Ask<quest_list>({success, fail, error}, SetQuestList);
}
void WebPacket::Send_quest_dailylist(CallBack success, CallBack fail, CallBack error)
{
    Ask<quest_dailylist>({success, fail, error}, SetQuestDailyList);
}
void WebPacket::Send_quest_achivelist(CallBack success, CallBack fail, CallBack error)
{
    Ask<quest_achivelist>({success, fail, error}, SetQuestAchivementList);
}

void WebPacket::Send_quest_dailyreward(eDaily edaily, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::QuestDailyReward(edaily), success, fail);
    // The count is read at the time of the call and copied into the lambda. A quest without a
    // counter is sent with 0.
    const auto& counter = DataGlobal::LstCntQuestDaily.FindKey(edaily);
    const std::string count = std::to_string(counter ? counter->CurCount : 0);
    Ask<quest_dailyreward>({success, fail, error}, SetQuestReward<recv_quest_dailyreward>, [=](quest_dailyreward& ask) {
        ask.name = NameOf(edaily);
        ask.cnt = count;
    });
}

void WebPacket::Send_quest_achivereward(eAchievement eachievement, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::QuestAchievementReward(eachievement), success, fail);
    Ask<quest_achivereward>({success, fail, error}, SetQuestReward<recv_quest_achivereward>, [=](quest_achivereward& ask) {
        // Here the counter is looked up while the request is filled, so level and count are those
        // of that moment.
        const auto& counter = DataGlobal::LstCntQuestAchievement.FindKey(eachievement);
        ask.category = NameOf(eachievement);
        // Asks for the level after the last claimed one: with 2 claimed it sends 3, and without a
        // counter it sends 1.
        ask.curreward = std::to_string(counter ? counter->RewardCount + 1 : 1);
        ask.curcnt = std::to_string(counter ? counter->CurCount : 0);
    });
}

void WebPacket::Send_quest_save(CallBack success, CallBack fail, CallBack error)
{
    // Both lists go out in one request, and SetQuestSave then overwrites the counters that the
    // reply names.
    Ask<quest_save>({success, fail, error}, SetQuestSave, [](quest_save& ask) {
        ask.daily = CountsOf(DataGlobal::LstCntQuestDaily);
        ask.achive = CountsOf(DataGlobal::LstCntQuestAchievement);
    });
}

void WebPacket::Send_quest_dailysave(CallBack success, CallBack fail, CallBack error)
{
    Ask<quest_dailysave>({success, fail, error}, SetQuestDailySave,
        [](quest_dailysave& ask) { ask.save = CountsOf(DataGlobal::LstCntQuestDaily); });
}

void WebPacket::Send_quest_achivesave(CallBack success, CallBack fail, CallBack error)
{
    Ask<quest_achivesave>({success, fail, error}, SetQuestAchivementSave,
        [](quest_achivesave& ask) { ask.save = CountsOf(DataGlobal::LstCntQuestAchievement); });
}
