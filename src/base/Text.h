// Texts by format, the same in every country: "." before decimals, "," between thousands, halves away from zero as the
// game's number pictures want it.
//
//     Format("{0:#,##0}", 1234567)      1,234,567
//     Format("{0:00}:{1:00}", 1, 5)     01:05
//     Format("{0:0.##}", 2.5)           2.5
#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

struct DateTime;

// One value for a place in a format.
class FormatArg
{
public:
    enum Kind : uint8_t
    {
        Whole,
        Single,
        Fraction,
        Text,
        Date
    };

    template<std::integral T> FormatArg(T value) : kind(Whole), whole(int64_t(value)) {}
    FormatArg(bool value) : kind(Text), text(value ? "True" : "False") {}
    FormatArg(float value) : kind(Single), fraction(value) {}
    FormatArg(double value) : kind(Fraction), fraction(value) {}
    FormatArg(const char* value) : kind(Text), text(value ? value : "") {}
    FormatArg(std::string_view value) : kind(Text), text(value) {}
    FormatArg(const std::string& value) : kind(Text), text(value) {}
    FormatArg(const DateTime& value);

    Kind kind;
    int64_t whole = 0; // of a date: its ticks
    double fraction = 0;
    std::string text;
};

// Fills "{0}", "{1:00}" ... ; "{{" and "}}" stand for braces. Nothing when the format is broken or names an absent value.
std::optional<std::string> TryFormat(std::string_view format, std::span<const FormatArg> args);

// The same for formats that stand in the program. A broken one comes back as it is.
std::string FormatAll(std::string_view format, std::span<const FormatArg> args);
template<class... Args> std::string Format(std::string_view format, const Args&... args)
{
    return FormatAll(format, std::array<FormatArg, sizeof...(args)>{FormatArg(args)...});
}

// One number by a picture such as "#,##0.##", "00", "0,000", "n2", "p1" or "" (the shortest text that reads back equal).
std::string NumberText(double value, std::string_view picture);
std::string NumberText(int64_t value, std::string_view picture);
std::string CutText(uint64_t value, uint64_t unit, int places); // cut, not rounded: 12345678, 1000000, 2 gives "12.34"
std::string ShortestText(float value);
std::string ShortestText(double value);

int64_t RoundToEven(double value); // halves go to the even neighbour; what no int64_t holds becomes its nearest end

// Strict readers: white space around and a sign are allowed; anything else that does not belong there, or a value that
// the type cannot hold, gives nothing. Only fractions may have thousands, a point and an exponent.
std::optional<int32_t> ReadInt(std::string_view text);
std::optional<int64_t> ReadLong(std::string_view text);
std::optional<float> ReadFloat(std::string_view text);
std::optional<double> ReadDouble(std::string_view text);

std::string_view Trim(std::string_view text);
std::vector<std::string_view> Split(std::string_view text, char separator); // "a,,b" gives three parts, "" gives one
bool EqualsIgnoringCase(std::string_view a, std::string_view b);            // of ASCII letters
std::string ToLower(std::string_view text);                                 // ASCII letters only

// UTF-8 by code points. Broken bytes read as U+FFFD and move on by one.
char32_t NextCodePoint(std::string_view text, size_t& position);
void AppendCodePoint(std::string& text, char32_t codePoint);
size_t CodePointCount(std::string_view text);

// The same text with 16 bits a sign, low byte first.
std::string ToUtf16(std::string_view text);
std::string FromUtf16(std::string_view bytes);
