/*
 * Reads the tables that people write as tab-separated files and turns them into JSON. An empty
 * table is made for each type the game has, files find theirs by name, and their rows are sorted
 * into the type's own column order. Cells stay text until the JSON is written, and each row
 * remembers its file and line, so that later checks can point at it. Faults in the content are
 * collected as complaints and reading goes on.
 */
#include "tools/content/Authored.h"

#include "tables/AllTables.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace
{
// Turns a written backslash with an n behind it into a line break, since a real one would end the
// row. Any other backslash stays, also one at the very end.
std::string CellText(std::string_view written)
{
    std::string text;
    for (size_t i = 0; i < written.size(); i++)
    {
        const bool isBreak = written[i] == '\\' && i + 1 < written.size() && written[i + 1] == 'n';
        text += isBreak ? '\n' : written[i];
        i += isBreak;
    }
    return text;
}

// An empty cell fits any kind; Json later writes -1 for it where a number belongs.
bool Fits(FieldType::Kind kind, const std::string& cell)
{
    if (cell.empty()) return true;
    if (kind == FieldType::Int) return ReadInt(cell).has_value();
    if (kind == FieldType::Float) return ReadFloat(cell).has_value();
    return true;
}

std::vector<fs::path> FilesOf(const fs::path& folder)
{
    std::vector<fs::path> files;
    std::error_code failure;
    for (const auto& entry : fs::directory_iterator(folder, failure))
        if (entry.path().extension() == ".tsv") files.push_back(entry.path());
    // A directory is listed in no certain order. Sorting keeps the order of rows, and so the JSON,
    // the same on each run.
    std::sort(files.begin(), files.end());
    return files;
}

// Appends the rows of one file, so several files may fill the same table. The file's columns may
// stand in any order and may leave some out.
void AddRows(AuthoredTable& table, const fs::path& path, Complaints& complaints)
{
    const TabbedFile file = ReadTabbedFile(path, complaints);
    const std::vector<Field>& columns = table.type->Columns().All();
    // For example, a file with "name" and "id" for a table with id first and name second gives 1
    // and 0; an unknown column gives -1.
    std::vector<int> places; // for each column of the file, its place in the table
    for (const std::string& name : file.columns)
    {
        places.push_back(table.ColumnOf(name));
        if (places.back() < 0)
            complaints.Add({file.name, 1, name}, "{0} has no such column; it is ignored", table.type->TableName());
    }

    for (const TabbedFile::Line& line : file.lines)
    {
        // Has a cell for each column of the table, empty at first. Columns that the file lacks,
        // short lines and values of the wrong kind leave theirs empty.
        AuthoredRow row{file.name, line.number, std::vector<std::string>(columns.size())};
        for (size_t i = 0; i < line.cells.size(); i++)
        {
            // places[i] exists because ReadTabbedFile keeps no line with more cells than columns.
            if (places[i] < 0) continue;
            const FieldType::Kind kind = columns[places[i]].type->kind;
            if (Fits(kind, line.cells[i])) row.cells[places[i]] = line.cells[i];
            else
                complaints.Add({file.name, line.number, file.columns[i]}, "\"{0}\" is no {1}", line.cells[i],
                    kind == FieldType::Int ? "whole number" : "number");
        }
        table.rows.push_back(std::move(row));
    }
}
}

int TabbedFile::ColumnOf(std::string_view column) const
{
    const auto found = std::ranges::find(columns, column);
    return found == columns.end() ? -1 : int(found - columns.begin());
}

// The first line that is neither empty nor a note with # names the columns; the rest are rows.
// Lines may have fewer cells than columns, but not more.
TabbedFile ReadTabbedFile(const fs::path& path, Complaints& complaints)
{
    TabbedFile file{path.lexically_proximate(fs::current_path()).string(), {}, {}};
    std::ifstream stream(path);
    std::string text;
    // Counts skipped lines too, so the numbers agree with what an editor shows.
    for (int number = 1; std::getline(stream, text); number++)
    {
        // Files with Windows line ends would otherwise keep a carriage return in their last cell.
        if (text.ends_with('\r')) text.pop_back();
        if (text.empty() || text.starts_with('#')) continue;
        std::vector<std::string> cells;
        // Splits before the breaks are put in, so a cell's text can't disturb the division into
        // columns.
        for (const std::string_view cell : Split(text, '\t')) cells.push_back(CellText(cell));
        if (file.columns.empty()) file.columns = std::move(cells);
        else if (cells.size() > file.columns.size())
            complaints.Add({file.name, number, ""}, "{0} cells stand under {1} columns; the line is ignored", cells.size(),
                file.columns.size());
        else file.lines.push_back({number, std::move(cells)});
    }
    return file;
}

// Returns a table for each type, even if no file fills it. Rows follow the order of the files:
// those in the content's tables folder first, then those of growth.
std::vector<AuthoredTable> ReadAuthoredTables(const fs::path& content, const fs::path& growth, Complaints& complaints)
{
    std::vector<AuthoredTable> tables;
    for (auto& type : MakeAllTables()) tables.push_back({std::move(type), {}});

    std::vector<fs::path> files = FilesOf(content / "tables");
    for (const fs::path& path : FilesOf(growth)) files.push_back(path);
    for (const fs::path& path : files)
    {
        // The file's name without its ending must be exactly the table's name.
        const auto table = std::find_if(
            tables.begin(), tables.end(), [&](const AuthoredTable& t) { return t.type->TableName() == path.stem(); });
        if (table == tables.end())
            complaints.Add({path.string(), 1, ""}, "the game has no table of this name; the file is ignored");
        else AddRows(*table, path, complaints);
    }
    const auto texts =
        std::find_if(tables.begin(), tables.end(), [](const AuthoredTable& t) { return t.type->TableName() == "string_table"; });
    // Files in this folder go into string_table whatever they are called, so the texts can be
    // divided among several.
    for (const fs::path& path : FilesOf(content / "texts")) AddRows(*texts, path, complaints);
    return tables;
}

// Writes the rows as an array of objects, with keys in the order of the type's columns. A table
// without rows gives an empty array.
std::string AuthoredTable::Json() const
{
    const std::vector<Field>& columns = type->Columns().All();
    std::string text = "[";
    for (const AuthoredRow& row : rows)
    {
        // Only the opening bracket is there before the first row, so a longer text means that a
        // comma is due.
        text += text.size() > 1 ? ",\n{" : "\n{";
        for (size_t i = 0; i < columns.size(); i++)
        {
            const std::string& cell = row.cells[i];
            const FieldType::Kind kind = columns[i].type->kind;
            text += (i ? ",\"" : "\"") + std::string(type->KeyOf(columns[i])) + "\":";
            // An empty cell becomes -1, not 0, for whole numbers and for others alike.
            if (kind == FieldType::Int) text += std::to_string(ReadInt(cell).value_or(-1));
            else if (kind == FieldType::Float) text += ShortestText(ReadFloat(cell).value_or(-1));
            else text += nlohmann::json(cell).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
        }
        text += '}';
    }
    return text + "\n]\n";
}

int AuthoredTable::ColumnOf(std::string_view key) const
{
    const std::vector<Field>& columns = type->Columns().All();
    const auto found = std::ranges::find(columns, key, [this](const Field& column) { return type->KeyOf(column); });
    return found == columns.end() ? -1 : int(found - columns.begin());
}

// An unknown key is a mistake of the caller and not of the content, so it throws instead of
// complaining. The reference points into row and lives no longer than it.
const std::string& AuthoredTable::Cell(const AuthoredRow& row, std::string_view key) const
{
    const int at = ColumnOf(key);
    if (at < 0) throw std::logic_error(type->TableName() + " has no column " + std::string(key));
    return row.cells[size_t(at)];
}

// row is an index into rows and must be within them. The file comes from the row itself, as a
// table may be filled from several.
Place AuthoredTable::PlaceOf(int row, std::string_view column) const
{
    return {rows[row].file, rows[row].line, std::string(column)};
}
