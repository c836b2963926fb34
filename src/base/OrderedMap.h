// A hash map that is walked in the order in which its keys were added. A key added after removals takes the place of the
// entry removed last; the game's positions, first matches and tie-breaks rely on that. Emptied and filled again, it
// allocates nothing. Keys that are texts are looked up by std::string_view.
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

template<class Key, class Value,
    class Hash = std::hash<std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>>>
class OrderedMap
{
    static constexpr int32_t None = -1;
    struct Entry
    {
        std::pair<Key, Value> pair;
        int32_t next = None; // in the same bucket; of a free entry: the one freed before it
        bool isUsed = true;
    };

    template<class Owner, class Pair> struct Walk
    {
        using iterator_category = std::forward_iterator_tag;
        using value_type = std::remove_const_t<Pair>;
        using difference_type = std::ptrdiff_t;
        using pointer = Pair*;
        using reference = Pair&;

        Owner* owner = nullptr;
        size_t place = 0;
        void Skip()
        {
            while (place < owner->entries_.size() && !owner->entries_[place].isUsed) place++;
        }
        Pair& operator*() const { return owner->entries_[place].pair; }
        Pair* operator->() const { return &owner->entries_[place].pair; }
        Walk& operator++()
        {
            place++;
            Skip();
            return *this;
        }
        Walk operator++(int)
        {
            const Walk before = *this;
            ++*this;
            return before;
        }
        bool operator==(const Walk& other) const { return place == other.place; }
    };

public:
    using Sought = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, const Key&>;
    using iterator = Walk<OrderedMap, std::pair<Key, Value>>;
    using const_iterator = Walk<const OrderedMap, const std::pair<Key, Value>>;

    iterator begin() { return Start<iterator>(this); }
    iterator end() { return {this, entries_.size()}; }
    const_iterator begin() const { return Start<const_iterator>(this); }
    const_iterator end() const { return {this, entries_.size()}; }

    size_t size() const { return count_; }
    bool empty() const { return count_ == 0; }
    bool Contains(Sought key) const { return PlaceOf(key) != None; }

    Value* Find(Sought key)
    {
        const int32_t place = PlaceOf(key);
        return place == None ? nullptr : &entries_[size_t(place)].pair.second;
    }
    const Value* Find(Sought key) const { return const_cast<OrderedMap*>(this)->Find(key); }

    // False when the key is there already; its value then stays.
    bool Add(Sought key, Value value)
    {
        if (Contains(key)) return false;
        Append(key, std::move(value));
        return true;
    }

    // The value of the key, made when absent.
    Value& operator[](Sought key)
    {
        const int32_t place = PlaceOf(key);
        return place == None ? Append(key, Value{}) : entries_[size_t(place)].pair.second;
    }

    const Value& At(Sought key) const
    {
        if (const Value* found = Find(key)) return *found;
        throw std::out_of_range("no such key");
    }

    bool Remove(Sought key)
    {
        if (buckets_.empty()) return false;
        int32_t* link = &buckets_[BucketOf(key)];
        while (*link != None && !(entries_[size_t(*link)].pair.first == key)) link = &entries_[size_t(*link)].next;
        if (*link == None) return false;
        const int32_t place = *link;
        Entry& entry = entries_[size_t(place)];
        *link = entry.next;
        entry = {{Key{}, Value{}}, std::exchange(free_, place), false};
        count_--;
        return true;
    }

    void Clear()
    {
        entries_.clear();
        std::fill(buckets_.begin(), buckets_.end(), None);
        free_ = None;
        count_ = 0;
    }

private:
    template<class Iterator, class Owner> static Iterator Start(Owner* owner)
    {
        Iterator first{owner, 0};
        first.Skip();
        return first;
    }

    // Spreads hashes that are the number itself; the count of buckets is a power of two.
    size_t BucketOf(Sought key) const { return (uint64_t(Hash{}(key)) * 0x9E3779B97F4A7C15u >> 32) & (buckets_.size() - 1); }

    int32_t PlaceOf(Sought key) const
    {
        if (count_ == 0) return None;
        int32_t place = buckets_[BucketOf(key)];
        while (place != None && !(entries_[size_t(place)].pair.first == key)) place = entries_[size_t(place)].next;
        return place;
    }

    Value& Append(Sought key, Value value)
    {
        std::pair<Key, Value> pair{Key(key), std::move(value)}; // `key` may lie in an entry that moves below
        int32_t place = free_;
        if (place == None)
        {
            place = int32_t(entries_.size());
            entries_.push_back({std::move(pair), None, true});
            if (entries_.size() > buckets_.size()) Spread();
            else Link(place);
        }
        else
        {
            free_ = entries_[size_t(place)].next;
            entries_[size_t(place)] = {std::move(pair), None, true};
            Link(place);
        }
        count_++;
        return entries_[size_t(place)].pair.second;
    }

    void Link(int32_t place)
    {
        Entry& entry = entries_[size_t(place)];
        entry.next = std::exchange(buckets_[BucketOf(entry.pair.first)], place);
    }

    void Spread() // no entry is free here
    {
        buckets_.assign(std::max(size_t(8), buckets_.size() * 2), None);
        for (size_t i = 0; i < entries_.size(); i++) Link(int32_t(i));
    }

    std::vector<Entry> entries_;
    std::vector<int32_t> buckets_; // the entry added last of each
    int32_t free_ = None;          // the entry freed last
    size_t count_ = 0;
};
