/*
 * Builds the object tree in two passes that Work can pause after each step. First, elements are
 * popped from toBuild_, completed by the TemplateFile, turned into objects with components and a
 * place, and noted in built_, while their children are pushed for later steps. Once nothing waits,
 * bound_ walks through built_ and Bind handles each element. The builder owns the tree until Take
 * hands it over.
 */
#include "engine/templates/TemplateBuilder.h"

#include "engine/objects/SceneObject.h"

#include "base/Text.h"

namespace
{
bool IsPlain(std::string_view tag) { return tag == "Node" || tag == "Popup" || tag == "Page" || tag == "Scene"; }
}

TemplateBuilder::TemplateBuilder(std::string name, std::string xml) : file_(std::move(name), std::move(xml))
{
    // Without a root there is nothing to do: Work is done at once, Progress is 1 and Take gives
    // null.
    if (file_.Root()) toBuild_.push_back({file_.Root(), nullptr, 0});
}

TemplateBuilder::~TemplateBuilder()
{
    // Take clears root_, so only a tree that nobody took is destroyed here.
    if (root_) root_->Destroy();
}

SceneObject* TemplateBuilder::Take() { return std::exchange(root_, nullptr); }

float TemplateBuilder::Progress() const
{
    const size_t known = built_.size() + toBuild_.size();
    // Each known element counts twice, for building and for binding: 3 built, 1 waiting and none
    // bound give 3/8. The share can fall when an element brings in many children.
    return known == 0 ? 1 : float(built_.size() + bound_) / float(2 * known);
}

bool TemplateBuilder::Work(int steps)
{
    for (; steps > 0 && !toBuild_.empty(); steps--)
    {
        // A copy, since the entry is popped and Build itself adds to toBuild_.
        const Element next = toBuild_.back();
        toBuild_.pop_back();
        Build(next);
    }
    // Binding waits until the whole tree stands, so a field can refer to an object that comes
    // later in the text.
    for (; steps > 0 && toBuild_.empty() && bound_ < built_.size(); steps--) Bind(built_[bound_++]);
    return toBuild_.empty() && bound_ == built_.size();
}

std::string TemplateBuilder::ValueOf(pugi::xml_attribute attribute, int index)
{
    std::string value = attribute.value();
    // With index 3, "{i:00}" becomes the format "{0:00}" and then "03". Other braces, such as
    // "{id}", stay as they are.
    for (size_t open = 0; index > 0 && (open = value.find("{i", open)) != std::string::npos; open++)
    {
        const size_t close = value.find('}', open);
        if (close == std::string::npos) break;
        const std::string picture = value.substr(open + 2, close - open - 2);
        if (picture.empty() || picture[0] == ':') value.replace(open, close - open + 1, Format("{0" + picture + "}", index));
    }
    return value;
}

// ---- objects and components --------------------------------------------------------------------------------------------

void TemplateBuilder::AddComponents(const Element& element)
{
    const std::string tag = element.xml.name();
    // The component of the tag comes before those of `is`: a Button with is="A, B" gives
    // "Button,A, B".
    const std::string classes = (IsPlain(tag) ? "" : tag + ",") + ValueOf(element.xml.attribute("is"), element.index);
    for (std::string_view part : Split(classes, ','))
    {
        const std::string_view wanted = Trim(part);
        if (wanted.empty()) continue;
        if (const ComponentClass* made = ComponentClass::Find(wanted)) element.object->Add(*made)->OnFilling();
        else file_.LogFault(element.xml, Format("there is no component {0}", wanted));
    }
}

void TemplateBuilder::Build(const Element& element)
{
    const auto [xml, parent, index] = element;
    const std::string_view tag = xml.name();
    file_.Complete(xml);

    std::vector<Element> inside;
    // Repeat and Use make no object of their own; their children get the parent that was meant for
    // them. A Use keeps the index of the Repeat around it.
    if (tag == "Repeat" || tag == "Use")
    {
        const int times = tag == "Use" ? 1 : xml.attribute("n").as_int();
        if (times < 1) file_.LogFault(xml, Format("Repeat needs a number above 0, not n=\"{0}\"", xml.attribute("n").value()));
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

        AddComponents(built);
        Place(built, tag != "Node" && tag != "Scene");
        for (pugi::xml_node child : xml.children())
            if (child.type() == pugi::node_element && !IsRecord(object, child.name())) inside.push_back({child, object, index});
    }
    // Reversed because Work takes from the end: the first child is built with all that is below it
    // before the second, which keeps the order of the text.
    toBuild_.insert(toBuild_.end(), inside.rbegin(), inside.rend());
}
