// A web server on this machine, for as long as a test needs it.
#pragma once

#include <httplib.h>

#include <functional>
#include <string>
#include <thread>

class HttpHost
{
public:
    explicit HttpHost(const std::function<void(httplib::Server&)>& addAnswers)
    {
        server.set_tcp_nodelay(true);
        server.set_keep_alive_max_count(1); // an open connection would hold up the end
        addAnswers(server);
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        httplib::Client("127.0.0.1", port).Get("/"); // it listens by now: one that is stopped before that would never end
    }
    ~HttpHost()
    {
        server.stop();
        thread.join();
    }

    int Port() const { return port; }
    std::string Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

private:
    httplib::Server server;
    std::thread thread;
    int port = 0;
};
