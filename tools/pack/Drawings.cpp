/*
 * Reads drawings from text files and turns them into marks for the brush. Read sorts the lines
 * into named colours and drawings, but leaves the words of a shape as they are. Only when a
 * drawing is wanted does Marks hand each line to MarksOf, which makes the shape itself, takes off
 * a leading word and calls itself for the rest, or goes through Put to the Marks of another
 * drawing. A line that cannot be understood yields no marks, and Marks then complains with its
 * place in the file.
 */
#include "tools/pack/Drawings.h"

#include "engine/TextLines.h"
#include "engine/animation/SkeletonData.h"

#include <algorithm>
#include <numbers>

namespace
{
using Words = std::span<const std::string>;
constexpr int DeepestPut = 6; // drawings within drawings; one that puts itself ends there

// "12,-4"; one number stands for both.
std::optional<Vector2> ReadPair(std::string_view word, char between = ',')
{
    // With a single number, front and back are the same part. Three parts, as in "1,2,3", are
    // refused.
    const auto parts = Split(word, between);
    const auto x = ReadFloat(parts.front()), y = ReadFloat(parts.back());
    return x && y && parts.size() <= 2 ? std::optional(Vector2{*x, *y}) : std::nullopt;
}

float NumberAt(Words words, size_t at, float otherwise)
{
    return at < words.size() ? ReadFloat(words[at]).value_or(otherwise) : otherwise;
}

// Through the points that the words give. Nothing when one of them is none.
std::vector<Vector2> Curve(Words words, bool isClosed, bool isAngular)
{
    std::vector<Vector2> points, curve;
    for (const std::string& word : words)
    {
        // A "!" after a point is left out here; it marks a corner and is looked at again in
        // `heading`.
        const auto point = ReadPair(word.substr(0, word.find('!')));
        if (!point) return {};
        points.push_back(*point);
    }
    const int count = int(points.size());
    if (count < 2) return {};
    if (isAngular) return points;

    // Neighbours of the ends: with five points, -1 and 5 become 4 and 0 in a closed curve, but 0
    // and 4 in an open one.
    const auto index = [&](int i) { return size_t(isClosed ? (i + count) % count : std::clamp(i, 0, count - 1)); };
    // The curve passes a point in parallel to the line between its two neighbours. At a corner the
    // heading is zero, so the control point falls on the point itself and nothing is rounded.
    const auto heading = [&](int i) {
        const Vector2 way = points[index(i + 1)] - points[index(i - 1)];
        return words[index(i)].ends_with('!') ? Vector2{} : way * (1 / std::max(way.Length(), 0.001f));
    };
    constexpr int Steps = 10;
    // A closed curve has one segment more, back to the start: five points give 50 points of curve
    // when closed, 41 when open.
    for (int i = 0; i < count - !isClosed; i++)
    {
        const Vector2 from = points[index(i)], to = points[index(i + 1)];
        const float pull = (to - from).Length() * 0.36f;
        const Vector2 out = from + heading(i) * pull, in = to - heading(i + 1) * pull;
        for (int step = 0; step < Steps; step++)
        {
            const float t = float(step) / Steps, u = 1 - t;
            curve.push_back(from * (u * u * u) + out * (3 * u * u * t) + in * (3 * u * t * t) + to * (t * t * t));
        }
    }
    // The steps stop short of the end of a segment, where the next one begins; after the last
    // segment of an open curve the end is still to be added.
    if (!isClosed) curve.push_back(points.back());
    return curve;
}

// An oval, a star or a puff: middle and radii, then the turn or the spikes.
std::vector<Vector2> Round(std::string_view kind, Words words)
{
    // The caller must give at least two words.
    const auto middle = ReadPair(words[0]), radii = ReadPair(words[1]);
    if (!middle || !radii) return {};
    const bool isOval = kind == "oval";
    // An oval is a star of eight spikes without depth, which makes 80 points.
    const int spikes = isOval ? 8 : std::max(1, int(NumberAt(words, 2, 5)));
    const float depth = isOval ? 0 : NumberAt(words, 3, 5);
    const Matrix place = BoneForm{middle->x, middle->y, isOval ? NumberAt(words, 2, 0) : 0, 1, 1}.Placed();
    constexpr int Steps = 10; // of a spike
    std::vector<Vector2> points;
    for (int i = 0; i < spikes * Steps; i++)
    {
        // 0 at a tip, 1 in the dent halfway to the next.
        const float fromTip = 1 - std::abs(float(i % Steps) * 2 / Steps - 1);
        // A star goes in along straight lines, a puff in arcs. With a depth of 5, at 0.6 from the
        // tip, the star is in by 3 and the puff by 1.
        const float dent = depth * (kind == "star" ? fromTip : 1 - std::sqrt(1 - fromTip * fromTip));
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / float(spikes * Steps);
        points.push_back(place.Point({std::sin(angle) * (radii->x - dent), std::cos(angle) * (radii->y - dent)}));
    }
    return points;
}

void Move(std::vector<Mark>& marks, const Matrix& by)
{
    // Never negative, so mirrored strokes keep their width.
    const float scale = std::hypot(by.a, by.b);
    for (Mark& mark : marks)
    {
        for (Vector2& point : mark.points) point = by.Point(point);
        mark.width *= scale;
        mark.endWidth *= scale;
    }
}

// One shape and its mirror image are one piece, so that what comes "on" them finds both.
void AddMirrored(std::vector<Mark>& marks)
{
    std::vector<Mark> other = marks;
    Move(other, {-1, 0, 0, 1, 0, 0});
    // Only a lone piece is joined to its mirror image; the marks of a whole drawing that was put
    // keep their ways, and so remain pieces of their own.
    if (other.size() == 1 && other[0].way == Mark::Piece) other[0].way = Mark::Joined;
    marks.insert(marks.end(), other.begin(), other.end());
}
}

std::string WithoutVariants(std::string text)
{
    // Read and Find both drop these bytes, so a drawing is found whether a name is written with
    // them or without.
    for (size_t at; (at = text.find("\xef\xb8\x8f")) != std::string::npos;) text.erase(at, 3);
    return text;
}

Drawings::Drawings(const Folders& folders) : complaints_(*folders.complaints) { ReadFolder(folders.content / "drawings"); }

void Drawings::ReadFolder(const std::filesystem::path& folder)
{
    // With the error code, a missing folder means no drawings instead of an exception.
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none))
        if (entry.path().extension() == ".txt") Read(entry.path());
}

void Drawings::Read(const std::filesystem::path& file)
{
    const std::string text = ReadFile(file), name = file.string();
    // Lines belong to the drawing last named in the same file; no drawing carries over from one
    // file to the next.
    Drawing* drawing = nullptr;
    for (const TextLine& read : ReadLines(text, name))
    {
        const Line line{{name, read.number, ""}, {read.words.begin(), read.words.end()}};
        const auto& words = line.words;
        // A colour that cannot be read falls through and becomes a line of the current drawing,
        // which is complained about once that is drawn.
        if (Color color; words.size() == 3 && words[0] == "colour" && ReadValue(words[2], color)) colors_[words[1]] = color;
        else if (words.size() > 1 && words[0] == "drawing")
        {
            if (Find(words[1])) complaints_.Add(line.place, "{0} is drawn twice", words[1]);
            // The later drawing replaces the earlier one of that name.
            drawing = &(drawings_[WithoutVariants(words[1])] = {.lines = {}, .face = {}, .isBare = words.back() == "bare"});
        }
        else if (!drawing) complaints_.Add(line.place, "this belongs to no drawing");
        else if (words.size() > 1 && words[0] == "face" && ReadPair(words[1]))
            drawing->face = {*ReadPair(words[1]), NumberAt(words, 2, 1)};
        else drawing->lines.push_back(line);
    }
}

const Drawings::Drawing* Drawings::Find(std::string_view name) const
{
    const auto found = drawings_.find(WithoutVariants(std::string(name)));
    return found == drawings_.end() ? nullptr : &found->second;
}

Pixels Drawings::Emoji(const std::string& name) const
{
    constexpr float fineness = 2.4f, line = 4;
    const Drawing* drawing = Find(name);
    // An unknown name gives an empty picture, without a complaint.
    return drawing ? PaintMarks(Marks(*drawing, {}), fineness, line, 0).pixels.Trimmed() : Pixels();
}

std::optional<Color> Drawings::FindColor(std::string_view word, const Palette& own) const
{
    // The slash is taken off first, then one sign at a time, so "red+/50" is the lighter red at
    // half opacity. The order matters, because the signs set the opacity back to 1.
    if (const size_t slash = word.find('/'); slash != word.npos)
    {
        auto color = FindColor(word.substr(0, slash), own);
        if (color) color->a = ReadFloat(word.substr(slash + 1)).value_or(100) / 100;
        return color;
    }
    if (word.ends_with('+') || word.ends_with('-'))
    {
        const auto plain = FindColor(word.substr(0, word.size() - 1), own);
        if (!plain) return std::nullopt;
        if (word.ends_with('-')) return Color{plain->r * 0.78f, plain->g * 0.72f, plain->b * 0.8f, 1};
        // Goes 45% of the way to a warm white: a red of 0.2 becomes 0.56.
        return Color{std::lerp(plain->r, 1.0f, 0.45f), std::lerp(plain->g, 0.98f, 0.45f), std::lerp(plain->b, 0.9f, 0.45f), 1};
    }
    // The drawing's own palette comes first, so that it can override the shared colours.
    for (const Palette* palette : {&own, &colors_})
        if (const auto found = palette->find(word); found != palette->end()) return found->second;
    Color color;
    return word.starts_with('#') && ReadValue(word, color) ? std::optional(color) : std::nullopt;
}

std::vector<Mark> Drawings::Marks(const Drawing& drawing, const Palette& own, int depth) const
{
    std::vector<Mark> all;
    for (const Line& line : drawing.lines)
    {
        const std::vector<Mark> marks = MarksOf(line.words, own, depth);
        if (marks.empty()) complaints_.Add(line.place, "line {0} cannot be drawn", line.place.line);
        all.insert(all.end(), marks.begin(), marks.end());
    }
    return all;
}

std::vector<Mark> Drawings::MarksOf(Words words, const Palette& own, int depth) const
{
    // The shortest line that can be drawn has three words, such as "put NAME 0,0".
    if (words.size() < 3) return {};
    const std::string& kind = words[0];
    if (kind == "put") return Put(words.subspan(1), own, depth);
    // Leading words can be stacked and work from the inside out: "both on oval" makes the oval,
    // turns it into an Upon mark and then mirrors it.
    if (kind == "both" || kind == "and" || kind == "on" || kind == "flat")
    {
        std::vector<Mark> marks = MarksOf(words.subspan(1), own, depth);
        if (kind == "both") AddMirrored(marks);
        else
            for (Mark& mark : marks) mark.way = kind == "and" ? Mark::Joined : kind == "on" ? Mark::Upon : Mark::Flat;
        return marks;
    }

    // A line takes no colour word, so its widths come one word earlier than those of a limb.
    const bool isLine = kind == "line";
    const auto color = FindColor(isLine ? "ink" : words[1], own);
    const Words rest = words.subspan(isLine ? 1 : 2);
    if (!color || rest.size() < 2) return {};
    Mark mark{.way = isLine ? Mark::Flat : Mark::Piece, .color = *color, .points = {}};
    if (kind == "oval" || kind == "star" || kind == "puff") mark.points = Round(kind, rest);
    else if (kind == "shape" || kind == "poly") mark.points = Curve(rest, true, kind == "poly");
    else if (const auto widths = ReadPair(rest[0], '-'); widths && (isLine || kind == "limb"))
    {
        // Widths are written "6-2" for a stroke that narrows, or "6" for an even one.
        mark.points = Curve(rest.subspan(1), false, false);
        mark.width = widths->x;
        mark.endWidth = widths->y;
    }
    // Unknown kinds end here too, as well as shapes with a point that cannot be read.
    if (mark.points.empty()) return {};
    return {mark};
}

// The palette is a copy: what is set in it reaches this drawing and those put within it, but not
// the caller's other lines.
std::vector<Mark> Drawings::Put(Words words, Palette own, int depth) const
{
    const Drawing* other = Find(words[0]);
    const auto at = ReadPair(words[1]);
    if (!other || !at || depth >= DeepestPut) return {};
    // The last word may be a colour, which the other drawing knows as "it". In "star 10,20 0.5
    // gold", gold also stands where the turn would be, cannot be read as a number and leaves that
    // at 0.
    if (const auto it = FindColor(words.back(), own)) own["it"] = *it;
    const float size = NumberAt(words, 2, 1);
    std::vector<Mark> marks = Marks(*other, own, depth + 1);
    // A negative size mirrors left and right only, since the height takes it without the sign.
    Move(marks, BoneForm{at->x, at->y, NumberAt(words, 3, 0), size, std::abs(size)}.Placed());
    return marks;
}
