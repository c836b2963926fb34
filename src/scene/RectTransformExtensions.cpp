/*
 * Converts distances, sizes and points to and from the fields of interface rectangles. Changes to
 * anchors and offsets go through Reshape, which edits a copy of the rectangle and writes it back
 * whole; points of the screen go through LocalPoint, which undoes a rectangle's world matrix.
 * World points are first projected by a camera and then take the same path. Nothing is remembered
 * between calls, so a result holds for the layout at that moment.
 */
#include "scene/RectTransformExtensions.h"

#include "engine/Screen.h"
#include "engine/drawing/Camera.h"
#include "engine/objects/Canvas.h"
#include "engine/widgets/Touchable.h"
#include "foundation/Bit.h"

#include <algorithm>

namespace RectTransformExtensions
{
namespace
{
// Changes the rectangle as it stands now, and gives the object back.
template<class To> SceneObject* Reshape(ObjectOf object, const To& change)
{
    if (!object) return nullptr;
    RectTransform rect = object->GetRect();
    change(rect);
    object->SetRect(rect);
    return object;
}

// The inverse matrix takes off place, rotation and scale in one step. A missing rectangle gives
// (0, 0), the same as a point on its origin.
Vector2 LocalPoint(ObjectOf rectangle, Vector2 screenPoint)
{
    return rectangle ? rectangle->World().Inverse().Point(screenPoint) : Vector2{};
}
}

// ---- edges ----

SceneObject* Left(ObjectOf rt, float x)
{
    return Reshape(rt, [x](RectTransform& rect) { rect.SetOffsets({x, rect.OffsetMin().y}, rect.OffsetMax()); });
}

SceneObject* Right(ObjectOf rt, float x)
{
    // Offsets count rightwards and upwards from the anchors, so an inward distance is negative
    // here: 20 is stored as -20. The top edge works alike.
    return Reshape(rt, [x](RectTransform& rect) { rect.SetOffsets(rect.OffsetMin(), {-x, rect.OffsetMax().y}); });
}

SceneObject* Top(ObjectOf rt, float y)
{
    return Reshape(rt, [y](RectTransform& rect) { rect.SetOffsets(rect.OffsetMin(), {rect.OffsetMax().x, -y}); });
}

SceneObject* Bottom(ObjectOf rt, float y)
{
    return Reshape(rt, [y](RectTransform& rect) { rect.SetOffsets({rect.OffsetMin().x, y}, rect.OffsetMax()); });
}

void SetLeft(ObjectOf trans, float value) { Left(trans, value); }
void SetRight(ObjectOf trans, float value) { Right(trans, value); }
void SetTop(ObjectOf trans, float value) { Top(trans, value); }
void SetBottom(ObjectOf trans, float value) { Bottom(trans, value); }

void SetRect(ObjectOf rt, float left, float top, float right, float bottom)
{
    // With left 10, top 20, right 30 and bottom 40 the lower left offset is (10, 40) and the upper
    // right one (-30, -20).
    Reshape(rt, [=](RectTransform& rect) { rect.SetOffsets({left, bottom}, {-right, -top}); });
}

void SetAndStretchToParentSize(ObjectOf rt)
{
    Reshape(rt, [](RectTransform& rect) {
        // The reset drops the former offsets and pivot; the anchors in opposite corners then tie
        // the edges to those of the parent.
        rect = {};
        rect.anchorMin = {0, 0};
        rect.anchorMax = {1, 1};
    });
}

void SetAndStretchToParentSize(ObjectOf rt, ObjectOf _parent)
{
    // Moving comes first, so the stretch overwrites whatever rectangle the object had below its
    // former parent.
    if (rt) rt->SetParent(_parent);
    SetAndStretchToParentSize(rt);
}

void SetAndStretchToParentSize(ObjectOf rt, ObjectOf _parent, float Left, float Right, float Top, float Bottom)
{
    if (!_parent) return;
    SetAndStretchToParentSize(rt, _parent);
    const Vector2 size = _parent->GetRect().sizeDelta;
    // The middle of what the margins leave, counted from the lower left corner. A parent of 400 by
    // 300 with left 10, right 30, top 20 and bottom 40 gives (10 + 360 / 2, 40 + 240 / 2) = (190,
    // 160).
    const Vector2 shift{Left + (size.x - Left - Right) / 2, Bottom + (size.y - Top - Bottom) / 2};
    Reshape(rt, [shift](RectTransform& rect) { rect.anchoredPosition = shift; });
}

// ---- size and place ----

Vector2 GetSize(ObjectOf trans) { return trans ? trans->Size() : Vector2{}; }
float GetWidth(ObjectOf trans) { return GetSize(trans).x; }
float GetHeight(ObjectOf trans) { return GetSize(trans).y; }

void SetSizeDelta(ObjectOf trans, Vector2 newSize)
{
    if (trans) trans->SetSize(newSize);
}

// SetSizeDelta takes both sides, so the present height is read and handed back unchanged.
void SetWidth(ObjectOf trans, float newSize) { SetSizeDelta(trans, {newSize, GetHeight(trans)}); }
void SetHeight(ObjectOf trans, float newSize) { SetSizeDelta(trans, {GetWidth(trans), newSize}); }
Vector2 UIGetElementDimension(ObjectOf go) { return go && go->IsRect() ? go->GetRect().sizeDelta : Vector2{-1, -1}; }

void SetDefaultScale(ObjectOf trans)
{
    if (trans) trans->SetScale({1, 1, 1});
}

void SetPivotAndAnchors(ObjectOf trans, Vector2 aVec)
{
    // Both anchors meet in one point, so the rectangle no longer stretches with its parent.
    Reshape(trans, [aVec](RectTransform& rect) { rect.pivot = rect.anchorMin = rect.anchorMax = aVec; });
}

namespace
{
// Puts the point at that share of the size where the new place is.
void SetPlaceOf(Vector2 share, ObjectOf trans, Vector2 newPos)
{
    if (!trans) return;
    // SetPosition places the pivot, so the way from the wanted point to the pivot is added. For
    // the lower left corner at (10, 10), a size of (100, 40) and a central pivot, that is (10, 10)
    // + (50, 20) = (60, 30).
    const Vector2 at = newPos + (trans->GetRect().pivot - share) * trans->Size();
    trans->SetPosition({at.x, at.y, trans->Position().z});
}
}

// Its own pivot as the share makes the correction zero, so the pivot itself lands on the new
// place.
void SetLocalPosition(ObjectOf trans, Vector2 newPos) { SetPlaceOf(trans ? trans->GetRect().pivot : Vector2{}, trans, newPos); }
void SetLeftBottomPosition(ObjectOf trans, Vector2 newPos) { SetPlaceOf({0, 0}, trans, newPos); }
void SetLeftTopPosition(ObjectOf trans, Vector2 newPos) { SetPlaceOf({0, 1}, trans, newPos); }
void SetRightBottomPosition(ObjectOf trans, Vector2 newPos) { SetPlaceOf({1, 0}, trans, newPos); }
void SetRightTopPosition(ObjectOf trans, Vector2 newPos) { SetPlaceOf({1, 1}, trans, newPos); }

// ---- on the screen ----

Rect GetScreenCoordinates(ObjectOf uiElement) { return uiElement ? uiElement->WorldRect() : Rect{}; }

Rect GetWorldRect(ObjectOf rt)
{
    if (!rt) return {};
    return {rt->WorldRect().x, rt->WorldRect().y, rt->Size().x, rt->Size().y};
}

Rect RectTransformToScreenSpace(ObjectOf transform)
{
    if (!transform) return {};
    const Matrix& world = transform->World();
    const Vector2 at = Vector2{world.x, world.y} + transform->GetRect().anchoredPosition;
    // The lengths of the matrix's two axes are the scale, even when the object is turned: a scale
    // of 2 at 90 degrees still gives hypot(0, 2) = 2.
    const Vector2 size = transform->Size() * Vector2{std::hypot(world.a, world.b), std::hypot(world.c, world.d)};
    // Turns the upward count into a downward one: on a screen 1000 high, 220 becomes 780.
    return {at.x, Screen::Size().y - at.y, size.x, size.y};
}

Vector2 LocalPositionToScreenPosition(ObjectOf _rectTransform)
{
    if (!_rectTransform || !Camera::Main()) return {};
    const Vector2 point = Camera::Main()->WorldToScreen(_rectTransform->WorldPosition());
    // Half the screen is rounded down, so whole pixels stay whole: a width of 1125 takes off 562.
    return point - Vector2{std::floor(Screen::Size().x / 2), std::floor(Screen::Size().y / 2)};
}

namespace
{
Vector2 Shared(const Rect& a, const Rect& b) // the size of what both cover; not above 0 when they don't meet
{
    // The nearer end minus the later start: 0 to 10 and 6 to 20 share 10 - 6 = 4, while 0 to 10
    // and 15 to 20 give -5.
    return {std::min(a.Right(), b.Right()) - std::max(a.x, b.x), std::min(a.Top(), b.Top()) - std::max(a.y, b.y)};
}
}

bool CheckForOverlap(ObjectOf rt1, ObjectOf rt2)
{
    const Vector2 shared = Shared(GetWorldRect(rt1), GetWorldRect(rt2));
    return shared.x > 0 && shared.y > 0;
}

float CheckForOverlapRate(ObjectOf rt1, ObjectOf rt2)
{
    const Rect first = GetScreenCoordinates(rt1);
    const Vector2 shared = Shared(first, GetScreenCoordinates(rt2));
    // Both sides are tested first, since two negative ones would multiply to a positive area. An
    // empty first rectangle shares nothing, so it never reaches the division. Sharing 50 by 20 of
    // 100 by 40 gives 0.25.
    return shared.x > 0 && shared.y > 0 ? shared.x * shared.y / (first.width * first.height) : 0;
}

bool IsRectTransformPos(ObjectOf CachedRectTransform, Vector2 mousepoint)
{
    // GetCanvas finds none for a missing object, so this test also guards the access after it.
    return GetCanvas(CachedRectTransform) &&
        CachedRectTransform->LocalRect().Contains(LocalPoint(CachedRectTransform, mousepoint));
}

bool IsPointerOverUIObject(Vector2 touchPos) { return Touching::TopmostAt(touchPos) != nullptr; }

bool IsPointerOverUIObject(ObjectOf CachedRectTransform, Vector2 touchPos)
{
    const SceneObject* hit = Touching::TopmostAt(touchPos);
    // Walks up from what was hit, so a hit on a descendant counts as one on the rectangle itself.
    // With nothing hit the loop is skipped and the answer is false.
    for (const SceneObject* object = hit; object; object = object->Parent())
        if (object == CachedRectTransform) return false;
    return hit != nullptr;
}

SceneObject* GetCanvas(ObjectOf CachedRectTransform)
{
    const Canvas* canvas = CachedRectTransform ? CachedRectTransform->GetAbove<Canvas>() : nullptr;
    return canvas ? canvas->Owner() : nullptr;
}

// ---- on the canvas ----

Vector2 MouseToCanvasPos(ObjectOf CanvasRectTransform, Vector2 mousepoint) { return LocalPoint(CanvasRectTransform, mousepoint); }

Vector2 LocalToEntireRectTransformPoint(ObjectOf CanvasRectTransform, ObjectOf recttransform)
{
    return recttransform ? LocalPoint(CanvasRectTransform, recttransform->WorldPosition()) : Vector2{};
}

Vector3 worldToUISpace(ObjectOf parentCanvas, Vector3 worldPos) { return WorldToCanvasPosition(parentCanvas, nullptr, worldPos); }

Vector2 WorldToCanvasPosition(ObjectOf canvas, const Camera* camera, Vector3 position)
{
    if (!camera) camera = Camera::Main();
    // The camera gives pixels, which the canvas's matrix then turns into its units. With no camera
    // at all the result is (0, 0).
    return camera ? LocalPoint(canvas, camera->WorldToScreen(position)) : Vector2{};
}

Vector2 SwitchToRectTransform(ObjectOf from, ObjectOf to)
{
    if (!from || !to) return {};
    // Finds the centre of `from` in the units of `to`; the distance from the centre of `to` is
    // then added to its anchored position. With (30, -10) wanted, an own centre of (0, 0) and an
    // anchored position of (100, 50), the result is (130, 40). `to` itself isn't moved.
    const Vector2 wanted = LocalPoint(to, from->World().Point(from->LocalRect().Center()));
    return to->GetRect().anchoredPosition + wanted - to->LocalRect().Center();
}

Vector2 RectTransformToDirectPos(ObjectOf canvasrect, ObjectOf src, ObjectOf dst, eDirect edirect)
{
    if (edirect == eDirect::None || !src || !dst) return {};
    // Half of both sizes together is the distance between the centres at which the edges touch:
    // widths of 100 and 60 give 80.
    const Vector2 reach = (src->GetRect().sizeDelta + dst->GetRect().sizeDelta) * 0.5f;
    const auto is = [edirect](eDirect side) { return BIT::BD_ISANDBITS(edirect, side); };
    Vector2 side;
    // Sides can be combined: left with top gives (-1, 1). An axis without a side stays 0; left
    // goes before right, and top before bottom.
    if (is(eDirect::Left) || is(eDirect::Right)) side.x = is(eDirect::Left) ? -1 : 1;
    if (is(eDirect::Top) || is(eDirect::Bottom)) side.y = is(eDirect::Top) ? 1 : -1;
    return LocalToEntireRectTransformPoint(canvasrect, src) + reach * side;
}
}
