// A list of keys and values in the order in which they were added: rewards, registries, open screens. The same key may occur
// several times. Every search starts at the front and takes the first match.
//
//     KeyPairOfList<int, int64_t> rewards;
//     rewards.Add(ConstClass::ITEM_GOLD, 500);
//     for (const auto& [id, count] : rewards) ...
//
// It is a std::vector of pairs, and can be used as one.
#pragma once

#include "collections/Element.h"

#include <initializer_list>
#include <utility>
#include <vector>

template<class Key, class Value> struct KeyPair
{
    Key key{};
    Value value{};
    bool operator==(const KeyPair& other) const { return IsSame(key, other.key) && IsSame(value, other.value); }
};

template<class T1, class T2 = T1> class KeyPairOfList : public std::vector<KeyPair<T1, T2>>
{
public:
    using Pair = KeyPair<T1, T2>;

    KeyPairOfList() = default;
    KeyPairOfList(T1 k, T2 t) { Add(std::move(k), std::move(t)); }
    KeyPairOfList(std::initializer_list<Pair> arr) : std::vector<Pair>(arr) {}

    bool IsEmpty() const { return this->empty(); }
    bool Usable(int i) const { return i >= 0 && i < int(this->size()); }

    // ---- adding ----

    void Add(T1 k, T2 t) { this->push_back({std::move(k), std::move(t)}); }
    void AddRange(const std::vector<Pair>& lst)
    {
        this->reserve(this->size() + lst.size()); // so that `lst` can be this list itself: it must not move below
        for (size_t i = 0, count = lst.size(); i < count; i++) this->push_back(lst[i]);
    }
    void TryAdd(const T1& k, T2 t) // replaces the value of the first pair with this key; without one, adds the pair
    {
        const int i = FindKeyIndex(k);
        i < 0 ? Add(k, std::move(t)) : void(SetPair(i, {k, std::move(t)}));
    }
    void Insert(int i, T1 k, T2 t) // before the pair at `i`; at the end when there is none
    {
        this->insert(Usable(i) ? this->begin() + i : this->end(), {std::move(k), std::move(t)});
    }

    // ---- finding the first match. Without one they answer -1, a pair of default values or the default value ----

    int FindKeyIndex(const T1& k) const
    {
        for (size_t i = 0; i < this->size(); i++)
            if (IsSame((*this)[i].key, k)) return int(i);
        return -1;
    }
    int FindValueIndex(const T2& t) const
    {
        for (size_t i = 0; i < this->size(); i++)
            if (IsSame((*this)[i].value, t)) return int(i);
        return -1;
    }
    bool IsFindKey(const T1& k) const { return FindKeyIndex(k) >= 0; }
    bool IsFindValue(const T2& t) const { return FindValueIndex(t) >= 0; }
    const Pair& Find(const T1& k) const
    {
        static const Pair none{};
        const int i = FindKeyIndex(k);
        return i < 0 ? none : (*this)[size_t(i)];
    }
    const T2& FindKey(const T1& k) const { return Find(k).value; }
    bool FindKey(const T1& k, T2& t) const // false, and `t` unchanged, when there is no such key
    {
        const int i = FindKeyIndex(k);
        if (i >= 0) t = (*this)[size_t(i)].value;
        return i >= 0;
    }
    T2 TryGet(const T1& k) // an absent key is added with the default value
    {
        if (!IsFindKey(k)) Add(k, T2{});
        return FindKey(k);
    }
    bool Get(int i, T1& k, T2& t) const // false, and `k` and `t` unchanged, when there is no such index
    {
        if (!Usable(i)) return false;
        k = (*this)[size_t(i)].key;
        t = (*this)[size_t(i)].value;
        return true;
    }
    bool Get(int i, Pair& kvp) const
    {
        if (Usable(i)) kvp = (*this)[size_t(i)];
        return Usable(i);
    }

    // ---- replacing in place. They answer false when there is no such index or key ----

    bool Set(int i, T1 k, T2 t) { return SetPair(i, {std::move(k), std::move(t)}); }
    bool Set(const T1& k, T2 t) { return SetPair(FindKeyIndex(k), {k, std::move(t)}); }
    bool Set(const Pair& kvp) { return SetPair(FindKeyIndex(kvp.key), kvp); }
    bool SetKey(int i, T1 k)
    {
        if (Usable(i)) (*this)[size_t(i)].key = std::move(k);
        return Usable(i);
    }
    bool SetValue(int i, T2 t)
    {
        if (Usable(i)) (*this)[size_t(i)].value = std::move(t);
        return Usable(i);
    }
    void Set(const std::vector<Pair>& lst) { std::vector<Pair>::operator=(lst); }

    // ---- removing the first match ----

    void RemoveIndex(int i) // if an equal pair stands before the one at `i`, that one is removed instead
    {
        if (!Usable(i)) return;
        if constexpr (std::equality_comparable<T2>)
            i = int(std::find(this->begin(), this->end(), (*this)[size_t(i)]) - this->begin());
        this->erase(this->begin() + i);
    }
    bool Del(const T1& k) { return Erase(FindKeyIndex(k)); }
    void Remove(const T1& k) { Del(k); }
    void RemoveKey(const T1& k) { Del(k); }
    void RemoveValue(const T2& t) { Erase(FindValueIndex(t)); }
    void Remove(const T1& k, const T2& t)
    {
        for (size_t i = 0; i < this->size(); i++)
            if (IsSame((*this)[i].key, k) && IsSame((*this)[i].value, t)) return void(Erase(int(i)));
    }

    // ---- the whole list ----

    std::vector<T1> ToListKey() const
    {
        std::vector<T1> keys;
        for (const Pair& pair : *this) keys.push_back(pair.key);
        return keys;
    }
    std::vector<T2> ToListValue() const
    {
        std::vector<T2> values;
        for (const Pair& pair : *this) values.push_back(pair.value);
        return values;
    }
    template<class Comparer> void SortCompare(const Comparer& comparer) { SortBy(*this, comparer); }

private:
    bool SetPair(int i, Pair pair)
    {
        if (Usable(i)) (*this)[size_t(i)] = std::move(pair);
        return Usable(i);
    }
    bool Erase(int i)
    {
        if (!Usable(i)) return false;
        this->erase(this->begin() + i);
        return true;
    }
};

// A list of lists with one more value beside them. The game does not use it.
template<class T> class ListOfLists : public std::vector<std::vector<T>>
{
public:
    T Value{};
};
