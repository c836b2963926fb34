// The looks: every colour and shape of content/looks.xml by name, and how texts look in the game's languages.
#include "tools/gallery/gallery.h"

#include "engine/drawing/image.h"
#include "engine/drawing/text.h"
#include "engine/resources.h"

#include <pugixml.hpp>

#include <set>

namespace
{
void ShowLooks(const std::string& which)
{
    Ground({0.33f, 0.27f, 0.48f, 1});
    pugi::xml_document looks;
    // A missing file gives an empty document, over which both loops below run without doing
    // anything.
    looks.load_string(Resources::Text("looks").value_or("").c_str());
    std::set<std::string> colors;
    float y = 20;
    int index = 0;
    // Uses up one cell per call: y is the top of the current block and index the cell in it, both
    // read anew each time. The picture is returned so that colours can be written into it.
    const auto place = [&](const std::string& name, Vector2 size, int columns, std::string_view shape) {
        const Vector2 at{float(index % columns) * (1050 / float(columns)) + 20, y + float(index / columns) * (size.y + 44)};
        auto* object = new SceneObject(name, GalleryCanvas());
        // The places count downwards from the canvas's upper left corner while anchored positions
        // count upwards, hence the minus: (20, 108) becomes (20, -108).
        object->SetRect({.anchorMin = {0, 1}, .anchorMax = {0, 1}, .pivot = {0, 1}, .anchoredPosition = {at.x, -at.y}, .sizeDelta = size});
        auto* image = object->Add<Image>();
        image->sprite = Sprites::Find("shapes", shape);
        Label(name, {at.x, at.y + size.y + 4}, 19);
        index++;
        return image;
    };
    // The set lets a colour that several groups define appear once, with the value found first.
    for (pugi::xml_node group : looks.document_element().children("Colours"))
        for (pugi::xml_attribute color : group.attributes())
            if (std::string_view(color.name()).find(which) != std::string_view::npos && colors.insert(color.name()).second) ReadValue(color.value(), place(color.name(), {96, 44}, 9, "plain")->color);
    // Moves below the last row of colours, even one that is not full: 10 colours take 2 rows, so
    // 176 + 20.
    y += float((index + 8) / 9) * 88 + 20;
    index = 0;
    for (pugi::xml_node shape : looks.document_element().children("Shape"))
        if (const std::string name = shape.attribute("name").value(); name.find(which) != std::string::npos) place(name, {150, 78}, 6, name);
}

void ShowTexts(const std::string&)
{
    Ground({0.24f, 0.16f, 0.34f, 1});
    const char* const texts[] = {
        "Brindlemoor: merge cards, win lanes!", "카드를 합치고 황야를 지켜요! 1,284", "合成卡牌，守護荒野！ 1,284", "<color=sun>482.6K</color> 🪙  <color=brook>1,250</color> 💎"};
    float y = 40;
    // Sizes go from large to small, and each line moves y by 1.7 times its size, so 48 takes 81.6.
    for (const float size : {72.0f, 48.0f, 36.0f, 28.0f})
        for (const char* text : texts)
        {
            Label(text, {40, y}, size);
            y += size * 1.7f;
        }
}

const GalleryPage looks("looks", "every colour and shape by name; WHICH: part of their names", ShowLooks);
const GalleryPage texts("texts", "the game's languages in the sizes that are used", ShowTexts);
}
