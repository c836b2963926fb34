/*
 * Turns amounts, seconds and dates into text and reads dates back. The shortened amounts go
 * through one loop of divisions, whose limit decides when the next letter is taken; the decimals
 * then come from the last remainder or from the whole number. The division functions only add to
 * `cnt`, so a caller sets it to 0 first. Dates are read through one helper that turns a failure
 * into the unset date.
 */
#include "foundation/ToStringExtensions.h"

#include "base/Text.h"

#include <algorithm>
#include <cmath>

namespace ToStringExtensions
{
namespace
{
// Indexed by the number of divisions. The blank at 0 is not printed, since an undivided number
// returns before its letter is looked up.
constexpr std::string_view Units = " KMGTPEZY";

// The limit is tested after a division, so a number of at least `divide` is divided once even if
// it is below `most`. With `most` 999, 1,234,567 becomes 1234 and then 1, leaving `cnt` 2 and
// `prev` 234. A negative number is not divided at all.
int64_t DivideDownTo(int64_t most, int64_t number, int64_t divide, int64_t& prev, int& cnt)
{
    prev = number % divide;
    while (number >= divide)
    {
        prev = number % divide;
        number /= divide;
        cnt++;
        if (number <= most) break;
    }
    return number;
}

using Division = int64_t(int64_t, int64_t, int64_t&, int&);

// At most `digits` digits and the letter of the unit. Decimals that are all zero are left out.
std::string WithDigits(int digits, Division divide, int64_t number, bool isnotrest)
{
    int64_t prev = 0;
    int cnt = 0;
    std::string text = std::to_string(divide(number, 1000, prev, cnt));
    if (cnt == 0) return text;
    // 12,345,678 with four digits leaves 12 and a `prev` of 345, so two places remain: 12.34M.
    // Padding `prev` to three digits keeps its place value: 5 is 005, not five tenths.
    const int places = digits - int(text.size());
    if (!isnotrest && places > 0)
    {
        const std::string decimals = Format("{0:000}", prev).substr(0, size_t(places));
        if (decimals.find_first_not_of('0') != std::string::npos) text += "." + decimals;
    }
    return text + Units[size_t(cnt)];
}
}

int64_t Divide(int64_t number, int64_t divide, int64_t& prev, int& cnt)
{
    return DivideDownTo(divide - 1, number, divide, prev, cnt);
}
int64_t MoneyDivide(int64_t number, int64_t divide, int64_t& prev, int& cnt)
{
    return DivideDownTo(divide, number, divide, prev, cnt);
}
int64_t Divide5(int64_t number, int64_t divide, int64_t& prev, int& cnt)
{
    return DivideDownTo(std::max<int64_t>(divide, 100'000), number, divide, prev, cnt);
}

std::string NumberString(int64_t number, int ncnt)
{
    const std::string plain = std::to_string(number);
    int64_t prev = 0, unit = 1;
    int cnt = 0;
    const int64_t lead = Divide(number, 1000, prev, cnt);
    // A negative number has `cnt` 0 and leaves here, so the unsigned casts below get positive
    // values only.
    if (ncnt >= int(plain.size()) || cnt == 0) return plain;
    for (int i = 0; i < cnt; i++) unit *= 1000;
    const int places = std::clamp(ncnt - int(std::to_string(lead).size()), 0, 3);
    return CutText(uint64_t(number), uint64_t(unit), places) + Units[size_t(cnt)];
}

std::string NumberString(int64_t number, bool isnotrest) { return NumberString4(number, isnotrest); }
std::string NumberString4(int64_t number, bool isnotrest) { return WithDigits(4, Divide, number, isnotrest); }
std::string NumberString3(int64_t number, bool isnotrest) { return WithDigits(3, Divide, number, isnotrest); }

std::string MoneyNumberString3(int64_t number, bool isnotrest)
{
    // The limit is 1000 itself, so 1,000,000 stops at 1000K, while 1,010,000 is divided again and
    // gives 1.01M.
    return number <= 9'999 ? std::to_string(number) : WithDigits(3, MoneyDivide, number, isnotrest);
}

std::string NumberString5(int64_t number, bool isnotrest)
{
    // From 100,000 on at least three digits stand before the letter, which uses up the three
    // allowed, so no decimals appear: 12,345,678 is 12345K.
    return number <= 99'999 ? std::to_string(number) : WithDigits(3, Divide5, number, isnotrest);
}

std::string DamageString(float damage) { return Format("-{0}", int32_t(RoundToEven(damage))); }

std::string TimeStringMS(float time) { return Format("{0:00}:{1:00}", int(time / 60), int(std::fmod(time, 60.0f))); }

std::string TimeStringHMS(float time)
{
    return Format("{0:00}:{1:00}:{2:00}", int(time / 3600), int(std::fmod(time / 60, 60.0f)), int(std::fmod(time, 60.0f)));
}

std::string TimeStringYYYYMMDD(DateTime date) { return date.Text("yyyy-MM-dd"); }
std::string TimeStringYYYYMMDDS(DateTime date) { return date.Text("yyyy/MM/dd"); }
std::string TimeToStringYYYYMMDD(DateTime date) { return date.Text("yyyy-MM-dd"); }
std::string TimeToStringYYYYMMDDHHMM(DateTime date) { return date.Text("yyyy-MM-dd HH:mm"); }
std::string TimeToStringYYYYMMDDHHMMSS(DateTime date) { return date.Text("yyyy-MM-dd HH:mm:ss"); }
std::string TimeToStringYYYYMMDDHHMMSSFFF(DateTime date) { return date.Text("yyyy-MM-dd HH:mm:ss.fff"); }

std::optional<DateTime> ReadRemarkedDate(std::string_view text, std::string_view pattern)
{
    const size_t remark = text.find('(');
    // A bracket in first place leaves no date before it, so such a text goes to the reader whole.
    if (remark != 0 && remark != std::string_view::npos) text = Trim(text.substr(0, remark));
    return DateTime::Read(text, pattern);
}

namespace
{
DateTime DateOrUnset(std::string_view text, std::string_view pattern, int secondOfDay = 0)
{
    const std::optional<DateTime> date = ReadRemarkedDate(text, pattern);
    // The seconds are added only to a date that was read; a failure stays exactly the unset date.
    return date ? date->AddSeconds(secondOfDay) : DateTime{};
}
}

DateTime TimeFromYYYYMMDD(std::string_view yymd) { return DateOrUnset(yymd, "yyyy-MM-dd"); }
DateTime TimeFromYYYYMMDD000100(std::string_view yymd) { return DateOrUnset(yymd, "yyyy-MM-dd", 60); }
DateTime TimeFromYYYYMMDD235900(std::string_view yymd) { return DateOrUnset(yymd, "yyyy-MM-dd", 23 * 3600 + 59 * 60); }
DateTime TimeFromYYYYMMDDHHMMSS(std::string_view yymdhms) { return DateOrUnset(yymdhms, "yyyy-MM-dd HH:mm:ss"); }
DateTime TimeFromYYYYMMDDHHMMSSFFF(std::string_view yymdhms) { return DateOrUnset(yymdhms, "yyyy-MM-dd HH:mm:ss.fff"); }

// `str[length]` is the first byte cut off. While it is a continuation byte (binary 10xxxxxx), the
// cut lies inside a character and moves back: "aé" cut to 2 bytes gives "a".
std::string CutToUTF8Length(std::string_view str, int byteLength)
{
    size_t length = size_t(std::max(byteLength, 0));
    if (length >= str.size()) return std::string(str);
    while (length > 0 && (str[length] & 0xC0) == 0x80) length--;
    return std::string(str.substr(0, length));
}
}
