// What is wrong with the authored content, said where its author can see it: "content/tables/hero_table.tsv:12: health: ...".
#pragma once

#include <string>
#include <vector>

struct Place
{
    std::string file;
    int line = 0;
    std::string column; // may be empty
};

class Complaints
{
public:
    template<class... Args> void Add(const Place& place, std::string_view format, const Args&... args);

    int Count() const { return int(lines_.size()); }
    const std::vector<std::string>& Lines() const { return lines_; }

private:
    std::vector<std::string> lines_;
};

#include "base/text.h"

template<class... Args> void Complaints::Add(const Place& place, std::string_view format, const Args&... args)
{
    lines_.push_back(place.file + ":" + std::to_string(place.line) + ": " + (place.column.empty() ? "" : place.column + ": ") + Format(format, args...));
}
