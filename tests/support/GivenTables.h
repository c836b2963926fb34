// Design tables for a test, with only the columns that matter to it; all others hold their defaults:
//
//     GivenTables tables;
//     tables.Set("monsterid_table", "index|monster", {"7|3001,3002,3003"});
#pragma once

#include "tables/AllTables.h"
#include "tables/JsonTableMgr.h"

#include "base/Text.h"

#include <nlohmann/json.hpp>

#include <map>

// Puts itself in front of the loader's text source for as long as it lives. A table is looked up
// by name in texts_; for one that was not set the source gives nullopt.
class GivenTables
{
public:
    GivenTables()
    {
        // Tables loaded earlier would otherwise be used on without asking the new source.
        JsonTableMgr::Instance().Forget();
        before_ = JSONLoader::SetTextSource([this](const JSONLoader& table) -> std::optional<std::string> {
            const auto found = texts_.find(table.TableName());
            return found == texts_.end() ? std::nullopt : std::optional(found->second);
        });
    }
    // The source holds a pointer to this object, so the former one must be back before texts_ is
    // gone.
    ~GivenTables()
    {
        JsonTableMgr::Instance().Forget();
        JSONLoader::SetTextSource(before_);
    }

    // Makes one JSON object per row and replaces an earlier text of the same table. Rows may be
    // empty, which gives "[]".
    void Set(const std::string& name, std::string_view columns, const std::vector<std::string>& rows)
    {
        const auto table = MakeTable(name);
        nlohmann::json list = nlohmann::json::array();
        for (const std::string& row : rows)
        {
            // Each column first gets its default, -1 for numbers and an empty text for others.
            nlohmann::json cells;
            for (const Field& column : table->Columns())
                cells[std::string(table->KeyOf(column))] =
                    column.type->kind == FieldType::Int || column.type->kind == FieldType::Float ? nlohmann::json(-1)
                                                                                                 : nlohmann::json("");
            const auto names = Split(columns, '|'), values = Split(row, '|');
            // Values stay texts: "7|3001,3002,3003" gives index "7" and monster "3001,3002,3003".
            // A row with too few values throws.
            for (size_t i = 0; i < names.size(); i++) cells[std::string(names[i])] = values.at(i);
            list.push_back(cells);
        }
        texts_[name] = list.dump();
        JsonTableMgr::Instance().Forget();
    }

private:
    JSONLoader::TextSource before_;
    std::map<std::string, std::string> texts_;
};
