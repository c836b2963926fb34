// The pictures that figures are put together from: drawn parts (content/skeletons/parts.svg) and emoji, which they have for
// heads or bodies, hold and wear. All get the game's ink outline, so that they belong to each other.
#pragma once

#include "engine/sprites/Pixels.h"
#include "tools/pack/Steps.h"

#include <map>
#include <string>
#include <string_view>

struct FigurePicture
{
    std::string sprite; // its name in the atlas "Figures"
    Pixels pixels;
    Vector2 joint;         // the point that sits on its bone, from the upper left corner
    float turn = 0;        // degrees that set it upright
    float size = 1;        // to its size on the field
    bool isTinted = false; // a white part, not an emoji
};

struct Prop // how an emoji is held or worn, from content/props.tsv
{
    Vector2 joint;
    float turn = 0, size = 0.45f;
    bool isUpright = true;         // it points nowhere, such as a cup
    std::string attack, shot, hit; // how one fights with it
};

class FigureArt
{
public:
    explicit FigureArt(const Folders& folders);

    // The id of a part, or an emoji; after it may stand how much of its height is seen ("🦖 0.5") or what part of it: left,
    // top, right and bottom, 0 to 1; then "turn" and degrees. Busts lose their shoulders. Kept until the end.
    const FigurePicture& Get(const std::string& name);

    // "#rrggbb": the commonest colour of a face's lower half, for hands and paws that belong to it.
    std::string ToneOf(const std::string& name);

    const FigurePicture& GetProp(const std::string& name); // the same, as it is held or worn
    const Prop& FindProp(const std::string& name) const;

    const std::map<std::string, FigurePicture>& All() const { return pictures_; } // that were asked for

private:
    std::map<std::string, FigurePicture> pictures_, parts_;
    std::map<std::string, Prop> props_;
};
