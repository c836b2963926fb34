/*
 * Checks how the list and dictionary helpers answer misses and duplicates, and how Number writes,
 * reads and calculates in groups of three digits. The first test changes one list step by step, so
 * an expectation there holds only after the calls above it. ToString writes a number's groups in
 * full and the string_view constructor must read them back, while String gives a shortened form
 * for display.
 */
#include "collections/KeyPairOfDictionary.h"
#include "foundation/DictionaryExtensions.h"
#include "foundation/ListExtensions.h"
#include "foundation/Number.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(Lists, WhatMovesLeavesTheOthersInOrder)
{
    std::vector<char> list{'a', 'b', 'c', 'd'};
    ListExtensions::Move(list, 0, 2);
    EXPECT_THAT(list, ElementsAre('b', 'c', 'a', 'd'));
    ListExtensions::Move(list, 3, 1);
    EXPECT_THAT(list, ElementsAre('b', 'd', 'c', 'a'));
    // The element is chosen by a test on its value: d goes from index 1 to the end. A test that
    // nothing meets, as for x, must leave the order alone.
    ListExtensions::MoveEnd(list, [](char c) { return c == 'd'; });
    ListExtensions::MoveEnd(list, [](char c) { return c == 'x'; });
    EXPECT_THAT(list, ElementsAre('b', 'c', 'a', 'd'));
    EXPECT_THROW(ListExtensions::MoveFirst(list, 4), std::out_of_range);
    EXPECT_THROW(ListExtensions::Swap(list, 0, 4), std::out_of_range);
    EXPECT_THAT(ListExtensions::Invert(list, 1, 2), ElementsAre('b', 'a', 'c', 'd'));
    // One past the end gives the default char here, while MoveFirst and Swap throw for the same
    // index 4.
    EXPECT_EQ(ListExtensions::Get(list, 4), '\0');
    ListExtensions::TryAdd(list, 'a');
    EXPECT_EQ(list.size(), 4u);
}

TEST(Lists, PairsAreFoundFromBothEnds)
{
    const KeyPairOfList<std::string, int> screens{{"a", 1}, {"b", 2}, {"c", 1}};
    EXPECT_EQ(ListExtensions::FindFirstValue(screens, 1).key, "a");
    EXPECT_EQ(ListExtensions::FindLastValue(screens, 1).key, "c");
    EXPECT_TRUE(IsDefault(ListExtensions::FindLastValue(screens, 3)));
    EXPECT_FALSE(IsDefault(KeyPair<std::string, int>{"a", 0}));
}

namespace
{
struct Row
{
    std::string name;
    int32_t level = 0;
    FIELDS(name, level)
};
}

TEST(Lists, AreSortedByAFieldsName)
{
    const std::vector<Row> rows{{"b", 1}, {"a", 2}, {"c", 1}};
    std::string order;
    // Rows of equal level must keep their order: b and c both have level 1, so this adds "bca",
    // and the names in descending order then add "cba".
    for (const Row& row : ListExtensions::Sort_List(rows, "Ascending", "level")) order += row.name;
    for (const Row& row : ListExtensions::Sort_List(rows, "Descending", "name")) order += row.name;
    EXPECT_EQ(order, "bcacba");
    EXPECT_TRUE(ListExtensions::Sort_List(rows, "ascending", "level").empty());
}

TEST(Dictionaries, AnswerDefaultsInsteadOfFailing)
{
    OrderedMap<std::string, std::shared_ptr<int>> map;
    DictionaryExtensions::TryAdd(map, "none", nullptr);
    std::shared_ptr<int> value;
    EXPECT_FALSE(DictionaryExtensions::TryGet(map, "none", value)); // there, but nothing in it
    // A key that holds a null pointer is given a new int of 0, so the TryGet after it succeeds.
    EXPECT_EQ(*DictionaryExtensions::TryAddGet(map, "none"), 0);
    EXPECT_TRUE(DictionaryExtensions::TryGet(map, "none", value));
    std::string key;
    EXPECT_TRUE(DictionaryExtensions::FindValue(map, value, key));
    EXPECT_EQ(key, "none");

    KeyPairOfDictionary<int, int, int> pairs;
    pairs.Set(1, 5, 6);
    // Set changes only a key that is there, so nothing was added.
    EXPECT_TRUE(pairs.empty());
    pairs.Add(1, 5, 6);
    pairs.Add(1, 7, 8);
    // The second Add under key 1 must not replace the first pair; AddSet below does.
    EXPECT_EQ(pairs[1].key, 5);
    pairs.AddSet(1, 7, 8);
    EXPECT_EQ(pairs[1].value, 8);
}

TEST(BigNumbers, AreWrittenShownAndReadBack)
{
    static constexpr struct
    {
        int value;
        const char *text, *shown;
    } cases[] = {{0, "0A", "0A"}, {999, "999A", "999A"}, {1'000, "1B", "1B"}, {1'005, "1B5A", "1.00B"},
        {1'234, "1B234A", "1.23B"}, {12'345, "12B345A", "12.3B"}, {123'456, "123B456A", "123B"}, {1'000'005, "1C5A", "1C"},
        {2'147'483'647, "2D147C483B647A", "2.14D"}};
    // A group of zero is left out, so 1'000'005 is "1C5A". The shown form has at most three
    // digits, cut and not rounded: 2.147 becomes "2.14D". Its fraction comes from the next group
    // down, so 1'005 shows "1.00B" but 1'000'005 just "1C".
    for (const auto& [value, text, shown] : cases)
    {
        EXPECT_EQ(Number(value).ToString(), text);
        EXPECT_EQ(Number(value).String(), shown);
        EXPECT_EQ(Number(std::string_view(text)), Number(value));
    }
    // The letters run on without a zero: 25 is Z, 26 is AA, 51 is AZ, 52 is BA, 701 is ZZ and 702
    // is AAA. The values sit on both sides of each change.
    for (const int digit : {0, 25, 26, 27, 51, 52, 701, 702})
        EXPECT_EQ(Number::DigitFromString(Number::DigitToString(digit)), digit);
    EXPECT_EQ(Number::DigitToString(26) + Number::DigitToString(702), "AAAAA");
}

TEST(BigNumbers, CalculateInGroups)
{
    EXPECT_EQ(Number(1'000'000) - 1, Number(999'999));
    EXPECT_EQ(Number(5) - 8, Number());
    EXPECT_EQ(Number(999) + 1, Number(1'000));
    EXPECT_EQ(Number(1'001) / 7, Number(142)); // each group drops its fraction
    // 1'000 / 1'005 and 5 / 1'005 are both below one, so dropping fractions group by group would
    // give 0; equal numbers must still give 1.
    EXPECT_EQ(Number(1'005) / 1'005, Number(1));
    EXPECT_EQ(Number(5) / 0, Number(5));
    EXPECT_EQ(Number(2'000'000'000) * 1'000 * 1'000, Number(std::string_view("2F")));
    EXPECT_EQ(Number(1'500) * 1.5, Number(2'250));
    // The higher group decides, although 1 is less than 5 in the lowest one.
    EXPECT_GT(Number(2'001), Number(1'005));
    Number three = 3, five = 5;
    // An amount that isn't covered comes back whole, 5 and not the missing 2, and empties the
    // number. A covered one gives back zero and leaves the rest, so the sum below is 0 + 2.
    EXPECT_EQ(three.Minus(5), Number(5));
    EXPECT_EQ(five.Minus(3), Number());
    EXPECT_EQ(three + five, Number(2));
}
