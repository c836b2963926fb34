/*
 * Walks through the shown objects in the order of drawing and writes a line for each flaw. The
 * Examiner judges labels and controls one by one and keeps in open_ the ink of labels that can
 * still be seen; an image drawn later takes those it covers out again. Overlaps can therefore be
 * sought only when the walk is over. To measure a label its font size is changed for a moment and
 * then put back.
 */
#include "tools/show/Flaws.h"

#include "base/Text.h"
#include "engine/Screen.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/Scroll.h"
#include "rules/DataGlobal.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>
#include <regex>
#include <utility>

namespace
{
constexpr float SmallestLetters = 28, SmallestControl = 88;

Vector2 SizeWithLetters(Text& label, float letters)
{
    // The label is told of both changes, so that it measures with the tried size and afterwards
    // shows the old one again.
    const float given = std::exchange(label.fontSize, letters);
    label.Changed();
    Vector2 size = label.PreferredSize();
    label.fontSize = given;
    label.Changed();
    // A wrapped line ends at the box, so for such a label only the height can be too much.
    if (label.wrap) size.x = std::min(size.x, label.Owner()->Size().x);
    return size;
}

bool Fits(Text& label, float letters, float leading = 0)
{
    const Vector2 wanted = SizeWithLetters(label, letters), box = label.Owner()->Size();
    // The width may be over by 2 units; the height only by what the caller allows as leading.
    return wanted.x <= box.x + 2 && wanted.y <= box.y + leading;
}

float LeastLetters(const Text& label) // the size to which a label may shrink and can still be read
{
    const float readable = label.markup ? SmallestLetters : 0; // what a player writes may be of any length
    // With markup, size 40 and minSize 20 give 28; without markup they give 20. A label of size 24
    // stays at 24, as the result never exceeds its own size, and one without minSize doesn't
    // shrink at all.
    return label.minSize > 0 ? std::min(label.fontSize, std::max(label.minSize, readable)) : label.fontSize;
}

// The pixels that its letters take, without the room above and below a line.
Rect InkOf(Text& label)
{
    // Shrinks by one at a time until the text fits or the least size is reached, and measures the
    // ink at that size.
    float letters = label.fontSize;
    while (letters > LeastLetters(label) && !Fits(label, letters)) letters--;
    const Rect box = label.Owner()->WorldRect();
    // Turns units into pixels by the height of the box. A quarter of the letter size is taken off
    // above and below.
    const float scale = box.height / label.Owner()->Size().y, leading = letters * 0.25f * scale;
    const Vector2 size = SizeWithLetters(label, letters) * scale;
    // align shares out the free room: with 100 pixels for 60 of text, 0.5 leaves 20 on the left.
    return {box.x + (box.width - size.x) * label.align.x, box.y + (box.height - size.y) * label.align.y + leading, size.x,
        size.y - 2 * leading};
}

Rect Common(const Rect& a, const Rect& b)
{
    // Rectangles that lie apart give a negative width or height. Meet relies on that, and its
    // limit of one pixel lets neighbours touch.
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.Right(), b.Right()) - x, std::min(a.Top(), b.Top()) - y};
}

bool Meet(const Rect& a, const Rect& b) { return Common(a, b).width > 1 && Common(a, b).height > 1; }

bool IsRaw(const std::string& text) // the id of a text, or one whose places were not filled
{
    return (text.size() == 6 && JsonTableMgr::Instance().FindString(text)) || text.find("{0") != text.npos;
}

bool IsForeign(const Text& label)
{
    // Takes out tags and the words that may stand in any language. Of the rest, three Latin
    // letters in a row count as a word, so a short unit passes.
    static const std::regex everywhere(
        "<[^>]*>|Brindlemoor|Brindle|moor|English|한국어|繁體中文|VIP|UTC|MAX|COMBO|Stage|GRADE|NOTICE|LOGIN|SUCCESS|FAILURE"),
        word("[A-Za-z]{3}");
    if (!label.markup) return false; // texts without markup are written by players
    const std::string text = std::regex_replace(label.text, everywhere, "");
    for (size_t at = 0; at < text.size();)
    {
        // This call moves at forward, which is why the loop has no step of its own.
        const char32_t letter = NextCodePoint(text, at);
        if (letter >= U'가' && letter <= U'힣' && DataGlobal::Language != SystemLanguage::Korean) return true;
        if (letter >= U'一' && letter <= U'龥' && DataGlobal::Language != SystemLanguage::ChineseTraditional) return true;
    }
    return DataGlobal::Language != SystemLanguage::English && std::regex_search(text, word);
}

bool IsOffScreen(const SceneObject& node, const Rect& needed)
{
    // The screen gets a pixel more on each side, so that rounding at the edge is no flaw.
    const Rect seen = Common(needed, {-1, -1, Screen::Size().x + 2, Screen::Size().y + 2});
    if (seen.width >= needed.width - 0.1f && seen.height >= needed.height - 0.1f) return false;
    const auto isIn = [path = node.Path()](const char* panel) { return path.find(panel) != path.npos; };
    // What lies in a Scroll may be beyond the edge, since it can be brought in.
    return !node.GetAbove<Scroll>() && !isIn("/ButtonPanel/") && !isIn("/cashPannel_/"); // these two fold away over the edge
}

bool IsForFingers(const SceneObject& node) // some controls only show or keep a state
{
    // A control without a graphic counts as one for fingers; one whose graphic catches no touches
    // does not.
    const Graphic* graphic = node.Get<Graphic>();
    return node.Get<Control>() && node.Size().x > 0 && (!graphic || graphic->catchesTouches);
}

// Goes through the screen in the order of drawing.
class Examiner
{
public:
    std::vector<std::string> flaws;

    // clip is a copy, so a clipping image narrows it for its own node's children and not for the
    // siblings that follow.
    void Examine(SceneObject& node, Rect clip)
    {
        if (!node.IsActive() || node.Alpha() < 0.01f || node.Name() == "Damage") return; // a fight's numbers fly as they like
        if (node.IsRect())
        {
            if (Text* label = node.Get<Text>(); label && label->IsActiveAndEnabled() && !label->text.empty()) Read(*label, clip);
            if (IsForFingers(node)) Feel(node);
            if (const Image* image = node.Get<Image>(); image && image->IsActiveAndEnabled())
            {
                const Rect area = Common(node.WorldRect(), clip);
                if (image->isClip) clip = area;
                // A picture that covers a label only in part also removes it; an image without a
                // sprite covers nothing.
                if (image->sprite) std::erase_if(open_, [&](const Written& below) { return Meet(below.ink, area); });
            }
        }
        for (SceneObject* child : node.Children()) Examine(*child, clip);
    }

    void FindOverlaps()
    {
        // Compares each pair once. open_ is in drawing order, so one was drawn after other and is
        // the label that lies on top.
        for (auto one = open_.begin(); one != open_.end(); one++)
            for (auto other = open_.begin(); other != one; other++)
                if (Meet(one->ink, other->ink) && one->label->text != other->label->text) // the same text twice is a shadow
                    Complain(*one->label->Owner(), "lies on " + other->label->Owner()->Path());
    }

private:
    struct Written
    {
        Text* label;
        Rect ink;
    };

    void Read(Text& label, const Rect& clip)
    {
        const SceneObject& node = *label.Owner();
        if (node.Name() != "Count" && IsRaw(label.text)) Complain(node, "says " + label.text);
        if (IsForeign(label)) Complain(node, "is in another language: " + label.text);
        if (label.fontSize < SmallestLetters) Complain(node, Format("has letters of {0:0}", label.fontSize));
        const float least = LeastLetters(label);
        if (!Fits(label, least, least / 2)) Complain(node, "has no room for: " + label.text); // a line is higher than its letters
        const Rect ink = InkOf(label);
        if (IsOffScreen(node, ink)) Complain(node, "is off the screen");
        // Only the part inside the clip is kept, so hidden rows of a list can't overlap with what
        // is beside the list.
        if (label.catchesTouches && Meet(ink, clip))
            open_.push_back({&label, Common(ink, clip)}); // labels of effects catch no touches
    }

    void Feel(const SceneObject& control)
    {
        const Vector2 size = control.Size();
        if (std::min(size.x, size.y) < SmallestControl - 0.5f) Complain(control, Format("is only {0:0} x {1:0}", size.x, size.y));
        const Rect area = control.WorldRect();
        // Looks at one pixel in the middle: a control may hang over the edge as long as its centre
        // can be touched.
        if (IsOffScreen(control, {area.x + area.width / 2, area.y + area.height / 2, 1, 1}))
            Complain(control, "is off the screen");
    }

    void Complain(const SceneObject& node, const std::string& what) { flaws.push_back(node.Path() + " " + what); }

    std::vector<Written> open_; // labels that no picture has been laid on so far
};
}

std::vector<std::string> FlawsOnScreen()
{
    Examiner examiner;
    for (SceneObject* top : SceneObject::Top()->Children()) examiner.Examine(*top, Screen::Area());
    examiner.FindOverlaps();
    return examiner.flaws;
}
