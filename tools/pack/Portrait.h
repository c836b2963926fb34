// A figure as a picture, for cards and lists.
#pragma once

#include "engine/animation/SkeletonData.h"
#include "tools/pack/FigureArt.h"

// As it stands in its animation "portrait", with a larger head; fills the square as far as it can.
Pixels Portrait(const SkeletonData& figure, const FigureArt& art, int side);

Pixels Shining(const Pixels& portrait); // with a golden rim and sparkles
