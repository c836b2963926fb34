// Small conversions that the whole game uses: numbers out of texts and back, cutting texts, shares, chances, clock texts.
// Nothing here fails on an empty text. What works on scene objects and vectors is in scene/GUtil.Objects.h.
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"
#include "base/Text.h"

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace GUtil
{
constexpr int64_t MAXSTRINGLENGTH = 1'000'000'000;
constexpr std::string_view KEY_NULL_TEXT = "null";
constexpr std::string_view CHAR_LF = "\r\n";

// ---- the device ----

std::string BypassID(); // of this installation; whoever it belongs to may pass while the server is closed
std::string MakeUUID();
std::string MakeIDFA();
std::string MakeIDFV();
std::string Version();

// ---- numbers out of texts: 0 for what is none ----

int32_t StringToInt(std::string_view txt); // "12.9" is 12; beyond the range, fractions give its end and whole numbers 0
bool StringToInt(std::string_view txt, int32_t& number); // whole numbers only
int64_t StringToLong(std::string_view txt);              // whole numbers only
float StringToFloat(std::string_view txt);
double StringToDouble(std::string_view txt);
bool StringToBool(std::string_view txt); // "true" in any case, nothing else
int BoolToInt(bool flag);

// ---- numbers as texts ----

std::string NumberToCommaText(int64_t value);                            // 1,234,567
std::string NumberToCommaTextF1(float value);                            // 1,234.6
std::string NumberToTextF1(float value);                                 // 1234.6
std::string NumberToCommaTextF3(float value);                            // 0.123
std::string StatToValue(float value);                                    // rounded down
std::string FormatNumber(uint32_t n);                                    // three digits and K, M or B: 1.99K
std::string RoundAndFormat(int64_t value, int64_t minvalue = 9'999'999); // 12.34M; empty above 9,999,999,999
double RoundDown(double value, int64_t digits);

// ---- shares ----

int Calc_Percent(int nCur, int nMax); // whole per cent, cut off
float Calc_Rate(int nCur, int nMax);  // 0 when there is no maximum
float Calc_Rate(int64_t nCur, int64_t nMax);
double Calc_DRate(int64_t nCur, int64_t nMax);
float Calc_Rate(float cur, float max); // 0 to 1; 1 when there is no maximum

// ---- chance ----

int Rand(int min, int max);       // min to max - 1
int Rand(int max);                // 0 to max - 1
float Rand(float min, float max); // both included
float Rand(float max);
bool Rand_Per(float per); // per cent, in steps of 0.1
bool Rand_K(int n);       // in a thousand
void SetSeed(int seed);

// ---- texts ----

std::string SafeString(const FormatArg& obj);
std::string BetweenString(std::string_view strSource, std::string_view strStart, std::string_view strEnd);
std::string StringNameOnly(std::string_view text, std::string_view key);       // behind the last key
std::string StringRemoveHead(std::string_view text, std::string_view key);     // behind the first key
std::string StringRemoveTail(std::string_view text, std::string_view key);     // before the last key
std::string StringRemoveLastText(std::string_view text, std::string_view key); // without that ending
std::string StringRemoveLastLF(std::string_view text);
std::string AssetPathNameOnly(std::string_view path);                  // the file's name without its extension
bool IsStringWithLengthOfByte(std::string_view sVal, int iByteLength); // ASCII counts 1, all else 2 and pictures 4

// ---- lists as texts ----

std::string GetIntListDesc(const std::vector<int>& lstValue); // "List(3) [4, 5, 6]"
std::string ListToString(const std::vector<int>& list);       // "4,5,6"
std::vector<int> StringToList(std::string_view txt);          // std::invalid_argument when a piece is no whole number

// ---- clock and calendar ----

bool IsBetween(DateTime now, double start, double end);       // seconds of the day, both included; may reach over midnight
bool IsBetween(DateTime check, DateTime start, DateTime end); // by the time of day alone, never over midnight
std::string ToCustomFormat(DateTime date);                    // midnight belongs to the day before: "03/01/2024 24:00"
std::string DateTimeToString(DateTime dateTime);              // 20240305130000
std::string DateTimeToString2(DateTime dateTime);             // 2024/03/05
std::string DateTimeToString3(DateTime dateTime);             // 2024/03/05 13:00:00
std::string GetTimeStringHHMMSS(int time);
std::string GetTimeStringMMSS(int time);

// ---- a record's field by name ----

template<class Record> const Field* FindField(const Record&, std::string_view name) { return FieldsOf<Record>().Find(name); }

// The default of T when the record has no such field.
template<class T, class Record> T GetFieldNameToValue(const Record& obj, std::string_view name)
{
    const Field* field = FindField(obj, name);
    if (!field) return T{};
    if (field->type != &fieldType<T>) throw std::invalid_argument("the field " + std::string(name) + " is of another type");
    return *static_cast<const T*>(field->In(&obj));
}

// ---- complaints: what was wanted and is not there ----

void Warning_NoObj(std::string_view objName);
void Warning_NoObj(std::string_view obj, std::string_view objName); // "obj(…), …"
void Warning_NoObj(std::string_view go, std::string_view param0, std::string_view param1);
void Err_NoObj(std::string_view objName);
void Err_NoObj(std::string_view obj, std::string_view objName);
void Err_NoObj(std::string_view go, std::string_view param0, std::string_view param1);

void Err_FuncDesc(std::string_view funcName, const std::vector<FormatArg>& lstParam);
template<class... Args> void Err_FuncDesc(std::string_view funcName, const Args&... params)
{
    Err_FuncDesc(funcName, {FormatArg(params)...});
}
}
