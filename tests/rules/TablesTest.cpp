/*
 * Tests the two ways of reading a table, mostly on a small record made for the purpose.
 * TableLoader turns whole rows into typed records while loading and stops at the first cell that
 * it cannot convert. JsonLoader keeps the JSON and converts a cell when it is asked for, so its
 * errors come from the getters. Loading replaces what a table held before, and the rows are then
 * reached by number or by searching a field.
 */
#include "tables/AllTables.h"
#include "tables/RuleTables.h"
#include "tables/TextTables.h"
#include "tables/heroes/HeroTables.h"

#include <gmock/gmock.h>

using testing::HasSubstr;

namespace
{
struct probeData
{
    // Starting at -1 lets a column that was never filled be told from a 0 that was read.
    int id_ = -1;
    float rate_ = -1;
    std::string name_;
    std::optional<std::string> note_ = "";

    COLUMNS(id, rate, name, note)
};
using probeLoader = TableLoader<probeData>;

// The arguments are raw JSON, so a text brings its own quotes; this lets a test put null or a list
// into any column.
std::string RowText(
    const std::string& id, const std::string& rate = "1", const std::string& name = "\"x\"", const std::string& note = "\"\"")
{
    return "{\"id\":" + id + ",\"rate\":" + rate + ",\"name\":" + name + ",\"note\":" + note + "}";
}
}

TEST(Table, CellsBecomeTheColumnsType)
{
    struct Case
    {
        const char* cell;
        int id;
        float rate;
        const char* name;
    };
    // Halves go to the even neighbour: 7.5 becomes 8, but 6.5 becomes 6 and -2.5 becomes -2. The
    // largest int has no exact float, hence 2147483648 for the rate.
    for (const Case& c : {Case{"7", 7, 7, "7"}, {"7.5", 8, 7.5f, "7.5"}, {"6.5", 6, 6.5f, "6.5"}, {"-2.5", -2, -2.5f, "-2.5"},
             {"\"12\"", 12, 12, "12"}, {"true", 1, 1, "True"}, {"false", 0, 0, "False"},
             {"2147483647", 2147483647, 2147483648.f, "2147483647"}})
    {
        probeLoader table;
        table.LoadAndCache("[" + RowText(c.cell, c.cell, c.cell) + "]");
        ASSERT_EQ(table.GetTotal(), 1) << c.cell;
        EXPECT_EQ(table.Get(0).id_, c.id) << c.cell;
        EXPECT_EQ(table.Get(0).rate_, c.rate) << c.cell;
        EXPECT_EQ(table.Get(0).name_, c.name) << c.cell;
    }
}

TEST(Table, AnUnreadableRowIsNamedAndTheRowsBeforeItStay)
{
    const std::string good = RowText("1");
    struct Case
    {
        std::string row;
        const char* column;
    };
    // A number outside the range of int is an error and is not cut to fit. The note may be null,
    // but its key must be there.
    for (const Case& c : {Case{RowText("null"), "column id"}, {RowText("\"a\""), "column id"},
             {RowText("2147483648"), "column id"}, {RowText("1e300"), "column id"},
             {RowText("99999999999999999999"), "column id"}, {RowText("1", "null"), "column rate"},
             {RowText("1", "\"fast\""), "column rate"}, {RowText("1", "1", "[1]"), "column name"},
             {"{\"id\":1,\"rate\":1,\"name\":\"\"}", "column note"}, {"5", "row"}, {"[]", "row"}})
    {
        probeLoader table;
        try
        {
            // The bad row stands between two good ones: the message counts rows from 1, and a
            // total of 1 shows that the first row stays and the third is not reached.
            table.LoadAndCache("[" + good + "," + c.row + "," + good + "]");
            ADD_FAILURE() << c.row << " was read";
        }
        catch (const TableError& error)
        {
            EXPECT_THAT(error.what(), HasSubstr("probe, row 2")) << c.row;
            EXPECT_THAT(error.what(), HasSubstr(c.column)) << c.row;
        }
        EXPECT_EQ(table.GetTotal(), 1) << c.row;
    }
}

TEST(Table, OnlyAListOfRowsFillsATable)
{
    for (const char* text : {"", "{}", "[", "[] []", "null", "\"[]\""})
    {
        probeLoader table;
        // The table is filled first, so that a total of 0 proves that an unusable text empties it
        // without an exception.
        table.LoadAndCache("[" + RowText("1") + "]");
        table.LoadAndCache(text);
        EXPECT_EQ(table.GetTotal(), 0) << text;
        EXPECT_EQ(table.FindTable("id_", 1), nullptr) << text;
        EXPECT_THROW(table.Get(0), std::out_of_range) << text;
    }
}

TEST(Table, UnknownKeysAreIgnoredWhateverTheyHold)
{
    probeLoader table;
    // The keys may come in any order. The ids 9 and 8 lie deeper, and "Id" differs by its capital,
    // so 3 is the one that counts.
    table.LoadAndCache(R"([{"more":{"id":9,"list":[1,{"id":8}]},"note":null,"name":"a","rate":0.5,"id":3,"Id":4}])");
    EXPECT_EQ(table.Get(0).id_, 3);
    EXPECT_EQ(table.Getrate(0), 0.5f);
}

TEST(Table, LookUpsFindTheFirstRowByTheFieldsName)
{
    probeLoader table;
    table.LoadAndCache("[" + RowText("5", "1", "\"a\"") + "," + RowText("7", "1", "\"A\"", "null") + "," +
        RowText("5", "2", "\"a\"", "null") + "]");
    EXPECT_EQ(table.FindIndex("id_", 5), 0);
    EXPECT_EQ(table.FindIndex("name_", "A"), 1);
    // The pointer leads to the row inside the table, not to a copy.
    EXPECT_EQ(table.FindTable("id_", 7), &table.Get(1));
    EXPECT_EQ(table.FindIndex("note_", ""), 0);
    EXPECT_EQ(table.FindIndex("note_", std::nullopt), 1) << "a null text is not an empty one";
    EXPECT_EQ(table.FindIndex("id", 5), -1) << "fields end in _";
    EXPECT_EQ(table.FindIndex("size_", 5), -1);
    // A value of the wrong type throws, whereas an unknown field merely finds nothing.
    EXPECT_THROW(table.FindIndex("id_", "5"), std::invalid_argument);
    EXPECT_THROW(table.FindIndex("name_", 5), std::invalid_argument);
    EXPECT_THROW(table.Get(-1), std::out_of_range);
    EXPECT_THROW(table.Get(3), std::out_of_range);
}

TEST(Table, SingleCellsOfItsJsonMayBeNull)
{
    JsonLoader<probeData> table;
    EXPECT_THROW(table.Getid(0), TableError);
    // Both entries count as rows although 5 is none, because loading does not look into them. A
    // null gives -1 for the number and an empty text for the name.
    table.LoadAndCache(R"([{"id":null,"rate":"0.5","name":null},5])");
    EXPECT_EQ(table.GetTotal(), 2);
    EXPECT_EQ(table.Getid(0), -1);
    EXPECT_EQ(table.Getrate(0), 0.5f);
    EXPECT_EQ(table.Getname(0), "");
    EXPECT_THROW(table.Getnote(0), TableError) << "missing";
    EXPECT_THROW(table.Getid(1), TableError) << "no row";

    // Loading without a text asks this source, which serves all loaders. The one before it is kept
    // and put back below, or later tests would read this list.
    const auto before =
        JSONLoader::SetTextSource([](const JSONLoader& asked) { return "[1,2,\"" + asked.TableFileName() + "\"]"; });
    table.LoadAndCache();
    EXPECT_EQ(table.GetTotal(), 3);
    JSONLoader::SetTextSource(before);
}

TEST(Table, EveryTableOfTheGameIsNamedAfterItsRecord)
{
    EXPECT_EQ(error_codeLoader().TableFileName(), "JSONerror_code");
    // The counts pin the records: a column lost from one of them would show here.
    EXPECT_EQ(MakeTable("stage_an_table")->Columns().All().size(), 42u);
    EXPECT_EQ(MakeTable("hero_skill_table")->Columns().All().size(), 52u);
    EXPECT_EQ(MakeTable("stage_table"), nullptr);
}
