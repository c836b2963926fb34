// A picture that can be drawn into any rectangle: one of the packed sheets ("RewardItemIcon/coin"), a drawn shape
// ("shapes/window"), or one from outside. A small value to be kept and passed on; none when there is no such picture.
#pragma once

#include "engine/sprites/Pixels.h"
#include "engine/sprites/Sheets.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Painter;

struct Brush // how a sprite is to be drawn
{
    enum Fill
    {
        Whole,
        FromLeft,
        FromRight,
        FromBottom,
        FromTop,
        Clockwise
    };

    Color color;
    float alpha = 1;
    float grey = 0; // 0 in colour, 1 without
    Fill fill = Whole;
    float amount = 1;       // of the fill, 0 to 1
    bool isPressed = false; // of a drawn shape: sunk, with less shadow
    Vector2 shift{};        // of a repeated picture: its start, in shares of its size
    bool isRepeated = false;
};

class SpriteSource
{
public:
    std::string name;
    Vector2 size; // canvas units; of a drawn shape the least that looks right
    virtual ~SpriteSource() = default;
    // `area`: lower left corner and size in the units that `place` turns into pixels of the window.
    virtual void Draw(Painter& painter, const Matrix& place, const Rect& area, const Brush& brush) = 0;
    virtual Pixels Read(int width, int height) const = 0; // as a picture of that many pixels
    // For callers that set the corners themselves: where the picture lies on a shared sheet, made for `scale` pixels a unit.
    // Drawn shapes have no such place.
    virtual Region OnSheet(float scale)
    {
        (void)scale;
        return {};
    }

    // The same in less time, if the picture was drawn in about this size before; else null. `scale` is squared.
    const Region* Ready(float scale) const
    {
        return readyAge_ == Sheets::Age() && scale > readyAbove_ && scale <= readyTo_ ? &ready_ : nullptr;
    }

protected:
    Region ready_;
    float readyAbove_ = 0, readyTo_ = 0;
    uint32_t readyAge_ = 0;
};

class Sprite
{
public:
    Sprite() = default;
    explicit Sprite(std::shared_ptr<SpriteSource> source) : source_(std::move(source)) {}

    explicit operator bool() const { return source_ != nullptr; }
    bool operator==(const Sprite&) const = default;
    const std::string& Name() const; // without that of its sheet; "" when none
    Vector2 Size() const { return source_ ? source_->size : Vector2{}; }
    SpriteSource* operator->() const { return source_.get(); }

private:
    std::shared_ptr<SpriteSource> source_;
};

bool ReadValue(std::string_view text, Sprite& value); // "atlas/sprite", as templates name it; "" is none
template<> struct FieldTypeOf<Sprite> : TextValueType<Sprite>
{
};

namespace Sprites
{
Sprite Find(std::string_view atlas, std::string_view name); // none when absent
Sprite Make(std::string name, Pixels pixels);               // of a picture from outside
std::vector<std::string> Names(std::string_view atlas);

// `bring` is asked for an atlas that is missing, and answers true when it is there now.
void AskForMissing(std::function<bool(const std::string& atlas)> bring);

void Forget(); // for a change of content while the program runs, and between tests
}
