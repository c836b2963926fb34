// Rows, columns and grids, and objects that are as large as what they hold. What has a size of its own keeps it; children
// that stretch with their parent (those without a size in the template) share the room that is left. Scales don't count, so
// that children can pop in, pulse or be mirrored in their places.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/objects/Layout.h"

#include <vector>

struct Edges // "16" all around, "24 16" across and up, or "left bottom right top"
{
    float left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const Edges&) const = default;
};
bool ReadValue(std::string_view text, Edges& value);
template<> struct FieldTypeOf<Edges> : TextValueType<Edges>
{
};

// What a layout must know of one object, where its size and content don't say it.
class LayoutItem : public Component
{
public:
    bool ignored = false; // stays where it is
    Vector2 minSize, maxSize{1e9f, 1e9f};
    FIELDS(ignored, minSize, maxSize)
};

// The size that an object wants: of its arranged children, its text or picture, within the bounds of its LayoutItem.
Vector2 PreferredSizeOf(SceneObject& object);

class Arrangement : public Layout // the base of rows, columns and grids
{
public:
    Edges padding;
    TextAlign align{0.5f, 1}; // for children that are smaller than their room

    virtual Vector2 ContentSize() = 0;
    FIELDS_OF(Layout, padding, align)

protected:
    std::vector<SceneObject*> Arranged() const; // active children that take part
};

class Line : public Arrangement
{
public:
    float spacing = 0;
    void Arrange() override;
    Vector2 ContentSize() override;
    FIELDS_OF(Arrangement, spacing)

protected:
    virtual bool IsUpright() const = 0;
};

class Row : public Line
{
public:
    FIELDS_OF(Line)

protected:
    bool IsUpright() const override { return false; }
};

class Column : public Line
{
public:
    FIELDS_OF(Line)

protected:
    bool IsUpright() const override { return true; }
};

class Grid : public Arrangement
{
public:
    Vector2 cell{100, 100}, spacing;
    int columns = 0, rows = 0; // one of the two is given; both 0: as many columns as fit

    void Arrange() override;
    Vector2 ContentSize() override;
    FIELDS_OF(Arrangement, cell, spacing, columns, rows)

private:
    int ColumnsFor(int count) const;
};

// Makes its object as large as its content.
class SizeFitter : public Layout
{
public:
    bool horizontal = true, vertical = true;
    void Arrange() override;
    FIELDS_OF(Layout, horizontal, vertical)
};

// Enlarges its object where there is room above it: a picture that was composed for the height `fits` fills a higher one too.
class Grower : public Layout
{
public:
    float fits = 100, most = 1.5f; // how many times its own height at most
    void Arrange() override;
    FIELDS_OF(Layout, fits, most)
};
