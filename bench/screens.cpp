// Screens made of the game's own looks and pictures: the frames in which one is first seen, and those in which it stands still.
#include "Allocations.h"
#include "Bench.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/drawing/Window.h"
#include "engine/sprites/Sprite.h"
#include "engine/system/Errands.h"
#include "engine/templates/Templates.h"

#include <cstdlib>
#include <new>
#include <thread>

namespace
{
double WorkOfAFrame() // the driver's aside
{
    const double presenting = Window::PresentSeconds();
    const double work = Bench::WorkOf([] { Engine::Step(); });
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
    return work - (Window::PresentSeconds() - presenting) * 1000;
}

void FirstSight(const char* what, const std::string& inside)
{
    const std::string xml = "<Canvas>" + inside + "</Canvas>";
    SceneObject* screen = nullptr;
    double longest = Bench::WorkOf([&] { screen = Templates::Build(xml, what, nullptr); });
    longest += WorkOfAFrame();
    for (int i = 0; i < 20 || !Errands::AreDone(); i++) longest = std::max(longest, WorkOfAFrame());
    Bench::AtMost(Format("longest frame at the first sight of {0}", what), longest, 16, "ms");
    screen->Destroy();
}

std::string GridOf(const char* cell)
{
    std::string xml = R"(<Grid cell="170 200">)";
    std::vector<std::string> names = Sprites::Names("SpecialHeroIcon");
    std::erase_if(names, [](const std::string& name) { return !Resources::Exists("Skeletons/" + name); });
    Bench::Require(names.size() >= 30, "there are 30 pictures");
    names.resize(30);
    for (const std::string& name : names) xml += Format(cell, name);
    return xml + "</Grid>";
}

std::string List(int rows)
{
    return Format(R"(<Scroll><Column name="Content" spacing="14"><Repeat n="{0}"><Image sprite="shapes/panel" size="1032 172">
        <Text look="heading" text="Merge twenty cards"/><Button look="moss" text="Claim" anchor="right" size="250 104"/>
        </Image></Repeat></Column></Scroll>)",
        rows);
}

double WorkOfAStillList(int rows)
{
    SceneObject* screen = Templates::Build("<Canvas>" + List(rows) + "</Canvas>", "list", nullptr);
    Engine::Step(3);
    std::vector<double> frames(31);
    const size_t before = allocations;
    for (double& frame : frames) frame = WorkOfAFrame();
    const size_t taken = allocations - before;
    Bench::AtMost(Format("allocations of a still list of {0} rows", rows), double(taken), 0, "");
    screen->Destroy();
    return Bench::Median(frames);
}
}

int main()
{
    Engine::Open({.isOffscreen = true, .isSilent = true, .contentFolder = "build/content"});
    SceneObject* first = Templates::Build("<Canvas>" + List(1) + R"(<Text text="a" bold="false"/></Canvas>)", "first", nullptr);
    Engine::Step(10); // fonts and the driver's programs are made once, at the game's start
    first->Destroy();
    Engine::SetWaitingForAnswers(false);

    FirstSight("30 figures", GridOf(R"(<Skeleton data="Skeletons/{0}" animation="walk"/>)"));
    FirstSight("30 cards", GridOf(R"(<Image sprite="SpecialHeroIcon/{0}"/>)"));
    FirstSight("a popup",
        R"(<Image look="window" title="Offline reward" size="900 1100"><Button look="close"/>
        <Text look="label" margin="40" text="While you were away, your heroes fought on for 3 h 25 min. Here's what they brought!"/>
        <Text look="number" at="0 -200" size="600 80" text="1,234,567,890"/></Image>)");
    const double few = WorkOfAStillList(10);
    Bench::AtMost("a list of 200 rows, against one of 10", WorkOfAStillList(200) / few, 2, "times");
    Engine::Close();
    return Bench::Verdict();
}
