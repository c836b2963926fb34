/*
 * Turns marks into a finished picture. PaintMarks lets Frame bring all marks into pixel
 * coordinates, then works through them in order, gathering each piece with the marks that belong
 * to it. Cover finds how much of each pixel a mark takes, Lay blends its colour in, and the piece
 * is shaded, inked and put down over its own shadow. A second picture collects the bare pieces,
 * from which the outline around the whole is made at the end.
 */
#include "tools/pack/Brush.h"

#include "engine/drawing/Looks.h"
#include "tools/pack/Painting.h"

#include <algorithm>

namespace
{
struct Box
{
    // Starts inside out, so that the first point taken sets all four sides. A box that took
    // nothing has a negative width and height.
    int left = 1 << 20, top = 1 << 20, right = -left, bottom = -top;

    void Take(const Mark& mark)
    {
        // The 2 leaves room for the soft edge and for int(), which cuts towards zero. A point at x
        // = 10.5 with a width of 4 reaches 4 to each side, from 6 up to but not including 14.
        const float reach = std::max(mark.width, mark.endWidth) / 2 + 2;
        for (const Vector2 point : mark.points)
        {
            left = std::min(left, int(point.x - reach));
            top = std::min(top, int(point.y - reach));
            right = std::max(right, int(point.x + reach));
            bottom = std::max(bottom, int(point.y + reach));
        }
    }
    int Width() const { return right - left; }
    int Height() const { return bottom - top; }
};

// How much of each pixel of a box a mark covers.
struct Cover
{
    Box box;
    std::vector<float> shares;

    explicit Cover(const Mark& mark)
    {
        // The box comes first: its size gives the number of shares, and At() reckons from its
        // corner.
        box.Take(mark);
        shares.resize(size_t(box.Width() * box.Height()));
        if (mark.width > 0) Stroke(mark);
        else Fill(mark.points);
    }
    float& At(int x, int y) { return shares[size_t((y - box.top) * box.Width() + x - box.left)]; }

    // Goes through four sample rows in each pixel row and fills between every two crossings, so an
    // area that the outline encloses twice stays empty. Across, the share is exact: a span from
    // 2.25 to 4.5 adds 0.75, 1 and 0.5 quarters to pixels 2, 3 and 4. There must be at least one
    // point.
    void Fill(const std::vector<Vector2>& points)
    {
        constexpr int Rows = 4; // of samples in a pixel
        std::vector<float> crossings;
        for (int row = 0; row < box.Height() * Rows; row++)
        {
            const float y = float(box.top) + (float(row) + 0.5f) / Rows;
            crossings.clear();
            Vector2 from = points.back();
            for (const Vector2 to : points)
            {
                // Only one end counts as below the row, so a corner lying on it is not counted
                // twice for an outline passing through, and level edges never get to the division.
                if ((from.y < y) != (to.y < y)) crossings.push_back(from.x + (to.x - from.x) * (y - from.y) / (to.y - from.y));
                from = to;
            }
            std::ranges::sort(crossings);
            for (size_t i = 0; i + 1 < crossings.size(); i += 2)
                for (int x = int(std::floor(crossings[i])); float(x) < crossings[i + 1]; x++)
                    At(x, box.top + row / Rows) +=
                        (std::min(float(x + 1), crossings[i + 1]) - std::max(float(x), crossings[i])) / Rows;
        }
    }

    void Stroke(const Mark& mark)
    {
        // Goes by the number of the point, not by the length travelled. A single point would
        // divide by zero, but the loop below then has no turn.
        const auto radius = [&](size_t i) {
            return std::lerp(mark.width, mark.endWidth, float(i) / float(mark.points.size() - 1)) / 2;
        };
        for (size_t i = 0; i + 1 < mark.points.size(); i++)
        {
            const Vector2 from = mark.points[i], way = mark.points[i + 1] - from;
            // The lower limit keeps two points in the same place from dividing by zero.
            const float first = radius(i), last = radius(i + 1), square = std::max(way.x * way.x + way.y * way.y, 0.001f);
            Box near;
            near.Take({.color = {}, .points = {from, from + way}, .width = 2 * first, .endWidth = 2 * last});
            for (int y = std::max(near.top, box.top); y < std::min(near.bottom, box.bottom); y++)
                for (int x = std::max(near.left, box.left); x < std::min(near.right, box.right); x++)
                {
                    const Vector2 here = Vector2{float(x) + 0.5f, float(y) + 0.5f} - from;
                    const float along = std::clamp((here.x * way.x + here.y * way.y) / square, 0.0f, 1.0f);
                    // The distance to the edge plus half a pixel: with a radius of 3, a pixel
                    // whose middle is 3 away gets 0.5, one at 2.5 gets 1 and one at 3.5 nothing.
                    const float inside = first + (last - first) * along + 0.5f - (here - way * along).Length();
                    // The larger share, not the sum, else the joints between segments would come
                    // out denser than the rest.
                    At(x, y) = std::max(At(x, y), std::min(inside, 1.0f));
                }
        }
    }
};

float OpacityAt(const Pixels& pixels, int x, int y)
{
    // Beyond the picture all is clear, so a piece that touches its border has an edge there too.
    return x < 0 || y < 0 || x >= pixels.width || y >= pixels.height ? 0 : float(pixels.At(x, y) >> 24) / 255;
}

// A share of a colour over a pixel. `isClipped`: only as far as the pixel shows something.
void Dab(uint32_t& pixel, const Color& color, float share, bool isClipped)
{
    const float old = float(pixel >> 24), full = isClipped ? old : 255;
    // Colours are stored multiplied by their opacity. Half a share of opaque red on an empty pixel
    // gives 128 for both opacity and red; clipped, the pixel stays empty, as `full` is then 0.
    const auto mixed = [&](int shift, float part) {
        return uint32_t(float(pixel >> shift & 255) * (1 - share) + part * full * share + 0.5f) << shift;
    };
    pixel = mixed(24, 1) | mixed(16, color.r) | mixed(8, color.g) | mixed(0, color.b);
}

// Onto pixels whose corner lies at `left`, `top`.
void Lay(const Mark& mark, Pixels& onto, int left, int top)
{
    Cover cover(mark);
    for (int y = std::max(cover.box.top, top); y < std::min(cover.box.bottom, top + onto.height); y++)
        for (int x = std::max(cover.box.left, left); x < std::min(cover.box.right, left + onto.width); x++)
            if (const float share = std::min(cover.At(x, y), 1.0f); share > 0)
                Dab(onto.At(x - left, y - top), mark.color, share * mark.color.a, mark.way == Mark::Upon);
}

// Light from the upper left: a warm rim there, and a cool shade on the other side, the deeper the thicker the piece is.
void Shade(Pixels& piece, float fineness)
{
    // Counts pixels that are at least half opaque. A full piece of 100 by 20 has a thickness of
    // 20, which at a fineness of 1 gives a shade 3 deep and a rim of 2.
    const auto area = float(std::ranges::count_if(piece.data, [](uint32_t pixel) { return pixel >> 31; }));
    const float thickness = area / float(std::max(piece.width, piece.height));
    const int deep = int(std::clamp(thickness * 0.17f, 1.5f * fineness, 8 * fineness)), rim = std::max(2, deep * 2 / 5);
    for (int y = 0; y < piece.height; y++)
        for (int x = 0; x < piece.width; x++)
        {
            uint32_t& pixel = piece.At(x, y);
            if (pixel == 0) continue;
            // Pixels change while their neighbours are still being looked at. That works because
            // only opacity is read from those, and neither shade nor light alters it.
            const float shade = 1 - OpacityAt(piece, x + deep * 2 / 3, y + deep) + 0.25f * float(y) / float(piece.height);
            const auto dimmed = [&](int shift, float loss) {
                return uint32_t(float(pixel >> shift & 255) * (1 - loss * shade)) << shift;
            };
            // Blue loses least, which makes the shade cool.
            pixel = (pixel & 0xff000000) | dimmed(16, 0.15f) | dimmed(8, 0.21f) | dimmed(0, 0.11f);
            if (const float light = 1 - OpacityAt(piece, x - rim * 2 / 3, y - rim); light > 0)
                Dab(pixel, {1, 0.98f, 0.88f, 1}, 0.32f * light, true);
        }
}

// The shadow of a piece on those below it.
void CastShadow(const Pixels& piece, Pixels& onto, int left, int top)
{
    const Color ink = Looks::Ink();
    // The caller moves the shadow down, so it may run past the lower edge and is cut there.
    for (int y = 0; y < std::min(piece.height, onto.height - top); y++)
        for (int x = 0; x < piece.width; x++)
            if (uint32_t& below = onto.At(left + x, top + y); below != 0 && piece.At(x, y) != 0)
                Dab(below, ink, 0.18f * OpacityAt(piece, x, y), true);
}

// Brings the marks into the pixels of a picture that has `margin` around them.
Painted Frame(std::vector<Mark>& marks, float fineness, int margin)
{
    Box box;
    for (Mark& mark : marks)
    {
        // Marks have y going up, pixels have it going down.
        for (Vector2& point : mark.points) point = point * Vector2{fineness, -fineness};
        mark.width *= fineness;
        mark.endWidth *= fineness;
        // Marks upon a piece end at its edge and need no room of their own.
        if (mark.way != Mark::Upon) box.Take(mark);
    }
    // Where the marks' own zero point comes to lie: with a left side at -20 and a margin of 6, 26
    // pixels from the left.
    const Vector2 origin{float(margin - box.left), float(margin - box.top)};
    for (Mark& mark : marks)
        for (Vector2& point : mark.points) point = point + origin;
    return {Pixels(box.Width() + 2 * margin, box.Height() + 2 * margin), origin};
}
}

Painted PaintMarks(std::vector<Mark> marks, float fineness, float line, float outline)
{
    if (marks.empty()) return {Pixels(1, 1), {}};
    const int margin = line > 0 ? Pixels::OutlineMargin(line) : 0;
    // The margin is reckoned for line and outline together, so that the outline made at the end
    // has room.
    Painted made = Frame(marks, fineness, Pixels::OutlineMargin(line + outline) + 1);
    Pixels solid = made.pixels; // the pieces without flat marks: whiskers and glows get no outline
    for (auto first = marks.begin(); first != marks.end();)
    {
        // An Upon mark gets here when it opens the list or follows a flat one. It then colours
        // whatever the picture already shows.
        if (first->way == Mark::Flat || first->way == Mark::Upon)
        {
            Lay(*first++, made.pixels, 0, 0);
            continue;
        }
        // A group runs up to the next Piece or Flat: of Piece, Upon, Joined, Flat, the first three
        // are painted as one.
        const std::span<const Mark> own(first, std::find_if(first + 1, marks.end(), [](const Mark& mark) {
            return mark.way == Mark::Piece || mark.way == Mark::Flat;
        }));
        first += std::ssize(own);

        Box box;
        for (const Mark& mark : own)
            if (mark.way != Mark::Upon) box.Take(mark);
        Pixels piece(box.Width(), box.Height());
        for (const Mark& mark : own) Lay(mark, piece, box.left, box.top);
        solid.Draw(piece, box.left, box.top);
        // Shade has to come before the ink, since it finds the edges by opacity and would
        // otherwise light and dim the line. The shadow comes before the piece, which would else be
        // darkened by it.
        Shade(piece, fineness);
        if (line > 0) piece = Inked(piece, line);
        CastShadow(piece, made.pixels, box.left - margin, box.top - margin + int(2.5f * fineness));
        made.pixels.Draw(piece, box.left - margin, box.top - margin);
    }
    if (outline <= 0) return made;

    const int more = Pixels::OutlineMargin(line + outline);
    // Cut back to the size of the picture, so that the origin still holds.
    Pixels whole = Inked(solid.Silhouette(Looks::Ink()), line + outline).Part(more, more, solid.width, solid.height);
    whole.Draw(made.pixels, 0, 0);
    return {std::move(whole), made.origin};
}
