// Entries of a key and a list of values: each buff with its levels, each shop category with its products. Entries and values
// keep the order in which they were added. The same key may have several entries; a search by key sees only the first.
//
//     KeyPairOfLists<int, ShopProduct> products;
//     products.Add(category, product);
//     if (const auto& found = products.FindKey(category)) for (const ShopProduct& product : *found) ...
//
// Lists are shared, not copied: changing one that was added or found changes the stored one.
#pragma once

#include "collections/KeyPairOfList.h"

#include <memory>

template<class T1, class T2 = T1> class KeyPairOfLists : public std::vector<KeyPair<T1, std::shared_ptr<std::vector<T2>>>>
{
public:
    using List = std::shared_ptr<std::vector<T2>>;
    using Entry = KeyPair<T1, List>;
    using Position = KeyPair<int, int>; // the place of the entry, and that of the value in its list

    KeyPairOfLists() = default;
    KeyPairOfLists(T1 k, T2 t) { Add(std::move(k), std::move(t)); }

    bool IsEmpty() const { return this->empty(); }
    bool Usable(int i) const { return i >= 0 && i < int(this->size()); }
    bool Usable(int i, int array) const { return array >= 0 && array < TotalIndex(i); }
    int Total(const T1& k) const { return TotalIndex(FindKeyIndex(k)); } // 0 also for an absent key
    int TotalIndex(int i) const { return Usable(i) ? int((*this)[size_t(i)].value->size()) : 0; }

    // ---- adding ----

    void Add(T1 k, T2 t) // to the first entry with this key, or to a new one
    {
        if (const List& found = FindKey(k)) found->push_back(std::move(t));
        else this->push_back({std::move(k), std::make_shared<std::vector<T2>>(1, std::move(t))});
    }
    void Add(T1 k, List lt) { this->push_back({std::move(k), std::move(lt)}); } // always as a new entry
    void AddSame(const T1& k, const List& lt) // copies the values to the first entry with this key; without one, as Add
    {
        const List& found = FindKey(k);
        if (!found) return Add(k, lt);
        const std::vector<T2> values = *lt; // `lt` and `found` may be the same list
        found->insert(found->end(), values.begin(), values.end());
    }
    bool Set(const T1& k, T2 t) // as Add, but never makes an entry: false when there is no such key
    {
        const List& found = FindKey(k);
        if (found) found->push_back(std::move(t));
        return found != nullptr;
    }

    // ---- finding by key. Without a match they answer -1, no list, the default value or false ----

    int FindKeyIndex(const T1& k) const
    {
        for (size_t i = 0; i < this->size(); i++)
            if (IsSame((*this)[i].key, k)) return int(i);
        return -1;
    }
    const Entry& Find(const T1& k) const
    {
        static const Entry none{};
        const int i = FindKeyIndex(k);
        return i < 0 ? none : (*this)[size_t(i)];
    }
    const List& FindKey(const T1& k) const { return Find(k).value; }
    bool FindKey(const T1& k, List& lstt) const
    {
        if (const List& found = FindKey(k)) lstt = found;
        return IsFindKey(k);
    }
    bool IsFindKey(const T1& k) const { return FindKeyIndex(k) >= 0; }
    bool Exists(const T1& k) const { return IsFindKey(k); }
    template<class Match> bool Exists(const T1& k, const Match& match) const
    {
        const List& found = FindKey(k);
        return found && std::any_of(found->begin(), found->end(), match);
    }
    template<std::predicate<const T2&> Match> const T2& Find(const T1& k, const Match& match) const
    {
        return FirstOf(FindKeyIndex(k), 1, match);
    }
    template<std::predicate<const T2&> Match> const T2& FindValue(const T1& k, const Match& match) const
    {
        return Find(k, match);
    }
    bool FindValue(const T1& k, int array, T2& t) const
    {
        const int i = FindKeyIndex(k);
        if (Usable(i, array)) t = (*(*this)[size_t(i)].value)[size_t(array)];
        return Usable(i, array);
    }

    // ---- finding by value, in all entries ----

    template<std::predicate<const T2&> Match> const T2& FindValue(const Match& match) const
    {
        return FirstOf(0, int(this->size()), match);
    }
    template<std::predicate<const T2&> Match> Position FindValuePos(const Match& match) const
    {
        return PositionOf(0, int(this->size()), match);
    }
    template<std::predicate<const T2&> Match> int FindValueIndex(const Match& match) const { return FindValuePos(match).key; }
    Position FindValuePos(const T2& t) const
    {
        return FindValuePos([&t](const T2& other) { return IsSame(other, t); });
    }
    int FindValueIndex(const T2& t) const { return FindValuePos(t).key; }

    // ---- reading an entry by its place. They answer false when there is none ----

    bool Get(int i, T1& k, List& lstt) const
    {
        if (!Usable(i)) return false;
        k = (*this)[size_t(i)].key;
        lstt = (*this)[size_t(i)].value;
        return true;
    }
    bool Get(int i, Entry& kvp) const
    {
        if (Usable(i)) kvp = (*this)[size_t(i)];
        return Usable(i);
    }

    // ---- removing ----

    void RemoveIndex(int i) // if an entry before it has the same key and shares its list, that one is removed instead
    {
        if (Usable(i)) this->erase(std::find(this->begin(), this->end(), (*this)[size_t(i)]));
    }
    bool Del(const T1& k)
    {
        const int i = FindKeyIndex(k);
        RemoveIndex(i);
        return i >= 0;
    }
    void Remove(const T1& k) { Del(k); }
    void Remove(const T1& k, const T2& t) // the first such value; the entry too, when its list is empty afterwards
    {
        const List found = FindKey(k);
        if (!found) return;
        const auto value = std::find_if(found->begin(), found->end(), [&t](const T2& other) { return IsSame(other, t); });
        if (value != found->end()) found->erase(value);
        if (found->empty()) Del(k);
    }

    // ---- the whole list ----

    std::vector<T1> ToListKey() const
    {
        std::vector<T1> keys;
        for (const Entry& entry : *this) keys.push_back(entry.key);
        return keys;
    }
    template<class Comparer> void SortCompare(const Comparer& comparer) { SortBy(*this, comparer); } // sorts the entries
    template<class Comparer> void SortCompares(const Comparer& comparer) // sorts the values within each entry
    {
        for (const Entry& entry : *this)
            if (entry.value) SortBy(*entry.value, comparer);
    }

private:
    template<class Match> Position PositionOf(int first, int count, const Match& match) const
    {
        for (int i = first; Usable(i) && i < first + count; i++)
            for (int array = 0; array < TotalIndex(i); array++)
                if (match((*(*this)[size_t(i)].value)[size_t(array)])) return {i, array};
        return {-1, -1};
    }
    template<class Match> const T2& FirstOf(int first, int count, const Match& match) const
    {
        static const T2 none{};
        const Position found = PositionOf(first, count, match);
        return found.key < 0 ? none : (*(*this)[size_t(found.key)].value)[size_t(found.value)];
    }
};
