#include "engine/sprites/Shelves.h"

#include <algorithm>

namespace
{
// Pictures from this height on begin at the other end of the sheet: between small ones that stay for long there would soon be no
// room for them.
constexpr int LargeFrom = 300;

// Of the rooms that suit, the one that wastes the fewest rows. Null when none suits.
Shelves::Room* Lowest(std::vector<Shelves::Room>& rooms, const auto& suits)
{
    Shelves::Room* best = nullptr;
    for (Shelves::Room& room : rooms)
        if (suits(room) && (!best || room.height < best->height)) best = &room;
    return best;
}
}

Shelves::Shelves(int width, int height, std::vector<Room> taken)
{
    std::ranges::sort(taken, {}, [](const Room& room) { return std::pair(room.y, room.x); });
    int y = 0;
    for (auto room = taken.begin(); room != taken.end();)
    {
        const Room first = *room;
        if (first.y > y) empty_.push_back({0, y, width, first.y - y});
        int x = 0;
        for (; room != taken.end() && room->y == first.y; ++room)
        {
            if (room->x > x) gaps_.push_back({x, first.y, room->x - x, first.height});
            x = room->x + room->width;
        }
        gaps_.push_back({x, first.y, width - x, first.height});
        y = first.y + first.height;
    }
    empty_.push_back({0, y, width, height - y});
}

std::optional<Shelves::Room> Shelves::Take(int width, int height)
{
    Room* gap = Lowest(gaps_,
        [&](const Room& room) { return room.width >= width && room.height >= height && room.height <= height + height / 4 + 8; });
    if (!gap)
    {
        Room* rows = Lowest(empty_, [&](const Room& room) { return room.width >= width && room.height >= height; });
        if (!rows) return {};
        gap = &gaps_.emplace_back(*rows);
        gap->height = std::min((height + 7) / 8 * 8, rows->height);
        rows->height -= gap->height;
        if (height >= LargeFrom) gap->y += rows->height;
        else rows->y += gap->height;
    }
    const Room room{gap->x, gap->y, width, gap->height};
    gap->x += width;
    gap->width -= width;
    return room;
}
