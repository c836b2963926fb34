// A hash map whose values are lists: the pooled displays of each hero. Reading an absent key with [] adds it with an empty list.
//
//     DictionaryOfLists<int, Ref<UnitBaseObject>> displays;
//     displays.Add(heroId, display);
//     for (const auto& display : displays[heroId]) ...
#pragma once

#include "base/OrderedMap.h"
#include "collections/KeyPairOfList.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

template<class... T> class DictionaryOfLists;

template<class T1, class T2> class DictionaryOfLists<T1, T2> : public OrderedMap<T1, std::vector<T2>>
{
public:
    using Sought = typename OrderedMap<T1, std::vector<T2>>::Sought;

    void Add(Sought k) // with an empty list; std::invalid_argument when the map has the key already
    {
        if (!OrderedMap<T1, std::vector<T2>>::Add(k, {})) throw std::invalid_argument("the key is there already");
    }
    void Add(Sought k, T2 t) { (*this)[k].push_back(std::move(t)); }

    int Total(Sought k) const // -1 for an absent key
    {
        const std::vector<T2>* list = this->Find(k);
        return list ? int(list->size()) : -1;
    }
    bool Get(Sought k, int i, T2& t) const // false when there is no such place, or an empty reference
    {
        if (i < 0 || i >= Total(k)) return false;
        t = (*this->Find(k))[size_t(i)];
        if constexpr (requires { t == nullptr; }) return !(t == nullptr);
        else return true;
    }
    bool Get(Sought k, std::vector<T2>& tl) const
    {
        const std::vector<T2>* list = this->Find(k);
        tl = list ? *list : std::vector<T2>{};
        return list != nullptr;
    }
    int GetIndex(Sought k, const T2& t) const
    {
        for (int i = 0; i < Total(k); i++)
            if (IsSame((*this->Find(k))[size_t(i)], t)) return i;
        return -1;
    }
    bool Exists(const T2& t) const // whether any list holds it; false for an empty reference
    {
        if constexpr (requires { t == nullptr; })
            if (t == nullptr) return false;
        return std::any_of(this->begin(), this->end(), [&](const auto& entry) { return GetIndex(entry.first, t) >= 0; });
    }
    bool Del(Sought k) { return this->Remove(k); }
    bool Del(Sought k, const T2& t) // removes the first such value; the key stays, even with an empty list
    {
        const int i = GetIndex(k, t);
        if (i < 0) return false;
        std::vector<T2>& list = (*this)[k];
        list.erase(list.begin() + i);
        return true;
    }
};

template<class T> class DictionaryOfLists<T> : public DictionaryOfLists<T, T>
{
};

// The same with lists of pairs.
template<class T1, class T2, class T3> class DictionaryOfLists<T1, T2, T3> : public OrderedMap<T1, KeyPairOfList<T2, T3>>
{
public:
    using Sought = typename OrderedMap<T1, KeyPairOfList<T2, T3>>::Sought;

    void Add(Sought k, KeyPairOfList<T2, T3> value = {}) // std::invalid_argument when the map has the key already
    {
        if (!OrderedMap<T1, KeyPairOfList<T2, T3>>::Add(k, std::move(value)))
            throw std::invalid_argument("the key is there already");
    }
    void Add(Sought k, T2 t2, T3 t3) { (*this)[k].Add(std::move(t2), std::move(t3)); }

    int Total(Sought k) const
    {
        const KeyPairOfList<T2, T3>* list = this->Find(k);
        return list ? int(list->size()) : -1;
    }
    bool Get(Sought k, int i, T2& t2, T3& t3) const
    {
        const KeyPairOfList<T2, T3>* list = this->Find(k);
        return list && list->Get(i, t2, t3);
    }
    bool Get(Sought k, KeyPairOfList<T2, T3>& tl) const
    {
        const KeyPairOfList<T2, T3>* list = this->Find(k);
        tl = list ? *list : KeyPairOfList<T2, T3>{};
        return list != nullptr;
    }
    bool Del(Sought k) { return this->Remove(k); }
    bool DelKey(Sought k, const T2& t2) { return this->Find(k) && this->Find(k)->Del(t2); }
    bool DelValue(Sought k, const T3& t3)
    {
        KeyPairOfList<T2, T3>* list = this->Find(k);
        const bool isFound = list && list->IsFindValue(t3);
        if (isFound) list->RemoveValue(t3);
        return isFound;
    }
};
