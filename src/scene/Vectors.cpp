/*
 * Works out angles between points and directions in degrees, and turns vectors, rotations and
 * colours into text and back. The angle functions for points look at x and y alone, while AngleDir
 * and ContAngle work in space. The vector parsers share one reader of numbers: a wrong count gives
 * a default value, but a piece that is no number throws. Colours have a strict reader that throws
 * and a lenient one that returns false.
 */
#include "scene/Vectors.h"

#include "base/Text.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace GUtil
{
namespace
{
Vector3 Cross(Vector3 a, Vector3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
float Positive(float angle) { return angle < 0 ? angle + 360 : angle; }
}

// Runs counterclockwise from the x axis, from -180 to 180. From (0, 0) to (0, -1) it is -90, which
// GetAngle360 turns into 270.
float GetAngle(Vector3 from, Vector3 to) { return std::atan2(to.y - from.y, to.x - from.x) / Degree; }
float GetAngle360(Vector3 from, Vector3 to) { return Positive(GetAngle(from, to)); }
// Measured from the left: a target to the left gives 0, one below 90, one to the right 180 and one
// above 270.
float CalculateAngle(Vector3 from, Vector3 to) { return CalculateAngle({-1, 0, 0}, from, to); }

float CalculateAngle(Vector3 axis, Vector3 from, Vector3 to)
{
    const Vector3 way = to - from;
    // Both arguments grow alike with the length of the axis, so it needn't be a unit vector.
    return Positive(std::atan2(axis.x * way.y - axis.y * way.x, axis.x * way.x + axis.y * way.y) / Degree);
}

Vector3 AngleVector(float angle) { return {std::cos(angle * Degree), std::sin(angle * Degree), 0}; }

float AngleDir(Vector3 forward, Vector3 targetDir, Vector3 up)
{
    // Facing (0, 0, 1) with up (0, 1, 0), a target at (1, 0, 0) gives 1 and one at (-1, 0, 0)
    // gives -1. Straight ahead and straight behind both give 0.
    const float side = Dot(Cross(forward, targetDir), up);
    return side > 0 ? 1.0f : side < 0 ? -1.0f : 0.0f;
}

float ContAngle(Vector3 forward, Vector3 targetDir)
{
    const float lengths = forward.Length() * targetDir.Length();
    // Rounding can push the quotient just past 1 or -1, where acos has no result, hence the clamp.
    // A vector without length gives 0.
    const float angle = lengths == 0 ? 0 : std::acos(std::clamp(Dot(forward, targetDir) / lengths, -1.0f, 1.0f)) / Degree;
    // acos knows no side, so a target on the negative side gets the rest of the circle: 90 becomes
    // 270. Vectors without a z part have no side around the y axis and stay within 0 to 180.
    if (AngleDir(forward, targetDir, {0, 1, 0}) >= 0) return angle;
    // A tiny angle on the negative side would come out as almost 360 and is taken as 0.
    return 360 - angle > 359.9999f ? 0 : 360 - angle;
}

namespace
{
// So many numbers between commas, or else between "|". None for any other count.
std::vector<float> Numbers(std::string_view txt, size_t count)
{
    std::string plain(txt);
    std::erase_if(plain, [](char c) { return c == '(' || c == ')'; });
    const auto pieces = Split(plain, plain.find(',') != std::string::npos ? ',' : '|');
    // The count is checked before any piece is read, so a text with the wrong count never throws.
    if (pieces.size() != count) return {};
    std::vector<float> numbers;
    for (const std::string_view piece : pieces)
        if (const auto number = ReadFloat(piece)) numbers.push_back(*number);
        else throw std::invalid_argument("no number: " + std::string(piece));
    return numbers;
}
}

Vector2 StringToVector2(std::string_view txt)
{
    const std::vector<float> numbers = Numbers(txt, 2);
    return numbers.empty() ? Vector2{} : Vector2{numbers[0], numbers[1]};
}

Vector3 StringToVector3(std::string_view txt)
{
    const std::vector<float> numbers = Numbers(txt, 3);
    return numbers.empty() ? Vector3{} : Vector3{numbers[0], numbers[1], numbers[2]};
}

Quaternion StringToQuaternion(std::string_view txt)
{
    // Only commas will do here, although Numbers would also split at "|".
    if (txt.find(',') == std::string_view::npos) return {};
    const std::vector<float> numbers = Numbers(txt, 4);
    return numbers.empty() ? Quaternion{} : Quaternion{numbers[0], numbers[1], numbers[2], numbers[3]};
}

std::vector<Vector3> StringToVector3List(std::string_view txt)
{
    std::vector<Vector3> list;
    if (txt.empty()) return list;
    // "|" parts the vectors, so the numbers in each need commas: "1,2,3|4,5,6" gives two. A piece
    // with the wrong count still adds a default vector, which keeps the places of the others.
    for (const std::string_view piece : Split(txt, '|')) list.push_back(StringToVector3(piece));
    return list;
}

std::string Vector3ListToString(const std::vector<Vector3>& posList)
{
    std::string text;
    for (const Vector3& position : posList) text += (text.empty() ? "" : "|") + GetVect3StrFloat(position);
    return text;
}

// Has no blanks after the commas, unlike the formats below.
std::string GetVec3StrInt(Vector3 p) { return Format("{0:0},{1:0},{2:0}", p.x, p.y, p.z); }
std::string GetVect3StrFloat(Vector3 v) { return Format("{0}, {1}, {2}", v.x, v.y, v.z); }
std::string GetVect3StrF1(Vector3 v) { return Format("{0:0.0}, {1:0.0}, {2:0.0}", v.x, v.y, v.z); }
std::string GetVect3StrF2(Vector3 v) { return Format("{0:0.00}, {1:0.00}, {2:0.00}", v.x, v.y, v.z); }
std::string Vector3ToFloat42String(Vector3 v) { return GetVect3StrF2(v); }

Color hexToColor(std::string_view hex)
{
    // The prefix is taken off and one "#" put back, so "0xff8800", "#ff8800" and "ff8800" are all
    // read alike. Short forms aren't doubled here as they are in TryParseColor.
    if (hex.starts_with("0x")) hex.remove_prefix(2);
    if (hex.starts_with('#')) hex.remove_prefix(1);
    Color color;
    if (!ReadValue("#" + std::string(hex), color)) throw std::invalid_argument("no colour: " + std::string(hex));
    return color;
}

bool TryParseColor(std::string_view text, Color& color)
{
    static constexpr struct
    {
        std::string_view name, digits;
    } named[] = {{"red", "#ff0000"}, {"green", "#008000"}, {"blue", "#0000ff"}, {"white", "#ffffff"}, {"black", "#000000"},
        {"yellow", "#ffff00"}, {"orange", "#ffa500"}, {"grey", "#808080"}, {"cyan", "#00ffff"}, {"magenta", "#ff00ff"},
        {"lime", "#00ff00"}, {"brown", "#a52a2a"}, {"purple", "#800080"}};
    for (const auto& [name, digits] : named)
        if (EqualsIgnoringCase(text, name)) return ReadValue(digits, color);
    // Only "#" with three or four digits goes on to be doubled: "#f80" becomes "#ff8800". Any
    // other text that is no listed name is left to ReadValue.
    if (!text.starts_with('#') || (text.size() != 4 && text.size() != 5)) return ReadValue(text, color);
    std::string full = "#";
    for (const char digit : text.substr(1)) full.append(2, digit);
    return ReadValue(full, color);
}
}
