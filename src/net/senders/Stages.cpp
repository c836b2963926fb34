// Bosses, the return to an early stage, the rush over many, tribes and their ranking.
#include "rules/packets/Stages.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Engine.h"
#include "foundation/ToStringExtensions.h"
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/progress/StageRanking.h"
#include "state/UnitBaseData.h"

using namespace Replies;

// Touches just the amounts that the reply says it carries, so one that was left out can't
// overwrite what the player owns. It stands outside the unnamed namespace and can be used from
// other source files.
void Replies::TakeBossClear(const recv_stage_bossclear& reply)
{
    DataItem& own = User().DataItem;
    if (reply.IsGold()) Take(own.Gold, reply.cur_gold);
    if (reply.IsHuStone()) Take(own.HuStone, reply.cur_upgrade_stonehu);
    if (reply.IsFiStone()) Take(own.FiStone, reply.cur_upgrade_stonefi);
    if (reply.IsAnStone()) Take(own.AnStone, reply.cur_upgrade_stonean);
    if (reply.IsNaStone()) Take(own.NaStone, reply.cur_upgrade_stonena);
}

namespace
{
bool SetBossClear(const recv_stage_bossclear& reply)
{
    if (!IsGood(reply)) return false;
    TakeBossClear(reply);
    // After the amounts are taken, so the display shows the new ones.
    Screens::ShowMoney();
    return true;
}

// A return and a rush both leave for another stage; the lane shows how.
template<class Reply> void GoToStage(const Reply& reply, int64_t gold, DateTime& nextTime, bool isreturn)
{
    // The player's state is complete before the lane is told to move at the end, so that the lane
    // finds the new start stage, gold and stones.
    UnitBaseData::Instance().SetStartStage(StringToInt(reply.cur_stage));
    DataUserMgr& user = User();
    Take(user.Dia(), reply.cur_diamond);
    // The caller works out the gold, because a return and a rush get it in different ways.
    user.Gold() = gold;
    Take(user.RewardGold, reply.reward_gold);
    TakeStones(reply);
    // Despite its name, cool_seconds is read as a point in time and not as a duration:
    // 20210606120000 means noon on 6 June 2021. The reference leads to the caller's own timer, one
    // for returns and one for rushes.
    nextTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(reply.cool_seconds);
    Screens::ShowMoney();
    // The reply can arrive while no lane exists. The state above is kept then, and there is
    // nothing to move.
    if (!UnitBaseManager::_isCreated()) return;
    UnitBaseManager::Instance().mIsReturnAndImmediate = true;
    UnitBaseManager::Instance().ReturnZOrnaData(isreturn, false);
}

bool SetStageReturn(const recv_stage_stagereturn& reply)
{
    if (!IsGood(reply)) return false;
    Keep(reply);
    Take(User().ReturnPoint(), reply.cur_return_point);
    // Here the server's gold is taken as it stands, unlike in SetStageRush.
    GoToStage(reply, StringToLong(reply.cur_gold), User().DataTime.ReturnUtcTime, true);
    return true;
}

// The request doesn't tell the player's gold, so the server's total lacks what the lane has earned since the last ping.
bool SetStageRush(const recv_stage_stagerush& reply)
{
    if (!IsGood(reply)) return false;
    Keep(reply);
    Take(User().DataTime.FreeImmediateCnt, reply.remain_count);
    const bool isInTotal = WebPacket::Instance().IsOvertaken();
    // Suppose the player has 1000 gold, the server knew of 800 and the reward is 300. The server's
    // total of 1100 would lose 200, so 1000 + 300 = 1300 is used. When IsOvertaken() holds, the
    // server's total is taken instead. This must be worked out before GoToStage, which overwrites
    // the gold.
    const int64_t gold = isInTotal ? StringToLong(reply.cur_gold) : User().Gold() + StringToLong(reply.reward_gold);
    GoToStage(reply, gold, User().DataTime.ImmediateUtcTime, false);
    return true;
}

// The rows are filed under the tribe that StageRanking remembers from the request, as nothing here
// reads a tribe from the reply. They are added to what is there, so the list must have been
// emptied before the request.
bool SetStageRanking(const recv_stage_ranking& reply)
{
    if (!IsGood(reply)) return false;
    StageRanking& ranking = DataGlobal::StageRankingInfo;
    for (const auto& ranker : reply.ranker)
    {
        StageRankingData row;
        row.SetRanking(ranker);
        ranking.AddDataWithLastRequestTribe(row);
    }
    ranking.AddMyDataWithLastRequestTribe(reply.my_ranking, reply.my_stage, reply.my_deck);
    ranking.SetTotalUserCountWithLastRequestTribe(StringToInt(reply.total_count));
    WebPacket_Receive::mWebPacketReceived.IsStageRanking = true;
    return true;
}
}

void WebPacket::Send_stage_bossclear(int bossstage, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::BossClear(), success, fail);
    // The deck is read at the call and not when the request is filled, so a change of heroes in
    // between doesn't alter which deck is reported for this boss.
    Ask<stage_bossclear>(
        {success, fail, error}, SetBossClear, [=, deck = UnitBaseData::Instance().MakeStringMDeck()](stage_bossclear& ask) {
            UnitBaseData::Instance().TellStage(bossstage);
            ask.stage = std::to_string(bossstage);
            ask.deck = deck;
        });
}

void WebPacket::Send_stage_stagereturn(int type, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::StageReturn(type == 1), success, fail);
    Ask<stage_stagereturn>(
        {success, fail, error}, SetStageReturn, [=, stage = UnitBaseData::Instance().CurStage()](stage_stagereturn& ask) {
            // The stage is fixed at the call. From stage 120 the request says "120", while
            // TellStage gets 119; a boss clear, in contrast, tells the boss's own stage.
            UnitBaseData::Instance().TellStage(stage - 1);
            ask.stage = std::to_string(stage);
            ask.type = std::to_string(type);
        });
}

void WebPacket::Send_stage_returntribe(CallBack success, CallBack fail, CallBack error)
{
    // Tells the server the tribe as it is when the request is filled. The reply is merely checked
    // and changes nothing in the player's state.
    Ask<stage_returntribe>({success, fail, error}, IsAccepted<recv_stage_returntribe>,
        [](stage_returntribe& ask) { ask.tribe = std::to_string(int(UnitBaseData::Instance().meTribeType)); });
}

void WebPacket::Send_stage_stagerush(int type, int fromstage, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::StageRush(type == 1, fromstage), success, fail);
    Ask<stage_stagerush>({success, fail, error}, SetStageRush, [=](stage_stagerush& ask) {
        ask.stage = std::to_string(fromstage);
        ask.type = std::to_string(type);
    });
}

// The answer belongs to the tribe that was asked for last, so nobody may ask for another one meanwhile.
void WebPacket::Send_stage_ranking(int tribe, CallBack success, CallBack fail, CallBack error)
{
    if (IsSendPacket<stage_ranking>()) return;
    StageRanking& ranking = DataGlobal::StageRankingInfo;
    // Offline, the tribe that was asked for last stays untouched, because SetRequestTribe isn't
    // reached. When it isn't reached or declines, the caller still gets a success with "0" and can
    // go on with the ranking that is already there.
    if (!ISWEBCONNECT() || !ranking.SetRequestTribe(tribe))
    {
        if (success) success("0");
        return;
    }
    // Emptied before the request, since SetStageRanking only adds rows and a second answer would
    // otherwise double them.
    ranking.ClearStageRanking(tribe);
    // The time counts from the sending, not from the answer.
    ranking.SetRefreshSendTime(tribe, float(Time::RealNow()));
    Ask<stage_ranking>({success, fail, error}, SetStageRanking, [=](stage_ranking& ask) { ask.tribe = std::to_string(tribe); });
}
