/*
 * Hands out ids that carry the hour above the low twelve bits and a number drawn from the pool in
 * them: hour 2 with number 5 is 8197.
 */
#include "foundation/UniqueRandom.h"

#include "base/DateTime.h"
#include "base/Random.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

UniqueRandom::UniqueRandom(std::vector<int> seed)
    : _currentList(std::move(seed)),
      time(DateTimeToInt()),
      seedcnt(int(_currentList.size()))
{
}

int UniqueRandom::DateTimeToInt() { return int(Clock::UtcNow().SecondsSince(DateTime::From(2000, 1, 1)) / 3600); }

int64_t UniqueRandom::Next()
{
    if (_currentList.empty()) throw std::runtime_error("No more numbers");
    if (const int now = DateTimeToInt(); now > time) // a clock that was set back would bring old ids again
    {
        time = now;
        // The refill counts from 1 up to the size of the first pool, at most 4095; the numbers
        // given to the constructor serve only until then.
        _currentList.resize(size_t(std::min(4095, seedcnt)));
        std::iota(_currentList.begin(), _currentList.end(), 1);
    }
    const auto drawn = _currentList.begin() + Random::Shared().Below(int(_currentList.size()));
    const int64_t id = int64_t(time & 0x7FFFFFFF) << 12 | (*drawn & 0xFFF);
    *drawn = _currentList.back(); // the order of a pool means nothing
    _currentList.pop_back();
    return id;
}
