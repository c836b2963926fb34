/*
 * Measures canvas, objects and words, with fallbacks for what is missing, and makes sprites from
 * opaque copies of pixels.
 */
#include "scene/UIUtil.Measures.h"

#include "engine/sprites/Glyphs.h"

Vector2 UIUtil::GetCanvasSize() { return mCanvas ? mCanvas->Size() : Vector2{1280, 720}; }

Vector2 UIUtil::MakePosition(ObjectOf go, Vector2 anchoredPosition)
{
    return go && go->IsRect() ? go->GetRect().anchoredPosition : anchoredPosition;
}

Vector2 UIUtil::GetSize(ObjectOf go) { return go && go->IsRect() ? go->Size() : Vector2{}; }

float UIUtil::GetSizeOfWord(const Text& text, std::string_view word)
{
    float width = 0;
    // NextCodePoint moves `position` on, so the loop has no step of its own. Advances are per unit
    // of font size: two letters of 0.5 at size 20 measure 20.
    for (size_t position = 0; position < word.size();) width += Glyphs::Advance(NextCodePoint(word, position), text.bold);
    return width * text.fontSize;
}

Sprite TextureExtentions::ToTexture2D(Pixels texture)
{
    for (uint32_t& pixel : texture.data) pixel |= 0xff000000;
    return Sprites::Make("picture from outside", std::move(texture));
}
