// What keeps the game from starting. The player reads why, and then the game ends.
#pragma once

#include <string>

namespace StartFailures
{
// Of the configuration run: "webversion", "webinspect", "decrypt" ... Its texts come from the tables shipped with the app.
void ShowConfiguration(const std::string& error);

bool ShowIfOffline(); // true when the device has no network
void ShowBrokenTable(const std::string& table);
}
