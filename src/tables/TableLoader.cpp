#include "tables/TableLoader.h"

#include "base/Log.h"
#include "base/Text.h"

#include <nlohmann/json.hpp>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <unordered_map>

using nlohmann::json;

namespace
{
JSONLoader::TextSource& TheTextSource() // set while the program's globals are made, in whatever order
{
    static JSONLoader::TextSource source;
    return source;
}

// A cell as it stands in the JSON text.
struct Cell
{
    enum Kind
    {
        Null,
        Bool,
        Whole,
        Fraction,
        Text,
        Nested
    } kind;
    int64_t whole = 0;
    double fraction = 0;
    std::string* text = nullptr;
};

std::string Show(const Cell& cell)
{
    switch (cell.kind)
    {
    case Cell::Null: return "null";
    case Cell::Bool: return cell.whole ? "True" : "False";
    case Cell::Whole: return std::to_string(cell.whole);
    case Cell::Fraction: return ShortestText(cell.fraction);
    case Cell::Text: return *cell.text;
    default: return "a list or an object";
    }
}

bool SetInt(int32_t& to, const Cell& cell)
{
    if (cell.kind == Cell::Text)
    {
        const std::optional<int32_t> read = ReadInt(*cell.text);
        if (read) to = *read;
        return read.has_value();
    }
    int64_t whole = cell.whole;
    if (cell.kind == Cell::Fraction)
    {
        const double rounded = std::nearbyint(cell.fraction); // a half goes to the even neighbour
        if (!(std::abs(rounded) < 4e9)) return false;
        whole = int64_t(rounded);
    }
    else if (cell.kind != Cell::Whole && cell.kind != Cell::Bool) return false;
    if (whole != int32_t(whole)) return false;
    to = int32_t(whole);
    return true;
}

bool SetFloat(float& to, const Cell& cell)
{
    switch (cell.kind)
    {
    case Cell::Bool:
    case Cell::Whole: to = float(cell.whole); return true;
    case Cell::Fraction: to = float(cell.fraction); return true;
    case Cell::Text:
    {
        const std::optional<float> read = ReadFloat(*cell.text);
        if (read) to = *read;
        return read.has_value();
    }
    default: return false;
    }
}

bool SetText(std::string& to, const Cell& cell)
{
    if (cell.kind == Cell::Nested) return false;
    if (cell.kind == Cell::Null) to.clear();
    else if (cell.kind == Cell::Text) to = std::move(*cell.text);
    else to = Show(cell);
    return true;
}

bool SetField(const Field& column, void* row, const Cell& cell)
{
    void* place = column.In(row);
    switch (column.type->kind)
    {
    case FieldType::Int: return SetInt(*static_cast<int32_t*>(place), cell);
    case FieldType::Float: return SetFloat(*static_cast<float*>(place), cell);
    case FieldType::Text: return SetText(*static_cast<std::string*>(place), cell);
    case FieldType::NullText:
    {
        auto& text = *static_cast<std::optional<std::string>*>(place);
        if (cell.kind == Cell::Null) return text.reset(), true;
        return SetText(text.emplace(), cell);
    }
    default: return false;
    }
}
}

// Fills rows while the text is parsed: building the document first would cost several times as much.
class RowReader : public json::json_sax_t
{
public:
    explicit RowReader(JSONLoader& table) : table_(table), columns_(table.Columns().All()), filledBy_(columns_.size(), -1)
    {
        for (const Field& column : columns_) keys_.push_back(table.KeyOf(column));
    }

    bool null() override { return Value({Cell::Null}); }
    bool boolean(bool value) override { return Value({Cell::Bool, value}); }
    bool number_integer(number_integer_t value) override { return Value({Cell::Whole, value}); }
    bool number_unsigned(number_unsigned_t value) override
    {
        if (value > uint64_t(INT64_MAX)) return Value({Cell::Fraction, 0, double(value)});
        return Value({Cell::Whole, int64_t(value)});
    }
    bool number_float(number_float_t value, const string_t&) override { return Value({Cell::Fraction, 0, value}); }
    bool string(string_t& value) override { return Value({Cell::Text, 0, 0, &value}); }
    bool binary(binary_t&) override { return false; }

    bool start_object(size_t) override
    {
        if (depth_ == 0) return false;
        if (depth_ >= 2) Value({Cell::Nested});
        else row_ = table_.AddRow();
        depth_++;
        return true;
    }
    bool key(string_t& name) override
    {
        if (depth_ != 2) return true;
        for (size_t i = 0; i < keys_.size(); i++) // keys mostly follow each other as the columns do
        {
            const size_t place = (next_ + i) % keys_.size();
            if (keys_[place] != name) continue;
            column_ = int(place);
            next_ = place + 1;
            return true;
        }
        column_ = -1;
        return true;
    }
    bool end_object() override
    {
        depth_--;
        if (depth_ != 1) return true;
        const int index = table_.GetTotal() - 1;
        for (size_t i = 0; i < columns_.size(); i++)
            if (filledBy_[i] != index) Fail(keys_[i], "the cell is missing");
        row_ = nullptr;
        return true;
    }
    bool start_array(size_t) override
    {
        if (depth_ == 1) Fail("", "a list stands in place of the row");
        if (depth_ >= 2) Value({Cell::Nested});
        depth_++;
        return true;
    }
    bool end_array() override { return depth_--, true; }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

private:
    bool Value(const Cell& cell)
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
        const int number = table_.GetTotal() + (row_ ? 0 : 1);
        if (row_) table_.DropLastRow();
        throw TableError(
            Format("{0}, row {1}{2}{3}: {4}", table_.TableName(), number, key.empty() ? "" : ", column ", key, reason));
    }

    JSONLoader& table_;
    const std::vector<Field>& columns_;
    std::vector<std::string_view> keys_;
    std::vector<int> filledBy_; // for each column the row that last filled it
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

JSONLoader::JSONLoader(std::string_view row, const FieldList& columns, std::string_view (*keyOf)(std::string_view))
    : name_(row.substr(0, row.rfind("Data"))),
      columns_(columns),
      keyOf_(keyOf)
{
}

JSONLoader::~JSONLoader() = default;

void JSONLoader::LoadAndCache(std::string_view text)
{
    Clear();
    indexes_.clear();
    RowReader reader(*this);
    if (json::sax_parse(text.begin(), text.end(), &reader)) return;
    Clear();
    LogWarning("{0}: the text of the table is no JSON list; the table is empty", name_);
}

void JSONLoader::LoadAndCache()
{
    const TextSource& source = TheTextSource();
    if (!source) return;
    if (const std::optional<std::string> text = source(*this)) LoadAndCache(*text);
}

JSONLoader::TextSource JSONLoader::SetTextSource(TextSource source) { return std::exchange(TheTextSource(), std::move(source)); }

void JSONLoader::ReadTextsFrom(const std::string& folder)
{
    SetTextSource([folder](const JSONLoader& table) -> std::optional<std::string> {
        const std::string path = folder + "/JsonResources/" + table.TableFileName() + ".txt";
        std::error_code failure;
        const auto size = std::filesystem::file_size(path, failure);
        if (failure) return std::nullopt;
        std::string text(size, '\0');
        std::ifstream(path, std::ios::binary).read(text.data(), std::streamsize(size));
        return text;
    });
}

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

int JSONLoader::FindIndex(std::string_view field, std::nullopt_t) const
{
    const Index* index = IndexOf(field);
    return index ? index->null : -1;
}
