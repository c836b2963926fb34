#include "tools/pack/FigureArt.h"

#include "base/Text.h"
#include "tools/content/Authored.h"
#include "tools/pack/Painting.h"

#include <algorithm>
#include <array>

namespace
{
constexpr float Fineness = 2.6f;   // pixels of a drawing for each of its units: figures are also seen large
constexpr float InnerLine = 0.46f; // the lines inside, as a share of the outline
constexpr float EmojiSize = 0.4f;  // of the picture, on the field

// The outline of a picture that is shown at this size. In whole pixels, so that figures of about the same size share one picture.
float OutlineAt(float size) { return std::round(FigureOutline / size); }
}

FigureArt::FigureArt(const Folders& folders) : drawings(folders), complaints_(*folders.complaints)
{
    for (const TabbedFile::Line& line : ReadTabbedFile(folders.content / "props.tsv", *folders.complaints).lines)
    {
        const auto cell = [&](size_t i) { return i < line.cells.size() ? line.cells[i] : std::string(); };
        if (!cell(1).empty() && !std::ranges::count(std::array{"stab", "shoot", "throw", "cast"}, cell(1)))
            complaints_.Add({"content/props.tsv", line.number, "attack"}, "there is no attack \"{0}\"", cell(1));
        props_[WithoutVariants(cell(0))] = {cell(1), cell(2), cell(3), cell(4) == "upright"};
    }
}

const FigurePicture& FigureArt::Get(const std::string& name, const Wearer& wearer)
{
    const bool isEmoji = std::ranges::any_of(name, [](unsigned char letter) { return letter >= 128; });
    const auto* drawing = drawings.Find(name);
    if (drawing && !isEmoji) return Paint(name, *drawing, wearer);
    const std::string sprite = WithoutVariants(name);
    const auto [place, isNew] = pictures_.try_emplace(sprite);
    if (!isNew) return place->second;
    if (!drawing) complaints_.Add({"content/figures.tsv", 0, ""}, "there is no drawing \"{0}\"", name);
    Pixels pixels = Inked(drawings.Emoji(name), OutlineAt(EmojiSize));
    const Vector2 middle{float(pixels.width) / 2, float(pixels.height) / 2};
    return place->second = {sprite, std::move(pixels), middle, EmojiSize};
}

const FigurePicture& FigureArt::Paint(const std::string& name, const Drawings::Drawing& drawing, const Wearer& wearer)
{
    std::vector<Mark> marks = drawings.Marks(drawing, wearer.colors);
    uint32_t colors = 0; // figures share the picture when it has the same colours on both
    for (const Mark& mark : marks) colors = colors * 31 + Packed(mark.color);
    const float outline = OutlineAt(wearer.size / Fineness), line = outline * InnerLine;
    const std::string sprite = Format("{0}_{1}_{2}", name, outline, colors);
    const auto [place, isNew] = pictures_.try_emplace(sprite);
    if (!isNew) return place->second;
    Painted painted = PaintMarks(std::move(marks), Fineness, line, drawing.isBare ? 0 : outline - line);
    return place->second = {sprite, std::move(painted.pixels), painted.origin, 1 / Fineness, true};
}

const Prop& FigureArt::FindProp(const std::string& name) const
{
    static const Prop any;
    const auto found = props_.find(WithoutVariants(name));
    return found == props_.end() ? any : found->second;
}
