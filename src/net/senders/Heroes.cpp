// Merging cards to heroes; levels, grades and exchange of special heroes. The server decides what becomes of them.
#include "rules/packets/Heroes.h"

#include "foundation/ConstClass.h"
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/quests/Quests.h"

using namespace Replies;

namespace
{
// Both merge requests must show the server the whole board and the cards waiting for room. The
// texts are built when the filler runs, so they show the cards as they are then.
template<class Request> void FillCards(Request& ask)
{
    ask.merge_slot = Screens::Board();
    ask.extra_slot = User().MakeStringRestoreCardLst();
}

// The merge board reads the kept reply and makes the card.
bool SetHeroMergeNormal(const recv_hero_mergenormal& reply) { return Keep(reply); }

// Only the assets are booked here; the reply is kept for whoever shows the result of the merge.
bool SetHeroMergeSpecial(const recv_hero_mergespecial& reply)
{
    if (!Keep(reply)) return false;
    SetReward(reply.asset);
    return true;
}

// Gives null if the player has no hero with this unique id. The handlers below test for that and
// still take the purse from the reply.
std::shared_ptr<CardCreateInformation> HeroOf(const std::string& hero_inst_id)
{
    return User().FindSpecialCardUID(StringToLong(hero_inst_id));
}

// The level is the one the server names, not the one that was asked for.
bool SetHeroLevelUp(const recv_hero_levelup& reply)
{
    if (!Keep(reply)) return false;
    if (const auto hero = HeroOf(reply.hero_inst_id)) hero->SetLevelUp(StringToInt(reply.cur_level));
    Take(User().Gold(), reply.cur_gold);
    Screens::ShowMoney();
    return true;
}

// The reply brings the count of copies left and the id of the upgraded card. Both are set on the
// hero the player already has, so his unique id stays the same and no second entry appears.
bool SetHeroUpgrade(const recv_hero_upgrade& reply)
{
    if (!Keep(reply)) return false;
    if (const auto hero = HeroOf(reply.hero_inst_id))
    {
        Take(hero->cardCount_, reply.cur_hero_cnt);
        hero->SetGradeUp(StringToInt(reply.hero_id));
    }
    TakeStones(reply);
    Screens::ShowMoney();
    return true;
}

// The hero goes back to his starting level, and the purse takes the server's cur_gold. HeroReset
// reads reset_gold from the same kept reply to list the refund.
bool SetHeroReset(const recv_hero_reset& reply)
{
    if (!Keep(reply)) return false;
    if (const auto hero = HeroOf(reply.hero_inst_id)) hero->InitLevel();
    Take(User().Gold(), reply.cur_gold);
    Take(User().Dia(), reply.cur_diamond);
    Screens::ShowMoney();
    return true;
}

bool SetHeroExChange(const recv_hero_exchange& reply)
{
    // A reply without a hero counts as failed although it has been kept, and no counts or diamonds
    // change.
    if (!Keep(reply) || !reply.IsHero()) return false;
    // First the heroes given away get their remaining counts, then the one received is added with
    // his own id and count. A given hero that isn't found is skipped.
    for (const auto& given : reply.exchange_hero)
        if (const auto hero = HeroOf(given.hero_inst_id)) Take(hero->cardCount_, given.cur_hero_cnt);
    User().AddHero(StringToInt(reply.hero_id), StringToLong(reply.hero_inst_id), 1, StringToInt(reply.cur_hero_cnt));
    Take(User().Dia(), reply.cur_diamond);
    Screens::ShowMoney();
    DataGlobal::AddQuestAchievement(eAchievement::hero_exchange, 1);
    return true;
}
}

// Lists the gold paid back by the last reset, and nothing if no reset reply is kept. It doesn't
// drop the reply, so calling it again gives the same list, and it changes no purse itself.
RewardList WebPacket_Receive::HeroReset()
{
    RewardList refund;
    if (!mrecv_hero_reset) return refund;
    // A RewardList holds packed amounts, so the plain number has to go through Pack first.
    refund.Add(ConstClass::ITEM_GOLD, TableReward::Pack(eRewardMulti::none, StringToLong(mrecv_hero_reset->reset_gold)));
    return refund;
}

void WebPacket::Send_hero_mergenormal(CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::MergeNormal(), success, fail);
    // FillCards is itself the filler, since a normal merge has nothing to tell but the cards.
    Ask<hero_mergenormal>({success, fail, error}, SetHeroMergeNormal, FillCards<hero_mergenormal>);
}

void WebPacket::Send_hero_mergespecial(int heroid1, int heroid2, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::MergeSpecial(heroid1, heroid2), success, fail);
    Ask<hero_mergespecial>({success, fail, error}, SetHeroMergeSpecial, [=](hero_mergespecial& ask) {
        FillCards(ask);
        // The two heroes go out as one text: 101 and 102 become "101,102".
        ask.merge = Format("{0},{1}", heroid1, heroid2);
    });
}

void WebPacket::Send_hero_levelup(int64_t hero_inst_id, int level, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::HeroLevelup(hero_inst_id, level), success, fail);
    Ask<hero_levelup>({success, fail, error}, SetHeroLevelUp, [=](hero_levelup& ask) {
        ask.hero_inst_id = std::to_string(hero_inst_id);
        ask.level = std::to_string(level);
    });
}

void WebPacket::Send_hero_upgrade(int64_t hero_inst_id, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::HeroUpgrade(hero_inst_id), success, fail);
    Ask<hero_upgrade>(
        {success, fail, error}, SetHeroUpgrade, [=](hero_upgrade& ask) { ask.hero_inst_id = std::to_string(hero_inst_id); });
}

void WebPacket::Sned_hero_reset(int64_t herouid, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::HeroReset(herouid), success, fail);
    // The leading :: picks the handler at namespace scope, past any member of that name.
    Ask<hero_reset>({success, fail, error}, ::SetHeroReset, [=](hero_reset& ask) { ask.hero_inst_id = std::to_string(herouid); });
}

// Both arguments are unique ids of single heroes, not card ids as in Send_hero_mergespecial. The
// reply then says how many copies of each are left.
void WebPacket::Send_hero_exchange(int64_t herouid1, int64_t herouid2, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::HeroExchange(herouid1, herouid2), success, fail);
    Ask<hero_exchange>({success, fail, error}, SetHeroExChange, [=](hero_exchange& ask) {
        ask.slot1 = std::to_string(herouid1);
        ask.slot2 = std::to_string(herouid2);
    });
}
