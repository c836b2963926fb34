/*
 * Tracks timed effects on three levels. A Buff is what one source has given, with its remaining
 * time and value; a BuffManager holds the entries of one kind and finds them by source; a
 * BuffTable knows which kinds are in use and in what order they were opened. Time and loss of
 * value flow down from the manager to its entries, and those that end are collected first and
 * removed after the loop, when the clear action is told of them.
 */
#include "battle/skills/Buff.h"

#include "battle/units/UnitBase.h"

#include <algorithm>
#include <cmath>

Buff::Buff(UnitBase* source, float time, float value, BuffLabels labels)
    : mUnitBase(source),
      mTime(time),
      mValue(value),
      mBaseTime(time),
      mBaseValue(value),
      mLstBuff(std::move(labels))
{
}

bool Buff::Updata(float deltatime, const Action& tick)
{
    // Ticks when the whole seconds change: from 3.1 to 2.9 it does, from 2.9 to 2.7 it doesn't. A
    // buff of 3 seconds thus ticks as it leaves 3, 2 and 1, but not when it runs out. A frame that
    // spans several seconds ticks once.
    if (tick && std::trunc(mTime) != std::trunc(mTime - deltatime)) tick(*this); // which may lengthen it
    mTime -= deltatime;
    const bool isOver = mTime <= 0;
    mTime = std::max(mTime, 0.0f);
    return isOver;
}

// Values add up but times don't: the longer one stays. With a limit of 8, 5 and 4 make 8; a limit
// of 0 or less means none. The base values stay as they were.
void Buff::AddBuff(float time, float value, float limit)
{
    mTime = std::max(mTime, time);
    mValue += value;
    if (limit > 0) mValue = std::min(mValue, limit);
}

// Time and value are compared separately: 3 seconds of 10, offered 5 seconds of 4, become 5
// seconds of 10. The result is also the new base.
void Buff::SetBuff(float time, float value) { ChangeBuff(std::max(mTime, time), std::max(mValue, value)); }

void Buff::ChangeBuff(float time, float value)
{
    mTime = mBaseTime = time;
    mValue = mBaseValue = value;
}

// Refills up to the base value and returns what didn't fit: 70 of 100 given 50 becomes 100 and
// returns 20.
float Buff::IncBuff(float value)
{
    const float filled = mValue + value;
    mValue = std::min(filled, mBaseValue);
    return filled - mValue;
}

// Returns what the next entry has to bear. One that can't bear the whole is emptied and passes on
// the full value: 30 against 50 leaves 0 and returns 50.
float Buff::DecBuff(float value)
{
    const bool canBear = mValue >= value;
    mValue = canBear ? mValue - value : 0;
    return canBear ? 0 : value;
}

// ---- all of a kind -----------------------------------------------------------------------------------------------------

BuffManager::Entry BuffManager::Find(UnitBase* source) const
{
    const auto found = std::ranges::find(mDicBuff, Ref(source), &Buff::mUnitBase);
    return found == mDicBuff.end() ? nullptr : *found;
}

BuffManager::Entry BuffManager::Add(UnitBase* source, float time, float value, const Labels& labels)
{
    return mDicBuff.emplace_back(std::make_shared<Buff>(source, time, value, labels));
}

// A source that already has an entry strengthens it instead of getting a second one.
BuffManager::Entry BuffManager::AddBuff(UnitBase* source, float time, float value, const Labels& labels, float limit)
{
    const Entry own = Find(source);
    if (!own) return Add(source, time, value, labels);
    own->AddBuff(time, value, limit);
    return own;
}

BuffManager::Entry BuffManager::SetBuff(UnitBase* source, float time, float value, const Labels& labels)
{
    const Entry own = Find(source);
    if (!own) return Add(source, time, value, labels);
    own->SetBuff(time, value);
    return own;
}

BuffManager::Entry BuffManager::ChangeBuff(UnitBase* source, float time, float value)
{
    const Entry own = Find(source);
    if (own) own->ChangeBuff(time, value);
    return own;
}

void BuffManager::RemoveBuff(UnitBase* source, const Buff::Action& clear)
{
    if (const Entry own = Find(source)) Remove({own}, clear);
}

// The list of ended entries shares ownership, so an entry outlives its removal until clear has
// seen it. Entries that are already gone from mDicBuff are skipped, so clear isn't called for
// them.
void BuffManager::Remove(const std::vector<Entry>& ended, const Buff::Action& clear)
{
    for (const Entry& entry : ended)
        if (std::erase(mDicBuff, entry) > 0 && clear) clear(*entry);
}

bool BuffManager::UpdateBuff(float deltatime, const Buff::Action& tick, const Buff::Action& clear)
{
    std::vector<Entry> ended;
    for (size_t i = 0; i < mDicBuff.size(); i++) // a tick may kill the unit, which clears them
    {
        // A copy, not a reference: it keeps the entry alive if the tick empties mDicBuff, and the
        // index loop reads the size anew each time.
        const Entry entry = mDicBuff[i];
        if (entry->Updata(deltatime, tick)) ended.push_back(entry);
    }
    Remove(ended, clear);
    return IsEnd();
}

float BuffManager::IncBuff(float value)
{
    if (value == 0) return 0;
    for (const Entry& entry : mDicBuff)
    {
        value = entry->IncBuff(value);
        if (value == 0) break;
    }
    return value;
}

// Entries are drained in the order in which they were added, until nothing is left to bear.
// Erasing waits until after the loop, which it would otherwise invalidate.
float BuffManager::DecBuff(float value, const Buff::Action& clear)
{
    std::vector<Entry> ended;
    for (const Entry& entry : mDicBuff)
    {
        if (value == 0) break;
        value = entry->DecBuff(value);
        if (entry->IsEnd()) ended.push_back(entry);
    }
    Remove(ended, clear);
    return value;
}

float BuffManager::Value() const
{
    float sum = 0;
    for (const Entry& entry : mDicBuff) sum += entry->mValue;
    return sum;
}

float BuffManager::BaseValue() const
{
    float sum = 0;
    for (const Entry& entry : mDicBuff) sum += entry->mBaseValue;
    return sum;
}

bool BuffManager::IsSign(std::string_view sign) const
{
    // Only the first label of an entry counts as its sign.
    return std::ranges::any_of(
        mDicBuff, [sign](const Entry& entry) { return !entry->mLstBuff.empty() && entry->mLstBuff[0] == sign; });
}

// ---- all kinds ---------------------------------------------------------------------------------------------------------

BuffManager& BuffTable::Open(eBuff ebuff)
{
    // Has must be asked before the bit is set, so that a kind enters order_ just once. With one
    // bit for each kind, the values of eBuff must stay below 64.
    if (!Has(ebuff)) order_[count_++] = ebuff;
    present_ |= uint64_t(1) << int(ebuff);
    return (*this)[ebuff];
}

void BuffTable::DropIfEmpty(eBuff ebuff)
{
    if (!Has(ebuff) || !(*this)[ebuff].IsEnd()) return;
    present_ &= ~(uint64_t(1) << int(ebuff));
    // The remaining kinds close up and keep their order: of three, dropping the second leaves the
    // first and third, and count_ becomes 2.
    count_ -= std::ranges::remove(std::span(order_.data(), count_), ebuff).size();
}

bool BuffTable::IsSign(std::string_view sign) const
{
    return std::ranges::any_of(std::span(order_.data(), count_), [&](eBuff ebuff) { return (*this)[ebuff].IsSign(sign); });
}

void BuffTable::Clear()
{
    // Has to run before count_ is reset, since that gives the span its length.
    for (const eBuff ebuff : std::span(order_.data(), count_)) (*this)[ebuff].Clear();
    present_ = count_ = 0;
}
