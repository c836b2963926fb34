// Sizes, places and overlaps of interface rectangles, and points of the world or the screen as they lie on the canvas. Screen
// points are pixels, counted from the lower left corner. A missing object changes nothing and measures zero.
#pragma once

#include "foundation/Direct.h"
#include "scene/GUtil.Objects.h"

class Camera;

namespace RectTransformExtensions
{
// ---- distances of the edges from the anchors, inwards ----

SceneObject* Left(ObjectOf rt, float x);
SceneObject* Right(ObjectOf rt, float x);
SceneObject* Top(ObjectOf rt, float y);
SceneObject* Bottom(ObjectOf rt, float y);
void SetLeft(ObjectOf trans, float value);
void SetRight(ObjectOf trans, float value);
void SetTop(ObjectOf trans, float value);
void SetBottom(ObjectOf trans, float value);
void SetRect(ObjectOf rt, float left, float top, float right, float bottom);

void SetAndStretchToParentSize(ObjectOf rt);                   // covers its parent
void SetAndStretchToParentSize(ObjectOf rt, ObjectOf _parent); // moves below it first
void SetAndStretchToParentSize(
    ObjectOf rt, ObjectOf _parent, float Left, float Right, float Top, float Bottom); // as large, but shifted

// ---- size; the pivot stays where it is ----

Vector2 GetSize(ObjectOf trans);
float GetWidth(ObjectOf trans);
float GetHeight(ObjectOf trans);
void SetSizeDelta(ObjectOf trans, Vector2 newSize);
void SetWidth(ObjectOf trans, float newSize);
void SetHeight(ObjectOf trans, float newSize);
Vector2 UIGetElementDimension(ObjectOf go); // beyond its anchors; (-1, -1) when it is no rectangle
void SetDefaultScale(ObjectOf trans);
void SetPivotAndAnchors(ObjectOf trans, Vector2 aVec);

// ---- place relative to the parent, by the pivot or a corner ----

void SetLocalPosition(ObjectOf trans, Vector2 newPos);
void SetLeftBottomPosition(ObjectOf trans, Vector2 newPos);
void SetLeftTopPosition(ObjectOf trans, Vector2 newPos);
void SetRightBottomPosition(ObjectOf trans, Vector2 newPos);
void SetRightTopPosition(ObjectOf trans, Vector2 newPos);

// ---- on the screen ----

Rect GetScreenCoordinates(ObjectOf uiElement); // the upright box around it
Rect GetWorldRect(ObjectOf rt);                // from the same corner, but with its size in units, not scaled
inline Rect GetRectTransformBounds(ObjectOf transform) { return GetScreenCoordinates(transform); }
Rect RectTransformToScreenSpace(ObjectOf transform); // from its place plus its anchored position, counted from the top; scaled
Vector2 LocalPositionToScreenPosition(ObjectOf _rectTransform); // where the main camera shows it, from the middle of the screen
bool CheckForOverlap(ObjectOf rt1, ObjectOf rt2);               // of their world rectangles; edges that touch don't count
float CheckForOverlapRate(ObjectOf rt1, ObjectOf rt2);          // the part of the first that the second covers
bool IsRectTransformPos(ObjectOf CachedRectTransform, Vector2 mousepoint);
bool IsPointerOverUIObject(Vector2 touchPos);                               // whether anything there takes touches
bool IsPointerOverUIObject(ObjectOf CachedRectTransform, Vector2 touchPos); // anything but this rectangle and what is on it
SceneObject* GetCanvas(ObjectOf CachedRectTransform);                       // that it stands on; none when it stands in the world

// ---- in a canvas's own units, as anchored positions have them ----

Vector2 MouseToCanvasPos(ObjectOf CanvasRectTransform, Vector2 mousepoint);
Vector2 LocalToEntireRectTransformPoint(ObjectOf CanvasRectTransform, ObjectOf recttransform);
Vector3 worldToUISpace(ObjectOf parentCanvas, Vector3 worldPos);                        // as the main camera shows it
Vector2 WorldToCanvasPosition(ObjectOf canvas, const Camera* camera, Vector3 position); // null: the main camera
inline Vector2 WorldToCanvas(ObjectOf canvas, Vector3 world_position, const Camera* camera = nullptr)
{
    return WorldToCanvasPosition(canvas, camera, world_position);
}
Vector2 SwitchToRectTransform(ObjectOf from, ObjectOf to); // the anchored position that puts `to` over `from`
Vector2 RectTransformToDirectPos(ObjectOf canvasrect, ObjectOf src, ObjectOf dst, eDirect edirect); // `dst` beside `src`
}
