/*
 * Keeps one parsed style sheet in memory and answers questions about it. The first question that
 * goes through Get loads it; Read puts other XML in its place at once, and Forget drops it, so
 * that the next question loads it again. Colours and layers become values while loading, but
 * shapes and looks stay nodes of the document until FindShape or Complete needs them. A shape once
 * built is kept by name beside them and goes when they go.
 */
#include "engine/drawing/Looks.h"

#include "base/Log.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/sprites/Shape.h"

#include <pugixml.hpp>

#include <cstring>
#include <map>
#include <set>
#include <sstream>

namespace
{
// The nodes in `shapes` and `looks` are only handles into `document`, so all of this is made and
// dropped together. std::less<> lets a string_view be looked up without making a string of it.
struct Content
{
    std::string file;
    pugi::xml_document document;
    std::map<std::string, Color, std::less<>> colors;
    std::map<std::string, pugi::xml_node, std::less<>> shapes, looks;
    std::map<std::string, Sprite, std::less<>> made;
    std::vector<std::string> layers{"Default"};
};
std::unique_ptr<Content> content;

void Load(const std::string& xml, const std::string& file)
{
    content = std::make_unique<Content>();
    content->file = file;
    // Set before the elements are read, so a Colours element may give these names other values.
    content->colors = {{"white", {1, 1, 1, 1}}, {"black", {0, 0, 0, 1}}, {"none", {0, 0, 0, 0}}};
    if (const auto result = content->document.load_string(xml.c_str()); !result)
        LogError("{0} cannot be read at byte {1} ({2}); screens have no styles", file, result.offset, result.description());
    for (pugi::xml_node element : content->document.document_element())
    {
        const std::string name = element.attribute("name").value();
        if (!std::strcmp(element.name(), "Colours"))
        {
            for (pugi::xml_attribute color : element.attributes())
                if (!ReadValue(color.value(), content->colors[color.name()]))
                    LogWarning("{0}: {1} is no colour", file, color.value());
        }
        else if (!std::strcmp(element.name(), "Layers"))
        {
            content->layers.clear();
            std::istringstream words(element.child_value());
            for (std::string layer; words >> layer;) content->layers.push_back(layer);
        }
        else if (!std::strcmp(element.name(), "Shape")) content->shapes[name] = element;
        else if (!std::strcmp(element.name(), "Look")) content->looks[name] = element;
        else if (element.type() == pugi::node_element) LogWarning("{0}: nobody knows what <{1}> is", file, element.name());
    }
}

// Even a missing file leaves content behind, made from an empty root, so the warning comes once
// and not with each question.
Content& Get()
{
    if (!content)
    {
        const auto xml = Resources::Text("looks");
        if (!xml) LogWarning("There is no looks.xml; screens have no styles");
        Load(xml.value_or("<Looks/>"), "looks.xml");
    }
    return *content;
}

// Of "6 ink 45%" the width takes 6 and FindColor gets the rest. A missing attribute changes
// nothing, and "6" alone sets only the width: so a shape keeps what it took from the one it is
// like.
void ReadLine(pugi::xml_node shape, const char* name, ShapeStyle::Line& line) // "6 ink 45%"
{
    const std::string_view text = Trim(shape.attribute(name).value());
    if (text.empty()) return;
    const size_t space = text.find(' ');
    const auto width = ReadFloat(text.substr(0, space));
    if (width) line.width = *width;
    if (!width || (space != std::string_view::npos && !Looks::FindColor(text.substr(space), line.color)))
        LogWarning("{0}: {1}=\"{2}\" of the shape {3} is no line", content->file, name, text, shape.attribute("name").value());
}

// "moss, moss at 55%, moss-low": colours from the top; those without a place lie evenly between their neighbours.
std::vector<ShapeStyle::Stop> ReadGround(pugi::xml_node shape)
{
    std::vector<ShapeStyle::Stop> stops;
    const std::string_view text = shape.attribute("ground").value();
    const auto parts = Split(text, ',');
    for (size_t i = 0; i < parts.size() && !text.empty(); i++)
    {
        std::string_view part = Trim(parts[i]);
        // The place follows from the position in the list: three colours stand at 0, 0.5 and 1. In
        // the example above "at 55%" then moves the second from 0.5 to 0.55.
        ShapeStyle::Stop stop{parts.size() > 1 ? float(i) / float(parts.size() - 1) : 0, {}};
        if (const size_t at = part.find(" at "); at != std::string_view::npos)
        {
            const std::string_view place = Trim(part.substr(at + 4));
            stop.at = ReadFloat(place.substr(0, place.find('%'))).value_or(0) / 100;
            part = part.substr(0, at);
        }
        if (!Looks::FindColor(part, stop.color))
            LogWarning(
                "{0}: {1}, in the ground of the shape {2}, is no colour", content->file, part, shape.attribute("name").value());
        stops.push_back(stop);
    }
    return stops;
}

// The base shape fills the style first and the attributes here then overwrite it, so the order
// matters. The depth ends a circle: a shape that is like itself is read nine times, at depths 0 to
// 8.
void ReadShape(pugi::xml_node shape, ShapeStyle& style, int depth = 0)
{
    if (const char* like = shape.attribute("like").value(); *like && depth < 8) // as that one, but for what is said here
    {
        const auto found = content->shapes.find(like);
        if (found == content->shapes.end())
            LogWarning("{0}: there is no shape {1}, which {2} is like", content->file, like, shape.attribute("name").value());
        else ReadShape(found->second, style, depth + 1);
    }
    if (const auto radius = shape.attribute("radius"))
    {
        const auto parts = Split(Trim(radius.value()), ' ');
        style.radius = ReadFloat(parts.front()).value_or(0);
        // With a single number this becomes -1, so that no lower radius of the base shape stays
        // behind.
        style.lowerRadius = parts.size() > 1 ? ReadFloat(parts.back()).value_or(0) : -1;
    }
    ReadLine(shape, "ink", style.ink);
    ReadLine(shape, "rim", style.rim);
    ReadLine(shape, "light", style.light);
    ReadLine(shape, "foot", style.foot);
    ReadLine(shape, "drop", style.drop);
    style.glow = shape.attribute("glow").as_float(style.glow);
    if (const auto halo = shape.attribute("halo"); halo && !Looks::FindColor(halo.value(), style.halo))
        LogWarning(
            "{0}: {1}, the halo of the shape {2}, is no colour", content->file, halo.value(), shape.attribute("name").value());
    // Replaced as a whole, not stop by stop; an empty ground takes away the one of the base shape.
    if (shape.attribute("ground")) style.ground = ReadGround(shape);
}
}

// `value` is written only at the end, so a caller's colour survives a failure; Ink relies on that
// for its black. The share multiplies the colour's own alpha: "black 45%" has 0.45, "none 45%"
// still 0.
bool Looks::FindColor(std::string_view text, Color& value)
{
    text = Trim(text);
    float share = 1;
    if (text.ends_with('%'))
    {
        const size_t space = text.rfind(' ');
        // In "moss 45%" the space is at 4, and the two characters from 5 on are "45". Without a
        // space, npos + 1 wraps round to 0 and the next line refuses the text.
        const auto percent = ReadFloat(text.substr(space + 1, text.size() - space - 2));
        if (!percent || space == std::string_view::npos) return false;
        share = *percent / 100;
        text = Trim(text.substr(0, space));
    }
    Color color;
    if (text.starts_with('#'))
    {
        if (!ReadValue(text, color)) return false;
    }
    else
    {
        const auto found = Get().colors.find(text);
        if (found == Get().colors.end()) return false;
        color = found->second;
    }
    value = color;
    value.a *= share;
    return true;
}

Color Looks::Ink()
{
    Color ink{0, 0, 0, 1};
    FindColor("ink", ink);
    return ink;
}

// Each shape is built once, at the first request, and then comes from `made`. An unknown name
// gives an empty sprite and isn't remembered.
Sprite Looks::FindShape(std::string_view name)
{
    Content& all = Get();
    if (const auto made = all.made.find(name); made != all.made.end()) return made->second;
    const auto found = all.shapes.find(name);
    if (found == all.shapes.end()) return {};
    ShapeStyle style;
    ReadShape(found->second, style);
    return all.made.emplace(name, Sprite(std::make_shared<Shape>(std::string(name), style))).first->second;
}

std::vector<std::string> Looks::ShapeNames()
{
    std::vector<std::string> names;
    for (const auto& [name, element] : Get().shapes) names.push_back(name);
    return names;
}

bool Looks::Complete(pugi::xml_node element)
{
    std::set<std::string_view> seen;
    for (const char* name = element.attribute("look").value(); *name;) // a look may build on another one
    {
        const auto found = Get().looks.find(std::string_view(name));
        // A look met for the second time means a circle. What earlier looks have given stays in
        // the element even then.
        if (found == Get().looks.end() || !seen.insert(name).second) return false;
        const pugi::xml_node look = found->second;
        // Nearer looks go first and only gaps are filled, so the element wins over its look, and
        // that look over the one it builds on.
        for (pugi::xml_attribute given : look.attributes())
            if (std::strcmp(given.name(), "name") && std::strcmp(given.name(), "look") && !element.attribute(given.name()))
                element.append_copy(given);
        // Taken once per look, so that its parts keep their order in front of it. With own part E,
        // look A and its base B, the element ends up as B, A, E.
        const pugi::xml_node first = element.first_child();
        for (pugi::xml_node part : look) first ? element.insert_copy_before(part, first) : element.append_copy(part);
        name = look.attribute("look").value();
    }
    return true;
}

// The reference points into the content, so it ends with the next Read or Forget.
const std::vector<std::string>& Looks::Layers() { return Get().layers; }

void Looks::Read(const std::string& xml, const std::string& file) { Load(xml, file); }
void Looks::Forget() { content.reset(); }
