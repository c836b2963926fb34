/*
 * Stateless helpers that read numbers out of texts, write numbers, lists and times as texts, cut
 * strings, work out shares and chances, and log complaints. Parsing rests on readers that answer
 * an optional, whose failure becomes 0, a false or, for lists, an exception. The chance functions
 * draw from the one shared generator, so SetSeed and each draw affect all later ones. The
 * complaint functions first build their text through the NoObj overloads and then differ only in
 * the log kind.
 */
#include "foundation/GUtil.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/Random.h"

#include <algorithm>
#include <cmath>

namespace GUtil
{
std::string BypassID() { return Device::Current().Id(); }
// Nothing new is generated: this is the same device id that BypassID answers, so repeated calls
// don't give separate ids.
std::string MakeUUID() { return Device::Current().Id(); }
std::string MakeIDFA() { return ""; }
std::string MakeIDFV() { return ""; }
std::string Version() { return Device::Current().version; }

int32_t StringToInt(std::string_view txt)
{
    // Only a text with a dot goes through float, which holds whole numbers exactly just up to
    // 16,777,216; larger ones without a dot would lose digits there.
    if (txt.find('.') == std::string_view::npos) return ReadInt(txt).value_or(0);
    const float value = std::trunc(ReadFloat(txt).value_or(0));
    // The range is tested before the cast, because converting a float outside int32_t is
    // undefined. The bound is 2^31 since INT32_MAX has no exact float.
    if (value >= 0x1p31f) return INT32_MAX;
    return value <= -0x1p31f ? INT32_MIN : int32_t(value);
}

bool StringToInt(std::string_view txt, int32_t& number)
{
    const std::optional<int32_t> value = ReadInt(txt);
    // `number` is overwritten on failure too, with 0, so a caller's earlier value doesn't survive.
    number = value.value_or(0);
    return value.has_value();
}

int64_t StringToLong(std::string_view txt) { return ReadLong(txt).value_or(0); }
float StringToFloat(std::string_view txt) { return ReadFloat(txt).value_or(0); }
double StringToDouble(std::string_view txt) { return ReadDouble(txt).value_or(0); }
bool StringToBool(std::string_view txt) { return EqualsIgnoringCase(txt, "true"); }
int BoolToInt(bool flag) { return flag ? 1 : 0; }

std::string NumberToCommaText(int64_t value) { return Format("{0:#,##0}", value); }
std::string NumberToCommaTextF1(float value) { return Format("{0:#,##0.#}", value); }
std::string NumberToTextF1(float value) { return Format("{0:#0.#}", value); }
std::string NumberToCommaTextF3(float value) { return Format("{0:#,##0.###}", value); }
// Floor goes towards minus infinity, so -1.5 becomes -2 and not -1.
std::string StatToValue(float value) { return NumberToCommaText(int64_t(std::floor(value))); }

std::string FormatNumber(uint32_t n)
{
    static constexpr struct
    {
        uint32_t from, unit;
        char letter;
    } steps[] = {{1'000'000'000, 1'000'000'000, 'B'}, {1'000'000, 1'000'000, 'M'}, {1'000, 1'000, 'K'}};
    // The steps run from the largest down and the first that fits wins. 12,345 has 12 whole
    // thousands, so it asks for one decimal; 1,994 has 1 and asks for two, 123,456 for none.
    for (const auto& [from, unit, letter] : steps)
        if (n >= from) return CutText(n, unit, n / unit < 10 ? 2 : n / unit < 100 ? 1 : 0) + letter;
    return std::to_string(n);
}

std::string RoundAndFormat(int64_t value, int64_t minvalue)
{
    // Negating as unsigned keeps INT64_MIN valid, whose size doesn't fit an int64_t.
    const uint64_t size = value < 0 ? 0 - uint64_t(value) : uint64_t(value);
    const std::string sign = value < 0 ? "-" : "";
    // Sizes below `minvalue` are written in full. Zero or less switches this off, so that even
    // small values get a K.
    if (minvalue > 0 && size < uint64_t(minvalue)) return std::to_string(value);
    if (size <= 9'999'999) return sign + CutText(size, 1'000, 0) + "K";
    if (size <= 9'999'999'999) return sign + CutText(size, 1'000'000, size <= 99'999'999 ? 2 : 0) + "M";
    return sign;
}

double RoundDown(double value, int64_t digits)
{
    const double places = std::pow(10.0, double(digits));
    // Cuts towards zero: 1.239 with 2 digits is 123.9, then 123, then 1.23. Negative digits cut
    // before the point: 1234 with -2 gives 1200.
    return std::trunc(value * places) / places;
}

// The product is taken in 64 bits, since `nCur` times 100 overflows an int from about 21.5 million
// on.
int Calc_Percent(int nCur, int nMax) { return nMax < 1 ? 0 : int(int64_t(nCur) * 100 / nMax); }
float Calc_Rate(int nCur, int nMax) { return nMax < 1 ? 0 : float(nCur) / float(nMax); }
float Calc_Rate(int64_t nCur, int64_t nMax) { return nMax <= 0 ? 0 : float(nCur) / float(nMax); }
double Calc_DRate(int64_t nCur, int64_t nMax) { return nMax <= 0 ? 0 : double(nCur) / double(nMax); }
float Calc_Rate(float cur, float max) { return max <= 0 ? 1 : std::clamp(cur / max, 0.0f, 1.0f); }

int Rand(int min, int max) { return Random::Shared().Between(min, max); }
int Rand(int max) { return Random::Shared().Below(max); }
float Rand(float min, float max) { return Random::Shared().Between(min, max); }
float Rand(float max) { return Rand(0.0f, max); }
// From 100 on no number is drawn, so the seeded sequence doesn't advance. Below that, 12.5 passes
// for the draws 0 to 124 out of 0 to 999.
bool Rand_Per(float per) { return per >= 100 || Rand(1000) < int(per * 10); } // in single precision, or 0.7 would mean 6 in 1000
bool Rand_K(int n) { return Rand(1000) < n; }
void SetSeed(int seed) { Random::Shared().Seed(uint64_t(int64_t(seed))); }

std::string SafeString(const FormatArg& obj) { return Format("{0}", obj); }

std::string BetweenString(std::string_view strSource, std::string_view strStart, std::string_view strEnd)
{
    const size_t first = strSource.find(strStart);
    if (first == std::string_view::npos) return "";
    // The end is sought behind the start marker, so both may be the same: "a|b|c" between "|" and
    // "|" gives "b".
    const size_t start = first + strStart.size(), end = strSource.find(strEnd, start);
    return end == std::string_view::npos ? "" : std::string(strSource.substr(start, end - start));
}

namespace
{
// An absent or empty key leaves the text whole. The length is tested because rfind places an empty
// key at the end of the text, which would leave nothing behind it.
std::string Behind(std::string_view text, size_t place, size_t length)
{
    return std::string(length == 0 || place == std::string_view::npos ? text : text.substr(place + length));
}

std::string Before(std::string_view text, size_t place, size_t length)
{
    return std::string(length == 0 || place == std::string_view::npos ? text : text.substr(0, place));
}
}

std::string StringNameOnly(std::string_view text, std::string_view key) { return Behind(text, text.rfind(key), key.size()); }
std::string StringRemoveHead(std::string_view text, std::string_view key) { return Behind(text, text.find(key), key.size()); }
std::string StringRemoveTail(std::string_view text, std::string_view key) { return Before(text, text.rfind(key), key.size()); }
std::string StringRemoveLastText(std::string_view text, std::string_view key)
{
    // The ending is checked first, because StringRemoveTail would cut at the last key wherever it
    // stands.
    return text.ends_with(key) ? StringRemoveTail(text, key) : std::string(text);
}
// Takes off one "\r\n" at most; a lone "\n" stays.
std::string StringRemoveLastLF(std::string_view text) { return StringRemoveLastText(text, CHAR_LF); }

std::string AssetPathNameOnly(std::string_view path)
{
    // The folders go first, so that a dot in a folder's name can't be taken for the extension:
    // "v1.2/coin" gives "coin", and "ui/coin.big.png" gives "coin.big".
    const std::string name = StringNameOnly(path, "/");
    return StringRemoveTail(name, ".");
}

bool IsStringWithLengthOfByte(std::string_view sVal, int iByteLength)
{
    int length = 0;
    for (size_t i = 0; i < sVal.size();)
    {
        // NextCodePoint moves `i` on, which is why the loop has no step of its own. One ASCII
        // letter, one "é" and one code point above 0xFFFF count 1 + 2 + 4 = 7.
        const char32_t point = NextCodePoint(sVal, i);
        length += point < 0x80 ? 1 : point < 0x10000 ? 2 : 4;
        if (length > iByteLength) return false;
    }
    return true;
}

std::string ListToString(const std::vector<int>& list)
{
    std::string text;
    for (const int value : list) text += (text.empty() ? "" : ",") + std::to_string(value);
    return text;
}

std::string GetIntListDesc(const std::vector<int>& lstValue)
{
    std::string items;
    for (const int value : lstValue) items += (items.empty() ? "" : ", ") + std::to_string(value);
    return Format("List({0}) [{1}]", lstValue.size(), items);
}

std::vector<int> StringToList(std::string_view txt)
{
    std::vector<int> list;
    // An empty text is what ListToString writes for an empty list, so it reads back as one.
    if (txt.empty()) return list;
    for (const std::string_view piece : Split(txt, ','))
    {
        const std::optional<int32_t> value = ReadInt(piece);
        // One bad piece refuses the whole text: "4,x,6" throws, where StringToInt would have
        // turned the "x" into 0.
        if (!value) throw std::invalid_argument("no whole number: " + std::string(piece));
        list.push_back(*value);
    }
    return list;
}

namespace
{
double SecondOfDay(DateTime date) { return date.SecondsSince(date.Date()); }
}

bool IsBetween(DateTime now, double start, double end)
{
    const double time = SecondOfDay(now);
    // A start after the end means a span over midnight. From 79,200 (22:00) to 7,200 (2:00),
    // 82,800 passes by the first test and 3,600 by the second, while 43,200 fails both.
    return start <= end ? start <= time && time <= end : time >= start || time <= end;
}

bool IsBetween(DateTime check, DateTime start, DateTime end)
{
    // The dates are ignored. With a start at 22:00 and an end at 2:00 both tests can't hold at
    // once, so the answer is false for any time.
    return SecondOfDay(check) >= SecondOfDay(start) && SecondOfDay(check) <= SecondOfDay(end);
}

std::string ToCustomFormat(DateTime date)
{
    // The whole first minute counts as 24:00 of the day before, as seconds aren't shown. From
    // 00:01 on the date is its own, with the hour unpadded: "0:01".
    if (SecondOfDay(date) < 60) return date.AddDays(-1).Text("MM/dd/yyyy") + " 24:00";
    return date.Text("MM/dd/yyyy ") + Format("{0}:{1:00}", date.Hour(), date.Minute());
}

std::string DateTimeToString(DateTime dateTime) { return dateTime.Text("yyyyMMddHHmmss"); }
std::string DateTimeToString2(DateTime dateTime) { return dateTime.Text("yyyy/MM/dd"); }
std::string DateTimeToString3(DateTime dateTime) { return dateTime.Text("yyyy/MM/dd HH:mm:ss"); }
// Hours don't wrap at a day: 3,725 gives "01:02:05" and 90,000 gives "25:00:00".
std::string GetTimeStringHHMMSS(int time) { return Format("{0:00}:{1:00}:{2:00}", time / 3600, time % 3600 / 60, time % 60); }
// Minutes run on past the hour, so 3,725 gives "62:05".
std::string GetTimeStringMMSS(int time) { return Format("{0:00}:{1:00}", time / 60, time % 60); }

namespace
{
std::string NoObj(std::string_view objName) { return "======(!) NO OBJ : " + std::string(objName); }
std::string NoObj(std::string_view obj, std::string_view objName) { return NoObj(Format("obj({0}), {1}", obj, objName)); }

std::string NoObj(std::string_view go, std::string_view param0, std::string_view param1)
{
    // An empty `go` is named "null", while empty parameters are left out: "", "Icon" and "" end in
    // "obj(null), Icon". The overload with two texts keeps empty ones as they are.
    std::string text = Format("obj({0})", go.empty() ? KEY_NULL_TEXT : go);
    for (const std::string_view param : {param0, param1})
        if (!param.empty()) text += ", " + std::string(param);
    return NoObj(text);
}
}

void Warning_NoObj(std::string_view objName) { WriteLog(LogKind::Warning, NoObj(objName)); }
void Warning_NoObj(std::string_view obj, std::string_view objName) { WriteLog(LogKind::Warning, NoObj(obj, objName)); }
void Warning_NoObj(std::string_view go, std::string_view param0, std::string_view param1)
{
    WriteLog(LogKind::Warning, NoObj(go, param0, param1));
}
void Err_NoObj(std::string_view objName) { WriteLog(LogKind::Error, NoObj(objName)); }
void Err_NoObj(std::string_view obj, std::string_view objName) { WriteLog(LogKind::Error, NoObj(obj, objName)); }
void Err_NoObj(std::string_view go, std::string_view param0, std::string_view param1)
{
    WriteLog(LogKind::Error, NoObj(go, param0, param1));
}

// The template overload in the header wraps its arguments and ends here. "Buy" with 3 and 5 is
// logged as "Buy(3, 5)".
void Err_FuncDesc(std::string_view funcName, const std::vector<FormatArg>& lstParam)
{
    std::string params;
    for (const FormatArg& param : lstParam) params += (params.empty() ? "" : ", ") + SafeString(param);
    LogError("======(!) ERROR FUNC Param : {0}({1})", funcName, params);
}
}
