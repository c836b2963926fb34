// Figures: side by side, in their chief poses, and all that one of them does. To see them fight, play the game with `show`.
#include "tools/gallery/Gallery.h"

#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/animation/Skeleton.h"

namespace
{
constexpr Color Road{0.89f, 0.8f, 0.56f, 1};

std::vector<std::string> FigureNames()
{
    std::vector<std::string> names;
    // Names are kept without their folder; Figure puts "Skeletons/" in front again.
    for (const std::string& path : Resources::TextsBelow("Skeletons"))
        if (Resources::Text(path)->starts_with("like ")) names.push_back(path.substr(path.find('/') + 1)); // the others are rigs
    return names;
}

// Every figure starts in its idle loop, which is also what remains when Freeze does not find the
// animation it is asked for.
Skeleton* Figure(const std::string& name, Vector2 place, float scale)
{
    SceneObject* object = NewNode(name, place);
    object->SetScale({scale, scale, 1});
    auto* figure = object->Add<Skeleton>();
    figure->data = "Skeletons/" + name;
    figure->Play("idle", true);
    return figure;
}

// Those that are named, or all.
std::vector<std::string> Chosen(const std::string& which)
{
    // Names are separated by single spaces and are not checked against the known figures.
    if (which.empty()) return FigureNames();
    const auto names = Split(which, ' ');
    return {names.begin(), names.end()};
}

// Lets a figure stand still at that share of an animation.
void Freeze(Skeleton* figure, const std::string& name, float share)
{
    const auto* animation = figure->Data() ? figure->Data()->FindAnimation(name) : nullptr;
    if (!animation) return;
    figure->Play(name, false);
    // At 60 frames a second, one step of 1/60 second then covers the whole way: for 2 seconds and
    // a share of 0.46 the scale is 55.2, and 55.2 / 60 is 0.92 seconds. The callback below then
    // sets the scale to 0, which holds the pose.
    figure->timeScale = animation->duration * share * 60; // so the first frame brings it there
    figure->onStarted = [figure = Ref<Skeleton>(figure)](const std::string&) { figure->timeScale = 0; };
}

// The scale at which the tallest of them has room in a cell.
float ScaleFor(const std::vector<std::string>& names, float cell)
{
    // The lower bound keeps small figures from being blown up to fill their cells. The figures
    // made for measuring stay in the scene, far to the left of the page.
    float tallest = 250;
    for (const std::string& name : names) tallest = std::max(tallest, Figure(name, {-2000, 0}, 1)->PreferredSize().y);
    // A cell of 180 and a tallest figure of 300 give 0.552.
    return cell * 0.92f / tallest;
}

void ShowFigures(const std::string& which)
{
    Ground(Road);
    const auto names = Chosen(which);
    const Vector2 page = GalleryCanvas()->Size();
    // As many columns as make square cells fill the page, rounded up so that the rows fit its
    // height: 10 figures on 1080 by 1920 give the root of 5.6, so 3 columns and 4 rows of 360.
    const int columns = int(std::ceil(std::sqrt(float(names.size()) * page.x / page.y)));
    const float cell = page.x / float(columns), scale = ScaleFor(names, cell);
    for (int i = 0; i < int(names.size()); i++)
    {
        const Vector2 place{(float(i % columns) + 0.5f) * cell, (float(i / columns) + 0.88f) * cell};
        Figure(names[size_t(i)], place, scale);
        Label(names[size_t(i)], {place.x - cell * 0.45f, place.y}, std::min(24.0f, cell / 8));
    }
}

void ShowPoses(const std::string& which)
{
    Ground(Road);
    // Animation and the share of it at which the figure is frozen; attack_1 is there twice, for
    // two moments of one strike.
    const std::pair<std::string, float> poses[] = {{"walk", 0}, {"attack_1", 0.24f}, {"attack_1", 0.46f}, {"skill_1", 0.32f},
        {"skill_2", 0.55f}, {"cheer", 0.34f}, {"stun", 0.2f}, {"die", 0.99f}};
    const auto names = Chosen(which);
    const Vector2 page = GalleryCanvas()->Size();
    const size_t count = names.size() * std::size(poses);
    // Starts with one row per figure and halves the columns as long as the larger cells still fit
    // the page's height. One figure on 1080 by 1920 goes from 8 to 4 columns; 2 would need 4 rows
    // of 540, which is too high.
    size_t columns = std::size(poses);
    while (float(count) * page.x * 4 <= page.y * float(columns * columns)) columns /= 2; // few figures are shown larger
    const float cell = page.x / float(columns), scale = ScaleFor(names, cell * 0.88f);
    for (size_t i = 0; i < count; i++)
    {
        const Vector2 place{(float(i % columns) + 0.55f) * cell, (float(i / columns) + 0.95f) * cell};
        // The pose changes fastest: i = 11 is the second figure in its fourth pose.
        const auto& [animation, share] = poses[i % std::size(poses)];
        Freeze(Figure(names[i / std::size(poses)], place, scale), animation, share);
    }
}

void ShowMotions(const std::string& which)
{
    Ground(Road);
    constexpr int Frames = 6;
    const std::string name = which.empty() ? "bram" : which;
    // This figure is made outside the page only to get at its data; without data the loop below
    // runs over an empty list.
    const SkeletonData* data = Figure(name, {-500, 0}, 1)->Data();
    float y = 150;
    for (const auto& animation : data ? data->animations : std::vector<SkeletonData::Animation>())
    {
        if (animation.name == "portrait") continue;
        Label(animation.name + " " + ShortestText(animation.duration), {10, y - 120}, 24);
        // Shares run from 0 to 1 in steps of 0.2, so both the first and the last moment are shown.
        for (int i = 0; i < Frames; i++)
            Freeze(Figure(name, {float(i) * 176 + 100, y}, 0.52f), animation.name, float(i) / (Frames - 1));
        y += 138;
    }
}

const GalleryPage figures("figures", "the figures WHICH at rest, or all", ShowFigures);
const GalleryPage poses("poses", "the figures WHICH as they walk, strike, cheer, reel and fall", ShowPoses);
const GalleryPage motions("motions", "every animation of the figure WHICH", ShowMotions);
}
