#include "engine/sprites/Sheets.h"

#include "base/Log.h"
#include "engine/drawing/Window.h"
#include "engine/sprites/Uploads.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <utility>

namespace
{
constexpr int SheetSize = 2048;
constexpr int FewSheets = 5; // so many are never tidied away

struct Shelf // a row of pictures of about one height
{
    int top, height, used = 0;
};

struct Sheet
{
    SDL_Texture* texture;
    int size;
    std::vector<Shelf> shelves;
    int used = 0; // height of all shelves
};

std::vector<Sheet> sheets;
std::vector<SDL_Texture*> spares; // of SheetSize
Region white;

SDL_Texture* MakeTexture(int size)
{
    SDL_Texture* texture = SDL_CreateTexture(Window::Renderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, size, size);
    if (!texture) LogError("No room for another sheet of {0} x {0} pixels: {1}", size, SDL_GetError());
    // Colours are premultiplied.
    const SDL_BlendMode over = SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
        SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    if (texture && SDL_SetTextureBlendMode(texture, over) != 0) SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    constexpr uint32_t nothing = 0;
    constexpr SDL_Rect corner{0, 0, 1, 1};
    if (texture) SDL_UpdateTexture(texture, &corner, &nothing, sizeof nothing); // a driver may put its work off until then
    return texture;
}

// Without a graphics card a new texture takes longer than a frame may. So the first sheet brings all that play will need.
void AddSheet(int size)
{
    while (sheets.empty() && spares.size() < FewSheets) spares.push_back(MakeTexture(SheetSize));
    const bool isSpare = size == SheetSize && !spares.empty();
    sheets.push_back({isSpare ? spares.back() : MakeTexture(size), size, {}, 0});
    if (isSpare) spares.pop_back();
}

void EmptySheets()
{
    Uploads::Forget();
    for (const Sheet& sheet : std::exchange(sheets, {}))
        if (sheet.size == SheetSize && spares.size() < FewSheets) spares.push_back(sheet.texture);
        else if (sheet.texture) SDL_DestroyTexture(sheet.texture);
    white = {};
    Sheets::age++;
}

// The lowest shelf that fits without wasting much, else a new one.
Shelf* FindShelf(Sheet& sheet, int width, int height)
{
    Shelf* best = nullptr;
    for (Shelf& shelf : sheet.shelves)
        if (shelf.height >= height && shelf.used + width <= sheet.size && shelf.height <= height + height / 4 + 4 &&
            (!best || shelf.height < best->height))
            best = &shelf;
    if (best) return best;
    const int room = std::min((height + 7) / 8 * 8, sheet.size - sheet.used);
    if (room < height) return nullptr;
    sheet.shelves.push_back({sheet.used, room});
    sheet.used += room;
    return &sheet.shelves.back();
}
}

Region Sheets::Place(const Pixels& pixels)
{
    if (pixels.IsEmpty()) return {};
    // A border of one pixel keeps neighbours out of each other's edges. Solid edges go on in it, so that tiles join.
    const int width = pixels.width + 2, height = pixels.height + 2;
    Pixels framed = pixels.Part(-1, -1, width, height);
    const auto extend = [&](int x, int y, int fromX, int fromY) {
        const uint32_t pixel = framed.At(fromX, fromY);
        if (pixel >> 24 == 255) framed.At(x, y) = pixel;
    };
    for (int y = 1; y + 1 < height; y++)
    {
        extend(0, y, 1, y);
        extend(width - 1, y, width - 2, y);
    }
    for (int x = 0; x < width; x++)
    {
        extend(x, 0, x, 1);
        extend(x, height - 1, x, height - 2);
    }

    Sheet* sheet = nullptr;
    Shelf* shelf = nullptr;
    for (Sheet& each : sheets)
        if ((shelf = FindShelf(each, width, height)))
        {
            sheet = &each;
            break;
        }
    if (!shelf)
    {
        AddSheet(std::max({SheetSize, width, height}));
        sheet = &sheets.back();
        shelf = FindShelf(*sheet, width, height);
    }
    if (!sheet->texture) return {};

    const SDL_Rect place{shelf->used, shelf->top, width, height};
    Uploads::Add(sheet->texture, place.x, place.y, std::move(framed));
    shelf->used += width;
    const auto size = float(sheet->size);
    return {sheet->texture, float(place.x + 1) / size, float(place.y + 1) / size, float(place.x + width - 1) / size,
        float(place.y + height - 1) / size, float(pixels.width), float(pixels.height)};
}

Region Sheets::White()
{
    if (white.sheet) return white;
    Pixels spot(4, 4);
    std::fill(spot.data.begin(), spot.data.end(), 0xffffffff);
    white = Place(spot);
    const float x = (white.left + white.right) / 2, y = (white.top + white.bottom) / 2;
    white.left = white.right = x;
    white.top = white.bottom = y;
    return white;
}

void Sheets::Clear()
{
    EmptySheets();
    for (SDL_Texture* texture : std::exchange(spares, {}))
        if (texture) SDL_DestroyTexture(texture);
}

void Sheets::Tidy()
{
    static int needed = 0;
    static uint32_t clearedAt = 0;
    if (clearedAt == age) needed = Count(); // the frame after a clearing has shown it
    clearedAt = 0;
    if (Count() <= std::max(FewSheets, 2 * needed)) return;
    EmptySheets();
    clearedAt = age;
}

int Sheets::Count() { return int(sheets.size()); }
