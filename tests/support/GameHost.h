// A game server that answers as a test says. What the test leaves open is answered with a bare success.
#pragma once

#include "engine/Engine.h"
#include "net/WebPacket.h"
#include "tests/support/HttpHost.h"

#include <atomic>
#include <map>
#include <mutex>

class GameHost
{
public:
    GameHost()
    {
        WebPacket::WEB_URI = host.Address("/game");
        replies["game_start"] = R"({"result":"0","stage":{"current":"1","tribe":"1","maxhu":"600"},"asset":{},"battle":["0"]})";
    }
    ~GameHost() { isHeld = false; }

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
    void Answer(const httplib::Request& request, httplib::Response& reply)
    {
        if (answerItself) return reply.set_content(answerItself(request.body), "application/json");
        const size_t start = request.body.find("\"pg\":\"") + 6;
        const std::string packet = request.body.substr(start, request.body.find('"', start) - start);
        while (isHeld) std::this_thread::yield();
        const std::lock_guard guard(lock);
        asked.push_back(packet);
        const auto data = replies.find(packet);
        const std::string found = data == replies.end() ? R"({"result":"0"})" : data->second;
        reply.set_content(R"({"result":"success","pg":")" + packet + R"(","data":)" + found + "}", "application/json");
    }

    std::mutex lock;
    std::vector<std::string> asked;
    HttpHost host{[this](httplib::Server& server) {
        server.Post("/game", [this](const httplib::Request& request, httplib::Response& reply) { Answer(request, reply); });
    }};
};
