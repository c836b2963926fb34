// What the window has to say: closing, minimising, another size.
#pragma once

namespace Events
{
void Handle();      // all that have come since the last frame
bool IsMinimised(); // the program is in the back and stands still
void Forget();
void Wait(); // until the next event or for a short while
}
