// Makes a tree of scene objects from a template, in steps that a background load can spread over frames.
//
// Of an element: its tag says which component it has (`Node`, `Popup`, `Page` and `Scene` are plain ones), `is` names further
// ones. `name` (else the tag), `active`, `layer`, `alpha`, `rotation` and `scale` are those of the object. Its place:
//
//     anchor   the point of the parent from which it is measured: "top left", "bottom", "center" (what is not said); "wide" and
//              "high" stretch with the parent, "fill" is both. Two numbers are a point, four an area, as shares of the parent.
//     at       how far its own corresponding point lies from there: at="20 -20" anchor="top left" is near that corner
//     size     "900 1180"; of what stretches, `margin` tells instead: one number, across and up, or left, bottom, right, top
//     pivot    the point around which it turns and grows; does not move it
//     position in the world, "x y z"
//
// An element of the interface without any of these fills its parent; in the world, elements are `Node`s whose components stand
// in `is`. All other attributes are fields of its components.
// <Repeat n="4"> builds what it holds so many times ({i} counts from 1, {i:00} with two digits); <Use path="..."/> puts in
// another template, whose places {name} take the attributes given here; the others go to its root element.
#pragma once

#include "engine/templates/TemplateFile.h"

#include <memory>
#include <vector>

class Component;
class SceneObject;
struct Field;
struct FieldType;

class TemplateBuilder
{
public:
    TemplateBuilder(std::string name, std::string xml);
    ~TemplateBuilder();

    bool Work(int steps);   // true when all is done
    float Progress() const; // 0 to 1
    SceneObject* Take();    // the root, outside the scene; null when the text is no XML

private:
    struct Element
    {
        pugi::xml_node xml;
        SceneObject* object; // while it waits to be built: its parent
        int index;           // within the innermost Repeat; 0: none
    };

    static std::string ValueOf(pugi::xml_attribute attribute, int index); // with {i} or {i:00} counted out
    static bool IsOfObject(std::string_view attribute); // an attribute of the object itself, and no field of a component

    void Build(const Element& element);
    void AddComponents(const Element& element);
    void Place(const Element& element, bool isInterface);
    void PlaceRect(const Element& element, bool isRect);
    template<class T> bool ReadOwn(const Element& element, const char* name, T& value) const;
    void Bind(const Element& element);
    void BindField(const Element& element, Component& component, const Field& field);
    bool IsRecord(const SceneObject* parent, std::string_view tag) const;
    bool ReadRecords(const Element& element, pugi::xml_node xml, const Field& field, void* value);
    void ReadRecord(const Element& element, pugi::xml_node xml, const FieldType& type, void* record);
    void Read(const Element& element, std::string_view name, std::string_view text, const FieldType& type, void* value);
    void ReadReferences(const Element& element, std::string_view name, std::string_view text, const FieldType& type, void* list);
    std::vector<SceneObject*> Find(const Element& element, std::string_view path) const;
    void CheckAttributes(const Element& element);
    void Fault(const Element& element, std::string_view name, std::string_view text, std::string_view fault) const;

    TemplateFile file_;
    SceneObject* root_ = nullptr;
    std::vector<Element> toBuild_; // the next one last
    std::vector<Element> built_;
    size_t bound_ = 0;
};
