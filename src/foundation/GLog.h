// The game's log, and the list of its last lines that a developer's screen can show.
#pragma once

#include "base/Log.h"

#include <deque>
#include <string>
#include <string_view>

namespace GLog
{
constexpr const char* KindNames[] = {"Log", "Warning", "Error"}; // by LogKind

inline void Log(std::string_view msg) { WriteLog(LogKind::Info, std::string(msg)); }
inline void LogWarning(std::string_view msg) { WriteLog(LogKind::Warning, std::string(msg)); }
inline void LogError(std::string_view msg) { WriteLog(LogKind::Error, std::string(msg)); }
template<class... Args> void LogFormat(std::string_view fmt, const Args&... args) { Log(Format(fmt, args...)); }
template<class... Args> void LogWarningFormat(std::string_view fmt, const Args&... args) { LogWarning(Format(fmt, args...)); }
template<class... Args> void LogErrorFormat(std::string_view fmt, const Args&... args) { LogError(Format(fmt, args...)); }

// What only a developer in search of something wants to see. Nothing is written.
template<class... Args> void TestLog(const Args&...) {}
template<class... Args> void TestLogFormat(const Args&...) {}
template<class... Args> void MustLog(const Args&...) {}
template<class... Args> void MustLogFormat(const Args&...) {}

// ---- the list, with colour marks: the last 200 lines and the new one ----

void InitGuiLog(bool GuiIsLog); // empties it, and lists every message from now on or none
void SetLog(bool GuiIsLog);     // the same, and the list stays
void ClearLog();
void GUILog(std::string_view logString); // a line of its own, also when nothing else is listed
template<class... Args> void GUILogFormat(std::string_view fmt, const Args&... args) { GUILog(Format(fmt, args...)); }

const std::deque<std::string>& myLogQueue();
std::string myLog(); // all lines in one text
}
