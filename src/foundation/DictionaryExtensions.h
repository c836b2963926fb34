// Reads and writes of hash maps that answer the default value instead of failing.
#pragma once

#include "base/OrderedMap.h"
#include "foundation/ListExtensions.h"

#include <memory>

namespace DictionaryExtensions
{
template<class K, class V, class H> using Map = OrderedMap<K, V, H>;
// A nested type is not deduced, so K, V and H come from the map argument alone and the key only
// has to convert.
template<class K, class V, class H> using SoughtIn = typename OrderedMap<K, V, H>::Sought;

template<class K, class V, class H>
const V& Get(const Map<K, V, H>& dictionary, SoughtIn<K, V, H> key) // std::out_of_range when absent
{
    return dictionary.At(key);
}
template<class K, class V, class H> V TryGet(const Map<K, V, H>& dictionary, SoughtIn<K, V, H> key)
{
    // Returns a copy. An absent key and a stored default look alike here; the overload with
    // `value` can tell them apart for types that have no null.
    const V* value = dictionary.Find(key);
    return value ? *value : V{};
}
template<class K, class V, class H>
bool TryGet(const Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, V& value) // false also when an empty reference is stored
{
    // `value` is overwritten even when the key is absent. For numbers the map itself must then be
    // asked: a stored 0 gives true, a missing key gives false, and both leave 0.
    value = TryGet(dictionary, key);
    if constexpr (requires { value == nullptr; }) return !(value == nullptr);
    else return dictionary.Contains(key);
}

template<class K, class V, class H> void Set(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, std::type_identity_t<V> value)
{
    dictionary[key] = std::move(value);
}
// Goes through Set, so a present key gets the new value; ContainSet is the one that leaves it
// alone.
template<class K, class V, class H> void TryAdd(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, std::type_identity_t<V> value)
{
    Set(dictionary, key, std::move(value));
}
// Also inserts when the key is absent, as Set does.
template<class K, class V, class H> void Change(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, std::type_identity_t<V> value)
{
    Set(dictionary, key, std::move(value));
}
template<class K, class V, class H>
bool ContainSet(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, std::type_identity_t<V> value) // a present key keeps its value
{
    return dictionary.Add(key, std::move(value));
}
template<class K, class V, class H>
V& TryAddGet(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key) // an absent key or an empty reference gets a new value
{
    V& value = dictionary[key];
    // Only types with an `element_type` that make_shared can build by default get an object here;
    // others keep what operator[] gave them. The result refers into the map, so writing through it
    // changes the entry.
    if constexpr (requires { std::make_shared<typename V::element_type>(); })
        if (!value) value = std::make_shared<typename V::element_type>();
    return value;
}
template<class K, class V, class H> void Copy(Map<K, V, H>& dictionary, const Map<K, V, H>& copydictionary)
{
    dictionary = copydictionary;
}

template<class K, class V, class H>
bool FindValue(const Map<K, V, H>& dictionary, const std::type_identity_t<V>& value, K& key) // the first
{
    // Looks at the entries one by one in the map's order, so the cost grows with its size.
    const auto found =
        std::find_if(dictionary.begin(), dictionary.end(), [&value](const auto& entry) { return IsSame(entry.second, value); });
    // A miss resets `key` to its default, which may also be a real key; only the returned bool
    // tells the two apart.
    key = found == dictionary.end() ? K{} : found->first;
    return found != dictionary.end();
}
template<class K, class V, class H> bool Exists(const Map<K, V, H>& dictionary, const std::type_identity_t<V>& value)
{
    K key;
    return FindValue(dictionary, value, key);
}

// ---- maps whose keys are pairs: the entries whose pair has this `key`, or this `value`; an entry of defaults for none ----

template<class K, class V, class H, class Part>
std::vector<std::pair<K, V>> FindByPart(const Map<K, V, H>& dictionary, Part K::*part, const std::type_identity_t<Part>& find)
{
    // Copies the matching entries in the map's order: with the keys (1,5), (2,5) and (1,7),
    // FindKey for 1 gives the first and third, FindValue for 5 the first and second.
    std::vector<std::pair<K, V>> found;
    for (const auto& [pair, value] : dictionary)
        if (IsSame(pair.*part, find)) found.emplace_back(pair, value);
    return found;
}
template<class K, class V, class H> auto FindKey(const Map<K, V, H>& dictionary, const decltype(K::key)& find)
{
    return FindByPart(dictionary, &K::key, find);
}
// Takes two arguments where the search by stored value takes three. It exists only for keys with a
// member `value`, as its parameter type is read from there.
template<class K, class V, class H> auto FindValue(const Map<K, V, H>& dictionary, const decltype(K::value)& find)
{
    return FindByPart(dictionary, &K::value, find);
}
template<class Pairs, class Sought> auto FindFirstKey(const Pairs& dictionary, const Sought& find)
{
    // Gathers all matches before taking one, so it saves no time over FindKey.
    return ListExtensions::FirstOf(FindKey(dictionary, find));
}
template<class Pairs, class Sought> auto FindLastKey(const Pairs& dictionary, const Sought& find)
{
    return ListExtensions::LastOf(FindKey(dictionary, find));
}
template<class Pairs, class Sought> auto FindFirstValue(const Pairs& dictionary, const Sought& find)
{
    return ListExtensions::FirstOf(FindValue(dictionary, find));
}
template<class Pairs, class Sought> auto FindLastValue(const Pairs& dictionary, const Sought& find)
{
    // The last match is the one latest in the map's order, not the one with the largest key.
    return ListExtensions::LastOf(FindValue(dictionary, find));
}
}
