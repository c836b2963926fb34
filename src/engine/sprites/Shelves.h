// The free room of one sheet. Pictures of about one height stand side by side on a shelf, and shelves are cut from the rows that
// are still empty.
#pragma once

#include <optional>
#include <vector>

class Shelves
{
public:
    struct Room // pixels, from the upper left corner; as high as its shelf
    {
        int x, y, width, height;
    };

    Shelves(int width, int height, std::vector<Room> taken = {}); // rooms that Take has given
    std::optional<Room> Take(int width, int height);

private:
    std::vector<Room> gaps_;  // on shelves
    std::vector<Room> empty_; // between shelves, of the whole width
};
