// For benches that draw.
#pragma once

#include "Bench.h"
#include "engine/drawing/Window.h"

namespace Bench
{
// Milliseconds, without what the graphics driver does after it has been told everything.
double OwnWorkOf(const auto& frames)
{
    const double presenting = Window::PresentSeconds();
    const double work = WorkOf(frames);
    return work - (Window::PresentSeconds() - presenting) * 1000;
}
}
