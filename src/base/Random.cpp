/*
 * Turns a 64-bit seed into a repeatable stream of numbers, and shapes that stream into ranges,
 * weighted choices and draws that hold off repeats. Bits advances the two state words and the
 * other draws go through it, so one extra draw changes all that follow. Rotation shuffles with the
 * shared generator and hands out the places from the back.
 */
#include "base/Random.h"

#include <numeric>
#include <random>

Random::Random(uint64_t seed) { Seed(seed); }

Random& Random::Shared()
{
    static Random shared{(uint64_t(std::random_device()()) << 32) | std::random_device()()};
    return shared;
}

void Random::Seed(uint64_t seed)
{
    for (uint64_t& word : state_.words) // spreads close seeds far apart
    {
        seed += 0x9E3779B97F4A7C15;
        uint64_t mixed = (seed ^ (seed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        word = mixed ^ (mixed >> 31);
    }
}

uint64_t Random::Bits()
{
    const auto turn = [](uint64_t x, int k) { return (x << k) | (x >> (64 - k)); };
    const uint64_t a = state_.words[0];
    uint64_t b = state_.words[1];
    const uint64_t result = a + b;
    b ^= a;
    state_.words[0] = turn(a, 24) ^ b ^ (b << 16);
    state_.words[1] = turn(b, 37);
    return result;
}

// Scales the upper 32 bits instead of taking a remainder: for end 6, the middle value 0x80000000
// gives 3.
int32_t Random::Below(int32_t end) { return end <= 1 ? 0 : int32_t((Bits() >> 32) * uint64_t(end) >> 32); }

int32_t Random::Between(int32_t first, int32_t end)
{
    if (end <= first) return first;
    const uint64_t range = uint64_t(int64_t(end) - first);
    return int32_t(first + int64_t((Bits() >> 32) * range >> 32));
}

float Random::Between(float lowest, float highest)
{
    const float part = float(Bits() >> 40) / float((1 << 24) - 1);
    return part >= 1 ? highest : lowest + (highest - lowest) * part;
}

int32_t Random::ByWeight(const std::vector<int32_t>& weights)
{
    // Weights 2, 0, 3 draw 0 to 4: a rest of 1 picks place 0, a rest of 2 picks place 2.
    int32_t rest = Below(std::accumulate(weights.begin(), weights.end(), 0));
    for (size_t i = 0; i < weights.size(); i++)
        if (weights[i] > 0 && (rest -= weights[i]) < 0) return int32_t(i);
    return -1;
}

size_t Rotation::Next(size_t count)
{
    if (count == 0) return 0;
    if (left_.empty())
    {
        left_.resize(count);
        std::iota(left_.begin(), left_.end(), size_t{0});
        Random::Shared().Shuffle(left_);
        // The back is drawn first, so the place given last must not lie there when a new round
        // starts.
        if (left_.back() == latest_) std::swap(left_.front(), left_.back());
    }
    latest_ = left_.back();
    left_.pop_back();
    return latest_;
}
