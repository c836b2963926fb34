#include "engine/drawing/Window.h"

#include "base/Log.h"
#include "engine/Screen.h"
#include "engine/sprites/Sheets.h"

#include <SDL2/SDL.h>

#include <ctime>
#include <stdexcept>

namespace
{
SDL_Window* window;
SDL_Renderer* renderer;
bool isOffscreen = false;
double presentSeconds = 0;

double ThreadSeconds()
{
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}
}

void Window::Open(const std::string& title, int width, int height, bool withoutDisplay)
{
    isOffscreen = withoutDisplay;
    if (isOffscreen) SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    // Much faster than SDL's own software drawing, also where there is no graphics card. Naming a driver switches SDL's
    // batching off, hence the second hint.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(std::string("There is no display: ") + SDL_GetError());
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
        SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) throw std::runtime_error(std::string("The window cannot be opened: ") + SDL_GetError());
    renderer = SDL_CreateRenderer(window, -1, isOffscreen ? 0 : SDL_RENDERER_PRESENTVSYNC);
    if (!renderer)
    {
        LogWarning("No drawing by OpenGL ({0}); any other way is taken", SDL_GetError());
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "");
        renderer = SDL_CreateRenderer(window, -1, 0);
    }
    if (!renderer) throw std::runtime_error(std::string("There is nothing to draw with: ") + SDL_GetError());
    CheckSize();
}

void Window::Close()
{
    if (!window) return;
    Sheets::Clear();
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    renderer = nullptr;
    window = nullptr;
}

bool Window::IsOpen() { return renderer; }

void Window::Resize(int width, int height)
{
    SDL_SetWindowSize(window, width, height);
    CheckSize();
}

void Window::CheckSize()
{
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer, &width, &height);
    const Vector2 size{float(width), float(height)};
    if (size == Screen::Size()) return;
    Sheets::Clear(); // all that lies on them was made for the old size
    Screen::SetSize(size);
}

float Window::DotsPerInch()
{
    float dots = 0;
    const int display = window ? SDL_GetWindowDisplayIndex(window) : -1;
    return display >= 0 && SDL_GetDisplayDPI(display, &dots, nullptr, nullptr) == 0 && dots > 0 ? dots : 96;
}

void Window::Clear(const Color& color)
{
    const uint32_t pixel = Packed(color);
    SDL_SetRenderDrawColor(renderer, Uint8(pixel >> 16), Uint8(pixel >> 8), Uint8(pixel), 255);
    SDL_RenderClear(renderer);
}

void Window::Present()
{
    SDL_RenderFlush(renderer); // all calls reach the driver; what follows is its own business
    const double begin = ThreadSeconds();
    SDL_RenderPresent(renderer);
    // Without a display nothing waits for the drawing, and frames that are not yet drawn would fill the memory.
    static int undrawn = 0;
    if (isOffscreen && ++undrawn == 8)
    {
        undrawn = 0;
        const SDL_Rect corner{0, 0, 1, 1};
        Uint32 pixel;
        SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
    }
    presentSeconds += ThreadSeconds() - begin;
}

double Window::PresentSeconds() { return presentSeconds; }

Pixels Window::Read()
{
    Pixels made(int(Screen::Size().x), int(Screen::Size().y));
    if (SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, made.data.data(), made.width * 4) != 0)
        LogWarning("The frame cannot be read: {0}", SDL_GetError());
    for (uint32_t& pixel : made.data) pixel |= 0xff000000;
    return made;
}

SDL_Renderer* Window::Renderer() { return renderer; }
SDL_Window* Window::Handle() { return window; }
