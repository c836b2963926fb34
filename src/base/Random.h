// Random numbers that a test can repeat. The game shares one generator; the local server has its own.
#pragma once

#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

class Random
{
public:
    explicit Random(uint64_t seed);
    static Random& Shared(); // seeded from the machine at start

    void Seed(uint64_t seed);
    int32_t Below(int32_t end);                  // 0 to end - 1; 0 when end is 0 or 1
    int32_t Between(int32_t first, int32_t end); // first to end - 1
    float Between(float lowest, float highest);  // both included
    uint64_t Bits();
    int32_t ByWeight(const std::vector<int32_t>& weights); // a place in the list; -1 when all weigh nothing

    template<class List> void Shuffle(List& list)
    {
        for (auto i = int32_t(list.size()); i > 1; i--) std::swap(list[size_t(i - 1)], list[size_t(Below(i))]);
    }

    struct State
    {
        uint64_t words[2];
    };
    State Save() const { return state_; }

private:
    State state_{};
};

// Draws from a few things that the player should not see too often: all of them before one comes again, and none twice in a row.
class Rotation
{
public:
    size_t Next(size_t count); // a place in the list; 0 when that is empty

private:
    std::vector<size_t> left_;
    size_t latest_ = SIZE_MAX;
};
