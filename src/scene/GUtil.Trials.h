// What a developer tries things out with: keys that stand for numbers, and plain shapes to mark places in the world.
#pragma once

#include "foundation/GLog.h"
#include "scene/GUtil.Objects.h"

#include <optional>

enum class PrimitiveType
{
    Sphere,
    Cube
};

namespace GUtil
{
// Of the keys that were released in this frame; -1 for none.
int GetTestInput();  // the highest digit, plus 10 with the left Shift held and 20 with Z
int GetTestInput2(); // P is 0, and Q to O are 1 to 9; the highest

// A call with its arguments for GLog::TestLog, which writes nothing.
template<class... Args> void FuncDesc(std::string_view funcName, const Args&... params) { GLog::TestLog(funcName, params...); }

// True: a file of that name in the root of the developer's disk has switched the test component T on. No device has that disk.
template<class T> bool CheckFileAndAddTestClass(std::string_view /*fileNameIn_C_DrvRoot*/) { return false; }

// A disc or a square of one unit. Without `pos` and `rot`, which are those in the world, it lies as its parent does.
SceneObject* NewPrimitiveObject(PrimitiveType primType, ObjectOf trParent, std::string_view objName,
    std::optional<Vector3> pos = {}, std::optional<float> rot = {}, Vector3 scale = {1, 1, 1}, Color col = {});
}
