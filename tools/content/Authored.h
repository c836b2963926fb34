// The design tables as people write them: tab-separated files with the columns' names in the first line.
#pragma once

#include "tables/TableLoader.h"
#include "tools/content/Complaints.h"

#include <filesystem>

struct AuthoredRow
{
    std::string file;
    int line = 0;
    std::vector<std::string> cells; // in the order of the table's columns; empty: the column's default
};

struct AuthoredTable
{
    std::unique_ptr<JSONLoader> type;
    std::vector<AuthoredRow> rows;

    std::string Json() const;                                                    // as it is shipped
    int ColumnOf(std::string_view key) const;                                    // -1 when there is none
    const std::string& Cell(const AuthoredRow& row, std::string_view key) const; // std::logic_error without the column
    Place PlaceOf(int row, std::string_view column) const;
};

// All tables of the game, by name. Rows come from tables/ and from `growth`, the folder in which growth.py wrote its own;
// texts come from all files of texts/. A cell that its column cannot hold is complained about and left empty.
std::vector<AuthoredTable> ReadAuthoredTables(
    const std::filesystem::path& content, const std::filesystem::path& growth, Complaints& complaints);

// Lines of a tab-separated file with a first line of names. "\n" in a cell is a line break.
struct TabbedFile
{
    std::string name;
    std::vector<std::string> columns;
    struct Line
    {
        int number;
        std::vector<std::string> cells;
    };
    std::vector<Line> lines; // empty ones and those that start with "#" are left out

    int ColumnOf(std::string_view column) const; // -1 when there is none
};
TabbedFile ReadTabbedFile(const std::filesystem::path& path, Complaints& complaints);
