/*
 * Writes each message to the console and then to the listeners, under one lock; being quiet
 * silences only the console.
 */
#include "base/Log.h"

#include "base/DateTime.h"

#include <algorithm>
#include <cstdio>
#include <mutex>
#include <utility>
#include <vector>

namespace
{
// Recursive, because a listener that logs or takes itself off comes back here on the same thread.
std::recursive_mutex lock; // the local server logs from its answering threads
bool isQuiet = false;
int lastListener = 0;
std::vector<std::pair<int, LogListener>> listeners;
}

std::string LogLine(LogKind kind, const std::string& message)
{
    static const char* const prefix[] = {"", "--- [Brindlemoor LOG Warning] ", "--- [Brindlemoor LOG Error] "};
    return Format("{0}[{1}] {2}", prefix[int(kind)], Clock::LocalNow().Text("HH:mm:ss.fff"), message);
}

void WriteLog(LogKind kind, const std::string& message)
{
    const std::lock_guard guard(lock);
    if (!isQuiet)
    {
        std::fprintf(kind == LogKind::Info ? stdout : stderr, "%s\n", LogLine(kind, message).c_str());
        std::fflush(stdout);
    }
    // Walks a copy, since a listener may add or remove entries meanwhile; one removed during the
    // walk still gets this message.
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
