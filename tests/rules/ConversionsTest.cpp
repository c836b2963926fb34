/*
 * Checks the conversions between values and texts: shortened amounts, clock times, cut strings,
 * tolerant number parsing and enumeration names. Beside them stand chances, unique ids, device
 * language, animation frames and packed integers. Most tests run a table of inputs with their
 * expected results, so an edge case is added as one more row. Some tests change the shared random
 * generator, the clock or the device, and the results depend on the order of those calls.
 */
#include "base/DateTime.h"
#include "base/Random.h"
#include "foundation/Bit.h"
#include "foundation/ConstClass.h"
#include "foundation/ConstUtil.h"
#include "foundation/GUtil.h"
#include "foundation/ParseUtil.h"
#include "foundation/ToStringExtensions.h"

#include <gmock/gmock.h>

#include <set>

using testing::ElementsAre;
using namespace ToStringExtensions;

// A number whose digits fit the room is written whole; otherwise it gets a unit and that many
// digits, with at most three after the point. Digits are cut, not rounded, and closing zeros go:
// 12'345 is 12.34K with four digits and 12.3K with three, while 10'050 with three is 10.0, hence
// 10K. Negative numbers stay whole.
TEST(Amounts, AreCutToTheRoomTheyHave)
{
    static constexpr struct
    {
        int64_t number;
        const char* with4;
        const char* with3;
        const char* with6;
    } cases[] = {{999, "999", "999", "999"}, {1'000, "1000", "1K", "1000"}, {1'050, "1050", "1.05K", "1050"},
        {10'000, "10K", "10K", "10000"}, {10'050, "10.05K", "10K", "10050"}, {10'500, "10.5K", "10.5K", "10500"},
        {12'345, "12.34K", "12.3K", "12345"}, {123'456, "123.4K", "123K", "123456"}, {999'999, "999.9K", "999K", "999999"},
        {1'500'000, "1.5M", "1.5M", "1.5M"}, {1'001'000, "1.001M", "1M", "1.001M"}, {12'345'678, "12.34M", "12.3M", "12.345M"},
        {1'234'567'890, "1.234G", "1.23G", "1.234G"}, {-123'456, "-123456", "-123456", "-123456"},
        {INT64_MAX, "9.223E", "9.22E", "9.223E"}};
    for (const auto& [number, with4, with3, with6] : cases)
    {
        EXPECT_EQ(NumberString(number, 4), with4);
        EXPECT_EQ(NumberString(number, 3), with3);
        EXPECT_EQ(NumberString(number, 6), with6);
    }
}

// Here the zeros stay, so 1'500 is 1.500K with four digits and 1.50K with three. A fraction of
// nothing but zeros is still dropped: 1'005 with three digits would be 1.00K and becomes 1K.
TEST(Amounts, WithFixedDigitsKeepTheirZeros)
{
    static constexpr struct
    {
        int64_t number;
        const char* four;
        const char* fourWhole;
        const char* three;
    } cases[] = {{999, "999", "999", "999"}, {1'005, "1.005K", "1K", "1K"}, {1'500, "1.500K", "1K", "1.50K"},
        {12'050, "12.05K", "12K", "12K"}, {100'050, "100K", "100K", "100K"}, {1'234'567, "1.234M", "1M", "1.23M"},
        {-5'000, "-5000", "-5000", "-5000"}};
    for (const auto& [number, four, fourWhole, three] : cases)
    {
        EXPECT_EQ(NumberString(number, false), four);
        EXPECT_EQ(NumberString(number, true), fourWhole);
        EXPECT_EQ(NumberString3(number, false), three);
    }
    // The unit changes late. Money stays in K up to 1000K and turns to M at 1'001'000; the
    // five-digit form holds K up to 100000K, so 100'000'999 is still in K and 100'001'000 is 100M.
    static constexpr struct
    {
        int64_t number;
        const char* money;
        const char* moneyCut;
        const char* five;
    } large[] = {{9'999, "9999", "9999", "9999"}, {12'345, "12K", "12.3K", "12345"}, {1'000'000, "1000K", "1000K", "1000K"},
        {1'001'000, "1M", "1M", "1001K"}, {99'999'999, "99M", "99.9M", "99999K"}, {100'000'999, "100M", "100M", "100000K"},
        {100'001'000, "100M", "100M", "100M"}};
    for (const auto& [number, money, moneyCut, five] : large)
    {
        EXPECT_EQ(MoneyNumberString3(number, true), money);
        EXPECT_EQ(MoneyNumberString3(number, false), moneyCut);
        EXPECT_EQ(NumberString5(number, true), five);
    }
    // Halves go to the even neighbour, 12.5 to 12 and 13.5 to 14. The minus is put in front
    // whatever the sign, so -3 gets two.
    EXPECT_EQ(DamageString(12.5f) + DamageString(13.5f) + DamageString(-3), "-12-14--3");
}

// These labels are cut to three digits as well, but name the billions B; the last row is the
// largest uint32_t.
TEST(Amounts, OfTheOlderLabels)
{
    static constexpr struct
    {
        uint32_t number;
        const char* text;
    } cases[] = {{999, "999"}, {1'004, "1K"}, {1'010, "1.01K"}, {10'150, "10.1K"}, {99'999, "99.9K"}, {999'999, "999K"},
        {1'234'567, "1.23M"}, {999'999'999, "999M"}, {1'000'000'000, "1B"}, {4'294'967'295, "4.29B"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(GUtil::FormatNumber(number), text);
    EXPECT_EQ(GUtil::RoundAndFormat(9'999'998), "9999998");
    // With the default limit, shortening starts at 9'999'999, and the result is cut: 9999.999K
    // loses its fraction.
    EXPECT_EQ(GUtil::RoundAndFormat(9'999'999), "9999K");
    EXPECT_EQ(GUtil::RoundAndFormat(-12'345'678), "-12.34M");
    EXPECT_EQ(GUtil::RoundAndFormat(15'000, 10'000), "15K");
    // Ten thousand millions are beyond the units known here, and the text comes back empty.
    EXPECT_EQ(GUtil::RoundAndFormat(10'000'000'000), "");
    EXPECT_EQ(GUtil::NumberToCommaTextF1(1234.56f), "1,234.6");
    // Here -0.5 becomes -1, whereas DamageString turns 12.5 into 12; the two roundings can't be
    // exchanged.
    EXPECT_EQ(GUtil::StatToValue(-0.5f), "-1");
}

TEST(Times, OfClocksAndOfTheServer)
{
    // The largest unit shown is never carried over: 3725 seconds are 62 minutes and 5 seconds, and
    // hours run past 24 and 99 in the same way.
    EXPECT_EQ(TimeStringMS(3725), "62:05");
    EXPECT_EQ(TimeStringHMS(90061), "25:01:01");
    EXPECT_EQ(GUtil::GetTimeStringHHMMSS(360000), "100:00:00");
    EXPECT_EQ(GUtil::GetTimeStringMMSS(3600), "60:00");
    EXPECT_EQ(TimeFromYYYYMMDD("2024-03-05(Tue)"), DateTime::From(2024, 3, 5));
    EXPECT_EQ(TimeFromYYYYMMDD235900("2024-03-05"), DateTime::From(2024, 3, 5, 23, 59));
    EXPECT_EQ(TimeFromYYYYMMDDHHMMSSFFF("2024-03-05 01:02:03.004"), DateTime::From(2024, 3, 5, 1, 2, 3, 4));
    // A remark in parentheses may follow the date, but text that starts with a blank or a
    // parenthesis, or has an incomplete fraction, gives the default DateTime.
    for (const char* text : {"", " 2024-03-05", "2024-03-05 00:00:00.5", "(2024-03-05)"})
        EXPECT_EQ(TimeFromYYYYMMDD(text), DateTime{}) << text;
    // The first minute of a day is written as 24:00 of the day before, even with 30 seconds gone.
    EXPECT_EQ(GUtil::ToCustomFormat(DateTime::From(2024, 3, 2, 0, 0, 30)), "03/01/2024 24:00");
    // When the start is later than the end, the span runs over midnight: 22:00 to 02:00 holds
    // 01:00 but not noon.
    EXPECT_TRUE(GUtil::IsBetween(DateTime::From(2024, 3, 2, 1), 22 * 3600, 2 * 3600));
    EXPECT_FALSE(GUtil::IsBetween(DateTime::From(2024, 3, 2, 12), 22 * 3600, 2 * 3600));
}

TEST(Texts, AreCutBetweenCharacters)
{
    // é takes two bytes in UTF-8, so a limit of 2 would split it and the cut falls back to "h"; a
    // limit of 3 holds both letters.
    EXPECT_EQ(CutToUTF8Length("héllo", 2), "h");
    EXPECT_EQ(CutToUTF8Length("héllo", 3), "hé");
    EXPECT_EQ(CutToUTF8Length("héllo", 0), "");
    EXPECT_EQ(CutToUTF8Length("héllo", 9), "héllo");
    // The Korean syllable counts as two here, though it has three bytes in UTF-8: 2 + 2 fits into
    // 4, 3 + 2 doesn't.
    EXPECT_TRUE(GUtil::IsStringWithLengthOfByte("ab한", 4));
    EXPECT_FALSE(GUtil::IsStringWithLengthOfByte("abc한", 4));
    EXPECT_EQ(GUtil::BetweenString("a[b]c", "[", "]"), "b");
    EXPECT_EQ(GUtil::BetweenString("a]b[c", "[", "]"), "");
    EXPECT_EQ(GUtil::StringRemoveLastText("abcab", "ab"), "abc");
    // Three results joined: "c", "b/c" and, since there is no "x" to cut at, the whole "a/b/c".
    EXPECT_EQ(GUtil::StringNameOnly("a/b/c", "/") + GUtil::StringRemoveHead("a/b/c", "/") + GUtil::StringRemoveTail("a/b/c", "x"),
        "cb/ca/b/c");
    // The dot in the folder name must not be taken for the start of the extension.
    EXPECT_EQ(GUtil::AssetPathNameOnly("Prefabs/ui.v2/Popup.xml"), "Popup");
}

// Text with a fraction or exponent is read as a real number, cut towards zero and held within the
// int32_t range. A plain whole number that is too large gives 0 instead, so 99999999999 and
// 3000000000.5 end differently.
TEST(Numbers, AreReadTolerantly)
{
    static constexpr struct
    {
        const char* text;
        int32_t value;
    } cases[] = {{" 42 ", 42}, {"+7", 7}, {"12.9", 12}, {"-2.7", -2}, {"1.5e3", 1500}, {"1,000", 0}, {"", 0}, {"   ", 0},
        {"0x10", 0}, {"99999999999", 0}, {"3000000000.5", INT32_MAX}, {"-3000000000.5", INT32_MIN}, {"12a", 0}};
    for (const auto& [text, value] : cases) EXPECT_EQ(GUtil::StringToInt(text), value) << text;
    int32_t number = 5;
    // The form with an output variable takes whole numbers only, and on failure sets the variable
    // to 0 instead of keeping the 5.
    EXPECT_FALSE(GUtil::StringToInt("12.5", number));
    EXPECT_EQ(number, 0);
    EXPECT_EQ(GUtil::StringToLong("1.9"), 0);
    EXPECT_FALSE(GUtil::StringToBool("1"));
    EXPECT_TRUE(GUtil::StringToBool("TRUE"));
    // Unreadable items become 0 and keep their places, so positions still match the text.
    EXPECT_THAT(ParseUtil::ParseStringToFloatLst("1.5, ,x,3"), ElementsAre(1.5f, 0, 0, 3));
    EXPECT_THAT(ParseUtil::ParseStringToStringLst("a, b,"), ElementsAre("a", " b", ""));
    EXPECT_TRUE(ParseUtil::ParseStringToIntLst("").empty());
    // 2'000'000'000 times 100 doesn't fit into 32 bits, so the product needs a wider type; 95.2 is
    // cut to 95.
    EXPECT_EQ(GUtil::Calc_Percent(2'000'000'000, 2'100'000'000), 95);
    // Both divisors are zero; a sum of 1 shows that neither form yields infinity or NaN.
    EXPECT_EQ(GUtil::Calc_Rate(5.0f, 0.0f) + GUtil::Calc_Rate(5, 0), 1);
}

TEST(Chance, OfATenthOfAPercentCounts)
{
    // 0.7 % is 7 in 1000; in double precision it would be 6.
    Random::Shared().Seed(1);
    int hits = 0, expected = 0;
    for (int i = 0; i < 20'000; i++) hits += GUtil::Rand_Per(0.7f);
    // Seeding again replays the same draws, so both sums judge identical numbers. This holds only
    // while Rand_Per makes one draw of 1000 for each call.
    Random::Shared().Seed(1);
    for (int i = 0; i < 20'000; i++) expected += GUtil::Rand(1000) < 7;
    EXPECT_EQ(hits, expected);
    const auto before = Random::Shared().Save();
    EXPECT_TRUE(GUtil::Rand_Per(100));
    EXPECT_EQ(Random::Shared().Save().words[0], before.words[0]); // without a draw
    // 0.05 % would be half a case in 1000, which is less than one step and never hits.
    for (int i = 0; i < 2'000; i++) ASSERT_FALSE(GUtil::Rand_Per(0.05f));
}

TEST(Ids, NeverRepeatWithinARun)
{
    ConstUtil::MakeUniqueRandom(4000);
    std::set<int64_t> ids;
    for (const int hours : {0, 1, -1}) // a phone's clock can be set back
    {
        // The moves add up: the third batch runs an hour back, at the time of the first, and would
        // repeat its ids if they hung on the clock alone. At the end the clock is where it began.
        Clock::Move(hours * 3600);
        for (int i = 0; i < 2100; i++) ids.insert(ConstUtil::UniqueID());
    }
    EXPECT_EQ(ids.size(), 6300u); // more than the pool holds
    EXPECT_GT(*ids.begin(), 0);
    const auto before = Random::Shared().Save();
    ConstUtil::GenerateSeed();
    // Making a seed must leave the shared generator as it is, or a replayed sequence would shift.
    EXPECT_EQ(Random::Shared().Save().words[0], before.words[0]);
}

// The values have gaps and a negative start, so a position in the list of names can't stand for
// the value.
enum class eTestKind
{
    none = -1,
    wood = 3,
    stone = 7
};
ENUM_NAMES(eTestKind, none, wood, stone)

TEST(Enumerations, AreReadByNameOrNumber)
{
    using ConstUtil::ToEnum;
    // With a fallback, blanks and case are ignored, and a number is taken even if no name belongs
    // to it, as 5 shows. Without one, the name must match exactly, or the call throws.
    EXPECT_EQ(ToEnum(" STONE ", eTestKind::none), eTestKind::stone);
    EXPECT_EQ(ToEnum("5", eTestKind::none), eTestKind(5));
    EXPECT_EQ(ToEnum("", eTestKind::wood), eTestKind::wood);
    EXPECT_EQ(ToEnum<eTestKind>("wood"), eTestKind::wood);
    EXPECT_THROW(ToEnum<eTestKind>("Wood"), std::invalid_argument);
    EXPECT_EQ(NameOf(eTestKind::stone), "stone");
    EXPECT_EQ(ConstUtil::EnumMinInt<eTestKind>(), -1);
    EXPECT_EQ(ConstUtil::EnumMaxValue<eTestKind>(), eTestKind::stone);
}

TEST(Language, FollowsTheDevice)
{
    Device& device = Device::Current();
    // The device is shared by the whole program, so it is copied here and put back at the end for
    // the tests that follow.
    const Device before = device;
    static constexpr struct
    {
        SystemLanguage device;
        Device::Phone phone;
        std::string_view nation, code;
    } cases[] = {{SystemLanguage::Korean, Device::Phone::Android, "KR", "KO"},
        {SystemLanguage::Chinese, Device::Phone::Android, "US", "EN"},
        {SystemLanguage::Chinese, Device::Phone::IPhone, "TW", "ZH"},
        {SystemLanguage::Japanese, Device::Phone::IPhone, "US", "EN"}};
    for (const auto& [language, phone, nation, code] : cases)
    {
        device.language = language;
        device.phone = phone;
        EXPECT_EQ(ConstUtil::GetNation(ConstUtil::GetLanguage()), nation);
        EXPECT_EQ(ConstUtil::GetLanguageCord(ConstUtil::GetLanguage()), code);
    }
    device = before;
}

// Thirty frames make a second, rounded up to the next tenth: 10 frames are 0.33 and give 0.4, 31
// are 1.03 and give 1.1. A negative count gives 0.
TEST(Frames, OfAnimationsBecomeSeconds)
{
    static constexpr struct
    {
        float frames, seconds;
    } cases[] = {{0, 0}, {3, 0.1f}, {10, 0.4f}, {30, 1.0f}, {31, 1.1f}, {-1, 0}};
    for (const auto& [frames, seconds] : cases) EXPECT_FLOAT_EQ(ConstClass::CalcAniSkeletonPerSec(frames), seconds);
    EXPECT_NEAR(ConstClass::CalcAniFramePerSec(2.3f), 2.5f, 1e-5);
}

TEST(Packing, KeepsTwoNumbersInOne)
{
    EXPECT_EQ(BIT::BD_LONGTOHINT(BIT::BD_INTTOLONG(7, 2'000'000'000)), 7);
    EXPECT_EQ(BIT::BD_LONGTOLINT(BIT::BD_INTTOLONG(7, 2'000'000'000)), 2'000'000'000);
    // The sign bit of the upper half is lost to keep the packed number positive, so a negative
    // upper number doesn't come back.
    EXPECT_EQ(BIT::BD_LONGTOHINT(BIT::BD_INTTOLONG(-1, 5)), 0x7FFFFFFF);
    EXPECT_GT(BIT::BD_SHORTTOINT(-1, -1), 0);
    EXPECT_EQ(BIT::BD_USHORTTOULONG(1, 2, 3, 4), 0x0001000200030004u);
    // The common bit lies above the lower 32, so a result narrowed to int would wrongly be zero.
    EXPECT_TRUE(BIT::BD_ISANDNONZERO(int64_t(3) << 40, int64_t(1) << 40));
    EXPECT_TRUE(BIT::BD_ISNOTANDNONZERO(5, 6));
    EXPECT_FALSE(BIT::BD_ISUNDERRANGE(0, 0, 0));
    // Two results in one number: 5 from the first call and 10 from the second.
    EXPECT_EQ(BIT::BD_RANGEINVALUE(10, 5, 12) * 100 + BIT::BD_INRANGEVALUE(10, 5, 12), 510);
}
