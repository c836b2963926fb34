// Whole numbers of any size, zero or above, in groups of three digits named by letters: A are the units, B the thousands,
// Z is followed by AA. 12,345 reads "12B345A" and is shown as "12.3B".
#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class Number
{
public:
    Number() = default;
    Number(int number) { FromNumber(number); }
    explicit Number(std::string_view number) { FromString(number); }

    void Clear() { groups_.clear(); }
    bool IsClear() const { return groups_.empty(); } // zero
    bool IsEmpty() const { return IsClear(); }
    void FromNumber(int number);
    void FromString(std::string_view number); // as ToString writes it

    // At the group `digit`: 0 are the units. Nothing goes below zero.
    void Add(int digit, int64_t number);
    void Dec(int digit, int64_t number);
    void Set(std::string_view alpha, int64_t number); // replaces the group of these letters; its thousands are added above
    void AddLst(const std::vector<std::pair<int, int64_t>>& lstadd); // digits and numbers
    int FindDigit(int digit) const; // the lowest group from there up that is not 0; -1: there is none

    // Fractions are dropped group by group, so a result can fall short by one for each.
    void Multi(int number);
    void Multi(double number);
    void Divide(double number); // by 0: unchanged

    // Takes `number` from this one and answers what it couldn't take.
    Number Minus(const Number& number);

    std::string ToString() const;
    std::string String() const; // the highest group, with up to two decimals
    int GetHashCode() const { return groups_.empty() ? 0 : groups_.back(); }

    static std::string DigitToString(int digit);
    static int DigitFromString(std::string_view alpha);

    friend Number operator+(Number a, const Number& b);
    friend Number operator-(Number a, const Number& b); // zero when b is larger
    friend Number operator*(Number a, int b) { return a.Multi(b), a; }
    friend Number operator*(Number a, double b) { return a.Multi(b), a; }
    friend Number operator/(Number a, double b) { return a.Divide(b), a; }
    friend bool operator==(const Number&, const Number&) = default;
    friend std::strong_ordering operator<=>(const Number& a, const Number& b);

private:
    template<class Scale> void ScaleBy(const Scale& scale);
    void Reset(); // drops the highest groups while they are 0

    std::vector<int> groups_; // from the units up; the last is never 0
};
