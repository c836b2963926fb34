// The start of a run against a configuration host: which copy of a table counts, what stops the game, what is kept.
#include "startup/tables/JsonConfigMgr.h"

#include "base/Device.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "engine/Resources.h"
#include "engine/system/Network.h"
#include "startup/tables/PlainTable.h"
#include "tables/RuleTables.h"
#include "tables/TableCipher.h"
#include "tests/support/GameTest.h"
#include "tests/support/HttpHost.h"

#include <filesystem>

using testing::Contains;
using testing::ElementsAre;
namespace fs = std::filesystem;

namespace
{
// Plays the start of a run against an HTTP host whose answers stand in the map files. Want writes
// the configuration the host hands out, Run starts the check and steps the engine until a callback
// speaks or the run is over, and Loaded then tells which copy of a table is in memory. The copies
// carry texts such as "shipped", "cached" and "new", so the text alone shows where a table came
// from. JsonConfigMgr is one shared instance, so rounds within a test build on each other, and
// some have to call CloseConfig before the next run can start.
constexpr const char* Secret = "QUJDREVGR0hJSktMTU5PUFFSU1RVVldY";
constexpr const char* Table = "JSONitem_table";

// The json is a quoted string in most tests, which makes it a whole JSON text of its own and easy
// to compare with what Loaded returns.
std::string Enciphered(int version, const std::string& json, const std::string& name = Table)
{
    return EncipherTable(json, name, version, Secret);
}
}

class Config : public GameTest
{
protected:
    Config()
    {
        // The shipped copy has version 5. A configuration that wants 5 can be met by it, while one
        // that wants 6 or more needs another copy.
        ReplaceFile(folder / "content/JsonTableAES" / (std::string(Table) + ".txt"), Enciphered(5, "\"shipped\""));
        Settings::Set("config_url", Address(""));
        Settings::Set("config_test_url", Address("/test"));
        Settings::Set("table_key", Secret);
        Open({.isDrawing = false, .contentFolder = folder / "content", .dataFolder = folder / "data"});
        Device::Current().version = "1.1.0";
    }

    std::string Address(const std::string& path) const { return host.Address(path); }
    // Writes the configuration file of the host. The tables go in as JSON inside a JSON string, so
    // each quote among them gets a backslash and the braces are added here. What is in more stands
    // outside that string and has to begin with its own comma.
    void Want(const std::string& tables, const std::string& more = "")
    {
        std::string text;
        for (const char c : "{" + tables + "}") text += c == '"' ? "\\\"" : std::string(1, c);
        files["/LIVE/AOS/zorna_config.json"] =
            "{\"api\":\"" + Address("/game") + "\",\"tabledata\":\"" + text + "\"" + more + "}";
    }

    // "end", an error's text, or both; "" when nothing was called.
    std::string Run()
    {
        std::string outcome;
        JsonConfigMgr& config = JsonConfigMgr::Instance();
        config.VerCheckDownLoadConfig([&] { outcome += "end"; }, [&] { gauge.push_back(config.ToStringCnt()); },
            [&](const std::string& error) { outcome += error; });
        // The run ends at the first outcome, when the manager is no longer at work, or after 200
        // frames. A run that never answers therefore gives "" instead of hanging the test.
        for (int frame = 0; frame < 200 && config.mIsProcess && outcome.empty(); frame++) Engine::Step();
        return outcome;
    }
    // Gives "none" for a table that is not in memory, so that a missing table can be compared like
    // any text.
    static std::string Loaded(const std::string& name = Table)
    {
        const std::string* json = JsonConfigMgr::Instance().FindJsonLoadData(name);
        return json ? *json : "none";
    }

    // Stands before host, whose handlers read it: members are made in this order and destroyed in
    // the opposite one, so the map is there for as long as the host is. The same holds for
    // byPassReply.
    std::map<std::string, std::string> files;
    std::string byPassReply;
    HttpHost host{[this](httplib::Server& server) {
        server.Get("/.*", [this](const httplib::Request& request, httplib::Response& reply) {
            const auto file = files.find(request.path);
            if (file == files.end()) reply.status = 404;
            else if (file->second == "cut")
                reply.set_content_provider(
                    1000, "text/plain", [](size_t, size_t, httplib::DataSink& sink) { return sink.write("half", 4), false; });
            else reply.set_content(file->second, "text/plain");
        });
        // Only a request that names "bypass" gets the prepared reply. Other calls to the game
        // server get an empty body.
        server.Post("/game", [this](const httplib::Request& request, httplib::Response& reply) {
            reply.set_content(request.body.find("\"pg\":\"bypass\"") == std::string::npos ? "" : byPassReply, "application/json");
        });
        server.Post("/version", [this](const httplib::Request&, httplib::Response& reply) {
            // An empty entry stands for a server that fails, with status 500.
            reply.status = files["/version"].empty() ? 500 : 200;
            reply.set_content(files["/version"], "application/json");
        });
    }};
    // Run adds one text for each progress call and does not clear the list, so a test that counts
    // has to clear it first.
    std::vector<std::string> gauge;
};

TEST_F(Config, TheFirstCopyThatIsNewEnoughCounts)
{
    struct Case
    {
        int wanted;
        const char* loaded;
        size_t downloads;
    };
    // The order of the cases matters. Version 5 is met by the shipped copy, although a cached 7
    // lies there too. For 6 the shipped one is too old and the cached 7 counts. For 8 both are too
    // old, so the host's copy is fetched and kept. That kept 8 then meets the wish for 7 without a
    // download.
    for (const Case& c : {Case{5, "\"shipped\"", 0}, {6, "\"cached\"", 0}, {8, "\"new\"", 1}, {7, "\"new\"", 0}})
    {
        // Only the first two cases put the older copy in place. Doing so for the last one would
        // overwrite the download it is meant to find.
        if (c.wanted < 7) JsonLoadData::Downloaded(Table, Enciphered(7, "\"cached\"")).Save_To_Binary();
        files[std::string("/LIVE/") + Table + ".txt"] = Enciphered(8, "\"new\"");
        Want("\"JSONitem_table\":" + std::to_string(c.wanted));
        gauge.clear();
        EXPECT_EQ(Run(), "end") << c.wanted;
        EXPECT_EQ(Loaded(), c.loaded) << c.wanted;
        EXPECT_EQ(std::count(gauge.begin(), gauge.end(), "Save 1/1"), c.downloads) << c.wanted;
        EXPECT_EQ(JsonConfigMgr::Instance().ToStringCnt(), "");
    }
}

TEST_F(Config, QueuingAllTablesForgetsThoseAtHandAndLeavesTheNextRunAlone)
{
    JsonConfigMgr& config = JsonConfigMgr::Instance();
    // Brings the shipped copies into memory without any host, so there is something that
    // AllDownLoad could forget.
    config.LocalLoadResouceAll();
    config.AllDownLoad();
    EXPECT_EQ(Loaded(), "\"shipped\"") << "there is no configuration yet";

    Want("\"JSONitem_table\":5");
    ASSERT_EQ(Run(), "end");
    config.AllDownLoad();
    EXPECT_EQ(Loaded(), "none");
    // The host would answer 404 for the table. Reaching the end shows that the queue made by
    // AllDownLoad was not carried into this run, which met version 5 with the shipped copy.
    EXPECT_EQ(Run(), "end") << "the host has no such table to download";
    EXPECT_EQ(Loaded(), "\"shipped\"");
}

TEST_F(Config, ADownloadThatFailsStopsTheRunAndKeepsNothing)
{
    for (const char* fault : {"missing", "cut"})
    {
        files[std::string("/LIVE/") + Table + ".txt"] = Enciphered(9, "\"new\"");
        // In the first round the host answers 404 for this table, in the second it breaks off in
        // the middle.
        files.erase("/LIVE/JSONerror_code.txt");
        if (fault == std::string("cut")) files["/LIVE/JSONerror_code.txt"] = "cut";
        // One of the three tables can be downloaded and the others can't. A version may be a
        // number or a number in quotes.
        Want("\"JSONitem_table\":9,\"JSONerror_code\":\"1\",\"JSONbuff_table\":1");
        EXPECT_EQ(Run(), "webfail") << fault;
        EXPECT_THAT(gauge, Contains("Down 1/3")) << fault;
        EXPECT_EQ(Loaded(), "\"new\"") << fault;
        EXPECT_TRUE(JsonConfigMgr::Instance().mIsProcess) << "until the screen has answered";
        // The good table was already in memory when the run failed, but it was not written to
        // disk. Version 0 is what comes back when no copy is kept. Were it kept, the second round
        // would not have to download it.
        EXPECT_EQ(JsonLoadData::Load_To_Binary(Table).VERSION(), 0) << fault;
        // After "webfail" the manager counts as being at work until it is closed, and a run asked
        // for in that state does nothing. Loading the local copies then puts "shipped" back for
        // the next round.
        JsonConfigMgr::Instance().CloseConfig();
        JsonConfigMgr::Instance().LocalLoadResouceAll();
        EXPECT_EQ(Loaded(), "\"shipped\"") << fault;
    }
}

TEST_F(Config, ADamagedTableIsFetchedAgainAtTheNextStart)
{
    const std::string file = std::string("/LIVE/") + Table + ".txt";
    // The start value is given here, so the places changed below hit the same parts of the text
    // each time.
    files[file] = EncipherTable("\"a longer table than the others\"", Table, 9, Secret, "0123456789abcdef");
    Want("\"JSONitem_table\":9");
    const std::string good = files[file];
    for (const size_t place : {2, 20}) // in the start value, and in the first of three blocks, so that the end is as it was
    {
        files[file] = good;
        // An A becomes a B and anything else an A, so the character is sure to differ. Starting
        // from good each time leaves just one damaged place.
        files[file][place] = good[place] == 'A' ? 'B' : 'A';
        EXPECT_EQ(Run(), "decrypt") << place;
    }
    EXPECT_FALSE(JsonConfigMgr::Instance().mIsProcess);
    // The file is still the one damaged at place 20, and its version is the 9 that is wanted. By
    // version alone it would do, so the run has to find that it can't be read and fetch the good
    // copy.
    JsonLoadData::Downloaded(Table, files[file]).Save_To_Binary(); // as an older game did
    files[file] = Enciphered(9, "\"new\"");
    EXPECT_EQ(Run(), "end");
    EXPECT_EQ(Loaded(), "\"new\"");
}

TEST_F(Config, ATableOfAnyVersionNeedsNoDownload)
{
    // A wanted 0 is met even by having no copy at all. A try to download would end in "webfail",
    // as the host has no file for it.
    Want("\"JSONerror_code\":0");
    EXPECT_EQ(Run(), "end") << "the host has no such table";
    EXPECT_EQ(Loaded("JSONerror_code"), "none");
}

TEST_F(Config, OnlyTablesOfTheGameAreLoaded)
{
    // Two of the names are no tables of the game, and the host has no file for either. Trying to
    // fetch one would fail the run, so "end" shows that they were passed over.
    Want("\"../../etc/passwd\":1,\"JSONitem_table\":5,\"JSONnews\":1");
    EXPECT_EQ(Run(), "end");
    EXPECT_EQ(Loaded("JSONnews"), "none");
}

TEST_F(Config, AConfigurationThatCannotBeReadLeavesTheOneBefore)
{
    EXPECT_EQ(Run(), "NotFound");
    JsonConfigMgr::Instance().CloseConfig();
    Want("\"JSONitem_table\":5");
    EXPECT_EQ(Run(), "end");
    // Nothing at all, something that is no JSON, and JSON that is no object. None of them may
    // replace the configuration in use, so the address of the game server stays.
    for (const char* text : {"", "<html>", "[1]"})
    {
        files["/LIVE/AOS/zorna_config.json"] = text;
        EXPECT_EQ(Run(), "webparse") << text;
        EXPECT_EQ(JsonConfigMgr::Instance().mZorna_Config->api, Address("/game")) << text;
    }
    files["/LIVE/AOS/zorna_config.json"] = "{}";
    EXPECT_EQ(Run(), "end") << "the tables of the configuration before";
    Network::SetReachable(false);
    EXPECT_EQ(Run(), "webdisconnect");
    // The switch is static in Network and not part of this fixture, so it has to be put back here.
    Network::SetReachable(true);
}

TEST_F(Config, AClosedGameLetsOnlyChosenDevicesIn)
{
    // Only the start is asked for below. It comes back without seconds and time zone, and an end
    // that is no time does not disturb it.
    const std::string times = ",\"inspect_info\":{\"start_time\":\"2024-05-01 10:00:00 (UTC+9)\",\"end_time\":\"soon\"}";
    const auto reply = [](const std::string& result) {
        return R"({"result":"success","pg":"bypass","data":{"result":")" + result + "\"}}";
    };
    struct Case
    {
        const char* inspect;
        std::string reply;
        const char* outcome;
    };
    // Only "true", in capitals or not, closes the game, so "yes" lets everyone in. When it is
    // closed, a successful reply with "0" or an empty result opens it for this device. A "1", a
    // failed reply that carries "0", and a text that is no JSON keep it shut.
    for (const Case& c :
        {Case{"yes", "", "end"}, {"TRUE", reply("0"), "end"}, {"true", reply(""), "end"}, {"true", reply("1"), "webinspect"},
            {"true", R"({"result":"fail","pg":"bypass","data":{"result":"0"}})", "webinspect"}, {"true", "closed", "webinspect"}})
    {
        byPassReply = c.reply;
        Want("", ",\"inspect\":\"" + std::string(c.inspect) + "\"" + times);
        EXPECT_EQ(Run(), c.outcome) << c.inspect << c.reply;
        JsonConfigMgr::Instance().CloseConfig();
    }
    EXPECT_EQ(JsonConfigMgr::Instance().StartInspect(), "2024-05-01 10:00");
}

TEST_F(Config, AnAppThatIsTooOldHasToBeUpdated)
{
    struct Case
    {
        const char* app;
        const char* wanted;
        const char* outcome;
    };
    // The first two numbers decide. 1.1.0 is behind 1.2.0, but 1.2.0 may go on when 1.2.7 is
    // wanted. 2.0.0 is ahead of 1.9.0, as the first number weighs more than the second. A wish
    // that is empty or no version asks for nothing.
    for (const Case& c : {Case{"1.1.0", "1.2.0", "webversion"}, {"1.2.0", "1.2.7", "end"}, {"2.0.0", "1.9.0", "end"},
             {"1.1.0", "soon", "end"}, {"1.1.0", "", "end"}})
    {
        Device::Current().version = c.app;
        Want("", std::string(",\"version\":\"") + c.wanted + "\"");
        EXPECT_EQ(Run(), c.outcome) << c.app << " " << c.wanted;
    }
}

TEST_F(Config, NewAppsPlayOnTheTestServers)
{
    struct Case
    {
        const char* app;
        const char* live;
        const char* test;
        bool isTest;
    };
    // The live version is given first, then that of the test servers. With 1.1.5 and 1.2.0, apps
    // from 1.2.0 on go to the test servers and 1.1.9 stays on the live ones. Where both are the
    // same, or can't be read, the app stays on the live ones too.
    for (const Case& c :
        {Case{"1.2.0", "1.1.5", "1.2.0", true}, {"1.3.0", "1.1.5", "1.2.0", true}, {"1.1.9", "1.1.5", "1.2.0", false},
            {"1.2.0", "1.2.0", "1.2.0", false}, {"1.2.0", "", "", false}, {"1.2.0", "1.1", "new", false}})
    {
        Device::Current().version = c.app;
        files["/LIVE/AOS/zorna_version.json"] = std::string("{\"version\":\"") + c.live + "\",\"dq_version\":\"" + c.test + "\"}";
        int calls = 0;
        JsonConfigMgr::Instance().CheckDqVersionDown([&] { calls++; });
        Engine::Step(3);
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(JsonConfigMgr::Instance().mIsDqVersion, c.isTest) << c.app << " " << c.live << " " << c.test;
    }
}

TEST_F(Config, ASecondRunDoesNothingWhileOneGoesOn)
{
    Want("\"JSONitem_table\":5");
    int ends = 0, others = 0;
    const auto other = [&] { others++; };
    JsonConfigMgr::Instance().VerCheckDownLoadConfig([&] { ends++; }, [] {}, [](const std::string&) {});
    // No step lies between the two calls, so the first run is still waiting for the host. None of
    // the three callbacks of the second may be heard, not even the one for errors.
    JsonConfigMgr::Instance().VerCheckDownLoadConfig(other, other, [&](const std::string&) { others++; });
    Engine::Step(5);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(others, 0);
}

TEST_F(Config, TheGameServerCanChooseTheRouteToo)
{
    Settings::Set("version_url", Address("/version"));
    JsonConfigMgr& config = JsonConfigMgr::Instance();
    // Ends with the braces of both data and the whole reply, so each beginning below makes a
    // complete JSON text with it.
    const std::string versions = R"("data":{"appversion":"1.0.0","dqversion":"1.1.0"}})";
    for (const auto& [reply, heard] :
        {std::pair<std::string, std::string>{R"({"result":"success","pg":"version",)" + versions, "1.1.0"},
            {R"({"result":"fail","pg":"version",)" + versions, "weberror"},
            {R"({"result":"success","pg":"bypass",)" + versions, "webnot_webcall"}, {"[]", "webparse"}, {"", "webfail"}})
    {
        files["/version"] = reply;
        std::string outcome;
        const auto note = [&](const std::string& text) { outcome += text; };
        config.SendVersion([&](const recv_version& told) { note(told.dqversion); }, note, note);
        Engine::Step(3);
        // The app is 1.1.0, as the constructor set it, so the first reply leads to the test
        // servers. Each later reply fails and has to lead to the live ones, which shows that the
        // earlier answer does not linger.
        config.CheckDqVersion([&] { note(config.mIsDqVersion ? " test" : " live"); });
        Engine::Step(3);
        EXPECT_EQ(outcome, heard + (heard == "1.1.0" ? " test" : " live"));
    }
}

TEST_F(Config, APlainCopyInTheUsersFolderGoesBeforeTheShippedOne)
{
    ReplaceFile(folder / "content/JsonResources/JSONsound_table.txt", R"([{"index":1,"name":"shipped","path":""}])");
    Resources::Open(folder / "content");
    sound_tableLoader table;
    PlainTable::save_to_binary(table, R"([{"index":1,"name":"mine","path":""}])");
    table.LoadAndCache();
    EXPECT_EQ(table.GetClone(0).name_, "mine");
    // With the switch on, the shipped copy is read although the user's own is still there. The
    // switch is static, so it is turned off again at once.
    PlainTable::ISJSONRESOURCE = true;
    table.LoadAndCache();
    PlainTable::ISJSONRESOURCE = false;
    EXPECT_EQ(table.GetClone(0).name_, "shipped");
}
