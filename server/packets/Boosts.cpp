// Permanent buffs, boosts for some minutes, and the reward for the time away.
#include "rules/packets/Boosts.h"

#include "rules/DataGlobal.h"
#include "rules/progress/Boost.h"
#include "rules/progress/TableBuff.h"
#include "server/account/Progress.h"
#include "server/account/Standing.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
Reply BuffList(const buff_list&, Account& account)
{
    std::vector<recv_buff_list::cbuff> buffs;
    for (const Progress& buff : account.buffs) buffs.push_back({buff.name, std::to_string(buff.count)});
    return Accept().With("buff", buffs);
}

Reply BuffLevelup(const buff_levelup& ask, Account& account)
{
    const auto buff = eDataBuff(ReadEnum(NamesOf(eDataBuff{}), ask.type, true).value_or(0));
    const int level = BuffLevel(account, buff);
    // The row of the next level holds its price and conditions: at level 4, row 5 is looked up. No
    // row means that the buff is at its highest level.
    const auto next = TableBuff::Find(buff, level + 1);
    if (!next) return Refuse("buff_levelup_maxlevel").With("type", ask.type).With("cur_level", level);
    const int best = std::max(BestStage(account), StringToInt(ask.max_stage)); // the game may be ahead of its last report
    if (!next->IsOpen(best, VipLevel(account))) return Refuse("buff_levelup_lock").With("cur_vip_point", account.vip_point);
    if (account.return_point < next->upgradecoin)
        return Refuse("buff_levelup_returnpoint").With("cur_return_point", account.return_point);

    // All refusals lie above this line, so a refused upgrade has cost nothing.
    account.return_point -= next->upgradecoin;
    Progress& owned = FindProgress(account.buffs, NameOf(buff));
    owned.count++;
    return Accept()
        .With("type", owned.name)
        .With("cur_vip_point", account.vip_point)
        .With("cur_level", owned.count)
        .With("cur_return_point", account.return_point);
}

Reply GameEfficiency(const game_efficiency& ask, Account& account)
{
    // Both lists are indexed by kind - 1 and must keep the same order, which is also that of
    // eBoost: 1 is auto merge, 2 card charging, 3 battle speed.
    constexpr std::string SavedClock::*kept[] = {
        &SavedClock::automergetime, &SavedClock::cardchargetime, &SavedClock::battlespeedtime};
    constexpr std::string SavedFlags::*used[] = {
        &SavedFlags::isfreeautoplay, &SavedFlags::isfreecharging, &SavedFlags::isfreebattlespeed};
    const int kind = StringToInt(ask.efficiency_type);
    const auto how = PaidBy(StringToInt(ask.how));
    // Made before anything is taken, so it tells the untouched diamonds. Every refusal below uses
    // it, also for an unknown kind or way of paying.
    const Reply refusal = Refuse("insufficientdia").With("cur_diamond", account.dia);
    // The range of kind must be checked before it is used as an index into the two lists.
    if (kind < 1 || kind > 3 || (how != PaidBy::Diamonds && how != PaidBy::Advert && how != PaidBy::Tutorial)) return refusal;
    const Boost boost = Boost::Of(eBoost(kind), DataGlobal::Base);
    const int lesson = int(boost.lesson);
    // The lesson of card charging ends with a free use. When that request must be repeated, the report that the lesson is over
    // comes before it.
    const bool isInLesson = account.tutorial_id == lesson || account.tutorial_id == lesson + 1;
    // The flag is set by any use of this boost, so the way through the lesson can't give a second
    // free one.
    const bool isFirst = account.savecheck.*used[kind - 1] != "1";
    const bool isDue = Has(account.due, lesson) || (boost.lesson == TutorialID::UnlockCardCharge && isInLesson && isFirst);
    // Tutorial use needs a lesson that is due; the other ways depend on the price alone.
    if ((how == PaidBy::Tutorial && !isDue) || account.dia < boost.Dia(how)) return refusal;

    account.dia -= boost.Dia(how);
    if (how == PaidBy::Tutorial) std::erase(account.due, lesson); // the game reports it, too, but may be closed before
    const auto seconds = int(boost.Seconds(how));
    account.AddBoost(kept[kind - 1], seconds);
    account.savecheck.*used[kind - 1] = "1"; // as the game notes it
    return Accept().With("efficiency_type", kind).With("increased_seconds", seconds).With("cur_diamond", account.dia);
}

Reply GameOffreward(const game_offreward& ask, Account& account)
{
    if (!account.offline) return Refuse("game_offreward_no").With("diamond", account.dia);
    // A copy, because the reset below destroys the original before its amounts are paid.
    const recv_game_start::coff_reward waiting = *account.offline;
    const bool isDoubled = StringToInt(ask.type) == 2;
    // Only type 2 doubles and costs diamonds; any other type takes the single reward for nothing.
    const int64_t price = isDoubled ? StringToLong(waiting.x2dia) : 0;
    if (price > account.dia) return Refuse("insufficientdia").With("diamond", account.dia);

    account.dia -= price;
    // Clearing the reward makes a further request end in game_offreward_no until a new one is set.
    account.offline.reset();
    account.offline_second = 0;
    Payout paid(account);
    // Doubling pays the whole list twice, the hero included: 300 gold is added as 300 and 300.
    for (int i = 0; i < (isDoubled ? 2 : 1); i++)
    {
        paid.Add(ConstClass::ITEM_GOLD, StringToLong(waiting.gold));
        paid.Add(ConstClass::ITEM_HUSTONE, StringToLong(waiting.stonehu));
        paid.Add(ConstClass::ITEM_FISTONE, StringToLong(waiting.stonefi));
        paid.Add(ConstClass::ITEM_ANSTONE, StringToLong(waiting.stonean));
        paid.Add(ConstClass::ITEM_NASTONE, StringToLong(waiting.stonena));
        paid.Add(waiting.hero);
    }
    return Accept().With("diamond", account.dia).With(paid);
}
}

void AddBoostPackets(Packets& packets)
{
    packets.Add(BuffList);
    packets.Add(BuffLevelup);
    packets.Add(GameEfficiency);
    packets.Add(GameOffreward);
}
