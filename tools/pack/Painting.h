// Puts a picture together from the words of its recipe: layers from back to front with " + " between them. Each is what it
// shows and then how:
//
//     🪙                       an emoji, with the game's ink outline
//     land/meadow.svg          a drawing of content/pictures/
//     drawn/castle             one in the figures' hand (Drawings.h); without a size, a unit is a pixel around the middle
//     shapes/card-epic 150x214 a shape of looks.xml
//     SpecialHeroIcon/leo      a figure, as its card shows it
//     "SALE"                   letters
//
//     80         so wide; 150x214: stretched to that size
//     at 10 -20  so far right and up of the middle
//     stand 10 20  instead: its foot so far right of the middle and above the lower edge, on a shadow (drawings have theirs)
//     turn 30    counter-clockwise
//     outline 9  so thick an outline around a drawing; half of it around each piece
//     mirror, grey, plain (no outline), share 50% (of its opacity), tint moss (its shape in one colour)
//     haze #c9a0d8 30%   so much of the air between it and the eye; a drawing in haze has thin lines
#pragma once

#include "engine/sprites/Pixels.h"

#include <filesystem>
#include <string>
#include <string_view>

class Drawings;

class Painting
{
public:
    Painting(std::filesystem::path folder, std::filesystem::path atlases, const Drawings& drawings)
        : folder_(std::move(folder)),
          atlases_(std::move(atlases)),
          drawings_(drawings)
    {
    }

    static bool ShowsFigures(std::string_view recipes) { return recipes.find("HeroIcon/") != recipes.npos; }

    // What cannot be painted is left out and named in `wrong`.
    Pixels Paint(std::string_view recipe, int width, int height, std::string& wrong) const;

private:
    std::filesystem::path folder_, atlases_;
    const Drawings& drawings_;
};

// The shape with an outline of ink around it; larger than it was by Pixels::OutlineMargin on each side.
Pixels Inked(const Pixels& shape, float outline);
