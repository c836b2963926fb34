// Fingers on the screen and keys of the keyboard, as they stand in this frame. The mouse is the first finger.
#pragma once

#include "engine/Geometry.h"

#include <string>
#include <string_view>
#include <vector>

struct Touch
{
    enum Phase
    {
        Began,
        Moved,
        Stationary,
        Ended,
        Cancelled
    };

    int finger = 0;
    Phase phase = Began;
    Vector2 position, delta; // pixels, from the lower left corner
};

namespace Touches
{
const std::vector<Touch>& All(); // with those that have just left the screen
Vector2 Pointer();               // where the mouse is, also when nothing is pressed
double Latest();                 // real time at which a finger was last on the screen
float Wheel();                   // turned in this frame; away from the user is more than 0

// What the window, a test or a tool reports; it counts from the next frame on. A finger that comes and goes between two
// frames is seen in both states, one after the other.
void Press(Vector2 pixel, int finger = 0);
void Move(Vector2 pixel, int finger = 0);
void Release(int finger = 0);
void CancelAll();
void TurnWheel(float steps);

void NextFrame();
void Forget();
}

// Keys by name: "Escape" (also the phone's back key), "Return", "Backspace", "A", "F1".
namespace Keyboard
{
bool WentDown(std::string_view key); // in this frame
bool Take(std::string_view key);     // the same, and nobody after this one sees it
bool WentUp(std::string_view key);
bool IsHeld(std::string_view key);
const std::string& Typed();     // letters of this frame, while a field listens
const std::string& Composing(); // a syllable that is still being put together

void Press(std::string_view key);
void Release(std::string_view key);
void Type(std::string_view text);
void Compose(std::string_view text);
}

// The phone's keyboard on the screen. Whoever opened it asks each frame how far the player has got.
namespace TouchKeyboard
{
enum Status
{
    Closed,
    Open,
    Done,
    Cancelled
};

// A limit of 0 is none. What is written shows in a bar over everything, unless the caller has a field of its own for it.
void Show(const std::string& text, int characterLimit, bool hasOwnField = false);
void Finish(Status how); // Done or Cancelled, as by the player; a syllable that is being put together counts
void Hide();
Status GetStatus();
const std::string& Text();
void SetText(const std::string& text);
std::string Shown(); // with the unfinished syllable and a blinking cursor
void Read();         // what was typed in this frame; by the engine
}
