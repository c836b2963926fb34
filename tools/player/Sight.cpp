/*
 * Finds nodes of the scene tree by a path, works out the pixel at which a node can be touched, and
 * prints the tree as text. Searches and descriptions go down from a node and turn back at a hidden
 * one, so whatever hangs below it counts as hidden too. ReachOf tests pixels with ObstacleAt,
 * which asks Touching for the topmost hit and lets Covers judge whether that is in the way.
 */
#include "tools/player/Sight.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Control.h"

#include <algorithm>

namespace
{
bool IsSeen(const SceneObject& node) { return node.IsActive() && node.Alpha() > 0.01f; }

const Text* LabelOf(const SceneObject& node)
{
    const Text* label = node.Get<Text>();
    return label && label->IsActiveAndEnabled() && !label->text.empty() ? label : nullptr;
}

void ForShownBelow(const SceneObject& above, const std::function<void(SceneObject&)>& call)
{
    for (SceneObject* child : above.Children())
    {
        if (!IsSeen(*child)) continue;
        call(*child);
        ForShownBelow(*child, call);
    }
}

bool IsCalled(const SceneObject& node, std::string_view name)
{
    if (!name.starts_with('=')) return node.Name() == name;
    const Text* label = LabelOf(node);
    return label && label->text == name.substr(1);
}

// The index counts over all tops together and works for labels too: `=Claim#1` is the second that
// says Claim. If no number follows the last #, the whole part is the name. An index past the end,
// or a negative one, finds nothing.
std::vector<SceneObject*> ShownBelow(const std::vector<SceneObject*>& tops, std::string_view part)
{
    const size_t mark = part.rfind('#');
    const auto index = mark == std::string_view::npos ? std::nullopt : ReadInt(part.substr(mark + 1));
    const std::string_view name = index ? part.substr(0, mark) : part;
    std::vector<SceneObject*> found;
    for (const SceneObject* top : tops)
        ForShownBelow(*top, [&](SceneObject& node) {
            // When one A holds another, A/B meets what lies below the inner one twice. It must
            // count once, or the indexes would shift.
            if (IsCalled(node, name) && std::ranges::count(found, &node) == 0) found.push_back(&node);
        });
    if (!index) return found;
    return size_t(*index) < found.size() ? std::vector{found[size_t(*index)]} : std::vector<SceneObject*>{};
}

std::vector<int> PlaceInTree(const SceneObject* node) // of two nodes, the one with the greater place is drawn over the other
{
    std::vector<int> place;
    // The root's index comes first, and vectors compare from the front: {0, 2, 5} is under {0, 3},
    // and a parent {0, 2} under its child {0, 2, 0}.
    for (; node; node = node->Parent()) place.insert(place.begin(), node->SiblingIndex());
    return place;
}

bool IsWithin(const SceneObject* node, const SceneObject& whole)
{
    while (node && node != &whole) node = node->Parent();
    return node != nullptr;
}

bool Covers(const SceneObject& hit, const SceneObject& node)
{
    // The node itself or a part of it, both of which IsWithin accepts, is no obstacle.
    if (IsWithin(&hit, node)) return false;
    if (!node.IsRect()) return true;
    // Two parts of one button: a touch on either goes to the same control.
    if (const Control* control = node.GetAbove<Control>(); control && control == hit.GetAbove<Control>()) return false;
    // A hit that is drawn under the node, such as the panel behind a label, hides nothing.
    return PlaceInTree(&hit) > PlaceInTree(&node);
}

std::string ObstacleAt(Vector2 pixel, const SceneObject& node)
{
    if (!Screen::Area().Contains(pixel)) return "is off the screen";
    for (const SceneObject* above = node.Parent(); above; above = above->Parent())
        if (const Graphic* frame = above->Get<Graphic>();
            frame && frame->isClip && frame->IsActiveAndEnabled() && !above->WorldRect().Contains(pixel))
            return "is clipped by " + above->Path();
    const SceneObject* hit = Touching::TopmostAt(pixel);
    return hit && Covers(*hit, node) ? "is covered by " + hit->Path() : "";
}

std::string LineOf(const SceneObject& node)
{
    std::string line = node.Name();
    for (const Component* component : node.Components()) line += Format(" <{0}>", component->Class().name);
    if (const Text* label = LabelOf(node)) line += Format(" \"{0}\"", label->text);
    std::ranges::replace(line, '\n', ' ');
    if (!node.IsRect()) return line + Format("  world {0:0.##} {1:0.##}", node.WorldPosition().x, node.WorldPosition().y);

    const float scale = Screen::CanvasScale();
    // From pixels, with y upwards, to the design canvas, with y downwards from its top: at scale
    // 2, a node 100 pixels above the middle is printed 50 above half the design height.
    const Vector2 middle = (Sight::Middle(node) - Screen::Size() * 0.5f) * (1 / scale);
    line += Format("  at {0:0} {1:0}, {2:0} x {3:0}", Screen::DesignSize.x / 2 + middle.x, Screen::DesignSize.y / 2 - middle.y,
        node.WorldRect().width / scale, node.WorldRect().height / scale);
    if (const Control* control = node.Get<Control>(); control && !control->IsInteractable()) line += "  (is switched off)";
    if (const std::string obstacle = node.Get<Touchable>() ? Sight::ReachOf(node).obstacle : ""; !obstacle.empty())
        line += "  (" + obstacle + ")";
    return line;
}

void DescribeInto(std::string& lines, const SceneObject& node, size_t depth)
{
    if (!IsSeen(node)) return;
    lines += std::string(depth * 2, ' ') + LineOf(node) + '\n';
    for (const SceneObject* child : node.Children()) DescribeInto(lines, *child, depth + 1);
}
}

std::vector<SceneObject*> Sight::Shown(std::string_view node)
{
    std::vector<SceneObject*> found{SceneObject::Top()};
    while (!node.empty())
    {
        // A label takes the whole rest, so it can only be the last part: Board/=1/5 looks for
        // "1/5" below Board.
        const size_t end = node.starts_with('=') ? node.size() : std::min(node.find('/'), node.size()); // texts may hold a "/"
        if (end > 0) found = ShownBelow(found, node.substr(0, end));
        node.remove_prefix(std::min(end + 1, node.size()));
    }
    return found;
}

std::string Sight::TextOf(const SceneObject& node)
{
    std::string texts;
    const auto add = [&](const SceneObject& each) {
        if (const Text* label = LabelOf(each)) texts += (texts.empty() ? "" : "|") + label->text;
    };
    add(node);
    ForShownBelow(node, add);
    return texts;
}

Vector2 Sight::Middle(const SceneObject& node)
{
    if (!node.IsRect() && Camera::Main())
    {
        const Vector3 point = Camera::Main()->WorldToScreen(node.WorldPosition());
        return {point.x, point.y};
    }
    const Rect area = node.WorldRect();
    return {area.x + area.width / 2, area.y + area.height / 2};
}

Sight::Reach Sight::ReachOf(const SceneObject& node)
{
    const Vector2 middle = Middle(node);
    const Vector2 size = node.IsRect() ? Vector2{node.WorldRect().width, node.WorldRect().height} : Vector2{};
    if (node.IsRect() && (size.x < 1 || size.y < 1)) return {{}, "has no size"};
    // The middle comes first, then places 0.3 of the size away: for 100 x 50 pixels, 30 to the
    // side and 15 up or down. So a node whose middle is covered can still be reached beside it.
    for (const float across : {0.0f, -0.3f, 0.3f})
        for (const float up : {0.0f, -0.3f, 0.3f})
            if (const Vector2 pixel = middle + size * Vector2{across, up}; ObstacleAt(pixel, node).empty()) return {pixel, ""};
    return {{}, ObstacleAt(middle, node)};
}

std::string Sight::Describe(const SceneObject& node)
{
    std::string lines;
    if (&node != SceneObject::Top()) DescribeInto(lines, node, 0);
    else
        for (const SceneObject* top : node.Children()) DescribeInto(lines, *top, 0);
    return lines;
}
