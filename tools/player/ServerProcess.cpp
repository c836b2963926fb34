/*
 * Starts a server program as a child, waits until it answers over HTTP on the loopback address,
 * and stops it again. The constructor fixes the port, so a Stop and a Start keep the address, the
 * folders and the log file. A file in memory takes the child's stderr, and the parent copies it
 * into its own log from where it last left off.
 */
#include "tools/player/ServerProcess.h"

#include "base/Log.h"
#include "base/storage/Files.h"
#include "tools/player/Built.h"

#include <curl/curl.h>
#include <nlohmann/json.hpp>

#include <fcntl.h>
#include <netinet/in.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <stdexcept>
#include <thread>
#include <utility>
#include <vector>

namespace
{
// Binds the socket to a free port, which a server may share that asks for it by number.
int Reserve(int socket)
{
    // Port 0 in the zeroed address lets the system choose, and getsockname tells which it chose.
    // The socket never listens; it only holds the port.
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof place;
    bind(socket, reinterpret_cast<sockaddr*>(&place), length);
    getsockname(socket, reinterpret_cast<sockaddr*>(&place), &length);
    const int yes = 1;
    for (const int option : {SO_REUSEADDR, SO_REUSEPORT}) setsockopt(socket, SOL_SOCKET, option, &yes, sizeof yes);
    return ntohs(place.sin_port);
}

bool PostTo(const std::string& address, const std::string& body)
{
    CURL* call = curl_easy_init();
    curl_easy_setopt(call, CURLOPT_URL, address.c_str());
    // The empty string turns off a proxy that the environment may name, which would look for the
    // loopback address on its own machine.
    curl_easy_setopt(call, CURLOPT_PROXY, "");
    // curl keeps the pointer and doesn't copy the text, so `body` must last until the call is
    // over.
    curl_easy_setopt(call, CURLOPT_POSTFIELDS, body.c_str());
    curl_easy_setopt(call, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(
        call, CURLOPT_WRITEFUNCTION, +[](char*, size_t size, size_t count, void*) { return size * count; });
    const bool isDone = curl_easy_perform(call) == CURLE_OK;
    curl_easy_cleanup(call);
    return isDone;
}
}

// Members are set up in the order of their declaration, so reservation_ must stay above port_,
// which reads it.
ServerProcess::ServerProcess(const std::string& packedFolder, const std::string& userFolder, int port, const std::string& logFile)
    : packedFolder_(packedFolder),
      userFolder_(userFolder),
      logFile_(logFile),
      reservation_(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)),
      port_(port ? port : Reserve(reservation_)),
      faults_(memfd_create("server faults", MFD_CLOEXEC))
{
    Start();
}

ServerProcess::~ServerProcess()
{
    Stop();
    close(reservation_);
    close(faults_);
}

void ServerProcess::Start()
{
    Stop();
    std::vector<std::string> words = {Built::Server, "server_url=" + Address(""), "packed_folder=" + packedFolder_,
        "user_folder=" + userFolder_, "test_login=on", "test_purchase=on", "test_door=on", "first_tutorial=28"};
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    process_ = fork();
    if (process_ == 0)
    {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        dup2(open(logFile_.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600), STDOUT_FILENO);
        dup2(faults_, STDERR_FILENO);
        execv(Built::Server, arguments.data());
        _exit(1);
    }
    // At least 30 seconds in all: 3000 tries with 10 milliseconds after each.
    for (int i = 0; i < 3000; i++)
    {
        if (PostTo(Address("/test"), R"({"clock":0})")) return;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    Stop();
    throw std::runtime_error("the local server does not start");
}

void ServerProcess::Stop()
{
    if (!IsRunning()) return;
    kill(process_, SIGTERM);
    int status = 0;
    waitpid(std::exchange(process_, 0), &status, 0);
    // Only after the wait has the server surely written its last line.
    PassOnFaults();
    if (WIFSIGNALED(status) && WTERMSIG(status) != SIGTERM) LogError("the server has crashed: {0}", strsignal(WTERMSIG(status)));
}

void ServerProcess::PassOnFaults() const
{
    std::string text;
    char piece[4096];
    // The child shares this file's position through fork and dup2, so a plain read would move the
    // place where it writes. pread leaves that alone: after 5000 new bytes it has read 4096 and
    // 904, and passedOn_ is 5000 higher.
    for (ssize_t count; (count = pread(faults_, piece, sizeof piece, passedOn_)) > 0; passedOn_ += count)
        text.append(piece, size_t(count));
    for (const std::string_view line : Split(text, '\n'))
    {
        const bool isWarning = line.find("LOG Warning]") != std::string_view::npos;
        if (!line.empty()) WriteLog(isWarning ? LogKind::Warning : LogKind::Error, Format("the server: {0}", line));
    }
}

Json ServerProcess::Account(const std::string& gsn) const
{
    return ReadJson(ReadWholeFile(userFolder_ + "/server/accounts/" + gsn + ".json").value_or(""));
}

void ServerProcess::Order(const std::string& json) const
{
    if (!PostTo(Address("/test"), json)) throw std::runtime_error("the local server refuses " + json);
}

std::string ServerProcess::Address(const char* path) const { return "http://127.0.0.1:" + std::to_string(port_) + path; }
