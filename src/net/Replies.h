// What the handlers of replies share. The server counts: most replies bring totals, which replace those of the game.
#pragma once

#include "foundation/ConstClass.h"
#include "foundation/GUtil.h"
#include "net/Ask.h"
#include "net/Screens.h"
#include "rules/WithoutServer.h"
#include "rules/packets/Rewards.h"
#include "state/DataUserMgr.h"

struct recv_stage_bossclear;

namespace Replies
{
using GUtil::StringToInt;
using GUtil::StringToLong;

inline DataUserMgr& User() { return DataUserMgr::Instance(); }

bool IsGood(const recverror& reply);                                                // not refused
template<class Reply> bool IsAccepted(const Reply& reply) { return IsGood(reply); } // for replies that change nothing in the game

// How a sender ends in a build without the server, after it has tried to do the work by itself.
void AnswerAlone(bool isDone, const WebPacket::CallBack& success, const WebPacket::CallBack& fail);

// Keeps a good reply, one of the KEPT_REPLIES, for the screen that asked; after a refusal nothing is kept.
template<class Reply> bool Keep(const Reply& reply)
{
    WebPacket_Receive::Slot(reply) = IsGood(reply) ? std::make_shared<Reply>(reply) : nullptr;
    return IsGood(reply);
}

// Replaces a total by the one in a reply; an empty text is 0.
inline void Take(int64_t& total, std::string_view text) { total = StringToLong(text); }
inline void Take(int32_t& total, std::string_view text) { total = StringToInt(text); }
template<class Reply> void TakeStones(const Reply& reply)
{
    DataItem& own = User().DataItem;
    Take(own.HuStone, reply.cur_stonehu);
    Take(own.FiStone, reply.cur_stonefi);
    Take(own.AnStone, reply.cur_stonean);
    Take(own.NaStone, reply.cur_stonena);
}

void TakeBossClear(const recv_stage_bossclear& reply); // an empty total stays as it was

// How far the player is in his quests: "gethero=3,combo=1".
template<class Counters> std::string CountsOf(const Counters& counters)
{
    std::string text;
    for (const auto& [kind, counter] : counters)
        if (counter) text += (text.empty() ? "" : ",") + counter->MakeString();
    return text;
}

void SetReward(const std::vector<casset>& assets); // takes the totals; cards to summon are added
void SetReward(const std::vector<chero>& heroes);
void AddReward(const std::vector<casset>& assets); // adds the amounts, since the server's gold total is older than the game's
void ShowReward();                                 // brings VIP level and main screen up to date

// What a login and a ping both bring: notices, and the monthly package with today's payout.
void TakeNews(const std::vector<cnotice>& notices, const std::vector<casset>& payout, const std::string& monthly,
    const std::string& monthly_time);

// For the studio's statistics: `event` says where the hero came from.
void LogHero(const char* name, int heroid, int event);
void LogHeroCards(const std::vector<chero>& heroes, int event);
}
