/*
 * Turns reward texts and granted lists into pairs of id and packed count, and such pairs back into
 * text. A text is split at commas, ReadEntry parses each entry, and the id decides whether it
 * lands among the items or the heroes. A packed value has two layouts, so counts are written
 * through Pack and read through CountOf or MakeRewardCnt.
 */
#include "rules/TableReward.h"

#include "base/Text.h"
#include "foundation/Bit.h"
#include "foundation/ConstUtil.h"
#include "foundation/GUtil.h"
#include "rules/packets/Rewards.h"

#include <algorithm>
#include <limits>

namespace
{
constexpr int64_t IsLarge = int64_t(1) << 62; // the rest of such a value is the count alone

// A large value spends its high half on the count, so the flag has to be tested before the halves
// are taken apart.
eRewardMulti MultiOf(int64_t value) { return value & IsLarge ? eRewardMulti::none : eRewardMulti(BIT::BD_LONGTOHINT(value)); }
int64_t CountOf(int64_t value) { return value & IsLarge ? value & ~IsLarge : BIT::BD_LONGTOLINT(value); }

int64_t ReadCount(std::string_view text)
{
    const int64_t whole = GUtil::StringToLong(text);
    return whole != 0 ? whole : GUtil::StringToInt(text); // fractions are cut
}

// "10001=5*maxstage". False when there is more than one "=".
bool ReadEntry(std::string_view text, RewardList::Pair& entry)
{
    const auto factors = Split(text, '*');
    // Exactly one "*" gives a multiplier: "10003=20*maxstage" splits into "10003=20" and
    // "maxstage". With more of them the multiplier is none.
    const auto multi = factors.size() == 2 ? ConstUtil::ToEnum(factors[1], eRewardMulti::none) : eRewardMulti::none;
    const auto parts = Split(factors[0], '=');
    if (parts.size() > 2) return false;
    // An id without "=" counts once, so "1000010" is one copy.
    entry = {GUtil::StringToInt(parts[0]), TableReward::Pack(multi, parts.size() == 2 ? ReadCount(parts[1]) : 1)};
    return true;
}

template<class Take> void ReadEntries(std::string_view reward, const Take& take)
{
    if (reward.empty() || reward == "none" || reward == "0") return;
    RewardList::Pair entry;
    // An entry that cannot be read is skipped, and those after it still count.
    for (const std::string_view text : Split(reward, ','))
        if (ReadEntry(text, entry)) take(entry);
}

bool IsHero(const RewardList::Pair& entry) { return entry.key > 999'999; }
}

void TableReward::SetName(std::string_view name) { eReward = ConstUtil::ToEnum(name, ::eReward::none); }
void TableReward::SetReward(std::string_view reward) { MakeReward(reward, LstItem, LstHero); }

void TableReward::MakeReward(std::string_view reward, RewardList& lstitem, RewardList& lsthero)
{
    lstitem.clear();
    lsthero.clear();
    ReadEntries(reward, [&](const RewardList::Pair& entry) { (IsHero(entry) ? lsthero : lstitem).push_back(entry); });
}

void TableReward::MakeRewardItem(std::string_view reward, RewardList& lstitem)
{
    RewardList heroes;
    MakeReward(reward, lstitem, heroes);
}

void TableReward::MakeRewardHero(std::string_view reward, RewardList& lsthero)
{
    RewardList items;
    MakeReward(reward, items, lsthero);
}

void TableReward::MakeRewardHero(const std::vector<std::string>& lstreward, RewardList& lsthero)
{
    lsthero.clear();
    RewardList::Pair entry;
    for (const std::string& text : lstreward)
    {
        // Ends the whole list, while an empty text only skips its own place. Entries with item ids
        // are dropped.
        if (text == "none") return;
        if (!text.empty() && ReadEntry(text, entry) && IsHero(entry)) lsthero.push_back(entry);
    }
}

void TableReward::MakeRewardItem(const std::vector<casset>& assets, RewardList& lstitem)
{
    lstitem.clear();
    for (const casset& asset : assets)
        lstitem.Add(GUtil::StringToInt(asset.id), Pack(eRewardMulti::none, GUtil::StringToLong(asset.receive)));
}

void TableReward::MakeRewardHero(const std::vector<chero>& heroes, RewardList& lsthero)
{
    lsthero.clear();
    for (const chero& hero : heroes)
        lsthero.Add(GUtil::StringToInt(hero.hero_id), Pack(eRewardMulti::none, GUtil::StringToLong(hero.receive)));
}

void TableReward::MakeTribe(std::string_view tribes, std::vector<eTribeType>& lsttribe)
{
    // Has to come before the clear, so that "none" keeps the tribes already in the list.
    if (tribes == "none") return;
    lsttribe.clear();
    for (const std::string_view tribe : Split(tribes, ',')) lsttribe.push_back(ConstUtil::ToEnum(tribe, eTribeType::none));
}

std::string TableReward::MakeString(const RewardList& lst)
{
    std::string text;
    for (const auto& [id, value] : lst)
    {
        if (!text.empty()) text += ',';
        text += Format("{0}={1}", id, CountOf(value));
        if (MultiOf(value) != eRewardMulti::none) text += '*' + std::string(NameOf(MultiOf(value)));
    }
    return text;
}

int64_t TableReward::Pack(eRewardMulti multi, int64_t count)
{
    constexpr int64_t largest = std::numeric_limits<int32_t>::max();
    // A number without a name would fill the high half and could set bit 62, which would make a
    // small count look like a large one.
    if (NameOf(multi).empty()) multi = eRewardMulti::none; // a text may name any number
    if (count <= largest) return BIT::BD_INTTOLONG(int32_t(multi), int32_t(count));
    // Without a multiplier, 3,000,000,000 is kept whole beside the flag. With maxstage it is cut
    // to 2,147,483,647, since the multiplier needs the high half.
    return multi == eRewardMulti::none ? IsLarge | count : BIT::BD_INTTOLONG(int32_t(multi), int32_t(largest));
}

int64_t TableReward::MakeRewardCnt(int64_t value, int maxstage)
{
    // A player without any stage still gets the count once: 20*maxstage gives 700 at stage 35 and
    // 20 at stage 0.
    return MultiOf(value) == eRewardMulti::maxstage ? CountOf(value) * std::max(maxstage, 1) : CountOf(value);
}

// The target is not emptied first. A multiplier is not applied, so 20*maxstage adds 20. Each sum
// is packed anew, so two counts of 2,000,000,000 move to the large layout and do not overflow the
// low half.
void TableReward::AddMakeRewardItem(const RewardList& from, RewardList& lstitem)
{
    for (const auto& [id, value] : from)
    {
        const int place = lstitem.FindKeyIndex(id);
        if (place < 0) lstitem.Add(id, Pack(eRewardMulti::none, CountOf(value)));
        else lstitem.SetValue(place, Pack(eRewardMulti::none, CountOf(lstitem[size_t(place)].value) + CountOf(value)));
    }
}

void TableReward::AddMakeReward(const RewardList& items, const RewardList& heroes, RewardList& lstitem, RewardList& lsthero)
{
    AddMakeRewardItem(items, lstitem);
    AddMakeRewardHero(heroes, lsthero);
}
