// Dates and times as the whole game counts them, and the one clock that everybody reads.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A moment in steps of 100 ns since the first day of year 1, without a zone. 0 means "not set".
struct DateTime
{
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksPerDay = 86'400 * TicksPerSecond;

    int64_t ticks = 0;

    static DateTime From(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);

    // Reads a text by a pattern of yyyy yy MM dd HH mm ss fff and fixed signs. Nothing when it does not fit exactly.
    static std::optional<DateTime> Read(std::string_view text, std::string_view pattern = "yyyy-MM-dd HH:mm:ss");
    std::string Text(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    int Millisecond() const;
    int DayOfWeek() const; // 0 is Sunday
    int DayOfYear() const; // from 1
    DateTime Date() const; // the same day at midnight

    DateTime AddSeconds(double seconds) const;
    DateTime AddDays(double days) const;
    double SecondsSince(DateTime earlier) const;

    auto operator<=>(const DateTime&) const = default;
};

// The clock of the program. Tests and tools can set it and let it stand still; it then moves only when told to.
namespace Clock
{
DateTime UtcNow();
DateTime LocalNow();
void Move(double seconds);                 // forward or back, on top of the machine's time
void Hold(std::optional<DateTime> utcNow); // stands at this moment until moved; nothing: runs with the machine again
bool IsHeld();
}
