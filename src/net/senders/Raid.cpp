// The dark crack: a raid on one boss, with a ranking for each period.
#include "rules/packets/Raid.h"

#include "battle/lane/UnitBaseManager.h"
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/modes/DarkCrackRanking.h"
#include "state/UnitBaseData.h"

using namespace Replies;

namespace
{
// The player's own record, shared by the handlers below. Several replies write the same fields, so
// the latest one holds.
MyDarkCrackRanking& Own() { return DataGlobal::mMyDarkCrackRanking; }

// Replaces the whole list, so an empty reply empties it. The values are given by position and
// several are plain strings: a changed field order in DarkCrackRanking would mix them up here.
void TakeRankers(std::vector<std::shared_ptr<DarkCrackRanking>>& list, const std::vector<recv_worldboss_ranking::ctop10>& rankers)
{
    list.clear();
    for (const auto& ranker : rankers)
        list.push_back(std::make_shared<DarkCrackRanking>(DarkCrackRanking{
            ranker.icon, ranker.name, GUtil::StringToFloat(ranker.damage), ranker.comment, ranker.deck, ranker.maxstage}));
}

bool IsFighting()
{
    // The manager is asked only when it exists. Without it there is no fight.
    return UnitBaseManager::_isCreated() && UnitBaseManager::Instance().IsZOrna_DarkCrack() &&
        UnitBaseManager::Instance().ShownLane().mIsStart;
}

std::vector<float> ReadDays(std::string_view record) // "d1,d2"; a single 0 stands for no day
{
    std::vector<float> days;
    for (const std::string_view day : Split(record, ',')) days.push_back(GUtil::StringToFloat(day));
    // "0" gives an empty list, but "0,5" keeps both days, because a 0 among others is a day
    // without damage.
    if (days.size() == 1 && days[0] == 0) days.clear();
    return days;
}

bool SetDarkCrackRanking(const recv_worldboss_ranking& reply)
{
    if (!IsGood(reply)) return false;
    TakeRankers(DataGlobal::LstDarkCrackRanking, reply.top10);
    // Grade and DayCount have to be taken before the lines below that use them.
    Take(Own().Grade, reply.boss);
    Take(Own().Count, reply.count);
    Take(Own().Rank, reply.my_rank);
    Take(Own().TotalCount, reply.total_count);
    Take(Own().DayCount, reply.day_count);
    Own().Comment = reply.my_comment;
    Own().WeekDamage = GUtil::StringToFloat(reply.my_damage);
    Own().RemainSecond = GUtil::StringToDouble(reply.remain_seconds);
    Own().SetDamage(ReadDays(reply.daily_record));                              // counts its days back from DayCount
    if (!IsFighting()) UnitBaseData::Instance().SetDarkCrackGrade(Own().Grade); // a fight keeps its grade when a new day begins
    WebPacketReceived& received = WebPacket_Receive::mWebPacketReceived;
    // The exchange raises the flag and returns its old value, so only the first good reply sets
    // the deck. Later ones leave alone what the player has changed since.
    if (!std::exchange(received.IsDarkCrackDeck, true)) UnitBaseData::Instance().MakeDarkCrackDeck(reply.deck);
    received.IsDarkCrack = true;
    return true;
}

bool SetDarkCrackStart(const recv_worldboss_start& reply)
{
    if (!Keep(reply)) return false;
    Take(Own().Count, reply.count);
    return true;
}

// Used twice for one fight: for the request and again when its reply arrives. Without a manager
// the damage is 0.
float DamageOfFight() { return UnitBaseManager::_isCreated() ? UnitBaseManager::Instance().DamageCurDarkCrack() : 0; }

bool SetDarkCrackEnd(const recv_worldboss_end& reply)
{
    if (!Keep(reply)) return false;
    UnitBaseData::Instance().mZOrnaDarkCrackMgr.SetDarkCrack(reply);
    Take(Own().Count, reply.count);
    // The damage is read anew from the manager, not from the reply, so the fight's figure must
    // last until the answer is here.
    Own().TodayDamage += DamageOfFight();
    SetReward(reply.asset);
    SetReward(reply.hero);
    ShowReward();
    return true;
}

// The rankers go into the list of the period before, while Rank and TotalCount land in the same
// fields that SetDarkCrackRanking fills.
bool SetDarkCrackRewardInfo(const recv_worldboss_rewardinfo& reply)
{
    if (!IsGood(reply)) return false;
    Take(Own().Rank, reply.my_rank);
    Take(Own().TotalCount, reply.total_count);
    Own().SetReward(reply.reward);
    Own().IsReward = reply.IsRewardGet();
    TakeRankers(DataGlobal::LstBeforeDarkCrackRanking, reply.rank_array);
    return true;
}

bool SetDarkCrackRewardGet(const recv_worldboss_rewardget& reply)
{
    if (!Keep(reply)) return false;
    // Lowered once the claim is accepted, so the reward is not offered again.
    Own().IsReward = false;
    SetReward(reply.asset);
    SetReward(reply.hero);
    ShowReward();
    return true;
}

bool SetDarkCrackComment(const recv_worldboss_comment& reply)
{
    if (!IsGood(reply)) return false;
    // The reply does not bring the text back: it is the one that Send_worldboss_comment kept in
    // SendComment.
    Own().Comment = Own().SendComment;
    return true;
}
}

void WebPacket::Send_worldboss_ranking(CallBack success, CallBack fail, CallBack error)
{
    // With a connection but outside a dark crack stage nothing is sent, and the caller gets "-1"
    // through `error`. Without a connection the call still goes to Ask.
    if (!ISWEBCONNECT() || DataGlobal::IsDarkCrackStage()) Ask<worldboss_ranking>({success, fail, error}, SetDarkCrackRanking);
    else if (error) error("-1");
}

void WebPacket::Send_worldboss_start(CallBack success, CallBack fail, CallBack error)
{
    // The same condition as for the ranking. Send_worldboss_end does not have it, so a fight that
    // has begun can still be reported when the condition no longer holds.
    if (!ISWEBCONNECT() || DataGlobal::IsDarkCrackStage()) Ask<worldboss_start>({success, fail, error}, SetDarkCrackStart);
    else if (error) error("-1");
}

void WebPacket::Send_worldboss_end(CallBack success, CallBack fail, CallBack error)
{
    Ask<worldboss_end>({success, fail, error}, SetDarkCrackEnd, [](worldboss_end& ask) {
        const std::string& name = User().DataUser.Name;
        ask.damage = ShortestText(DamageOfFight());
        // Without an argument this gives the deck as text; with one, as in SetDarkCrackRanking, it
        // takes the deck from the text.
        ask.deck = UnitBaseData::Instance().MakeDarkCrackDeck();
        // A player who has not chosen a name yet would otherwise appear in the request with an
        // empty one.
        ask.name = name.empty() ? "NEW USER" : name;
        ask.icon = std::to_string(User().DataTime.ProfileIndex);
    });
}

void WebPacket::Send_worldboss_rewardinfo(CallBack success, CallBack fail, CallBack error)
{
    Ask<worldboss_rewardinfo>({success, fail, error}, SetDarkCrackRewardInfo);
}
void WebPacket::Send_worldboss_rewardget(CallBack success, CallBack fail, CallBack error)
{
    Ask<worldboss_rewardget>({success, fail, error}, SetDarkCrackRewardGet);
}

void WebPacket::Send_worldboss_comment(const std::string& comment, CallBack success, CallBack fail, CallBack error)
{
    Ask<worldboss_comment>({success, fail, error}, SetDarkCrackComment, [=](worldboss_comment& ask) {
        // Kept in SendComment first, then copied into the request. Comment itself changes only
        // when the server has accepted.
        ask.comment = Own().SendComment = comment;
        ask.name = User().DataUser.Name;
        ask.icon = std::to_string(User().DataTime.ProfileIndex);
    });
}
