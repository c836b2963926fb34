// The XML text of one template, read and made ready for building: looks and used templates are put in place on the way.
#pragma once

#include <pugixml.hpp>

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>

class TemplateFile
{
public:
    TemplateFile(std::string name, std::string text);

    pugi::xml_node Root() const { return document_.document_element(); } // none when the text is no XML

    // Gives an element what its look adds, and a Use element the template that it names, as its child.
    void Complete(pugi::xml_node element);

    // Whether a look put an attribute of the element into the parts that it added: text="{title}".
    bool WasPassedOn(pugi::xml_node element, std::string_view attribute) const;

    // One line in the log, with the file and the line of the element.
    void LogFault(pugi::xml_node element, const std::string& fault) const;

private:
    void Use(pugi::xml_node element);

    std::string name_, text_;
    pugi::xml_document document_;
    std::map<size_t, std::set<std::string, std::less<>>> passedOn_; // by element
    std::map<std::string, std::unique_ptr<TemplateFile>>
        used_; // templates that Use elements name, kept since most are used several times
};
