// A label. Its size is known at once after any change, also while the object has never been active; setting the text that
// it already shows costs nothing.
#pragma once

#include "engine/drawing/Graphic.h"
#include "engine/sprites/Sheets.h"

#include <string>
#include <string_view>
#include <vector>

struct Vertex;

struct TextAlign // shares of the free space to the left and below: "left top", "center", "right middle"
{
    float x = 0.5f, y = 0.5f;
    bool operator==(const TextAlign&) const = default;
};
bool ReadValue(std::string_view text, TextAlign& value);
template<> struct FieldTypeOf<TextAlign> : TextValueType<TextAlign>
{
};

class Text : public Graphic
{
public:
    void SetText(std::string_view newText);

    // <color=#ff8800>, <color=moss>, <size=40> and <b> count up to their closing tags, unless `markup` is off: it should be
    // for all that players and servers write. Where such a text is part of one with tags, Plain takes their effect away.
    static std::string Plain(std::string_view fromOutside);

    float PreferredWidth();  // without breaking its lines
    float PreferredHeight(); // with the width that the object has now
    float LongestLine();     // with the size that it has now
    Vector2 PreferredSize() override { return {PreferredWidth(), PreferredHeight()}; }

    // As templates give them; code that changes one of them, but for the colours, calls Changed.
    std::string text;
    float fontSize = 36, minSize = 0; // a text that does not fit shrinks down to minSize; 0: it never does
    bool bold = true, wrap = true, markup = true;
    TextAlign align;
    float lineSpacing = 1;
    float fat = 0;                        // by which large letters grow on all sides, rounder and fatter; a share of their size
    float outline = 0, rim = 0, drop = 0; // units around the letters, around the outline, and below both
    Color outlineColor{0, 0, 0, 1}, dropColor{0, 0, 0, 0.65f}; // the latter is that of the rim, too
    float soften = 0;                                          // how much of `color` is mixed into the colours of tags, 0 to 1
    Color foot; // the letters' colour is multiplied by this at their foot, and less and less above it
    void Changed();

    void Draw(Painter& painter, const Matrix& place, float alpha) override;
    void OnAdded() override;
    void OnFilled() override { Changed(); }
    FIELDS_OF(Graphic, text, fontSize, minSize, bold, wrap, markup, align, lineSpacing, fat, outline, outlineColor, rim, drop,
        dropColor, soften, foot)

private:
    struct Style
    {
        float size;
        bool isBold, hasColor;
        Color color;
    };
    struct Letter
    {
        char32_t character;
        float advance; // units
        Style style;
        float x = 0, y = 0; // of the pen on the base line, from the upper left corner of the rectangle downwards
    };
    struct Placed // pixels, as above
    {
        Region region;
        float x, y, baseLine;
        uint32_t letter;
        bool isColored;
    };

    float FatOf(char32_t c, float size) const; // units; characters of many strokes would clog
    void Read();
    void ReadTagged();
    void AddLetter(char32_t character, const Style& style);
    Vector2 Arrange(Vector2 area, float factor); // the size that the lines take
    void Fit(Vector2 area);
    void PlaceGlyphs();
    void ShadeFoot(Vertex* corners, const Placed& placed) const;

    std::vector<Letter> letters_;
    std::vector<Placed> fills_, outlines_, rims_;
    Vector2 area_, used_;
    float factor_ = 1;
    bool isRead_ = false, isArranged_ = false, hasColors_ = false, cutsWord_ = false;
    int lines_ = 0;
    uint32_t age_ = 0;
};
