/*
 * Finds sprites by atlas and name, reading an atlas from its folders when it is first asked for.
 * Sprites::Find and Sprites::Names both go through FindAtlas, which keeps what it read in one
 * shared map. An atlas with nothing in it may be fetched through the function given to
 * AskForMissing. The name "shapes" goes past the map to Looks, and "emoji" fills up as its names
 * are asked for.
 */
#include "engine/sprites/Sprite.h"

#include "base/Log.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/drawing/Looks.h"
#include "engine/sprites/Emoji.h"
#include "engine/sprites/Glyphs.h"
#include "engine/sprites/Picture.h"

#include <map>

namespace
{
using Atlas = std::map<std::string, Sprite, std::less<>>;
std::map<std::string, Atlas, std::less<>> atlases;
std::function<bool(const std::string& atlas)> bringAtlas;

// "Atlas/NAME.tsv" has a line for each picture of the folder "Atlas/NAME": name, width, height.
void ReadFolder(const std::string& path, Atlas& atlas)
{
    const std::string sizes = Resources::Text(path + ".tsv").value_or("");
    for (std::string_view line : Split(sizes, '\n'))
    {
        const auto cells = Split(line, '\t');
        // The empty piece after a last line break ends here too, as it has fewer than three cells.
        if (cells.size() < 3) continue;
        const std::string name(cells[0]);
        const std::string file = path + "/" + name + ".png";
        if (!Resources::Exists(file)) continue;
        const auto picture = std::make_shared<Picture>(file, ReadInt(cells[1]).value_or(1), ReadInt(cells[2]).value_or(1));
        picture->name = name;
        // emplace keeps what is there: a name from the atlas's own folder wins over the same name
        // in a NAME_MORE folder, since ReadAtlas reads those later.
        atlas.emplace(name, Sprite(picture));
    }
}

Atlas ReadAtlas(const std::string& name) // with all "Atlas/NAME_MORE"
{
    Atlas atlas;
    const std::string path = "Atlas/" + name;
    ReadFolder(path, atlas);
    for (const std::string& more : Resources::TextsBelow("Atlas"))
        if (more.starts_with(path + "_") && more.find('/', path.size()) == std::string::npos) ReadFolder(more, atlas);
    return atlas;
}

Atlas& FindAtlas(std::string_view name)
{
    const auto found = atlases.find(name);
    if (found != atlases.end()) return found->second;
    const std::string wanted(name);
    Atlas atlas = ReadAtlas(wanted);
    // An empty emoji atlas needs neither a question nor a warning, as Find paints what it lacks.
    if (atlas.empty() && wanted != "emoji")
    {
        if (bringAtlas && bringAtlas(wanted)) atlas = ReadAtlas(wanted);
        if (atlas.empty()) LogWarning("There is no atlas {0}; its sprites are missing", wanted);
    }
    // An empty atlas is stored as well, so that the search, the question and the warning don't
    // come again at every Find.
    return atlases.emplace(wanted, std::move(atlas)).first->second;
}
}

const std::string& Sprite::Name() const
{
    static const std::string none;
    return source_ ? source_->name : none;
}

bool ReadValue(std::string_view text, Sprite& value)
{
    text = Trim(text);
    const size_t slash = text.rfind('/');
    if (slash == std::string_view::npos)
    {
        // Empty text is a valid value, none. Other text without a slash fails and leaves the value
        // as it was.
        if (text.empty()) value = {};
        return text.empty();
    }
    const Sprite found = Sprites::Find(text.substr(0, slash), text.substr(slash + 1));
    if (!found) return false;
    value = found;
    return true;
}

Sprite Sprites::Find(std::string_view atlas, std::string_view name)
{
    if (atlas == "shapes") return Looks::FindShape(name);
    Atlas& sprites = FindAtlas(atlas);
    const auto found = sprites.find(name);
    if (found != sprites.end()) return found->second;
    // The packer has painted those that the game's own screens name; any other is painted now.
    if (atlas != "emoji") return {};
    // Stored even when nothing could be painted: Make gives none for empty pixels, and the next
    // Find returns that none without another try.
    return sprites.emplace(name, Make(std::string(name), PaintEmoji(Glyphs::Emoji(name).Trimmed()))).first->second;
}

Sprite Sprites::Make(std::string name, Pixels pixels)
{
    if (pixels.IsEmpty()) return {};
    const auto picture = std::make_shared<Picture>(std::move(pixels));
    picture->name = std::move(name);
    return Sprite(picture);
}

std::vector<std::string> Sprites::Names(std::string_view atlas)
{
    if (atlas == "shapes") return Looks::ShapeNames();
    std::vector<std::string> names;
    for (const auto& [name, sprite] : FindAtlas(atlas)) names.push_back(name);
    return names;
}

void Sprites::AskForMissing(std::function<bool(const std::string& atlas)> bring)
{
    bringAtlas = std::move(bring);
    // Atlases remembered as empty are dropped, so that the next Find reads them again and can ask
    // the new function.
    std::erase_if(atlases, [](const auto& atlas) { return atlas.second.empty(); });
}

void Sprites::Forget()
{
    atlases.clear();
    bringAtlas = nullptr;
}
