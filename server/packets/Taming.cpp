// Heroes that can be tamed: four slots, each with an offer of its own for the day.
#include "rules/packets/Taming.h"

#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "server/account/Offers.h"
#include "server/account/Standing.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
// Offers heroes in slots, to be won by chance or bought with diamonds. OfferTaming fills
// account.taming, where a slot holds the two numbers by which FindOffer gets its table row.
// TellSlots clears account.taming_unseen and TameHero refuses while it is set, so the slots have
// to be told to the game, by the list or by a renewal, before a hero can be tamed.
std::shared_ptr<HeroTaming> FindOffer(const TamingSlot& slot)
{
    return DataGlobal::LstHeroTaming.Find(slot.no, [&slot](const auto& row) { return row->ID == slot.row; });
}

std::vector<recv_hero_taminglist::cslot> TellSlots(Account& account)
{
    // Marks the offers as seen, so call this only for a reply that carries the rows.
    account.taming_unseen = false;
    std::vector<recv_hero_taminglist::cslot> rows;
    for (const TamingSlot& slot : account.taming)
        rows.push_back({std::to_string(slot.no), std::to_string(slot.row), slot.got ? "1" : "0", std::to_string(slot.tries)});
    return rows;
}

Reply HeroTaminglist(const hero_taminglist&, Account& account, Realm& realm)
{
    // Drawn only when there are none, so asking for the list again does not change the offers.
    if (account.taming.empty()) OfferTaming(account, realm.dice);
    return Accept().With("renewal_cnt", account.taming_renewals).With("slot", TellSlots(account));
}

Reply HeroTamingrenewal(const hero_tamingrenewal& ask, Account& account, Realm& realm)
{
    constexpr int ForAdvert = 2;
    // Every type but 2 counts as free: it is held to the limit and uses up one renewal. Type 2
    // does neither.
    const bool isFree = StringToInt(ask.type) != ForAdvert;
    if (isFree && account.taming_renewals >= DataGlobal::Base.hero_taming_searchcount)
        return Refuse("hero_tamingrenewal_count").With("renewal_cnt", account.taming_renewals);

    if (isFree) account.taming_renewals++;
    OfferTaming(account, realm.dice);
    return Accept()
        .With("renewal_cnt", account.taming_renewals)
        .With("cur_diamond", account.dia)
        .With("slot", TellSlots(account));
}

Reply TameHero(const hero_taming& ask, Account& account, Realm& realm)
{
    if (account.taming_unseen) return Refuse("hero_taminglist_time"); // the game still shows yesterday's

    const int number = StringToInt(ask.slot);
    const bool isBought = StringToInt(ask.now_yn) == 1;
    const auto slot = std::find_if(
        account.taming.begin(), account.taming.end(), [number](const TamingSlot& other) { return other.no == number; });
    // Null both for an unknown slot number and for a slot whose row is not in the table. The next
    // test asks for it first, so slot is not read when nothing was found.
    const auto offer = slot == account.taming.end() ? nullptr : FindOffer(*slot);
    if (!offer || slot->got)
        return Refuse("hero_taming_already").With("slot_no", number).With("try_cnt", offer ? slot->tries : 0);
    // Buying passes over both the VIP class and the number of tries; only the diamonds limit it.
    if (!isBought && VipLevel(account) < offer->VipClass)
        return Refuse("hero_taming_lockslot").With("cur_vip_point", account.vip_point);
    if (!isBought && slot->tries >= offer->MaxTryCount)
        return Refuse("hero_taming_overcount").With("slot_no", number).With("try_cnt", slot->tries);
    if (isBought && offer->BuyDia > account.dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    // A try is counted before the draw, so a failed one is used up too. A purchase costs diamonds
    // and leaves the tries alone.
    if (isBought) account.dia -= offer->BuyDia;
    else slot->tries++;
    // A lost draw is an accepted request with a result code of its own, since the try has taken
    // place. A purchase never draws.
    if (!isBought && !offer->IsWon(realm.dice))
        return Accept()
            .With("result", ErrorCode("hero_taming_fail"))
            .With("slot_no", number)
            .With("try_cnt", slot->tries)
            .With("cur_diamond", account.dia);
    slot->got = true;
    account.tamed = true;
    Payout(account).Add(offer->HeroID, 1);
    // Looked up after the payout, so that the id and number sent include the hero just won; both
    // are 0 if none is found.
    const Hero* hero = account.FindFamily(offer->HeroID);
    return Accept()
        .With("slot_no", number)
        .With("try_cnt", slot->tries)
        .With("hero_id", offer->HeroID)
        .With("hero_inst_id", hero ? hero->iid : 0)
        .With("cur_special_hero_cnt", hero ? hero->num : 0)
        .With("cur_vip_point", account.vip_point)
        .With("cur_diamond", account.dia);
}
}

void AddTamingPackets(Packets& packets)
{
    packets.Add(HeroTaminglist);
    packets.Add(HeroTamingrenewal);
    packets.Add(TameHero);
}
