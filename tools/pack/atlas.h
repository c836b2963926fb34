// An atlas as it is packed: one sheet of pictures, "Atlas/NAME.png", and their places on it, "Atlas/NAME.tsv". The game also
// takes the sprites of "Atlas/NAME_MORE" for its own: several steps can add to one atlas.
#pragma once

#include "engine/drawing/pixels.h"
#include "tools/pack/steps.h"

#include <map>

class AtlasMaker
{
public:
    void Add(const std::string& name, Pixels picture) { pictures_[name] = std::move(picture); }
    void Write(const Folders& folders, const std::string& name) const;

private:
    std::map<std::string, Pixels> pictures_;
};
