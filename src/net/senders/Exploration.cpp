// Sending heroes out to explore.
#include "net/senders/Exploration.h"

#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/merge/CardCreateInformation.h"
#include "rules/modes/ExplorationTable.h"

using namespace Replies;

namespace
{
// The text "17,21" gives the ids 17 and 21. Empty text returns early with no ids, so the result
// doesn't hang on what Split makes of it.
std::vector<int64_t> ReadUniqueIds(std::string_view text) // "17,21"
{
    std::vector<int64_t> ids;
    if (text.empty()) return ids;
    for (const std::string_view id : Split(text, ',')) ids.push_back(StringToLong(id));
    return ids;
}

// Only numbers from find up to max are cast. Anything else becomes none, so an unexpected status
// can't yield an eFind value outside the known range.
eFind MakeStatus(std::string_view text)
{
    const int status = StringToInt(text);
    return status >= int(eFind::find) && status <= int(eFind::max) ? eFind(status) : eFind::none;
}

// The old lists are emptied only once the reply is known to be good, so a failed request leaves
// the board as it was. TakeExplorations then fills it again.
bool SetExploreList(const recv_explore_list& reply)
{
    if (!IsGood(reply)) return false;
    DataGlobal::LstMakeExploration.clear();
    DataGlobal::LstExplorationHero.clear();
    TakeExplorations(reply.explore);
    WebPacket_Receive::mWebPacketReceived.IsExplore = true;
    return true;
}

bool SetExploreDispatch(const recv_explore_dispatch& reply)
{
    if (!IsGood(reply)) return false;
    for (const auto& entry : reply.dispatch)
    {
        // The search covers only the explorations on offer; an entry for another one is skipped
        // and the rest are still handled.
        const auto exploration = DataGlobal::FindMakeExplorationTable(StringToInt(entry.explore_id));
        if (!exploration) continue;
        exploration->eFind = eFind::find;
        exploration->SetTime(GUtil::StringToFloat(entry.remain_sec));
        exploration->LstTribeHero.clear();
        // The server names heroes by their unique ids, while the party is held as card ids. An id
        // that belongs to none of the player's heroes takes no place: if only the first and third
        // are found, the party has two members in slots 0 and 1.
        for (const std::string* uid : {&entry.hero_inst_id1, &entry.hero_inst_id2, &entry.hero_inst_id3})
            if (const auto hero = User().FindSpecialCardUID(StringToLong(*uid)))
                exploration->LstTribeHero.push_back(hero->cardInfo_->cardID_);
    }
    return true;
}

bool SetExploreReward(const recv_explore_reward& reply)
{
    if (!Keep(reply)) return false;
    // One reply can settle several explorations, with their ids joined by commas. They are closed
    // before TakeExplorations runs, because that call overwrites the status, heroes and time of
    // those listed again.
    for (const int64_t id : ReadUniqueIds(reply.explore_id))
        if (const auto exploration = DataGlobal::FindMakeExplorationTable(int(id)))
        {
            exploration->ClearTribeHero();
            exploration->SetReward();
        }
    TakeExplorations(reply.explore);
    // Check runs in a second pass, when all the new entries are in place.
    for (const auto& entry : reply.explore)
        if (const auto exploration = DataGlobal::FindMakeExplorationTable(StringToInt(entry.explore_id))) exploration->Check();
    SetReward(reply.asset);
    SetReward(reply.hero);
    ShowReward();
    return true;
}

// Turns a party slot back into a unique id for the request. A slot past the end of the party and a
// hero that is no longer found both give "", so a party of two sends its third id empty.
std::string UniqueIdIn(const ExplorationTable& exploration, size_t slot)
{
    const auto hero =
        slot < exploration.LstTribeHero.size() ? User().FindSpecialCardNoGrade(exploration.LstTribeHero[slot]) : nullptr;
    return hero ? std::to_string(hero->CardUID_) : "";
}
}

void TakeExplorations(const std::vector<recv_explore_list::cexplore>& explorations)
{
    for (const auto& entry : explorations)
    {
        // This searches the full table, not only those on offer, since a listed exploration may be
        // new to the board.
        const auto exploration = DataGlobal::FindExplorationTable(StringToInt(entry.explore_id));
        if (!exploration) continue;
        // Removing first keeps an exploration from standing in the list twice when the server
        // names it again.
        DataGlobal::LstMakeExploration.RemoveValue(exploration);
        DataGlobal::LstMakeExploration.Add(exploration->Group, exploration);
        // Clearing comes before the setters, so that nothing of the former round mixes with the
        // status, heroes and time written next.
        exploration->ClearTable();
        exploration->eFind = MakeStatus(entry.status);
        exploration->SetHero(ReadUniqueIds(entry.hero));
        exploration->SetTime(GUtil::StringToFloat(entry.remain_sec));
    }
}

// Before the exploration stage success hears "0" without a request. SendGameLoad relies on that,
// as it finishes only in this callback.
void WebPacket::Send_explore_list(CallBack success, CallBack fail, CallBack error)
{
    if (DataGlobal::IsExplorationStage()) Ask<explore_list>({success, fail, error}, SetExploreList);
    else if (success) success("0");
}

// Ids that are no longer on offer are left out. If none remains, no request is sent and none of
// the three callbacks runs, so a caller must not wait for one.
void WebPacket::Send_explore_dispatch(const std::vector<int>& lstid, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::ExploreDispatch(lstid), success, fail);
    std::vector<explore_dispatch::cdispatch> parties; // as they are now: leaving the screen between two attempts breaks them up
    for (const int id : lstid)
        if (const auto exploration = DataGlobal::FindMakeExplorationTable(id))
            parties.push_back(
                {std::to_string(id), UniqueIdIn(*exploration, 0), UniqueIdIn(*exploration, 1), UniqueIdIn(*exploration, 2)});
    if (parties.empty()) return; // yesterday's offers are gone, and the board is closing
    Ask<explore_dispatch>({success, fail, error}, SetExploreDispatch, [=](explore_dispatch& ask) { ask.dispatch = parties; });
}

void WebPacket::Send_explore_reward(int explore_id, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::ExploreReward(explore_id), success, fail);
    Ask<explore_reward>(
        {success, fail, error}, SetExploreReward, [=](explore_reward& ask) { ask.explore_id = std::to_string(explore_id); });
}
