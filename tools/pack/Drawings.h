// The heads, bodies, limbs and weapons of all figures, as content/drawings/*.txt describe them: flat shapes from back to front,
// around the point that sits on a bone. Lengths are those of the skeletons; y goes up.
//
//     colour gold #ffc93c
//     drawing owl                        "drawing eyes bare" gets no outline of its own
//       face -8,40 1.2                   where its eyes go, and how large
//       oval  gold 0,30 40,36 15         middle, radius or both radii, turn
//       shape wood -20,0! 0,30 20,0!     a smooth curve through points; "!" makes a corner
//       poly  wood -20,0 0,30 20,0       all corners
//       limb  skin 12-4 0,0 9,20 4,40    a stroke along a curve: so wide, or from so wide to so wide
//       line  2 0,0 9,20                 a flat stroke of ink
//       star  leaf 0,30 40,36 12 8       middle, radii, so many spikes so deep; "puff" has round ones
//       put   beak -10,30 1.2 15 gold    another drawing: place, size (negative: mirrored), turn, the colour it calls "it"
//
// A shape is a piece with line and shade, unless it begins with "and" (it grows the last piece), "on" (it colours that) or
// "flat". "both" draws it a second time, mirrored. A colour is named here, is #rrggbb, or is the figure's "colour", "second" or
// "skin"; "gold+" is lighter, "gold-" darker, "gold/40" lets 60 % through.
//
// A drawing that bears the name of an emoji ("drawing 🎁") is seen wherever that emoji is asked for. One that nobody has drawn
// is no picture: the phone's own would not suit the others.
#pragma once

#include "tools/pack/Brush.h"
#include "tools/pack/Steps.h"

#include <map>
#include <optional>
#include <string>

using Palette = std::map<std::string, Color, std::less<>>;

std::string WithoutVariants(std::string emoji); // "🛡️" and "🛡" are the same picture

class Drawings
{
public:
    struct Line
    {
        Place place;
        std::vector<std::string> words;
    };
    struct Face
    {
        Vector2 at;
        float size = 1;
    };
    struct Drawing
    {
        std::vector<Line> lines;
        std::optional<Face> face;
        bool isBare = false;
    };

    explicit Drawings(const Folders& folders);
    void ReadFolder(const std::filesystem::path& folder); // adds the drawings in its .txt files

    const Drawing* Find(std::string_view name) const; // null when there is none
    Pixels Emoji(const std::string& name) const;      // the drawing of that name, without an outline; nothing when there is none
    std::optional<Color> FindColor(std::string_view word, const Palette& own) const;

    // In the colours of one figure. A line that cannot be read is complained of and left out.
    std::vector<Mark> Marks(const Drawing& drawing, const Palette& own, int depth = 0) const;

private:
    void Read(const std::filesystem::path& file);
    std::vector<Mark> MarksOf(std::span<const std::string> words, const Palette& own, int depth) const; // none: unreadable
    std::vector<Mark> Put(std::span<const std::string> words, Palette own, int depth) const;

    Complaints& complaints_;
    Palette colors_;
    std::map<std::string, Drawing, std::less<>> drawings_;
};
