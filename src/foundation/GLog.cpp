/*
 * Keeps recent messages as coloured lines in a queue of limited length. While SetLog has a
 * listener registered, HandleLog receives the messages and passes them to List; GUILog adds its
 * lines there directly.
 */
#include "foundation/GLog.h"

namespace GLog
{
namespace
{
constexpr size_t mMaxQueue = 200;
std::deque<std::string> lines;
int listener = 0; // 0: none

void List(std::string line)
{
    while (lines.size() > mMaxQueue) lines.pop_front();
    lines.push_back(std::move(line));
}

void HandleLog(LogKind kind, const std::string& message)
{
    List(Format("<color=black>[{0}] : {1}</color>\n", KindNames[int(kind)], LogLine(kind, message)));
}
}

void InitGuiLog(bool GuiIsLog)
{
    ClearLog();
    SetLog(GuiIsLog);
}

void SetLog(bool GuiIsLog)
{
    // Asking for the present state changes nothing, so a second listener can never list each
    // message twice.
    if (GuiIsLog == (listener != 0)) return;
    if (listener) RemoveLogListener(listener);
    listener = GuiIsLog ? AddLogListener(HandleLog) : 0;
}

void ClearLog() { lines.clear(); }
void GUILog(std::string_view logString) { List(Format("<color=blue>{0}</color>\n", logString)); }
const std::deque<std::string>& myLogQueue() { return lines; }

std::string myLog()
{
    std::string all;
    for (const std::string& line : lines) all += line;
    return all;
}
}
