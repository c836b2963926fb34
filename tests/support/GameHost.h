// A game server that answers as a test says. What the test leaves open is answered with a bare success.
#pragma once

#include "engine/Engine.h"
#include "net/WebPacket.h"

#include <httplib.h>

#include <atomic>
#include <map>
#include <mutex>
#include <thread>

class GameHost
{
public:
    GameHost()
    {
        server.set_tcp_nodelay(true);
        server.set_keep_alive_max_count(1); // an open connection would hold up the end
        server.Post("/game", [this](const httplib::Request& request, httplib::Response& reply) {
            if (answerItself) return reply.set_content(answerItself(request.body), "application/json");
            const size_t start = request.body.find("\"pg\":\"") + 6;
            const std::string packet = request.body.substr(start, request.body.find('"', start) - start);
            while (isHeld) std::this_thread::yield();
            const std::lock_guard guard(lock);
            asked.push_back(packet);
            const auto data = replies.find(packet);
            const std::string found = data == replies.end() ? R"({"result":"0"})" : data->second;
            reply.set_content(R"({"result":"success","pg":")" + packet + R"(","data":)" + found + "}", "application/json");
        });
        const int port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        httplib::Client("127.0.0.1", port).Get("/"); // it listens by now: one that is stopped before that would never end
        WebPacket::WEB_URI = Format("http://127.0.0.1:{0}/game", port);
        replies["game_start"] = R"({"result":"0","stage":{"current":"1","tribe":"1","maxhu":"600"},"asset":{},"battle":["0"]})";
    }
    ~GameHost()
    {
        isHeld = false;
        server.stop();
        thread.join();
    }

    bool Load() // all that the game loads after a sign-in
    {
        bool isIn = false;
        WebPacket::Instance().SendGameLoad([&](const std::string&) { isIn = true; });
        for (int frame = 0; frame < 100 && !isIn; frame++) Engine::Step();
        Asked();
        return isIn;
    }
    std::vector<std::string> Asked() // the packets since the last call
    {
        const std::lock_guard guard(lock);
        return std::exchange(asked, {});
    }

    std::map<std::string, std::string> replies;                       // the data by packet
    std::function<std::string(const std::string& body)> answerItself; // in place of those: the whole text
    std::atomic<bool> isHeld = false;                                 // no answer comes

private:
    httplib::Server server;
    std::thread thread;
    std::mutex lock;
    std::vector<std::string> asked;
};
