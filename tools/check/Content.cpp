/*
 * Loads the authored tables and gathers the names of the packed sprites, templates and sounds, so
 * that the rules can ask for them without going to the disk again. The constructor does all the
 * reading; after it the sets are only searched. Named joins a record type to its table, which the
 * typed access and the complaints with a place both go through. The two readers at the end stand
 * apart and turn text into checked lists and rewards.
 */
#include "tools/check/Content.h"

#include <algorithm>
#include <stdexcept>

namespace fs = std::filesystem;

// complaints is declared before tables_ and so exists already when the reading of the tables fills
// it; keep that order of the members.
Content::Content(const fs::path& authored, const fs::path& packed)
    : tables_(ReadAuthoredTables(authored, packed / ".growth", complaints))
{
    for (const AuthoredTable& table : tables_) table.type->LoadAndCache(table.Json());

    // With an error code a folder that cannot be opened gives no names instead of an exception.
    std::error_code failure;
    for (const auto& file : fs::directory_iterator(packed / "Atlas", failure))
    {
        if (file.path().extension() != ".tsv") continue;
        const std::string sheet = file.path().stem();
        std::set<std::string>& sprites = sprites_[sheet.substr(0, sheet.find('_'))]; // an atlas may have several: "Heroes_more"
        Complaints none;
        const TabbedFile places = ReadTabbedFile(file.path(), none); // it has no line of names
        // The reader takes the first line for column names, but here it is a sprite like the
        // others.
        if (!places.columns.empty()) sprites.insert(places.columns[0]);
        for (const auto& line : places.lines) sprites.insert(line.cells[0]);
    }
    // Keys are relative to the packed folder, in lower case and without extension:
    // "Prefabs/Popup/Diary.xml" becomes "prefabs/popup/diary".
    for (const auto& file : fs::recursive_directory_iterator(packed / "Prefabs", failure))
        if (file.is_regular_file())
            templates_.insert(ToLower(file.path().lexically_relative(packed).replace_extension().generic_string()));
    for (const auto& file : fs::recursive_directory_iterator(packed / "Sounds", failure)) sounds_.insert(file.path().stem());
}

const AuthoredTable& Content::Named(std::string_view name) const
{
    // Takes "hero_tableData" as well as "hero_table", since callers pass the name of the record
    // type.
    if (name.ends_with("Data")) name.remove_suffix(4);
    for (const AuthoredTable& table : tables_)
        if (table.type->TableName() == name) return table;
    throw std::logic_error("there is no table " + std::string(name));
}

bool Content::HasSprite(const std::string& atlas, const std::string& sprite) const
{
    const auto found = sprites_.find(atlas);
    return found != sprites_.end() && found->second.contains(sprite);
}

bool Content::HasTemplate(const std::string& path) const { return templates_.contains(ToLower(path)); }

bool Content::HasTemplateNamed(const std::string& name) const
{
    // The slash makes the whole file name count: "row" finds "prefabs/row" but not
    // "prefabs/arrow".
    const std::string end = "/" + ToLower(name);
    return std::any_of(templates_.begin(), templates_.end(), [&](const std::string& path) { return path.ends_with(end); });
}

bool Content::HasSound(const std::string& name) const { return sounds_.contains(name); }

TabbedFile ReadList(const fs::path& path, Complaints& complaints)
{
    TabbedFile list = ReadTabbedFile(path, complaints);
    if (list.columns.empty()) throw std::logic_error(list.name + " is empty or can't be read");
    for (const TabbedFile::Line& line : list.lines)
        if (line.cells.size() < list.columns.size())
            throw std::logic_error(Format("{0}:{1} has too few cells; they are separated by tabs", list.name, line.number));
    return list;
}

// `problem` is written only for a bad piece, and a later one replaces an earlier one, so pass it
// in empty.
std::vector<RewardEntry> ReadReward(std::string_view text, std::string& problem)
{
    std::vector<RewardEntry> entries;
    if (text.empty() || text == "none" || text == "0") return entries;
    for (const std::string_view piece : Split(text, ','))
    {
        const size_t equals = piece.find('='), times = piece.find('*');
        const auto id = ReadInt(piece.substr(0, equals));
        // In "10003=20*maxstage" the signs are at 5 and 8, so the count is the 8 - 5 - 1 = 2
        // characters "20". An id alone counts once.
        const auto count = equals == std::string_view::npos
            ? std::optional(1)
            : ReadInt(piece.substr(equals + 1, times == std::string_view::npos ? times : times - equals - 1));
        const bool isByStage = times != std::string_view::npos && piece.substr(times + 1) == "maxstage";
        if (!id || !count || *count < 1 || isByStage != (times != std::string_view::npos))
            problem = Format("\"{0}\" is no reward; write id, id=count or id=count*maxstage", piece);
        else entries.push_back({*id, *count, isByStage});
    }
    return entries;
}
