// The time that an offer, a season, a dispatch or the day still has, for a label that is looked after in every step: it is
// written only when a second has passed.
#pragma once

#include "base/DateTime.h"
#include "engine/objects/Ref.h"

#include <string>

class TextTable;

class Countdown
{
public:
    static constexpr int DaysAndHours = 602074; // the text

    bool Tick(DateTime end); // true: it reads otherwise than before

    int Days() const { return seconds_ / 86'400; }
    int Hours() const { return seconds_ / 3600 % 24; } // beyond the days
    std::string Clock() const;                         // "30:02:03"; "00:00:00" when it is over

    void ShowClock(const Ref<TextTable>& label, DateTime end);
    void ShowDaysOrClock(const Ref<TextTable>& label, DateTime end); // the clock on the last day

private:
    int seconds_ = -1;
};
