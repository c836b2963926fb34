/*
 * Lays out a server folder for a test and runs functions in child processes. The configuration is
 * copied, since Configure rewrites one of its files, while the rest of the content is only linked.
 * Begin forks and turns the function's answer into an exit code, which End turns back into a bool;
 * a process from Begin needs its own End.
 */
#include "tools/player/Sandbox.h"

#include "base/Json.h"
#include "base/storage/Files.h"
#include "tools/player/Built.h"

#include <nlohmann/json.hpp>

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>

namespace fs = std::filesystem;

Sandbox::Sandbox()
{
    const fs::path content = Built::Content;
    fs::create_directories(Folder() / "server");
    fs::copy(content / "config", Folder() / "server/config", fs::copy_options::recursive);
    for (const char* part : {"JsonResources", "pages"}) fs::create_directory_symlink(content / part, Folder() / "server" / part);
}

void Sandbox::Configure(const std::string& field, const std::string& value) const
{
    const fs::path file = Folder() / "server/config/LIVE/AOS/zorna_config.json";
    Json configuration = ReadJson(ReadWholeFile(file).value_or(""));
    if (!configuration.is_object()) return; // a test has damaged it on purpose
    configuration[field] = value;
    ReplaceFile(file, configuration.dump());
}

int Sandbox::Begin(const std::function<bool()>& start)
{
    // What is still buffered would be copied by the fork and printed by both processes.
    std::fflush(nullptr);
    const int process = fork();
    if (process == 0)
    {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        const bool isGood = [&]() noexcept { return start(); }(); // an exception must not run on into the parent's code
        std::fflush(nullptr);
        // Leaves without running the exit handlers and static destructors that the child has
        // inherited.
        _exit(isGood ? 0 : 1);
    }
    return process;
}

bool Sandbox::End(int process)
{
    int status = -1;
    waitpid(process, &status, 0);
    if (WIFSIGNALED(status)) std::fprintf(stderr, "The game has crashed: %s\n", strsignal(WTERMSIG(status)));
    return status == 0;
}
