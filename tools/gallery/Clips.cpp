// Clips: each file of them on a small screen of its own, with a sign for every node that it moves, state after state.
#include "tools/gallery/Gallery.h"

#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"

#include "base/Text.h"

#include <algorithm>
#include <set>

namespace
{
// Plays all states of one animator in an endless round and writes the current state's name and
// length below it. ShowClips fills in the references right after adding the component, because the
// routine that starts with the first frame uses them at once.
class Parade : public Component
{
public:
    Ref<Animator> animator;
    Ref<Text> label;
    std::string title;
    void OnFirstFrame() override { Start(Show()); }

private:
    Routine Show()
    {
        for (;;)
            for (const ClipSet::State& state : animator->States())
            {
                animator->Play(state.name);
                label->SetText(title + "\n" + state.name + " " + ShortestText(state.length));
                // Short states stay long enough to be read: one of 0.1 seconds is held for 0.8,
                // one of 2 seconds for 2.4.
                co_await Seconds(std::max(state.length, 0.4f) + 0.4f);
            }
    }
};
COMPONENTS(Parade)

SceneObject* Sign(const std::string& name, SceneObject* parent, Vector2 size, std::string_view shape)
{
    auto* object = new SceneObject(name, parent);
    object->SetRect({.anchoredPosition = {}, .sizeDelta = size});
    object->Add<Image>()->sprite = Sprites::Find("shapes", shape);
    return object;
}

void ShowClips(const std::string& which)
{
    Ground({0.33f, 0.27f, 0.48f, 1});
    constexpr float Scale = 0.15f;
    int index = 0;
    for (const std::string& path : Resources::TextsBelow("clips"))
    {
        // An empty argument is found in every path, so it shows them all. Skipped files do not
        // raise index and leave no gap in the grid.
        if (path.find(which) == std::string::npos) continue;
        // Six screens to a row: index 7 is column 1 of row 1, at (276, 470).
        const Vector2 place{float(index % 6) * 176 + 100, float(index / 6) * 320 + 150};
        SceneObject* screen = NewNode(path, place, {1080, 1720});
        // 1080 by 1720 at this scale is 162 by 258, which fits the grid's steps of 176 and 320.
        screen->SetScale({Scale, Scale, 1});
        auto* back = screen->Add<Image>();
        back->sprite = Sprites::Find("shapes", "slot");
        back->isClip = true;

        SceneObject* root = Sign("Root", screen, {500, 360}, "window");
        const auto clips = ClipSet::Load(path);
        // Shared by all states, so a node that moves in several of them gets a single sign.
        std::set<std::string> names;
        for (const ClipSet::State& state : clips->states)
            for (const ClipSet::Track& track : state.tracks)
                if (track.node != "." && names.insert(track.node).second)
                {
                    auto* sign = Sign(track.node, root, {220, 150}, "brook");
                    // The new name is already counted here: the first sign lands at (130, 120),
                    // the second at (-130, -50), the third at (130, -50).
                    sign->SetRect({.anchoredPosition = {float(names.size() % 2) * 260 - 130, 120 - float(names.size() / 2) * 170},
                        .sizeDelta = {220, 150}});
                    auto* name = new SceneObject("Name", sign);
                    name->SetRect({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .anchoredPosition = {}, .sizeDelta = {}});
                    auto* text = name->Add<Text>();
                    text->fontSize = 64;
                    text->SetText(track.node);
                }
        auto* animator = root->Add<Animator>();
        animator->clips = path;
        auto* parade = screen->Add<Parade>();
        parade->animator = animator;
        // Drops the folder. Without a slash, npos + 1 wraps to 0 and the whole path stays.
        parade->title = path.substr(path.find('/') + 1);
        // Placed on the canvas and not below the screen, so the text is not shrunk with it.
        auto* label = Label(parade->title + "\nstate", {place.x - 84, place.y + 128}, 20);
        label->SetSize({176, 60});
        parade->label = label->Get<Text>();
        index++;
    }
}

const GalleryPage clips("clips", "every animator, state after state; WHICH: part of their names", ShowClips);
}
