/*
 * Passes requests to SDL when there is a real window and otherwise keeps them in memory, where
 * they can be read back. The safe area, the clipboard text and the opened addresses are shared
 * state that Close resets.
 */
#include "engine/system/Platform.h"

#include "engine/Screen.h"
#include "engine/drawing/Window.h"

#include "base/Log.h"
#include "base/Text.h"

#include <SDL2/SDL.h>

#include <cstring>

namespace
{
Rect safeArea;
std::string clipboard; // where there is no system that has one
std::vector<std::string> openedAddresses;

bool IsOnDesktop()
{
    // Null while SDL's video is not running, which counts as no desktop.
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::strcmp(driver, "offscreen") != 0 && std::strcmp(driver, "dummy") != 0;
}
}

float Platform::DotsPerInch() { return Window::DotsPerInch(); }

// An area without width means that none was set, so the whole screen counts.
Rect Platform::SafeArea() { return safeArea.width > 0 ? safeArea : Screen::Area(); }
void Platform::SetSafeArea(const Rect& pixels) { safeArea = pixels; }

std::string Platform::Clipboard()
{
    if (!IsOnDesktop()) return clipboard;
    char* text = SDL_GetClipboardText();
    const std::string copied = text ? text : "";
    // SDL allocated the text, so it is copied first and then freed with SDL's own function.
    SDL_free(text);
    return copied;
}

void Platform::SetClipboard(const std::string& text)
{
    clipboard = text;
    if (IsOnDesktop()) SDL_SetClipboardText(text.c_str());
}

bool Platform::OpenAddress(const std::string& address)
{
    // Lower case, as a scheme may be written in capitals.
    const std::string scheme = ToLower(std::string_view(address).substr(0, address.find(':')));
    if (scheme != "http" && scheme != "https" && scheme != "mailto")
    {
        LogWarning("the address {0} is not opened: it is neither a page nor a letter", address);
        return false;
    }
    // Noted before the system is asked. If that fails, there is only a log line and the answer is
    // still true.
    openedAddresses.push_back(address);
    if (IsOnDesktop() && SDL_OpenURL(address.c_str()) != 0) LogWarning("{0} cannot be opened: {1}", address, SDL_GetError());
    return true;
}

const std::vector<std::string>& Platform::OpenedAddresses() { return openedAddresses; }

void Platform::Close()
{
    safeArea = {};
    clipboard.clear();
    openedAddresses.clear();
}
