// What the wild player has reached on all phones together: a run without a failure says nothing of what he never came to.
#pragma once

#include "tools/player/Trail.h"

#include <map>

class Tally
{
public:
    void Add(const Trail::Contents& trail);
    std::string Text() const; // the windows seen and the packets accepted or refused, with how often; and those never

private:
    std::map<std::string, int> windows_, accepted_, refused_;
};
