/*
 * Merges complaints that differ only in their line, so each wrong of a column is written once per
 * file.
 */
#include "tools/content/Complaints.h"

void Complaints::Keep(const Place& place, std::string text)
{
    // The line is left out of the key, so the first row's place is kept; all_.size() is the index
    // a new complaint is about to get.
    const auto [known, isNew] = known_.try_emplace(place.file + "\t" + place.column + "\t" + text, all_.size());
    if (isNew) all_.push_back({place, std::move(text)});
    all_[known->second].rows++;
}

std::vector<std::string> Complaints::Lines() const
{
    std::vector<std::string> lines;
    for (const auto& [place, text, rows] : all_)
    {
        const std::string column = place.column.empty() ? "" : place.column + ": ";
        const std::string more = rows > 1 ? " (and in " + std::to_string(rows - 1) + " more rows)" : "";
        lines.push_back(place.file + ":" + std::to_string(place.line) + ": " + column + text + more);
    }
    return lines;
}
