/*
 * Turns reports that arrive at any time into a state that holds still for a frame. Reports of
 * fingers wait in a queue, from which NextFrame takes them in order until one has to wait for
 * another frame. Wheel, pressed keys and typed text gather in a second set that becomes the
 * current one at the same moment; then the keyboard on the screen reads the new keys. Held keys
 * and the unfinished syllable change at once.
 */
#include "engine/Touches.h"

#include "engine/Engine.h"
#include "engine/widgets/KeyboardBar.h"

#include "base/Text.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

namespace
{
struct Report
{
    enum Kind
    {
        Press,
        Move,
        Release,
        Cancel
    } kind;
    int finger;
    // Release and Cancel leave it empty: the touch ends at its last position.
    Vector2 at;
};
std::vector<Report> reports;
std::vector<Touch> touches;
Vector2 pointer;
float wheel = 0, nextWheel = 0;
double latest = 0;

struct KeyStates
{
    std::set<std::string, std::less<>> down, up;
    std::string typed;
};
KeyStates keys, nextKeys;
// Lasts from press to release, however many frames that takes.
std::set<std::string, std::less<>> held;
std::string composing;

Touch* FindTouch(int finger)
{
    const auto found = std::ranges::find(touches, finger, &Touch::finger);
    return found == touches.end() ? nullptr : &*found;
}

bool IsOver(const Touch& touch) { return touch.phase == Touch::Ended || touch.phase == Touch::Cancelled; }

// False when this report must wait for the next frame: one frame shows only one change of a finger.
bool Take(const Report& report)
{
    // Stands before the checks, so the pointer also follows a mouse with no button down. A report
    // that has to wait only sets the same place again.
    if (report.finger == 0 && (report.kind == Report::Press || report.kind == Report::Move)) pointer = report.at;
    Touch* touch = FindTouch(report.finger);
    if (report.kind == Report::Press)
    {
        if (touch)
        {
            // Down twice: its release got lost. Without an end of the old touch the new one would wait for ever.
            if (touch->phase == Touch::Moved || touch->phase == Touch::Stationary) touch->phase = Touch::Cancelled;
            // The press stays in the queue: this frame still shows the old touch, NextFrame
            // removes it once it is over, and then the press begins a new one.
            return false;
        }
        touches.push_back({report.finger, Touch::Began, report.at, {}});
        return true;
    }
    if (!touch || IsOver(*touch)) return true;      // nothing is known of such a finger
    if (touch->phase == Touch::Began) return false; // for its first frame a finger stays where it came down
    if (report.kind == Report::Move)
    {
        // Moves of one frame add up: from 10 to 12 to 15 gives a delta of 5.
        touch->delta = touch->delta + (report.at - touch->position);
        touch->position = report.at;
        touch->phase = Touch::Moved;
        return true;
    }
    // A release may follow moves in the same frame; their delta stays with the ended touch.
    touch->phase = report.kind == Report::Release ? Touch::Ended : Touch::Cancelled;
    return true;
}
}

const std::vector<Touch>& Touches::All() { return touches; }
Vector2 Touches::Pointer() { return pointer; }
double Touches::Latest() { return latest; }
float Touches::Wheel() { return wheel; }
void Touches::Press(Vector2 pixel, int finger) { reports.push_back({Report::Press, finger, pixel}); }
void Touches::Move(Vector2 pixel, int finger) { reports.push_back({Report::Move, finger, pixel}); }
void Touches::Release(int finger) { reports.push_back({Report::Release, finger, {}}); }
void Touches::TurnWheel(float steps) { nextWheel += steps; }

void Touches::CancelAll()
{
    // A set, because a finger can be on the screen and in the queue at once. The cancels go behind
    // the waiting reports, so a finger that is yet to come down is still seen to begin.
    std::set<int> fingers;
    for (const Touch& touch : touches) fingers.insert(touch.finger);
    for (const Report& report : reports) fingers.insert(report.finger); // some come down only with the next frame
    for (int finger : fingers) reports.push_back({Report::Cancel, finger, {}});
}

void Touches::NextFrame()
{
    // Comes before the reports are taken: as long as the old touch is in the list, a new press of
    // the same finger must wait.
    std::erase_if(touches, IsOver);
    for (Touch& touch : touches)
    {
        touch.phase = Touch::Stationary;
        touch.delta = {};
    }
    // The first report that must wait also holds back those behind it, of other fingers too, which
    // keeps their order. Press and release between two frames thus show as Began, then Ended in
    // the next frame.
    size_t taken = 0;
    while (taken < reports.size() && Take(reports[taken])) taken++;
    reports.erase(reports.begin(), reports.begin() + long(taken));
    if (!touches.empty()) latest = Time::RealNow();

    wheel = std::exchange(nextWheel, 0.0f);
    keys = std::exchange(nextKeys, {});
    // Needs the keys exchanged above, and runs before others can ask for Return or Escape.
    TouchKeyboard::Read();
}

void Touches::Forget()
{
    reports.clear();
    touches.clear();
    latest = 0;
    keys = nextKeys = {};
    held.clear();
    composing.clear();
    TouchKeyboard::Hide();
}

// ---- keys --------------------------------------------------------------------------------------------------------------

bool Keyboard::WentDown(std::string_view key) { return keys.down.contains(key); }
bool Keyboard::Take(std::string_view key)
{
    const auto found = keys.down.find(key);
    if (found == keys.down.end()) return false;
    // Only the press is used up; IsHeld and WentUp still tell of the key.
    keys.down.erase(found);
    return true;
}

bool Keyboard::WentUp(std::string_view key) { return keys.up.contains(key); }
bool Keyboard::IsHeld(std::string_view key) { return held.contains(key); }
const std::string& Keyboard::Typed() { return keys.typed; }
const std::string& Keyboard::Composing() { return composing; }

void Keyboard::Press(std::string_view key)
{
    nextKeys.down.emplace(key);
    held.emplace(key);
}

void Keyboard::Release(std::string_view key)
{
    // A key tapped between two frames is in both `down` and `up` of the next one, though it is no
    // longer held.
    nextKeys.up.emplace(key);
    if (const auto found = held.find(key); found != held.end()) held.erase(found);
}

void Keyboard::Type(std::string_view text) { nextKeys.typed += text; }
void Keyboard::Compose(std::string_view text) { composing = text; }

// ---- the keyboard on the screen ----------------------------------------------------------------------------------------

namespace
{
TouchKeyboard::Status status = TouchKeyboard::Closed;
std::string written;
size_t limit = 0;

void RemoveLastCharacter(std::string& text)
{
    while (!text.empty() && (text.back() & 0xC0) == 0x80) text.pop_back();
    // The loop drops the trailing bytes of a UTF-8 character, this line its first byte. "é" is C3
    // A9: A9 goes in the loop, C3 here.
    if (!text.empty()) text.pop_back();
}
}

void TouchKeyboard::Show(const std::string& text, int characterLimit, bool hasOwnField)
{
    if (!hasOwnField) KeyboardBar::Show();
    composing.clear();
    status = Open;
    // Set before SetText, which cuts the text to it. Negative limits become 0, which is none.
    limit = size_t(std::max(characterLimit, 0));
    SetText(text);
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StartTextInput();
}

void TouchKeyboard::Hide()
{
    if (status == Open && SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
    status = Closed;
    composing.clear();
}

void TouchKeyboard::Finish(Status how)
{
    if (status != Open) return;
    // The syllable must be added before Hide clears it, and the limit applies to it as well. Hide
    // also sets Closed, so `how` is stored last.
    SetText(written + composing);
    Hide();
    status = how;
}

std::string TouchKeyboard::Shown() { return written + composing + (std::fmod(Time::RealNow(), 1.0) < 0.5 ? "|" : ""); }

TouchKeyboard::Status TouchKeyboard::GetStatus() { return status; }
const std::string& TouchKeyboard::Text() { return written; }

void TouchKeyboard::SetText(const std::string& text)
{
    written = text;
    while (limit > 0 && CodePointCount(written) > limit) RemoveLastCharacter(written);
}

void TouchKeyboard::Read()
{
    if (status != Open) return;
    if (!keys.typed.empty()) SetText(written + keys.typed);
    // While a syllable is being put together, Backspace doesn't touch the written text. Letters of
    // the same frame are added first, so it removes the last of them.
    if (Keyboard::WentDown("Backspace") && composing.empty()) RemoveLastCharacter(written);
    if (Keyboard::Take("Return") || Keyboard::Take("Keypad Enter")) Finish(Done);
    else if (Keyboard::Take("Escape")) Finish(Cancelled);
}
