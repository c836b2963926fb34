// What the system does for the game beside drawing, sound and input. Tests and tools read back what was asked for and set
// what a phone would say. The device itself (id, version, language) stands in base/Device.h.
#pragma once

#include "engine/Geometry.h"

#include <string>
#include <vector>

namespace Platform
{
float DotsPerInch();
Rect SafeArea();                      // the part of the screen that no notch covers, in pixels
void SetSafeArea(const Rect& pixels); // without size: all of it

std::string Clipboard();
void SetClipboard(const std::string& text);

// A page for the browser or a letter for the mail program; false for all but http, https and mailto. Without a real window
// it is only noted.
bool OpenAddress(const std::string& address);
const std::vector<std::string>& OpenedAddresses(); // since the engine was opened

void Close();
}
