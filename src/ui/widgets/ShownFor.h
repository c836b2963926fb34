// What a screen was drawn for. While it stands open the lane earns, answers come in and the day ends; so it asks in every step,
// and draws itself anew when something differs:
//
//     void OnFixedStep() override { if (shownFor_.Differs({user.Gold(), user.Dia()})) UpdateText(); }
#pragma once

#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <vector>

class ShownFor
{
public:
    bool Differs(std::initializer_list<int64_t> now) // the first time, too
    {
        if (std::ranges::equal(values_, now)) return false;
        values_ = now;
        return true;
    }

private:
    std::vector<int64_t> values_;
};
