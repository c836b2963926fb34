// The functions that answer the packets, one for each kind: all checks first, then what it does to the account. They work on a
// copy; the account changes only when the function has returned and the change was saved.
#pragma once

#include "foundation/ConstClass.h"
#include "foundation/GUtil.h"
#include "server/Realm.h"
#include "server/Reply.h"
#include "server/account/Payout.h"

#include <functional>
#include <string_view>
#include <unordered_map>

using GUtil::StringToInt;
using GUtil::StringToLong;

class Packets
{
public:
    Packets(); // all of them

    struct Answerer
    {
        std::function<Reply(const sendseq& ask, Account* account, Realm& realm)> answer;
        bool isOpen = false; // needs no session, and gets no account
    };
    const Answerer* Find(std::string_view packet) const;

    template<class Ask> void Add(Reply (*answer)(const Ask&, Account&))
    {
        Add<Ask>([answer](const Ask& ask, Account* account, Realm&) { return answer(ask, *account); }, false);
    }
    template<class Ask> void Add(Reply (*answer)(const Ask&, Account&, Realm&))
    {
        Add<Ask>([answer](const Ask& ask, Account* account, Realm& realm) { return answer(ask, *account, realm); }, false);
    }
    template<class Ask> void Add(Reply (*answer)(const Ask&, Realm&))
    {
        Add<Ask>([answer](const Ask& ask, Account*, Realm& realm) { return answer(ask, realm); }, true);
    }

private:
    template<class Ask, class Answer> void Add(Answer answer, bool isOpen)
    {
        const auto call = [answer](const sendseq& ask, Account* account, Realm& realm) {
            return answer(static_cast<const Ask&>(ask), account, realm);
        };
        packets_[KindOf<Ask>().name] = {call, isOpen};
    }

    std::unordered_map<std::string_view, Answerer> packets_;
};

void AddLoginPackets(Packets& packets);
void AddSavingPackets(Packets& packets);
void AddHeroPackets(Packets& packets);
void AddStagePackets(Packets& packets);
void AddBoostPackets(Packets& packets);
void AddGiftPackets(Packets& packets);
void AddQuestPackets(Packets& packets);
void AddMailPackets(Packets& packets);
void AddShopPackets(Packets& packets);
void AddPassPackets(Packets& packets);
void AddTamingPackets(Packets& packets);
void AddExplorationPackets(Packets& packets);
void AddCatacombPackets(Packets& packets);
void AddRaidPackets(Packets& packets);
void AddMemberPackets(Packets& packets);
