#include "tools/player/ServerProcess.h"

#include "base/storage/Files.h"

#include <curl/curl.h>
#include <nlohmann/json.hpp>

#include <netinet/in.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <stdexcept>
#include <thread>
#include <vector>

namespace
{
int FreePort()
{
    const int probe = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof place;
    bind(probe, reinterpret_cast<sockaddr*>(&place), length);
    getsockname(probe, reinterpret_cast<sockaddr*>(&place), &length);
    close(probe);
    return ntohs(place.sin_port);
}

bool PostTo(const std::string& address, const std::string& body)
{
    CURL* call = curl_easy_init();
    curl_easy_setopt(call, CURLOPT_URL, address.c_str());
    curl_easy_setopt(call, CURLOPT_PROXY, "");
    curl_easy_setopt(call, CURLOPT_POSTFIELDS, body.c_str());
    curl_easy_setopt(call, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(
        call, CURLOPT_WRITEFUNCTION, +[](char*, size_t size, size_t count, void*) { return size * count; });
    const bool isDone = curl_easy_perform(call) == CURLE_OK;
    curl_easy_cleanup(call);
    return isDone;
}
}

ServerProcess::ServerProcess(const std::string& packedFolder, const std::string& userFolder, int port)
    : userFolder_(userFolder),
      port_(port ? port : FreePort())
{
    std::vector<std::string> words = {SERVER_PROGRAM, "api_url=" + Address(), "packed_folder=" + packedFolder,
        "user_folder=" + userFolder, "test_login=on", "test_purchase=on", "test_door=on"};
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    process_ = fork();
    if (process_ == 0)
    {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        execv(SERVER_PROGRAM, arguments.data());
        _exit(1);
    }
    for (int i = 0; i < 1000; i++)
    {
        if (PostTo(Address("test"), R"({"clock":0})")) return;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    throw std::runtime_error("the local server does not start");
}

ServerProcess::~ServerProcess()
{
    kill(process_, SIGTERM);
    waitpid(process_, nullptr, 0);
}

Json ServerProcess::Account(const std::string& gsn) const
{
    return ReadJson(ReadWholeFile(userFolder_ + "/server/accounts/" + gsn + ".json").value_or(""));
}

void ServerProcess::Order(const std::string& json) const
{
    if (!PostTo(Address("test"), json)) throw std::runtime_error("the local server refuses " + json);
}

std::string ServerProcess::Address(const char* path) const { return "http://127.0.0.1:" + std::to_string(port_) + "/" + path; }
