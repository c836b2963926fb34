// A hash map with two values for each key. Reading an absent key with [] or Add(k) adds it with two default values.
#pragma once

#include "base/OrderedMap.h"
#include "collections/KeyPairOfList.h"

template<class T, class T1, class T2> class KeyPairOfDictionary : public OrderedMap<T, KeyPair<T1, T2>>
{
public:
    using Sought = typename OrderedMap<T, KeyPair<T1, T2>>::Sought;

    KeyPair<T1, T2>& Add(Sought k) { return (*this)[k]; }

    // Add leaves a present key as it is, Set does nothing for an absent one, AddSet stores the values in any case.
    void Add(Sought k, T1 t1, T2 t2) { OrderedMap<T, KeyPair<T1, T2>>::Add(k, {std::move(t1), std::move(t2)}); }
    void AddSet(Sought k, T1 t1, T2 t2) { (*this)[k] = {std::move(t1), std::move(t2)}; }
    void Set(Sought k, T1 t1, T2 t2)
    {
        if (this->Contains(k)) AddSet(k, std::move(t1), std::move(t2));
    }

    bool Get(Sought k, T1& t1, T2& t2) const // false, and `t1` and `t2` unchanged, when the key is absent
    {
        const KeyPair<T1, T2>* pair = this->Find(k);
        if (!pair) return false;
        t1 = pair->key;
        t2 = pair->value;
        return true;
    }
    bool Get(Sought k, KeyPair<T1, T2>& kvp) const
    {
        if (const auto* pair = this->Find(k)) kvp = *pair;
        return this->Contains(k);
    }
};
