#include "server/Endpoint.h"

#include "server/TestDoor.h"

#include <arpa/inet.h>
#include <httplib.h>
#include <sys/socket.h>

#include <chrono>
#include <future>
#include <limits>
#include <list>
#include <thread>

namespace
{
constexpr char ThisMachine[] = "127.0.0.1";
constexpr size_t LongestRequest = 1 << 20;

// Ends the connection of a request before it is answered. The library hides the socket, so it is found by the caller's port.
void Hang(const httplib::Request& request)
{
    for (int socket = 3; socket < 1024; socket++)
    {
        sockaddr_in other{};
        socklen_t length = sizeof other;
        if (getpeername(socket, reinterpret_cast<sockaddr*>(&other), &length) != 0) continue;
        if (other.sin_family == AF_INET && ntohs(other.sin_port) == request.remote_port) shutdown(socket, SHUT_RDWR);
    }
}

// Refuses a request and hangs up, since its unread body would be taken for the next request. The library hangs up only when an
// answer can't be written to its end.
void TurnAway(httplib::Response& response, int status)
{
    response.status = status;
    response.set_content_provider(1, "text/plain", [](size_t, size_t, httplib::DataSink& sink) {
        sink.write("\n", 1);
        return false;
    });
}

int StatusAtTheDoor(const httplib::Request& request)
{
    if (request.has_header("Origin")) return 403; // of a page in a browser, which any site could have sent here
    if (request.method == "GET" || request.method == "HEAD") return 200;
    if (request.method != "POST" || (request.path != "/game" && request.path != "/test")) return 404;
    return request.path == "/test" || request.get_header_value("Content-Type").starts_with("application/json") ? 200 : 415;
}

// The configuration names the game server's address. It is the one by which the game has just reached this program.
void FillInAddress(const httplib::Request& request, httplib::Response& response)
{
    if (!request.path.ends_with("/zorna_config.json")) return;
    constexpr std::string_view place = "{server_url}";
    const std::string address = "http://" + request.get_header_value("Host");
    for (size_t at = 0; (at = response.body.find(place, at)) != std::string::npos; at += address.size())
        response.body.replace(at, place.size(), address);
}

// Limits every body to LongestRequest. The library's own limit misses those that are compressed or don't tell their length.
httplib::Server::HandlerWithContentReader WithBody(
    std::function<void(const httplib::Request&, const std::string& body, httplib::Response&)> answer)
{
    return [answer](const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& read) {
        std::string body;
        const auto take = [&](const char* bytes, size_t size) { return body.append(bytes, size).size() <= LongestRequest; };
        if (request.is_multipart_form_data() || !read(take)) return TurnAway(response, 413);
        answer(request, body, response);
    };
}

// Gives each request a thread of its own. Slow callers could occupy a fixed number of them, and the game would have to wait.
class ThreadForEach : public httplib::TaskQueue
{
public:
    void enqueue(std::function<void()> serve) override
    {
        std::erase_if(
            serving_, [](const auto& one) { return one.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
        serving_.push_back(std::async(std::launch::async, std::move(serve)));
    }
    void shutdown() override { serving_.clear(); } // waits for them

private:
    std::list<std::future<void>> serving_;
};
}

struct Endpoint::Parts
{
    explicit Parts(LocalServer& theServer) : server(theServer), door(theServer) {}

    void AnswerGame(const httplib::Request& request, const std::string& body, httplib::Response& response)
    {
        const Fault fault = hasDoor ? door.Take(body) : Fault();
        if (fault.status && *fault.status == 0) return Hang(request);
        if (fault.status) return void(response.status = *fault.status);
        const std::string answer = fault.reply ? *fault.reply : server.Answer(body, request.get_header_value(RepeatOf));
        if (fault.delay > 0) std::this_thread::sleep_for(std::chrono::milliseconds(fault.delay));
        if (fault.isLost) return Hang(request);
        response.set_content(answer, "application/json");
    }

    void AnswerTest(const httplib::Request& request, const std::string& body, httplib::Response& response)
    {
        if (!hasDoor || request.remote_addr != ThisMachine) response.status = 404;
        else if (!door.Do(body)) response.status = 400;
    }

    LocalServer& server;
    TestDoor door;
    bool hasDoor = false;
    httplib::Server http;
};

Endpoint::Endpoint(LocalServer& server, const ServerSettings& settings) : parts_(std::make_unique<Parts>(server))
{
    httplib::Server& http = parts_->http;
    http.set_tcp_nodelay(true);
    http.set_keep_alive_max_count(std::numeric_limits<size_t>::max());
    http.new_task_queue = [] { return new ThreadForEach; };
    http.set_socket_options([](int socket) { // the library's own would share the port with a second server
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    http.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        const int status = StatusAtTheDoor(request);
        if (status == 200) return httplib::Server::HandlerResponse::Unhandled;
        TurnAway(response, status);
        return httplib::Server::HandlerResponse::Handled;
    });
    http.set_mount_point("/config", settings.packedFolder + "/config");
    http.set_file_request_handler(FillInAddress);
    http.set_mount_point("/content", settings.packedFolder + "/bundles");
    http.set_mount_point("/pages", settings.packedFolder + "/pages"); // for the browser
    http.Get("/api/mobile/global/terms", [](const auto&, auto& response) { response.set_redirect("/pages/terms.html"); });
    http.Post("/game", WithBody(std::bind_front(&Parts::AnswerGame, parts_.get())));
    http.Post("/test", WithBody(std::bind_front(&Parts::AnswerTest, parts_.get())));
    parts_->hasDoor = settings.isTestDoor;
    // When a kept connection has timed out, the game's library silently repeats the request on a new one. Tests plan what happens
    // to single requests, so for them connections stay open.
    if (settings.isTestDoor) http.set_keep_alive_timeout(600);
}

Endpoint::~Endpoint() = default;

int Endpoint::Open(int port)
{
    if (port == 0) return parts_->http.bind_to_any_port(ThisMachine);
    return parts_->http.bind_to_port(ThisMachine, port) ? port : -1;
}

void Endpoint::Run() { parts_->http.listen_after_bind(); }
void Endpoint::Stop() { parts_->http.stop(); }
