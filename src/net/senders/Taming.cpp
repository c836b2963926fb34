// Heroes that can be tamed: one offer in each slot.
#include "rules/packets/Taming.h"

#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/quests/Quests.h"

#include <algorithm>

using namespace Replies;

namespace
{
// Used by the list and by its renewal. An offer that exists is updated in place, so those who hold
// it see the change, and slots that the reply doesn't mention keep their offers.
void TakeOffers(const std::string& renewals, const std::vector<recv_hero_taminglist::cslot>& slots)
{
    Take(DataGlobal::mCurHeroTamingCount, renewals);
    for (const auto& entry : slots)
    {
        const int slot = StringToInt(entry.no);
        // The first reply for a slot creates its offer; later ones find it.
        if (!DataGlobal::LstHeroTamingCnt.FindKey(slot))
            DataGlobal::LstHeroTamingCnt.TryAdd(slot, std::make_shared<HeroTamingFind>());
        HeroTamingFind& offer = *DataGlobal::LstHeroTamingCnt.FindKey(slot);
        offer.Slot = slot;
        Take(offer.ID, entry.id);
        offer.IsAcquire = StringToInt(entry.get_yn) == 1;
        Take(offer.TryCnt, entry.try_cnt);
    }
}

bool SetHeroTamingList(const recv_hero_taminglist& reply)
{
    if (!IsGood(reply)) return false;
    TakeOffers(reply.renewal_cnt, reply.slot);
    // Together with a filled list this keeps Send_hero_taminglist from asking again, until
    // PrevReset clears it.
    WebPacket_Receive::mIsReceiveHeroTaming = true;
    return true;
}

bool SetHeroTamingRenewal(const recv_hero_tamingrenewal& reply)
{
    if (!IsGood(reply)) return false;
    TakeOffers(reply.renewal_cnt, reply.slot);
    Take(User().Dia(), reply.cur_diamond);
    Screens::ShowMoney();
    return true;
}

// A row of the slot's offers; none when the table has lost it.
std::shared_ptr<HeroTaming> RowOf(const HeroTamingFind& offer)
{
    // Offers point to table rows by slot and ID together. The result can be null, so check it
    // before use.
    return DataGlobal::LstHeroTaming.Find(
        offer.Slot, [&offer](const std::shared_ptr<HeroTaming>& row) { return row->ID == offer.ID; });
}

// A missed try is refused by its code, but is a normal outcome.
bool SetHeroTaming(const recv_hero_taming& reply)
{
    const bool isMissed = WebPacket_Receive::IsResult(reply.result, "hero_taming_fail");
    // Lets two outcomes through, a tamed hero and a missed try. Other refusals change nothing.
    if (!IsGood(reply) && !isMissed) return false;
    // A missed try counts for the daily quest too.
    DataGlobal::AddQuestDaily(eDaily::herotaming, 1);
    // Set to null after a miss, so that a screen can't mistake the reply of an earlier success for
    // this one.
    WebPacket_Receive::mrecv_hero_taming = isMissed ? nullptr : std::make_shared<recv_hero_taming>(reply);
    const int heroid = StringToInt(reply.hero_id);
    if (!isMissed) User().AddHero(heroid, StringToLong(reply.hero_inst_id), 1, StringToInt(reply.cur_special_hero_cnt));
    const auto& offer = DataGlobal::LstHeroTamingCnt.FindKey(StringToInt(reply.slot_no));
    if (!offer) return false;

    offer->IsAcquire = !isMissed;
    // A miss takes the server's count of tries. A success fills the count up: if the row allows 5
    // tries and the second one succeeds, TryCnt becomes 5. Without a row the count stays as it
    // was.
    if (isMissed) Take(offer->TryCnt, reply.try_cnt);
    else if (const auto row = RowOf(*offer)) offer->TryCnt = row->MaxTryCount;
    Take(User().Dia(), reply.cur_diamond);
    Screens::ShowMoney();
    // The exchange sets the flag and returns its old value, so the save check goes out with the
    // first try and not again while the flag stays set.
    if (!std::exchange(DataGlobal::SaveCheck.IsHeroTaming, true)) WebPacket::Instance().Send_game_savecheck();

    // A miss gets the kind None and therefore matches neither of the two log lines.
    const eCharacterType kind = isMissed ? eCharacterType::None : DataHeroBase::GetIDToChar(heroid);
    if (kind == eCharacterType::HeroSpecial) LogHero("get_special_hero", heroid, 4);
    if (kind == eCharacterType::HeroNormal) LogHero("get_hero", heroid, 5);
    return true;
}
}

void WebPacket::Send_hero_taminglist(int type, CallBack success, CallBack fail, CallBack error)
{
    // Asks only when connected and when the list is still needed. Otherwise success comes at once
    // with "0", and the caller uses the offers that are already stored.
    if (ISWEBCONNECT() && !WebPacket_Receive::IsReceiveHeroTaming())
        return Ask<hero_taminglist>(
            {success, fail, error}, SetHeroTamingList, [=](hero_taminglist& ask) { ask.type = std::to_string(type); });
    if (success) success("0");
}

void WebPacket::Send_hero_tamingrenewal(int type, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET) return AnswerAlone(WithoutServer::TamingRenewal(type == 0), success, fail);
    Ask<hero_tamingrenewal>(
        {success, fail, error}, SetHeroTamingRenewal, [=](hero_tamingrenewal& ask) { ask.type = std::to_string(type); });
}

void WebPacket::Send_hero_taming(int slot, int now_yn, CallBack success, CallBack fail, CallBack error)
{
    if (ConstClass::ISNOTPACKET)
    {
        const std::string result = WithoutServer::Taming(slot, now_yn == 1);
        // An empty result means that the try couldn't be made and leads to fail. Otherwise the
        // caller must get the result itself, so this wrapper ignores the string that AnswerAlone
        // passes and hands on the one from Taming.
        const auto tell = [=](const std::string&) {
            if (success) success(result);
        };
        return AnswerAlone(!result.empty(), tell, fail);
    }
    Ask<hero_taming>({success, fail, error}, SetHeroTaming, [=](hero_taming& ask) {
        ask.slot = std::to_string(slot);
        ask.now_yn = std::to_string(now_yn);
    });
}
