// 2,000 moving sprites and 200 changing labels through the scene tree, against the same picture by bare calls of SDL, in
// turns in one run.
#include "engine/drawing/Drawing.h"
#include "Frames.h"
#include "engine/Engine.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Text.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Canvas.h"
#include "engine/sprites/Glyphs.h"

#include <SDL2/SDL.h>

#include <cstdlib>

namespace
{
// Both sides draw the same square: Bare works its corners out from Side, while the tree gets a
// picture of Side by Side pixels.
constexpr int SpriteCount = 2000, LabelCount = 200, Side = 32;
constexpr float Width = 540, Height = 960;

struct Start
{
    float x, y, speed;
};
// Filled in main before MakeScene and Bare read it, so both sides move the same sprites from the
// same places at the same speeds.
std::vector<Start> starts;

class Mover : public Component
{
public:
    float speed = 0, turned = 0;
    void OnFrame() override
    {
        // In degrees, at most 5 a frame since speed lies between 0 and 1. Bare has to turn by the
        // same amount.
        turned += speed * 5;
        const Vector3 place = Owner()->Position();
        // Wraps at the right edge: 539.8 + 0.5 comes out at 0.3.
        Owner()->SetPosition({std::fmod(place.x + speed, Width), place.y});
        Owner()->SetRotation(turned);
    }
    FIELDS(speed)
};
class Counter : public Component
{
public:
    int step = 1;
    Ref<Text> label;
    // The text differs in every frame, so a label can't live off what it laid out before.
    void OnFrame() override { label->SetText(std::to_string(int(Time::Frame()) * step)); }
    FIELDS(step, label)
};
COMPONENTS(Mover, Counter)

// The same picture without an engine: what anybody would write who has only these 2,200 things to draw.
class Bare
{
public:
    // Copies the starts, so it has to be made after main has filled them.
    Bare(const Region& picture) : picture_(picture), moved_(starts), turned_(starts.size())
    {
        for (char32_t digit = '0'; digit <= '9'; digit++)
        {
            // Size 18 here and steps of 54 and 48 in Frame are half of what MakeScene gives its
            // labels: 36, 108 and 96.
            digits_[digit - '0'] = Glyphs::Set({18, true, 0}).Find(digit);
            // Each digit overwrites the last, so the advance of 9 stays and spaces all ten.
            advance_ = std::round(Glyphs::Advance(digit, true) * 18);
        }
    }

    void Frame()
    {
        frame_++;
        // Clearing keeps the capacity, so later frames hardly allocate.
        vertices_.clear();
        corners_.clear();
        for (size_t i = 0; i < moved_.size(); i++)
        {
            Start& at = moved_[i];
            at.x = std::fmod(at.x + at.speed, Width);
            turned_[i] += at.speed * 5 * Degree;
            // Half the side is multiplied in already: unturned, cos is 16 and sin 0, and the first
            // corner lies 16 left of and 16 above the middle.
            const float cos = std::cos(turned_[i]) * Side / 2, sin = std::sin(turned_[i]) * Side / 2;
            constexpr float xs[] = {-1, 1, 1, -1}, ys[] = {-1, -1, 1, 1};
            const Region& r = picture_;
            const float us[] = {r.left, r.right, r.right, r.left}, vs[] = {r.top, r.top, r.bottom, r.bottom};
            for (int k = 0; k < 4; k++)
                vertices_.push_back(
                    {{at.x + xs[k] * cos - ys[k] * sin, at.y + xs[k] * sin + ys[k] * cos}, {255, 255, 255, 255}, {us[k], vs[k]}});
        }
        for (int i = 0; i < LabelCount; i++)
        {
            // Ten labels to a row: label 57 starts at x = 7 * 54 = 378 and y = 5 * 48 + 20 = 260.
            float x = float(i % 10) * 54;
            const float y = float(i / 10) * 48 + 20;
            // The same product that Counter shows. It is positive, so there is no minus sign to
            // upset the index into digits_; after 600 frames the last label reads 120000.
            for (char digit : std::to_string(frame_ * (i + 1)))
            {
                const Glyph& glyph = digits_[digit - '0'];
                const Region& r = glyph.region;
                const float left = x + glyph.left, top = y + glyph.top;
                const float xs[] = {left, left + r.width, left + r.width, left},
                            ys[] = {top, top, top + r.height, top + r.height};
                const float us[] = {r.left, r.right, r.right, r.left}, vs[] = {r.top, r.top, r.bottom, r.bottom};
                for (int k = 0; k < 4; k++) vertices_.push_back({{xs[k], ys[k]}, {255, 255, 255, 255}, {us[k], vs[k]}});
                x += advance_;
            }
        }
        // Two triangles for four corners: the second quad gives 4, 5, 6 and 4, 6, 7.
        for (int first = 0; first < int(vertices_.size()); first += 4)
            for (int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(first + corner);
        SDL_RenderClear(Window::Renderer());
        // One call with one texture, so the digits must lie on the same sheet as the square.
        SDL_RenderGeometry(
            Window::Renderer(), picture_.sheet, vertices_.data(), int(vertices_.size()), corners_.data(), int(corners_.size()));
    }

private:
    Region picture_;
    std::vector<Start> moved_;
    std::vector<float> turned_;
    Glyph digits_[10];
    float advance_ = 0;
    int frame_ = 0;
    std::vector<SDL_Vertex> vertices_;
    std::vector<int> corners_;
};

void MakeScene(const Sprite& picture)
{
    auto* camera = (new SceneObject("Camera"))->Add<Camera>();
    camera->orthographicSize = Height / 2; // a unit a pixel
    // With the camera in the middle the view runs from 0 to Width and from 0 to Height, the range
    // in which the starts are drawn by lot.
    camera->Owner()->SetPosition({Width / 2, Height / 2});
    for (const Start& start : starts)
    {
        auto* object = new SceneObject("Sprite");
        object->SetPosition({start.x, start.y});
        // Undoes the division by PixelsPerUnit, so that the square is 32 units wide, as in Bare.
        object->SetScale({PixelsPerUnit, PixelsPerUnit, 1});
        object->Add<SpriteRenderer>()->sprite = picture;
        object->Add<Mover>()->speed = start.speed;
    }
    SceneObject* canvas = (new SceneObject("Canvas"))->Add<Canvas>()->Owner();
    for (int i = 0; i < LabelCount; i++)
    {
        auto* object = new SceneObject("Label", canvas);
        // Hung from the upper left corner, where y grows upwards; hence the negative rows.
        object->SetRect({.anchorMin = {0, 1},
            .anchorMax = {0, 1},
            .pivot = {0, 1},
            .anchoredPosition = {float(i % 10) * 108, float(i / 10) * -96},
            .sizeDelta = {300, 60}});
        auto* text = object->Add<Text>();
        text->fontSize = 36;
        text->align = {0, 1};
        auto* counter = object->Add<Counter>();
        counter->step = i + 1;
        counter->label = text;
    }
}
}

int main()
{
    Engine::Open({.width = int(Width), .height = int(Height), .isOffscreen = true, .isSilent = true});
    // Without a seed rand() gives the same row of numbers in each run, so runs stay comparable.
    for (int i = 0; i < SpriteCount; i++)
        starts.push_back({float(rand() % int(Width)), float(rand() % int(Height)), float(rand()) / float(RAND_MAX)});
    Pixels pixels(Side, Side);
    // Column and row each shade one colour: at i = 33 both are 1, which gives 0xff080880. The
    // highest is 31 * 8 = 248, so nothing spills into the next byte.
    for (int i = 0; i < Side * Side; i++) pixels.data[size_t(i)] = 0xff000080 + uint32_t(i % Side * 8 << 16 | i / Side * 8 << 8);
    MakeScene(Sprites::Make("square", pixels));
    // The tree's first frame, with all that is new in it, stays out of the measure.
    Engine::Step();

    Bare bare(Sheets::Place(pixels));
    std::vector<double> ratios;
    for (int round = 0; round < 60; round++)
    {
        constexpr int Frames = 10;
        // Each round times both sides back to back, so a slow spell of the machine touches both
        // and mostly cancels out in the ratio.
        const double tree = Bench::OwnWorkOf([] { Engine::Step(Frames); });
        const double plain = Bench::OwnWorkOf([&] {
            for (int i = 0; i < Frames; i++)
            {
                bare.Frame();
                // The bare side has to present for itself; OwnWorkOf takes that time off again on
                // both sides.
                Window::Present();
            }
        });
        ratios.push_back(tree / plain);
    }
    Bench::AtMost("through the scene tree, against bare calls", Bench::Median(ratios), 1.15, "times");
    Bench::AtMost("calls of the renderer", Drawing::Calls(), 1, "");
    Engine::Close();
    return Bench::Verdict();
}
