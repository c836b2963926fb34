// What opens by itself waits for a pause, in which the player misses nothing by it.
#pragma once

#include <functional>
#include <string>

class Component;

namespace Pause
{
bool IsNow(); // no window, lesson, combo or fever has him, and no boss lands or falls

// `show` runs a moment after that. It is forgotten with `owner`, whose delayed call of that name it is.
void Await(Component& owner, const std::string& name, const std::function<void()>& show);
}
