/*
 * Lays the collected pictures out on one sheet, in rows from the top down. A first pass settles
 * each corner and writes the table of places, and only then is the size of the sheet known, so
 * drawing is a second pass in the same order.
 */
#include "tools/pack/atlas.h"

#include <algorithm>

void AtlasMaker::Write(const Folders& folders, const std::string& name) const
{
    constexpr int Width = 2048, Gap = 2;
    std::vector<const std::pair<const std::string, Pixels>*> highest; // first
    for (const auto& picture : pictures_) highest.push_back(&picture);
    // The sort is stable, so pictures of equal height stay in the name order of the map and the
    // same pictures give the same sheet.
    std::stable_sort(highest.begin(), highest.end(), [](auto* a, auto* b) { return a->second.height > b->second.height; });

    std::string places;
    std::vector<std::pair<int, int>> corners;
    int x = 0, y = 0, row = 0, width = 0;
    for (const auto* picture : highest)
    {
        const Pixels& pixels = picture->second;
        // After two pictures 1000 wide x is 2004, so one 100 wide starts a new row. At x = 0 even
        // a picture wider than the sheet is placed, and the sheet grows with it.
        if (x > 0 && x + pixels.width > Width)
        {
            x = 0;
            y += row + Gap;
            row = 0;
        }
        corners.emplace_back(x, y);
        for (const std::string& cell : {picture->first, std::to_string(x), std::to_string(y), std::to_string(pixels.width)}) places += cell + "\t";
        places += std::to_string(pixels.height) + "\n";
        x += pixels.width + Gap;
        width = std::max(width, x - Gap);
        row = std::max(row, pixels.height);
    }

    // Without pictures the sheet is still one pixel by one.
    Pixels sheet(std::max(width, 1), std::max(y + row, 1));
    for (size_t i = 0; i < highest.size(); i++) sheet.Draw(highest[i]->second, corners[i].first, corners[i].second);
    const auto file = folders.packed / "Atlas" / (name + ".png");
    std::filesystem::create_directories(file.parent_path());
    WritePicture(sheet, file.string());
    WriteFile(folders.packed / "Atlas" / (name + ".tsv"), places);
}
