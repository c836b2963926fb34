// What a frame costs when most objects of the scene have nothing to do.
#include "engine/Engine.h"

#include <chrono>
#include <cstdio>

namespace
{
class Still : public Component
{
};
class Busy : public Component
{
public:
    int frames = 0;
    void OnFrame() override { frames++; }
};

double MicrosecondsOfAFrame()
{
    constexpr int frames = 2000;
    Engine::Step(10);
    const auto begin = std::chrono::steady_clock::now();
    Engine::Step(frames);
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - begin).count() / frames;
}
}

int main()
{
    Engine::Open({.isDrawing = false});
    for (int i = 0; i < 100; i++) (new SceneObject("busy"))->Add<Busy>();
    const double few = MicrosecondsOfAFrame();
    for (int i = 0; i < 9900; i++) (new SceneObject("still"))->Add<Still>();
    const double many = MicrosecondsOfAFrame();
    std::printf("100 objects with frame calls: %.2f us a frame\nwith 9,900 others beside them: %.2f us, %.2f times as long\n",
        few, many, many / few);
    Engine::Close();
}
