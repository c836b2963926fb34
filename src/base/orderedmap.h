// A hash map that is walked in the order in which its keys were added. A key added after removals takes the place of the
// entry removed last; the game's positions, first matches and tie-breaks rely on that.
#pragma once

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

// Entries lie in a vector in walking order, and places_ tells where the entry of a key is. Remove
// leaves a hole instead of moving the others, Walk steps over holes, and Add fills the hole made
// last before it lengthens the vector. After adding A, B, C and removing A, then B, the new keys D
// and E land in places 1 and 0, so the walk gives E, D, C.
template<class Key, class Value, class Hash = std::hash<Key>> class OrderedMap
{
    struct Entry
    {
        std::pair<Key, Value> pair;
        bool isUsed = true;
    };

    // Holds a place and not a pointer, so growth of the vector doesn't break it. The plain
    // iterator lets the key be written, but that must not happen: places_ would still know the old
    // one.
    template<class Owner, class Pair> struct Walk
    {
        Owner* owner;
        size_t place;
        void Skip() { while (place < owner->entries_.size() && !owner->entries_[place].isUsed) place++; }
        Pair& operator*() const { return owner->entries_[place].pair; }
        Pair* operator->() const { return &owner->entries_[place].pair; }
        Walk& operator++() { place++; Skip(); return *this; }
        bool operator==(const Walk& other) const { return place == other.place; }
    };

public:
    using iterator = Walk<OrderedMap, std::pair<Key, Value>>;
    using const_iterator = Walk<const OrderedMap, const std::pair<Key, Value>>;

    iterator begin() { return Start<iterator>(this); }
    iterator end() { return {this, entries_.size()}; }
    const_iterator begin() const { return Start<const_iterator>(this); }
    const_iterator end() const { return {this, entries_.size()}; }

    size_t size() const { return places_.size(); }
    bool empty() const { return places_.empty(); }
    bool Contains(const Key& key) const { return places_.contains(key); }

    // The pointer lasts until the entries move, which a later Add can cause, or until the entry is
    // removed.
    Value* Find(const Key& key)
    {
        const auto found = places_.find(key);
        return found == places_.end() ? nullptr : &entries_[found->second].pair.second;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }

    // False when the key is there already; its value then stays.
    bool Add(const Key& key, Value value)
    {
        if (places_.contains(key)) return false;
        size_t place = entries_.size();
        if (free_.empty()) entries_.push_back({{key, std::move(value)}, true});
        else
        {
            place = free_.back();
            free_.pop_back();
            entries_[place] = {{key, std::move(value)}, true};
        }
        places_.emplace(key, place);
        return true;
    }

    // The value of the key, made when absent.
    Value& operator[](const Key& key)
    {
        if (Value* found = Find(key)) return *found;
        Add(key, Value{});
        return *Find(key);
    }

    const Value& At(const Key& key) const
    {
        if (const Value* found = Find(key)) return *found;
        throw std::out_of_range("no such key");
    }

    bool Remove(const Key& key)
    {
        const auto found = places_.find(key);
        if (found == places_.end()) return false;
        // Read before the erase, which makes `found` invalid.
        const size_t place = found->second;
        places_.erase(found);
        // Empty values let go of what the entry held. The entry itself stays, because erasing it
        // would shift the places of those behind it.
        entries_[place] = {{Key{}, Value{}}, false};
        free_.push_back(place);
        return true;
    }

    void Clear()
    {
        entries_.clear();
        free_.clear();
        places_.clear();
    }

private:
    template<class Iterator, class Owner> static Iterator Start(Owner* owner)
    {
        Iterator first{owner, 0};
        first.Skip();
        return first;
    }

    std::vector<Entry> entries_;
    std::vector<size_t> free_;
    std::unordered_map<Key, size_t, Hash> places_;
};
