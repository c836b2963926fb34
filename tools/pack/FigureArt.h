// The pictures that figures are put together from: drawings (content/drawings/), and emoji for what they
// throw. Each is painted for the size at which it is worn, so that all outlines are equally wide on the field.
#pragma once

#include "tools/pack/Drawings.h"

#include <map>
#include <string>
#include <string_view>

constexpr float FigureOutline = 4.4f; // pixels on the field

struct FigurePicture
{
    std::string sprite; // its name in the atlas "Figures"
    Pixels pixels;
    Vector2 joint;         // the point that sits on its bone, from the upper left corner
    float size = 1;        // scale by which the picture fits the skeleton
    bool isTinted = false; // a drawing, which takes the colours of its wearer; an emoji keeps its own
};

struct Prop // how one fights with a thing, from content/props.tsv
{
    std::string attack, shot, hit;
    bool isUpright = false; // it does not lean forward in the hand
};

struct Wearer
{
    Palette colors;
    float size = 1; // of the picture on the field
};

class FigureArt
{
public:
    explicit FigureArt(const Folders& folders);

    const FigurePicture& Get(const std::string& name, const Wearer& wearer = {}); // a drawing or an emoji; kept until the end
    const Prop& FindProp(const std::string& name) const;

    const std::map<std::string, FigurePicture>& All() const { return pictures_; } // all pictures that were asked for

    const Drawings drawings;

private:
    const FigurePicture& Paint(const std::string& name, const Drawings::Drawing& drawing, const Wearer& wearer);

    Complaints& complaints_;
    std::map<std::string, FigurePicture> pictures_;
    std::map<std::string, Prop> props_;
};
