// The game's design tables. A table is a row record with its columns, and a loader that reads the table's JSON text:
//
//     struct rewards_tableData
//     {
//         std::string name_, rewards_;
//         COLUMNS(name, rewards)
//     };
//     using rewards_tableLoader = TableLoader<rewards_tableData>;
//
// The table is named after the record ("rewards_table"), a cell's key after the column ("rewards"). A field has one of the
// types int, float, std::string, or std::optional<std::string> where a null text means something. Numbers start at -1.
#pragma once

#include "base/Fields.h"
#include "base/Json.h"
#include "base/TypeName.h"

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A cell that cannot be read. The message names table, row and column; the rows before it stay loaded.
struct TableError : std::runtime_error
{
    TableError(std::string table, const std::string& message) : std::runtime_error(message), table(std::move(table)) {}
    std::string table;
};

// What all tables share, whatever their rows hold.
class JSONLoader
{
public:
    JSONLoader(std::string_view row, const FieldList& columns, std::string_view (*keyOf)(std::string_view column));
    virtual ~JSONLoader();

    const std::string& TableName() const { return name_; }       // "rewards_table"
    std::string TableFileName() const { return "JSON" + name_; } // how configuration, copies and caches name it
    const FieldList& Columns() const { return columns_; }
    std::string_view KeyOf(const Field& column) const { return keyOf_(column.name); }

    virtual int GetTotal() const = 0;

    // The first row whose field holds the value, or -1. Fields are named as in the record, "name_". A text asked of a
    // number column, or the other way round, throws std::invalid_argument. Nothing is scanned.
    int FindIndex(std::string_view field, int value) const;
    int FindIndex(std::string_view field, std::string_view value) const;
    int FindIndex(std::string_view field, std::nullopt_t) const; // a text that was null

    // Replaces the rows by those of a JSON array. Any other text leaves an empty table.
    void LoadAndCache(std::string_view json);

    // The same with the table's text from where this program keeps it. Without one the rows stay as they are.
    void LoadAndCache();
    std::optional<std::string> FindText() const;

    // Where that is: the game's resources, or the packer's folder for the server and tools. Asked with TableFileName().
    using TextSource = std::function<std::optional<std::string>(const JSONLoader& table)>;
    static TextSource SetTextSource(TextSource source);   // answers the one before
    static void ReadTextsFrom(const std::string& folder); // what the packer made

protected:
    virtual void Clear() = 0;
    virtual void* AddRow() = 0;
    virtual void DropLastRow() = 0;
    virtual const void* RowAt(int index) const = 0;

private:
    friend class RowReader;
    struct Index;
    const Index* IndexOf(std::string_view field) const;

    std::string name_;
    const FieldList& columns_;
    std::string_view (*keyOf_)(std::string_view column);
    mutable std::vector<std::unique_ptr<Index>> indexes_; // by column, made when first asked
};

template<class Row> std::string_view KeyOfColumn(std::string_view column)
{
    if constexpr (requires { Row::KeyOf(column); }) return Row::KeyOf(column);
    else return column;
}

template<class Row> class TableLoader : public JSONLoader, public Row::template Getters<TableLoader<Row>>
{
public:
    using Record = Row;
    TableLoader() : JSONLoader(TypeName<Row>(), FieldsOf<Row>(), &KeyOfColumn<Row>) {}

    int GetTotal() const override { return int(tables_.size()); }
    const Row& Get(int index) const // throws std::out_of_range
    {
        if (index < 0 || index >= GetTotal()) throw std::out_of_range(TableName() + " has no row " + std::to_string(index));
        return tables_[index];
    }
    Row GetClone(int index) const { return Get(index); }
    template<class T> const T& Cell(int row, std::string_view, T Row::*column) const { return Get(row).*column; }

    template<class Value> const Row* FindTable(std::string_view field, const Value& value) const
    {
        const int index = FindIndex(field, value);
        return index < 0 ? nullptr : &tables_[index];
    }

    auto begin() const { return tables_.begin(); }
    auto end() const { return tables_.end(); }

private:
    void Clear() override { tables_.clear(); }
    void* AddRow() override { return &tables_.emplace_back(); }
    void DropLastRow() override { tables_.pop_back(); }
    const void* RowAt(int index) const override { return &tables_[index]; }

    std::vector<Row> tables_;
};

// The same table left as JSON, of which single cells are read: JsonLoader<rewards_tableData>. What is null reads as in a new
// record, as -1 or "". A cell that is missing or can't be read throws TableError.
class JsonCells
{
public:
    void LoadAndCache(std::string_view json);
    int GetTotal() const;

protected:
    void Read(int row, std::string_view key, FieldType::Kind kind, void* to) const;

private:
    std::shared_ptr<const Json> rows_;
};

template<class Row> class JsonLoader : public JsonCells, public Row::template Getters<JsonLoader<Row>>
{
public:
    using Record = Row;
    static const JSONLoader& Typed() // has the names of the table, its text and its copies
    {
        static const TableLoader<Row> table;
        return table;
    }

    using JsonCells::LoadAndCache;
    void LoadAndCache()
    {
        if (const auto text = Typed().FindText()) LoadAndCache(*text);
    }
    template<class Value> int FindIndex(std::string_view, const Value&) const { return -1; } // only a record has fields to search
    template<class T> T Cell(int row, std::string_view name, T Row::*column) const
    {
        T value = Row{}.*column;
        Read(row, KeyOfColumn<Row>(name), fieldType<T>.kind, &value);
        return value;
    }
};

// Lists a record's columns by their names without the "_", and gives the loader a getter for each: loader.Getrewards(3).
#define COLUMNS(...)                                                                                                             \
    template<class List_> void ListFields(List_& list_) { list_.Add(#__VA_ARGS__ EACH(COLUMN_, __VA_ARGS__)); }                  \
    template<class Loader_> struct Getters                                                                                       \
    {                                                                                                                            \
        EACH(COLUMN_GETTER_, __VA_ARGS__)                                                                                        \
    };
#define COLUMN_(name) , this->name##_
#define COLUMN_GETTER_(name)                                                                                                     \
    decltype(auto) Get##name(int row_) const                                                                                     \
    {                                                                                                                            \
        return static_cast<const Loader_*>(this)->Cell(row_, #name, &Loader_::Record::name##_);                                  \
    }
