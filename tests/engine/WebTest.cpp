// Talking to servers: answers, parts, failures, addresses.
#include "tests/engine/EngineTest.h"

#include "engine/system/Network.h"
#include "engine/system/Platform.h"
#include "engine/system/Web.h"
#include "tests/support/HttpHost.h"

#include <netinet/in.h>
#include <sys/socket.h>

using testing::Contains;
using testing::ElementsAre;

// The tests rely on Engine::Step holding a frame until the outstanding answers are in, so one Step
// after a Send is enough to look at the result. SetWaitingForAnswers(false) takes that away.
class WebTest : public EngineTest
{
protected:
    std::string Address(const std::string& path) const { return host.Address(path); }

    HttpHost host{[](httplib::Server& server) {
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& reply) {
            reply.set_content(request.get_header_value("Content-Type") + " " + request.body, "text/plain");
        });
        server.Get("/long",
            [](const httplib::Request&, httplib::Response& reply) { reply.set_content(std::string(2500, 'x'), "text/plain"); });
        server.Get("/huge", [](const httplib::Request&, httplib::Response& reply) {
            // Announces 300 MiB but sends it from one shared block of 1 MiB, so the server never
            // holds the whole body either. Each call writes at most what is still due.
            reply.set_content_provider(300 << 20, "text/plain", [](size_t, size_t length, httplib::DataSink& sink) {
                static const std::string block(1 << 20, 'x');
                return sink.write(block.data(), std::min(length, block.size()));
            });
        });
        server.Get("/empty", [](const httplib::Request&, httplib::Response&) {});
        server.Get("/missing", [](const httplib::Request&, httplib::Response& reply) { reply.status = 404; });
        // The pause of one second has to stay longer than the silentSeconds of the test that uses
        // this route.
        server.Post(
            "/slow", [](const httplib::Request&, httplib::Response&) { std::this_thread::sleep_for(std::chrono::seconds(1)); });
    }};
};

TEST_F(WebTest, AnswersArriveOnALaterFrameInTheOrderOfAsking)
{
    ExpectError("tripped");
    std::vector<std::string> answers;
    // Text and status name are joined, so an answer without a body still leaves a trace: the 404
    // shows up as "NotFound".
    const auto keep = [&](const WebAnswer& answer) { answers.push_back(answer.text + answer.StatusName()); };
    Web::Send({.address = Address("/echo"), .body = "{\"gold\":1}"}, keep);
    Web::Send({.address = Address("/missing")}, keep);
    const WebCall dropped = Web::Send({.address = Address("/echo"), .body = ""}, keep);
    Web::Send({.address = Address("/empty")}, [&](const WebAnswer& answer) {
        EXPECT_TRUE(answer.IsSuccess());
        // Sent from within an answer, this call is told one frame later, not in the Step that is
        // running. It comes before the throw, which must neither undo it nor keep other answers
        // from arriving.
        Web::Send({.address = Address("/echo"), .body = "again", .contentType = "text/plain"}, keep);
        throw std::runtime_error("tripped");
    });
    // Nothing may be told from inside Send; that is why the call can still be aborted on the next
    // line.
    EXPECT_TRUE(answers.empty());
    dropped.Abort();
    Engine::Step();
    // The first request named no content type, and the server saw application/json. The aborted
    // call is absent, and the one to /empty adds nothing by itself.
    EXPECT_THAT(answers, ElementsAre("application/json {\"gold\":1}OK", "NotFound"));
    Engine::Step();
    EXPECT_EQ(answers.back(), "text/plain againOK");
    EXPECT_THAT(faults, ElementsAre("a call: tripped"));
}

TEST_F(WebTest, ALongAnswerComesInPartsAndCanBeStoppedBetweenThem)
{
    std::vector<float> percents;
    std::string text;
    bool isDone = false;
    const auto take = [&](const WebPart& part) {
        EXPECT_EQ(part.status, 200);
        text += part.bytes;
        percents.push_back(part.percent);
    };
    Web::Send({.address = Address("/long"), .onPart = take, .partSize = 1000},
        [&](const WebAnswer& answer) { isDone = answer.IsSuccess(); });
    // One part comes per frame: 1000 of 2500 bytes are 40 percent, 2000 are 80. The third frame
    // brings the last 500 bytes and the final answer together.
    Engine::Step(2);
    EXPECT_THAT(percents, ElementsAre(40, 80));
    EXPECT_FALSE(isDone);
    Engine::Step();
    EXPECT_EQ(percents.back(), 100);
    EXPECT_EQ(text, std::string(2500, 'x'));
    EXPECT_TRUE(isDone);

    int parts = 0;
    // Declared ahead of the Send because the part handler aborts through it. The handler first
    // runs in a Step, when the assignment has long been made.
    WebCall call;
    call = Web::Send({.address = Address("/long"), .onPart = [&](const WebPart&) { parts++, call.Abort(); }, .partSize = 1000},
        [&](const WebAnswer&) { ADD_FAILURE() << "told after it was aborted"; });
    Engine::Step(3);
    EXPECT_EQ(parts, 1);
}

TEST_F(WebTest, ADownloadInPartsMayBeLongerThanTheMemory)
{
    size_t received = 0;
    bool isDone = false;
    Web::Send({.address = Address("/huge"),
                  .onPart = [&](const WebPart& part) { received += part.bytes.size(); },
                  .partSize = 50 << 20},
        [&](const WebAnswer& answer) { isDone = answer.IsSuccess(); });
    Engine::Step();
    EXPECT_EQ(received, 50u << 20);
    for (int frames = 0; frames < 10 && !isDone; frames++) Engine::Step();
    EXPECT_EQ(received, 300u << 20);
    EXPECT_TRUE(isDone);
}

TEST_F(WebTest, EveryFailureEndsInOneAnswer)
{
    const int silent = socket(AF_INET, SOCK_STREAM, 0); // takes connections and never says a word
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(silent, reinterpret_cast<sockaddr*>(&address), size), 0);
    // The port was left at 0 in bind, so the system picked a free one; getsockname reads which.
    getsockname(silent, reinterpret_cast<sockaddr*>(&address), &size);
    const std::string name = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));

    std::vector<std::string> errors;
    const auto keep = [&](const WebAnswer& answer) {
        EXPECT_FALSE(answer.IsSuccess());
        // Status 0 means that no HTTP answer came at all, unlike the 404 above, which is an answer
        // with a status.
        EXPECT_EQ(answer.status, 0);
        errors.push_back(answer.error);
    };
    Web::Send({.address = name}, keep); // refused: nobody listens yet
    Engine::Step();
    // From here on the system completes connections by itself although nobody calls accept. The
    // request gets through and stays unanswered until its silentSeconds run out.
    listen(silent, 1);
    Web::Send({.address = name, .silentSeconds = 1}, keep);
    Web::Send({.address = "file:///etc/passwd"}, keep);
    Web::Send({.address = "http://"}, keep);
    Engine::SetWaitingForAnswers(false);
    Engine::Step();
    // Without waiting, this Step may tell the two bad addresses but not yet the silent server, so
    // at most three of the four are in.
    EXPECT_LT(errors.size(), 4u);
    Engine::SetWaitingForAnswers(true);
    Engine::Step();
    EXPECT_EQ(errors.size(), 4u);
    EXPECT_THAT(errors, testing::Each(testing::Not("")));
    close(silent);
}

TEST_F(WebTest, AServerThatTakesARequestAndSaysNothingIsGivenUpInTime)
{
    std::string error;
    Web::Send({.address = Address("/slow"), .body = std::string(1000, 'x'), .silentSeconds = 0.1f},
        [&](const WebAnswer& answer) { error = answer.error; });
    Engine::Step();
    EXPECT_NE(error, "");
}

TEST_F(WebTest, AGameThatWasHeldUpStillTakesItsAnswer)
{
    WebAnswer heard;
    Web::Send(
        {.address = Address("/echo"), .body = "late", .silentSeconds = 2}, [&](const WebAnswer& answer) { heard = answer; });
    // The game stands still for 2.1 seconds, longer than the 2 seconds of allowed silence. The
    // answer came in meanwhile and must count for more than the time that has passed.
    std::this_thread::sleep_for(std::chrono::milliseconds(2100));
    Engine::Step();
    EXPECT_TRUE(heard.IsSuccess()) << heard.error;
}

TEST_F(WebTest, AHostHasAddressesThatAnswerAPing)
{
    // The starting entry shows whether the callback ran: an unknown host has to replace the list
    // by an empty one, not leave it untouched.
    std::vector<std::string> addresses{"unknown"};
    // A fresh machine may know no name, not even its own.
    Network::FindAddresses("127.0.0.1", [&](const auto& found) { addresses = found; });
    Engine::Step();
    EXPECT_THAT(addresses, Contains("127.0.0.1"));
    Network::FindAddresses("no.such.host.invalid", [&](const auto& found) { addresses = found; });
    Engine::Step();
    EXPECT_THAT(addresses, ElementsAre());

    Ping ping("127.0.0.1", host.Port()), nobody("not an address");
    // No frame is stepped here, so the ping has to finish by itself, within 500 times 10
    // milliseconds.
    for (int tries = 0; !ping.IsDone() && tries < 500; tries++) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(ping.IsDone());
    EXPECT_GE(ping.Milliseconds(), 0);
    // Something that is no address is done at once and reports a negative time, which sets it
    // apart from a very quick answer of 0.
    EXPECT_TRUE(nobody.IsDone());
    EXPECT_LT(nobody.Milliseconds(), 0);
}

TEST_F(WebTest, OnlyPagesAndLettersAreOpened)
{
    // The scheme counts in capitals too, and the signs in the query don't stop the address from
    // being opened. Refused addresses are not recorded, hence two at the end.
    EXPECT_TRUE(Platform::OpenAddress("HTTPS://example.com/?a=1&b=$(reboot)"));
    EXPECT_TRUE(Platform::OpenAddress("mailto:help@example.com"));
    EXPECT_FALSE(Platform::OpenAddress("file:///etc/passwd"));
    EXPECT_FALSE(Platform::OpenAddress("reboot"));
    EXPECT_EQ(Platform::OpenedAddresses().size(), 2u);
}
