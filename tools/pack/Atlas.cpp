/*
 * Writes the pictures of an atlas as PNG files and then a table with a row of name, width and
 * height for each.
 */
#include "tools/pack/Atlas.h"

#include <stdexcept>

void AtlasMaker::Write(const Folders& folders, const std::string& name) const
{
    const auto folder = folders.packed / "Atlas" / name;
    std::error_code failure;
    // Clears out sprites of an earlier run; with the error code, a failed removal does not throw.
    std::filesystem::remove_all(folder, failure);
    std::filesystem::create_directories(folder);
    std::string sizes;
    for (const auto& [sprite, picture] : pictures_)
    {
        const std::string file = (folder / (sprite + ".png")).string();
        if (!WritePicture(picture, file)) throw std::runtime_error(file + " cannot be written");
        sizes += sprite + "\t" + std::to_string(picture.width) + "\t" + std::to_string(picture.height) + "\n";
    }
    WriteFile(folders.packed / "Atlas" / (name + ".tsv"), sizes);
}
