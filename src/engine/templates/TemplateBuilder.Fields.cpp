// What the components of a template are given: their fields, from attributes and from the names of nodes.
#include "engine/templates/TemplateBuilder.h"
#include "engine/objects/Layout.h"
#include "engine/objects/SceneObject.h"
#include "engine/templates/BoundCall.h"

#include "base/Text.h"

#include <algorithm>

namespace
{
// Sets a reference to the object or to one of its components, as the field's type wants it.
bool Refer(const FieldType& type, void* reference, SceneObject* object)
{
    // For a reference, type.owner points to a RefAccess; the cast does not check that, so call
    // this with no other kind. The object itself is tried first, then its components in order, and
    // the first that `set` accepts stays.
    const auto& access = *static_cast<const RefAccess*>(type.owner);
    if (access.set(reference, object)) return true;
    return std::ranges::any_of(object->Components(), [&](Component* component) { return access.set(reference, component); });
}
}

void TemplateBuilder::Bind(const Element& element)
{
    for (Component* component : element.object->Components())
    {
        for (const Field& field : component->Class().fields()) BindField(element, *component, field);
        // Runs when this component has all its fields. Components after it, on this object or in
        // elements bound later, may still be unfilled.
        component->OnFilled();
    }
    Layout::Changed(*element.object); // its parent may have been arranged already, without this picture or spacing
    CheckAttributes(element);
}

void TemplateBuilder::BindField(const Element& element, Component& component, const Field& field)
{
    void* value = field.In(dynamic_cast<void*>(&component));
    const std::string name(field.name);
    // Even an empty attribute counts as given, so the search by name further down is not reached.
    if (const pugi::xml_attribute given = element.xml.attribute(name.c_str()))
        return Read(element, name, ValueOf(given, element.index), *field.type, value);

    // ReadRecords gives true for a record field even when the template has no such element, so a
    // record is never looked up as a node.
    if (ReadRecords(element, element.xml, field, value) || field.type->kind != FieldType::Reference) return;

    // Goes through everything below the object, but not the object itself. It collects all matches
    // instead of stopping at the first, so that two nodes of one name are logged rather than one
    // chosen by chance.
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
    // Not a fault: a reference that the template does not mention keeps the value it has.
    if (named.empty()) return;
    if (named.size() > 1) return Fault(element, name, "", Format("matches {0} nodes: say which, or \"\"", int(named.size())));
    if (!Refer(*field.type, value, named[0])) Fault(element, name, named[0]->Path(), "is a node without such a component");
}

bool TemplateBuilder::IsRecord(const SceneObject* parent, std::string_view tag) const
{
    // Build in effect sorts child elements with this: those named like a record field, or like a
    // list of records, hold data for ReadRecords. `item` is the type of a list's entries and is
    // null for other types.
    for (const Component* component : parent->Components())
        if (const Field* field = component->Class().fields().Find(tag))
            if (field->type->kind == FieldType::Record || (field->type->item && field->type->item->kind == FieldType::Record))
                return true;
    return false;
}

// Records are elements with the field's name. False when the field holds none.
bool TemplateBuilder::ReadRecords(const Element& element, pugi::xml_node xml, const Field& field, void* value)
{
    const std::string name(field.name);
    // A missing child is an empty node in pugixml, without attributes or children, so ReadRecord
    // then changes nothing.
    if (field.type->kind == FieldType::Record) ReadRecord(element, xml.child(name.c_str()), *field.type, value);
    else if (!field.type->item || field.type->item->kind != FieldType::Record) return false;
    else
        for (pugi::xml_node one : xml.children(name.c_str()))
        {
            const size_t count = field.type->count(value);
            field.type->resize(value, count + 1);
            // The entry's address is asked for after the resize, because growing the list may move
            // its entries.
            ReadRecord(element, one, *field.type->item, field.type->at(value, count));
        }
    return true;
}

void TemplateBuilder::ReadRecord(const Element& element, pugi::xml_node xml, const FieldType& type, void* record)
{
    // Records can hold records: child elements are read here, one level deeper with each call, and
    // the plain fields come from the attributes below. `element` stays that of the object, so
    // paths inside a record start at the object too.
    for (const Field& field : type.fields()) ReadRecords(element, xml, field, field.In(record));
    for (pugi::xml_attribute given : xml.attributes())
    {
        const std::string text = ValueOf(given, element.index);
        if (const Field* field = type.fields().Find(given.name()))
            Read(element, given.name(), text, *field->type, field->In(record));
        else Fault({xml, nullptr, 0}, given.name(), text, Format("is no field of {0}", xml.name()));
    }
}

void TemplateBuilder::CheckAttributes(const Element& element)
{
    for (pugi::xml_attribute given : element.xml.attributes())
    {
        const auto has = [&](const Component* component) { return component->Class().fields().Find(given.name()) != nullptr; };
        // An attribute passes if the object itself uses it, if at least one component has such a
        // field, or if the file says it was passed on. What remains, such as a misspelt field
        // name, is logged.
        const bool isKnown = IsOfObject(given.name()) || std::ranges::any_of(element.object->Components(), has) ||
            file_.WasPassedOn(element.xml, given.name());
        if (!isKnown) Fault(element, given.name(), given.value(), "is no field of its components");
    }
}

// ---- values ------------------------------------------------------------------------------------------------------------

std::vector<SceneObject*> TemplateBuilder::Find(const Element& element, std::string_view path) const
{
    // "/Panel/Icon" searches for "Panel/Icon" from the top of the tree, "Panel/Icon" from the
    // element's own object. All matches come back, so that callers can tell none from several.
    return path.starts_with('/') ? root_->FindAll(path.substr(1)) : element.object->FindAll(path);
}

namespace
{
template<class T> bool Take(const std::optional<T>& read, void* value) // `value` is a T
{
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
    // An enum without a list of names is written as its number.
    case FieldType::Enum: return Take(type.names ? ReadEnum(type.names(), text) : ReadInt(text), value);
    case FieldType::Text: return Take(std::optional(text), value);
    case FieldType::NullText: return Take(std::optional(std::optional(text)), value);
    // Types without a kind of their own bring a reader in type.owner; without one the text counts
    // as unreadable.
    case FieldType::Other: return type.owner && static_cast<const TextReader*>(type.owner)->read(value, text);
    default: return false;
    }
}
}

void TemplateBuilder::Read(
    const Element& element, std::string_view name, std::string_view text, const FieldType& type, void* value)
{
    if (type.kind == FieldType::Reference)
    {
        if (Trim(text).empty()) return; // field="" leaves it empty, although a node may have its name
        const std::vector<SceneObject*> found = Find(element, Trim(text));
        if (found.size() != 1) Fault(element, name, text, found.empty() ? "finds no node" : "finds more than one node");
        else if (!Refer(type, value, found[0])) Fault(element, name, text, "is a node without such a component");
        return;
    }
    if (type.kind == FieldType::List)
    {
        if (type.item->kind == FieldType::Reference) return ReadReferences(element, name, text, type, value);
        // An empty text means a list without entries, not a list with one empty entry.
        const auto parts = Trim(text).empty() ? std::vector<std::string_view>{} : Split(text, ',');
        type.resize(value, parts.size());
        // Each part goes through Read again as a value of the item type: "1, 2, 3" fills three
        // entries, and one that cannot be read is logged without stopping the rest.
        for (size_t i = 0; i < parts.size(); i++) Read(element, name, Trim(parts[i]), *type.item, type.at(value, i));
        return;
    }
    if (!ReadPlain(type, value, std::string(text))) return Fault(element, name, text, "cannot be read");
    if (type.owner != &textReader<BoundCall>) return;

    // A row calls the screen that it will stand in, so the operation may belong to any class.
    Component* owner = nullptr;
    const auto& call = *static_cast<const BoundCall*>(value);
    // Logged only if neither this object, nor one above it, nor any component class has the
    // operation. A name that exists in some other class passes here and is looked up again when
    // the call runs.
    if (!call.operation.empty() && !call.Find(*element.object, owner) && !ComponentClass::HasCall(call.operation))
        Fault(element, name, text, "is an operation that nobody has");
}

void TemplateBuilder::ReadReferences(
    const Element& element, std::string_view name, std::string_view text, const FieldType& type, void* list)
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
            // One path may find several nodes, so the length is not known before: paths that find
            // 2 and 1 nodes give 3 entries, in the order of the paths.
            type.resize(list, count + 1);
            if (!Refer(*type.item, type.at(list, count), object))
                Fault(element, name, path, "is a node without such a component");
            count++;
        }
    }
}

void TemplateBuilder::Fault(const Element& element, std::string_view name, std::string_view text, std::string_view fault) const
{
    // A log line reads like size="big" cannot be read. Only the XML node of the element is used,
    // which is why ReadRecord can pass one without an object.
    file_.LogFault(element.xml, Format("{0}=\"{1}\" {2}", name, text, fault));
}
