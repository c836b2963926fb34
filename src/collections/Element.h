// How the keyed collections compare and sort their elements.
#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <type_traits>
#include <vector>

// As ==, but a NaN counts as the same as another one, so that it can be found again.
template<class T> bool IsSame(const T& a, const T& b)
{
    if constexpr (std::is_floating_point_v<T>) return a == b || (std::isnan(a) && std::isnan(b));
    else return a == b;
}

// `comparer` takes two elements and answers as `<=>` does: below 0 when the first one comes first. Equal ones keep their order.
template<class T, class Comparer> void SortBy(std::vector<T>& list, const Comparer& comparer)
{
    static_assert(!std::is_same_v<std::invoke_result_t<Comparer, const T&, const T&>, bool>, "answer with <=>, not with <");
    std::stable_sort(list.begin(), list.end(), [&](const T& a, const T& b) { return comparer(a, b) < 0; });
}
