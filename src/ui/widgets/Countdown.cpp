/*
 * Keeps the whole seconds left until an end and rewrites a label only when its text changes.
 */
#include "ui/widgets/Countdown.h"

#include "foundation/GUtil.h"
#include "scene/TextTable.h"

#include <algorithm>
#include <utility>

bool Countdown::Tick(DateTime end)
{
    // The upper limit keeps the number within an int; an end that has passed gives 0.
    const int left = int(std::clamp(end.SecondsSince(::Clock::UtcNow()), 0.0, 2e9));
    return std::exchange(seconds_, left) != left;
}

std::string Countdown::Clock() const { return GUtil::GetTimeStringHHMMSS(seconds_); }

void Countdown::ShowClock(const Ref<TextTable>& label, DateTime end)
{
    if (Tick(end)) TextTable::SetText(label, Clock());
}

void Countdown::ShowDaysOrClock(const Ref<TextTable>& label, DateTime end)
{
    // Must be read before Tick, which overwrites seconds_.
    const int hoursBefore = seconds_ / 3600;
    if (!Tick(end)) return;
    if (Days() == 0) TextTable::SetText(label, Clock());
    else if (seconds_ / 3600 != hoursBefore) TextTable::SetText(label, DaysAndHours, {Days(), Hours()});
}
