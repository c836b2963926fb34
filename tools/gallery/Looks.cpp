// The looks: every colour and shape of content/looks.xml by name, and how texts look in the game's languages.
#include "tools/gallery/Gallery.h"

#include "engine/Resources.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/templates/Templates.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <set>

namespace
{
void ShowLooks(const std::string& which)
{
    Ground({0.33f, 0.27f, 0.48f, 1});
    pugi::xml_document looks;
    // Without the file the document stays empty; pugixml then yields empty nodes, and the loops
    // below do nothing.
    looks.load_string(Resources::Text("looks").value_or("").c_str());
    std::set<std::string> colors;
    float y = 20;
    int index = 0;
    // Puts a named picture into the next free cell, counting from the current y, and returns it so
    // that the caller can colour it. With 9 columns and a height of 44, index 10 is column 1 of
    // row 1: x is about 137 and y is 20 + 88.
    const auto place = [&](const std::string& name, Vector2 size, int columns, std::string_view shape) {
        const Vector2 at{float(index % columns) * (1050 / float(columns)) + 20, y + float(index / columns) * (size.y + 44)};
        auto* image = NewNode(name, at, size, {0, 1})->Add<Image>();
        image->sprite = Sprites::Find("shapes", shape);
        Label(name, {at.x, at.y + size.y + 4}, 19);
        index++;
        return image;
    };
    // A name that occurs in several groups is shown once, the first time. The name is tested
    // before it is inserted and placed, so what is filtered out takes no cell. ReadValue writes
    // the colour straight into the new picture.
    for (pugi::xml_node group : looks.document_element().children("Colours"))
        for (pugi::xml_attribute color : group.attributes())
            if (std::string_view(color.name()).find(which) != std::string_view::npos && colors.insert(color.name()).second)
                ReadValue(color.value(), place(color.name(), {96, 44}, 9, "plain")->color);
    // Rounds up to whole rows of 9 before the shapes begin: 20 colours fill 3 rows, which moves y
    // by 284. The index must start again at 0, or the shapes would begin further down and to the
    // right.
    y += float((index + 8) / 9) * 88 + 20;
    index = 0;
    // A shape's name is also the name of its sprite, so each is drawn with itself.
    for (pugi::xml_node shape : looks.document_element().children("Shape"))
        if (const std::string name = shape.attribute("name").value(); name.find(which) != std::string::npos)
            place(name, {150, 78}, 6, name);
}

void ShowTexts(const std::string&)
{
    Ground({0.24f, 0.16f, 0.34f, 1});
    const char* const texts[] = {"Brindlemoor: merge cards, win lanes!", "카드를 합치고 황야를 지켜요! 1,284",
        "合成卡牌，守護荒野！ 1,284", "<color=sun>482.6K</color> 🪙  <color=brook>1,250</color> 💎"};
    float y = 40;
    // Every text in one size before the next size, with 1.7 times the size as line height: 122.4
    // for a size of 72.
    for (const float size : {72.0f, 48.0f, 36.0f, 28.0f})
        for (const char* text : texts)
        {
            Label(text, {40, y}, size);
            y += size * 1.7f;
        }
}

void ShowSprites(const std::string& atlas)
{
    Ground({0.24f, 0.16f, 0.34f, 1});
    const auto names = Sprites::Names(atlas);
    const Vector2 space = GalleryCanvas()->Size();
    // The side of a square cell if all pictures shared the page's area. The 8 extra cells and the
    // 5% leave room for a last row that is not full, and keep an empty atlas from dividing by
    // zero. 92 pictures on 1080 by 1920 give 136, so 7 to a row and 14 rows, 1904 high.
    const float side = std::floor(std::sqrt(space.x * space.y / float(names.size() + 8)) * 0.95f);
    // At least 1, because the loop divides by it.
    const int across = std::max(1, int(space.x / side));
    for (int i = 0; i < int(names.size()); i++)
    {
        const std::string& name = names[size_t(i)];
        const Vector2 at{float(i % across) * side, float(i / across) * side};
        // The picture has the upper 78% of the cell less a margin of 6 on each side; the name
        // begins at 76%, just below the picture's edge.
        auto* image = NewNode(name, at + Vector2{6, 6}, {side - 12, side * 0.78f - 12}, {0, 1})->Add<Image>();
        image->sprite = Sprites::Find(atlas, name);
        image->keepsShape = true;
        auto* label = Label(name, {at.x, at.y + side * 0.76f}, side / 7)->Get<Text>();
        label->minSize = 8;
        label->Owner()->SetSize({side - 8, side * 0.22f});
        label->Changed();
    }
}

// Both toggle groups begin with their first toggle on, and the second OK button is not
// interactable, so that this state can be seen beside the usual one.
constexpr const char* Controls = R"(<Popup look="window" title="OK!" size="960 1240">
  <Column margin="40 40 40 110" spacing="30">
    <Row is="ToggleGroup" size="800 92" spacing="14">
      <Toggle look="filter" text="전체" isOn="true"/><Toggle look="filter-tribe" tribe="human"/>
        <Toggle look="filter-tribe" tribe="fish"/>
    </Row>
    <Column is="ToggleGroup, SizeFitter" size="800 10" spacing="16"><Toggle look="choice" text="한국어" isOn="true"/>
      <Toggle look="choice" text="English"/></Column>
    <Row size="800 100" spacing="40"><Use path="Prefabs/2_UI/Profile/Switch" isOn="true"/>
      <Use path="Prefabs/2_UI/Profile/Switch"/></Row>
    <Slider look="slider" value="0.6"/>
    <Input look="field" text="Bram"/>
    <Row size="860 150" spacing="20"><Button look="moss" text="OK" size="260 130"/>
      <Button look="sun" text="OK" size="260 130" interactable="false"/><Button look="brook-icon" icon="emoji/🎁"/></Row>
  </Column>
  <Button look="close"/>
</Popup>)";

void ShowControls(const std::string&)
{
    Ground({0.24f, 0.16f, 0.34f, 1});
    Templates::Build(Controls, "controls", GalleryCanvas());
}

// Unlike on the other pages here, WHICH is the atlas itself and not a part of the names to look
// for.
const GalleryPage sprites(
    "sprites", "all pictures of an atlas by name; WHICH: RewardItemIcon, CommonComponentUI ...", ShowSprites);
const GalleryPage controls("controls", "toggles, fields and buttons, to be tried", ShowControls);
const GalleryPage looks("looks", "every colour and shape by name; WHICH: part of their names", ShowLooks);
const GalleryPage texts("texts", "the game's languages in the sizes that are used", ShowTexts);
}
