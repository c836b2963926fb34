/*
 * Answers where an element lies on its canvas and where it has to go to stand beside or inside
 * another. Most conversions are passed on to RectTransformExtensions together with the canvas,
 * which CurCanvas looks up and remembers. The placing methods share one scheme: they work out a
 * reach from half the sizes, and Shifted applies it towards the wanted sides. Create_Obj guards
 * the one-time set-up that derived classes put into OnFirstUse.
 */
#include "ui/RectTransformBehaviour.h"

#include "engine/Screen.h"
#include "engine/drawing/Camera.h"
#include "foundation/Bit.h"
#include "scene/RectTransformExtensions.h"

#include <algorithm>

void RectTransformBehaviour::Create_Obj()
{
    // mGo doubles as the mark that the set-up has begun, so a call from within OnFirstUse returns
    // here instead of recursing.
    if (mGo) return;
    mGo = Owner(); // first, since the set-up may come back here
    OnFirstUse();
}

// ---- the canvas --------------------------------------------------------------------------------------------------------

SceneObject* RectTransformBehaviour::CurCanvas()
{
    // The search is repeated while no canvas is found or after the known one is destroyed. A move
    // to another canvas isn't noticed as long as the old one lives.
    if (!curCanvas) curCanvas = RectTransformExtensions::GetCanvas(Owner());
    return curCanvas.Get();
}

Vector2 RectTransformBehaviour::ReferenceResolution()
{
    const SceneObject* canvas = CurCanvas();
    return canvas ? canvas->Size() : Vector2{};
}

const Camera* RectTransformBehaviour::CurCamera() const { return Camera::Main(); }

// ---- size and place ----------------------------------------------------------------------------------------------------

void RectTransformBehaviour::SetPosition(Vector2 position)
{
    // The rectangle is read, changed and written back as a whole, so anchors and size stay as they
    // are.
    RectTransform rect = Owner()->GetRect();
    rect.anchoredPosition = position;
    Owner()->SetRect(rect);
}

void RectTransformBehaviour::SetWorldPosition(Vector3 worldpos)
{
    // The depth of the point is dropped: it is looked up at z = 0.
    SetPosition(RectTransformExtensions::worldToUISpace(CurCanvas(), {worldpos.x, worldpos.y, 0}));
}

void RectTransformBehaviour::SetRect(float left, float top, float right, float bottom)
{
    RectTransformExtensions::SetRect(Owner(), left, top, right, bottom);
}

// The y of the point counts upwards, so (0, 1) is the top left corner.
void RectTransformBehaviour::SetAnchor(Vector2 point) { RectTransformExtensions::SetPivotAndAnchors(Owner(), point); }

namespace
{
// A box that only grows. It takes Position as the middle of an object: one at (120, 0) with size
// 60 x 40 reaches from 90 to 150 across. An inactive child is left out together with everything
// below it.
struct Box
{
    Vector2 low, high;
    void Include(const SceneObject& object)
    {
        const Vector2 at = object.Position(), half = object.Size() * 0.5f;
        low = {std::min(low.x, at.x - half.x), std::min(low.y, at.y - half.y)};
        high = {std::max(high.x, at.x + half.x), std::max(high.y, at.y + half.y)};
        for (const SceneObject* child : object.Children())
            if (child->IsActive() && child->IsRect()) Include(*child);
    }
};
}

Vector2 RectTransformBehaviour::ChildIncludeArea() const
{
    // Starts as a single point at the element itself. Starting at (0, 0) would pull the origin
    // into the box, and an inactive element would not give an area of zero.
    Box box{Owner()->Position(), Owner()->Position()};
    if (Owner()->IsActiveInHierarchy()) box.Include(*Owner());
    return box.high - box.low;
}

// ---- beside and inside others ------------------------------------------------------------------------------------------

namespace
{
// A direction can name one side for each axis; an axis without a side keeps the base, which
// centres it. With a reach of (150, 80), top and left together give base + (-150, 80).
Vector2 Shifted(Vector2 base, Vector2 reach, eDirect direct) // left counts before right, the top before the bottom
{
    const auto has = [direct](eDirect side) { return BIT::BD_ISANDBITS(direct, side); };
    const float x = has(eDirect::Left) ? -reach.x : has(eDirect::Right) ? reach.x : 0;
    const float y = has(eDirect::Top) ? reach.y : has(eDirect::Bottom) ? -reach.y : 0;
    return base + Vector2{x, y};
}
}

Vector2 RectTransformBehaviour::RectTransformToDirectPos(ObjectOf target, eDirect direct)
{
    // Without a side the result counts from the target's own anchors; with one it starts from the
    // target's point on the canvas.
    if (direct == eDirect::None) return target->GetRect().anchoredPosition;
    return Shifted(LocalToEntireRectTransformPoint(target), (target->Size() + Size()) * 0.5f, direct);
}

Vector2 RectTransformBehaviour::RectTransformInsideDirectPos(ObjectOf target, eDirect direct)
{
    if (direct == eDirect::None) return target->GetRect().anchoredPosition;
    return Shifted(LocalToEntireRectTransformPoint(target), (Size() - target->Size()) * 0.5f, direct);
}

Vector2 RectTransformBehaviour::RectTransformLocalToDirectPos(ObjectOf target, eDirect direct) const
{
    if (direct == eDirect::None) return target->GetRect().anchoredPosition;
    // Half of both sizes is the distance between the middles when the edges touch: 200 x 100
    // beside 100 x 60 gives (150, 80).
    return Shifted({}, (target->Size() + Size()) * 0.5f, direct);
}

Vector2 RectTransformBehaviour::RectTransformLocalInsideDirectPos(ObjectOf target, eDirect direct) const
{
    if (direct == eDirect::None) return target->GetRect().anchoredPosition;
    // Half the difference keeps the edges flush: a child of 100 x 50 in an element of 300 x 200
    // goes to (100, -75) at the bottom right. A child larger than the element gives a negative
    // reach, which still aligns the named edges.
    return Shifted({}, (Size() - target->Size()) * 0.5f, direct);
}

// ---- points of the screen ----------------------------------------------------------------------------------------------

bool RectTransformBehaviour::IsRectTransformPos(Vector2 screenPoint) const
{
    return RectTransformExtensions::IsRectTransformPos(Owner(), screenPoint);
}

bool RectTransformBehaviour::IsCurPointerOverUIObject(Vector2 screenPoint) const
{
    return RectTransformExtensions::IsPointerOverUIObject(Owner(), screenPoint);
}

Vector2 RectTransformBehaviour::MouseToCanvasPos(Vector2 screenPoint)
{
    return RectTransformExtensions::MouseToCanvasPos(CurCanvas(), screenPoint);
}

Vector2 RectTransformBehaviour::LocalToEntireRectTransformPoint(ObjectOf element)
{
    return RectTransformExtensions::LocalToEntireRectTransformPoint(CurCanvas(), element);
}

// Each axis is scaled by itself, so a screen of other proportions is stretched to the design. On a
// screen of 540 x 960 the point (270, 480) becomes (540, 960).
Vector2 RectTransformBehaviour::RateScreen(Vector2 screenPoint) const
{
    const Vector2 screen = Screen::Size();
    return {screenPoint.x * Screen::DesignSize.x / screen.x, screenPoint.y * Screen::DesignSize.y / screen.y};
}

// Goes through pixels: the main camera turns the point into a screen position, and uiCamera turns
// that into its own world. Without a main camera the result is (0, 0), which can't be told from a
// real point there.
Vector2 RectTransformBehaviour::WorldToScreenPoint(const Camera& uiCamera, Vector3 point)
{
    const Camera* camera = Camera::Main();
    return camera ? Vector2(uiCamera.ScreenToWorld(camera->WorldToScreen(point))) : Vector2{};
}
