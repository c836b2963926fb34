// Merging cards to heroes; levels, grades and exchange of special heroes.
#include "rules/packets/Heroes.h"

#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroDraw.h"
#include "rules/heroes/HeroGrowth.h"
#include "rules/merge/CardInformation.h"
#include "server/account/Report.h"
#include "server/account/Sale.h"
#include "server/account/Standing.h"
#include "server/packets/Packets.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/HeroTables.h"

#include <algorithm>

namespace
{
// Normal cards are numbered by their level. Behind number 10 stand the shining ones of that level.
int LevelOfCard(int id)
{
    // An id that is not a normal hero counts as level 0, so the level tests below turn it away
    // without a check of their own.
    return DataHeroBase::GetIDToChar(id) == eCharacterType::HeroNormal ? DataHeroBase::GetIDToNumber(id) : 0;
}
bool IsShining(int id) { return LevelOfCard(id) > CardInformation::HighLightLevel; }

// Gathers the normal cards of the top level, either plain or shining, and draws one of them. The
// lower bound matters for the plain draw: without it every lower card, and every special hero with
// its level 0, would count as not shining. Returns 0 if no row of the table fits.
int DrawTopCard(Random& dice, bool isShining)
{
    std::vector<int> cards;
    for (const hero_tableData& row : JsonTableMgr::Instance().HeroTable())
        if (LevelOfCard(row.id_) >= CardInformation::HighLightLevel && IsShining(row.id_) == isShining) cards.push_back(row.id_);
    return cards.empty() ? 0 : cards[size_t(dice.Below(int(cards.size())))];
}

// Stores the board that came with the request, then draws the new top card. The card goes only
// into the reply and is not put on the stored board here.
Reply HeroMergeNormal(const hero_mergenormal& ask, Account& account, Realm& realm)
{
    StoreBoard(account, ReadIds(ask.merge_slot), ask.extra_slot);
    account.lv10_made++;
    // The counter was raised one line earlier, so the first merge sees 1 and is left to chance,
    // while the second sees 2 and shines for certain. In that case the right side is not
    // evaluated.
    const bool isShining =
        account.lv10_made == 2 || IsShiningDrawn(DataGlobal::Base, BuffValue(account, eDataBuff::getshinytier), realm.dice);
    return Accept().With("hero_id", DrawTopCard(realm.dice, isShining));
}

// Turns two top cards into a special hero. The cards are taken from a local copy of the board,
// which is stored only once both were found and a hero was drawn, so a refusal changes nothing.
Reply HeroMergeSpecial(const hero_mergespecial& ask, Account& account, Realm& realm)
{
    const std::vector<int> pair = ReadIds(ask.merge);
    std::vector<int> board = ReadIds(ask.merge_slot);
    if (pair.size() != 2) return Refuse("game_ping_verifynormalhero");
    for (const int card : pair)
    {
        // Each card found is cleared from the copy before the next is sought. A pair that names
        // the same card twice therefore needs it twice on the board: with only one there, the
        // second round finds nothing and refuses.
        const auto place = std::find(board.begin(), board.end(), card);
        if (place == board.end() || LevelOfCard(card) < CardInformation::HighLightLevel)
            return Refuse("game_ping_verifynormalhero");
        *place = 0;
    }

    // The two truth values add up to 0, 1 or 2 shining cards. The last argument is true while the
    // account has no special hero at all, so it must be read before the payout below.
    const int won = HeroDraw::Merged(realm.dice, IsShining(pair[0]) + IsShining(pair[1]), account.heroes.empty());
    if (!won) return Refuse("game_ping_verifynormalhero");

    StoreBoard(account, board, ask.extra_slot);
    Payout paid(account);
    paid.Add(won, 1);
    const int grade = int(DataHeroBase::GetIDToGrade(won));
    // The table is asked with the grade less one, so grade 3 reads entry 2.
    paid.Add(ConstClass::ITEM_BATTLEPOINT, JsonTableMgr::Instance().SpecialChanceTable().Get(grade - 1).battle_point_);
    const int deal = OpenHotDeal(account);
    realm.Tell(account, won, "0");
    // Dereferenced without a test: this relies on the payout above having put the hero into the
    // account, so it must stay behind it.
    const Hero& hero = *account.FindFamily(won);
    return Accept()
        .With("hero_id", won)
        .With("hero_inst_id", hero.iid)
        .With("cur_hero_cnt", hero.num)
        .With("asset", paid.Assets())
        .With("hotdeal", deal)
        .With("hotdeal_start", account.hotdeal_start);
}

// The request names the level to reach, not a number of steps, so one request can buy several
// levels. Refusals carry the level or gold that the server holds.
Reply HeroLevelup(const hero_levelup& ask, Account& account)
{
    Hero* hero = account.FindHero(ask.hero_inst_id);
    if (!hero) return Refuse("hero_levelup_ownhero");
    const int level = StringToInt(ask.level);
    // Only a rise gets past here, so the price below is asked for a range that goes upwards. A
    // hero at level 5 is refused for 5 or less, while 8 buys three levels at once.
    if (level <= hero->lev) return Refuse("hero_levelup_samelevel").With("hero_inst_id", hero->iid).With("cur_level", hero->lev);
    if (level > HeroGrowth::LevelLimit(hero->tid))
        return Refuse("hero_levelup_maxlevel").With("hero_inst_id", hero->iid).With("cur_level", hero->lev);
    // Must be worked out before the level is overwritten, since it runs from the old level to the
    // new one. Gold that matches the price exactly is enough and leaves 0.
    const int64_t price = HeroGrowth::LevelGold(hero->lev, level);
    if (price > account.gold) return Refuse("wronggold").With("cur_gold", account.gold);

    account.gold -= price;
    hero->lev = level;
    return Accept().With("hero_inst_id", hero->iid).With("cur_gold", account.gold).With("cur_level", hero->lev);
}

// The order of the names is the order of the tribe_stone array, which HeroUpgrade indexes by tribe
// less one.
Reply WithTribeStones(Reply reply, const Account& account)
{
    return reply.With("cur_stonehu", account.tribe_stone[0])
        .With("cur_stonefi", account.tribe_stone[1])
        .With("cur_stonean", account.tribe_stone[2])
        .With("cur_stonena", account.tribe_stone[3]);
}

Reply WithCopies(Reply reply, const Hero& hero)
{
    return reply.With("hero_inst_id", hero.iid).With("hero_id", hero.tid).With("cur_hero_cnt", hero.num);
}

Reply HeroUpgrade(const hero_upgrade& ask, Account& account, Realm& realm)
{
    Hero* hero = account.FindHero(ask.hero_inst_id);
    if (!hero) return Refuse("hero_upgrade_nohero");
    int stones = 0, copies = 0;
    // Fills in the price in stones and copies for the hero's present id. A result of false is
    // answered as the highest grade reached.
    if (!JsonTableMgr::Instance().SpecialUpgrade(hero->tid, stones, copies)) return WithCopies(Refuse("hero_upgrade_max"), *hero);
    if (hero->num < copies) return WithCopies(Refuse("hero_upgrade_herocount"), *hero);
    // A reference, so the subtraction below reaches the account. Tribe 1 pays from element 0,
    // which the reply calls cur_stonehu.
    int64_t& owned = account.tribe_stone[size_t(DataHeroBase::GetIDToTribe(hero->tid)) - 1];
    if (owned < stones) return WithTribeStones(Refuse("hero_upgrade_nostone"), account);

    owned -= stones;
    hero->num = HeroGrowth::CopiesAfterUpgrade(hero->num, copies);
    // The next grade of a hero has an id that is 1000 higher, so 2001 would become 3001. Tribe and
    // price were looked up with the old id; the announcement and the reply use the new one.
    // Instance id and level stay.
    hero->tid += 1000;
    realm.Tell(account, hero->tid, "1");
    return WithTribeStones(WithCopies(Accept(), *hero), account);
}

Reply HeroReset(const hero_reset& ask, Account& account)
{
    Hero* hero = account.FindHero(ask.hero_inst_id);
    if (!hero) return Refuse("hero_reset_nohero");
    // At level 1 there is no level to take back, and the diamonds would be spent for nothing.
    if (hero->lev <= 1) return Refuse("hero_reset_level_1").With("hero_inst_id", hero->iid);
    if (account.dia < DataGlobal::Base.hero_reset_dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    // Taken before the level falls to 1, as it is reckoned from the level reached so far.
    const int64_t refund = HeroGrowth::SpentGold(hero->lev);
    account.dia -= DataGlobal::Base.hero_reset_dia;
    account.gold += refund;
    hero->lev = 1;
    return Accept()
        .With("hero_inst_id", hero->iid)
        .With("reset_gold", refund)
        .With("cur_gold", account.gold)
        .With("cur_diamond", account.dia)
        .With("cur_level", hero->lev);
}

// Gives one copy of two heroes for a third that is first obtained at the same grade.
Reply HeroExchange(const hero_exchange& ask, Account& account, Realm& realm)
{
    for (const std::string& slot : {ask.slot1, ask.slot2})
        if (!account.FindHero(slot)) return Refuse("hero_exchange_nohero").With("hero_inst_id", slot).With("cur_hero_cnt", 0);
    Hero* first = account.FindHero(ask.slot1);
    Hero* second = account.FindHero(ask.slot2);
    // What counts is the grade at which a hero is first obtained, not the one it was upgraded to
    // since.
    const eHeroGradeType grade = JsonTableMgr::Instance().BirthGrade(first->tid);
    if (grade != JsonTableMgr::Instance().BirthGrade(second->tid)) return Refuse("hero_exchange_notsamegrade");
    // Both slots may name the same hero. Then both subtractions below hit one count, so the number
    // needed depends on it.
    const int needed = HeroGrowth::CopiesForExchange(first == second);
    if (first->num < needed || second->num < needed) return Refuse("hero_exchange_nomaterial");
    // Drawn before anything is paid, so a draw that yields no hero costs neither diamonds nor
    // copies.
    const int won = HeroDraw::OneBornAt(realm.dice, grade, {first->tid, second->tid});
    if (!won) return Refuse("hero_exchange_nomaterial");
    if (account.dia < DataGlobal::Base.hero_exchange_dia) return Refuse("insufficientdia").With("cur_diamond", account.dia);

    account.dia -= DataGlobal::Base.hero_exchange_dia;
    first->num--;
    second->num--;
    Payout(account).Add(won, 1);
    std::vector<recv_hero_exchange::cexchange_hero> given;
    // The payout may have added to the account's heroes, so both are looked up again by slot
    // instead of through the earlier pointers. If both slots name one hero, it is listed twice
    // with the same final count.
    for (const std::string& slot : {ask.slot1, ask.slot2}) given.push_back({slot, std::to_string(account.FindHero(slot)->num)});
    const Hero& hero = *account.FindFamily(won);
    return Accept()
        .With("hero_id", won)
        .With("hero_inst_id", hero.iid)
        .With("cur_hero_cnt", hero.num)
        .With("cur_diamond", account.dia)
        .With("exchange_hero", given);
}
}

void AddHeroPackets(Packets& packets)
{
    // The kind of packet follows from the first parameter of the function, so a new answer needs
    // just one more line here.
    packets.Add(HeroMergeNormal);
    packets.Add(HeroMergeSpecial);
    packets.Add(HeroLevelup);
    packets.Add(HeroUpgrade);
    packets.Add(HeroReset);
    packets.Add(HeroExchange);
}
