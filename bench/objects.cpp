// What a frame costs when most objects of the scene have nothing to do.
#include "Bench.h"
#include "engine/Engine.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Window.h"

namespace
{
// Overrides nothing, so it shows what an object costs by merely being there.
class Still : public Component
{
};
class Busy : public Component
{
public:
    int frames = 0;
    void OnFrame() override { frames++; }
};

double WorkOfAFrame()
{
    std::vector<double> rounds;
    // A round of 200 frames dwarfs the cost of reading the clock; the division gives milliseconds
    // a frame.
    for (int i = 0; i < 21; i++) rounds.push_back(Bench::WorkOf([] { Engine::Step(200); }) / 200);
    return Bench::Median(rounds);
}

double WorkOfDrawing() // the one pass that walks all objects
{
    std::vector<double> frames;
    for (int i = 0; i < 51; i++)
    {
        // Called directly, so no component runs within the measure, and presenting stays outside
        // it.
        frames.push_back(Bench::WorkOf(Drawing::Frame));
        Window::Present();
    }
    return Bench::Median(frames);
}
}

int main()
{
    Engine::Open({.isDrawing = false});
    for (int i = 0; i < 100; i++) (new SceneObject("busy"))->Add<Busy>();
    // Taken before the idle objects exist, as the base of the ratio.
    const double few = WorkOfAFrame();
    for (int i = 0; i < 9900; i++) (new SceneObject("still"))->Add<Still>();
    Bench::AtMost("100 busy objects among 10,000, against the 100 alone", WorkOfAFrame() / few, 1.25, "times");
    // Opened only now, so that no drawing is in the figures above.
    Window::Open("", 54, 96, true);
    Bench::AtMost("looking through the 10,000 for something to draw", WorkOfDrawing(), 0.25, "ms");
    Engine::Close();
    return Bench::Verdict();
}
