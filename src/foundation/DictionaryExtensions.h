// Reads and writes of hash maps that answer the default value instead of failing.
#pragma once

#include "base/OrderedMap.h"
#include "foundation/ListExtensions.h"

#include <memory>

namespace DictionaryExtensions
{
template<class K, class V, class H> using Map = OrderedMap<K, V, H>;
template<class K, class V, class H> using SoughtIn = typename OrderedMap<K, V, H>::Sought;

template<class K, class V, class H>
const V& Get(const Map<K, V, H>& dictionary, SoughtIn<K, V, H> key) // std::out_of_range when absent
{
    return dictionary.At(key);
}
template<class K, class V, class H> V TryGet(const Map<K, V, H>& dictionary, SoughtIn<K, V, H> key)
{
    const V* value = dictionary.Find(key);
    return value ? *value : V{};
}
template<class K, class V, class H>
bool TryGet(const Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, V& value) // false also for a stored none
{
    value = TryGet(dictionary, key);
    if constexpr (requires { value == nullptr; }) return !(value == nullptr);
    else return dictionary.Contains(key);
}

template<class K, class V, class H> void Set(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, std::type_identity_t<V> value)
{
    dictionary[key] = std::move(value);
}
template<class K, class V, class H> void TryAdd(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, std::type_identity_t<V> value)
{
    Set(dictionary, key, std::move(value));
}
template<class K, class V, class H> void Change(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, std::type_identity_t<V> value)
{
    Set(dictionary, key, std::move(value));
}
template<class K, class V, class H>
bool ContainSet(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key, std::type_identity_t<V> value) // once only
{
    return dictionary.Add(key, std::move(value));
}
template<class K, class V, class H> V& TryAddGet(Map<K, V, H>& dictionary, SoughtIn<K, V, H> key) // made when absent or none
{
    V& value = dictionary[key];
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
    const auto found =
        std::find_if(dictionary.begin(), dictionary.end(), [&value](const auto& entry) { return IsSame(entry.second, value); });
    key = found == dictionary.end() ? K{} : found->first;
    return found != dictionary.end();
}
template<class K, class V, class H> bool Exists(const Map<K, V, H>& dictionary, const std::type_identity_t<V>& value)
{
    K key;
    return FindValue(dictionary, value, key);
}
}
