/*
 * Turns the names of nodes into touches. PlaceOf waits until a node can be reached and rests, and
 * gives its pixel; Press, MoveTo and Release hand the touch to the engine and run frames in
 * between, and the other gestures are built from these. finger_ keeps the last place: MoveTo
 * starts there, and Touch uses it to notice a quick second touch nearby. A press has to come
 * before a move and needs a release after it.
 */
#include "tools/player/Player.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/Scroll.h"
#include "net/NetworkDongle.h"
#include "tools/player/Sight.h"

#include <algorithm>

namespace
{
constexpr double Patience = 3;        // seconds, for a node to come within reach
constexpr double LongestMotion = 0.6; // a node that still moves after this is touched all the same

std::optional<Vector2> FirstInReach(const std::string& node)
{
    // Of several nodes with this name, the covered ones are passed over.
    for (const SceneObject* shown : Sight::Shown(node))
        if (const auto pixel = Sight::ReachOf(*shown).pixel) return pixel;
    return std::nullopt;
}
}

bool Player::CanTouch(const std::string& node) const { return FirstInReach(node).has_value(); }
bool Player::IsUsable(const std::string& control) const { return Find(control).Get<Control>()->IsInteractable(); }

Vector2 Player::PlaceOf(const std::string& node)
{
    std::optional<Vector2> place;
    // Rests when two looks, a frame apart, find it less than half a pixel away. The first look has
    // nothing to compare with and fails. Even when the time runs out, place keeps the latest look,
    // which is how a node that goes on moving gets touched.
    const auto isResting = [&] {
        const auto before = std::exchange(place, FirstInReach(node));
        return before && place && (*place - *before).Length() < 0.5f;
    };
    const auto isInReach = [&] { return CanTouch(node); };
    if (WaitFor(isInReach, Patience)) WaitFor(isResting, LongestMotion);
    if (!place && WaitFor(isInReach, Patience)) place = FirstInReach(node); // something has covered it for a moment
    if (place) return *place;
    // Find throws by itself if the node isn't shown at all, so the message below is for one that
    // is shown but blocked.
    const SceneObject& shown = Find(node);
    throw std::runtime_error(Format("{0} {1}", shown.Path(), Sight::ReachOf(shown).obstacle));
}

// When something else has just been touched at the same place, this touch must not pass for the second half of a double one.
void Player::Touch(const std::string& node)
{
    constexpr double TimeToLook = 0.35;
    constexpr float Near = 50;
    // Compared as an address and not followed, because the object may be gone by the next touch.
    static const void* touched = nullptr;
    const Vector2 place = PlaceOf(node);
    const bool isQuick = (place - finger_).Length() < Near && Time::RealNow() < Touches::Latest() + TimeToLook;
    const void* before = std::exchange(touched, Touching::TopmostAt(place));
    if (isQuick && touched != before) Wait(TimeToLook);
    // The pause may have moved the node, so a quick touch looks for it again.
    Tap(isQuick ? PlaceOf(node) : place);
    // While an answer is awaited the screen takes no touch. Who sees that nothing happens touches again.
    if (const SceneObject* hit = Touching::Current().hit.Get(); hit && hit->Get<NetworkDongle>()) Tap(PlaceOf(node));
}

bool Player::TapIfThere(const std::string& node)
{
    const auto place = FirstInReach(node);
    if (place) Tap(*place);
    return place.has_value();
}

void Player::TouchInMenu(const std::string& button)
{
    if (!CanTouch(button)) Touch("HideButton");
    Touch(button);
}

void Player::TouchTwice(const std::string& node)
{
    // Looked up once, because a second PlaceOf would put more frames between the two taps.
    const Vector2 place = PlaceOf(node);
    Tap(place);
    Tap(place);
}

void Player::Hold(const std::string& node, double seconds)
{
    Press(PlaceOf(node));
    Wait(seconds);
    Release();
}

void Player::Drag(const std::string& from, const std::string& to)
{
    // Both are found before the press, since PlaceOf can wait for seconds or throw, and the finger
    // would be down meanwhile.
    const Vector2 start = PlaceOf(from), end = PlaceOf(to);
    Press(start);
    MoveTo(end);
    Release();
}

void Player::Drag(const std::string& from, Vector2 by)
{
    Press(PlaceOf(from));
    MoveTo(finger_ + by * Screen::CanvasScale());
    Release();
}

void Player::ScrollTo(const std::string& node)
{
    WaitFor(node, Patience);
    for (int strokes = 0; strokes < 100; strokes++)
    {
        const SceneObject& wanted = Find(node);
        const Scroll* list = wanted.GetAbove<Scroll>();
        if (!list) throw std::runtime_error(node + " is in no list");
        const Rect area = list->Owner()->WorldRect();
        // way is the path from the node to the middle of the list, so middle - way below is the
        // node's own middle.
        const Vector2 middle = Sight::Middle(*list->Owner()), way = middle - Sight::Middle(wanted);
        if (area.Contains(middle - way) && CanTouch(node)) return;

        // A stroke stays within the list, and is 0 in a direction that doesn't scroll. In a list
        // 800 high it is at most 360, so a node 1000 away needs two strokes to come to 280, if the
        // list follows the finger.
        const Vector2 longest = Vector2{list->horizontal ? area.width : 0, list->vertical ? area.height : 0} * 0.45f;
        Press(middle);
        MoveTo(middle + Vector2{std::clamp(way.x, -longest.x, longest.x), std::clamp(way.y, -longest.y, longest.y)});
        Wait(0.3); // the list would swing on otherwise
        Release();
    }
    throw std::runtime_error(node + " does not come within reach");
}

void Player::Tap(Vector2 pixel)
{
    Press(pixel);
    Release();
}

void Player::TouchScreen() { Tap(Screen::Size() * 0.5f); }

void Player::Press(Vector2 pixel)
{
    Touches::Press(finger_ = pixel);
    Wait(0.05);
}

void Player::MoveTo(Vector2 pixel)
{
    // At 60 frames a second these are 12 moves, the last of which ends exactly at the pixel.
    const int frames = FramesIn(0.2);
    const Vector2 start = std::exchange(finger_, pixel);
    for (int frame = 1; frame <= frames; frame++)
    {
        Touches::Move(start + (pixel - start) * (float(frame) / float(frames)));
        Step();
    }
}

void Player::Release()
{
    Touches::Release();
    Step();
    Step();
}

void Player::PressKey(const std::string& key)
{
    Keyboard::Press(key);
    // Without this frame the key would go down and up between two frames.
    Step();
    Keyboard::Release(key);
    Step();
}

void Player::Type(const std::string& text)
{
    if (TouchKeyboard::GetStatus() != TouchKeyboard::Open) throw std::runtime_error("no field waits for \"" + text + "\"");
    Keyboard::Type(text);
    Step();
}
