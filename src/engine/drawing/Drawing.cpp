/*
 * Draws the scene in two passes. Collect walks the tree and gathers the world's graphics into one
 * list and the canvases into another, without going below a canvas. Frame sorts the world by key
 * and draws it once for each camera, then draws each canvas straight from the tree with DrawBelow.
 * Both lists are shared by these methods and refilled in every frame.
 */
#include "engine/drawing/Drawing.h"

#include "engine/Screen.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Window.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>

namespace
{
struct Entry // a graphic of the world
{
    uint64_t key; // layer, order in it, place in the tree
    Graphic* graphic;
    Matrix place;
    float alpha;
    uint32_t layerBit;
};
std::vector<Entry> world; // kept, so that a frame takes no memory
// With the alpha of what is above each canvas; DrawBelow multiplies by the canvas's own.
std::vector<std::pair<SceneObject*, float>> canvases;
int callsBefore = 0, calls = 0;

Ref<SceneObject> cover;

constexpr uint64_t TreeBits = 24, TreeMask = (1 << TreeBits) - 1;

// Objects lie all over the memory. Asking for the next ones in time halves the work of a crowded scene.
void Fetch(const void* object, size_t size)
{
    // One step for each 64 bytes. A prefetch is only a hint and doesn't fault, so a null graphic
    // does no harm here.
    for (size_t i = 0; i < size; i += 64) __builtin_prefetch(static_cast<const char*>(object) + i);
}

// The shift by 0x800000 makes negative orders sort before positive ones as unsigned numbers: -1
// becomes 0x7fffff, 0 becomes 0x800000. The clamp keeps the order within its 24 bits, and the
// place in the tree must fit into the 24 below.
uint64_t KeyOf(const Graphic& graphic, size_t inTree)
{
    const auto order = uint64_t(std::clamp(graphic.sortingOrder, -0x7fffff, 0x7fffff) + 0x800000);
    return uint64_t(graphic.sortingLayer.number) << 48 | order << TreeBits | inTree;
}

// Whether an object of a list is so far outside the list's window that nothing of it can show. Badges, shadows and figures
// reach beyond their rectangles, hence the margin.
bool IsScrolledAway(const SceneObject& object, const Painter& painter)
{
    // Without a clip or a rectangle there is nothing to compare, so the object counts as visible.
    if (!painter.IsClipping() || !object.IsRect()) return false;
    const Rect rect = object.WorldRect();
    const float margin = 160 * Screen::CanvasScale();
    return !painter.IsVisible(
        {rect.x - margin, Screen::Size().y - rect.Top() - margin, rect.width + 2 * margin, rect.height + 2 * margin});
}

// The check takes one pass and often spares the sort. Keys differ at least in the place in the
// tree, so the sort need not be stable.
void Sort(std::vector<Entry>::iterator first)
{
    const auto isBefore = [](const Entry& a, const Entry& b) { return a.key < b.key; };
    if (!std::is_sorted(first, world.end(), isBefore)) std::sort(first, world.end(), isBefore);
}
}

Painter& Drawing::GetPainter()
{
    static Painter painter;
    return painter;
}

// Turns y into height - y: with 1080 pixels, 100 becomes 980. Applied twice, it gives the first
// matrix back.
Matrix Drawing::Downwards(const Matrix& place)
{
    return {place.a, -place.b, place.c, -place.d, place.x, Screen::Size().y - place.y};
}
void Drawing::SetCover(SceneObject* canvas) { cover = canvas; }

void Drawing::Collect(SceneObject* object, float alpha)
{
    if (!object->isLive_) return;
    if (object->isCanvas_)
    {
        canvases.emplace_back(object, alpha);
        return;
    }
    alpha *= object->alpha_;
    Graphic* graphic = object->graphic_;
    const size_t first = world.size();
    const bool isGroup = graphic && graphic->IsGroup();
    if (graphic && !isGroup && graphic->IsActiveAndEnabled())
    {
        // world_ is copied directly into the entry, so it has to be brought up to date first.
        if (!object->isPlaced_) object->Update();
        world.push_back({KeyOf(*graphic, first), graphic, object->world_, alpha, 1u << object->layer_});
    }
    CollectAll(object->children_, alpha);
    if (!isGroup || !graphic->IsActiveAndEnabled()) return;
    // The group's contents are sorted among themselves, then all get the group's layer and order,
    // with their index as place in the tree. Three graphics from index 10 on become 10, 11 and 12,
    // so the final sort keeps them together. Inner groups are done before outer ones. A group that
    // is off leaves its contents with their own keys.
    Sort(world.begin() + long(first));
    for (size_t i = first; i < world.size(); i++) world[i].key = KeyOf(*graphic, i);
}

void Drawing::CollectAll(std::span<SceneObject* const> objects, float alpha)
{
    constexpr size_t Ahead = 4;
    for (size_t i = 0; i < objects.size(); i++)
    {
        if (i + Ahead < objects.size()) Fetch(objects[i + Ahead], sizeof(SceneObject));
        // Its graphic_ is read here, which the line above asked for two steps earlier.
        if (i + Ahead / 2 < objects.size()) Fetch(objects[i + Ahead / 2]->graphic_, 64);
        Collect(objects[i], alpha);
    }
}

void Drawing::DrawBelow(SceneObject* object, float alpha, float sinking)
{
    if (!object->isLive_) return;
    alpha *= object->alpha_;
    // Leaves out everything below the object too, since alphas multiply.
    if (alpha <= 0) return;
    Painter& painter = GetPainter();
    Graphic* graphic = object->graphic_ && object->graphic_->IsActiveAndEnabled() ? object->graphic_ : nullptr;
    if (graphic)
    {
        Matrix place = Downwards(object->World());
        // Turns units into pixels and adds to what the objects above have sunk, so that children
        // go down along with a pressed button.
        sinking += graphic->Sinking() * place.a;
        place.y += sinking;
        // Skips only this graphic; its children are still visited, as they may reach into the
        // window.
        if (!IsScrolledAway(*object, painter)) graphic->Draw(painter, place, alpha);
    }
    if (graphic && graphic->isClip)
    {
        const Rect rect = object->WorldRect();
        // Must be matched by the PopClip below, so don't return in between.
        painter.PushClip({rect.x, Screen::Size().y - rect.Top(), rect.width, rect.height});
    }
    for (SceneObject* child : object->children_)
        if (!object->hasLayout_ || !IsScrolledAway(*child, painter))
            DrawBelow(child, alpha, sinking); // rows outside the list's window are skipped with all that is on them
    if (graphic && graphic->isClip) painter.PopClip();
}

void Drawing::Frame()
{
    Sheets::BeginFrame();
    Painter& painter = GetPainter();
    const Camera* first = Camera::Main();
    Window::Clear(first ? first->background : Color{0, 0, 0, 1});

    world.clear();
    canvases.clear();
    CollectAll(SceneObject::Top()->children_, 1);
    // Canvases are listed in the order of the tree, so those before the cover lie behind it and
    // are dropped with the world. When the cover is none or was not collected, nothing matches and
    // everything is drawn.
    const auto covering = std::ranges::find(canvases, cover.Get(), [](const auto& canvas) { return canvas.first; });
    if (covering != canvases.end())
    {
        world.clear();
        canvases.erase(canvases.begin(), covering);
    }
    Sort(world.begin());
    for (const auto& camera : Camera::All())
    {
        if (!camera) continue;
        const Matrix view = Downwards(camera->View());
        for (size_t i = 0; i < world.size(); i++)
        {
            const Entry& entry = world[i];
            if (i + 4 < world.size()) Fetch(world[i + 4].graphic, 128);
            if (uint32_t(camera->layers) & entry.layerBit) entry.graphic->Draw(painter, view * entry.place, entry.alpha);
        }
    }
    for (const auto& [canvas, alpha] : canvases) DrawBelow(canvas, alpha, 0);
    painter.Flush();
    // The painter's count runs on: from 120 to 165 makes 45 for this frame.
    calls = painter.Calls() - callsBefore;
    callsBefore = painter.Calls();
}

bool Drawing::Save(const std::string& file)
{
    Frame();
    return WritePicture(Window::Read(), file);
}

int Drawing::Calls() { return calls; }
