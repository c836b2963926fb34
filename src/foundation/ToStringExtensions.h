// How the game writes numbers and times for the player, and dates for the server. Decimals are cut off, never rounded up.
#pragma once

#include "base/DateTime.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace ToStringExtensions
{
// ---- amounts: above a limit in thousands with a letter: K, M, G, T, P, E ----

std::string NumberString(int64_t number, int ncnt);             // plain up to `ncnt` signs: 12345 with 4 is 12.34K
std::string NumberString(int64_t number, bool isnotrest);       // as NumberString4; `isnotrest`: without decimals
std::string NumberString4(int64_t number, bool isnotrest);      // four digits: 1.234M, 12.34M
std::string NumberString3(int64_t number, bool isnotrest);      // three digits: 1.23M, 12.3M
std::string MoneyNumberString3(int64_t number, bool isnotrest); // plain up to 9,999; one million is 1000K
std::string NumberString5(int64_t number, bool isnotrest);      // plain up to 99,999, then up to 100,000 with a letter

// Divides until little enough is left: `cnt` counts the divisions, `prev` is what the last of them left over.
int64_t Divide(int64_t number, int64_t divide, int64_t& prev, int& cnt);
int64_t MoneyDivide(int64_t number, int64_t divide, int64_t& prev, int& cnt);
int64_t Divide5(int64_t number, int64_t divide, int64_t& prev, int& cnt);

std::string DamageString(float damage); // "-12"

// ---- times in seconds ----

std::string TimeStringMS(float time);  // 62:05
std::string TimeStringHMS(float time); // 25:01:01

// ---- dates ----

std::string TimeStringYYYYMMDD(DateTime date);  // 2024-03-05
std::string TimeStringYYYYMMDDS(DateTime date); // 2024/03/05
std::string TimeToStringYYYYMMDD(DateTime date);
std::string TimeToStringYYYYMMDDHHMM(DateTime date);
std::string TimeToStringYYYYMMDDHHMMSS(DateTime date);
std::string TimeToStringYYYYMMDDHHMMSSFFF(DateTime date); // as requests carry it

// The unset date when the text is empty or does not fit.
DateTime TimeFromYYYYMMDD(std::string_view yymd);
DateTime TimeFromYYYYMMDD000100(std::string_view yymd); // that day at 00:01
DateTime TimeFromYYYYMMDD235900(std::string_view yymd); // that day at 23:59
DateTime TimeFromYYYYMMDDHHMMSS(std::string_view yymdhms);
DateTime TimeFromYYYYMMDDHHMMSSFFF(std::string_view yymdhms);

// Reads a date behind which a remark in brackets may stand: "2024-03-05(Tue)".
std::optional<DateTime> ReadRemarkedDate(std::string_view text, std::string_view pattern);

std::string CutToUTF8Length(std::string_view str, int byteLength); // whole characters only
}
