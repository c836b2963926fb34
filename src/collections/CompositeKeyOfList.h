// Lists of composite keys, here called records: the targets of an attack, the sounds with their numbers and names. A record is
// found, changed or removed by one of its parts; every search starts at the front and takes the first match.
#pragma once

#include "collections/CompositeKey.h"

#include <vector>

// The operations that all the lists below have.
template<class Record> class RecordList : public std::vector<Record>
{
public:
    bool IsEmpty() const { return this->empty(); }
    // Also refuses the -1 of a failed search, so the results of IndexOf can be handed on without a
    // test of their own.
    bool Usable(int i) const { return i >= 0 && i < int(this->size()); }

    // The parts go straight to a constructor of the record. Nothing looks for duplicates, so
    // records with the same key1 can stand side by side.
    template<class... Part> void Add(Part&&... parts) { this->emplace_back(std::forward<Part>(parts)...); }
    template<class... Part> void Insert(int i, Part&&... parts) // before the record at `i`; at the end when there is none
    {
        // With three records, Insert(1, ...) puts the new one at index 1 and moves the later ones
        // back, while 3 or -1 appends it.
        this->emplace(Usable(i) ? this->begin() + i : this->end(), std::forward<Part>(parts)...);
    }
    template<class... Part> void Remove(Part&&... parts) // the first record that has all these parts
    {
        // Builds a whole record to compare with, so all parts must match. Later equal records
        // stay, and nothing happens when there is none.
        const auto found = std::find(this->begin(), this->end(), Record(std::forward<Part>(parts)...));
        if (found != this->end()) this->erase(found);
    }
    bool Get(int i, Record& kvp) const
    {
        // With a bad index `kvp` keeps what the caller had in it.
        if (Usable(i)) kvp = (*this)[size_t(i)];
        return Usable(i);
    }
    // Asking for more than one part keeps this overload apart from the one above, which takes a
    // whole record. There must be one variable for each part, in the order of Parts().
    template<class... Part>
    requires(sizeof...(Part) > 1) bool Get(int i, Part&... parts) const // unchanged when there is no such index
    {
        if (Usable(i)) std::tie(parts...) = (*this)[size_t(i)].Parts();
        return Usable(i);
    }
    void Set(const std::vector<Record>& lst) { std::vector<Record>::operator=(lst); }
    // False when no record has that key1; the record is then not added.
    bool Set(const Record& kvp) { return Replace(IndexOf(&Record::key1, kvp.key1), kvp); } // in place of that key1
    template<class Comparer> void SortCompare(const Comparer& comparer) { SortBy(*this, comparer); }

protected:
    // type_identity_t lets the member pointer alone settle the type of the part, so `value` may be
    // anything that converts to it. The search is linear and gives -1 when nothing matches.
    template<class Part> int IndexOf(Part Record::*part, const std::type_identity_t<Part>& value) const
    {
        for (size_t i = 0; i < this->size(); i++)
            if (IsSame((*this)[i].*part, value)) return int(i);
        return -1;
    }
    const Record& At(int i) const
    {
        // One shared empty record stands in for a missing one, so the reference is valid either
        // way. A stored record may look just like it; ask an IsFind method when the difference
        // matters. A reference to a stored record lasts only until the list moves or erases its
        // elements.
        static const Record none{};
        return Usable(i) ? (*this)[size_t(i)] : none;
    }
    bool Replace(int i, Record record)
    {
        if (Usable(i)) (*this)[size_t(i)] = std::move(record);
        return Usable(i);
    }
    // Alters one part in place and leaves the others as they are; false for a bad index.
    template<class Part> bool Change(int i, Part Record::*part, std::type_identity_t<Part> value)
    {
        if (Usable(i)) (*this)[size_t(i)].*part = std::move(value);
        return Usable(i);
    }
    bool Erase(int i)
    {
        if (!Usable(i)) return false;
        // Later records move up by one, so indexes found before this are out of date.
        this->erase(this->begin() + i);
        return true;
    }
};

// Only declared: the lists exist for one, three or four types, and any other count does not
// compile.
template<class... T> class CompositeKeyOfList;

// Records are changed by their index or by their key1. Where key1 is a whole number too, only the change by index is offered.
template<class T>
concept NoIndex = !std::integral<T>;

// The Set methods here would hide those of RecordList, hence the using declaration inside.
template<class T1, class T2, class T3> class CompositeKeyOfList<T1, T2, T3> : public RecordList<CompositeKey123<T1, T2, T3>>
{
public:
    using Record = CompositeKey123<T1, T2, T3>;
    using RecordList<Record>::Set;

    const Record& FindKey1(const T1& k1) const { return this->At(FindKeyIndex1(k1)); } // the default record when absent
    const Record& FindKey2(const T2& k2) const { return this->At(FindKeyIndex2(k2)); }
    bool IsFindKey1(const T1& k1) const { return FindKeyIndex1(k1) >= 0; }
    bool IsFindKey2(const T2& k2) const { return FindKeyIndex2(k2) >= 0; }
    bool IsFindKey3(const T3& k3) const { return FindKeyIndex3(k3) >= 0; }
    int FindKeyIndex1(const T1& k1) const { return this->IndexOf(&Record::key1, k1); }
    int FindKeyIndex2(const T2& k2) const { return this->IndexOf(&Record::key2, k2); }
    int FindKeyIndex3(const T3& k3) const { return this->IndexOf(&Record::key3, k3); }

    bool Set(int i, T1 k1, T2 k2, T3 k3) { return this->Replace(i, {std::move(k1), std::move(k2), std::move(k3)}); }
    // key1 stays. A bad index already fails in SetKey2, so a record is never left half changed.
    bool Set(int i, T2 k2, T3 k3) { return SetKey2(i, std::move(k2)) && SetKey3(i, std::move(k3)); }
    bool SetKey2(int i, T2 k2) { return this->Change(i, &Record::key2, std::move(k2)); }
    bool SetKey3(int i, T3 k3) { return this->Change(i, &Record::key3, std::move(k3)); }

    // The search turns key1 into an index, and -1 makes the call return false. With an int as T1
    // this would have the same arguments as the overload by index, which the constraint prevents.
    bool Set(const T1& k1, T2 k2, T3 k3) requires NoIndex<T1> { return Set(FindKeyIndex1(k1), std::move(k2), std::move(k3)); }
    bool SetKey2(const T1& k1, T2 k2) requires NoIndex<T1> { return SetKey2(FindKeyIndex1(k1), std::move(k2)); }
    bool SetKey3(const T1& k1, T3 k3) requires NoIndex<T1> { return SetKey3(FindKeyIndex1(k1), std::move(k3)); }

    bool DelKey1(const T1& k1) { return this->Erase(FindKeyIndex1(k1)); }
    // Takes out one record at most: with key2 values 4, 7, 7, DelKey2(7) leaves 4, 7.
    bool DelKey2(const T2& k2) { return this->Erase(FindKeyIndex2(k2)); }
    bool DelKey3(const T3& k3) { return this->Erase(FindKeyIndex3(k3)); }
};

template<class T1, class T2, class T3, class T4>
class CompositeKeyOfList<T1, T2, T3, T4> : public RecordList<CompositeKey1234<T1, T2, T3, T4>>
{
public:
    using Record = CompositeKey1234<T1, T2, T3, T4>;
    using RecordList<Record>::Set;

    const Record& Find(const T1& k1) const { return this->At(this->IndexOf(&Record::key1, k1)); }
    bool IsFindKey(const T1& k1) const { return this->IndexOf(&Record::key1, k1) >= 0; }
    // No overload by index exists here, so key1 may be a whole number. The full record goes to
    // RecordList's Set, which replaces the first one with that key1.
    bool Set(const T1& k1, T2 k2, T3 k3, T4 k4) { return Set(Record(k1, std::move(k2), std::move(k3), std::move(k4))); }

    bool DelKey1(const T1& k1) { return this->Erase(this->IndexOf(&Record::key1, k1)); }
    bool DelKey2(const T2& k2) { return this->Erase(this->IndexOf(&Record::key2, k2)); }
    bool DelKey3(const T3& k3) { return this->Erase(this->IndexOf(&Record::key3, k3)); }
    bool DelKey4(const T4& k4) { return this->Erase(this->IndexOf(&Record::key4, k4)); }
};

// One type for all three parts; searches look at key1 only.
template<class T> class CompositeKeyOfList<T> : public RecordList<CompositeKey3<T>>
{
public:
    using Record = CompositeKey3<T>;
    using RecordList<Record>::Set;

    const Record& Find(const T& k) const { return this->At(FindKeyIndex(k)); }
    bool IsFindKey(const T& k) const { return FindKeyIndex(k) >= 0; }
    int FindKeyIndex(const T& k) const { return this->IndexOf(&Record::key1, k); }

    bool Set(int i, T k1, T k2, T k3) { return this->Replace(i, {std::move(k1), std::move(k2), std::move(k3)}); }
    // Changes key2, then key3 through the overload below: (a, b, c) with x and y becomes (a, x,
    // y).
    bool Set(int i, T k2, T k3) { return this->Change(i, &Record::key2, std::move(k2)) && Set(i, std::move(k3)); }
    bool Set(int i, T k3) { return this->Change(i, &Record::key3, std::move(k3)); }
    // The index found is an int, so the call goes on to the overload by index, which refuses -1.
    bool Set(const T& k1, T k2, T k3) requires NoIndex<T> { return Set(FindKeyIndex(k1), std::move(k2), std::move(k3)); }
    bool Del(const T& k1) { return this->Erase(FindKeyIndex(k1)); }
};
