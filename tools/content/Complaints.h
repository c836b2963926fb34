// What is wrong with the authored content, said where its author can see it: "content/heroes.tsv:12: reach: ...".
#pragma once

#include "base/Text.h"

#include <map>
#include <string>
#include <string_view>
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

    int Count() const { return int(all_.size()); }
    std::vector<std::string> Lines() const; // one for all rows of a file that have the same wrong in the same column

private:
    struct Complaint
    {
        Place place;
        std::string text;
        int rows = 0;
    };
    void Keep(const Place& place, std::string text);

    std::vector<Complaint> all_;
    std::map<std::string, size_t> known_; // by file, column and text
};

template<class... Args> void Complaints::Add(const Place& place, std::string_view format, const Args&... args)
{
    Keep(place, Format(format, args...));
}
