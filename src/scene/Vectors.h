// Points, directions and colours as texts and angles. Angles are in degrees and grow counter-clockwise.
#pragma once

#include "engine/Geometry.h"

#include <string>
#include <string_view>
#include <vector>

struct Quaternion
{
    float x = 0, y = 0, z = 0, w = 0;
    bool operator==(const Quaternion&) const = default;
};

namespace GUtil
{
inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

// ---- angles ----

float GetAngle(Vector3 from, Vector3 to);       // the direction of `to` as seen from `from`, -180 to 180; 0 is to the right
float GetAngle360(Vector3 from, Vector3 to);    // the same from 0 up to 360
float CalculateAngle(Vector3 from, Vector3 to); // from the left to that direction, 0 up to 360
float CalculateAngle(Vector3 axis, Vector3 from, Vector3 to); // from `axis` to that direction
Vector3 AngleVector(float angle);                             // of length 1

float AngleDir(Vector3 forward, Vector3 targetDir, Vector3 up); // the side on which the target lies: 1, -1 or 0
float ContAngle(Vector3 forward, Vector3 targetDir);            // turned round the upright axis, 0 up to 360

// ---- texts: empty ones and those of another form are zero, a piece that is no number is a std::invalid_argument ----

Vector2 StringToVector2(std::string_view txt); // "(1.5, 2)" or "1.5|2"
Vector3 StringToVector3(std::string_view txt);
Quaternion StringToQuaternion(std::string_view txt);            // only between commas
std::vector<Vector3> StringToVector3List(std::string_view txt); // between "|"
std::string Vector3ListToString(const std::vector<Vector3>& posList);

std::string GetVec3StrInt(Vector3 p);    // "1,2,3"
std::string GetVect3StrFloat(Vector3 v); // "1.5, 2, 3"
std::string GetVect3StrF1(Vector3 v);    // "1.5, 2.0, 3.0"
std::string GetVect3StrF2(Vector3 v);
std::string Vector3ToFloat42String(Vector3 v);

Color hexToColor(std::string_view hex);                  // "#FF8000", "0xFF800080"
bool TryParseColor(std::string_view text, Color& color); // "#f80", "#ff8800cc", "red"; false leaves the colour
}
