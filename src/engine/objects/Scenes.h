// Which scene is loaded. A scene is a template below content/Scenes; the children of its root stand at the top of the tree.
// Entering one destroys everything that is not kept across scenes.
#pragma once

#include <string>
#include <string_view>

namespace Scenes
{
const std::string& ActiveName();
bool Load(std::string_view name); // at once; false when there is no such scene, and all stays as it is

// Builds a scene outside the tree, a little each frame, and waits there until it may be entered.
bool Prepare(std::string_view name);
float Progress();      // of the preparation, up to 0.9; 1 when no scene is being prepared
void EnterWhenReady(); // on the frame after this or, if that is later, when all is built
bool IsPreparing();

void Continue(); // called by each frame
void Close();
}
