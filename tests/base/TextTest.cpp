/*
 * Pins down how Format fills its placeholders, what it does with a broken format, and that dates
 * survive being written and read back.
 */
#include "base/Text.h"
#include "base/DateTime.h"

#include <gtest/gtest.h>

TEST(Texts, NumbersFollowTheirPicture)
{
    EXPECT_EQ(Format("{0:#,##0}", 1234567), "1,234,567");
    EXPECT_EQ(Format("{0:00}:{1:00}", 1, 5), "01:05");
    EXPECT_EQ(Format("{0:#,##0.##}", 1234567.8), "1,234,567.8");
    // Without decimals in the picture, .8 rounds up to the next whole number.
    EXPECT_EQ(Format("{0:0,000}", 1234567.8), "1,234,568");
    EXPECT_EQ(Format("{0:0}", 0.4), "0");
    // p1 multiplies by 100 first. 2048.25 lies exactly halfway and goes up to .3, not to the even
    // .2.
    EXPECT_EQ(Format("{0:p1} [{1:n1}/{2:n1}]", 0.125, 2048.25, 4096), "12.5 % [2,048.3/4,096.0]");
    // Widened to double, 0.1f would show further digits.
    EXPECT_EQ(Format("{0}", 0.1f), "0.1");
    EXPECT_EQ(Format("{0:#,##0}", -1234), "-1,234");
}

TEST(Texts, ABrokenFormatIsShownUnfilled)
{
    // One unclosed brace leaves the whole text unfilled, even the sound {1}.
    EXPECT_EQ(Format("{1} of {0", 1, 2), "{1} of {0");
    EXPECT_EQ(Format("{2}", 1, 2), "{2}");
    EXPECT_EQ(Format("{{{0}}}", 1, 2), "{1}"); // a surplus argument is ignored
}

TEST(Texts, DatesReadBackAsWritten)
{
    const DateTime date = DateTime::From(2024, 2, 29, 23, 59, 58, 7);
    EXPECT_EQ(date.Text("yyyy-MM-dd HH:mm:ss.fff"), "2024-02-29 23:59:58.007");
    EXPECT_EQ(DateTime::Read("2024-02-29 23:59:58.007", "yyyy-MM-dd HH:mm:ss.fff"), date);
    // 2023 has no 29 February, so nothing is read.
    EXPECT_FALSE(DateTime::Read("2023-02-29 00:00:00"));
    EXPECT_EQ(DateTime{}.Text(), "0001-01-01 00:00:00");
    EXPECT_EQ(DateTime::Read("0001-01-01 00:00:00"), DateTime{});
}
