// Two to four values as one: the side and slot of a unit, a target and its position. In CompositeKey2, 3 and 4 all parts have the
// same type; in CompositeKey12, 123 and 1234 each part has its own.
#pragma once

#include "collections/Element.h"

#include <cstdint>
#include <functional>
#include <tuple>
#include <utility>

// The operations of all these keys. `Self` is the type of the key, whose Parts() gives its values.
template<class Self> struct CompositeKeyOperations
{
    // Assigns a freshly made key, so each part falls back to its `{}` value: a number to 0, a
    // pointer to null.
    void Clear() { Key() = Self{}; }
    Self Clone() const { return Key(); }

    template<class First, class... More>
    bool IsValue(const First& first, const More&... more) const // with one value for each part, or one that all must have
    {
        // Several values are matched by position, so (2, 5) answers true to IsValue(2, 5). A
        // single value is held against each part in turn: IsValue(2) is true for (2, 2) but false
        // for (2, 5).
        if constexpr (sizeof...(More) > 0) return Is(first, more...);
        else
            return std::apply(
                [&](const auto&... own) { return (IsSame(own, static_cast<decltype(own)>(first)) && ...); }, Key().Parts());
    }
    // The type is tested at compile time, so keys whose parts could not be compared with one
    // another still compile here and simply differ.
    template<class Other> bool Equals(const Other& other) const // false for a key of another type
    {
        if constexpr (std::is_same_v<Self, Other>)
            return std::apply([this](const auto&... parts) { return Is(parts...); }, other.Parts());
        else return false;
    }
    int32_t GetHashCode() const
    {
        // The parts' hashes are cut to 32 bits and joined by exclusive or, which ignores their
        // order: (3, 7) and (7, 3) of one type get the same number. An equal hash therefore does
        // not prove equal keys; Equals has to decide. Each part's type needs a std::hash.
        return std::apply(
            [](const auto&... part) { return (int32_t(std::hash<std::decay_t<decltype(part)>>()(part)) ^ ...); }, Key().Parts());
    }
    // Found through the base class of the operands; it is what lets std::find in
    // RecordList::Remove compare whole records.
    friend bool operator==(const Self& a, const Self& b) { return a.Equals(b); }

private:
    template<class... Part> bool Is(const Part&... parts) const
    {
        // Both packs are unfolded side by side, so the count of values must equal the count of
        // parts or the call does not compile. Each value is first cast to the type of the part it
        // meets, and the first difference ends the comparison.
        return std::apply(
            [&](const auto&... own) { return (IsSame(own, static_cast<decltype(own)>(parts)) && ...); }, Key().Parts());
    }
    // The cast holds only because a key derives from CompositeKeyOperations of itself. A new key
    // type must name itself as the argument in the same way.
    Self& Key() { return static_cast<Self&>(*this); }
    const Self& Key() const { return static_cast<const Self&>(*this); }
};

template<class T1, class T2> struct CompositeKey12 : CompositeKeyOperations<CompositeKey12<T1, T2>>
{
    T1 key1{};
    T2 key2{};
    CompositeKey12() = default;
    // Inside the brackets `key1` is the parameter, outside the member, so each argument is moved
    // into the field of the same name.
    CompositeKey12(T1 key1, T2 key2) : key1(std::move(key1)), key2(std::move(key2)) {}
    // Gives references into this key, not copies, so the tuple must not outlive it. The order here
    // fixes which value IsValue, Equals and a list's Get assign to which part.
    auto Parts() const { return std::tie(key1, key2); }
};

template<class T1, class T2, class T3> struct CompositeKey123 : CompositeKeyOperations<CompositeKey123<T1, T2, T3>>
{
    T1 key1{};
    T2 key2{};
    T3 key3{};
    CompositeKey123() = default;
    CompositeKey123(T1 key1, T2 key2, T3 key3) : key1(std::move(key1)), key2(std::move(key2)), key3(std::move(key3)) {}
    auto Parts() const { return std::tie(key1, key2, key3); }
};

template<class T1, class T2, class T3, class T4>
struct CompositeKey1234 : CompositeKeyOperations<CompositeKey1234<T1, T2, T3, T4>>
{
    T1 key1{};
    T2 key2{};
    T3 key3{};
    T4 key4{};
    CompositeKey1234() = default;
    CompositeKey1234(T1 key1, T2 key2, T3 key3, T4 key4)
        : key1(std::move(key1)),
          key2(std::move(key2)),
          key3(std::move(key3)),
          key4(std::move(key4))
    {
    }
    // A part left out here would be missed by comparison, hash and reading alike, so fields and
    // Parts() must be changed together.
    auto Parts() const { return std::tie(key1, key2, key3, key4); }
};

template<class T> struct CompositeKey2 : CompositeKeyOperations<CompositeKey2<T>>
{
    T key1{}, key2{};
    CompositeKey2() = default;
    // One value fills both parts: 5 gives (5, 5). Being explicit, it keeps a plain value from
    // turning into a key unasked.
    explicit CompositeKey2(const T& key) : CompositeKey2(key, key) {}
    CompositeKey2(T key1, T key2) : key1(std::move(key1)), key2(std::move(key2)) {}
    auto Parts() const { return std::tie(key1, key2); }
};

template<class T> struct CompositeKey3 : CompositeKeyOperations<CompositeKey3<T>>
{
    T key1{}, key2{}, key3{};
    CompositeKey3() = default;
    explicit CompositeKey3(const T& key) : CompositeKey3(key, key, key) {}
    CompositeKey3(T key1, T key2, T key3) : key1(std::move(key1)), key2(std::move(key2)), key3(std::move(key3)) {}
    auto Parts() const { return std::tie(key1, key2, key3); }
};

template<class T> struct CompositeKey4 : CompositeKeyOperations<CompositeKey4<T>>
{
    T key1{}, key2{}, key3{}, key4{};
    CompositeKey4() = default;
    explicit CompositeKey4(const T& key) : CompositeKey4(key, key, key, key) {}
    CompositeKey4(T key1, T key2, T key3, T key4)
        : key1(std::move(key1)),
          key2(std::move(key2)),
          key3(std::move(key3)),
          key4(std::move(key4))
    {
    }
    auto Parts() const { return std::tie(key1, key2, key3, key4); }
};
