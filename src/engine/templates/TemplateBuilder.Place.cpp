// Where the objects of a template stand.
#include "engine/templates/TemplateBuilder.h"
#include "engine/objects/SceneObject.h"

#include "base/Text.h"

// These are the names that Build, AddComponents, Place and PlaceRect read themselves, so a name
// that one of them starts to read belongs here too.
bool TemplateBuilder::IsOfObject(std::string_view attribute)
{
    for (std::string_view known :
        {"name", "is", "active", "layer", "alpha", "rotation", "scale", "anchor", "at", "size", "margin", "pivot", "position"})
        if (attribute == known) return true;
    return false;
}

namespace
{
struct Anchors
{
    // Both axes start in the middle, so a word changes only the axis it speaks of: "top" alone
    // leaves x at 0.5.
    Vector2 min{0.5f, 0.5f}, max{0.5f, 0.5f};
    bool IsWide() const { return min.x < max.x; }
    bool IsHigh() const { return min.y < max.y; }
};
constexpr Anchors everywhere{{0, 0}, {1, 1}};

struct Margin
{
    // Only a holder for four numbers: width and height carry the right and top distances, not an
    // extent.
    Rect sides; // left, bottom, right, top
};

bool ReadValue(std::string_view text, float& value)
{
    // A text that cannot be read leaves `value` as it was, so the caller's default stands.
    const auto read = ReadFloat(text);
    if (read) value = *read;
    return read.has_value();
}

bool ReadValue(std::string_view text, bool& value) { return ReadArg(std::string(text), value); }

bool ReadValue(std::string_view text, Margin& value)
{
    Vector2 both;
    if (!ReadValue(text, both)) return ReadValue(text, value.sides);
    value.sides = {both.x, both.y, both.x, both.y};
    return true;
}

// "top left" sets y to 1 and x to 0, the point (0, 1); "wide top" gives the line from (0, 1) to
// (1, 1).
bool ReadWords(std::string_view text, Anchors& value)
{
    for (std::string_view word : Split(Trim(text), ' '))
    {
        if (word == "left") value.min.x = value.max.x = 0;
        else if (word == "right") value.min.x = value.max.x = 1;
        else if (word == "bottom") value.min.y = value.max.y = 0;
        else if (word == "top") value.min.y = value.max.y = 1;
        else if (word == "wide") value = {{0, value.min.y}, {1, value.max.y}};
        else if (word == "high") value = {{value.min.x, 0}, {value.max.x, 1}};
        else if (word == "fill") value = everywhere;
        else if (word != "center") return false;
    }
    return true;
}

bool ReadValue(std::string_view text, Anchors& value)
{
    Vector2 point;
    Rect area;
    // Numbers are tried before words. Of four, the last two are the upper corner and not a size:
    // "0 0.5 1 1" is the upper half of the parent.
    if (ReadValue(text, point)) value = {point, point};
    else if (ReadValue(text, area)) value = {{area.x, area.y}, {area.width, area.height}};
    else return ReadWords(text, value);
    return true;
}
}

// False means absent or unreadable, and only the latter is logged. {i} is counted out before
// reading, so at="{i} 0" is 3 0 in the third round of a Repeat.
template<class T> bool TemplateBuilder::ReadOwn(const Element& element, const char* name, T& value) const
{
    const pugi::xml_attribute attribute = element.xml.attribute(name);
    if (!attribute) return false;
    const std::string text = ValueOf(attribute, element.index);
    if (ReadValue(text, value)) return true;
    Fault(element, name, text, "cannot be read");
    return false;
}

void TemplateBuilder::Place(const Element& element, bool isInterface)
{
    SceneObject& object = *element.object;
    bool isActive = true;
    float layer = 0, alpha = 1, rotation = 0;
    Vector3 scale{1, 1, 1}, position;
    if (ReadOwn(element, "active", isActive)) object.SetActive(isActive);
    // Read as a float and cut to a whole number: 2.7 becomes layer 2.
    if (ReadOwn(element, "layer", layer)) object.SetLayer(int(layer));
    if (ReadOwn(element, "alpha", alpha)) object.SetAlpha(alpha);
    if (ReadOwn(element, "rotation", rotation)) object.SetRotation(rotation);
    if (ReadOwn(element, "scale", scale)) object.SetScale(scale);
    // Build has set the parent and added the components before it calls Place, so both objects can
    // be asked here whether they are rects.
    PlaceRect(element, isInterface || object.IsRect() || (object.Parent() && object.Parent()->IsRect()));
    if (ReadOwn(element, "position", position)) object.SetPosition(position);
}

void TemplateBuilder::PlaceRect(const Element& element, bool isRect)
{
    // The pivot is read like an anchor so that it takes the same words; only its `min` is used.
    Anchors anchors, pivot;
    Vector2 at, size;
    Margin margin;
    const bool hasAnchor = ReadOwn(element, "anchor", anchors), hasAt = ReadOwn(element, "at", at);
    const bool hasSize = ReadOwn(element, "size", size), hasMargin = ReadOwn(element, "margin", margin);
    ReadOwn(element, "pivot", pivot);
    // In the world a pivot alone does not make a rect of the object.
    if (!isRect && !hasAnchor && !hasAt && !hasSize && !hasMargin) return;
    // `margin` is left out of this test, so an element that has only a margin fills its parent
    // less that margin.
    if (!hasAnchor && !hasAt && !hasSize) anchors = everywhere;

    // On an axis that does not stretch, the object's own point that corresponds to its anchor lies at `at`.
    Vector2 low = at - size * anchors.min, high = low + size;
    // Offsets count from the anchors, here two different ones, so right and top are negated to
    // point inward: margin="10 20" with "fill" gives (10, 20) and (-10, -20). On an axis that
    // stretches this replaces what `at` and `size` gave.
    if (anchors.IsWide()) low.x = margin.sides.x, high.x = -margin.sides.width;
    if (anchors.IsHigh()) low.y = margin.sides.y, high.y = -margin.sides.height;
    RectTransform rect{anchors.min, anchors.max, pivot.min, {}, {}};
    rect.SetOffsets(low, high);
    element.object->SetRect(rect);
}
