// Emoji as pictures of the game: the atlas "emoji" has them all, in colour, with an ink outline and a short shadow.
#pragma once

#include "engine/sprites/Pixels.h"

#include <string_view>

constexpr float EmojiOutline = 4;
constexpr int EmojiSide = 128, EmojiShadow = 5;

Pixels PaintEmoji(std::string_view emoji); // nothing when it is none
