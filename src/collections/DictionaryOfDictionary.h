// A hash map whose values are hash maps: the tutorial's rows by tutorial and step. Reading an absent key with [] adds it with an
// empty inner map.
#pragma once

#include "base/OrderedMap.h"

#include <stdexcept>

template<class T1, class T2 = T1> class DictionaryOfDictionary : public OrderedMap<T1, OrderedMap<T1, T2>>
{
public:
    using Inner = OrderedMap<T1, T2>;
    using Sought = typename Inner::Sought;

    // std::invalid_argument, and nothing is changed, when `k` is there already, or `kt` in the map of `k`.
    void Add(Sought k, Inner value = {}) { Test(OrderedMap<T1, Inner>::Add(k, std::move(value))); }
    void Add(Sought k, Sought kt, T2 tt) { Test((*this)[k].Add(kt, std::move(tt))); }

    int Total(Sought k) const // -1 for an absent key
    {
        const Inner* inner = this->Find(k);
        return inner ? int(inner->size()) : -1;
    }
    bool Get(Sought k, Inner& td) const // false, and `td` empty, when the key is absent
    {
        const Inner* inner = this->Find(k);
        td = inner ? *inner : Inner{};
        return inner != nullptr;
    }
    bool Get(Sought k, Sought kt, T2& tt) const // false, and `tt` the default value, when a key is absent
    {
        const Inner* inner = this->Find(k);
        const T2* found = inner ? inner->Find(kt) : nullptr;
        tt = found ? *found : T2{};
        return found != nullptr;
    }

    // By place, in the order in which the keys were added.
    bool GetIndex(int index, T1& kt, Inner& td) const { return At(*this, index, kt, td); }
    bool GetIndex(Sought k, int index, T1& kt, T2& tt) const
    {
        const Inner* inner = this->Find(k);
        return At(inner ? *inner : Inner{}, index, kt, tt);
    }
    int FindIndex(Sought k, Sought kt) const // -1 when absent
    {
        const Inner* inner = this->Find(k);
        if (!inner || !inner->Contains(kt)) return -1;
        int index = 0;
        for (auto entry = inner->begin(); !(entry->first == kt); ++entry) index++;
        return index;
    }

private:
    static void Test(bool isAdded)
    {
        if (!isAdded) throw std::invalid_argument("the key is there already");
    }
    template<class Map, class Value> static bool At(const Map& map, int index, T1& key, Value& value)
    {
        key = T1{};
        value = Value{};
        if (index < 0 || index >= int(map.size())) return false;
        auto entry = map.begin();
        while (index-- > 0) ++entry;
        key = entry->first;
        value = entry->second;
        return true;
    }
};
