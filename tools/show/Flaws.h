// What a machine can see to be wrong with a screen: a text that is beyond its box, too small or only an id, and a control that
// is too small for a finger or off the screen.
#pragma once

#include <string>
#include <vector>

class SceneObject;

std::vector<std::string> FlawsOf(SceneObject& screen); // a line for each, of all that is shown on it
