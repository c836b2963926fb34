#include "platform/local/ServerKeeper.h"

#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <utility>

namespace
{
bool HearsMore(int output)
{
    char words[512];
    ssize_t count = 0;
    while ((count = read(output, words, sizeof words)) < 0 && errno == EINTR) continue;
    return count > 0;
}
}

bool ServerKeeper::Start(std::vector<std::string> command)
{
    command_ = std::move(command);
    std::promise<bool> listens;
    std::future<bool> answer = listens.get_future();
    keeping_ = std::thread(&ServerKeeper::Keep, this, std::move(listens));
    return answer.get();
}

ServerKeeper::~ServerKeeper()
{
    {
        const std::lock_guard guard(lock_);
        isEnding_ = true;
        if (process_ > 0) kill(process_, SIGTERM);
    }
    if (keeping_.joinable()) keeping_.join();
}

// A server prints its first line when it listens, and its output ends when it does.
void ServerKeeper::Keep(std::promise<bool> listens)
{
    for (bool isFirst = true;; isFirst = false)
    {
        const int output = Launch();
        const bool isUp = output >= 0 && HearsMore(output);
        if (isFirst) listens.set_value(isUp);
        if (output < 0) return;
        while (HearsMore(output)) continue;
        close(output);
        {
            const std::lock_guard guard(lock_);
            waitpid(std::exchange(process_, 0), nullptr, 0);
            if (isEnding_ || (isFirst && !isUp)) return;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(isUp ? 100 : 3000));
    }
}

int ServerKeeper::Launch()
{
    std::vector<char*> arguments;
    for (std::string& word : command_) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    const std::lock_guard guard(lock_);
    int ends[2];
    if (isEnding_ || pipe2(ends, O_CLOEXEC) != 0) return -1;
    process_ = fork();
    if (process_ == 0)
    {
        setsid();
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        dup2(ends[1], STDOUT_FILENO);
        execv(arguments[0], arguments.data());
        std::perror(arguments[0]);
        _exit(1);
    }
    close(ends[1]);
    if (process_ > 0) return ends[0];
    close(ends[0]);
    return -1;
}
