// Work that would hold up a frame, done in turn on one other thread. An errand touches nothing of the engine or the game.
#pragma once

#include <future>

namespace Errands
{
void Add(std::packaged_task<void()> errand);
bool AreDone();
void Finish(); // waits until all errands are done
}
