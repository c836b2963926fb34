/*
 * Empties SDL's event queue once per frame and passes the events on: mouse and wheel to Touches,
 * keys and text to Keyboard, closing and minimising to Engine. Without an open window nothing is
 * handled.
 */
#include "engine/Events.h"

#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/drawing/Window.h"

#include <SDL2/SDL.h>

namespace
{
void SetMinimised(bool isMinimised)
{
    // Only a real change gets through, so OnPaused isn't called twice for the same state.
    if (isMinimised == Engine::IsPaused()) return;
    // Touches end before the pause, as their release may not be reported to a minimised window.
    if (isMinimised) Touches::CancelAll();
    Engine::Pause(isMinimised);
}

// SDL gives the mouse in the pixels of what is drawn, but from the upper left corner.
Vector2 MousePixel(int x, int y) { return {float(x), Screen::Size().y - float(y)}; }

std::string KeyName(const SDL_Keysym& key) { return key.sym == SDLK_AC_BACK ? "Escape" : SDL_GetKeyName(key.sym); }

// SDL also reports the first finger as the mouse; the game wants no second one.
void HandleInput(const SDL_Event& event)
{
    switch (event.type)
    {
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) Touches::Press(MousePixel(event.button.x, event.button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Touches::Release();
        break;
    case SDL_MOUSEMOTION: Touches::Move(MousePixel(event.motion.x, event.motion.y)); break;
    case SDL_MOUSEWHEEL: Touches::TurnWheel(event.wheel.preciseY); break;
    case SDL_KEYDOWN:
        // A held key counts once, except backspace, which goes on deleting.
        if (!event.key.repeat || event.key.keysym.sym == SDLK_BACKSPACE) Keyboard::Press(KeyName(event.key.keysym));
        break;
    case SDL_KEYUP: Keyboard::Release(KeyName(event.key.keysym)); break;
    case SDL_TEXTINPUT:
        // The finished text replaces the one being composed, which is therefore cleared first.
        Keyboard::Compose("");
        Keyboard::Type(event.text.text);
        break;
    case SDL_TEXTEDITING: Keyboard::Compose(event.edit.text); break;
    default: break;
    }
}
}

// With no place to store it, the event stays in the queue for Handle. The wait ends after 100
// milliseconds at the latest.
void Events::Wait() { SDL_WaitEventTimeout(nullptr, 100); }

void Events::Handle()
{
    if (!Window::IsOpen()) return;
    for (SDL_Event event; SDL_PollEvent(&event);)
    {
        if (event.type == SDL_QUIT) Engine::Quit();
        HandleInput(event);
        if (event.type != SDL_WINDOWEVENT) continue;
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) SetMinimised(true);
        if (event.window.event == SDL_WINDOWEVENT_RESTORED) SetMinimised(false);
    }
    Window::CheckSize();
}
