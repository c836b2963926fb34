/*
 * Inverts transforms of the plane and reads vectors, rectangles and colours from template text.
 * The readers of numbers share one parser, which writes only after it has accepted the whole text.
 * A colour without "#" or with a percentage at its end goes to Looks.
 */
#include "engine/Geometry.h"

#include "engine/drawing/Looks.h"

#include "base/Text.h"

Matrix Matrix::Inverse() const
{
    const float area = a * d - b * c;
    if (area == 0) return {};
    Matrix back{d / area, -b / area, -c / area, a / area, 0, 0};
    // With no shift of its own yet, `back` shows where the old shift lands. For a scale of 2 and x
    // = 10 that is 5, so the new x is -5: 3 becomes 16, and 16 becomes 3 again.
    const Vector2 origin = back.Point({x, y});
    back.x = -origin.x;
    back.y = -origin.y;
    return back;
}

namespace
{
// Up to four numbers with spaces or commas between them. One alone stands for all.
bool ReadNumbers(std::string_view text, float* values, int count)
{
    float read[4];
    int found = 0;
    while (!(text = Trim(text)).empty())
    {
        const size_t end = text.find_first_of(", ");
        const auto value = ReadFloat(text.substr(0, end));
        // Checked before storing, so `read` gets no more than `count` numbers.
        if (!value || found == count) return false;
        read[found++] = *value;
        text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
    }
    if (found != count && found != 1) return false;
    for (int i = 0; i < count; i++) values[i] = read[found == 1 ? 0 : i];
    return true;
}
}

bool ReadValue(std::string_view text, Vector2& value) { return ReadNumbers(text, &value.x, 2); }
bool ReadValue(std::string_view text, Rect& value) { return ReadNumbers(text, &value.x, 4); }

bool ReadValue(std::string_view text, Vector3& value)
{
    // One number fills z too; two fail here, leave the value alone and are read below.
    if (ReadNumbers(text, &value.x, 3)) return true;
    return ReadNumbers(text, &value.x, 2); // z stays
}

bool ReadValue(std::string_view text, Color& value)
{
    text = Trim(text);
    if (!text.starts_with('#') || text.ends_with('%')) return Looks::FindColor(text, value);
    if (text.size() != 7 && text.size() != 9) return false;
    float parts[4] = {0, 0, 0, 1};
    for (size_t i = 1; i < text.size(); i += 2)
    {
        int byte = 0;
        for (char c : text.substr(i, 2))
        {
            // The bit 0x20 turns capitals into small letters and is already set in digits.
            const size_t digit = std::string_view("0123456789abcdef").find(char(c | 0x20));
            if (digit == std::string_view::npos) return false;
            byte = byte * 16 + int(digit);
        }
        parts[i / 2] = float(byte) / 255;
    }
    value = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}
