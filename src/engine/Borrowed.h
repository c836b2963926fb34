// A list for the time of one call, most often a copy that is walked while hooks may change the original. Its memory goes from
// one borrower to the next, so that what happens in every frame takes nothing from the heap. For the main thread only.
#pragma once

#include <vector>

template<class T> class Borrowed : public std::vector<T>
{
public:
    Borrowed()
    {
        if (spare_.empty()) return;
        this->swap(spare_.back());
        spare_.pop_back();
    }
    explicit Borrowed(const std::vector<T>& original) : Borrowed() { this->assign(original.begin(), original.end()); }
    Borrowed(const Borrowed&) = delete;
    ~Borrowed()
    {
        this->clear();
        spare_.emplace_back().swap(*this);
    }

private:
    static inline auto& spare_ = *new std::vector<std::vector<T>>; // outlives the objects that end with the program
};
