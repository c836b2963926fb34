#include "server/Endpoint.h"
#include "tests/server/SmallWorld.h"

#include <httplib.h>

#include <fstream>
#include <thread>

class OverHttp : public SmallWorld
{
protected:
    OverHttp()
    {
        settings.packedFolder = folder / "packed";
        settings.isTestDoor = true;
        std::filesystem::create_directories(folder / "packed/config/LIVE/AOS");
        std::ofstream(folder / "packed/config/LIVE/AOS/zorna_version.json") << "{}";
        std::ofstream(folder / "secret.txt") << "secret";
        endpoint.emplace(*server, settings);
        http.emplace("127.0.0.1", endpoint->Open(0));
        thread = std::thread([this] { endpoint->Run(); });
        http->set_keep_alive(true);
        http->Get("/"); // it runs when it answers
    }
    ~OverHttp() override
    {
        endpoint->Stop();
        http.reset();
        thread.join();
    }

    httplib::Result Post(const char* path, const Json& json) { return http->Post(path, json.dump(), "application/json"); }

    std::optional<Endpoint> endpoint;
    std::optional<httplib::Client> http;
    std::thread thread;
};

TEST_F(OverHttp, FilesComeOnlyOutOfTheirFolder)
{
    const auto file = http->Get("/config/LIVE/AOS/zorna_version.json");
    ASSERT_TRUE(file);
    EXPECT_EQ(file->body, "{}");
    EXPECT_EQ(file->get_header_value("Content-Length"), "2");
    for (const char* path : {"/config/../../secret.txt", "/config/%2e%2e/%2e%2e/secret.txt", "/config//../../secret.txt",
             "/config/LIVE/none.txt", "/secret.txt", "/game"})
        EXPECT_EQ(http->Get(path)->status, 404) << path;
}

TEST_F(OverHttp, TheTestDoorBreaksOneAnswer)
{
    SignIn();
    const Json box = {{"pg", "gift_box"}, {"gsn", gsn}, {"sessionid", sessionid}, {"seq_no", "9"}};
    const Json info = {{"pg", "shop_info"}, {"gsn", gsn}, {"sessionid", sessionid}};
    Post("/test", J("{'pg':'gift_box','status':500}"));
    EXPECT_EQ(Post("/game", box)->status, 500);
    Post("/test", J("{'pg':'gift_box','status':0}"));
    EXPECT_FALSE(Post("/game", box));
    Post("/test", J("{'pg':'gift_box','reply':'{half'}"));
    EXPECT_EQ(Post("/game", box)->body, "{half");
    EXPECT_TRUE(Holds(Account(), J("{'gold':0}")));

    Post("/test", J("{'pg':'gift_box','lose':1}"));
    EXPECT_TRUE(Post("/game", info));
    EXPECT_FALSE(Post("/game", box));
    EXPECT_TRUE(Holds(Account(), J("{'gold':300}")));
    EXPECT_EQ(Json::parse(Post("/game", box)->body)["data"]["asset"][0]["total"], "300");
    Post("/test", J("{'gsn':'1','set':{'dia':500}}"));
    EXPECT_TRUE(Holds(Account(), J("{'gold':300,'dia':500}")));
    EXPECT_EQ(Post("/test", J("{'gsn':'8','set':{'dia':500}}"))->status, 400);
}

TEST_F(OverHttp, ChosenDevicesMayPassAMaintenance)
{
    settings.bypassIds = {"mine"};
    LocalServer closed(settings);
    EXPECT_EQ(Json::parse(closed.Answer(J("{'pg':'bypass','id':'mine'}").dump()))["data"]["result"], "0");
    EXPECT_EQ(Json::parse(closed.Answer(J("{'pg':'bypass','id':''}").dump()))["data"]["result"], "1");
}
