#include "engine/sprites/Sheets.h"

#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/drawing/Window.h"
#include "engine/sprites/Shelves.h"

#include <SDL2/SDL.h>

#include <algorithm>

namespace
{
constexpr int SheetWidth = 2912; // for two of the widest tiles of a land, on the largest phone

// Time is counted here in ages. One is over when a 32nd of the tall sheet has been filled or, with less, after some seconds. So
// nothing grows old while nothing new is drawn.
constexpr int AgesOfASheet = 32;
constexpr double SecondsOfAnAge = 10;
constexpr uint32_t AgesUnseen[] = {24, 16, 8, 4, 2}; // pictures unseen for so many ages make room; after 1, it may still be shown

struct Sheet
{
    SDL_Texture* texture;
    int width, height;
    Shelves shelves;
};

struct Tenant // what lies on a sheet
{
    uint32_t number, age;
    SDL_Texture* sheet;
    Shelves::Room room;
};

std::vector<Sheet> sheets;   // the tall one, and others while more is shown than that holds
std::vector<Tenant> tenants; // by number
uint32_t lastNumber = 0;
int pixelsOfThisAge = 0;
double ageBegan = 0;
Region white;

// False when the driver has no room for it.
bool AddSheet(int width, int height)
{
    SDL_Texture* texture =
        SDL_CreateTexture(Window::Renderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture) return false;
    // Colours are premultiplied.
    const SDL_BlendMode over = SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
        SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    if (SDL_SetTextureBlendMode(texture, over) != 0) SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    sheets.push_back({texture, width, height, Shelves(width, height)});
    return true;
}

// Made in one piece at the start: without a graphics card a new texture takes longer than a frame may. A card that has no
// room for it, or allows none so tall, gets a lower one.
bool AddTallSheet()
{
    for (int height = Screen::CanvasScale() > 0.7f ? 7168 : 5632; height >= 2048; height /= 2)
        if (AddSheet(SheetWidth, height)) return true;
    return false;
}

void Evict(uint32_t agesUnseen, bool alsoFromTheTallSheet = true)
{
    const auto mustGo = [&](const Tenant& tenant) {
        return Sheets::age - tenant.age >= agesUnseen && (alsoFromTheTallSheet || tenant.sheet != sheets[0].texture);
    };
    if (!std::erase_if(tenants, mustGo)) return;
    for (size_t i = sheets.size(); i-- > 0;)
    {
        Sheet& sheet = sheets[i];
        std::vector<Shelves::Room> taken;
        for (const Tenant& tenant : tenants)
            if (tenant.sheet == sheet.texture) taken.push_back(tenant.room);
        if (i > 0 && taken.empty())
        {
            SDL_DestroyTexture(sheet.texture);
            sheets.erase(sheets.begin() + long(i));
        }
        else sheet.shelves = Shelves(sheet.width, sheet.height, std::move(taken));
    }
}

// True when there was room; the last tenant has it now.
bool MoveIn(Sheet& sheet, int width, int height)
{
    const auto room = sheet.shelves.Take(width, height);
    if (!room) return false;
    tenants.push_back({++lastNumber, Sheets::age, sheet.texture, *room});
    pixelsOfThisAge += width * height;
    return true;
}

// On the tall sheet if possible, so that the others become empty. Null when there is no room anywhere.
const Sheet* MoveInSomewhere(int width, int height)
{
    if (sheets.empty() && !AddTallSheet()) return nullptr;
    for (uint32_t ages : AgesUnseen)
    {
        if (MoveIn(sheets[0], width, height)) return &sheets[0];
        Evict(ages);
    }
    for (Sheet& sheet : sheets)
        if (MoveIn(sheet, width, height)) return &sheet;
    // Half as wide: it rarely gets more than a few pictures.
    if (!AddSheet(std::max(SheetWidth / 2, width), std::max(SheetWidth / 4, height))) return nullptr;
    MoveIn(sheets.back(), width, height);
    return &sheets.back();
}

// With a border of one pixel, which keeps neighbours out of each other's edges. Solid edges go on in it, so that tiles join.
void Write(const Tenant& tenant, const Pixels& pixels)
{
    constexpr int Rows = 32; // at a time: fresh memory for all of a large picture costs more than the copying
    const int width = pixels.width + 2, height = pixels.height + 2;
    for (int top = 0; top < height; top += Rows)
    {
        Pixels strip = pixels.Part(-1, top - 1, width, std::min(Rows, height - top));
        for (int y = 0; y < strip.height; y++)
        {
            const int row = std::clamp(top + y - 1, 0, pixels.height - 1);
            const bool isBorder = row != top + y - 1;
            for (int x = 0; x < width; x += isBorder ? 1 : width - 1)
                if (const uint32_t pixel = pixels.At(std::clamp(x - 1, 0, pixels.width - 1), row); pixel >> 24 == 255)
                    strip.At(x, y) = pixel;
        }
        const SDL_Rect place{tenant.room.x, tenant.room.y + top, width, strip.height};
        SDL_UpdateTexture(tenant.sheet, &place, strip.data.data(), width * 4);
    }
}
}

Region Sheets::Place(const Pixels& pixels)
{
    if (pixels.IsEmpty()) return {};
    const Sheet* sheet = MoveInSomewhere(pixels.width + 2, pixels.height + 2);
    if (!sheet)
    {
        LogError("No room for a picture of {0} x {1} pixels ({2}); it is left out", pixels.width, pixels.height, SDL_GetError());
        return {};
    }

    Write(tenants.back(), pixels);
    const Shelves::Room& room = tenants.back().room;
    const auto across = [&](int x) { return float(room.x + 1 + x) / float(sheet->width); };
    const auto down = [&](int y) { return float(room.y + 1 + y) / float(sheet->height); };
    return {sheet->texture, across(0), down(0), across(pixels.width), down(pixels.height), float(pixels.width),
        float(pixels.height), lastNumber, age};
}

Region Sheets::White()
{
    if (Holds(white)) return white;
    Pixels spot(4, 4);
    std::fill(spot.data.begin(), spot.data.end(), 0xffffffff);
    white = Place(spot);
    const float x = (white.left + white.right) / 2, y = (white.top + white.bottom) / 2;
    white.left = white.right = x;
    white.top = white.bottom = y;
    return white;
}

bool Sheets::Renew(Region& region)
{
    if (!region.sheet) return false;
    const auto tenant = std::ranges::lower_bound(tenants, region.number, {}, &Tenant::number);
    if (tenant != tenants.end() && tenant->number == region.number) tenant->age = region.age = age;
    else region = {};
    return region.sheet != nullptr;
}

void Sheets::BeginFrame()
{
    if (sheets.empty() || pixelsOfThisAge == 0) return;
    const int pixels = sheets[0].width * sheets[0].height / AgesOfASheet;
    if (pixelsOfThisAge < pixels && !Time::HasReallyCome(ageBegan + SecondsOfAnAge)) return;
    ageBegan = Time::RealNow();
    pixelsOfThisAge = 0;
    age++;
    if (sheets.size() > 1) Evict(AgesUnseen[std::size(AgesUnseen) - 1], false); // they cost memory and time
}

void Sheets::Clear()
{
    for (const Sheet& sheet : sheets) SDL_DestroyTexture(sheet.texture);
    sheets.clear();
    tenants.clear();
    age++;
}

int Sheets::Count() { return int(sheets.size()); }
