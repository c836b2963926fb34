/*
 * Places children in rows, columns and grids, and sizes objects by their content. A line asks its
 * children for their wanted sizes, while a grid gives them all the same cell; both then write the
 * children's rects. A wanted size can itself come from an arrangement on the child, so nested ones
 * are measured from the inside out. ContentSize has to count sizes, spacing and padding as Arrange
 * does, or a fitted object would not match what it holds.
 */
#include "engine/widgets/Lines.h"

#include "engine/objects/SceneObject.h"

#include "base/Text.h"

#include <algorithm>

COMPONENTS(LayoutItem, Row, Column, Grid, SizeFitter, Grower)

bool ReadValue(std::string_view text, Edges& value)
{
    float read[4];
    int count = 0;
    for (std::string_view word : Split(Trim(text), ' '))
    {
        if (word.empty()) continue;
        const auto number = ReadFloat(word);
        // A fifth number fails here, before it could be written past the end of the array.
        if (!number || count == 4) return false;
        read[count++] = *number;
    }
    if (count == 1) value = {read[0], read[0], read[0], read[0]};
    else if (count == 2) value = {read[0], read[1], read[0], read[1]};
    else if (count == 4) value = {read[0], read[1], read[2], read[3]};
    // None or three numbers give false and leave `value` as it was.
    return count == 1 || count == 2 || count == 4;
}

namespace
{
// The same rules hold across and upwards; an axis says which of the two is meant.
using Axis = float Vector2::*;
constexpr Axis X = &Vector2::x, Y = &Vector2::y;

bool Stretches(const SceneObject& object, Axis axis)
{
    return object.GetRect().anchorMin.*axis != object.GetRect().anchorMax.*axis;
}

// Where the anchors lie apart, sizeDelta is only the difference from the parent's size, so the
// content is asked instead.
float WantedSize(SceneObject& object, Axis axis)
{
    return Stretches(object, axis) ? PreferredSizeOf(object).*axis : object.GetRect().sizeDelta.*axis;
}

// Puts a child at `start`, counted from the parent's lower left corner. One that stretches with its parent goes on doing so.
void PutAt(SceneObject& child, Axis axis, float start, float size, float parentSize)
{
    RectTransform rect = child.GetRect();
    if (Stretches(child, axis))
    {
        rect.anchorMin.*axis = 0;
        rect.anchorMax.*axis = 1;
        // With a parent of 100, a size of 60, a start of 10 and a pivot of 0.5, this gives a
        // sizeDelta of -40 and a position of -10: the child covers 10 to 70.
        rect.sizeDelta.*axis = size - parentSize;
        rect.anchoredPosition.*axis = start - rect.pivot.*axis * (parentSize - size);
    }
    else
    {
        rect.anchorMin.*axis = rect.anchorMax.*axis = 0;
        rect.anchoredPosition.*axis = start + rect.pivot.*axis * size;
    }
    child.SetRect(rect);
}

struct Sides
{
    float low, high;
};
Sides SidesOf(const Edges& edges, Axis axis)
{
    return axis == X ? Sides{edges.left, edges.right} : Sides{edges.bottom, edges.top};
}
}

// An arrangement goes before a graphic on the same object, so a row with a background picture is
// measured by its children. The bounds come last and hold for an object without content too;
// minSize must not exceed maxSize, as std::clamp requires.
Vector2 PreferredSizeOf(SceneObject& object)
{
    Vector2 size;
    if (auto* arrangement = object.Get<Arrangement>()) size = arrangement->ContentSize();
    else if (auto* graphic = object.Get<Graphic>()) size = graphic->PreferredSize();
    if (const auto* item = object.Get<LayoutItem>())
        size = {std::clamp(size.x, item->minSize.x, item->maxSize.x), std::clamp(size.y, item->minSize.y, item->maxSize.y)};
    return size;
}

std::vector<SceneObject*> Arrangement::Arranged() const
{
    std::vector<SceneObject*> arranged;
    for (SceneObject* child : Owner()->Children())
    {
        const auto* item = child->Get<LayoutItem>();
        if (child->IsActive() && child->IsRect() && !(item && item->ignored)) arranged.push_back(child);
    }
    return arranged;
}

void Line::Arrange()
{
    const auto children = Arranged();
    if (children.empty()) return;
    const Vector2 size = Owner()->Size();
    const Axis along = IsUpright() ? Y : X;
    for (Axis axis : {X, Y}) // widths first: the height of a text follows from its width
    {
        const auto [low, high] = SidesOf(padding, axis);
        const float room = size.*axis - low - high;
        const float share = axis == X ? align.x : align.y;
        if (axis != along)
        {
            for (SceneObject* child : children)
            {
                // Across the line each child has the whole room to itself: one that stretches
                // fills it, another is moved by the alignment.
                const float own = Stretches(*child, axis) ? room : WantedSize(*child, axis);
                PutAt(*child, axis, low + share * (room - own), own, size.*axis);
            }
            continue;
        }
        std::vector<float> sizes;
        float left = room - spacing * float(children.size() - 1);
        int stretching = 0;
        for (SceneObject* child : children)
        {
            sizes.push_back(WantedSize(*child, axis));
            left -= sizes.back();
            stretching += Stretches(*child, axis);
        }
        // In a room of 300 with a spacing of 10, children that want 50, 50 and 20 leave 160; if
        // only the last stretches, it becomes 180. Nothing shrinks when the room is too small.
        const float more = stretching > 0 && left > 0 ? left / float(stretching) : 0;
        // Stretching children use up what is left over, so alignment then has only a lack of room
        // to share out, as a negative number.
        const float free = stretching > 0 ? std::min(left, 0.0f) : left;
        float at = IsUpright() ? high + free * (1 - share) : low + free * share; // a column counts from its top
        for (size_t i = 0; i < children.size(); i++)
        {
            const float own = sizes[i] + (Stretches(*children[i], axis) ? more : 0);
            // PutAt counts from below, so a column's distance from the top is turned round, and
            // the child's own height taken off to reach its lower edge.
            PutAt(*children[i], axis, IsUpright() ? size.*axis - at - own : at, own, size.*axis);
            at += own + spacing;
        }
    }
}

Vector2 Line::ContentSize()
{
    const auto children = Arranged();
    const Axis along = IsUpright() ? Y : X, across = IsUpright() ? X : Y;
    Vector2 size;
    for (SceneObject* child : children)
    {
        size.*along += WantedSize(*child, along);
        size.*across = std::max(size.*across, WantedSize(*child, across));
    }
    if (!children.empty()) size.*along += spacing * float(children.size() - 1);
    return size + Vector2{padding.left + padding.right, padding.bottom + padding.top};
}

// ---- grid --------------------------------------------------------------------------------------------------------------

int Grid::ColumnsFor(int count) const
{
    if (columns > 0) return columns;
    // Rounded up: 7 children in 3 rows need 3 columns.
    if (rows > 0) return std::max(1, (count + rows - 1) / rows);
    // One spacing is added because the last column has none after it: three cells of 100 with a
    // spacing of 10 take 320, and 330 / 110 gives 3. The 0.01 below keeps a rounding error from
    // losing a column.
    const float room = Owner()->Size().x - padding.left - padding.right + spacing.x;
    return std::max(1, int((room + 0.01f) / std::max(cell.x + spacing.x, 1.0f)));
}

void Grid::Arrange()
{
    const auto children = Arranged();
    const int across = ColumnsFor(int(children.size()));
    const int inFirst = std::min(across, int(children.size())), down = (int(children.size()) + across - 1) / across;
    const Vector2 step = cell + spacing, size = Owner()->Size();
    // Counts only the columns in use, so that two children in a grid of five columns are aligned
    // as a pair. A last row that isn't full still starts at the left.
    const float free = size.x - padding.left - padding.right - (float(inFirst) * step.x - spacing.x);
    const float freeUp = size.y - padding.bottom - padding.top - (float(down) * step.y - spacing.y);
    for (size_t i = 0; i < children.size(); i++)
    {
        const auto column = float(int(i) % across), row = float(int(i) / across);
        RectTransform rect = children[i]->GetRect();
        // Anchored to the parent's upper left corner; hence y below is negative and grows
        // downwards with the rows.
        rect.anchorMin = rect.anchorMax = {0, 1};
        rect.sizeDelta = cell;
        rect.anchoredPosition = {padding.left + free * align.x + column * step.x + rect.pivot.x * cell.x,
            -(padding.top + freeUp * (1 - align.y) + row * step.y + (1 - rect.pivot.y) * cell.y)};
        children[i]->SetRect(rect);
    }
}

Vector2 Grid::ContentSize()
{
    const int count = int(Arranged().size());
    // Without children the formula below would take a spacing off the padding.
    if (count == 0) return {padding.left + padding.right, padding.bottom + padding.top};
    const int across = ColumnsFor(count), down = (count + across - 1) / across;
    return {padding.left + padding.right + float(std::min(across, count)) * (cell.x + spacing.x) - spacing.x,
        padding.bottom + padding.top + float(down) * (cell.y + spacing.y) - spacing.y};
}

// ---- fitting -----------------------------------------------------------------------------------------------------------

void SizeFitter::Arrange()
{
    const Vector2 wanted = PreferredSizeOf(*Owner()), size = Owner()->Size();
    Owner()->SetSize({horizontal ? wanted.x : size.x, vertical ? wanted.y : size.y});
}

void Grower::Arrange()
{
    // Never shrinks: with the default fields a height of 130 gives 1.3, one of 200 stops at 1.5
    // and one of 80 stays at 1. `most` must be at least 1.
    const float scale = std::clamp(Owner()->Size().y / fits, 1.0f, most);
    Owner()->SetScale({scale, scale, 1});
}
