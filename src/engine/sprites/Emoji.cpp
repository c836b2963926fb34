/*
 * Fits a picture into a square tile with its proportions kept, gives it an ink outline and lays a
 * faint shadow below it.
 */
#include "engine/sprites/Emoji.h"

#include "engine/drawing/Looks.h"

#include <algorithm>

Pixels PaintEmoji(const Pixels& own)
{
    if (own.IsEmpty()) return {};
    // The outline's margin counts on both sides, so that outline and shadow still fit the square.
    const int room = EmojiSide - EmojiShadow - 2 * Pixels::OutlineMargin(EmojiOutline);
    const float scale = float(room) / float(std::max(own.width, own.height));
    const Pixels drawn = own.Scaled(int(std::lround(float(own.width) * scale)), int(std::lround(float(own.height) * scale)))
                             .Outlined(EmojiOutline, Looks::Ink());
    Pixels made(EmojiSide, EmojiSide);
    const int x = (EmojiSide - drawn.width) / 2, y = (EmojiSide - EmojiShadow - drawn.height) / 2;
    made.Draw(drawn.Silhouette(Looks::Ink()), x, y + EmojiShadow, 0.35f);
    made.Draw(drawn, x, y);
    return made;
}
