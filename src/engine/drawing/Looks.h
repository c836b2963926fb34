// The styles of content/looks.xml: named colours, drawn shapes, layers of the world, and what look="..." means in a
// template. Everything is read when it is first asked for.
#pragma once

#include "engine/sprites/Sprite.h"

namespace pugi
{
class xml_node;
}

namespace Looks
{
// Gives an element what its look says: attributes that it has not itself, and the look's own elements before its own.
// False when there is no look of that name.
bool Complete(pugi::xml_node element);

bool FindColor(std::string_view name, Color& value); // "moss", "white"; also "moss 45%"
Color Ink();                                         // of all outlines
Sprite FindShape(std::string_view name);             // those of the atlas "shapes"
std::vector<std::string> ShapeNames();

const std::vector<std::string>& Layers(); // of the world, from the back; never empty

void Read(const std::string& xml, const std::string& file); // in place of content/looks.xml
void Forget();
}
