// The program's log. The console shows each message with its time; listeners (the on-screen list, tests) get it without.
// A good line says what was wanted, what came instead and what happens now.
#pragma once

#include "base/Text.h"

#include <functional>
#include <string>
#include <string_view>

enum class LogKind
{
    Info,
    Warning,
    Error
};

void WriteLog(LogKind kind, const std::string& message);
std::string LogLine(LogKind kind, const std::string& message); // as the console shows it now

template<class... Args> void LogInfo(std::string_view format, const Args&... args)
{
    WriteLog(LogKind::Info, Format(format, args...));
}
template<class... Args> void LogWarning(std::string_view format, const Args&... args)
{
    WriteLog(LogKind::Warning, Format(format, args...));
}
template<class... Args> void LogError(std::string_view format, const Args&... args)
{
    WriteLog(LogKind::Error, Format(format, args...));
}

// Every message also goes to the listeners, in the order in which they came. The number takes a listener off again.
using LogListener = std::function<void(LogKind, const std::string&)>;
int AddLogListener(LogListener listener);
void RemoveLogListener(int number);

// Turns the console output off, for tests that provoke messages on purpose.
void SetLogQuiet(bool quiet);
