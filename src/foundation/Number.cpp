/*
 * Calculates with whole numbers from zero up, held as groups of 0 to 999 with the units first. Add
 * carries into higher groups and Dec borrows from them; parsing, scaling and the operators are
 * built on these two. Comparison looks at the count of groups first, so the highest group must not
 * stay 0: Dec and Set finish with Reset, and scaling builds its result anew through Add.
 */
#include "foundation/Number.h"

#include "base/Text.h"

#include <algorithm>
#include <cmath>

void Number::Reset()
{
    while (!groups_.empty() && groups_.back() == 0) groups_.pop_back();
}

void Number::FromNumber(int number)
{
    Clear();
    Add(0, number);
}

void Number::FromString(std::string_view number)
{
    Clear();
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    while (!number.empty())
    {
        // `letters` is where the digits end and `next` where the following digits start. "12B345A"
        // gives 2 and 3, which adds 12 at group 1, then 345 at group 0. Digits with no letters
        // behind them add nothing.
        const size_t letters = size_t(std::find_if_not(number.begin(), number.end(), isDigit) - number.begin());
        const size_t next = size_t(std::find_if(number.begin() + long(letters), number.end(), isDigit) - number.begin());
        if (next > letters)
            Add(DigitFromString(number.substr(letters, next - letters)), ReadInt(number.substr(0, letters)).value_or(0));
        number.remove_prefix(next);
    }
}

void Number::Add(int digit, int64_t number)
{
    if (digit < 0 || digit > 10'000) return; // letters from outside name no larger group
    for (auto i = size_t(digit); number > 0; i++)
    {
        if (i >= groups_.size()) groups_.resize(i + 1);
        // `number` is the carry and takes in the old group: 1,500 onto 700 makes 2,200, which
        // leaves 200 here and carries 2. A negative number never enters the loop.
        number += groups_[i];
        groups_[i] = int(number % 1000);
        number /= 1000;
    }
}

void Number::Dec(int digit, int64_t number)
{
    if (digit < 0) return;
    for (auto i = size_t(digit); number > 0; i++)
    {
        if (i >= groups_.size()) return Clear(); // more than there was
        // Taking 200 from 2,100 leaves -100 in the units, which becomes 900 and borrows 1 from the
        // thousands: 1,900.
        const int64_t left = groups_[i] - number % 1000;
        groups_[i] = int(left < 0 ? left + 1000 : left);
        number = number / 1000 + (left < 0);
    }
    Reset();
}

void Number::Set(std::string_view alpha, int64_t number)
{
    const int digit = DigitFromString(alpha);
    // Only this group is emptied. Setting "A" to 1,500 in 12B345A gives 13B500A, the carry joining
    // the 12.
    if (digit >= 0 && digit < int(groups_.size())) groups_[size_t(digit)] = 0;
    Add(digit, number);
    Reset();
}

void Number::AddLst(const std::vector<std::pair<int, int64_t>>& lstadd)
{
    for (const auto& [digit, number] : lstadd) Add(digit, number);
}

int Number::FindDigit(int digit) const
{
    for (int found = std::max(digit, 0); found < int(groups_.size()); found++)
        if (groups_[size_t(found)] > 0) return found;
    return -1;
}

// Scales each group alone and hands its fraction down: half of 1B is 0.5, which becomes 500 in the
// units. It fills a separate result because carries would alter groups still to be read. Negative
// products are ignored by Add.
template<class Scale> void Number::ScaleBy(const Scale& scale)
{
    Number result;
    for (int i = int(groups_.size()) - 1; i >= 0; i--)
    {
        const double value = scale(groups_[size_t(i)]);
        double rest = value - std::trunc(value);
        result.Add(i, int64_t(value));
        for (int lower = i - 1; lower >= 0 && rest > 0; lower--)
        {
            rest *= 1000;
            result.Add(lower, int64_t(rest));
            rest -= std::trunc(rest);
        }
    }
    *this = std::move(result);
}

void Number::Multi(int number)
{
    // The copy is needed since Add carries into groups not yet multiplied. Whole products have no
    // fractions to drop.
    const Number before = *this;
    Clear();
    for (size_t i = 0; i < before.groups_.size(); i++) Add(int(i), int64_t(before.groups_[i]) * number);
}

void Number::Multi(double number)
{
    ScaleBy([number](double value) { return value * number; });
}

void Number::Divide(double number)
{
    if (number == 0) return;
    // Dividing by an equal number must give 1, which scaling by groups can miss: for 1,234 by
    // 1,234 the groups yield 0.81 and 0.19 units, both cut to 0.
    if (number > 0 && number <= INT32_MAX && number == std::trunc(number) && *this == Number(int(number))) return FromNumber(1);
    ScaleBy([number](double value) { return value / number; });
}

Number Number::Minus(const Number& number)
{
    const Number missing = *this <= number ? number : Number();
    *this = *this - number;
    return missing;
}

std::string Number::ToString() const
{
    std::string text;
    for (int i = int(groups_.size()) - 1; i >= 0; i--)
        if (groups_[size_t(i)] > 0) text += std::to_string(groups_[size_t(i)]) + DigitToString(i);
    return text.empty() ? "0A" : text;
}

std::string Number::String() const
{
    if (groups_.empty()) return "0A";
    const size_t top = groups_.size() - 1;
    std::string text = std::to_string(groups_[top]);
    // The lower group is padded to three digits, or 1B005A would read 1.5B instead of 1.00B. The
    // cut leaves three digits in all: 1.34B, 12.3B, 123B.
    if (top > 0 && groups_[top - 1] > 0)
        text += ("." + Format("{0:000}", groups_[top - 1])).substr(0, text.size() < 3 ? 4 - text.size() : 0);
    return text + DigitToString(int(top));
}

std::string Number::DigitToString(int digit)
{
    std::string text;
    // There is no letter for zero, hence the -1 for each further place: 25 is Z, and 26 gives A,
    // then 26 / 26 - 1 = 0, another A.
    for (; digit >= 0; digit = digit / 26 - 1) text.insert(text.begin(), char('A' + digit % 26));
    return text;
}

int Number::DigitFromString(std::string_view alpha)
{
    int64_t digit = 0;
    // Reverses DigitToString: "AA" is 1, then 27, less one 26. Seven letters at most keep the sum
    // within int64_t, and an empty text gives -1, which Add, Dec and Set turn away.
    for (const char c : alpha.substr(0, 7)) digit = digit * 26 + (c >= 'A' && c <= 'Z' ? c - 'A' + 1 : 0);
    return int(std::min<int64_t>(digit - 1, INT32_MAX));
}

Number operator+(Number a, const Number& b)
{
    for (size_t i = 0; i < b.groups_.size(); i++) a.Add(int(i), b.groups_[i]);
    return a;
}

Number operator-(Number a, const Number& b)
{
    // Past this test `a` is larger, so no Dec below runs out of groups to borrow from.
    if (a <= b) return {};
    for (size_t i = b.groups_.size(); i-- > 0;) a.Dec(int(i), b.groups_[i]);
    return a;
}

std::strong_ordering operator<=>(const Number& a, const Number& b)
{
    // More groups mean a larger number only because the highest is never 0. With equal counts the
    // highest differing group decides, hence the reverse iterators.
    if (a.groups_.size() != b.groups_.size()) return a.groups_.size() <=> b.groups_.size();
    return std::lexicographical_compare_three_way(a.groups_.rbegin(), a.groups_.rend(), b.groups_.rbegin(), b.groups_.rend());
}
