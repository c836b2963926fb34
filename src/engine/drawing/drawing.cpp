/*
 * Draws a frame in two passes. Frame empties the shared lists and lets Collect walk the whole
 * tree: graphics of the world go into one list with a sorting key, while a canvas is only put
 * aside together with the alpha gathered above it. The sorted world is then drawn once for each
 * camera, and after it DrawBelow draws each canvas in tree order, parents before children. Both
 * passes turn heights around, since the scene counts upwards and the window downwards.
 */
#include "engine/drawing/drawing.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/graphic.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/window.h"
#include "engine/sceneobject.h"
#include "engine/screen.h"

#include <algorithm>

namespace
{
struct Entry // a graphic of the world
{
    uint64_t key; // layer, order in it, place in the tree
    Graphic* graphic;
    const Matrix* place;
    float alpha;
    uint32_t layerBit;
};
std::vector<Entry> world; // kept, so that a frame takes no memory
std::vector<std::pair<SceneObject*, float>> canvases;
int callsBefore = 0, calls = 0;

Painter& GetPainter()
{
    static Painter painter;
    return painter;
}

constexpr uint64_t TreeBits = 24, TreeMask = (1 << TreeBits) - 1;

// Adding 0x800000 lets negative orders sort as unsigned numbers: -1 becomes 0x7fffff and lies
// below 0, which becomes 0x800000. The clamp keeps the order within its 24 bits, so that it cannot
// reach those of the layer from bit 48 on.
uint64_t KeyOf(const Graphic& graphic, size_t inTree)
{
    const auto order = uint64_t(std::clamp(graphic.sortingOrder, -0x7fffff, 0x7fffff) + 0x800000);
    return uint64_t(graphic.sortingLayer.number) << 48 | order << TreeBits | inTree;
}

// Works from `first` to the end, so that a group can order its own entries alone. std::sort may
// swap entries with equal keys; the place in the tree keeps the keys apart.
void Sort(std::vector<Entry>::iterator first)
{
    const auto isBefore = [](const Entry& a, const Entry& b) { return a.key < b.key; };
    if (!std::is_sorted(first, world.end(), isBefore)) std::sort(first, world.end(), isBefore);
}

// Pixels of the window count from its upper edge.
Matrix Downwards(const Matrix& place) { return {place.a, -place.b, place.c, -place.d, place.x, Screen::Size().y - place.y}; }
}

void Drawing::Collect(SceneObject* object, float alpha)
{
    if (!object->isLive_) return;
    if (object->isCanvas_)
    {
        // The canvas's own alpha is still missing here, because DrawBelow multiplies it in.
        canvases.emplace_back(object, alpha);
        return;
    }
    alpha *= object->alpha_;
    Graphic* graphic = object->graphic_;
    const size_t first = world.size();
    const bool isGroup = graphic && dynamic_cast<SortingGroup*>(graphic);
    if (graphic && !isGroup && graphic->IsActiveAndEnabled())
        world.push_back({KeyOf(*graphic, first), graphic, &object->World(), alpha, 1u << object->layer_});
    for (SceneObject* child : object->children_) Collect(child, alpha);
    if (!isGroup || !graphic->IsActiveAndEnabled()) return;
    // The group's entries are ordered among themselves first, then all take the group's layer and
    // order, with their new index as place in the tree. The sort further up thus moves them as one
    // block: entries of the same layer and order outside have an index before or behind all of
    // theirs.
    Sort(world.begin() + long(first));
    for (size_t i = first; i < world.size(); i++) world[i].key = KeyOf(*graphic, i);
}

void Drawing::DrawBelow(SceneObject* object, float alpha, float sinking)
{
    if (!object->isLive_) return;
    alpha *= object->alpha_;
    if (alpha <= 0) return;
    Painter& painter = GetPainter();
    Graphic* graphic = object->graphic_ && object->graphic_->IsActiveAndEnabled() ? object->graphic_ : nullptr;
    if (graphic)
    {
        Matrix place = Downwards(object->World());
        // Scaled to pixels and handed down, so that all that stands on a sinking graphic goes down
        // with it.
        sinking += graphic->Sinking() * place.a;
        place.y += sinking;
        graphic->Draw(painter, place, alpha);
    }
    if (graphic && graphic->isClip)
    {
        const Rect rect = object->WorldRect();
        // The clip begins at the upper edge: on a screen 1000 high, a rectangle from 200 to 500 is
        // clipped from 500 downwards.
        painter.PushClip({rect.x, Screen::Size().y - rect.Top(), rect.width, rect.height});
    }
    for (SceneObject* child : object->children_) DrawBelow(child, alpha, sinking);
    if (graphic && graphic->isClip) painter.PopClip();
}

void Drawing::Frame()
{
    // Comes before all else, since a new size empties the sheets and changes the height from which
    // Downwards counts.
    Window::CheckSize();
    Painter& painter = GetPainter();
    const Camera* first = Camera::Main();
    Window::Clear(first ? first->background : Color{0, 0, 0, 1});

    world.clear();
    canvases.clear();
    for (SceneObject* top : SceneObject::Top()->children_) Collect(top, 1);
    Sort(world.begin());
    for (const auto& camera : Camera::All())
    {
        if (!camera) continue;
        const Matrix view = Downwards(camera->View());
        for (const Entry& entry : world)
            if (uint32_t(camera->layers) & entry.layerBit) entry.graphic->Draw(painter, view * *entry.place, entry.alpha);
    }
    for (const auto& [canvas, alpha] : canvases) DrawBelow(canvas, alpha, 0);
    painter.Flush();
    // The painter's count runs on from frame to frame, so this frame's share is the difference.
    calls = painter.Calls() - callsBefore;
    callsBefore = painter.Calls();
}

bool Drawing::Save(const std::string& file)
{
    Frame();
    return WritePicture(Window::Read(), file);
}

int Drawing::Calls() { return calls; }
