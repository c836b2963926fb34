/*
 * Checks the limits of ReadJson from both sides: 64 levels are read and 65 are refused, as are
 * 80,001 members in one object and brackets that close before they open.
 */
#include "base/Json.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

TEST(Json, ThatIsTooDeepOrTooWideIsNone)
{
    const auto nested = [](size_t levels) { return std::string(levels, '[') + std::string(levels, ']'); };
    std::string wide = "{";
    for (int i = 0; i < 80'000; i++) wide += "\"" + std::to_string(i) + "\":0,";
    EXPECT_TRUE(ReadJson(nested(64)).is_array());
    EXPECT_TRUE(ReadJson("[\"\\\"" + nested(100) + "\"]").is_array()) << "brackets in a text don't count";
    // In the second text the backslash is itself escaped, so the quote after it ends the string
    // and the brackets count.
    for (const std::string& text : {nested(65), "[\"\\\\\"," + nested(100'000) + "]", wide + "\"last\":0}", std::string("]]:")})
        EXPECT_TRUE(ReadJson(text).is_null()) << text.substr(0, 20);
}
