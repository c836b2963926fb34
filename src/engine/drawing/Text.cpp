/*
 * Turns a string into placed glyphs in stages: Read splits it into styled letters, Fit looks for a
 * size and line width by calling Arrange again and again, PlaceGlyphs fetches the pictures in
 * whole pixels, and Draw paints them layer by layer. Each stage runs only when its mark (isRead_,
 * isArranged_, age_) says that the last result is out of date. Changed clears the first two, and
 * Fit resets the third whenever it arranges anew. Letters are measured at their full size, and
 * factor_ shrinks them afterwards.
 */
#include "engine/drawing/Text.h"

#include "base/Text.h"
#include "engine/Screen.h"
#include "engine/drawing/Looks.h"
#include "engine/drawing/Painter.h"
#include "engine/objects/Layout.h"
#include "engine/objects/SceneObject.h"
#include "engine/sprites/Glyphs.h"

#include <algorithm>

COMPONENTS(Text)

namespace
{
constexpr char32_t NoBreak = 0xA0;                       // a space between what belongs together: 10 seconds
constexpr char32_t NoSpace = 0x200B;                     // takes no room; after a "<" it keeps a tag from being one
constexpr char32_t FirstDense = 0x1100;                  // from here on are Hangul and ideographs
constexpr char32_t Joiner = 0x200D, EmojiStyle = 0xFE0F; // between and after emoji

// Small letters stay open and crisp: they are never fat, and their outline is thinner.
constexpr float SmallSize = 34, LargeSize = 44; // units, as it is shown; between them, letters grow as fat as they are meant
constexpr float WidestOutline = 0.09f;          // a share of the size
constexpr float Ascent = 0.9f, Descent = 0.2f;  // how far letters reach above and below the base line, as shares of their size

// Characters between which a line may end without a space. Korean words stay whole.
bool IsIdeograph(char32_t c)
{
    // Kana and full-width punctuation lie in these ranges too. The hole from U+3130 to U+318F
    // leaves out Korean letters, and the Korean syllables from U+AC00 on are in none of them.
    return (c >= 0x2E80 && c < 0xA960 && !(c >= 0x3130 && c < 0x3190)) || (c >= 0xF900 && c < 0xFB00) ||
        (c >= 0xFF00 && c < 0xFFE0) || (c >= 0x20000 && c < 0x40000);
}
// These may not begin a line after an ideograph, as the ones below may not end it before one.
bool BelongsToTheLeft(char32_t c)
{
    return std::u32string_view(U"、。，．！？：；）」』】》〉”’…·ー,.!?:;)]}%").find(c) != std::u32string_view::npos;
}
bool BelongsToTheRight(char32_t c) { return std::u32string_view(U"（「『【《〈“‘([{").find(c) != std::u32string_view::npos; }

bool MayBreakBetween(char32_t left, char32_t right)
{
    // In a run of spaces only the place after the last one counts, so the spaces stay at the end
    // of the old line and the new one starts with a letter.
    if (left == ' ') return right != ' ';
    if (left == NoBreak || right == NoBreak) return false;
    return (IsIdeograph(left) || IsIdeograph(right)) && !BelongsToTheLeft(right) && !BelongsToTheRight(left);
}
}

bool ReadValue(std::string_view text, TextAlign& value)
{
    // Read into a copy, so that an unknown word leaves `value` as it was. "center" and "middle"
    // set nothing: the axis keeps its default or what an earlier word gave it.
    TextAlign read;
    for (std::string_view word : Split(Trim(text), ' '))
    {
        if (word == "left") read.x = 0;
        else if (word == "right") read.x = 1;
        else if (word == "top") read.y = 1;
        else if (word == "bottom") read.y = 0;
        else if (word != "center" && word != "middle" && !word.empty()) return false;
    }
    value = read;
    return true;
}

void Text::SetText(std::string_view newText)
{
    if (text == newText) return;
    text = newText;
    Changed();
}

void Text::Changed()
{
    isRead_ = isArranged_ = false;
    // A text may change before it has an owner; then there is no layout to tell.
    if (Owner()) Layout::Changed(*Owner());
}

// "<b>" from a player's name, say, gets a NoSpace after the "<", so ReadTagged finds no tag of
// that name and shows the characters. AddLetter drops the NoSpace again. Going byte by byte works
// because in UTF-8 a "<" is never part of a longer character.
std::string Text::Plain(std::string_view fromOutside)
{
    std::string plain;
    for (char c : fromOutside)
    {
        plain += c;
        if (c == '<') AppendCodePoint(plain, NoSpace);
    }
    return plain;
}

float Text::FatOf(char32_t c, float size) const
{
    // At size 39, halfway between 34 and 44, a letter gets half its fat; from FirstDense on
    // characters get none.
    return c < FirstDense ? fat * size * std::clamp((size - SmallSize) / (LargeSize - SmallSize), 0.0f, 1.0f) : 0;
}

void Text::Read()
{
    if (isRead_) return;
    isRead_ = true;
    hasColors_ = false;
    letters_.clear();
    const bool hasTags = markup && text.find('<') != std::string::npos;
    if (hasTags) ReadTagged();
    else
        for (size_t at = 0; at < text.size();) AddLetter(NextCodePoint(text, at), {fontSize, bold, false, {}});
}

void Text::AddLetter(char32_t c, const Style& style)
{
    // Without the carriage return, "\r\n" counts as one line break.
    if (c == NoSpace || c == Joiner || c == EmojiStyle || c == '\r') return;
    if (c == U'…' && !letters_.empty() &&
        letters_.back().character < FirstDense) // the font's own character stands at half height, as ideographs want it
    {
        for (int dot = 0; dot < 3; dot++) AddLetter('.', style);
        return;
    }
    // The advance is in units at the style's full size; Arrange applies the factor. A fat letter
    // takes one and a half times its fat as extra room.
    letters_.push_back({c, c == '\n' ? 0 : Glyphs::Advance(c, style.isBold) * style.size + FatOf(c, style.size) * 1.5f, style});
    hasColors_ |= style.hasColor;
}

void Text::ReadTagged()
{
    // The bottom style is the text's own and has no tag, so `styles` is always one longer than
    // `open` and back() always exists.
    std::vector<Style> styles{{fontSize, bold, false, {}}};
    std::vector<std::string_view> open; // names of the tags that the later styles come from
    const std::string_view all = text;
    const auto readTag = [&](size_t begin) -> size_t { // how long it is; 0 when it is none
        const size_t end = all.find('>', begin);
        if (end == std::string_view::npos) return 0;
        const std::string_view tag = all.substr(begin + 1, end - begin - 1);
        if (tag.starts_with('/'))
        {
            // Only the innermost tag can be closed. In "<b><size=50>x</b>" the "</b>" is shown as
            // text, and both styles last to the end.
            if (open.empty() || open.back() != tag.substr(1)) return 0;
            open.pop_back();
            styles.pop_back();
            return end + 1 - begin;
        }
        Style style = styles.back();
        if (tag == "b") style.isBold = true;
        else if (tag.starts_with("color=") && Looks::FindColor(tag.substr(6), style.color)) style.hasColor = true;
        else if (const auto size = tag.starts_with("size=") ? ReadFloat(tag.substr(5)) : std::nullopt; size && *size > 0)
            style.size = *size;
        else return 0;
        // Kept without its value, so that "</size>" closes "<size=50>".
        open.push_back(tag.substr(0, tag.find('=')));
        styles.push_back(style);
        return end + 1 - begin;
    };
    for (size_t at = 0; at < all.size();)
    {
        // A "<" that begins no tag falls through and becomes a letter like others.
        if (const size_t length = all[at] == '<' ? readTag(at) : 0) at += length;
        else AddLetter(NextCodePoint(all, at), styles.back());
    }
}

// Breaks the letters into lines, sets their places and returns the size of the block. It counts in
// unshrunk units, so the area is divided by the factor and the results are multiplied by it: 300
// units at factor 0.5 give room for 600. The extra 0.01 keeps a rounding error from breaking a
// line that just fits.
Vector2 Text::Arrange(Vector2 area, float factor)
{
    const float room = wrap && area.x > 0 ? area.x / factor + 0.01f : INFINITY;
    float y = 0, widest = 0;
    cutsWord_ = false;
    lines_ = 0;
    // The second condition lets an empty text through once, so that it is as high as one line.
    for (size_t first = 0; first < letters_.size() || first == 0;)
    {
        size_t end = first, mayEnd = first;
        float width = 0, seen = 0, size = first < letters_.size() ? 0 : fontSize; // seen: without spaces at the end
        while (end < letters_.size() && letters_[end].character != '\n')
        {
            const Letter& letter = letters_[end];
            if (end > first && MayBreakBetween(letters_[end - 1].character, letter.character)) mayEnd = end;
            // Spaces may hang over the edge. The first letter of a line is taken however narrow
            // the area is; otherwise the loop would never move on.
            if (width + letter.advance > room && letter.character != ' ' && end > first)
            {
                if (mayEnd > first) end = mayEnd;
                else cutsWord_ = true;
                break;
            }
            width += letter.advance;
            end++;
        }
        // Measured anew, because the line may have gone back to an earlier break.
        width = 0;
        for (size_t i = first; i < end; i++)
        {
            width += letters_[i].advance;
            if (letters_[i].character != ' ') seen = width;
            size = std::max(size, letters_[i].style.size);
        }
        // Only a line break stands here, so its own style gives the height.
        if (size == 0) size = letters_[first].style.size; // an empty line
        const float height = size * Glyphs::LineHeight;
        y += first == 0 ? 0 : height * (lineSpacing - 1);
        // The free room is shared out by align.x: none of it goes to the left at 0, half at 0.5,
        // all at 1.
        float x = (area.x / factor - seen) * align.x;
        for (size_t i = first; i < end; i++)
        {
            letters_[i].x = x * factor;
            // The largest letter of a line sets the base line for all of them.
            letters_[i].y = (y + size * Glyphs::Ascent) * factor;
            x += letters_[i].advance;
        }
        y += height;
        lines_++;
        widest = std::max(widest, seen);
        if (end >= letters_.size()) break;
        // A line break belongs to neither line and is skipped; a wrapped line goes on with the
        // letter that found no room.
        first = letters_[end].character == '\n' ? end + 1 : end;
        if (first == letters_.size()) y += height; // the text ends with a line break
    }
    return {widest * factor, y * factor};
}

void Text::Fit(Vector2 area)
{
    Read();
    if (isArranged_ && area == area_) return;
    isArranged_ = true;
    area_ = area;
    // Makes Draw place the glyphs again, as their letters have moved.
    age_ = 0;
    const float least = minSize > 0 ? std::min(minSize, fontSize) : fontSize;
    const auto shrinksToFit = [&](bool mayCut) {
        // From 40 down to a minSize of 30 there are eleven tries, one unit apart. Without a
        // minSize the first is accepted, whether it fits or not.
        for (float size = fontSize; size >= least; size--)
        {
            used_ = Arrange(area, factor_ = size / fontSize);
            if (least == fontSize || (used_.x <= area.x + 0.5f && used_.y <= area.y + 0.5f && (mayCut || !cutsWord_)))
                return true;
        }
        return false;
    };
    // When the second round fails as well, the smallest size tried remains.
    if (!shrinksToFit(false)) shrinksToFit(true); // rather smaller than with a word cut in two, unless no size saves it

    // The lines are made as narrow as they can be without one more, so that no last word stands alone. Only a long text that
    // stands at one side fills its width.
    if (!wrap || (align.x != 0.5f && lines_ > 3) || cutsWord_ || area.y <= 0 || PreferredWidth() * factor_ <= area.x + 1) return;
    // Halves the range until 8 units are left: `enough` needs no more height, `tooNarrow` does or
    // is still untried. An area of 400 starts at 200 to 400 and takes five rounds.
    float tooNarrow = area.x / 2, enough = area.x;
    while (enough - tooNarrow > 8)
    {
        const float width = (tooNarrow + enough) / 2;
        (Arrange({width, area.y}, factor_).y > used_.y + 0.5f || cutsWord_ ? tooNarrow : enough) = width;
    }
    // The last try may have been a width that is too narrow, and its places are still in the
    // letters.
    used_ = Arrange({enough, area.y}, factor_);
    // The lines were aligned within the narrower width: centred, 300 of 400 units, they move 50 to
    // the right.
    for (Letter& letter : letters_) letter.x += (area.x - enough) * align.x;
}

// The width at full size when only the text's own line breaks count.
float Text::PreferredWidth()
{
    Read();
    float widest = 0, width = 0;
    for (const Letter& letter : letters_)
    {
        width = letter.character == '\n' ? 0 : width + letter.advance;
        widest = std::max(widest, width);
    }
    return std::ceil(widest);
}

float Text::PreferredHeight()
{
    // With minSize at 0 the text is measured at full size, and the height of 0 makes Fit leave out
    // the narrowing of lines. isArranged_ is cleared before, so that Fit can't return early, and
    // after, so that this trial isn't drawn.
    const float shrinking = std::exchange(minSize, 0);
    isArranged_ = false;
    Fit({Owner()->Size().x, 0});
    minSize = shrinking;
    isArranged_ = false;
    return std::ceil(used_.y);
}

float Text::LongestLine()
{
    Fit(Owner()->Size());
    return std::ceil(used_.x);
}

void Text::PlaceGlyphs()
{
    // Noted before the glyphs are looked up: if the sheets' age changes meanwhile, the next Draw
    // notices and places them again.
    age_ = Sheets::Age();
    fills_.clear();
    outlines_.clear();
    rims_.clear();
    // With align.y at 1 the block stands at the top and moves down by 0; at 0 by all the height
    // that is left.
    const float scale = Screen::CanvasScale(), down = (area_.y - used_.y) * (1 - align.y);
    // In 64ths of a pixel: 2 units at a scale of 1.5 are 3 pixels, so 192.
    const auto grownBy = [&](float units) { return int(std::lround(units * scale * 64)); };
    GlyphSet::Style style{};
    GlyphSet *fills = nullptr, *outlines = nullptr, *rims = nullptr;
    for (uint32_t i = 0; i < letters_.size(); i++)
    {
        const Letter& letter = letters_[i];
        if (letter.character == ' ' || letter.character == '\n') continue;
        const int pixels = int(std::lround(letter.style.size * factor_ * scale));
        // Worked back from whole pixels, so that outline and fat suit the size really used. An
        // outline of 4 on letters of 30 is held to 2.7.
        const float size = float(pixels) / scale, line = std::min(outline, size * WidestOutline);
        const GlyphSet::Style wanted{pixels, letter.style.isBold, 0, grownBy(FatOf(letter.character, size))};
        // The sets are fetched only when the style changes, not for each letter.
        if (!fills || wanted != style)
        {
            style = wanted;
            fills = &Glyphs::Set(style);
            if (line > 0) outlines = &Glyphs::Set({style.pixels, style.isBold, grownBy(line), style.fat});
            if (rim > 0) rims = &Glyphs::Set({style.pixels, style.isBold, grownBy(line + rim), style.fat});
        }
        const float x = std::round(letter.x * scale), y = std::round((letter.y + down) * scale);
        const auto add = [&](std::vector<Placed>& placed, const Glyph& glyph) {
            if (glyph.region.sheet) placed.push_back({glyph.region, x + glyph.left, y + glyph.top, y, i, glyph.isColored});
        };
        add(fills_, fills->Find(letter.character));
        if (outlines) add(outlines_, outlines->Find(letter.character));
        if (rims) add(rims_, rims->Find(letter.character));
    }
}

void Text::ShadeFoot(Vertex* corners, const Placed& placed) const
{
    const float size = letters_[placed.letter].style.size * factor_ * Screen::CanvasScale();
    // At 100 pixels the shade begins 90 above the base line and is full 20 below it, so on the
    // base line the share is 90 / 110, about 0.82.
    const float highest = placed.baseLine - size * Ascent, height = size * (Ascent + Descent);
    const auto shade = [&](Tint& tint, float y) {
        const float share = std::clamp((y - highest) / height, 0.0f, 1.0f);
        const auto multiplied = [&](uint8_t part, float factor) { return uint8_t(float(part) * (1 + (factor - 1) * share)); };
        tint.r = multiplied(tint.r, foot.r);
        tint.g = multiplied(tint.g, foot.g);
        tint.b = multiplied(tint.b, foot.b);
    };
    // Corners 0 and 1 are the upper ones; the renderer blends the tints down to the lower two.
    for (int i = 0; i < 4; i++) shade(corners[i].tint, i < 2 ? placed.y : placed.y + placed.region.height);
}

void Text::Draw(Painter& painter, const Matrix& place, float alpha)
{
    const Rect rect = Owner()->LocalRect();
    // Must come before the age is compared, since a new arrangement resets it.
    Fit({rect.width, rect.height});
    if (age_ != Sheets::Age()) PlaceGlyphs();

    const float scale = Screen::CanvasScale();
    // From pixels counted down from the rectangle's upper left corner to units counted upwards,
    // hence the negative height.
    Matrix pixels = place * Matrix{1 / scale, 0, 0, -1 / scale, rect.x, rect.Top()};
    if (pixels.b == 0 && pixels.c == 0) // upright letters stay sharp on whole pixels
    {
        pixels.x = std::round(pixels.x);
        pixels.y = std::round(pixels.y);
    }
    const auto draw = [&](const std::vector<Placed>& glyphs, float down, const Color& whole, bool isFill) {
        const Tint tint(whole, alpha), white({1, 1, 1, whole.a}, alpha);
        const auto tintOf = [&](const Placed& placed) {
            if (placed.isColored) return white;
            const Style& style = letters_[placed.letter].style;
            if (!style.hasColor) return tint;
            // soften 0 keeps the tag's colour and 1 gives the text's own: at 0.25, a tagged 1 over
            // an own 0.2 becomes 0.8.
            const auto softened = [&](float tagged, float own) { return tagged + (own - tagged) * soften; };
            const Color& tagged = style.color;
            return Tint({softened(tagged.r, whole.r), softened(tagged.g, whole.g), softened(tagged.b, whole.b), tagged.a},
                alpha * whole.a);
        };
        for (const Placed& placed : glyphs) // the area counts downwards here, as the pixels do
        {
            Vertex* corners = painter.Quads(placed.region.sheet, 1);
            // The height is negative so that Top() gives the smaller y, which is the upper edge
            // here.
            SetCorners(corners, pixels,
                {placed.x, placed.y + down + placed.region.height, placed.region.width, -placed.region.height}, placed.region,
                isFill && (hasColors_ || placed.isColored) ? tintOf(placed) : tint);
            if (isFill && foot != Color{} && !placed.isColored) ShadeFoot(corners, placed);
        }
    };
    // The shadow is cast by the outermost layer there is. From here on the order is from back to
    // front: each later layer covers the middle of the wider one before it.
    const auto& widest = rim > 0 ? rims_ : outline > 0 ? outlines_ : fills_;
    if (drop > 0) draw(widest, std::round(drop * scale), dropColor, false);
    if (rim > 0) draw(rims_, 0, dropColor, false);
    if (outline > 0) draw(outlines_, 0, outlineColor, false);
    draw(fills_, 0, color, true);
}

// Fit and Draw take their area from the owner's rectangle, so it is asked for as soon as there is
// an owner.
void Text::OnAdded()
{
    Graphic::OnAdded();
    Owner()->MakeRect();
}
