/*
 * Parses a template and changes its document in place, so that the builder only has to walk
 * through children. Complete is called for an element before its children are read; it lets Looks
 * add the parts of a look, or copies a used template in below the Use element. In both cases
 * FillIn replaces {name} places with attributes of the element that asked. Used templates are
 * parsed once and kept in used_, and the text is kept to count lines for the log.
 */
#include "engine/templates/TemplateFile.h"

#include "engine/Resources.h"
#include "engine/drawing/Looks.h"

#include "base/Log.h"
#include "base/Text.h"

#include <algorithm>
#include <cctype>
#include <cstring>

TemplateFile::TemplateFile(std::string name, std::string text) : name_(std::move(name)), text_(std::move(text))
{
    const pugi::xml_parse_result read = document_.load_buffer(text_.data(), text_.size());
    if (read) return;
    const auto line = 1 + std::count(text_.begin(), text_.begin() + std::min(read.offset, ptrdiff_t(text_.size())), '\n');
    LogError("{0}:{1}: {2}", name_, line, read.description());
    // Drops what was parsed before the error, so Root is empty and no half template is built.
    document_.reset();
}

void TemplateFile::LogFault(pugi::xml_node element, const std::string& fault) const
{
    // Elements that came from a look or another template have no line in this text: the one that brought them in has.
    while (element && element.offset_debug() < 0) element = element.parent();
    const auto end = std::min(std::max<ptrdiff_t>(element.offset_debug(), 0), ptrdiff_t(text_.size()));
    LogWarning("{0}:{1}: {2}", name_, 1 + std::count(text_.begin(), text_.begin() + end, '\n'), fault);
}

bool TemplateFile::WasPassedOn(pugi::xml_node element, std::string_view attribute) const
{
    // The same hash under which Complete noted the names, so it has to be asked with a node of
    // this document.
    const auto names = passedOn_.find(element.hash_value());
    return names != passedOn_.end() && names->second.contains(attribute);
}

namespace
{
using Names = std::set<std::string, std::less<>>;

// Puts the attributes of `giver` where the elements below ask for them: text="{title}". What it does not have reads empty.
// Returns the names that were asked for.
void FillIn(pugi::xml_node element, pugi::xml_node giver, Names& asked)
{
    for (pugi::xml_attribute attribute : element.attributes())
    {
        std::string value = attribute.value();
        bool isChanged = false;
        for (size_t open = 0; (open = value.find('{', open)) != std::string::npos;)
        {
            const size_t close = value.find('}', open);
            const std::string name = value.substr(open + 1, close == std::string::npos ? close : close - open - 1);
            // {i} and {i:00} stay for the builder to count out, as do braces that are not closed
            // or do not begin with a letter.
            const bool isName = close != std::string::npos && !name.empty() && std::isalpha(uint8_t(name[0])) && name != "i" &&
                !name.starts_with("i:");
            if (!isName)
            {
                open++;
                continue;
            }
            const std::string_view given = giver.attribute(name.c_str()).value();
            value.replace(open, close - open + 1, given);
            // Goes on behind the inserted text, so braces in it are not filled in again; a
            // title="{title}" would otherwise never end.
            open += given.size();
            asked.insert(name);
            isChanged = true;
        }
        if (isChanged) attribute.set_value(value.c_str());
    }
    for (pugi::xml_node child : element.children()) FillIn(child, giver, asked);
}
}

void TemplateFile::Complete(pugi::xml_node element)
{
    if (!std::strcmp(element.name(), "Use"))
    {
        if (element.attribute("isUsed")) return; // a Repeat builds the element once more
        if (element.first_child()) LogFault(element, "Use takes no children; they are left out");
        element.remove_children();
        Use(element);
        // Set only after Use has handed on the attributes, or the mark would be copied to the
        // template's root. It is set after a failure too, so a Repeat logs that once.
        element.append_attribute("isUsed");
        return;
    }
    const pugi::xml_attribute look = element.attribute("look");
    if (!look) return;
    // Noted before the look adds its parts: the loop below fills in only what stands before the
    // element's own first child, and everything if it had none.
    const pugi::xml_node first = element.first_child();
    if (!Looks::Complete(element)) LogFault(element, Format("there is no look {0}", look.value()));
    for (pugi::xml_node added = element.first_child(); added && added != first; added = added.next_sibling())
        FillIn(added, element, passedOn_[element.hash_value()]);
    element.remove_attribute("look"); // so that a Repeat doesn't add its parts again
}

void TemplateFile::Use(pugi::xml_node element)
{
    const std::string path = element.attribute("path").value();
    // Copies stand inside their Use element, so a circle shows as a Use with the same path further
    // up, also when it runs through other templates.
    int depth = 0;
    for (pugi::xml_node above = element.parent(); above; above = above.parent())
        depth += !std::strcmp(above.name(), "Use") && path == above.attribute("path").value();
    std::unique_ptr<TemplateFile>& used = used_[path];
    // Resources are asked only while no parsed template is held; a path that was not found is
    // looked up again next time.
    const auto text = used ? std::nullopt : Resources::Text(path);
    if (text) used = std::make_unique<TemplateFile>(path + ".xml", *text);
    if (!used || depth > 0) return LogFault(element, depth > 0 ? path + " uses itself" : "there is no template " + path);
    if (!used->Root()) return;

    // A copy, since FillIn changes it and the kept template must still have its {name} places for
    // the next Use.
    pugi::xml_node root = element.append_copy(used->Root());
    Names asked{"path"};
    FillIn(root, element, asked);
    for (pugi::xml_attribute given : element.attributes())
    {
        // What a place asked for is used up; the rest overrides the root. With title="A" at="0 5"
        // and a {title} inside, only `at` goes to the root. `path` counts as asked from the start.
        if (asked.contains(given.name())) continue;
        root.remove_attribute(given.name());
        root.append_copy(given);
    }
}
