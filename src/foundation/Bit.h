// Tests of ranges and bits, and two numbers packed into one.
#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <type_traits>

namespace BIT
{
// ---- ranges: from n to m ----

constexpr bool BD_ISINRANGE(int n, int m, int v) { return n <= v && v <= m; }
constexpr bool BD_ISUNDERRANGE(int n, int m, int v) { return n <= v && v < m; } // m left out, as for an index
constexpr int BD_RANGEINVALUE(int n, int m, int v) { return v < n ? n : v > m ? m : v; }
// Agrees with BD_RANGEINVALUE while n <= m. With swapped bounds they part: for 5, 3 and 6 that one
// gives 3, this one 5.
constexpr int BD_INRANGEVALUE(int n, int m, int v) { return std::max(n, std::min(m, v)); }

// ---- bits: of whole numbers and of enumerations that stand for bits ----

template<class T>
concept Bits = std::integral<T> || std::is_enum_v<T>;
// Scoped enumerations have no bit operators of their own, so the functions below calculate with
// the underlying number and cast back.
template<Bits T> constexpr auto Number(T t)
{
    if constexpr (std::is_enum_v<T>) return std::underlying_type_t<T>(t);
    else return t;
}

// T is deduced from `t` alone; `u` is converted to it, so a plain literal fits beside a narrower
// or unsigned `t`.
template<Bits T> constexpr T BD_ANDBITS(T t, std::type_identity_t<T> u) { return T(Number(t) & Number(u)); }
template<Bits T> constexpr T BD_ORBITS(T t, std::type_identity_t<T> u) { return T(Number(t) | Number(u)); }
template<Bits T> constexpr T BD_INSERTBITS(T t, std::type_identity_t<T> u) { return BD_ORBITS(t, u); }
template<Bits T> constexpr T BD_REMOVEBITS(T t, std::type_identity_t<T> u) { return T(Number(t) & ~Number(u)); }
template<Bits T> constexpr T BD_XORBITS(T t, std::type_identity_t<T> u) { return T(Number(t) ^ Number(u)); }

// With no bits in `u` this is true, and so is BD_ISANDZERO.
template<Bits T> constexpr bool BD_ISANDBITS(T t, std::type_identity_t<T> u) { return BD_ANDBITS(t, u) == u; }   // all of u
template<Bits T> constexpr bool BD_ISANDZERO(T t, std::type_identity_t<T> u) { return BD_ANDBITS(t, u) == T{}; } // none of u
template<Bits T> constexpr bool BD_ISANDNONZERO(T t, std::type_identity_t<T> u) { return !BD_ISANDZERO(t, u); }
// Some bits of `u` but not all: 5 against 6 shares only the 4 and gives true, 7 against 6 gives
// false.
template<Bits T> constexpr bool BD_ISNOTANDNONZERO(T t, std::type_identity_t<T> u)
{
    return BD_ISANDNONZERO(t, u) && !BD_ISANDBITS(t, u);
}

// ---- packing; signed fields lose their sign ----

constexpr int64_t BD_INTTOLONG(int32_t h, int32_t l) { return int64_t(h & 0x7FFFFFFF) << 32 | (l & 0x7FFFFFFF); }
constexpr int32_t BD_LONGTOHINT(int64_t l) { return int32_t(l >> 32 & 0x7FFFFFFF); }
constexpr int32_t BD_LONGTOLINT(int64_t l) { return int32_t(l & 0x7FFFFFFF); }

// Masking `l` keeps a negative value from spreading ones over the upper half, and masking `h`
// keeps the result from being negative. So -1 comes back as 32767.
constexpr int32_t BD_SHORTTOINT(int16_t h, int16_t l) { return (h & 0x7FFF) << 16 | (l & 0x7FFF); }
constexpr int16_t BD_INTTOHSHORT(int32_t i) { return int16_t(i >> 16 & 0x7FFF); }
constexpr int16_t BD_INTTOLSHORT(int32_t i) { return int16_t(i & 0x7FFF); }
constexpr int64_t BD_SHORTTOLONG(int16_t hh, int16_t hl, int16_t lh, int16_t ll)
{
    // The lower int is never negative, so widening it to 64 bits leaves the upper half untouched.
    return int64_t(BD_SHORTTOINT(hh, hl)) << 32 | BD_SHORTTOINT(lh, ll);
}

// `h` is widened before the shift, since it would otherwise be promoted to a signed int and large
// values would run into the sign bit. All 16 bits of both halves survive.
constexpr uint32_t BD_USHORTTOUINT(uint16_t h, uint16_t l) { return uint32_t(h) << 16 | l; }
constexpr uint16_t BD_UINTTOHUSHORT(uint32_t i) { return uint16_t(i >> 16); }
constexpr uint16_t BD_UINTTOLUSHORT(uint32_t i) { return uint16_t(i); }
// Without the cast the shift would be as wide as the type itself, which is undefined.
constexpr uint64_t BD_UINTTOULONG(uint32_t h, uint32_t l) { return uint64_t(h) << 32 | l; }
constexpr uint64_t BD_USHORTTOULONG(uint16_t hh, uint16_t hl, uint16_t lh, uint16_t ll)
{
    return BD_UINTTOULONG(BD_USHORTTOUINT(hh, hl), BD_USHORTTOUINT(lh, ll));
}
constexpr uint32_t BD_ULONGTOHUINT(uint64_t i) { return uint32_t(i >> 32); }
constexpr uint32_t BD_ULONGTOLUINT(uint64_t i) { return uint32_t(i); }
}
