// Sizes and places on the canvas, the widths of words, and pictures from outside.
#pragma once

#include "scene/UIUtil.h"

namespace UIUtil
{
inline Ref<SceneObject> mCanvas; // the one that GetCanvasSize measures; the game names none

Vector2 GetCanvasSize();                                     // 1280 x 720 without a canvas
Vector2 MakePosition(ObjectOf go, Vector2 anchoredPosition); // the object's own, when it is a rectangle
inline Vector2 CanvasPosition(ObjectOf go, Vector2 position) { return MakePosition(go, position); }
Vector2 GetSize(ObjectOf go);                                 // zero for what is no rectangle
float GetSizeOfWord(const Text& text, std::string_view word); // its width in the letters of that label
}

namespace TextureExtentions
{
Sprite ToTexture2D(Pixels texture); // without transparency: what is clear becomes black
}
