// What opens by itself waits for a pause, in which the player misses nothing by it: no window, lesson, combo or fever has him, no
// boss fights, and his finger rests. Two such things are minutes apart.
#pragma once

#include <functional>
#include <string>

class Component;

namespace Pause
{
// `show` runs when it has lasted a moment. It is forgotten with `owner`, whose delayed call of that name it is. What belongs to
// the player's last deed, `isEarned`, comes in a shorter one, however little ago something else has opened.
void Await(Component& owner, const std::string& name, const std::function<void()>& show, bool isEarned = false);

bool IsUsed(); // something has opened so in the last minutes
}
