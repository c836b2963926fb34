/*
 * Writes numbers and dates into text by pictures, reads numbers back, and converts between UTF-8
 * and UTF-16. TryFormat copies the plain parts and hands each place to ArgText, which picks the
 * writer for the argument's kind. NumberText then goes three ways: an empty picture gives the
 * shortest text, a known letter with an optional count goes to Standard, and the rest goes to
 * ByPicture. The UTF-16 conversions rest on NextCodePoint and AppendCodePoint. Nothing is kept
 * between calls.
 */
#include "base/Text.h"

#include "base/DateTime.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>

FormatArg::FormatArg(const DateTime& value) : kind(Date), whole(value.ticks) {}

namespace
{
// Writes the scientific form first to learn the exponent, then chooses. A float takes the exponent
// form from 1E+07, a double from 1E+15, and both below 1E-05: as floats, 1234567 stays plain and
// 10000000 becomes "1E+07".
template<class T> std::string Shortest(T value)
{
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    char buffer[64];
    const size_t most = std::is_same_v<T, float> ? 7 : 15; // digits before the exponent form sets in
    auto result = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::scientific);
    const std::string scientific(buffer, result.ptr);
    const size_t e = scientific.find('e');
    const int exponent = std::atoi(scientific.c_str() + e + 1);
    if (exponent < -5 || exponent >= int(most))
    {
        std::string text = scientific.substr(0, e) + (exponent < 0 ? "E-" : "E+");
        return text + (std::abs(exponent) < 10 ? "0" : "") + std::to_string(std::abs(exponent));
    }
    result = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed);
    return {buffer, result.ptr};
}

// Decimal digits of a number without its sign, rounded half away from zero to so many places behind the point.
std::string FixedDigits(double value, int places)
{
    char buffer[400];
    value = std::fabs(value);
    // The shortest form that reads back the same is what a person wrote. With all its digits 2.675 would become 2.67.
    auto shortest = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed);
    std::string digits(buffer, shortest.ptr);
    size_t point = digits.find('.');
    if (point == std::string::npos)
    {
        point = digits.size();
        digits += '.';
    }
    // Just past the digits that are kept, where the first dropped one stands. For 2.675 and 2
    // places this is 4; the digit there is 5, so "2.67" goes up to "2.68". A text that is too
    // short is filled with zeros.
    const size_t wanted = point + 1 + size_t(places);
    const bool isUp = digits.size() > wanted && digits[wanted] >= '5';
    digits.resize(wanted, '0');
    if (isUp)
    {
        // Carries from the right, stepping over the point. 9.96 to one place is cut to "9.9", both
        // nines turn to 0, and a 1 put in front gives "10.0".
        size_t i = digits.size();
        while (i > 0)
        {
            i--;
            if (digits[i] == '.') continue;
            if (digits[i] != '9')
            {
                digits[i]++;
                break;
            }
            digits[i] = '0';
            if (i == 0) digits.insert(digits.begin(), '1');
        }
    }
    if (digits.back() == '.') digits.pop_back();
    return digits;
}

std::string WithThousands(std::string whole)
{
    // Goes from the right so that places still to come don't shift: 1234567 gets a comma at 4,
    // then at 1.
    for (auto i = int(whole.size()) - 3; i > 0; i -= 3) whole.insert(size_t(i), 1, ',');
    return whole;
}

// `exact`: a whole number as its digits, without its sign; "" for a fraction, which is then taken from `value`.
std::string ByPicture(bool isNegative, const std::string& exact, double value, std::string_view picture)
{
    const size_t point = picture.find('.');
    const std::string_view left = picture.substr(0, point);
    const std::string_view right = point == std::string_view::npos ? "" : picture.substr(point + 1);
    const auto isPlace = [](char c) { return c == '0' || c == '#'; };
    // `most` is how many digits may follow the point, `least` how many must. "0.0#" gives 2 and 1,
    // so 2.5 becomes "2.5" and 2 becomes "2.0".
    const int most = int(std::count_if(right.begin(), right.end(), isPlace));
    const auto lastZero = right.rfind('0');
    const int least =
        lastZero == std::string_view::npos ? 0 : int(std::count_if(right.begin(), right.begin() + long(lastZero) + 1, isPlace));

    const std::string digits = exact.empty() ? FixedDigits(value, most) : exact;
    const size_t dot = digits.find('.');
    std::string whole = digits.substr(0, dot), fraction = dot == std::string::npos ? "" : digits.substr(dot + 1);
    while (int(fraction.size()) > least && fraction.ends_with('0')) fraction.pop_back();
    fraction.resize(std::max(fraction.size(), size_t(least)), '0');
    // Drops a lone zero too, since the picture decides below how many come back: 0.5 gives ".5" by
    // "#.0" and "0.5" by "0.0".
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));

    const size_t firstZero = left.find('0');
    // Counts places from the first 0 on: "#,##0" wants one digit, "0,000" wants four and turns 5
    // into "0,005".
    const size_t wanted =
        firstZero == std::string_view::npos ? 0 : size_t(std::count_if(left.begin() + long(firstZero), left.end(), isPlace));
    if (whole.size() < wanted) whole.insert(0, wanted - whole.size(), '0');
    const size_t firstPlace = left.find_first_of("0#"), lastPlace = left.find_last_of("0#");
    if (firstPlace != std::string_view::npos &&
        left.substr(firstPlace, lastPlace - firstPlace).find(',') != std::string_view::npos)
        whole = WithThousands(whole);

    // Judged after rounding: -0.004 by "0.00" leaves only zeros and must not show as "-0.00".
    const bool isZero =
        whole.find_first_not_of("0,") == std::string::npos && fraction.find_first_not_of('0') == std::string::npos;
    std::string text = isNegative && !isZero ? "-" : "";
    if (firstPlace == std::string_view::npos) return text + std::string(picture);
    text += std::string(left.substr(0, firstPlace)) + whole;
    if (!fraction.empty()) text += "." + fraction;
    // When no place follows the point, find_last_of gives npos; adding 1 wraps it to 0, and the
    // whole right part is kept as text.
    const std::string_view tail = point == std::string_view::npos
        ? left.substr(lastPlace + 1)
        : right.substr(std::min(right.size(), right.find_last_of("0#") + 1));
    return text + std::string(tail);
}

// Tells a letter with an optional count, such as "n2", from a drawn picture. Without a count
// `places` is -1, which Standard takes as two places, or as no padding for d. Both outputs may be
// set even when the answer is false.
bool IsStandard(std::string_view picture, char& kind, int& places)
{
    if (picture.empty() || !std::isalpha(static_cast<unsigned char>(picture[0]))) return false;
    if (!std::all_of(picture.begin() + 1, picture.end(), [](char c) { return c >= '0' && c <= '9'; })) return false;
    kind = char(std::tolower(picture[0]));
    places = picture.size() > 1 ? std::atoi(std::string(picture.substr(1)).c_str()) : -1;
    return std::string_view("ndfpgr").find(kind) != std::string_view::npos;
}

std::string Standard(char kind, int places, double value, std::string_view exact)
{
    if (kind == 'd')
    {
        std::string digits(exact.starts_with('-') ? exact.substr(1) : exact);
        if (int(digits.size()) < places) digits.insert(0, size_t(places) - digits.size(), '0');
        return (exact.starts_with('-') ? "-" : "") + digits;
    }
    if (kind == 'p') value *= 100;
    std::string digits = FixedDigits(value, places < 0 ? 2 : places);
    if (kind != 'f')
    {
        const size_t dot = digits.find('.');
        digits = WithThousands(digits.substr(0, dot)) + (dot == std::string::npos ? "" : digits.substr(dot));
    }
    if (value < 0 && digits.find_first_not_of("0.,") != std::string::npos) digits.insert(0, "-");
    return kind == 'p' ? digits + " %" : digits;
}

std::string ArgText(const FormatArg& arg, std::string_view picture)
{
    switch (arg.kind)
    {
    case FormatArg::Whole: return NumberText(arg.whole, picture);
    case FormatArg::Single:
        // A float widened to double shows digits nobody wrote: 2.675f becomes 2.67499995..., which
        // rounds to 2.67. Through its shortest text it is 2.675 again and gives 2.68.
        return picture.empty() ? ShortestText(float(arg.fraction))
                               : NumberText(std::strtod(ShortestText(float(arg.fraction)).c_str(), nullptr), picture);
    case FormatArg::Fraction: return NumberText(arg.fraction, picture);
    case FormatArg::Date: return DateTime{arg.whole}.Text(picture.empty() ? "MM/dd/yyyy HH:mm:ss" : picture);
    default: return arg.text;
    }
}
}

std::string ShortestText(float value) { return Shortest(value); }
std::string ShortestText(double value) { return Shortest(value); }

// The point is added at once so that the trimming of zeros stops there: 10000000 by 1000000 with
// two places goes from "10.00" to "10." to "10". The unit must not be 0, and ten times the rest
// must fit in 64 bits.
std::string CutText(uint64_t value, uint64_t unit, int places)
{
    std::string text = std::to_string(value / unit) + ".";
    for (uint64_t rest = value % unit; places > 0; places--, rest %= unit) text += char('0' + (rest *= 10) / unit);
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    return text;
}

int64_t RoundToEven(double value)
{
    const double whole = std::nearbyint(value);
    if (std::isnan(whole)) return 0;
    // 2^63 is the first double above INT64_MAX. It is caught before the cast, which is undefined
    // for values out of range.
    if (whole >= 0x1p63) return INT64_MAX;
    return whole <= -0x1p63 ? INT64_MIN : int64_t(whole);
}

std::string NumberText(double value, std::string_view picture)
{
    char kind = 0;
    int places = 0;
    if (!std::isfinite(value) || picture.empty()) return Shortest(value);
    if (IsStandard(picture, kind, places))
        return kind == 'g' || kind == 'r' ? Shortest(value) : Standard(kind, places, value, "");
    return ByPicture(value < 0, "", value, picture);
}

// Keeps the digits as text beside the double, which is exact for all whole numbers only up to
// 2^53. Cutting the sign from the text also avoids negating INT64_MIN, which would overflow.
std::string NumberText(int64_t value, std::string_view picture)
{
    char kind = 0;
    int places = 0;
    std::string exact = std::to_string(value);
    if (picture.empty()) return exact;
    if (IsStandard(picture, kind, places))
        return kind == 'g' || kind == 'r' ? exact : Standard(kind, places, double(value), exact);
    if (value < 0) exact.erase(0, 1);
    return ByPicture(value < 0, exact, double(value), picture);
}

// Gives up on a single }, an unclosed {, or an index that is no number within `args`. Doubled
// braces are tested first, or "{{" would open a place. A place is split at its first colon only,
// so a picture such as "HH:mm" keeps its own.
std::optional<std::string> TryFormat(std::string_view format, std::span<const FormatArg> args)
{
    std::string text;
    for (size_t i = 0; i < format.size(); i++)
    {
        const char c = format[i];
        const bool isDouble = i + 1 < format.size() && format[i + 1] == c;
        if ((c == '{' || c == '}') && isDouble)
        {
            text += c;
            i++;
            continue;
        }
        if (c == '}') return std::nullopt;
        if (c != '{')
        {
            text += c;
            continue;
        }
        const size_t end = format.find('}', i);
        if (end == std::string_view::npos) return std::nullopt;
        const std::string_view place = format.substr(i + 1, end - i - 1);
        const size_t colon = place.find(':');
        const std::optional<int32_t> index = ReadInt(place.substr(0, colon));
        if (!index || *index < 0 || size_t(*index) >= args.size()) return std::nullopt;
        text += ArgText(args[size_t(*index)], colon == std::string_view::npos ? "" : place.substr(colon + 1));
        i = end;
    }
    return text;
}

std::string FormatAll(std::string_view format, std::span<const FormatArg> args)
{
    return TryFormat(format, args).value_or(std::string(format));
}

std::string_view Trim(std::string_view text)
{
    const auto first = text.find_first_not_of(" \t\r\n\v\f");
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\r\n\v\f") - first + 1);
}

namespace
{
// from_chars takes no plus sign, so one is removed, but not before a minus, which keeps "+-5"
// invalid. The whole text must be used up: "12a" gives nothing, and neither does 3000000000 as an
// int32_t.
template<class T> std::optional<T> ReadWhole(std::string_view text)
{
    text = Trim(text);
    if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

// Drops commas behind the first character and before the point or exponent; others stay and make
// the reading fail. "1,234.5" gives 1234.5, while ",5" and "1.2,3" give nothing. The spacing of
// commas isn't checked: "12,34" reads as 1234.
template<class T> std::optional<T> ReadFraction(std::string_view text)
{
    text = Trim(text);
    std::string plain;
    const size_t point = text.find_first_of(".eE");
    for (size_t i = 0; i < text.size(); i++)
        if (text[i] != ',' || i > point || plain.empty()) plain += text[i];
    std::string_view digits = plain;
    if (digits.starts_with('+') && digits.size() > 1 && digits[1] != '-') digits.remove_prefix(1);
    if (digits.find_first_of("nNiI") != std::string_view::npos) return std::nullopt; // no "nan" or "inf" from outside
    T value{};
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
    return value;
}
}

std::optional<int32_t> ReadInt(std::string_view text) { return ReadWhole<int32_t>(text); }
std::optional<int64_t> ReadLong(std::string_view text) { return ReadWhole<int64_t>(text); }
std::optional<float> ReadFloat(std::string_view text) { return ReadFraction<float>(text); }
std::optional<double> ReadDouble(std::string_view text) { return ReadFraction<double>(text); }

// The parts are views and last only as long as the characters behind `text`. A separator at the
// end gives an empty last part.
std::vector<std::string_view> Split(std::string_view text, char separator)
{
    std::vector<std::string_view> parts;
    while (true)
    {
        const size_t end = text.find(separator);
        parts.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return parts;
        text.remove_prefix(end + 1);
    }
}

std::string ToLower(std::string_view text)
{
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c = char(c + 'a' - 'A');
    return lower;
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b)
{
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [lower](char x, char y) { return lower(x) == lower(y); });
}

// `position` must lie inside the text. It passes the first byte at once and the others only when
// the whole sequence holds, so after a broken one the reading goes on at the very next byte.
char32_t NextCodePoint(std::string_view text, size_t& position)
{
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char first = byte(position++);
    if (first < 0x80) return first;
    const int more = first >= 0xF0 && first < 0xF5 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
    if (more == 0 || first >= 0xF5 || position + size_t(more) > text.size()) return 0xFFFD;
    // Keeps the first byte's own bits: 5, 4 or 3 of them for 1, 2 or 3 further bytes. E2 82 AC
    // starts as 2, grows to 0x82 and ends as 0x20AC.
    char32_t point = first & (0x3F >> more);
    for (int i = 0; i < more; i++)
    {
        const unsigned char next = byte(position + size_t(i));
        if ((next & 0xC0) != 0x80) return 0xFFFD;
        point = point << 6 | (next & 0x3F);
    }
    // The least point for each count of further bytes; a smaller one was written longer than
    // needed, as E0 80 80 for 0.
    static constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    if (point < least[more] || point > 0x10FFFF || (point >= 0xD800 && point < 0xE000)) return 0xFFFD;
    position += size_t(more);
    return point;
}

// Puts six bits into each further byte, behind a first byte that tells the length: 0x20AC becomes
// E2 82 AC. Surrogates aren't checked here; FromUtf16 replaces lone ones before it calls.
void AppendCodePoint(std::string& text, char32_t point)
{
    if (point < 0x80) text += char(point);
    else if (point < 0x800)
    {
        text += char(0xC0 | point >> 6);
        text += char(0x80 | (point & 0x3F));
    }
    else if (point < 0x10000)
    {
        text += char(0xE0 | point >> 12);
        text += char(0x80 | (point >> 6 & 0x3F));
        text += char(0x80 | (point & 0x3F));
    }
    else
    {
        text += char(0xF0 | point >> 18);
        text += char(0x80 | (point >> 12 & 0x3F));
        text += char(0x80 | (point >> 6 & 0x3F));
        text += char(0x80 | (point & 0x3F));
    }
}

size_t CodePointCount(std::string_view text)
{
    size_t count = 0;
    for (size_t i = 0; i < text.size(); count++) NextCodePoint(text, i);
    return count;
}

std::string ToUtf16(std::string_view text)
{
    std::string bytes;
    const auto add = [&bytes](uint32_t unit) {
        bytes += char(unit & 0xFF);
        bytes += char(unit >> 8);
    };
    for (size_t i = 0; i < text.size();)
    {
        const char32_t point = NextCodePoint(text, i);
        // From 0x10000 on a point takes two units: 0x1F600 less 0x10000 is 0xF600, which gives
        // D83D and DE00. The second needs no subtraction, as 0x10000 has no bits among the lower
        // ten.
        if (point >= 0x10000) add(0xD800 + ((point - 0x10000) >> 10));
        add(point < 0x10000 ? point : 0xDC00 + (point & 0x3FF));
    }
    return bytes;
}

std::string FromUtf16(std::string_view bytes)
{
    const auto unit = [&bytes](size_t i) {
        // Past the end this reads as 0, so a first half at the very end finds no partner.
        return i + 1 < bytes.size() ? char32_t(uint8_t(bytes[i])) | char32_t(uint8_t(bytes[i + 1])) << 8 : 0;
    };
    std::string text;
    for (size_t i = 0; i + 1 < bytes.size(); i += 2)
    {
        char32_t point = unit(i);
        const char32_t next = unit(i + 2);
        const bool isPair = (point & 0xFC00) == 0xD800 && (next & 0xFC00) == 0xDC00;
        if (isPair) i += 2;
        if (isPair) point = 0x10000 + ((point & 0x3FF) << 10 | (next & 0x3FF));
        // A half without its partner becomes U+FFFD. The mask keeps the high bits, so a joined
        // point such as 0x1D800 isn't taken for one.
        AppendCodePoint(text, (point & 0xFFFFF800) == 0xD800 ? 0xFFFD : point);
    }
    return text;
}
