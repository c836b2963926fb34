#include "tools/show/Flaws.h"

#include "base/Text.h"
#include "engine/Screen.h"
#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/Scroll.h"

#include <algorithm>
#include <utility>

namespace
{
constexpr float SmallestLetters = 28, SmallestControl = 88;

// At the smallest size that the label may take and that can still be read.
bool Fits(Text& label)
{
    const float least = label.minSize > 0 ? std::min(label.fontSize, std::max(label.minSize, SmallestLetters)) : label.fontSize;
    const float given = std::exchange(label.fontSize, least);
    label.Changed();
    const Vector2 wanted = label.PreferredSize(), box = label.Owner()->Size();
    label.fontSize = given;
    label.Changed();
    const float leading = least * 0.5f; // a line is higher than its letters
    return (label.wrap || wanted.x <= box.x + 2) && wanted.y <= box.y + leading;
}

bool IsRaw(const std::string& text) // the id of a text, or one whose places were not filled
{
    return (text.size() == 6 && text[0] == '2' && ReadInt(text)) || text.find("{0") != text.npos;
}

bool IsOffScreen(const SceneObject& node)
{
    if (node.Path().find("/ButtonPanel/") != std::string::npos) return false; // the main menu folds away over the edge
    const Rect area = node.WorldRect();
    const Vector2 middle{area.x + area.width / 2, area.y + area.height / 2};
    return !node.GetAbove<Scroll>() && !Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(middle);
}

bool IsForFingers(const SceneObject& node) // some controls only show or keep a state
{
    const Graphic* graphic = node.Get<Graphic>();
    return node.Get<Control>() && node.IsRect() && node.Size().x > 0 && (!graphic || graphic->catchesTouches);
}

void Examine(SceneObject& node, std::vector<std::string>& flaws)
{
    if (!node.IsActive() || node.Alpha() < 0.01f) return;
    const auto complain = [&](const std::string& what) { flaws.push_back(node.Path() + " " + what); };
    if (Text* label = node.Get<Text>(); label && node.IsRect() && label->IsActiveAndEnabled() && !label->text.empty())
    {
        if (node.Name() != "Count" && IsRaw(label->text)) complain("says " + label->text);
        if (label->fontSize < SmallestLetters) complain(Format("has letters of {0:0}", label->fontSize));
        if (!Fits(*label)) complain("has no room for: " + label->text);
        if (IsOffScreen(node)) complain("is off the screen");
    }
    if (IsForFingers(node))
    {
        const Vector2 size = node.Size();
        if (std::min(size.x, size.y) < SmallestControl - 0.5f) complain(Format("is only {0:0} x {1:0}", size.x, size.y));
        if (IsOffScreen(node)) complain("is off the screen");
    }
    for (SceneObject* child : node.Children()) Examine(*child, flaws);
}
}

std::vector<std::string> FlawsOf(SceneObject& screen)
{
    std::vector<std::string> flaws;
    Examine(screen, flaws);
    return flaws;
}
