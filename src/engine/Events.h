// What the window has to say: closing, minimising, another size.
#pragma once

namespace Events
{
void Handle(); // all that have come since the last frame
void Wait();   // until the next event or for a short while
}
