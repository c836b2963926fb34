/*
 * Makes, changes, reads and writes pictures whose pixels are 32-bit numbers: alpha on top, then
 * red, green and blue, each already multiplied by alpha. In this form scaling and drawing over one
 * another are plain sums, and clear pixels add no colour to their neighbours. FromSurface brings
 * pictures from SDL into it, and WritePicture divides alpha out again for the file. A picture that
 * cannot be read comes back empty, so callers test for that.
 */
#include "engine/sprites/Pixels.h"

#include "base/Log.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <memory>

namespace
{
// Rounds to the nearest: 0.5 becomes 128.
uint32_t Byte(float value) { return uint32_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); }

// Multiplies all four parts by alpha / 255, rounded, two at a time with 16 bits for each. Adding
// 128 and then the upper byte replaces the division: 200 * 128 + 128 = 25728, plus 100, shifted by
// 8 gives 100. At most 65407 comes up, so no part runs into the next.
uint32_t Times(uint32_t pixel, uint32_t alpha) // alpha: 0 to 255
{
    const uint32_t evens = (pixel & 0xff00ff) * alpha + 0x800080;
    const uint32_t odds = (pixel >> 8 & 0xff00ff) * alpha + 0x800080;
    return ((evens + (evens >> 8 & 0xff00ff)) >> 8 & 0xff00ff) | ((odds + (odds >> 8 & 0xff00ff)) & 0xff00ff00);
}

// The share that each old pixel has in each new one, along one side.
struct Share
{
    // The first old pixel that counts; the weights belong to it and those after it, and add up to
    // 1.
    int from;
    std::vector<float> weights;
};

std::vector<Share> Shares(int from, int to)
{
    std::vector<Share> all;
    const float step = float(from) / float(to);
    for (int i = 0; i < to; i++)
    {
        Share share;
        if (step >= 1) // mean of the covered area
        {
            // From 3 pixels to 2 the step is 1.5: the first new pixel takes 1 and 0.5 of the old
            // ones, which become 2/3 and 1/3 below.
            const float begin = float(i) * step, end = std::min(float(from), begin + step);
            share.from = int(begin);
            // The tolerance keeps a rounding error from adding a pixel with next to no weight.
            for (int k = share.from; float(k) < end - 1e-4f; k++)
                share.weights.push_back(std::min(float(k + 1), end) - std::max(float(k), begin));
        }
        else // a smooth curve through four neighbours
        {
            // Pixels are measured at their centres: from 2 to 4, new pixel 1 lies at 0.25, between
            // old pixels 0 and 1.
            const float center = (float(i) + 0.5f) * step - 0.5f;
            const int left = int(std::floor(center));
            const float t = center - float(left);
            // Catmull-Rom weights. Halfway they are -0.0625, 0.5625, 0.5625 and -0.0625; the
            // negative ones keep edges crisp but can overshoot, which Scaled has to limit.
            const float curve[4] = {
                ((2 - t) * t - 1) * t / 2, ((3 * t - 5) * t * t + 2) / 2, ((4 - 3 * t) * t + 1) * t / 2, (t - 1) * t * t / 2};
            share.from = std::clamp(left - 1, 0, from - 1);
            share.weights.assign(size_t(std::min(from - share.from, 4)), 0.0f);
            for (int k = 0; k < 4; k++)
            {
                // Neighbours beyond the border give their weight to the pixel at the border. From
                // 2 to 4, new pixel 0 has left = -1, so three of its four weights fall on old
                // pixel 0.
                const int place = std::clamp(left - 1 + k, 0, from - 1) - share.from;
                share.weights[std::min(size_t(place), share.weights.size() - 1)] += curve[k];
            }
        }
        // With a sum of 1, an even area keeps its value.
        float total = 0;
        for (float weight : share.weights) total += weight;
        for (float& weight : share.weights) weight /= total;
        all.push_back(std::move(share));
    }
    return all;
}

// The same as Scaled to half the size, in an eighth of the time.
Pixels Halved(const Pixels& whole)
{
    // Needs sides that are exactly twice the new ones, which Scaled checks.
    Pixels made(whole.width / 2, whole.height / 2);
    for (int y = 0; y < made.height; y++)
    {
        const uint32_t *upper = &whole.data[size_t(2 * y) * size_t(whole.width)], *lower = upper + whole.width;
        for (int x = 0; x < made.width; x++, upper += 2, lower += 2)
        {
            uint32_t evens = 0x20002, odds = 0x20002; // half of 4 in each part, so that the division by 4 rounds
            for (const uint32_t pixel : {upper[0], upper[1], lower[0], lower[1]})
            {
                evens += pixel & 0xff00ff;
                odds += pixel >> 8 & 0xff00ff;
            }
            // A part sums to at most 1022 and has 16 bits, so nothing is carried over; the masks
            // remove what the shift brings down from the part above.
            made.At(x, y) = (evens >> 2 & 0xff00ff) | (odds >> 2 & 0xff00ff) << 8;
        }
    }
    return made;
}
}

// From a plain colour to a pixel: white at half opacity becomes 0x80808080.
uint32_t Packed(Color color)
{
    return Byte(color.a) << 24 | Byte(color.r * color.a) << 16 | Byte(color.g * color.a) << 8 | Byte(color.b * color.a);
}

Pixels Pixels::Part(int x, int y, int partWidth, int partHeight) const
{
    Pixels part(partWidth, partHeight);
    // The part may reach beyond the picture; only the overlap is copied. With x = -2 and a part 5
    // wide, copying begins at column 2 of the part with column 0 of the picture.
    const int left = std::max(0, -x), right = std::min(partWidth, width - x);
    for (int row = std::max(0, -y); row < std::min(partHeight, height - y) && left < right; row++)
        std::copy_n(&data[size_t(y + row) * size_t(width) + size_t(x + left)], right - left, &part.At(left, row));
    return part;
}

Pixels Pixels::Scaled(int newWidth, int newHeight) const
{
    newWidth = std::max(newWidth, 1);
    newHeight = std::max(newHeight, 1);
    // An empty picture must leave here, since there would be no old pixels to weigh.
    if (IsEmpty() || (newWidth == width && newHeight == height)) return *this;
    if (width == 2 * newWidth && height == 2 * newHeight) return Halved(*this);
    const auto columns = Shares(width, newWidth), rows = Shares(height, newHeight);

    struct Sum
    {
        float a = 0, r = 0, g = 0, b = 0;
    };
    // First across, then down, which costs far less than weighing a whole rectangle for each
    // pixel. This holds the new width at the old height, in floats, so that rounding happens once.
    std::vector<Sum> across(size_t(newWidth) * size_t(height));
    for (int y = 0; y < height; y++)
        for (int x = 0; x < newWidth; x++)
        {
            Sum& sum = across[size_t(y) * size_t(newWidth) + size_t(x)];
            const uint32_t* pixel = &data[size_t(y) * size_t(width) + size_t(columns[size_t(x)].from)];
            for (float weight : columns[size_t(x)].weights)
            {
                sum.a += float(*pixel >> 24) * weight;
                sum.r += float(*pixel >> 16 & 255) * weight;
                sum.g += float(*pixel >> 8 & 255) * weight;
                sum.b += float(*pixel & 255) * weight;
                pixel++;
            }
        }

    Pixels made(newWidth, newHeight);
    for (int y = 0; y < newHeight; y++)
        for (int x = 0; x < newWidth; x++)
        {
            Sum sum;
            size_t from = size_t(rows[size_t(y)].from) * size_t(newWidth) + size_t(x);
            for (float weight : rows[size_t(y)].weights)
            {
                const Sum& part = across[from];
                sum.a += part.a * weight;
                sum.r += part.r * weight;
                sum.g += part.g * weight;
                sum.b += part.b * weight;
                from += size_t(newWidth);
            }
            // The curve can overshoot. No colour may exceed its alpha, or the sum in Draw would
            // spill into the neighbouring part.
            const float alpha = std::clamp(sum.a, 0.0f, 255.0f);
            const auto part = [alpha](float value) { return uint32_t(std::clamp(value, 0.0f, alpha) + 0.5f); };
            made.At(x, y) = part(alpha) << 24 | part(sum.r) << 16 | part(sum.g) << 8 | part(sum.b);
        }
    return made;
}

Pixels Pixels::Grey() const
{
    Pixels made = *this;
    for (uint32_t& pixel : made.data)
    {
        // The weights add up to 256, so white stays 255, and the result cannot exceed alpha if the
        // colours don't.
        const uint32_t light = ((pixel >> 16 & 255) * 77 + (pixel >> 8 & 255) * 151 + (pixel & 255) * 28) >> 8;
        pixel = (pixel & 0xff000000) | light * 0x10101;
    }
    return made;
}

Pixels Pixels::Trimmed() const
{
    // The bounds start inside out, so a picture without a pixel of alpha 8 or more ends with right
    // = 0 and gives an empty one. Fainter pixels don't widen the bounds.
    int left = width, right = 0, top = height, bottom = 0;
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            if (At(x, y) >> 24 >= 8)
            {
                left = std::min(left, x);
                right = std::max(right, x + 1);
                top = std::min(top, y);
                bottom = std::max(bottom, y + 1);
            }
    return right > left ? Part(left, top, right - left, bottom - top) : Pixels();
}

Pixels Pixels::Silhouette(const Color& color) const
{
    Pixels made = *this;
    const uint32_t whole = Packed(color);
    // Only the alpha of the old pixel counts; its colour is dropped.
    for (uint32_t& pixel : made.data) pixel = Times(whole, pixel >> 24);
    return made;
}

// Stamps a round brush on the edge pixels and draws the picture on top. The result is larger by
// the margin on each side, which callers must allow for.
Pixels Pixels::Outlined(float lineWidth, const Color& color) const
{
    const int margin = OutlineMargin(lineWidth);
    struct Spot
    {
        int x, y;
        uint32_t share;
    };
    std::vector<Spot> brush;
    // The brush fades over one pixel at its rim: with a line of 2, a spot at distance 2 has share
    // 0.5, kept as 128 of 256. No spot lies further out than the margin, so stamping stays inside
    // `line`.
    for (int y = -margin; y <= margin; y++)
        for (int x = -margin; x <= margin; x++)
            if (const float share = std::clamp(lineWidth + 0.5f - std::hypot(float(x), float(y)), 0.0f, 1.0f); share > 0)
                brush.push_back({x, y, uint32_t(share * 256)});

    Pixels line(width + 2 * margin, height + 2 * margin); // first its opacity alone
    // What lies outside the picture is not full, so pixels at its border count as edges.
    const auto isFull = [&](int x, int y) { return x >= 0 && y >= 0 && x < width && y < height && At(x, y) >> 24 == 255; };
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            const uint32_t alpha = At(x, y) >> 24;
            if (alpha == 0) continue;
            if (isFull(x - 1, y) && isFull(x + 1, y) && isFull(x, y - 1) && isFull(x, y + 1))
                continue; // only its edges reach out
            for (const Spot& spot : brush)
            {
                uint32_t& cover = line.At(x + margin + spot.x, y + margin + spot.y);
                // The strongest stamp wins; adding them up would make the soft rim solid where
                // stamps overlap.
                cover = std::max(cover, std::min(255u, alpha * spot.share >> 8));
            }
        }
    const uint32_t whole = Packed(color);
    for (uint32_t& pixel : line.data) pixel = Times(whole, pixel);
    line.Draw(*this, margin, margin);
    return line;
}

void Pixels::Draw(const Pixels& other, int x, int y, float alpha)
{
    const uint32_t share = Byte(alpha);
    // The bounds keep to both pictures, so x and y may be negative or reach beyond the side.
    for (int row = std::max(0, -y); row < std::min(other.height, height - y); row++)
        for (int column = std::max(0, -x); column < std::min(other.width, width - x); column++)
        {
            const uint32_t over = Times(other.At(column, row), share);
            uint32_t& under = At(x + column, y + row);
            // What alpha leaves free shows through: 128 over an opaque 255 gives 128 + 127 = 255,
            // still opaque.
            under = over + Times(under, 255 - (over >> 24));
        }
}

// Takes over the surface and frees it on every path. Null gives an empty picture, so the result of
// a loading call can be passed straight in.
Pixels FromSurface(SDL_Surface* surface, bool isPremultiplied)
{
    if (!surface) return {};
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> given(surface, SDL_FreeSurface);
    // The conversion runs before reset frees the old surface. If it fails, `given` is null and the
    // next line returns.
    if (surface->format->format != SDL_PIXELFORMAT_ARGB8888)
        given.reset(SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_ARGB8888, 0));
    if (!given) return {};
    Pixels made(given->w, given->h);
    for (int y = 0; y < made.height; y++)
    {
        const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(given->pixels) + y * given->pitch);
        // Otherwise alpha is set to 255 before multiplying, so that it comes out as itself and not
        // as its square: 0x80ff0000 becomes 0x80800000.
        if (isPremultiplied) std::copy_n(row, made.width, &made.At(0, y));
        else
            std::transform(
                row, row + made.width, &made.At(0, y), [](uint32_t pixel) { return Times(pixel | 0xff000000, pixel >> 24); });
    }
    return made;
}

Pixels ReadPicture(const std::string& file)
{
    Pixels made = FromSurface(IMG_Load(file.c_str()));
    if (made.IsEmpty()) LogWarning("The picture {0} cannot be read: {1}", file, IMG_GetError());
    return made;
}

Pixels ReadPicture(std::span<const std::byte> bytes, std::string_view name)
{
    // The bytes are only borrowed and must last for this call; the 1 has the library close the
    // stream over them. The name is for the log alone.
    Pixels made = FromSurface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
    if (made.IsEmpty()) LogWarning("The picture {0} cannot be read: {1}", name, IMG_GetError());
    return made;
}

bool WritePicture(const Pixels& pixels, const std::string& file)
{
    Pixels plain = pixels;
    for (uint32_t& pixel : plain.data)
    {
        const uint32_t alpha = pixel >> 24;
        // 0 cannot be divided by, and at 255 nothing changes.
        if (alpha == 0 || alpha == 255) continue;
        // Undoes the multiplication, rounded: 64 at alpha 128 becomes (16320 + 64) / 128 = 128.
        const auto part = [alpha](uint32_t value) { return std::min(255u, (value * 255 + alpha / 2) / alpha); };
        pixel = alpha << 24 | part(pixel >> 16 & 255) << 16 | part(pixel >> 8 & 255) << 8 | part(pixel & 255);
    }
    // The surface uses the memory of `plain`, which therefore has to outlive it.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        plain.data.data(), plain.width, plain.height, 32, plain.width * 4, SDL_PIXELFORMAT_ARGB8888);
    std::FILE* to = std::fopen(file.c_str(), "wb"); // our own, since the library ignores a full disk
    // SDL_FALSE leaves the file open when the stream closes, so that fclose below can report an
    // error from writing out the last buffered bytes.
    bool isWritten = surface && to && IMG_SavePNG_RW(surface, SDL_RWFromFP(to, SDL_FALSE), 1) == 0 && !std::ferror(to);
    if (to && std::fclose(to) != 0) isWritten = false;
    if (!isWritten) LogError("The picture {0} cannot be written: {1}", file, std::strerror(errno));
    SDL_FreeSurface(surface);
    return isWritten;
}
