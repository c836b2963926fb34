/*
 * Computes rounded shapes pixel by pixel and draws them at any size from a few cached pictures.
 * Form tells the colour of a point from how far its Boxes cover it, and Filled turns that into
 * Pixels for a sheet. Draw snaps the area to the window's pixels, gets the sliced parts from Cut
 * and paints ground, halo, glow and lines in that order. The ground's colours come in only there,
 * as tints of the corners, whereas Read mixes them into one picture without using sheets. Cached
 * regions can lose their place, so Holds is asked before they are used again.
 */
#include "engine/sprites/Shape.h"

#include "engine/Screen.h"
#include "engine/drawing/Painter.h"

#include <algorithm>

namespace
{
float Distance(float x, float y) { return std::sqrt(x * x + y * y); } // std::hypot takes several times as long

struct Box // pixels, from the upper left corner
{
    float left, top, right, bottom, radius, lowerRadius;

    Box Inset(float by) const
    {
        // The radii shrink with the box, so inner corners keep the centre of the outer ones; an
        // inset beyond the radius leaves a square corner.
        return {left + by, top + by, right - by, bottom - by, std::max(radius - by, 0.0f), std::max(lowerRadius - by, 0.0f)};
    }
    Box Moved(float down) const { return {left, top + down, right, bottom + down, radius, lowerRadius}; }

    // How much of the pixel around this point lies inside, by its distance from the edge.
    float Cover(float x, float y) const
    {
        const float middleX = (left + right) / 2, middleY = (top + bottom) / 2;
        const float corner = y < middleY ? radius : lowerRadius;
        // Measured from a core that is smaller than the box by the corner radius; only where both
        // are positive does the round part count. With a left edge at 0 and no radius, a pixel
        // centre at 0.5 has distance -0.5 and cover 1, one at 0 has 0.5, and one at -0.5 has none.
        const float outX = std::abs(x - middleX) - (right - left) / 2 + corner,
                    outY = std::abs(y - middleY) - (bottom - top) / 2 + corner;
        if (std::max(outX, outY) < -0.5f) return 1; // true for most of a large shape
        const float distance =
            Distance(std::max(outX, 0.0f), std::max(outY, 0.0f)) + std::min(std::max(outX, outY), 0.0f) - corner;
        return std::clamp(0.5f - distance, 0.0f, 1.0f);
    }
};

struct Light // a premultiplied colour to paint over
{
    float r = 0, g = 0, b = 0, a = 0;
    void Add(const Color& color, float cover)
    {
        // The colour is multiplied by its alpha here: white of alpha 0.5 at cover 0.5 over nothing
        // gives 0.25 in all four fields.
        const float alpha = color.a * cover, rest = 1 - alpha;
        r = r * rest + color.r * alpha;
        g = g * rest + color.g * alpha;
        b = b * rest + color.b * alpha;
        a = a * rest + alpha;
    }
    void Add(const Light& over)
    {
        // This light is premultiplied already, so its colours are added as they are.
        const float rest = 1 - over.a;
        r = r * rest + over.r;
        g = g * rest + over.g;
        b = b * rest + over.b;
        a = a * rest + over.a;
    }
    uint32_t Pixel() const
    {
        const auto byte = [](float value) { return uint32_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
        return byte(a) << 24 | byte(r) << 16 | byte(g) << 8 | byte(b);
    }
};

// A shape in one size, which tells the colour of each point.
struct Form
{
    // Widths come in canvas units and are kept in pixels. A pressed shape has a quarter of its
    // shadow: a drop of 4 becomes 1 while PressedShift gives 3, so the shadow's lower end stays
    // where it was if the shape is moved by that much. Radii are held to half of each side, so
    // corners can't overlap.
    Form(const ShapeStyle& style, float width, float height, float scale, bool isPressed)
        : style(style),
          ink(style.ink.width * scale),
          rim(style.rim.width * scale),
          light(style.light.width * scale),
          foot(style.foot.width * scale * (isPressed ? 0.5f : 1)),
          drop(style.drop.width * scale * (isPressed ? 0.25f : 1)),
          outer{0, 0, width, height, std::min({style.radius * scale, width / 2, height / 2}),
              std::min({style.lowerRadius * scale, width / 2, height / 2})},
          inner(outer.Inset(ink)),
          field(outer.Inset(ink + rim)),
          colored(outer.Inset(ink / 2)) // the ground ends below the outline
    {
    }

    float Ground(float x, float y) const { return colored.Cover(x, y); }

    // White in the upper middle, ink at the rim, over any colour.
    Light Glow(float x, float y) const
    {
        const float middleX = outer.right / 2, middleY = outer.bottom * 0.4f;
        // Scaled so that the lower corners lie at 1; the upper ones, being nearer to the middle,
        // reach about 0.85. The light falls to nothing at Turn, and from there the shade grows to
        // 0.3 of the glow.
        const float away = Distance((x - middleX) / middleX, (y - middleY) / (outer.bottom - middleY)) / float(M_SQRT2);
        constexpr float Turn = 0.62f; // where the light ends and the shade begins
        Light glow;
        if (away < Turn) glow.Add({1, 1, 1, style.glow * (1 - away / Turn)}, field.Cover(x, y));
        else
            glow.Add({style.ink.color.r, style.ink.color.g, style.ink.color.b, style.glow * 0.3f * (away - Turn) / (1 - Turn)},
                field.Cover(x, y));
        return glow;
    }

    Light Lines(float x, float y) const
    {
        // Each band is the difference of two covers, so neighbouring bands share their soft edge
        // without a gap. Light and foot are what the field leaves free when it is moved down or up
        // by their width. The shadow is painted only outside the shape, so that it doesn't darken
        // a translucent ground.
        const float inOuter = outer.Cover(x, y), inInner = inner.Cover(x, y), inField = field.Cover(x, y);
        Light lines;
        if (drop > 0) lines.Add(style.drop.color, outer.Moved(drop).Cover(x, y) * (1 - inOuter));
        if (light > 0) lines.Add(style.light.color, inField * (1 - field.Moved(light).Cover(x, y)));
        if (foot > 0) lines.Add(style.foot.color, inField * (1 - field.Moved(-foot).Cover(x, y)));
        if (rim > 0) lines.Add(style.rim.color, inInner - inField);
        if (ink > 0) lines.Add(style.ink.color, inOuter - inInner);
        return lines;
    }

    // Only a reference, so the style must outlive the form. The boxes below are built from the
    // widths and from outer, so the order of these fields matters.
    const ShapeStyle& style;
    float ink, rim, light, foot, drop;
    Box outer, inner, field, colored;
};

// Every shape is its own mirror image, so only the left half is asked for.
template<class Ask> Pixels Filled(int width, int height, const Ask& ask)
{
    Pixels pixels(width, height);
    // With an odd width the middle column is its own mirror: for 5, x runs over 0, 1 and 2.
    // Colours are taken at pixel centres.
    for (int y = 0; y < height; y++)
        for (int x = 0; 2 * x < width; x++)
            pixels.At(x, y) = pixels.At(width - 1 - x, y) = ask(float(x) + 0.5f, float(y) + 0.5f).Pixel();
    return pixels;
}

// Leaves a clear border of one pixel, into which the edges fade when the shape is turned.
Region PlaceBordered(const Pixels& pixels)
{
    const Region region = Sheets::Place(pixels.Part(-1, -1, pixels.width + 2, pixels.height + 2));
    if (!region.sheet) return region;
    // The region is drawn in again by the border, so callers see the size they asked for. Number
    // and age stay, as Holds needs them to find the place.
    const float across = (region.right - region.left) / region.width, down = (region.bottom - region.top) / region.height;
    return {region.sheet, region.left + across, region.top + down, region.right - across, region.bottom - down, region.width - 2,
        region.height - 2, region.number, region.age};
}

Color At(const std::vector<ShapeStyle::Stop>& ground, float height)
{
    if (ground.empty()) return {1, 1, 1, 0};
    // Expects the stops in ascending order. Beyond the first and last one their colours go on;
    // between stops at 0.2 and 0.6, a height of 0.3 gives t = 0.25.
    size_t next = 0;
    while (next < ground.size() && ground[next].at < height) next++;
    if (next == 0) return ground.front().color;
    if (next == ground.size()) return ground.back().color;
    const auto& [from, a] = ground[next - 1];
    const auto& [to, b] = ground[next];
    const float t = to > from ? (height - from) / (to - from) : 1;
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

// Buttons of any colour turn into much the same warm grey, so that what can't be pressed looks alike.
Color Greyed(const Color& color, float grey)
{
    constexpr float Middle = 0.62f, Contrast = 0.3f;
    constexpr Color Warm{1.07f, 1, 0.93f};
    // The weights add up to 256, so white has brightness 1 and becomes 0.734, while black becomes
    // 0.434. A grey of 0 leaves the colour as it is, 1 replaces it, and alpha is kept.
    const float light = Middle + ((color.r * 77 + color.g * 151 + color.b * 28) / 256 - Middle) * Contrast;
    return {color.r + (light * Warm.r - color.r) * grey, color.g + (light * Warm.g - color.g) * grey,
        color.b + (light * Warm.b - color.b) * grey, color.a};
}

Color Times(const Color& a, const Color& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

// Nine parts of a picture; those of the middle row are cut once more where the ground's colours bend.
struct Slices
{
    float xs[4], us[4];
    // Two lines at the top and two at the bottom leave room for 12 bends; Slice skips any further
    // ones, since AddLine doesn't check.
    static constexpr size_t MostLines = 16;
    float ys[MostLines], vs[MostLines];
    size_t lines;

    void AddLine(float y, float v)
    {
        ys[lines] = y;
        vs[lines++] = v;
    }
    void Widen(float by) // on all sides
    {
        // Place and picture move by the same amount, so the outer parts keep their scale and take
        // in the clear border of PlaceBordered.
        xs[0] -= by, us[0] -= by, xs[3] += by, us[3] += by;
        ys[0] -= by, vs[0] -= by, ys[lines - 1] += by, vs[lines - 1] += by;
    }
};

Slices Slice(const Region& region, float cut, float width, float height, float below, const std::vector<ShapeStyle::Stop>* ground)
{
    // A cut of 10 makes a picture 22 wide; for a width of 100 the lines lie at 0, 10, 90, 100 and
    // in the picture at 0, 10, 12, 22, so only its middle two pixels are stretched. A shape
    // narrower than two cuts shows just the outer pixels of each side.
    const float x = std::min(cut, width / 2), y = std::min(cut, (height - below) / 2);
    Slices made{{0, x, width - x, width}, {0, x, region.width - x, region.width}, {0, y}, {0, y}, 2};
    // The last row also holds the shadow, which is therefore never stretched. Bends inside the
    // first or last row get no line; there the tint runs straight from one end of the row to the
    // other.
    const float end = height - below - y, endV = region.height - below - y;
    if (ground)
        for (const auto& stop : *ground)
            if (const float bend = stop.at * height; bend > y && bend < end && made.lines + 2 < Slices::MostLines)
                made.AddLine(bend, y + (endV - y) * (bend - y) / (end - y));
    made.AddLine(end, endV);
    made.AddLine(height, region.height);
    return made;
}
}

Shape::Shape(std::string shapeName, ShapeStyle style) : style_(std::move(style))
{
    name = std::move(shapeName);
    if (style_.lowerRadius < 0) style_.lowerRadius = style_.radius;
    // The test for an empty ground is needed because all_of is true for an empty list.
    isOpaque_ = !style_.ground.empty() && std::ranges::all_of(style_.ground, [](const auto& stop) { return stop.color.a >= 1; });
    const float least =
        2 * std::max(style_.radius, style_.ink.width + style_.rim.width + std::max(style_.light.width, style_.foot.width));
    size = {least, least};
}

const Shape::Parts& Shape::Cut(float mostRadius, bool isPressed)
{
    const float scale = Screen::CanvasScale(), radius = std::min(std::max(style_.radius, style_.lowerRadius) * scale, mostRadius);
    // Keyed in quarter pixels, so all shapes large enough for the full radius share one entry, and
    // smaller ones get their own. References into a std::map stay valid when entries are added.
    Parts& parts = parts_[{int(radius * 4), isPressed}];
    // No sheet means nothing to draw, which counts as there; cut tells this apart from parts that
    // were never made.
    const auto isThere = [](Region& region) { return !region.sheet || Sheets::Holds(region); };
    if (parts.cut > 0 && isThere(parts.ground) && isThere(parts.lines)) return parts;

    const float edge = std::max(style_.light.width, style_.foot.width) + style_.ink.width + style_.rim.width;
    parts.cut = std::ceil(std::max(radius, edge * scale) + 2);
    const int side = int(parts.cut * 2 + 2);
    ShapeStyle narrow = style_; // with corners that fit into the shape
    // The small picture could hold larger corners than the real shape, so the limit has to come
    // from mostRadius, turned back into canvas units.
    narrow.radius = std::min(style_.radius, mostRadius / scale);
    narrow.lowerRadius = std::min(style_.lowerRadius, mostRadius / scale);
    const Form form(narrow, float(side), float(side), scale, isPressed);
    const auto place =
        radius > 0 ? PlaceBordered : Sheets::Place; // shapes without round corners lie edge to edge, and need no border
    if (form.ink + form.rim + form.light + form.foot + form.drop > 0)
        parts.lines = place(Filled(side, side + int(std::ceil(form.drop)), [&](float x, float y) { return form.Lines(x, y); }));
    // Only the cover is kept. Draw adds the colours, so one picture serves every brush colour and
    // grey.
    if (!style_.ground.empty())
        parts.ground = place(Filled(side, side, [&](float x, float y) {
            Light white;
            white.Add({}, form.Ground(x, y));
            return white;
        }));
    parts.below = std::ceil(form.drop);
    return parts;
}

const Region& Shape::Glow(int width, int height) // its corners follow the shape's, so each size has its own
{
    Region& region = glows_[{width, height}];
    if (Sheets::Holds(region)) return region;
    // Whether it is pressed makes no difference here, as that changes only foot and drop, which
    // Form::Glow doesn't use.
    const Form form(style_, float(width), float(height), Screen::CanvasScale(), false);
    return region = Sheets::Place(Filled(width, height, [&](float x, float y) { return form.Glow(x, y); }));
}

const Region& Shape::Halo() // without lines, so that one serves all sizes
{
    constexpr int Side = 128;
    Region& region = glows_[{0, 0}];
    if (Sheets::Holds(region)) return region;
    return region = Sheets::Place(Filled(Side, Side, [&](float x, float y) {
        // Squared, so it fades softly: halfway to the edge a quarter of the halo is left, and the
        // corners get nothing.
        const float near = std::max(0.0f, 1 - Distance(x - Side / 2, y - Side / 2) / (Side / 2));
        Light light;
        light.Add(style_.halo, near * near);
        return light;
    }));
}

Pixels Shape::Read(int width, int height) const
{
    const Form form(style_, float(width), float(height), 1, false);
    return Filled(width, height + int(std::ceil(form.drop)), [&](float x, float y) {
        Light light;
        light.Add(At(style_.ground, y / float(height)), form.Ground(x, y));
        if (style_.glow > 0) light.Add(form.Glow(x, y));
        light.Add(form.Lines(x, y));
        return light;
    });
}

void Shape::Draw(Painter& painter, const Matrix& place, const Rect& given, const Brush& brush)
{
    Rect area = given;
    if (brush.fill != Brush::Whole) // a gauge keeps its round ends
    {
        const float amount = std::clamp(brush.amount, 0.0f, 1.0f);
        if (amount <= 0) return;
        if (brush.fill == Brush::FromLeft || brush.fill == Brush::FromRight) area.width *= amount;
        if (brush.fill == Brush::FromBottom || brush.fill == Brush::FromTop) area.height *= amount;
        if (brush.fill == Brush::FromRight) area.x = given.Right() - area.width;
        if (brush.fill == Brush::FromTop) area.y = given.Top() - area.height;
    }

    // Pixels of the canvas, from the upper left corner of the shape. Upright, its edges lie on whole pixels of the window.
    const float scale = Screen::CanvasScale();
    // The minus turns the upward y of the area into rows that count downwards from its top.
    Matrix pixels = place * Matrix{1 / scale, 0, 0, -1 / scale, area.x, area.Top()};
    Vector2 size{area.width * scale, area.height * scale};
    const bool isUpright = pixels.b == 0 && pixels.c == 0 && pixels.a > 0 && pixels.d > 0;
    if (isUpright)
    {
        // Taken before the origin is rounded, or the far corner would shift with it. At scale 1,
        // an origin of 10.4 and a size of 20.3 end at 30.7; rounded to 10 and 31, the size becomes
        // 21.
        const Vector2 last = pixels.Point(size);
        pixels.x = std::round(pixels.x);
        pixels.y = std::round(pixels.y);
        size = {(std::round(last.x) - pixels.x) / pixels.a, (std::round(last.y) - pixels.y) / pixels.d};
    }
    if (size.x <= 0 || size.y <= 0) return;
    if (isOpaque_ && isUpright && brush.color.a * brush.alpha >= 1)
    {
        // Reports only what is surely solid, without the corner rows and the outline at the sides:
        // 100 x 40 pixels with ink 2 and radius 8 give 96 x 24.
        const float line = std::ceil(style_.ink.width * scale),
                    corner = std::ceil(std::max(style_.radius, style_.lowerRadius) * scale);
        painter.Cover({pixels.x + pixels.a * line, pixels.y + pixels.d * corner, pixels.a * std::max(0.0f, size.x - 2 * line),
            pixels.d * std::max(0.0f, size.y - 2 * corner)});
    }

    // Must agree with the choice in Cut: without round corners there is no clear border to widen
    // into.
    const bool isTurned = pixels.b != 0 && std::max(style_.radius, style_.lowerRadius) > 0;
    const Parts& parts = Cut(std::min(size.x, size.y) / 2, brush.isPressed);
    const auto draw = [&](const Region& region, float below, const std::vector<ShapeStyle::Stop>* ground) {
        if (!region.sheet) return;
        Slices slices = Slice(region, parts.cut, size.x, size.y + below, below, ground);
        if (isTurned) slices.Widen(1);
        const float across = (region.right - region.left) / region.width, down = (region.bottom - region.top) / region.height;
        // The lines keep their own colours and take only the brush's alpha; colour and grey act on
        // the ground alone.
        const auto tint = [&](float y) {
            return Tint(ground ? Greyed(Times(At(*ground, y / size.y), brush.color), brush.grey) : Color{1, 1, 1, brush.color.a},
                brush.alpha);
        };
        Tint above = tint(0);
        for (size_t row = 0; row + 1 < slices.lines; row++)
        {
            // Reused as the upper tint of the next row, so that rows meet in the same colour.
            const Tint under = tint(slices.ys[row + 1]);
            for (size_t column = 0; column < 3; column++)
            {
                if (!ground && row == 1 && column == 1) continue; // the lines leave the middle empty, which is most of a shape
                Vertex* corner = painter.Quads(region.sheet, 1);
                // The area counts downwards here, as the pixels do.
                const Rect part{slices.xs[column], slices.ys[row + 1], slices.xs[column + 1] - slices.xs[column],
                    slices.ys[row] - slices.ys[row + 1]};
                const Region cut{region.sheet, region.left + slices.us[column] * across, region.top + slices.vs[row] * down,
                    region.left + slices.us[column + 1] * across, region.top + slices.vs[row + 1] * down};
                SetCorners(corner, pixels, part, cut, above);
                // After SetCorners, which gives all four corners the upper tint; these two are the
                // lower ones.
                corner[2].tint = corner[3].tint = under;
            }
            above = under;
        }
    };
    // Halo and Glow may place new pictures in between, but parts stays valid: its regions were
    // asked for in this age, and only what is unseen for two ages or more has to make room.
    draw(parts.ground, 0, &style_.ground);
    if (style_.halo.a > 0) painter.Quad(pixels, {0, size.y, size.x, -size.y}, Halo(), Tint(brush.color, brush.alpha));
    if (style_.glow > 0)
        painter.Quad(pixels, {0, size.y, size.x, -size.y}, Glow(int(std::round(size.x)), int(std::round(size.y))),
            Tint({1, 1, 1, brush.color.a}, brush.alpha));
    draw(parts.lines, parts.below, nullptr);
}
