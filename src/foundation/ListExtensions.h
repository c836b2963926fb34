// What the game does with lists of any kind. An index that isn't there answers the default value or changes nothing, unless
// a std::out_of_range is named.
#pragma once

#include "base/Fields.h"
#include "base/Random.h"
#include "collections/KeyPairOfList.h"

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <vector>

namespace ListExtensions
{
template<class T> bool Has(const std::vector<T>& list, int index) { return index >= 0 && index < int(list.size()); }

template<class T> T Get(const std::vector<T>& list, int index) { return Has(list, index) ? list[size_t(index)] : T{}; }
template<class T> bool Get(const std::vector<T>& list, int index, T& t) // `t` stays when there is none
{
    if (Has(list, index)) t = list[size_t(index)];
    return Has(list, index);
}
template<class T> void Set(std::vector<T>& list, int index, std::type_identity_t<T> t)
{
    if (Has(list, index)) list[size_t(index)] = std::move(t);
}

template<class T> bool Exists(const std::vector<T>& list, const std::type_identity_t<T>& value)
{
    return std::any_of(list.begin(), list.end(), [&value](const T& item) { return IsSame(item, value); });
}
template<class T> void TryAdd(std::vector<T>& list, const std::type_identity_t<T>& value) // unless the list holds it already
{
    if (!Exists(list, value)) list.push_back(value);
}

// ---- moving: an index that isn't there is a std::out_of_range, a selector that finds nothing changes nothing ----

template<class T> void Swap(std::vector<T>& list, int indexA, int indexB)
{
    std::swap(list.at(size_t(indexA)), list.at(size_t(indexB)));
}
template<class T> void Move(std::vector<T>& list, int fromIndex, int toIndex) // those between shift by one place
{
    if (!Has(list, fromIndex) || !Has(list, toIndex)) throw std::out_of_range("no such place in the list");
    const auto from = list.begin() + fromIndex, to = list.begin() + toIndex;
    from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
}
template<class T, std::predicate<const T&> Selector> void Move(std::vector<T>& list, const Selector& itemSelector, int index)
{
    const auto found = std::find_if(list.begin(), list.end(), itemSelector);
    if (found != list.end()) Move(list, int(found - list.begin()), index);
}
template<class T, class Which> void MoveFirst(std::vector<T>& list, const Which& indexOrSelector)
{
    Move(list, indexOrSelector, 0);
}
template<class T, class Which> void MoveEnd(std::vector<T>& list, const Which& indexOrSelector)
{
    Move(list, indexOrSelector, int(list.size()) - 1);
}

template<class T> void Shuffle(std::vector<T>& ts) { Random::Shared().Shuffle(ts); }
template<class T> std::vector<T> Randomize(std::vector<T> target)
{
    Shuffle(target);
    return target;
}
template<class T> std::vector<T> Invert(std::vector<T> source)
{
    std::reverse(source.begin(), source.end());
    return source;
}
template<class T> std::vector<T> Invert(std::vector<T> source, int index, int count) // only the `count` values from `index` on
{
    const int size = int(source.size()), first = std::clamp(index, 0, size);
    std::reverse(source.begin() + first, source.begin() + std::clamp(index + count, first, size));
    return source;
}

// A sorted copy by a field of that name; "Ascending" or "Descending", else an empty list. What ranks equal keeps its order.
int CompareFields(const Field& field, const void* a, const void* b);
template<class T> std::vector<T> Sort_List(std::vector<T> list, std::string_view sortDirection, std::string_view sortExpression)
{
    const int sign = sortDirection == "Ascending" ? 1 : sortDirection == "Descending" ? -1 : 0;
    if (sign == 0) return {};
    const Field* field = FieldsOf<T>().Find(sortExpression);
    if (!field) throw std::invalid_argument("no such field to sort by");
    SortBy(list, [&](const T& a, const T& b) { return sign * CompareFields(*field, field->In(&a), field->In(&b)); });
    return list;
}

// ---- lists of pairs: all that match, or the first or last of them; a pair of defaults when there is none ----

template<class K, class V> using Pairs = std::vector<KeyPair<K, V>>;
template<class T> using Sought = const std::type_identity_t<T>&;

template<class K, class V> Pairs<K, V> FindAll(const Pairs<K, V>& list, const K* key, const V* value) // null: any
{
    Pairs<K, V> found;
    for (const KeyPair<K, V>& pair : list)
        if ((!key || IsSame(pair.key, *key)) && (!value || IsSame(pair.value, *value))) found.push_back(pair);
    return found;
}
template<class Pair> Pair FirstOf(const std::vector<Pair>& list) { return list.empty() ? Pair{} : list.front(); }
template<class Pair> Pair LastOf(const std::vector<Pair>& list) { return list.empty() ? Pair{} : list.back(); }

template<class K, class V> Pairs<K, V> Find(const Pairs<K, V>& list, Sought<K> find1, Sought<V> find2)
{
    return FindAll(list, &find1, &find2);
}
template<class K, class V> Pairs<K, V> FindKey(const Pairs<K, V>& list, Sought<K> find)
{
    return FindAll<K, V>(list, &find, nullptr);
}
template<class K, class V> Pairs<K, V> FindValue(const Pairs<K, V>& list, Sought<V> find)
{
    return FindAll<K, V>(list, nullptr, &find);
}
template<class K, class V> KeyPair<K, V> FindFirst(const Pairs<K, V>& list, Sought<K> find1, Sought<V> find2)
{
    return FirstOf(Find(list, find1, find2));
}
template<class K, class V> KeyPair<K, V> FindLast(const Pairs<K, V>& list, Sought<K> find1, Sought<V> find2)
{
    return LastOf(Find(list, find1, find2));
}
template<class K, class V> KeyPair<K, V> FindFirstKey(const Pairs<K, V>& list, Sought<K> find)
{
    return FirstOf(FindKey(list, find));
}
template<class K, class V> KeyPair<K, V> FindLastKey(const Pairs<K, V>& list, Sought<K> find)
{
    return LastOf(FindKey(list, find));
}
template<class K, class V> KeyPair<K, V> FindFirstValue(const Pairs<K, V>& list, Sought<V> find)
{
    return FirstOf(FindValue(list, find));
}
template<class K, class V> KeyPair<K, V> FindLastValue(const Pairs<K, V>& list, Sought<V> find)
{
    return LastOf(FindValue(list, find));
}
}

// Whether a value is as newly made: a pair without key and value, a vector of zeros.
template<class T> bool IsDefault(const T& value) { return value == T{}; }
