/*
 * Turns the JSON text of a table into typed rows and answers lookups by field value. The text
 * comes from the caller or from the one source that the tables share, and a SAX parser hands it
 * piece by piece to RowReader, which fills a row through its column descriptions. A bad cell ends
 * the load with a TableError, while text that is no list empties the table. Lookups go through an
 * index per column, built on first use and thrown away by the next load. JsonCells instead keeps
 * the parsed document and converts a cell whenever it is asked for.
 */
#include "tables/TableLoader.h"

#include "base/Log.h"
#include "base/Text.h"
#include "base/storage/Files.h"
#include "foundation/storage/JsonUtil.h"

#include <nlohmann/json.hpp>

#include <unordered_map>

using nlohmann::json;

namespace
{
JSONLoader::TextSource& TheTextSource() // set while the program's globals are made, in whatever order
{
    // Made on the first call, so a global that sets the source early finds a finished object.
    static JSONLoader::TextSource source;
    return source;
}

std::string Show(const Json& cell)
{
    // These words stay when Convert writes nothing, so its result needs no check.
    std::string text = cell.is_null() ? "null" : "a list or an object";
    JsonUtil::Convert(cell, FieldType::Text, &text);
    return text;
}

// Null is settled before any conversion: a Text becomes "", a NullText becomes nullopt, and a
// number refuses it, which Value then reports. The reset matters because a record may start its
// optional fields at "", as string_tableData does.
bool SetField(const Field& column, void* row, const Json& cell)
{
    void* place = column.In(row);
    const FieldType::Kind kind = column.type->kind;
    if (!cell.is_null()) return JsonUtil::Convert(cell, kind, place);
    if (kind == FieldType::Text) static_cast<std::string*>(place)->clear();
    else if (kind == FieldType::NullText) static_cast<std::optional<std::string>*>(place)->reset();
    else return false;
    return true;
}
}

// Fills rows while the text is parsed: building the document first would cost several times as much.
class RowReader : public json::json_sax_t
{
public:
    // filledBy_ takes its size from columns_, so columns_ must stay declared before it.
    explicit RowReader(JSONLoader& table) : table_(table), columns_(table.Columns().All()), filledBy_(columns_.size(), -1)
    {
        for (const Field& column : columns_) keys_.push_back(table.KeyOf(column));
    }

    bool null() override { return Value(nullptr); }
    bool boolean(bool value) override { return Value(value); }
    bool number_integer(number_integer_t value) override { return Value(value); }
    bool number_unsigned(number_unsigned_t value) override { return Value(value); }
    bool number_float(number_float_t value, const string_t&) override { return Value(value); }
    bool string(string_t& value) override { return Value(std::move(value)); }
    bool binary(binary_t&) override { return false; }

    bool start_object(size_t) override
    {
        // An object at the top is no list of rows; false stops the parser, and LoadAndCache then
        // empties the table.
        if (depth_ == 0) return false;
        // Inside a row, an object or list is tried on its column as an empty array. Under an
        // unknown key it is skipped with all it holds.
        if (depth_ >= 2) Value(Json::array());
        else row_ = table_.AddRow();
        depth_++;
        return true;
    }
    bool key(string_t& name) override
    {
        if (depth_ != 2) return true;
        for (size_t i = 0; i < keys_.size(); i++) // keys mostly follow each other as the columns do
        {
            // With three columns, next_ is 3 after the last one and 3 % 3 leads back to 0, so the
            // next row's first key matches at the first try.
            const size_t place = (next_ + i) % keys_.size();
            if (keys_[place] != name) continue;
            column_ = int(place);
            next_ = place + 1;
            return true;
        }
        // A key without a column is no error: -1 makes Value pass over its cell.
        column_ = -1;
        return true;
    }
    bool end_object() override
    {
        depth_--;
        if (depth_ != 1) return true;
        // A column was filled in this row only if filledBy_ holds this row's index. So nothing has
        // to be reset between rows, and the initial -1 can't be mistaken for row 0.
        const int index = table_.GetTotal() - 1;
        for (size_t i = 0; i < columns_.size(); i++)
            if (filledBy_[i] != index) Fail(keys_[i], "the cell is missing");
        row_ = nullptr;
        return true;
    }
    bool start_array(size_t) override
    {
        if (depth_ == 1) Fail("", "a list stands in place of the row");
        if (depth_ >= 2) Value(Json::array());
        depth_++;
        return true;
    }
    bool end_array() override { return depth_--, true; }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

private:
    // Receives every plain value and decides by depth: outside the list it stops the parse,
    // directly in the list it is an error, in a row it fills the current column. When a key comes
    // twice in a row, the later cell wins.
    bool Value(Json cell)
    {
        if (depth_ == 0) return false;
        if (depth_ == 1) Fail("", "\"" + Show(cell) + "\" stands in place of the row");
        if (depth_ > 2 || column_ < 0) return true;
        if (!SetField(columns_[column_], row_, cell))
            Fail(keys_[column_],
                Format(
                    "\"{0}\" is no {1}", Show(cell), columns_[column_].type->kind == FieldType::Int ? "whole number" : "number"));
        filledBy_[column_] = table_.GetTotal() - 1;
        return true;
    }

    [[noreturn]] void Fail(std::string_view key, const std::string& reason)
    {
        // Rows count from 1 here. With row_ set the row is already part of GetTotal; between rows
        // the bad one was never added, hence the 1. The number must be taken before DropLastRow
        // shrinks the total.
        const int number = table_.GetTotal() + (row_ ? 0 : 1);
        if (row_) table_.DropLastRow();
        throw TableError(table_.TableName(),
            Format("{0}, row {1}{2}{3}: {4}", table_.TableName(), number, key.empty() ? "" : ", column ", key, reason));
    }

    JSONLoader& table_;
    const std::vector<Field>& columns_;
    std::vector<std::string_view> keys_;
    std::vector<int> filledBy_; // for each column the row that last filled it
    // Points into the loader's own storage, so it holds only until the next AddRow. Null between
    // rows.
    void* row_ = nullptr;
    int depth_ = 0; // 1 in the list of rows, 2 in a row
    int column_ = -1;
    size_t next_ = 0;
};

struct JSONLoader::Index
{
    const Field* column;
    std::unordered_map<int32_t, int> numbers;
    std::unordered_map<std::string_view, int> texts; // of the rows themselves
    int null = -1;
};

// Cuts from the last "Data" on: "rewards_tableData" becomes "rewards_table", and a name without it
// stays whole. The columns are kept by reference and must outlive the loader.
JSONLoader::JSONLoader(std::string_view row, const FieldList& columns, std::string_view (*keyOf)(std::string_view))
    : name_(row.substr(0, row.rfind("Data"))),
      columns_(columns),
      keyOf_(keyOf)
{
}

// Defined here because unique_ptr can only delete an Index where that type is complete.
JSONLoader::~JSONLoader() = default;

void JSONLoader::LoadAndCache(std::string_view text)
{
    Clear();
    // The text indexes hold views into the strings of the old rows, so they must go with them.
    indexes_.clear();
    RowReader reader(*this);
    // A TableError passes through here and leaves the rows before the bad one; only a false result
    // clears them.
    if (json::sax_parse(text.begin(), text.end(), &reader)) return;
    Clear();
    LogWarning("{0}: the text of the table is no JSON list; the table is empty", name_);
}

void JSONLoader::LoadAndCache()
{
    if (const auto text = FindText()) LoadAndCache(*text);
}

std::optional<std::string> JSONLoader::FindText() const
{
    const TextSource& source = TheTextSource();
    // Calling an empty std::function would throw, so a program that set no source gets no text.
    return source ? source(*this) : std::nullopt;
}

JSONLoader::TextSource JSONLoader::SetTextSource(TextSource source) { return std::exchange(TheTextSource(), std::move(source)); }

void JSONLoader::ReadTextsFrom(const std::string& folder)
{
    // The folder is captured by copy since the source outlives this call. "rewards_table" is read
    // from JsonResources/JSONrewards_table.txt.
    SetTextSource(
        [folder](const JSONLoader& table) { return ReadWholeFile(folder + "/JsonResources/" + table.TableFileName() + ".txt"); });
}

// The first lookup in a column scans the rows once, later ones reuse the result. A field without
// its final "_" or without a column gives null, which the callers turn into -1.
const JSONLoader::Index* JSONLoader::IndexOf(std::string_view field) const
{
    if (!field.ends_with('_')) return nullptr;
    field.remove_suffix(1);
    for (const auto& index : indexes_)
        if (index->column->name == field) return index.get();
    const Field* column = columns_.Find(field);
    if (!column) return nullptr;

    Index& index = *indexes_.emplace_back(std::make_unique<Index>());
    index.column = column;
    // Rows go in ascending and try_emplace keeps what is there, so if rows 2 and 5 hold the same
    // value, 2 is found.
    for (int i = 0; i < GetTotal(); i++)
    {
        const void* place = column->In(RowAt(i));
        if (column->type->kind == FieldType::Int) index.numbers.try_emplace(*static_cast<const int32_t*>(place), i);
        else if (column->type->kind == FieldType::Text) index.texts.try_emplace(*static_cast<const std::string*>(place), i);
        else if (column->type->kind == FieldType::NullText)
        {
            const auto& text = *static_cast<const std::optional<std::string>*>(place);
            if (text) index.texts.try_emplace(*text, i);
            else if (index.null < 0) index.null = i;
        }
    }
    return &index;
}

namespace
{
template<class Map, class Value> int Find(const Map& map, const Value& value)
{
    const auto found = map.find(value);
    return found == map.end() ? -1 : found->second;
}
}

int JSONLoader::FindIndex(std::string_view field, int value) const
{
    const Index* index = IndexOf(field);
    if (!index) return -1;
    // An unknown field only gives -1, but a value of the wrong type throws, also when the table is
    // empty.
    if (index->column->type->kind != FieldType::Int)
        throw std::invalid_argument(name_ + "." + std::string(field) + " holds no whole numbers");
    return Find(index->numbers, value);
}

int JSONLoader::FindIndex(std::string_view field, std::string_view value) const
{
    const Index* index = IndexOf(field);
    if (!index) return -1;
    if (index->column->type->kind != FieldType::Text && index->column->type->kind != FieldType::NullText)
        throw std::invalid_argument(name_ + "." + std::string(field) + " holds no texts");
    return Find(index->texts, value);
}

// Only optional texts remember a null. In a plain text column it was read as "" and is found by
// that.
int JSONLoader::FindIndex(std::string_view field, std::nullopt_t) const
{
    const Index* index = IndexOf(field);
    return index ? index->null : -1;
}

void JsonCells::LoadAndCache(std::string_view json)
{
    Json rows = ReadJson(json);
    // Copies of the loader share the one parsed document.
    rows_ = rows.is_array() ? std::make_shared<const Json>(std::move(rows)) : nullptr;
}

int JsonCells::GetTotal() const { return rows_ ? int(rows_->size()) : 0; }

// A null cell leaves the target untouched, so the default that Cell put there stands. The row in
// the message counts from 0, unlike in RowReader, and a row out of range is reported as a missing
// cell.
void JsonCells::Read(int row, std::string_view key, FieldType::Kind kind, void* to) const
{
    const bool isThere = row >= 0 && row < GetTotal() && (*rows_)[size_t(row)].contains(std::string(key));
    const Json* cell = isThere ? &(*rows_)[size_t(row)][std::string(key)] : nullptr;
    if (!cell || (!cell->is_null() && !JsonUtil::Convert(*cell, kind, to)))
        throw TableError("", Format("row {0}, column {1}: {2}", row, key, cell ? Show(*cell) : "the cell is missing"));
}
