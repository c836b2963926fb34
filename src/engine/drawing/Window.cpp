#include "engine/drawing/Window.h"

#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/sprites/Sheets.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <csignal>
#include <ctime>
#include <malloc.h>
#include <stdexcept>

namespace
{
SDL_Window* window;
SDL_Renderer* renderer;
bool isOffscreen = false, isWindowCovered = false;
double presentSeconds = 0;

constexpr float Narrowest = 9 / 21.0f, Widest = 3 / 4.0f;
constexpr uint64_t RestMilliseconds = 200; // while somebody drags the edge, the picture is only stretched
Vector2 inside;                            // all pixels of the window, with the bars
uint64_t resizedAt = 0;

Vector2 ReadInside()
{
    int width = 1, height = 1;
    SDL_GetRendererOutputSize(renderer, &width, &height);
    return {float(std::max(width, 1)), float(std::max(height, 1))};
}

void TakeSize()
{
    inside = ReadInside();
    const Vector2 size{std::min(inside.x, std::ceil(inside.y * Widest)), std::min(inside.y, std::ceil(inside.x / Narrowest))};
    SDL_RenderSetLogicalSize(renderer, int(size.x), int(size.y));
    resizedAt = 0;
    if (size == Screen::Size()) return;
    Sheets::Clear(); // all that lies on them was made for the old size
    Screen::SetSize(size);
}

void FitToDisplay(int& width, int& height)
{
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.h <= 0) return;
    const float scale = std::min(0.88f * float(room.h) / float(height), float(room.w) / float(width)); // the title bar needs some
    width = int(float(width) * scale);
    height = int(float(height) * scale);
}

// SDL makes a wish to quit of Ctrl-C and of SIGTERM, but not of a terminal that is closed.
void QuitOnHangUp()
{
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN); // unless under nohup
}

// When the display ends first, Xlib ends the process, but tells whoever asked for it.
void LeaveWithTheDisplay()
{
    using Handler = int (*)(void* display);
    void* library = SDL_LoadObject("libX11.so.6");
    void* set = library ? SDL_LoadFunction(library, "XSetIOErrorHandler") : nullptr;
    if (set) reinterpret_cast<Handler (*)(Handler)>(set)([](void*) -> int { Engine::LeaveAtOnce(); });
}

// Left to itself the heap keeps the buffers of a large picture for good, but gives back what the driver takes anew in each frame.
void SteadyTheHeap()
{
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
}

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
    isWindowCovered = false;
    SteadyTheHeap();
    if (isOffscreen) SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    // Much faster than SDL's own software drawing, also where there is no graphics card. Naming a driver switches SDL's
    // batching off, hence the second hint.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(std::string("There is no display: ") + SDL_GetError());
    if (!isOffscreen)
    {
        FitToDisplay(width, height);
        QuitOnHangUp();
    }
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
    if (!isOffscreen)
    {
        SDL_SetWindowMinimumSize(window, 270, 480); // only now: the renderer makes the window anew
        LeaveWithTheDisplay();
    }
    TakeSize();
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
void Window::SetCovered(bool isCovered) { isWindowCovered = isCovered; }
bool Window::IsSeen() { return IsOpen() && !isWindowCovered; }

void Window::SetIcon(const Pixels& icon)
{
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<uint32_t*>(icon.data.data()), icon.width, icon.height, 32, icon.width * 4, SDL_PIXELFORMAT_ARGB8888);
    if (surface) SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

void Window::Resize(int width, int height)
{
    SDL_SetWindowSize(window, width, height);
    TakeSize();
}

void Window::CheckSize()
{
    const Vector2 now = ReadInside();
    if (now != inside) resizedAt = SDL_GetTicks64() + 1;
    inside = now;
    if (resizedAt != 0 && SDL_GetTicks64() > resizedAt + RestMilliseconds) TakeSize();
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
    const bool hasBars = inside != Screen::Size();
    if (hasBars)
    {
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
    }
    SDL_SetRenderDrawColor(renderer, Uint8(pixel >> 16), Uint8(pixel >> 8), Uint8(pixel), 255);
    if (hasBars) SDL_RenderFillRect(renderer, nullptr);
    else SDL_RenderClear(renderer);
}

void Window::Present()
{
    SDL_RenderFlush(renderer); // all calls reach the driver; what follows is its own business
    const double begin = ThreadSeconds();
    SDL_RenderPresent(renderer);
    // Without a display nothing waits for the drawing, and each frame that is not yet drawn holds some 9 MB.
    if (isOffscreen)
    {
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
    if (resizedAt != 0 ||
        SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, made.data.data(), made.width * 4) != 0)
        LogWarning("The frame cannot be read: {0}", SDL_GetError());
    for (uint32_t& pixel : made.data) pixel |= 0xff000000;
    return made;
}

SDL_Renderer* Window::Renderer() { return renderer; }
SDL_Window* Window::Handle() { return window; }
