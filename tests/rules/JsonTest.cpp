/*
 * Checks how records are filled from JSON and written back to it. Records declare their fields by
 * macro, and the record types named in a call decide which inner records are handled, in that
 * order. Values that don't fit leave the field's default and write a log line, which the reading
 * helper counts. The writing tests compare whole texts, so the order of fields and the omission of
 * empty ones are part of what is checked.
 */
#include "base/Log.h"
#include "foundation/storage/JsonUtil.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include <optional>

using testing::ElementsAre;

namespace
{
struct Coin
{
    std::string id;
    std::string count = "1";
    FIELDS(id, count)
};

struct Chest
{
    std::string name;
    std::vector<Coin> coins;
    FIELDS(name, coins)
};

struct Answer
{
    std::string result = "none";
    FIELDS(result)
};

// The defaults of 9 differ from what a reset would give, so a test can tell an untouched field
// from one set to 0.
struct AnswerAll : Answer
{
    bool flag = false;
    int32_t whole = 9;
    int64_t large = 9;
    float part = 9;
    double untouched = 9;
    DateTime date;
    std::vector<int32_t> numbers{9};
    std::vector<std::string> texts;
    Chest chest;
    Coin coin;
    std::optional<Coin> extra;
    FIELDS_OF(Answer, flag, whole, large, part, untouched, date, numbers, texts, chest, coin, extra)
};

struct Fixed
{
    std::array<int32_t, 3> places{9, 9, 9};
    std::array<Coin, 2> pair;
    FIELDS(places, pair)
};

// Parses with Chest named before Coin, since a chest has to be filled before its coins exist, and
// checks that exactly the given number of log lines came. The listener holds a reference to a
// local counter, so it must be removed before the function returns.
template<class T = AnswerAll> T Read(const std::string& json, int warnings = 0)
{
    int told = 0;
    const int listener = AddLogListener([&](LogKind, const std::string&) { told++; });
    T answer;
    JsonUtil::Parse<T, Chest, Coin>(json, answer);
    RemoveLogListener(listener);
    EXPECT_EQ(told, warnings) << json;
    return answer;
}
}

TEST(JsonReading, ConvertsWhatFitsAndLeavesTheRest)
{
    // Halves go to the even neighbour: 2.5 gives 2, but 3.5 gives 4.
    EXPECT_EQ(Read(R"({"whole":2.5})").whole, 2);
    EXPECT_EQ(Read(R"({"whole":3.5})").whole, 4);
    EXPECT_EQ(Read(R"({"whole":" 12 "})").whole, 12);
    // Null and a name in other case are passed over without a warning.
    EXPECT_EQ(Read(R"({"whole":null,"Whole":5})").whole, 9);
    // "2.0" is refused as text, although a fraction is accepted when it comes as a number.
    for (const char* bad : {"3000000000", "1e30", "\"12a\"", "\"2.0\"", "[]", "{}"})
        EXPECT_EQ(Read(R"({"whole":)" + std::string(bad) + "}", 1).whole, 9);
    EXPECT_EQ(Read(R"({"large":"9000000000"})").large, 9'000'000'000);
    EXPECT_EQ(Read(R"({"large":18446744073709551615})", 1).large, 9);
    EXPECT_EQ(Read(R"({"part":"1,234.5"})").part, 1234.5f);
    // 1e39 is beyond the range of float, whose largest value is about 3.4e38.
    EXPECT_EQ(Read(R"({"part":1e39})", 1).part, 9);
    EXPECT_TRUE(Read(R"({"flag":" TRUE "})").flag);
    EXPECT_TRUE(Read(R"({"flag":0.5})").flag);
    EXPECT_FALSE(Read(R"({"flag":"1"})", 1).flag);
    EXPECT_EQ(Read(R"({"result":42})").result, "42");
    EXPECT_EQ(Read(R"({"result":true})").result, "True");
    // Parse leaves double fields alone, and silently; Fill with anyType does set them, as a later
    // test shows.
    EXPECT_EQ(Read(R"({"untouched":1})").untouched, 9);
}

TEST(JsonReading, DatesMayBearARemark)
{
    const DateTime date = DateTime::From(2021, 3, 4, 5, 6, 7);
    EXPECT_EQ(Read(R"({"date":"2021-03-04 05:06:07"})").date, date);
    // The longer raw string delimiter is needed because the text itself holds a parenthesis
    // followed by a quote.
    EXPECT_EQ(Read(R"-({"date":"2021-03-04 05:06:07 (UTC+9)"})-").date, date);
    // A text in another form resets the date without a warning, while a number in its place is
    // warned about.
    EXPECT_EQ(Read(R"({"date":"2021-03-04T05:06:07"})").date, DateTime{});
    EXPECT_EQ(Read(R"({"date":20210304})", 1).date, DateTime{});
}

TEST(JsonReading, ListsComeAsArraysOrTexts)
{
    EXPECT_THAT(Read(R"({"numbers":"1,2,3"})").numbers, ElementsAre(1, 2, 3));
    EXPECT_THAT(Read(R"({"numbers":[1,"2",3.0]})").numbers, ElementsAre(1, 2, 3));
    // One bad item rejects the whole list, and the old content stays.
    EXPECT_THAT(Read(R"({"numbers":"1,,3"})", 1).numbers, ElementsAre(9));
    EXPECT_THAT(Read(R"({"numbers":[1,null,3]})", 1).numbers, ElementsAre(9));
    // In a list of texts a number becomes an empty text, although a single text field would turn
    // 42 into "42".
    EXPECT_THAT(Read(R"({"texts":["a",5]})").texts, ElementsAre("a", ""));
}

TEST(JsonReading, AnArrayKeepsItsLength)
{
    // Surplus items are dropped and missing ones become 0, not the earlier 9; a bad item keeps all
    // the old places.
    EXPECT_THAT(Read<Fixed>(R"({"places":[1,2,3,4]})").places, ElementsAre(1, 2, 3));
    EXPECT_THAT(Read<Fixed>(R"({"places":[1]})").places, ElementsAre(1, 0, 0));
    EXPECT_THAT(Read<Fixed>(R"({"places":[1,"a"]})", 1).places, ElementsAre(9, 9, 9));
    EXPECT_EQ(Read<Fixed>(R"({"pair":[{"id":"gold"}]})").pair[0].id, "gold");
}

TEST(JsonReading, RecordsWithinAreFilledInTheOrderInWhichTheyWereNamed)
{
    const char json[] =
        R"({"chest":{"name":"oak","coins":[{"id":"1","count":"5"},{"id":2}]},"coin":{"id":"3"},"extra":{"id":"4"},"untouched":2.5})";
    const AnswerAll answer = Read(json);
    EXPECT_EQ(answer.chest.name, "oak");
    ASSERT_EQ(answer.chest.coins.size(), 2u);
    // The second coin has no count, so its default "1" follows the id "2".
    EXPECT_EQ(answer.chest.coins[1].id + answer.chest.coins[1].count, "21");
    EXPECT_EQ(answer.coin.id, "3");
    ASSERT_TRUE(answer.extra);
    EXPECT_EQ(answer.extra->id, "4");

    AnswerAll turned;
    JsonUtil::Parse<AnswerAll, Coin, Chest>(ReadJson(json), turned);
    EXPECT_EQ(turned.chest.name, "oak");
    EXPECT_TRUE(turned.chest.coins.empty()); // coins were named before the chest
    EXPECT_EQ(turned.untouched, 9);
    // With anyType, Fill needs no list of types and also reaches the coins inside the chest.
    JsonUtil::Fill(ReadJson(json), &turned, FieldsOf<AnswerAll>(), JsonUtil::anyType);
    EXPECT_EQ(turned.chest.coins.size(), 2u);
    EXPECT_EQ(turned.untouched, 2.5);
    AnswerAll plain;
    // No record types are named, so the inner coin keeps its empty id.
    JsonUtil::Parse(ReadJson(json), plain);
    EXPECT_EQ(plain.coin.id, "");
}

TEST(JsonReading, ABrokenTextLeavesTheRecordAsItWas)
{
    // Eleven own fields and one inherited make 12, so a field added to AnswerAll changes this
    // number.
    EXPECT_EQ(Read(R"({"result":)", 12).result, "none"); // one line for each field
    // The text is no record, so both fields of Coin warn and keep their defaults.
    EXPECT_EQ(Read(R"({"coin":"text"})", 2).coin.count, "1");
    EXPECT_FALSE(Read("{}").extra);
}

namespace
{
struct Ask
{
    std::string pg = "ask", gsn;
    int32_t sequence = 3;
    FIELDS(pg, gsn, sequence)
};

struct AskCoins : Ask
{
    std::optional<std::string> note;
    std::vector<Coin> coins{{"1", "2"}};
    Chest chest;
    FIELDS_OF(Ask, note, coins, chest)
};
}

TEST(JsonWriting, ARequestCarriesItsTextsOwnOnesFirst)
{
    AskCoins ask;
    std::string text;
    JsonUtil::MakeJson(ask, text);
    // An optional text without a value is written as null. The whole number is left out, and so
    // are the records, whose types weren't named.
    EXPECT_EQ(text, R"({"note":null,"pg":"ask","gsn":""})");
    ask.note = "é\"";
    JsonUtil::MakeJson<AskCoins, Coin>(ask, text);
    // Letters beyond ASCII are written as escapes, and the inherited fields come last.
    EXPECT_EQ(text, R"({"note":"\u00e9\"","coins":[{"id":"1","count":"2"}],"pg":"ask","gsn":""})");
    JsonUtil::WriteTexts(text, &ask, FieldsOf<AskCoins>(), JsonUtil::anyType);
    // The chest now appears, but its empty list of coins is omitted.
    EXPECT_EQ(text, R"({"note":"\u00e9\"","coins":[{"id":"1","count":"2"}],"chest":{"name":""},"pg":"ask","gsn":""})");

    Json taken{{"pg", "x"}};
    // Writing into an object that already holds a field of that name throws instead of replacing
    // it.
    EXPECT_THROW(JsonUtil::MakeJson(ask, taken), std::invalid_argument);
}

TEST(JsonWriting, AReplyHasTextsOnlyAndReadsBack)
{
    AnswerAll answer;
    answer.whole = -5;
    answer.flag = true;
    answer.part = 0.1f;
    answer.date = DateTime::From(2024, 1, 2);
    answer.chest = {"oak", {{"1", "2"}}};
    const std::string text = JsonText(JsonUtil::MakeReply(answer));
    // Only the int32_t values stay numbers; the int64_t, the reals, the flag and the date become
    // texts. The empty list of texts and the absent extra coin are omitted.
    EXPECT_EQ(text,
        R"({"flag":"True","whole":-5,"large":"9","part":"0.1","untouched":"9","date":"2024-01-02 00:00:00","numbers":[9],)"
        R"("chest":{"name":"oak","coins":[{"id":"1","count":"2"}]},"coin":{"id":"","count":"1"},"result":"none"})");
    // The reply must read back without a single warning, so both directions have to agree on each
    // form.
    const AnswerAll back = Read(text);
    EXPECT_EQ(back.whole, -5);
    EXPECT_EQ(back.date, answer.date);
    EXPECT_EQ(back.chest.coins.size(), 1u);
}
