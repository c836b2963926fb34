// Ids that never repeat: a number drawn from a pool, under the hours since the year 2000. With each new hour the pool is
// full again.
#pragma once

#include <cstdint>
#include <vector>

class UniqueRandom
{
public:
    explicit UniqueRandom(std::vector<int> seed); // the numbers of the pool, from 1 to 4095

    bool IsMake() const { return !_currentList.empty(); } // whether there are numbers left
    int64_t Next();                                       // std::runtime_error when there are none
    static int DateTimeToInt();                           // hours since 2000

private:
    std::vector<int> _currentList;
    int time;
    int seedcnt;
};
