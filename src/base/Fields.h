// The fields of a record, listed once. Everything that treats records alike (JSON, table rows, templates, copying)
// walks such a list: a name, a type and a place in the record for each field.
//
//     struct chero { std::string hero_id; std::string receive; FIELDS(hero_id, receive) };
//     struct recv_hero_levelup : resultseq { std::string cur_gold; FIELDS_OF(resultseq, cur_gold) };
//
// A record's own fields come before those of its base.
#pragma once

#include "base/Each.h"
#include "base/Enums.h"

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

class FieldList;
struct DateTime;

// What a reader or writer must know of a field's C++ type. One constant of it stands for each type.
struct FieldType
{
    enum Kind : uint8_t
    {
        Bool,
        Int,
        Long,
        Float,
        Double,
        Text,      // std::string
        NullText,  // std::optional<std::string>: an absent text is not an empty one
        Date,      // DateTime
        Enum,      // an enumeration of 32 bits
        List,      // std::vector or std::array
        Record,    // a struct with fields of its own
        Maybe,     // std::optional of such a struct; handled like a list of none or one
        Reference, // to an object or a resource; `owner` says of which kind
        Other,     // copied as a whole; read and written by whoever knows the type
    };

    Kind kind = Other;
    const FieldType* item = nullptr;        // of a list or an optional record
    EnumNames (*names)() = nullptr;         // of an enumeration that lists them
    const FieldList& (*fields)() = nullptr; // of a record
    const void* owner = nullptr;            // of a reference or another type: the table of whoever can handle it
    void (*copy)(void* to, const void* from) = nullptr;
    void (*reset)(void* record) = nullptr; // of a record: as newly made
    size_t (*count)(const void* list) = nullptr;
    void* (*at)(void* list, size_t index) = nullptr;
    void (*resize)(void* list, size_t count) = nullptr;
};

template<class T> const FieldList& FieldsOf();

// Specialised for types that are neither numbers, texts, lists nor records, such as references to scene objects.
template<class T> struct FieldTypeOf
{
    static constexpr FieldType Make()
    {
        FieldType type;
        type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
        if constexpr (std::is_same_v<T, bool>) type.kind = FieldType::Bool;
        else if constexpr (std::is_same_v<T, int32_t>) type.kind = FieldType::Int;
        else if constexpr (std::is_same_v<T, int64_t>) type.kind = FieldType::Long;
        else if constexpr (std::is_same_v<T, float>) type.kind = FieldType::Float;
        else if constexpr (std::is_same_v<T, double>) type.kind = FieldType::Double;
        else if constexpr (std::is_same_v<T, std::string>) type.kind = FieldType::Text;
        else if constexpr (std::is_same_v<T, std::optional<std::string>>) type.kind = FieldType::NullText;
        else if constexpr (std::is_same_v<T, DateTime>) type.kind = FieldType::Date;
        else if constexpr (std::is_enum_v<T>)
        {
            type.kind = FieldType::Enum;
            if constexpr (NamedEnum<T>) type.names = [] { return NamesOf(T{}); };
        }
        else if constexpr (requires(T & record, FieldList & list) { record.ListFields(list); })
        {
            type.kind = FieldType::Record;
            type.reset = [](void* record) { *static_cast<T*>(record) = T{}; };
            type.fields = &FieldsOf<T>;
        }
        return type;
    }
};

template<class T> inline constexpr FieldType fieldType = FieldTypeOf<T>::Make();

template<class T> struct FieldTypeOf<std::vector<T>>
{
    using List = std::vector<T>;
    static constexpr FieldType Make()
    {
        FieldType type;
        type.kind = FieldType::List;
        type.item = &fieldType<T>;
        type.copy = [](void* to, const void* from) { *static_cast<List*>(to) = *static_cast<const List*>(from); };
        type.count = [](const void* list) { return static_cast<const List*>(list)->size(); };
        type.at = [](void* list, size_t index) -> void* { return &(*static_cast<List*>(list))[index]; };
        type.resize = [](void* list, size_t count) { static_cast<List*>(list)->resize(count); };
        return type;
    }
};

// Read and written like a list, but its length stays: ask for the count after a resize.
template<class T, size_t Length> struct FieldTypeOf<std::array<T, Length>>
{
    using Array = std::array<T, Length>;
    static constexpr FieldType Make()
    {
        FieldType type;
        type.kind = FieldType::List;
        type.item = &fieldType<T>;
        type.copy = [](void* to, const void* from) { *static_cast<Array*>(to) = *static_cast<const Array*>(from); };
        type.count = [](const void*) { return Length; };
        type.at = [](void* array, size_t index) -> void* { return &(*static_cast<Array*>(array))[index]; };
        type.resize = [](void*, size_t) {};
        return type;
    }
};

template<class T>
requires(fieldType<T>.kind == FieldType::Record) struct FieldTypeOf<std::optional<T>>
{
    using Maybe = std::optional<T>;
    static constexpr FieldType Make()
    {
        FieldType type;
        type.kind = FieldType::Maybe;
        type.item = &fieldType<T>;
        type.copy = [](void* to, const void* from) { *static_cast<Maybe*>(to) = *static_cast<const Maybe*>(from); };
        type.count = [](const void* maybe) -> size_t { return static_cast<const Maybe*>(maybe)->has_value(); };
        type.at = [](void* maybe, size_t) -> void* { return &**static_cast<Maybe*>(maybe); };
        type.resize = [](void* maybe, size_t count) {
            auto& value = *static_cast<Maybe*>(maybe);
            if (count == 0) value.reset();
            else if (!value) value.emplace();
        };
        return type;
    }
};

struct Field
{
    std::string_view name;
    const FieldType* type = nullptr;
    size_t offset = 0;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

class FieldList
{
public:
    const std::vector<Field>& All() const { return fields_; }
    auto begin() const { return fields_.begin(); }
    auto end() const { return fields_.end(); }

    // `hint`: where the last name was found; readers that meet names in the record's order then never search.
    const Field* Find(std::string_view name, size_t hint = 0) const;

    // Called by the macros below, with the names as they were written and the fields of a sample record.
    template<class... T> void Add(const char* names, T&... fields)
    {
        if constexpr (sizeof...(T) > 0)
        {
            const Found found[] = {{&fieldType<T>, &fields}...};
            AddAll(names, found, sizeof...(T));
        }
    }

private:
    template<class T> friend const FieldList& FieldsOf();
    struct Found
    {
        const FieldType* type;
        const void* address;
    };
    void AddAll(const char* names, const Found* found, size_t count);

    std::vector<Field> fields_;
    const char* sample_ = nullptr;
};

template<class T> const FieldList& FieldsOf()
{
    static const FieldList list = [] {
        FieldList made;
        if constexpr (requires(T & record) { record.ListFields(made); })
        {
            const auto sample = std::make_unique<T>(); // only its addresses count
            made.sample_ = reinterpret_cast<const char*>(sample.get());
            sample->ListFields(made);
        }
        return made;
    }();
    return list;
}

#define FIELDS(...)                                                                                                              \
    template<class List_> void ListFields(List_& list_) { list_.Add(#__VA_ARGS__ EACH(FIELD_, __VA_ARGS__)); }
#define FIELDS_OF(Base, ...)                                                                                                     \
    template<class List_> void ListFields(List_& list_)                                                                          \
    {                                                                                                                            \
        list_.Add(#__VA_ARGS__ EACH(FIELD_, __VA_ARGS__));                                                                       \
        Base::ListFields(list_);                                                                                                 \
    }
#define FIELD_(name) , this->name
