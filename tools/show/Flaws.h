// What a machine can see to be wrong with a screen: a text that is beyond its box, on another one, too small, only an id or in
// the wrong language, a control that is too small for a finger, and either of them off the screen.
#pragma once

#include <string>
#include <vector>

std::vector<std::string> FlawsOnScreen(); // a line for each, of all that is shown
