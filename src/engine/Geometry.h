// Points, areas, colours and the transform of the plane. Y points up everywhere; the screen's origin is bottom left.
#pragma once

#ifdef WITHOUT_ENGINE
#error "what the local server links includes no engine header"
#endif

#include "base/Fields.h"

#include <cmath>
#include <numbers>
#include <string_view>

constexpr float Degree = std::numbers::pi_v<float> / 180; // in radians

struct Vector2
{
    float x = 0, y = 0;
    Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    Vector2 operator*(float k) const { return {x * k, y * k}; }
    Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    float Length() const { return std::sqrt(x * x + y * y); }
    bool operator==(const Vector2&) const = default;
};

struct Vector3
{
    float x = 0, y = 0, z = 0;
    Vector3() = default;
    Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vector3(Vector2 v) : x(v.x), y(v.y) {}
    operator Vector2() const { return {x, y}; }
    Vector3 operator+(const Vector3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3 operator-(const Vector3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3 operator*(float k) const { return {x * k, y * k, z * k}; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    bool operator==(const Vector3&) const = default;
};

struct Rect // lower left corner and size
{
    float x = 0, y = 0, width = 0, height = 0;
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vector2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
    bool operator==(const Rect&) const = default;
};

struct Color // not premultiplied, 0 to 1
{
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};

// x' = a x + c y + x, y' = b x + d y + y
struct Matrix
{
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;
    Vector2 Point(Vector2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    Matrix operator*(const Matrix& inner) const // first inner, then this
    {
        const Vector2 origin = Point({inner.x, inner.y});
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b, a * inner.c + c * inner.d, b * inner.c + d * inner.d,
            origin.x, origin.y};
    }
    Matrix Inverse() const; // of a matrix without area: the identity
};

// Reads "900 1180", "0.5 0.5 1", "#ff8800", "#ff880080" or "moss 50%" from a template. False leaves the value alone.
bool ReadValue(std::string_view text, Vector2& value);
bool ReadValue(std::string_view text, Vector3& value);
bool ReadValue(std::string_view text, Rect& value);
bool ReadValue(std::string_view text, Color& value);

// Types of fields that a template gives as text of their own form.
struct TextReader
{
    bool (*read)(void* value, std::string_view text);
};
template<class T>
inline constexpr TextReader textReader{
    [](void* value, std::string_view text) { return ReadValue(text, *static_cast<T*>(value)); }};
template<class T> struct TextValueType
{
    static constexpr FieldType Make()
    {
        FieldType type;
        type.owner = &textReader<T>;
        type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
        return type;
    }
};
template<> struct FieldTypeOf<Vector2> : TextValueType<Vector2>
{
};
template<> struct FieldTypeOf<Vector3> : TextValueType<Vector3>
{
};
template<> struct FieldTypeOf<Rect> : TextValueType<Rect>
{
};
template<> struct FieldTypeOf<Color> : TextValueType<Color>
{
};
