// A figure as a picture, for cards and lists.
#pragma once

#include "engine/animation/SkeletonData.h"
#include "tools/pack/FigureArt.h"

struct Portrait
{
    struct View
    {
        Pixels pixels;
        float outline = 0; // its width in that view
    };
    View whole;
    View bust; // head and shoulders
};
Portrait Portray(const SkeletonData& figure, const FigureArt& art); // as it stands in its animation "portrait"

// In the middle of a square, on at most that share of its height, with the same outline as all others of that size.
Pixels Fitted(const Portrait::View& view, int side, float share);
Pixels Shining(const Pixels& portrait, const Pixels& sparkles); // with a golden rim and sparkles
