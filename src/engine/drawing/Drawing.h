// Draws a frame: the world through its cameras, then the canvases over it.
#pragma once

#include "engine/Geometry.h"
#include "engine/objects/Ref.h"

#include <span>
#include <string>

class Painter;
class SceneObject;

class Drawing
{
public:
    static void Frame();                       // draws the scene as it is now; Window::Present shows it
    static bool Save(const std::string& file); // the scene as it is now, as PNG
    static int Calls();                        // of the renderer in the last frame

    // A canvas that hides everything behind it, which then isn't drawn; none: everything is.
    static void SetCover(SceneObject* canvas);

    static Painter& GetPainter();
    static Matrix Downwards(const Matrix& place); // from the screen's pixels to the window's, which count from the upper edge

private:
    static void Collect(SceneObject* object, float alpha);
    static void CollectAll(std::span<SceneObject* const> objects, float alpha);
    static void DrawBelow(SceneObject* object, float alpha, float sinking);
};
