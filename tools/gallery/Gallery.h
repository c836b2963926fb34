// A tool for those who make the game: shows what engine and content offer, page by page, in a window or as pictures.
//
//     gallery                                     lists the pages
//     gallery motions bram                        every animation of a figure
//     gallery effects --save fx.png --after 0.3   the page after so many seconds, without a window
//     gallery dialogs diapay --size 1080 2340 --language zh_TW
//
// A page is a function that builds its scene; it is registered in its source file:
//
//     void ShowPanels(const std::string& which) { ... }
//     const GalleryPage panels("panels", "every panel by name", ShowPanels);
#pragma once

#include "engine/objects/SceneObject.h"

#include <string>
#include <string_view>

struct GalleryPage
{
    GalleryPage(const char* name, const char* what, void (*show)(const std::string& argument));

    const char* name;
    const char* what;
    void (*show)(const std::string& argument);
};

SceneObject* GalleryCanvas(); // where pages put what belongs to the interface
SceneObject* NewNode(const std::string& name, Vector2 place, Vector2 size = {}, Vector2 pivot = {0.5f, 0.5f});
SceneObject* Label(std::string_view text, Vector2 place, float size); // places are distances from the canvas's upper left corner
void Ground(Color color);                                             // of the canvas, behind everything
void ShowWorld(float halfHeight, Color sky); // a camera that sees so many units to both sides of its middle
