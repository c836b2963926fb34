// How the keyed collections compare and sort what they hold.
#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <type_traits>
#include <vector>

// Texts by what they say, objects by who they are, a float that is no number equals another such.
template<class T> bool IsSame(const T& a, const T& b)
{
    if constexpr (std::is_floating_point_v<T>) return a == b || (std::isnan(a) && std::isnan(b));
    else return a == b;
}

// By a comparison of two elements that answers below, equal to or above 0, as `<=>` does. What ranks equal keeps its order.
template<class T, class Comparer> void SortBy(std::vector<T>& list, const Comparer& comparer)
{
    static_assert(!std::is_same_v<std::invoke_result_t<Comparer, const T&, const T&>, bool>, "answer with <=>, not with <");
    const auto isBefore = [&](const T& a, const T& b) { return comparer(a, b) < 0; };
    if (list.size() > 32) return std::stable_sort(list.begin(), list.end(), isBefore);
    for (size_t i = 1; i < list.size(); i++) // short lists are sorted every step, so without the other's memory
        for (size_t j = i; j > 0 && isBefore(list[j], list[j - 1]); j--) std::swap(list[j], list[j - 1]);
}
