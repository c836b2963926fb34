/*
 * Pins down how the list and dictionary containers treat repeated keys, absent keys and indexes
 * outside their range. Each test builds a small container, changes it and compares the order and
 * values that remain. The containers differ on purpose in what a miss does: some leave the
 * caller's variable alone, others reset it, and some calls create the entry. Code that swaps one
 * container for another has to mind these differences.
 */
#include "collections/CompositeKeyOfList.h"
#include "collections/DictionaryOfDictionary.h"
#include "collections/DictionaryOfLists.h"
#include "collections/KeyPairOfLists.h"

#include <gmock/gmock.h>

#include <cmath>
#include <string>

using testing::ElementsAre;
using Names = KeyPairOfList<int, std::string>;
using Pair = KeyPair<int, std::string>;

TEST(KeyPairOfList, ARepeatedKeyIsFoundAndChangedAtItsFirstPlaceOnly)
{
    Names list{{1, "a"}, {2, "x"}, {1, "b"}};
    EXPECT_EQ(list.FindKey(1), "a");
    // TryAdd overwrites when the key exists and appends when it doesn't, as with 7 below; Set on
    // an absent key changes nothing and returns false.
    list.TryAdd(1, "c");
    EXPECT_THAT(list, ElementsAre(Pair{1, "c"}, Pair{2, "x"}, Pair{1, "b"}));
    EXPECT_TRUE(list.Del(1));
    // Del took the pair at index 0, so the second pair with key 1 has moved from index 2 to 1.
    EXPECT_EQ(list.FindKeyIndex(1), 1);
    list.TryAdd(7, "new");
    EXPECT_FALSE(list.Set(8, "nobody"));
    EXPECT_THAT(list.ToListKey(), ElementsAre(2, 1, 7));
}

TEST(KeyPairOfList, WhatIsNotThereAnswersTheDefaultAndLeavesTheCallersVariables)
{
    const KeyPairOfList<int, int64_t> list{{1, 5}};
    int key = 9;
    int64_t value = 9;
    EXPECT_EQ(list.FindKey(2), 0);
    EXPECT_EQ(list.Find(2), (KeyPair<int, int64_t>{}));
    EXPECT_FALSE(list.FindKey(2, value));
    // Get takes an index, not a key: 1 is just past the end of this list of one, although a key 1
    // exists.
    EXPECT_FALSE(list.Get(1, key, value));
    EXPECT_FALSE(list.Get(-1, key, value));
    EXPECT_EQ(key, 9);
    EXPECT_EQ(value, 9);
}

TEST(KeyPairOfList, AnIndexThatIsNotThereAppendsOrDoesNothing)
{
    Names list;
    // Index 0 on the empty list and 1 on a list of one equal the size; -1 and 8 lie outside. All
    // four append, so the keys stay in the order of the calls.
    for (const int index : {0, 1, -1, 8}) list.Insert(index, index, "");
    list.Insert(0, 5, "first");
    EXPECT_THAT(list.ToListKey(), ElementsAre(5, 0, 1, -1, 8));
    list.RemoveIndex(5);
    list.RemoveIndex(-1);
    EXPECT_EQ(list.size(), 5u);
    // Setting a list to itself must neither empty nor double it.
    list.Set(list);
    EXPECT_EQ(list.size(), 5u);
}

TEST(KeyPairOfList, OfEqualPairsTheFirstIsRemoved)
{
    Names list{{1, "a"}, {2, "b"}, {1, "a"}};
    // The index only picks the pair to look for; the first equal pair goes, here the one at index
    // 0. Removal by position would have left the keys 1, 2.
    list.RemoveIndex(2);
    EXPECT_THAT(list.ToListKey(), ElementsAre(2, 1));
    // NaN is unequal to itself under ==, so the key search can't rest on that operator alone.
    EXPECT_TRUE((KeyPairOfList<float, int>{{NAN, 1}}.IsFindKey(NAN)));
}

TEST(KeyPairOfList, SortingKeepsTheOrderOfWhatRanksEqual)
{
    KeyPairOfList<int, int> list;
    // The keys run 0, 1, 2, 0, 1, 2 and so on, while the values count upwards, so a value records
    // when its pair was added.
    for (int i = 0; i < 100; i++) list.Add(i * 7 % 3, i);
    KeyPairOfList<int, int> few;
    // Copied before the loop sorts the long list, so the short one starts unsorted too.
    few.AddRange({list.begin(), list.begin() + 20});
    for (KeyPairOfList<int, int>* sorted : {&list, &few})
    {
        sorted->SortCompare([](const auto& a, const auto& b) { return b.key <=> a.key; });
        // Within one key the values must still ascend; an unstable sort would break that.
        EXPECT_TRUE(std::is_sorted(sorted->begin(), sorted->end(),
            [](const auto& a, const auto& b) { return a.key != b.key ? a.key > b.key : a.value < b.value; }));
    }
}

TEST(KeyPairOfLists, AValueJoinsTheFirstListOfItsKeyAndAListStartsAnEntry)
{
    using Groups = KeyPairOfLists<int, int>;
    Groups groups;
    const auto mine = std::make_shared<std::vector<int>>(1, 10);
    groups.Add(4, mine);
    // A second list under key 4 becomes an entry of its own instead of being merged, so the key
    // occurs twice.
    groups.Add(4, std::make_shared<std::vector<int>>(3, 20));
    groups.Add(4, 11);
    EXPECT_THAT(*mine, ElementsAre(10, 11)); // the list handed in is the stored one
    EXPECT_EQ(groups.Total(4), 2);
    EXPECT_EQ(groups.TotalIndex(1), 3);
    EXPECT_THAT(groups.ToListKey(), ElementsAre(4, 4));
    EXPECT_EQ(groups.FindValuePos(20), (Groups::Position{1, 0}));
    EXPECT_EQ(groups.FindValue([](int value) { return value > 10; }), 11);
    // The 20s lie in the second entry of key 4, and Exists looks only into the first.
    EXPECT_FALSE(groups.Exists(4, [](int value) { return value == 20; }));

    groups.AddSame(5, groups.FindKey(4));
    // The list is added to itself: 10, 11 becomes 10, 11, 10, 11. An append that walked the
    // growing list would not end.
    groups.AddSame(4, groups.FindKey(4));
    EXPECT_EQ(groups.Total(5), 4); // one list under both keys now
    // Takes away the first 11 only, so 10, 10, 11 remain, seen through the caller's pointer as
    // well.
    groups.Remove(4, 11);
    EXPECT_THAT(*mine, ElementsAre(10, 10, 11));
}

TEST(KeyPairOfLists, TheLastValueTakesItsEntryAlong)
{
    KeyPairOfLists<int, int> groups(4, 1);
    EXPECT_FALSE(groups.Set(5, 1));
    groups.Remove(4, 1);
    EXPECT_TRUE(groups.IsEmpty());
    // An absent key totals 0 here, while DictionaryOfLists answers -1.
    EXPECT_EQ(groups.Total(4), 0);
    EXPECT_FALSE(groups.FindKey(4));
    int value = 7;
    EXPECT_FALSE(groups.FindValue(4, 0, value));
    EXPECT_EQ(value, 7);
}

TEST(CompositeKey, IsComparedPartByPart)
{
    EXPECT_TRUE(CompositeKey2<int>(-1).IsValue(-1));
    EXPECT_FALSE(CompositeKey2<int>(-1, 0).IsValue(-1));
    EXPECT_TRUE(CompositeKey2<int>(2, 3).IsValue(2, 3));
    // Swapped parts share a hash code, so equal codes don't prove equal keys; the comparison has
    // to decide.
    EXPECT_EQ(CompositeKey2<int>(1, 2).GetHashCode(), CompositeKey2<int>(2, 1).GetHashCode());
    EXPECT_FALSE(CompositeKey2<int>(1, 2) == CompositeKey2<int>(2, 1));
    // Keys of different templates are unequal even when their three parts agree.
    EXPECT_FALSE((CompositeKey123<int, int, int>(1, 2, 3).Equals(CompositeKey3<int>(1, 2, 3))));
    CompositeKey123<float, std::string, int> key(1.5f, "a", 2);
    key.Clear();
    EXPECT_EQ(key, (CompositeKey123<float, std::string, int>{}));
}

TEST(CompositeKeyOfList, IsSearchedChangedAndThinnedByAnyPart)
{
    CompositeKeyOfList<int, std::string, float> sounds;
    sounds.Add(10000, "intro", 1.0f);
    sounds.Add(10001, "battle", 0.5f);
    sounds.Insert(0, 10000, "menu", 0.5f);
    // Index 9 lies beyond the three entries, so the row is appended.
    sounds.Insert(9, 10002, "end", 1.0f);
    EXPECT_EQ(sounds.FindKeyIndex1(10000), 0);
    EXPECT_EQ(sounds.FindKey2("battle").key1, 10001);
    EXPECT_EQ(sounds.FindKey2("none").key1, 0);
    EXPECT_TRUE(sounds.Set(1, "opening", 2.0f)); // a number first is the index
    EXPECT_TRUE(sounds[1].IsValue(10000, "opening", 2.0f));
    // Both "menu" and "battle" carry 0.5, yet one row goes: the size falls from 4 to 3.
    EXPECT_TRUE(sounds.DelKey3(0.5f));
    EXPECT_FALSE(sounds.DelKey3(0.25f));
    // Nothing is removed, because all three parts have to match and 0.9 differs from 1.0.
    sounds.Remove(10002, "end", 0.9f);
    EXPECT_EQ(sounds.size(), 3u);

    CompositeKeyOfList<std::string, int, int> digits;
    digits.Add("K", 1, 5);
    digits.Add("K", 1, 6);
    EXPECT_TRUE(digits.SetKey3("K", 7));
    EXPECT_FALSE(digits.SetKey3("M", 7));
    // Only the first "K" row took the 7, and the second kept its 6: 7 * 10 + 6 = 76.
    EXPECT_EQ(digits[0].key3 * 10 + digits[1].key3, 76);
}

TEST(OrderedMap, AKeyAddedAfterARemovalTakesThatPlace)
{
    OrderedMap<std::string, int> map;
    for (const char* key : {"a", "b", "c"}) map.Add(key, 1);
    // The freed place between "a" and "c" is taken by the next new key, so the walk follows the
    // order of adding only as long as nothing is removed.
    map.Remove("b");
    map.Add("d", 2);
    std::string order;
    for (const auto& [key, value] : map) order += key;
    EXPECT_EQ(order, "adc");
    EXPECT_FALSE(map.Add("d", 3));
    EXPECT_EQ(map.At("d"), 2);
    EXPECT_THROW(map.At("b"), std::out_of_range);
}

TEST(OrderedMap, FindsEverythingAfterManyChanges)
{
    OrderedMap<int, int> map;
    for (int round = 0; round < 3; round++)
    {
        // Multiples of 1024 share their low ten bits, a hard case for a table that picks its slots
        // by low bits.
        for (int i = 0; i < 1000; i++) map[i * 1024] = i + round;
        for (int i = 0; i < 1000; i += 3) EXPECT_TRUE(map.Remove(i * 1024));
        // Of 0 to 999, 334 numbers divide by 3, which leaves 666.
        EXPECT_EQ(map.size(), 666u);
        for (int i = 0; i < 1000; i++) ASSERT_EQ(map.Find(i * 1024) ? *map.Find(i * 1024) : -1, i % 3 ? i + round : -1);
        // Round 1 refills a map with holes from removals, and round 2 starts from a cleared one.
        if (round == 1) map.Clear();
    }
}

TEST(Dictionaries, AskingForAnAbsentListMakesIt)
{
    DictionaryOfLists<std::string, int> lists;
    EXPECT_EQ(lists.Total("a"), -1);
    // Reading through the brackets creates the entry, which turns the total from -1 into 0.
    EXPECT_TRUE(lists["a"].empty());
    EXPECT_EQ(lists.Total("a"), 0);
    lists.Add("a", 5);
    EXPECT_TRUE(lists.Exists(5));
    EXPECT_TRUE(lists.Del("a", 5));
    // The emptied list keeps its key, unlike in KeyPairOfLists, where the entry goes with its last
    // value.
    EXPECT_EQ(lists.Total("a"), 0);
    int value = 9;
    EXPECT_FALSE(lists.Get("a", 0, value));
    EXPECT_EQ(value, 9);
    EXPECT_THROW(lists.Add("a"), std::invalid_argument);

    DictionaryOfLists<std::string, int, int> pairs;
    pairs.Add("a", 1, 10);
    KeyPairOfList<int, int> list;
    EXPECT_TRUE(pairs.Get("a", list));
    EXPECT_EQ(list.FindKey(1), 10);
    EXPECT_FALSE(pairs.Get("b", list));
    // A failed Get of a whole list empties the caller's list, while the Get by index above left
    // value at 9.
    EXPECT_TRUE(list.empty());
}

TEST(Dictionaries, AnInnerKeyIsAddedOnce)
{
    DictionaryOfDictionary<int, std::string> rows;
    rows.Add(1, 10, "first");
    EXPECT_THROW(rows.Add(1, 10, "second"), std::invalid_argument);
    rows.Add(1, 11, "next");
    std::string text;
    EXPECT_TRUE(rows.Get(1, 10, text));
    EXPECT_EQ(text, "first");
    EXPECT_FALSE(rows.Get(2, 10, text));
    // The failed Get has reset text, so an earlier result doesn't survive a miss.
    EXPECT_EQ(text, "");
    int key = 0;
    EXPECT_TRUE(rows.GetIndex(1, 1, key, text));
    EXPECT_EQ(key, 11);
    EXPECT_EQ(rows.FindIndex(1, 11), 1);
    EXPECT_EQ(rows.FindIndex(2, 11), -1);
    // Asking for row 2 above has not created it.
    EXPECT_FALSE(rows.Contains(2));
}
