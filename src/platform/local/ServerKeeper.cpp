/*
 * Starts a program as a child process and starts it again from a thread of its own. Start hands
 * that thread a promise and blocks until the first output, or its end, has filled it. The thread
 * then reads until the output ends, reaps the process and launches the next one. lock_ guards
 * process_ and isEnding_, which the destructor uses too.
 */
#include "platform/local/ServerKeeper.h"

#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <utility>

namespace
{
std::string Hear(int output) // waits for the next words; "" when the server has ended
{
    char words[512];
    ssize_t count = 0;
    while ((count = read(output, words, sizeof words)) < 0 && errno == EINTR) continue;
    return std::string(words, size_t(std::max(ssize_t{0}, count)));
}
}

// Call it once: assigning to a std::thread that is still joinable ends the program.
std::string ServerKeeper::Start(std::vector<std::string> command)
{
    command_ = std::move(command);
    std::promise<std::string> address;
    std::future<std::string> answer = address.get_future();
    keeping_ = std::thread(&ServerKeeper::Keep, this, std::move(address));
    return answer.get();
}

ServerKeeper::~ServerKeeper()
{
    {
        const std::lock_guard guard(lock_);
        isEnding_ = true;
        // Without a child process_ is 0 or -1, and kill would take these for whole groups of
        // processes.
        if (process_ > 0) kill(process_, SIGKILL); // nothing is lost: it saves before it answers
    }
    if (keeping_.joinable()) keeping_.join();
}

// The server prints its address as soon as it listens. Its output ends when the server ends.
void ServerKeeper::Keep(std::promise<std::string> address)
{
    for (bool isFirst = true;; isFirst = false)
    {
        const int output = Launch();
        const std::string heard = output < 0 ? "" : Hear(output);
        const bool isUp = !heard.empty();
        if (isFirst)
        {
            const std::string line = heard.substr(0, heard.find('\n'));
            command_.push_back("server_url=" + line); // after a restart it must listen where the game knows it
            address.set_value(line);
        }
        if (output < 0) return;
        while (!Hear(output).empty()) continue;
        close(output);
        {
            const std::lock_guard guard(lock_);
            // Set to 0 under the lock, so the destructor can't kill a process id that has been
            // reused.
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
    const int game = getpid();
    int ends[2];
    if (isEnding_ || pipe2(ends, O_CLOEXEC) != 0) return -1;
    process_ = fork();
    if (process_ == 0)
    {
        setsid();
        std::signal(SIGTERM, SIG_IGN);
        // Bound to the thread that forks, so Launch must run on keeping_, which stays until the
        // server's output ends.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        // The game may have ended before prctl took effect, and then no signal would come.
        if (getppid() != game) _exit(1);
        dup2(ends[1], STDOUT_FILENO);
        execv(arguments[0], arguments.data());
        std::perror(arguments[0]);
        _exit(1);
    }
    // While the game held this end open, reading would never come to an end.
    close(ends[1]);
    if (process_ > 0) return ends[0];
    close(ends[0]);
    return -1;
}
