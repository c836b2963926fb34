// Walks a list from its end: for (auto& popup : Reversed(popups)). Debian 12's clang cannot read the library's view for this.
#pragma once

template<class List> struct Reversed
{
    List& list;

    explicit Reversed(List& walked) : list(walked) {}
    auto begin() const { return list.rbegin(); }
    auto end() const { return list.rend(); }
};
