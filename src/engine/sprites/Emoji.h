// Emoji as pictures of the game: the atlas "emoji" has them all, in colour, with an ink outline and a short shadow.
#pragma once

#include "engine/sprites/Pixels.h"

constexpr float EmojiOutline = 8;
constexpr int EmojiSide = 256, EmojiShadow = 10;

Pixels PaintEmoji(const Pixels& own); // `own`: as the font or an artist made it
