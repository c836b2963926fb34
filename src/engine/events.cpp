/*
 * Empties SDL's queue and passes on a wish to quit, and a pause when the window is minimised or
 * restored.
 */
#include "engine/events.h"

#include "engine/drawing/window.h"
#include "engine/engine.h"

#include <SDL2/SDL.h>

namespace
{
bool isMinimised = false;

void SetMinimised(bool minimised)
{
    // Only a real change reaches the components.
    if (minimised == isMinimised) return;
    isMinimised = minimised;
    Engine::Pause(minimised);
}
}

bool Events::IsMinimised() { return isMinimised; }
// Given no event to fill, SDL leaves it in the queue, where Handle then finds it.
void Events::Wait() { SDL_WaitEventTimeout(nullptr, 100); }

void Events::Handle()
{
    if (!Window::IsOpen()) return;
    for (SDL_Event event; SDL_PollEvent(&event);)
    {
        if (event.type == SDL_QUIT) Engine::Quit();
        if (event.type != SDL_WINDOWEVENT) continue;
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) SetMinimised(true);
        if (event.window.event == SDL_WINDOWEVENT_RESTORED) SetMinimised(false);
    }
    Window::CheckSize();
}
