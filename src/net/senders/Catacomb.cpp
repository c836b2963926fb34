// The catacomb. Entries, tickets and rewards are the server's; the game tells what a run has collected.
#include "rules/packets/Catacomb.h"

#include "foundation/ConstClass.h"
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "state/UnitBaseData.h"

using namespace Replies;

namespace
{
ZOrnaCatacombMgr& Catacomb() { return UnitBaseData::Instance().mZOrnaCatacombMgr; }

bool SetCatacombList(const recv_catacomb_list& reply)
{
    if (!IsGood(reply)) return false;
    WebPacketReceived& received = WebPacket_Receive::mWebPacketReceived;
    // The old value is read and the flag raised in one step. Only the first good list builds the
    // decks; later ones refresh the entries but leave the decks as they are in the game.
    const bool isDeckKnown = std::exchange(received.IsCatacombDeck, true);
    for (const auto& entry : reply.catacomb)
    {
        Catacomb().SetCatacomb(entry);
        DataGlobal::Recorder.SetCatacomb(entry);
        if (!isDeckKnown) UnitBaseData::Instance().MakeCatacombDeck(StringToInt(entry.tribe), entry.deck);
    }
    // Raised after the loop, so whoever sees the flag finds all entries of the reply in place.
    received.IsCatacomb = true;
    return true;
}

// The result popup shows what the server has granted, not what was collected.
template<class Reply> bool SetCatacombRun(const Reply& reply)
{
    if (!Keep(reply)) return false;
    Catacomb().SetCatacombEnd(reply);
    SetReward(reply.asset);
    SetReward(reply.hero);
    ShowReward();
    return true;
}

// Unlike the end of a run, a bought ticket brings no reward popup: the entry with its tickets and
// the diamonds are replaced by what the server says.
bool SetCatacombBuyTicket(const recv_catacomb_buyticket& reply)
{
    if (!IsGood(reply)) return false;
    Catacomb().SetCatacomb(reply);
    Take(User().Dia(), reply.cur_diamond);
    Screens::ShowMoney();
    return true;
}

std::string CollectedOf(int itemid) // "" for none
{
    std::string count;
    // The list holds amounts in the packed form of rewards, so MakeRewardCnt has to turn each into
    // a plain count. If an id occurs twice, the later entry wins; the counts are not summed.
    for (const auto& [id, value] : Catacomb().mLstItem)
        if (id == itemid) count = std::to_string(TableReward::MakeRewardCnt(value));
    return count;
}
}

// Before the connection counts as made, the list is asked for whatever the stage. After that the
// catacomb stage has to be reached, and otherwise the caller gets error "-1", not the success "0"
// that the buff and exploration lists give.
void WebPacket::Send_catacomb_list(CallBack success, CallBack fail, CallBack error)
{
    if (!ISWEBCONNECT() || DataGlobal::IsCatacombStage()) Ask<catacomb_list>({success, fail, error}, SetCatacombList);
    else if (error) error("-1");
}

// The reply is only checked: starting changes nothing in the game's own data here. The grade goes
// out under the name tribe, as in the other catacomb requests.
void WebPacket::Send_catacomb_start(int grade, CallBack success, CallBack fail, CallBack error)
{
    Ask<catacomb_start>(
        {success, fail, error}, IsAccepted<recv_catacomb_start>, [=](catacomb_start& ask) { ask.tribe = std::to_string(grade); });
}

void WebPacket::Send_catacomb_end(int grade, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::CatacombReward(), success, fail);
    // The deck is made once, before the request, so each filling sends the same one. The kills and
    // the collected items are read inside the filler instead, and so are those of the moment it
    // runs.
    const std::string deck = UnitBaseData::Instance().MakeCatacombDeck(grade);
    Ask<catacomb_end>({success, fail, error}, SetCatacombRun<recv_catacomb_end>, [=](catacomb_end& ask) {
        ask.tribe = std::to_string(grade);
        ask.deck = deck;
        ask.step = std::to_string(UnitBaseData::Instance().CurCatacombKill());
        ask.gold = CollectedOf(ConstClass::ITEM_GOLD);
        ask.return_point = CollectedOf(ConstClass::ITEM_RETURNPOINT);
        ask.hero = TableReward::MakeString(Catacomb().mLstHero);
    });
}

void WebPacket::Send_catacomb_sweep(int grade, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::CatacombReward(), success, fail);
    // A sweep sends no deck, kills or collected items, as no run was played, but its reply is
    // handled by the same template as the end of a run.
    Ask<catacomb_sweep>({success, fail, error}, SetCatacombRun<recv_catacomb_sweep>,
        [=](catacomb_sweep& ask) { ask.tribe = std::to_string(grade); });
}

void WebPacket::Send_catacomb_buyticket(int grade, CallBack success, CallBack fail, CallBack error)
{
    Ask<catacomb_buyticket>(
        {success, fail, error}, SetCatacombBuyTicket, [=](catacomb_buyticket& ask) { ask.tribe = std::to_string(grade); });
}
