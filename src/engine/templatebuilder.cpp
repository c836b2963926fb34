/*
 * Turns the XML of a template into a tree of scene objects, some elements at a time. Work drives
 * two stages: Build takes elements from the stack toBuild_, makes their objects with components
 * and place, and notes them in built_; once the stack is empty, Bind goes through built_ and fills
 * the components' fields. The stages must not mix, since a field may name a node that stands
 * further down in the template. The builder owns the tree under root_ until Take hands it out.
 */
#include "engine/templatebuilder.h"

#include "engine/boundcall.h"
#include "engine/sceneobject.h"

#include "base/text.h"

#include <algorithm>
#include <array>
#include <cstring>

namespace
{
// Tags that need no component class of their own name. Build asks this only after
// ComponentClass::Find has found nothing, so it decides about the log line, not about what is
// built.
bool IsPlain(std::string_view tag) { return tag == "Node" || tag == "Popup" || tag == "Page" || tag == "Scene"; }

// The attribute's value, with {i} or {i:00} counted out.
std::string ValueOf(pugi::xml_attribute attribute, int index)
{
    std::string value = attribute.value();
    for (size_t open = 0; index > 0 && (open = value.find("{i", open)) != std::string::npos; open++)
    {
        // With index 3, "Row{i:00}" has open 3 and close 8, so picture is ":00" and Format gets
        // "{0:00}". A word such as "{item}" gives "tem" and is left alone; open++ then steps past
        // its brace, or the search would find it forever. Outside a Repeat the index is 0 and
        // nothing is replaced.
        const size_t close = value.find('}', open);
        if (close == std::string::npos) break;
        const std::string picture = value.substr(open + 2, close - open - 2);
        if (picture.empty() || picture[0] == ':') value.replace(open, close - open + 1, Format("{0" + picture + "}", index));
    }
    return value;
}
}

TemplateBuilder::TemplateBuilder(std::string name, std::string xml) : file_(std::move(name), std::move(xml))
{
    // Without a root element the stack stays empty: Work is done at once and Take gives null.
    if (file_.Root()) toBuild_.push_back({file_.Root(), nullptr, 0});
}

TemplateBuilder::~TemplateBuilder()
{
    if (root_) root_->Destroy();
}

// The caller owns the tree from here on, and a second call gives null. Take it only when Work has
// returned true, because Find needs root_ for paths that begin with a slash.
SceneObject* TemplateBuilder::Take() { return std::exchange(root_, nullptr); }

float TemplateBuilder::Progress() const
{
    // An element counts twice, for building and for binding: 3 built, 1 waiting and none bound
    // give 3 / 8. The value can fall, because building an element may add its children to those
    // waiting.
    const size_t known = built_.size() + toBuild_.size();
    return known == 0 ? 1 : float(built_.size() + bound_) / float(2 * known);
}

bool TemplateBuilder::Work(int steps)
{
    // Both loops share the budget. With 3 childless nodes left to build, Work(5) builds them and
    // binds the first 2 of built_.
    for (; steps > 0 && !toBuild_.empty(); steps--)
    {
        // A copy, since pop_back ends the entry and Build appends to the same vector.
        const Element next = toBuild_.back();
        toBuild_.pop_back();
        Build(next);
    }
    for (; steps > 0 && toBuild_.empty() && bound_ < built_.size(); steps--) Bind(built_[bound_++]);
    return toBuild_.empty() && bound_ == built_.size();
}

// ---- objects and components --------------------------------------------------------------------------------------------

void TemplateBuilder::Build(const Element& element)
{
    // In toBuild_ the object of an Element is the parent to hang it under, null for the root; in
    // built_ it is the object made from the element itself.
    const auto [xml, parent, index] = element;
    const std::string_view tag = xml.name();
    file_.Complete(xml);

    std::vector<Element> inside;
    if (tag == "Repeat" || tag == "Use")
    {
        // Repeat and Use make no object; their children go to the same parent. A Use passes on the
        // index around it, a Repeat counts its own from 1 to n, so in nested Repeats {i} is the
        // innermost count. A missing n reads as 0, which is logged and builds nothing.
        const int times = tag == "Use" ? 1 : xml.attribute("n").as_int();
        if (times < 1) file_.LogFault(xml, "Repeat needs a number n above 0");
        for (int i = 1; i <= times; i++)
            for (pugi::xml_node child : xml.children()) inside.push_back({child, parent, tag == "Use" ? index : i});
    }
    else
    {
        const pugi::xml_attribute name = xml.attribute("name");
        SceneObject* object = SceneObject::NewOutsideScene(name ? ValueOf(name, index) : std::string(tag));
        if (parent) object->SetParent(parent);
        if (!root_) root_ = object;
        const Element built{xml, object, index};
        built_.push_back(built);

        // The components must be on the object before its children are looked at below: IsRecord
        // asks their fields which child elements are data and not nodes.
        if (const ComponentClass* made = ComponentClass::Find(tag)) object->Add(*made);
        else if (!IsPlain(tag)) file_.LogFault(xml, Format("there is no component {0}", tag));
        const std::string classes = ValueOf(xml.attribute("is"), index);
        for (std::string_view part : Split(classes, ','))
        {
            const std::string_view wanted = Trim(part);
            if (wanted.empty()) continue;
            if (const ComponentClass* made = ComponentClass::Find(wanted)) object->Add(*made);
            else file_.LogFault(xml, Format("there is no component {0}", wanted));
        }
        Place(built, tag != "Node" && tag != "Scene");
        for (pugi::xml_node child : xml.children())
            if (child.type() == pugi::node_element && !IsRecord(object, child.name())) inside.push_back({child, object, index});
    }
    // Work takes from the back, so children go on in reverse: A, B are pushed as B, A, and A is
    // built with everything below it before B. Siblings thus get their parent in the order of the
    // template.
    toBuild_.insert(toBuild_.end(), inside.rbegin(), inside.rend());
}

// ---- place -------------------------------------------------------------------------------------------------------------

namespace
{
// The attributes that Build and Place read themselves. One that is handled there but missing here
// would be logged by CheckAttributes, unless a component has a field of that name.
constexpr std::array objectAttributes = {"name", "is", "active", "layer", "alpha", "rotation", "scale", "anchor", "at", "size", "margin", "pivot", "position"};

struct Anchors
{
    Vector2 min{0.5f, 0.5f}, max{0.5f, 0.5f};
};

// Distances inwards from the parent's edges; Place turns the sign of right and top.
struct Margin
{
    Rect sides; // left, bottom, right, top
};

bool ReadValue(std::string_view text, Margin& value)
{
    Vector2 both;
    // Two numbers hold for both sides of an axis: 10 and 5 become 10, 5, 10, 5.
    if (ReadValue(text, both)) value.sides = {both.x, both.y, both.x, both.y};
    return ReadValue(text, both) || ReadValue(text, value.sides);
}

bool ReadValue(std::string_view text, Anchors& value)
{
    // Rect only carries four numbers here: x and y are the lower anchors, width and height the
    // upper ones, not a size.
    Rect area;
    Vector2 point;
    Anchors read;
    if (ReadValue(text, point)) read = {point, point};
    else if (ReadValue(text, area)) read = {{area.x, area.y}, {area.width, area.height}};
    if (ReadValue(text, area))
    {
        value = read;
        return true;
    }
    // Words apply from left to right, and most touch one axis only: "top wide" sets y to 1 and
    // then x to 0 and 1, a strip along the upper edge. "fill" sets both axes, so it undoes the
    // words before it.
    for (std::string_view word : Split(Trim(text), ' '))
    {
        if (word == "left") read.min.x = read.max.x = 0;
        else if (word == "right") read.min.x = read.max.x = 1;
        else if (word == "bottom") read.min.y = read.max.y = 0;
        else if (word == "top") read.min.y = read.max.y = 1;
        else if (word == "wide") read = {{0, read.min.y}, {1, read.max.y}};
        else if (word == "high") read = {{read.min.x, 0}, {read.max.x, 1}};
        else if (word == "fill") read = {{0, 0}, {1, 1}};
        else if (word != "center") return false;
    }
    value = read;
    return true;
}
}

void TemplateBuilder::Place(const Element& element, bool isInterface)
{
    SceneObject& object = *element.object;
    // An absent attribute is silent and an unreadable one is logged; both give false, so Place
    // goes on as if it had not been given.
    const auto read = [&](const char* name, auto& value) {
        const pugi::xml_attribute attribute = element.xml.attribute(name);
        if (!attribute) return false;
        const std::string text = ValueOf(attribute, element.index);
        if (ReadValue(text, value)) return true;
        Fault(element, name, text, "cannot be read");
        return false;
    };
    const auto readWith = [&](const char* name, auto value, auto set) {
        if (read(name, value)) set(value);
    };
    const auto readNumber = [&](const char* name, auto set) {
        const pugi::xml_attribute attribute = element.xml.attribute(name);
        if (!attribute) return;
        const std::string text = ValueOf(attribute, element.index);
        const auto number = ReadFloat(text);
        if (number) set(*number);
        else Fault(element, name, text, "is no number");
    };
    if (const std::string active = element.xml.attribute("active").value(); active == "false") object.SetActive(false);
    else if (!active.empty() && active != "true") Fault(element, "active", active, "is neither true nor false");
    readNumber("layer", [&](float layer) { object.SetLayer(int(layer)); });
    readNumber("alpha", [&](float alpha) { object.SetAlpha(alpha); });
    readNumber("rotation", [&](float degrees) { object.SetRotation(degrees); });
    readWith("scale", Vector3{1, 1, 1}, [&](Vector3 scale) { object.SetScale(scale); });

    Anchors anchors;
    Vector2 at, size, pivot{0.5f, 0.5f};
    Margin margins;
    Anchors pivotPoint;
    const bool hasAnchor = read("anchor", anchors), hasAt = read("at", at), hasSize = read("size", size), hasMargin = read("margin", margins);
    // A pivot takes the same words as an anchor, but only the lower corner counts: "left" gives
    // (0, 0.5).
    if (read("pivot", pivotPoint)) pivot = pivotPoint.min;
    const bool isPlaced = hasAnchor || hasAt || hasSize || hasMargin;
    const bool isInRect = object.Parent() && object.Parent()->IsRect();
    // A Node with no place attribute, under a parent without a rectangle, gets none either unless
    // it is one already.
    if (isPlaced || isInRect || isInterface || object.IsRect())
    {
        // A margin alone means stretching over the parent: 10 and 5 give the offsets (10, 5) and
        // (-10, -5). With none of the four attributes the object fills its parent without a gap.
        if (hasMargin && !hasAnchor && !hasSize) anchors = {{0, 0}, {1, 1}};
        if (!isPlaced) anchors = {{0, 0}, {1, 1}};
        RectTransform rect;
        rect.anchorMin = anchors.min;
        rect.anchorMax = anchors.max;
        rect.pivot = pivot;
        const Vector2 point = anchors.min; // of the object, too, on an axis that does not stretch
        // On an axis that does not stretch, `at` is the distance between the anchor and the same
        // point of the object. Anchor "right", at (-20, 0) and size (100, 40) give low (-120, -20)
        // and high (-20, 20): the right edge lies 20 inside the parent's. On a stretched axis the
        // margin counts, and `at` and size are ignored.
        const Vector2 low = at - size * point, high = low + size;
        const Rect& margin = margins.sides;
        rect.SetOffsets({anchors.min.x < anchors.max.x ? margin.x : low.x, anchors.min.y < anchors.max.y ? margin.y : low.y},
            {anchors.min.x < anchors.max.x ? -margin.width : high.x, anchors.min.y < anchors.max.y ? -margin.height : high.y});
        object.SetRect(rect);
    }
    readWith("position", Vector3{}, [&](Vector3 position) { object.SetPosition(position); });
}

// ---- fields ------------------------------------------------------------------------------------------------------------

namespace
{
// Of the object the field's type says what is meant: the object itself or one of its components.
bool Refer(const FieldType& type, void* reference, SceneObject* object)
{
    const auto& access = *static_cast<const RefAccess*>(type.owner);
    if (access.set(reference, object)) return true;
    return std::ranges::any_of(object->Components(), [&](Component* component) { return access.set(reference, component); });
}
}

// Needs the complete tree, as names and paths are looked up in it.
void TemplateBuilder::Bind(const Element& element)
{
    for (Component* component : element.object->Components())
        for (const Field& field : component->Class().fields()) BindField(element, *component, field);
    CheckAttributes(element);
}

void TemplateBuilder::BindField(const Element& element, Component& component, const Field& field)
{
    // The cast to void* gives the start of the whole component, whichever class it is, and
    // field.In works from there.
    void* value = field.In(dynamic_cast<void*>(&component));
    const std::string name(field.name);
    if (const pugi::xml_attribute given = element.xml.attribute(name.c_str()))
        return Read(element, name, ValueOf(given, element.index), *field.type, value);

    // The sources in order: the attribute, then child elements for records, then, for references
    // only, a node below with the field's name.
    if (ReadRecords(element, element.xml, field, value) || field.type->kind != FieldType::Reference) return;

    std::vector<SceneObject*> named, below{element.object};
    while (!below.empty())
    {
        SceneObject* object = below.back();
        below.pop_back();
        for (SceneObject* child : object->Children())
        {
            if (child->Name() == name) named.push_back(child);
            below.push_back(child);
        }
    }
    if (named.empty()) return;
    if (named.size() > 1) return Fault(element, name, "", Format("matches {0} nodes: say which, or \"\"", int(named.size())));
    if (!Refer(*field.type, value, named[0])) Fault(element, name, named[0]->Path(), "is a node without such a component");
}

bool TemplateBuilder::IsRecord(const SceneObject* parent, std::string_view tag) const
{
    // Has to accept the same kinds as ReadRecords; an element that is neither a node nor read as a
    // record would be lost without a log line.
    for (const Component* component : parent->Components())
        if (const Field* field = component->Class().fields().Find(tag))
            if (field->type->kind == FieldType::Record || (field->type->item && field->type->item->kind == FieldType::Record)) return true;
    return false;
}

// Records are elements with the field's name. False when the field holds none.
bool TemplateBuilder::ReadRecords(const Element& element, pugi::xml_node xml, const Field& field, void* value)
{
    const std::string name(field.name);
    if (field.type->kind == FieldType::Record) ReadRecord(element, xml.child(name.c_str()), *field.type, value);
    else if (!field.type->item || field.type->item->kind != FieldType::Record) return false;
    else
        for (pugi::xml_node one : xml.children(name.c_str()))
        {
            // Each element adds one entry behind those already there: with 2 in the list it grows
            // to 3 and index 2 is filled.
            const size_t count = field.type->count(value);
            field.type->resize(value, count + 1);
            ReadRecord(element, one, *field.type->item, field.type->at(value, count));
        }
    return true;
}

void TemplateBuilder::ReadRecord(const Element& element, pugi::xml_node xml, const FieldType& type, void* record)
{
    for (const Field& field : type.fields()) ReadRecords(element, xml, field, field.In(record));
    for (pugi::xml_attribute given : xml.attributes())
    {
        const std::string text = ValueOf(given, element.index);
        if (const Field* field = type.fields().Find(given.name())) Read(element, given.name(), text, *field->type, field->In(record));
        else Fault({xml, nullptr, 0}, given.name(), text, Format("is no field of {0}", xml.name()));
    }
}

void TemplateBuilder::CheckAttributes(const Element& element)
{
    for (pugi::xml_attribute given : element.xml.attributes())
    {
        const auto has = [&](const Component* component) { return component->Class().fields().Find(given.name()) != nullptr; };
        const bool isKnown = std::ranges::find(objectAttributes, std::string_view(given.name())) != objectAttributes.end() ||
                             std::ranges::any_of(element.object->Components(), has) || file_.WasPassedOn(element.xml, given.name());
        if (!isKnown) Fault(element, given.name(), given.value(), "is no field of its components");
    }
}

// ---- values ------------------------------------------------------------------------------------------------------------

std::vector<SceneObject*> TemplateBuilder::Find(const Element& element, std::string_view path) const
{
    return path.starts_with('/') ? root_->FindAll(path.substr(1)) : element.object->FindAll(path);
}

namespace
{
template<class T> bool Take(const std::optional<T>& read, void* value) // of the field's own type
{
    // When nothing was read the field keeps its value, and the false becomes a log line in Read.
    if (read) *static_cast<T*>(value) = *read;
    return read.has_value();
}

bool ReadPlain(const FieldType& type, void* value, const std::string& text)
{
    switch (type.kind)
    {
    case FieldType::Bool: return ReadArg(text, *static_cast<bool*>(value));
    case FieldType::Int: return Take(ReadInt(text), value);
    case FieldType::Long: return Take(ReadLong(text), value);
    case FieldType::Float: return Take(ReadFloat(text), value);
    case FieldType::Double: return Take(ReadDouble(text), value);
    case FieldType::Enum: return Take(type.names ? ReadEnum(type.names(), text) : ReadInt(text), value);
    case FieldType::Text: return Take(std::optional(text), value);
    case FieldType::NullText: return Take(std::optional(std::optional(text)), value);
    case FieldType::Other: return type.owner && static_cast<const TextReader*>(type.owner)->read(value, text);
    default: return false;
    }
}
}

void TemplateBuilder::Read(const Element& element, std::string_view name, std::string_view text, const FieldType& type, void* value)
{
    if (type.kind == FieldType::Reference)
    {
        if (Trim(text).empty()) return; // stays none, whatever nodes there are
        const std::vector<SceneObject*> found = Find(element, Trim(text));
        if (found.size() != 1) Fault(element, name, text, found.empty() ? "finds no node" : "finds more than one node");
        else if (!Refer(type, value, found[0])) Fault(element, name, text, "is a node without such a component");
        return;
    }
    if (type.kind == FieldType::List)
    {
        if (type.item->kind == FieldType::Reference) return ReadReferences(element, name, text, type, value);
        const auto parts = Trim(text).empty() ? std::vector<std::string_view>{} : Split(text, ',');
        // The list gets its full length first, so no entry moves while the others are filled.
        type.resize(value, parts.size());
        for (size_t i = 0; i < parts.size(); i++) Read(element, name, Trim(parts[i]), *type.item, type.at(value, i));
        return;
    }
    if (!ReadPlain(type, value, std::string(text))) return Fault(element, name, text, "cannot be read");
    // A BoundCall has no kind of its own; the address of its reader tells it apart and makes the
    // cast below valid.
    if (type.owner != &textReader<BoundCall>) return;

    // A row calls the screen that it will stand in, so the operation may belong to any class.
    Component* owner = nullptr;
    const auto& call = *static_cast<const BoundCall*>(value);
    if (!call.operation.empty() && !call.Find(*element.object, owner) && !ComponentClass::HasCall(call.operation))
        Fault(element, name, text, "is an operation that nobody has");
}

void TemplateBuilder::ReadReferences(const Element& element, std::string_view name, std::string_view text, const FieldType& type, void* list)
{
    size_t count = 0;
    for (std::string_view path : Split(text, ','))
    {
        path = Trim(path);
        if (path.empty()) continue;
        const std::vector<SceneObject*> found = Find(element, path);
        if (found.empty()) Fault(element, name, path, "finds no node");
        for (SceneObject* object : found)
        {
            type.resize(list, count + 1);
            // A node that does not fit is logged but keeps its place in the list, so the entries
            // after it do not move up.
            if (!Refer(*type.item, type.at(list, count), object)) Fault(element, name, path, "is a node without such a component");
            count++;
        }
    }
}

void TemplateBuilder::Fault(const Element& element, std::string_view name, std::string_view text, std::string_view fault) const
{
    file_.LogFault(element.xml, Format("{0}=\"{1}\" {2}", name, text, fault));
}
