#include "server/Endpoint.h"

#include "server/TestDoor.h"

#include <arpa/inet.h>
#include <httplib.h>
#include <sys/socket.h>

#include <chrono>
#include <limits>
#include <thread>

namespace
{
constexpr char ThisMachine[] = "127.0.0.1";
constexpr size_t LongestRequest = 1 << 20;

// Ends the connection of a request before it is answered. The library keeps the socket to itself; its other end tells it apart.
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
}

struct Endpoint::Parts
{
    explicit Parts(LocalServer& theServer) : server(theServer), door(theServer) {}

    void AnswerGame(const httplib::Request& request, httplib::Response& response)
    {
        const Fault fault = hasDoor ? door.Take(request.body) : Fault();
        if (fault.status && *fault.status == 0) return Hang(request);
        if (fault.status) return void(response.status = *fault.status);
        const std::string answer = fault.reply ? *fault.reply : server.Answer(request.body);
        if (fault.delay > 0) std::this_thread::sleep_for(std::chrono::milliseconds(fault.delay));
        if (fault.isLost) return Hang(request);
        response.set_content(answer, "application/json");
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
    http.set_payload_max_length(LongestRequest);
    http.set_mount_point("/config", settings.packedFolder + "/config");
    http.set_mount_point("/content", settings.packedFolder + "/bundles");
    http.set_mount_point("/pages", settings.packedFolder + "/pages"); // for the browser
    http.Post("/game", [this](const auto& request, auto& response) { parts_->AnswerGame(request, response); });
    parts_->hasDoor = settings.isTestDoor;
    if (!settings.isTestDoor) return;
    http.Post("/test", [this](const httplib::Request& request, httplib::Response& response) {
        if (request.remote_addr != ThisMachine) response.status = 404;
        else if (!parts_->door.Do(request.body)) response.status = 400;
    });
}

Endpoint::~Endpoint() = default;

int Endpoint::Open(int port)
{
    if (port == 0) return parts_->http.bind_to_any_port(ThisMachine);
    return parts_->http.bind_to_port(ThisMachine, port) ? port : -1;
}

void Endpoint::Run() { parts_->http.listen_after_bind(); }
void Endpoint::Stop() { parts_->http.stop(); }
