// Where a scene object stands: its transform and, for the interface, its rectangle.
#include "engine/objects/SceneObject.h"
#include "engine/Screen.h"
#include "engine/objects/Layout.h"

#include <algorithm>
#include <cmath>

// The reverse of OffsetMin and OffsetMax. With pivot 0.5, offsets of 10 and -30 give a size delta
// of -40 and an anchored position of 10 - 20 = -10.
void RectTransform::SetOffsets(Vector2 min, Vector2 max)
{
    sizeDelta = max - min;
    anchoredPosition = min + sizeDelta * pivot;
}

// ---- computing, when somebody asks -------------------------------------------------------------------------------------

void SceneObject::Displace()
{
    if (!isPlaced_) return; // then all below it is displaced too
    isPlaced_ = false;
    for (SceneObject* child : children_) child->Displace();
}

// Each round arranges what is due and then places the object; it ends when a round finds it still
// placed. The limit keeps layouts that never settle from hanging the frame, and the places
// computed last are then used.
void SceneObject::Update() const
{
    // Computing places can make a layout due, and arranging displaces objects again.
    for (int tries = 0; tries < 10; tries++)
    {
        if (areLayoutsDue_) Layout::ArrangeAll();
        if (isPlaced_) return;
        Place();
    }
}

// Reads the parent's size_ as it is, so callers bring the parent up to date first. A parent 200 by
// 100 with its pivot in the middle and anchors from (0, 0) to (1, 1) gives {-100, -50, 200, 100}.
// Without a rectangle above, the area is empty and lies at the parent's origin.
Rect SceneObject::AnchorArea() const
{
    if (!parent_ || !parent_->isRect_) return {};
    const Vector2 span = rect_.anchorMax - rect_.anchorMin;
    const Vector2 corner = (rect_.anchorMin - parent_->rect_.pivot) * parent_->size_;
    return {corner.x, corner.y, span.x * parent_->size_.x, span.y * parent_->size_.y};
}

void SceneObject::Place() const
{
    if (isPlaced_) return;
    // Parents go first, as size and matrix build on theirs. This also keeps the rule Displace
    // relies on: nothing is placed below an object that is not.
    if (parent_) parent_->Place();
    // Set before the work and not after it, so that a Displace caused by the calls below stays in
    // force and Update goes round again.
    isPlaced_ = true;
    if (isCanvas_)
    {
        const float scale = Screen::CanvasScale();
        const Vector2 pixels = Screen::Size();
        // A canvas takes its size from the screen alone; its own position, rotation and scale are
        // not used. At scale 2, 1920 pixels are 960 units, and with pivot 0.5 the origin lies at
        // pixel 960.
        size_ = pixels * (1 / scale);
        world_ = {scale, 0, 0, scale, pixels.x * rect_.pivot.x, pixels.y * rect_.pivot.y};
        worldZ_ = 0;
        return;
    }
    Vector2 at = position_;
    if (isRect_)
    {
        const Rect area = AnchorArea();
        const Vector2 size = Vector2{area.width, area.height} + rect_.sizeDelta;
        at = Vector2{area.x, area.y} + Vector2{area.width, area.height} * rect_.pivot + rect_.anchoredPosition;
        // Only a real change is passed on to the layout; otherwise placing would make it due each
        // time and Update could not settle.
        if (size != size_)
        {
            size_ = size;
            if (hasLayout_) Layout::Changed(const_cast<SceneObject&>(*this));
        }
    }
    float cos = 1, sin = 0;
    if (rotation_ != 0)
    {
        const float angle = rotation_ * Degree;
        cos = std::cos(angle);
        sin = std::sin(angle);
    }
    // The first two numbers are the x axis, the next two the y axis, then the origin. A rotation
    // of 90 degrees with scale (2, 1) gives about (0, 2, -1, 0).
    world_ = {cos * scale_.x, sin * scale_.x, -sin * scale_.y, cos * scale_.y, at.x, at.y};
    // Depths are just added up along the parents; neither scale nor rotation touches them.
    worldZ_ = position_.z;
    if (!parent_ || parent_ == top_) return;
    world_ = parent_->world_ * world_;
    worldZ_ += parent_->worldZ_;
}

// ---- transform ---------------------------------------------------------------------------------------------------------

Vector3 SceneObject::RectPosition() const
{
    Update();
    const Rect area = AnchorArea();
    const Vector2 at = Vector2{area.x, area.y} + Vector2{area.width, area.height} * rect_.pivot + rect_.anchoredPosition;
    return {at.x, at.y, position_.z};
}

void SceneObject::SetPosition(Vector3 position)
{
    if (isRect_)
    {
        // Position() follows anchoredPosition one to one, so adding the difference is enough: from
        // 30 to 50 with an anchored position of 10 makes it 30. It must be read before anything is
        // changed.
        const Vector2 moved = position - Position();
        rect_.anchoredPosition = rect_.anchoredPosition + moved;
        Layout::Moved(*this);
    }
    // For a rectangle only z is read from here later; x and y come from the anchors.
    position_ = position;
    Displace();
}

void SceneObject::SetRotation(float degrees)
{
    rotation_ = degrees;
    Displace();
}

void SceneObject::SetScale(Vector3 scale)
{
    if (scale == scale_) return;
    scale_ = scale;
    Displace();
}

Vector3 SceneObject::WorldPosition() const
{
    // World() must come before worldZ_ is read, since it may compute both anew.
    const Matrix& world = World();
    return {world.x, world.y, worldZ_};
}

void SceneObject::SetWorldPosition(Vector3 position)
{
    if (!parent_) return SetPosition(position);
    const Vector2 at = parent_->World().Inverse().Point(position);
    SetPosition({at.x, at.y, position.z - parent_->worldZ_});
}

// Needs a parent. Splits the matrix into rotation and scale; a shear, as from a rotated object
// below an unevenly scaled one, cannot be kept.
void SceneObject::SetWorld(const Matrix& world)
{
    const Matrix local = parent_->World().Inverse() * world;
    // A mirrored object stays one by the sign of its x scale: that is how the game tells where it looks.
    const float sign = scale_.x < 0 ? -1.0f : 1.0f;
    const float width = std::hypot(local.a, local.b) * sign;
    // The sign is taken out of the x axis before the angle is read. A mirrored axis of (-1, 0)
    // thus gives 0 degrees with x scale -1, and not 180 degrees.
    rotation_ = std::atan2(local.b * sign, local.a * sign) / Degree;
    // The y scale is the determinant divided by the x scale, which gives it the right sign too.
    // With an x scale of 0 there is nothing to divide by, and the old one stays.
    scale_ = {width, width == 0 ? scale_.y : (local.a * local.d - local.b * local.c) / width, scale_.z};
    // Also displaces the object, which the direct writes to rotation_ and scale_ above depend on.
    SetPosition({local.x, local.y, position_.z});
}

// ---- rectangle ---------------------------------------------------------------------------------------------------------

void SceneObject::MakeRect()
{
    if (isRect_) return;
    isRect_ = true;
    // Position() reads the anchors from now on, so the old position is taken from the field and
    // then set again, which turns it into an anchored position.
    const Vector3 wanted = position_;
    Displace();
    SetPosition(wanted);
}

void SceneObject::SetRect(const RectTransform& rect)
{
    if (isRect_ && rect == rect_) return;
    // The old rectangle with the new anchored position: if that equals the wanted one, nothing but
    // the place differs and no layout needs to run.
    RectTransform moved = rect_;
    moved.anchoredPosition = rect.anchoredPosition;
    const bool isOnlyMoved = isRect_ && moved == rect;
    isRect_ = true;
    rect_ = rect;
    Displace();
    if (!isOnlyMoved) Layout::Changed(*this);
}

Vector2 SceneObject::Size() const
{
    Update();
    return size_;
}

void SceneObject::SetSize(Vector2 size)
{
    Update();
    const Rect area = AnchorArea();
    RectTransform rect = rect_;
    // The pivot keeps its place and the size grows around it. Between anchors 200 apart, a width
    // of 150 is a size delta of -50.
    rect.sizeDelta = size - Vector2{area.width, area.height};
    SetRect(rect);
}

Rect SceneObject::LocalRect() const
{
    const Vector2 size = Size();
    // For a size of 100 by 40 and a pivot of (0, 0.5) this is {0, -20, 100, 40}.
    return {-rect_.pivot.x * size.x, -rect_.pivot.y * size.y, size.x, size.y};
}

Rect SceneObject::WorldRect() const
{
    const Rect rect = LocalRect();
    const Matrix& world = World();
    // Rotation or mirroring can make any corner the lowest or the highest, so all four are looked
    // at.
    Vector2 low = world.Point({rect.x, rect.y}), high = low;
    for (Vector2 corner : {Vector2{rect.Right(), rect.y}, {rect.x, rect.Top()}, {rect.Right(), rect.Top()}})
    {
        const Vector2 at = world.Point(corner);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void SceneObject::SetAlpha(float alpha) { alpha_ = std::clamp(alpha, 0.0f, 1.0f); }
