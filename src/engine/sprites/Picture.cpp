#include "engine/sprites/Picture.h"

#include "engine/Resources.h"
#include "engine/drawing/Painter.h"
#include "engine/system/Errands.h"

#include <SDL2/SDL_image.h>

#include <algorithm>

namespace
{
// A picture goes onto the shared sheets in the size in which it is drawn, rounded up to one of these steps: shrinking it
// much further while drawing makes edges flicker.
constexpr float StepFactor = 0.8408964f; // four steps for one half

constexpr float PixelsOfAFrame = 40'000; // that a frame decodes itself at most: some 2 ms
constexpr float PixelsOfAnOrder = 1'500; // cost as much time as giving the second thread a file, or placing what it has made
constexpr float PixelsOfAFile = 4'000;   // cost as much time as opening a file
constexpr float ShareOfCopying = 0.15f;  // copying a pixel onto the sheets takes this share of the time of decoding it
float pixelsLeft = INFINITY;

float Wrapped(float value) { return value - std::floor(value); }

// The region's share of a part of the whole area.
Region PartOf(const Region& region, const Rect& whole, const Rect& part)
{
    const float across = (region.right - region.left) / whole.width, down = (region.bottom - region.top) / whole.height;
    Region cut = region;
    cut.left = region.left + (part.x - whole.x) * across;
    cut.right = region.left + (part.Right() - whole.x) * across;
    cut.top = region.top + (whole.Top() - part.Top()) * down;
    cut.bottom = region.top + (whole.Top() - part.y) * down;
    return cut;
}

Rect FilledPart(const Rect& area, Brush::Fill fill, float amount)
{
    const float width = area.width * amount, height = area.height * amount;
    switch (fill)
    {
    case Brush::FromLeft: return {area.x, area.y, width, area.height};
    case Brush::FromRight: return {area.Right() - width, area.y, width, area.height};
    case Brush::FromBottom: return {area.x, area.y, area.width, height};
    case Brush::FromTop: return {area.x, area.Top() - height, area.width, height};
    case Brush::Clockwise:
    case Brush::Whole: break;
    }
    return area;
}

// A slice of the picture, as the hand of a clock uncovers it. Each quad is one eighth with two corners at the centre.
void DrawClockwise(Painter& painter, const Matrix& place, const Rect& area, const Region& region, float amount, Tint tint)
{
    const auto hand = [](float turn) { // where it meets the border, both parts -1 to 1
        const float angle = turn * 2 * float(M_PI), x = std::sin(angle), y = std::cos(angle);
        return Vector2{x, y} * (1 / std::max(std::abs(x), std::abs(y)));
    };
    const auto set = [&](Vertex& vertex, Vector2 point) {
        const Vector2 share = (point + Vector2{1, 1}) * 0.5f;
        const Vector2 pixel = place.Point({area.x + area.width * share.x, area.y + area.height * share.y});
        vertex = {pixel.x, pixel.y, tint, region.left + (region.right - region.left) * share.x,
            region.bottom + (region.top - region.bottom) * share.y};
    };
    for (float from = 0; from < amount; from += 0.125f)
    {
        Vertex* corners = painter.Quads(region.sheet, 1);
        set(corners[0], {});
        set(corners[1], hand(from));
        set(corners[2], hand(std::min(from + 0.125f, amount)));
        set(corners[3], {});
    }
}

// The picture again and again at its own size, beginning `shift` of its size further on.
void DrawRepeated(
    Painter& painter, const Matrix& place, const Rect& area, const Region& region, Vector2 size, Vector2 shift, Tint tint)
{
    for (float y = area.y - Wrapped(shift.y) * size.y; y < area.Top(); y += size.y)
        for (float x = area.x - Wrapped(shift.x) * size.x; x < area.Right(); x += size.x)
        {
            const float left = std::max(x, area.x), low = std::max(y, area.y);
            const Rect part{left, low, std::min(x + size.x, area.Right()) - left, std::min(y + size.y, area.Top()) - low};
            if (part.width > 0 && part.height > 0) painter.Quad(place, part, PartOf(region, {x, y, size.x, size.y}, part), tint);
        }
}
}

Picture::Picture(std::string resource, int width, int height) : resource_(std::move(resource))
{
    size = {float(width), float(height)};
}
Picture::Picture(Pixels pixels) : pixels_(std::move(pixels)) { size = {float(pixels_.width), float(pixels_.height)}; }

Pixels Picture::Read(int width, int height) const
{
    if (resource_.empty()) return pixels_.Scaled(width, height);
    const std::string bytes = Resources::Text(resource_).value_or("");
    return ReadPicture(std::as_bytes(std::span(bytes)), resource_).Scaled(width, height);
}

const Region& Picture::Place(const Matrix& place, Vector2 drawn, bool isGrey)
{
    // Squares of scales: how large it is drawn, and how large it is kept at each step.
    static const auto kept = [] {
        std::array<float, Steps + 1> all;
        float scale = 1;
        for (float& square : all)
        {
            square = scale * scale;
            scale *= StepFactor;
        }
        return all;
    }();
    const float across = drawn.x / size.x, up = drawn.y / size.y;
    const float wanted = 0.998f *
        std::max((place.a * place.a + place.b * place.b) * across * across, (place.c * place.c + place.d * place.d) * up * up);
    while (lastStep_ > 0 && kept[lastStep_] < wanted) lastStep_--;
    while (lastStep_ + 1 < Steps && kept[lastStep_ + 1] >= wanted) lastStep_++;
    Region& region = (isGrey ? greyPlaces_ : places_)[lastStep_];
    if (!Sheets::Holds(region))
    {
        if (!resource_.empty() && pixelsLeft != INFINITY && (order_.pixels.valid() || size.x * size.y > pixelsLeft))
            PlaceAside(lastStep_, isGrey);
        else PlaceStep(lastStep_, isGrey);
        if (!region.sheet) return Nearest(lastStep_, isGrey);
    }
    if (isGrey || readyAge_ == Sheets::Age()) return region;
    ready_ = region;
    readyAbove_ = lastStep_ + 1 < Steps ? kept[lastStep_ + 1] : 0;
    readyTo_ = lastStep_ == 0 ? INFINITY : kept[lastStep_];
    readyAge_ = Sheets::Age();
    return region;
}

void Picture::SetMayWait(bool mayWait) { pixelsLeft = mayWait ? INFINITY : PixelsOfAFrame; }

std::pair<int, int> Picture::SizeAt(size_t step) const
{
    const float scale = std::pow(StepFactor, float(step));
    return {int(std::ceil(size.x * scale - 0.01f)), int(std::ceil(size.y * scale - 0.01f))};
}

const Region& Picture::Nearest(size_t step, bool isGrey)
{
    auto& places = isGrey ? greyPlaces_ : places_;
    for (size_t away = 1; away < Steps; away++)
        for (const size_t other : {step - away, step + away})
            if (other < Steps && Sheets::Holds(places[other])) return places[other];
    return places[step];
}

// A picture has one order at a time. So most of the sizes that a zoom runs through are never made.
void Picture::PlaceAside(size_t step, bool isGrey)
{
    if (pixelsLeft < -PixelsOfAFrame) return; // a crowd of figures has hundreds of parts
    if (order_.pixels.valid())
    {
        if (order_.pixels.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
        const Pixels made = order_.pixels.get();
        pixelsLeft -= PixelsOfAnOrder + float(made.data.size()) * ShareOfCopying;
        Region& region = (order_.isGrey ? greyPlaces_ : places_)[order_.step];
        if (made.IsEmpty()) PlaceStep(order_.step, order_.isGrey); // which logs what is wrong with the file
        else if (!Sheets::Holds(region)) region = Sheets::Place(made);
        if (order_.step == step && order_.isGrey == isGrey) return;
    }
    const std::optional<std::string> file = Resources::File(resource_); // none: it lies in an archive
    std::string bytes = file ? "" : Resources::Text(resource_).value_or("");
    std::packaged_task<Pixels()> make([file, bytes = std::move(bytes), wanted = SizeAt(step), isGrey] {
        const Pixels whole =
            FromSurface(file ? IMG_Load(file->c_str()) : IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
        const Pixels pixels = whole.Scaled(wanted.first, wanted.second);
        return isGrey ? pixels.Grey() : pixels;
    });
    order_ = {step, isGrey, make.get_future()};
    pixelsLeft -= PixelsOfAnOrder;
    IMG_Init(IMG_INIT_PNG); // here, since two threads must not do it at once
    Errands::Add(std::packaged_task<void()>(std::move(make)));
}

const Region& Picture::PlaceStep(size_t step, bool isGrey)
{
    pixelsLeft -= size.x * size.y + PixelsOfAFile;
    const auto [width, height] = SizeAt(step);
    Pixels pixels = Read(width, height);
    if (pixels.IsEmpty())
    {
        // Something to be seen takes its place for good, so that the file isn't read anew in every frame.
        resource_.clear();
        pixels = pixels_ = Pixels(1, 1);
        pixels.At(0, 0) = pixels_.At(0, 0) = Packed({1, 0.3f, 0.8f, 1});
    }
    return (isGrey ? greyPlaces_ : places_)[step] = Sheets::Place(isGrey ? pixels.Grey() : pixels);
}

void Picture::Draw(Painter& painter, const Matrix& place, const Rect& area, const Brush& brush)
{
    const float amount = brush.fill == Brush::Whole ? 1 : std::clamp(brush.amount, 0.0f, 1.0f);
    if (amount <= 0 || area.width <= 0 || area.height <= 0) return;
    const Vector2 drawn = brush.isRepeated ? size : Vector2{area.width, area.height};
    for (bool isGrey : {false, true}) // partly grey: the coloured picture with the grey one over it
    {
        if (isGrey ? brush.grey <= 0 : brush.grey >= 1) continue;
        const Region& region = Place(place, drawn, isGrey);
        const Tint tint(brush.color, isGrey ? brush.alpha * std::min(brush.grey, 1.0f) : brush.alpha);
        if (!region.sheet) return;
        if (brush.isRepeated) DrawRepeated(painter, place, area, region, size, brush.shift, tint);
        else if (brush.fill == Brush::Clockwise && amount < 1) DrawClockwise(painter, place, area, region, amount, tint);
        else if (amount < 1)
        {
            const Rect part = FilledPart(area, brush.fill, amount);
            painter.Quad(place, part, PartOf(region, area, part), tint);
        }
        else painter.Quad(place, area, region, tint);
    }
}
