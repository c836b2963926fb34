/*
 * Finds fields by name, and fills a list from comma-separated names paired with addresses inside a
 * sample record.
 */
#include "base/Fields.h"

const Field* FieldList::Find(std::string_view name, size_t hint) const
{
    const size_t count = fields_.size();
    for (size_t i = 0; i < count; i++)
    {
        // Wraps round: with 5 fields and hint 3 the order is 3, 4, 0, 1, 2.
        const Field& field = fields_[(hint + i) % count];
        if (field.name == name) return &field;
    }
    return nullptr;
}

void FieldList::AddAll(const char* names, const Found* found, size_t count)
{
    std::string_view rest = names;
    for (size_t i = 0; i < count; i++)
    {
        const size_t comma = rest.find(',');
        std::string_view name = rest.substr(0, comma);
        rest.remove_prefix(comma == std::string_view::npos ? rest.size() : comma + 1);
        while (name.starts_with(' ')) name.remove_prefix(1);
        while (name.ends_with(' ')) name.remove_suffix(1);
        // The name is a view into `names`, which must outlive the list.
        fields_.push_back({name, found[i].type, size_t(static_cast<const char*>(found[i].address) - sample_)});
    }
}
