/*
 * Reads test numbers by scanning a string of key names in which a key's place is its value, and
 * builds a marker object around a picture filled pixel by pixel here.
 */
#include "scene/GUtil.Trials.h"

#include "engine/Touches.h"
#include "engine/drawing/SpriteRenderer.h"

namespace GUtil
{
namespace
{
int LastReleased(std::string_view keys)
{
    // Runs from the back, so the highest place wins when several keys go up together. Comparing
    // before the decrement lets place 0 be tested and still ends the unsigned count.
    for (size_t place = keys.size(); place-- > 0;)
        if (Keyboard::WentUp(keys.substr(place, 1))) return int(place);
    return -1;
}

Pixels PrimitivePicture(PrimitiveType type)
{
    const int side = int(PixelsPerUnit);
    const float radius = float(side) / 2;
    Pixels picture(side, side);
    // A disc takes the pixels whose centre, hence the 0.5, lies within the radius.
    for (int y = 0; y < side; y++)
        for (int x = 0; x < side; x++)
            if (type == PrimitiveType::Cube || Vector2{float(x) + 0.5f - radius, float(y) + 0.5f - radius}.Length() <= radius)
                picture.At(x, y) = Packed({});
    return picture;
}
}

int GetTestInput()
{
    const int digit = LastReleased("0123456789");
    // Shift and Z add up: 7 released with both held gives 7 + 10 + 20 = 37.
    return digit < 0 ? -1 : digit + 10 * Keyboard::IsHeld("Left Shift") + 20 * Keyboard::IsHeld("Z");
}

int GetTestInput2() { return LastReleased("PQWERTYUIO"); }

SceneObject* NewPrimitiveObject(PrimitiveType primType, ObjectOf trParent, std::string_view objName, std::optional<Vector3> pos,
    std::optional<float> rot, Vector3 scale, Color col)
{
    auto* object = new SceneObject(std::string(objName), trParent);
    auto* renderer = object->Add<SpriteRenderer>();
    renderer->sprite = Sprites::Make(object->Name(), PrimitivePicture(primType));
    renderer->color = col;
    if (pos) object->SetWorldPosition(*pos);
    if (rot)
    {
        // SetRotation counts from the parent, so the ancestors' angles come off: 90 below parents
        // at 30 and 20 leaves 40.
        for (const SceneObject* above = trParent; above; above = above->Parent()) *rot -= above->Rotation();
        object->SetRotation(*rot);
    }
    object->SetScale(scale);
    return object;
}
}
