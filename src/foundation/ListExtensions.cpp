/*
 * Orders two values of one record field, given as untyped pointers, by choosing the comparison
 * from the field's type at run time; Sort_List builds on it.
 */
#include "foundation/ListExtensions.h"

#include "base/DateTime.h"

namespace
{
// Needs only operator<; values that are neither smaller nor larger, such as a NaN, answer 0 and
// count as equal.
template<class T> int Compare(const void* a, const void* b)
{
    const T &left = *static_cast<const T*>(a), &right = *static_cast<const T*>(b);
    return left < right ? -1 : right < left ? 1 : 0;
}
}

int ListExtensions::CompareFields(const Field& field, const void* a, const void* b)
{
    switch (field.type->kind)
    {
    case FieldType::Bool: return Compare<bool>(a, b);
    case FieldType::Int:
    case FieldType::Enum: return Compare<int32_t>(a, b);
    case FieldType::Long: return Compare<int64_t>(a, b);
    case FieldType::Float: return Compare<float>(a, b);
    case FieldType::Double: return Compare<double>(a, b);
    case FieldType::Text: return Compare<std::string>(a, b);
    // A missing text ranks before any present one, since an empty std::optional is the smallest.
    case FieldType::NullText: return Compare<std::optional<std::string>>(a, b);
    case FieldType::Date: return Compare<DateTime>(a, b);
    default: throw std::invalid_argument("this field has no order: " + std::string(field.name));
    }
}
