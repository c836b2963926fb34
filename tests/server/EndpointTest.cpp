/*
 * Puts an Endpoint in front of the server of SmallWorld and speaks to it over the loopback
 * address. An HTTP client is used for ordinary requests and bare sockets for those that have to be
 * malformed, oversized or unfinished. The fixture writes its files, opens a port and lets the
 * endpoint run in a second thread, which has to be stopped before it can be joined. The last test
 * needs none of this and asks a LocalServer directly.
 */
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
        // Folder and test door are set before the endpoint is built from these settings.
        settings.packedFolder = folder / "packed";
        settings.isTestDoor = true;
        std::filesystem::create_directories(folder / "packed/config/LIVE/AOS");
        std::ofstream(folder / "packed/config/LIVE/AOS/zorna_version.json") << "{}";
        std::ofstream(folder / "packed/config/LIVE/AOS/zorna_config.json") << "{server_url}/game";
        // This lies just above the packed folder, where two steps up from config would lead.
        std::ofstream(folder / "secret.txt") << "secret";
        endpoint.emplace(*server, settings);
        // Port 0 lets the system choose a free one, and Open returns which it is.
        http.emplace("127.0.0.1", port = endpoint->Open(0));
        thread = std::thread([this] { endpoint->Run(); });
        http->set_keep_alive(true);
        http->Get("/"); // it runs when it answers
    }
    ~OverHttp() override
    {
        // Stop comes first because Run holds the thread until then and join would wait for ever.
        // The client's kept-alive connection is closed before the join as well.
        endpoint->Stop();
        http.reset();
        thread.join();
    }

    httplib::Result Post(const char* path, const Json& json) { return http->Post(path, json.dump(), "application/json"); }

    // The caller owns the socket and has to close it.
    int Connect() const
    {
        const int line = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in place{AF_INET, htons(uint16_t(port)), {htonl(INADDR_LOOPBACK)}, {}};
        EXPECT_EQ(connect(line, reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
        return line;
    }

    std::string AllAnswersTo(const std::string& bytes) const // until the server hangs up
    {
        const int line = Connect();
        // The server may hang up before everything is sent; without MSG_NOSIGNAL that could end
        // the whole test program with a signal.
        send(line, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        std::string heard;
        char some[4096];
        // Zero means that the server has closed and a negative count is an error; both end the
        // loop. On a connection left open this would go on waiting.
        for (ssize_t count; (count = recv(line, some, sizeof some, 0)) > 0;) heard.append(some, size_t(count));
        close(line);
        return heard;
    }

    int port = 0;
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
    // The ways out are tried plainly, with escaped dots and with a doubled slash. A missing file,
    // a path outside config and a GET for the game's own address get the same 404.
    for (const char* path : {"/config/../../secret.txt", "/config/%2e%2e/%2e%2e/secret.txt", "/config//../../secret.txt",
             "/config/LIVE/none.txt", "/secret.txt", "/game"})
        EXPECT_EQ(http->Get(path)->status, 404) << path;
}

TEST_F(OverHttp, TheConfigurationLeadsToTheServerThatGivesItOut)
{
    // The address is filled in when the file is served, as the port is not known before Open.
    EXPECT_EQ(http->Get("/config/LIVE/AOS/zorna_config.json")->body, Format("http://127.0.0.1:{0}/game", port));
}

TEST_F(OverHttp, WhatNoGameSendsIsTurnedAwayWithAllThatFollowsIt)
{
    const std::string version = R"({"pg":"version"})", json = "Content-Type: application/json\r\n";
    const auto post = [](const std::string& headers, const std::string& body) {
        return Format("POST /game HTTP/1.1\r\n{0}Content-Length: {1}\r\n\r\n", headers, body.size()) + body;
    };
    // This raw request must be accepted first, so that the refusals below can be put down to what
    // they change.
    const std::string good = post(json + "Connection: close\r\n", version);
    EXPECT_TRUE(AllAnswersTo(good).starts_with("HTTP/1.1 200"));

    // The body consists of complete requests. If the server refused it unread and kept the
    // connection, it would take them for new requests and answer each.
    std::string smuggling;
    while (smuggling.size() < 20'000) smuggling += good;
    // The size is hexadecimal: 100001 is 1'048'577, one byte over 1 << 20. A chunked body does not
    // announce its whole length, so the limit has to hold while it is being read.
    const std::string chunk = "100001\r\n" + version + std::string((1 << 20) + 1 - version.size(), ' ') + "\r\n0\r\n\r\n";
    const std::pair<std::string, const char*> cases[] = {{post("Content-Type: text/plain\r\n", smuggling), "415"},
        {post(json + "Origin: http://elsewhere.example\r\n", smuggling), "403"},
        {post(json, version + std::string(1 << 20, ' ')), "413"},
        {"POST /game HTTP/1.1\r\n" + json + "Transfer-Encoding: chunked\r\n\r\n" + chunk, "413"}};
    for (const auto& [request, status] : cases)
    {
        const std::string heard = AllAnswersTo(request);
        EXPECT_EQ(heard.substr(0, 12), std::string("HTTP/1.1 ") + status);
        // The last status line is also the first, so there was exactly one answer.
        EXPECT_EQ(heard.rfind("HTTP/1.1"), 0u) << heard;
    }
}

TEST_F(OverHttp, NeitherSlowCallersNorASecondServerGetInTheWay)
{
    // A port in use is reported as -1 and is not shared with the second server.
    EXPECT_EQ(Endpoint(*server, settings).Open(port), -1);
    std::vector<int> slow;
    // There are as many unfinished requests as the library's pool has threads by default. If each
    // held a thread until it was complete, none would be left for the game.
    for (unsigned i = 0; i < CPPHTTPLIB_THREAD_POOL_COUNT; i++)
    {
        slow.push_back(Connect());
        send(slow.back(), "P", 1, 0);
        http->Get("/"); // it has been let in
    }
    // A new connection is needed, since that of the fixture's client was let in earlier. The short
    // timeout turns a hanging server into a failure.
    httplib::Client game("127.0.0.1", port);
    game.set_read_timeout(3);
    EXPECT_TRUE(game.Post("/game", R"({"pg":"version"})", "application/json"));
    for (int line : slow) close(line);
}

TEST_F(OverHttp, TheTestDoorBreaksOneAnswer)
{
    SignIn();
    // The number stays the same in each sending, which marks the later ones as repeats of one
    // request.
    const Json box = {{"pg", "gift_box"}, {"gsn", gsn}, {"sessionid", sessionid}, {"seq_no", "9"}};
    const Json info = {{"pg", "shop_info"}, {"gsn", gsn}, {"sessionid", sessionid}};
    Post("/test", J("{'pg':'gift_box','status':500}"));
    EXPECT_EQ(Post("/game", box)->status, 500);
    Post("/test", J("{'pg':'gift_box','status':0}"));
    EXPECT_FALSE(Post("/game", box));
    Post("/test", J("{'pg':'gift_box','reply':'{half'}"));
    EXPECT_EQ(Post("/game", box)->body, "{half");
    // A status, a dropped connection and a false reply all come instead of the request's work, so
    // no gold has arrived.
    EXPECT_TRUE(Holds(Account(), J("{'gold':0}")));

    // Here the request is carried out and only its answer is lost. The break waits for its own
    // kind, so shop_info passes in between.
    Post("/test", J("{'pg':'gift_box','lose':1}"));
    EXPECT_TRUE(Post("/game", info));
    EXPECT_FALSE(Post("/game", box));
    EXPECT_TRUE(Holds(Account(), J("{'gold':300}")));
    // The repeat is answered with a total of 300 and not 600: the box is not opened twice.
    EXPECT_EQ(Json::parse(Post("/game", box)->body)["data"]["asset"][0]["total"], "300");
    Post("/test", J("{'gsn':'1','set':{'dia':500}}"));
    EXPECT_TRUE(Holds(Account(), J("{'gold':300,'dia':500}")));
    // An account that does not exist is refused.
    EXPECT_EQ(Post("/test", J("{'gsn':'8','set':{'dia':500}}"))->status, 400);
}

TEST_F(OverHttp, ChosenDevicesMayPassAMaintenance)
{
    settings.bypassIds = {"mine"};
    LocalServer closed(settings);
    EXPECT_EQ(Json::parse(closed.Answer(J("{'pg':'bypass','id':'mine'}").dump()))["data"]["result"], "0");
    // An empty id must not pass for a listed one.
    EXPECT_EQ(Json::parse(closed.Answer(J("{'pg':'bypass','id':''}").dump()))["data"]["result"], "1");
}
