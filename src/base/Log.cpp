#include "base/Log.h"

#include "base/DateTime.h"

#include <algorithm>
#include <cstdio>
#include <mutex>
#include <utility>
#include <vector>

namespace
{
std::recursive_mutex lock; // the local server logs from its answering threads
bool isQuiet = false;
int lastListener = 0;
std::vector<std::pair<int, LogListener>> listeners;
}

void WriteLog(LogKind kind, const std::string& message)
{
    const std::lock_guard guard(lock);
    if (!isQuiet)
    {
        static const char* const prefix[] = {"", "--- [Brindlemoor LOG Warning] ", "--- [Brindlemoor LOG Error] "};
        const std::string time = Clock::LocalNow().Text("HH:mm:ss.fff");
        std::fprintf(kind == LogKind::Info ? stdout : stderr, "%s[%s] %s\n", prefix[int(kind)], time.c_str(), message.c_str());
        std::fflush(stdout);
    }
    for (const auto& [number, listener] : std::vector(listeners)) listener(kind, message);
}

int AddLogListener(LogListener listener)
{
    const std::lock_guard guard(lock);
    listeners.emplace_back(++lastListener, std::move(listener));
    return lastListener;
}

void RemoveLogListener(int number)
{
    const std::lock_guard guard(lock);
    std::erase_if(listeners, [number](const auto& entry) { return entry.first == number; });
}

void SetLogQuiet(bool quiet) { isQuiet = quiet; }
