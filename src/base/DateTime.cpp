/*
 * Turns calendar dates into tick counts and back, writes and reads them by pattern, and keeps the
 * program's clock. Calendar work goes through std::chrono's day count from 1970, shifted by the
 * 719'162 days between the first day of year 1 and that date; times of day come from plain
 * division. Text and Read share one table of pattern pieces. LocalNow builds on UtcNow, so holding
 * or moving the clock shifts local time as well.
 */
#include "base/DateTime.h"

#include <chrono>
#include <ctime>

using namespace std::chrono;

namespace
{
constexpr int64_t UnixEpochTicks = 719'162 * DateTime::TicksPerDay; // 1 January 1970

// The result grows with time: day 719'162 gives 0, the day after it 1, and earlier days are
// negative.
int64_t DaysBefore1970(int64_t ticks) { return ticks / DateTime::TicksPerDay - 719'162; }
year_month_day DayOf(int64_t ticks) { return sys_days(days(DaysBefore1970(ticks))); }

double moved = 0;
std::optional<DateTime> held;
}

DateTime DateTime::From(int year, int month, int day, int hour, int minute, int second, int millisecond)
{
    const auto date = sys_days(std::chrono::year(year) / month / day).time_since_epoch().count() + 719'162;
    return {date * TicksPerDay + (hour * 3600 + minute * 60 + second) * TicksPerSecond + millisecond * TicksPerMillisecond};
}

int DateTime::Year() const { return int(DayOf(ticks).year()); }
int DateTime::Month() const { return int(unsigned(DayOf(ticks).month())); }
int DateTime::Day() const { return int(unsigned(DayOf(ticks).day())); }
int DateTime::Hour() const { return int(ticks % TicksPerDay / (3600 * TicksPerSecond)); }
int DateTime::Minute() const { return int(ticks / (60 * TicksPerSecond) % 60); }
int DateTime::Second() const { return int(ticks / TicksPerSecond % 60); }
int DateTime::Millisecond() const { return int(ticks / TicksPerMillisecond % 1000); }
// Day 0, the first of year 1, is a Monday: (0 + 1) % 7 = 1. For 1 January 1970, 719'163 % 7 = 4, a
// Thursday.
int DateTime::DayOfWeek() const { return int((ticks / TicksPerDay + 1) % 7); }
int DateTime::DayOfYear() const { return int((ticks - From(Year(), 1, 1).ticks) / TicksPerDay) + 1; }
DateTime DateTime::Date() const { return {ticks - ticks % TicksPerDay}; }
// Only the offset passes through double, cut towards zero below one tick; the large tick count
// itself stays exact.
DateTime DateTime::AddSeconds(double seconds) const { return {ticks + int64_t(seconds * TicksPerSecond)}; }
DateTime DateTime::AddDays(double days) const { return {ticks + int64_t(days * TicksPerDay)}; }
double DateTime::SecondsSince(DateTime earlier) const { return double(ticks - earlier.ticks) / TicksPerSecond; }

namespace
{
struct Piece
{
    std::string_view mark;
    int digits;
    int (DateTime::*read)() const;
};
// The first match wins, so yyyy must stand before yy. Otherwise a four-digit year would be taken
// as two short ones.
constexpr Piece pieces[] = {{"yyyy", 4, &DateTime::Year}, {"fff", 3, &DateTime::Millisecond}, {"yy", 2, &DateTime::Year},
    {"MM", 2, &DateTime::Month}, {"dd", 2, &DateTime::Day}, {"HH", 2, &DateTime::Hour}, {"mm", 2, &DateTime::Minute},
    {"ss", 2, &DateTime::Second}};

const Piece* PieceAt(std::string_view pattern)
{
    for (const Piece& piece : pieces)
        if (pattern.starts_with(piece.mark)) return &piece;
    return nullptr;
}
}

std::string DateTime::Text(std::string_view pattern) const
{
    std::string text;
    while (!pattern.empty())
    {
        const Piece* piece = PieceAt(pattern);
        if (!piece)
        {
            text += pattern[0];
            pattern.remove_prefix(1);
            continue;
        }
        text.append(size_t(piece->digits), '0');
        int value = (this->*piece->read)();
        // Overwrites the zeros from the right, and higher digits drop out: 7 under MM gives 07,
        // 2024 under yy gives 24.
        for (int i = 1; i <= piece->digits; i++, value /= 10) text[text.size() - size_t(i)] = char('0' + value % 10);
        pattern.remove_prefix(size_t(piece->digits));
    }
    return text;
}

std::optional<DateTime> DateTime::Read(std::string_view text, std::string_view pattern)
{
    // Parts that the pattern lacks keep these values, so HH:mm alone gives a time on the first day
    // of year 1.
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0, millisecond = 0;
    while (!pattern.empty())
    {
        const Piece* piece = PieceAt(pattern);
        const size_t length = piece ? size_t(piece->digits) : 1;
        if (text.size() < length) return std::nullopt;
        if (!piece && text[0] != pattern[0]) return std::nullopt;
        if (piece)
        {
            int value = 0;
            for (char c : text.substr(0, length))
            {
                if (c < '0' || c > '9') return std::nullopt;
                value = value * 10 + (c - '0');
            }
            switch (piece->mark[0])
            {
            // Of two-digit years, 49 becomes 2049 and 50 becomes 1950.
            case 'y': year = piece->digits == 4 ? value : value + (value < 50 ? 2000 : 1900); break;
            case 'M': month = value; break;
            case 'd': day = value; break;
            case 'H': hour = value; break;
            case 'm': minute = value; break;
            case 's': second = value; break;
            default: millisecond = value;
            }
        }
        text.remove_prefix(length);
        pattern.remove_prefix(length);
    }
    // chrono knows month lengths and leap years, so 30 February fails here. From takes its parts
    // unchecked.
    const bool isDay = year >= 1 && (std::chrono::year(year) / month / day).ok();
    if (!text.empty() || !isDay || hour > 23 || minute > 59 || second > 59) return std::nullopt;
    return From(year, month, day, hour, minute, second, millisecond);
}

DateTime Clock::UtcNow()
{
    if (held) return held->AddSeconds(moved);
    const int64_t ticks = duration_cast<nanoseconds>(system_clock::now().time_since_epoch()).count() / 100;
    return DateTime{UnixEpochTicks + ticks}.AddSeconds(moved);
}

DateTime Clock::LocalNow()
{
    const DateTime utc = UtcNow();
    const std::time_t seconds = (utc.ticks - UnixEpochTicks) / DateTime::TicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    return utc.AddSeconds(double(local.tm_gmtoff));
}

void Clock::Move(double seconds) { moved += seconds; }

bool Clock::IsHeld() { return held.has_value(); }

void Clock::Hold(std::optional<DateTime> utcNow)
{
    // Both change together: an old shift must not carry over to the new moment, nor to the
    // machine's time when nothing is held.
    held = utcNow;
    moved = 0;
}
