// What the packer made of content/, by resource path and without regard to case. The file's ending may be left out; it
// tells files apart that differ in nothing else ("Atlas/Items.png" and "Atlas/Items.tsv").
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Resources
{
void Open(const std::string& folder);
bool Include(const std::string& archive); // adds the files that the folder lacks; false when the archive can't be read
void Exclude(const std::string& archive); // takes them out again
bool Exists(std::string_view path);
std::optional<std::string> Text(std::string_view path);       // "JsonResources/JSONhero_table"; nothing when absent
std::vector<std::string> TextsBelow(std::string_view folder); // their paths without endings, sorted
std::optional<std::string> File(
    std::string_view path); // where the file lies, for libraries that read it themselves; nothing when it is in an archive
}
