// An atlas as it is packed: a folder "Atlas/NAME" with a picture for each sprite, and their names and sizes in "Atlas/NAME.tsv".
// The game also takes the sprites of "Atlas/NAME_MORE" for its own: several steps can add to one atlas.
#pragma once

#include "engine/sprites/Pixels.h"
#include "tools/pack/Steps.h"

#include <map>

class AtlasMaker
{
public:
    void Add(const std::string& name, Pixels picture) { pictures_[name] = std::move(picture); }
    void Write(const Folders& folders, const std::string& name) const;

private:
    std::map<std::string, Pixels> pictures_;
};
