/*
 * Credits rewards to an account and remembers them for the reply. Reward strings and lists are
 * broken down to single ids, which go to a balance, a boost, the monthly package, the waiting
 * cards or a special hero. What was credited is noted in two lists, and Assets and Heroes join
 * these with the totals that the account has when they are called. Whoever builds the reply
 * therefore has to do it after the last Add.
 */
#include "server/account/Payout.h"

#include "foundation/ConstClass.h"
#include "rules/modes/ZOrnaCatacombMgr.h"
#include "server/Reply.h"
#include "server/account/Rights.h"
#include "server/account/Standing.h"

#include <algorithm>
#include <limits>

namespace
{
constexpr int LastItem = 999'999;

// Stops at the greatest number: amounts that a game reports can be of any size.
template<class T> T Sum(T one, int64_t other)
{
    // The room below Most is worked out before adding, so the sum cannot overflow. An int32_t
    // stops at its own limit: 2,000,000,000 and 500,000,000 give 2,147,483,647.
    return T(std::min(int64_t(one) + std::min(other, Account::Most - int64_t(one)), int64_t(std::numeric_limits<T>::max())));
}

void Note(std::vector<std::pair<int, int64_t>>& list, int id, int64_t count)
{
    const auto found = std::find_if(list.begin(), list.end(), [id](const auto& entry) { return entry.first == id; });
    if (found == list.end()) list.emplace_back(id, count);
    else found->second = Sum(found->second, count);
}

// A VIP level that brings more free tries in the catacomb brings them at once.
void AddVipPoints(Account& account, int64_t count)
{
    ZOrnaCatacombMgr catacomb;
    catacomb.LoadRules();
    // The level follows from vip_point, so the old count of tries must be read before the points
    // are added. If it rises from 2 to 3, each grade gets one more try now, and tries already used
    // stay used.
    const int before = catacomb.TotalFreeCnt(VipLevel(account));
    account.vip_point = Sum(account.vip_point, count);
    for (Catacomb& grade : account.catacomb) grade.free += catacomb.TotalFreeCnt(VipLevel(account)) - before;
}
}

void Payout::Add(std::string_view reward)
{
    RewardList items, heroes;
    TableReward::MakeReward(reward, items, heroes);
    Add(items);
    Add(heroes);
}

void Payout::Add(const RewardList& reward)
{
    // The stage reached by the present tribe goes into the count; Add(int, int64_t) takes its
    // count as it is.
    for (const auto& [id, count] : reward) Add(id, TableReward::MakeRewardCnt(count, account_.RewardStage()));
}

void Payout::Add(int id, int64_t count)
{
    if (count <= 0) return;
    if (id > LastItem) return AddHero(id, count);
    // The special cases come before Item, which also knows ITEM_VIPPOINT and would add the points
    // without the free tries. An id that nobody knows returns before Note, so the reply does not
    // claim it.
    if (id == ConstClass::ITEM_AUTOPLAY_NOLIMIT) ExtendMonthly(account_, 30.0 * double(count));
    else if (id == ConstClass::ITEM_CHARGESPEED_1) account_.AddBoost(&SavedClock::cardchargetime, 3600 * count);
    else if (id == ConstClass::ITEM_VIPPOINT) AddVipPoints(account_, count);
    else if (int64_t* amount = account_.Item(id)) *amount = Sum(*amount, count);
    else return;
    Note(items_, id, count);
}

void Payout::AddHero(int id, int64_t count)
{
    if (DataHeroBase::GetIDToChar(id) == eCharacterType::HeroNormal)
    {
        const auto found =
            std::find_if(account_.extra.begin(), account_.extra.end(), [id](const CardCount& card) { return card.id == id; });
        if (found == account_.extra.end()) account_.extra.push_back({id, count});
        else found->count = Sum(found->count, count);
    }
    else if (DataHeroBase::GetIDToChar(id) == eCharacterType::HeroSpecial)
    {
        Hero* hero = account_.FindFamily(id);
        // A new hero begins with num 0 and gets the count below, so a first reward of 3 leaves num
        // at 3.
        if (!hero) hero = &account_.heroes.emplace_back(Hero{account_.next_iid++, id});
        hero->tid = std::max(hero->tid, id); // of one family, so the larger id is the higher grade
        hero->num = Sum(hero->num, count);
    }
    else return;
    Note(heroes_, id, count);
}

std::vector<casset> Payout::Assets() const
{
    std::vector<casset> assets;
    for (const auto& [id, count] : items_)
    {
        const int64_t* amount = account_.Item(id);
        // An item without a balance, such as the monthly package, shows the paid count as its
        // total.
        const casset asset{std::to_string(id), std::to_string(count), std::to_string(amount ? *amount : count)};
        if (id != ConstClass::ITEM_CHARGESPEED_1) assets.push_back(asset);
        else assets.insert(assets.end(), size_t(count), {asset.id, "1", "1"}); // the game counts one hour for each record
    }
    return assets;
}

std::vector<chero> Payout::Heroes() const
{
    std::vector<chero> heroes;
    for (const auto& [id, count] : heroes_)
    {
        // The search goes by family because the hero may have a higher grade than the id that was
        // paid.
        const Hero* hero = account_.FindFamily(id);
        heroes.push_back({std::to_string(id), std::to_string(hero ? hero->iid : 0), std::to_string(count),
            std::to_string(hero ? hero->num : 0)});
    }
    return heroes;
}

Reply& Reply::With(const Payout& paid) { return With("asset", paid.Assets()).With("hero", paid.Heroes()); }
