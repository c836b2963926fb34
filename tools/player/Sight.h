// What can be seen on the screen, and touched. Nodes are named in these ways:
//
//     Btn_Close            by name, anywhere
//     PopupMail/Btn_Close  each part anywhere below the one before
//     Board/Slot#3         the fourth of that name that is shown there; they count from 0
//     =Claim               a label that says just this
//
// A node is shown when it is active and neither it nor anything above it has faded away.
#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class SceneObject;

namespace Sight
{
std::vector<SceneObject*> Shown(std::string_view node); // in the order of the tree
std::string TextOf(const SceneObject& node);            // of the labels shown on it, with "|" between them
Vector2 Middle(const SceneObject& node);                // in pixels; also of an object of the world

struct Reach
{
    std::optional<Vector2> pixel; // at which a finger reaches the node: its middle, if nothing covers that
    std::string obstacle;         // when there is no such pixel: "is covered by Canvas/PopupMail"
};
Reach ReachOf(const SceneObject& node);

std::string Describe(const SceneObject& node); // a line for each node shown on it: classes, text, place, and what is in the way
}
