/*
 * Enciphers table texts and reads them back, with one key for all tests. The written form is the
 * version, an ampersand, a start of sixteen characters and the enciphered text. The table's name
 * takes part as well, so a text opens only under the name it was written for.
 */
#include "tables/TableCipher.h"

#include <gtest/gtest.h>

namespace
{
constexpr const char* Secret = "QUJDREVGR0hJSktMTU5PUFFSU1RVVldY";
}

TEST(TableCipher, WritesAndReadsWhatEveryVersionOfTheGameDoes)
{
    // The start is given here to make the result repeatable; any change to this form would leave
    // texts written earlier unreadable.
    const std::string text = "12&0123456789abcdefuJYlS3GAwQnOLZzsemeh6w==";
    EXPECT_EQ(EncipherTable("[{\"a\":1}]", "JSONerror_code", 12, Secret, "0123456789abcdef"), text);
    EXPECT_EQ(DecipherTable(text, "JSONerror_code", Secret), "[{\"a\":1}]");
}

TEST(TableCipher, RefusesWhatIsNotItsOwn)
{
    const std::string text = EncipherTable("[]", "JSONerror_code", 7, Secret);
    EXPECT_EQ(DecipherTable(text, "JSONerror_code", Secret), "[]");
    EXPECT_EQ(DecipherTable("00" + text, "JSONerror_code", Secret), std::nullopt) << "the version counts as it is written";
    EXPECT_EQ(DecipherTable(text, "JSONhero_table", Secret), std::nullopt);
    for (const std::string& broken :
        {text.substr(0, text.size() - 4), text.substr(0, 10), std::string("7&"), std::string("&"), std::string(), text + "*"})
        EXPECT_EQ(DecipherTable(broken, "JSONerror_code", Secret), std::nullopt) << broken;
    for (int i = 1000; i < 3000; i++) // with some of these starts the wrong key finds a good end
    {
        // The prefix has twelve characters and the number four, so each start has the full
        // sixteen.
        const std::string other = EncipherTable("[]", "JSONerror_code", 7, Secret, "start-number" + std::to_string(i));
        EXPECT_EQ(DecipherTable(other, "JSONhero_table", Secret), std::nullopt) << i;
    }
}

TEST(TableCipher, ADoublyEscapedLineBreakIsOne)
{
    // Only the doubled backslash before n is reduced; the one before t and the single line break
    // stay as they are.
    const std::string text = EncipherTable(R"(["a\\nb\\tc\nd"])", "JSONstring_table", 1, Secret);
    EXPECT_EQ(DecipherTable(text, "JSONstring_table", Secret), R"(["a\nb\\tc\nd"])");
}
