/*
 * Keeps the enabled cameras sorted by their order and converts points between the world and the
 * screen. The conversions all rest on View, which is worked out anew at each call from the screen
 * size and the owner's place.
 */
#include "engine/drawing/Camera.h"

#include "engine/Screen.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>

COMPONENTS(Camera)

namespace
{
std::vector<Ref<Camera>> cameras;
}

Camera* Camera::Main()
{
    for (const auto& camera : cameras)
        if (Camera* found = camera.Get()) return found;
    return nullptr;
}

const std::vector<Ref<Camera>>& Camera::All() { return cameras; }

// Goes in before the first camera of a higher order, so equal ones stay in the order of enabling.
// The order is read only here: a later change counts once the camera is enabled again.
void Camera::OnEnabled()
{
    const auto later = std::ranges::find_if(cameras, [this](const auto& other) { return other && other->order > order; });
    cameras.insert(later, this);
}

void Camera::OnDisabled() { std::erase(cameras, Ref<Camera>(this)); }

Matrix Camera::View() const
{
    const Vector2 screen = Screen::Size();
    // Pixels per unit: a screen 1920 high and a size of 9.6 give 1920 / 2 / 9.6 = 100. The lower
    // bound prevents a division by zero.
    const float scale = screen.y / 2 / std::max(orthographicSize, 0.001f);
    return Matrix{scale, 0, 0, scale, screen.x / 2, screen.y / 2} * Owner()->World().Inverse();
}

Vector3 Camera::WorldToScreen(Vector3 point) const
{
    const Vector2 pixel = View().Point(point);
    // The depth is measured from the camera; ScreenToWorld adds the camera's z back.
    return {pixel.x, pixel.y, point.z - Owner()->WorldPosition().z};
}

Vector3 Camera::ScreenToWorld(Vector3 point) const
{
    const Vector2 place = View().Inverse().Point(point);
    return {place.x, place.y, point.z + Owner()->WorldPosition().z};
}

Vector3 Camera::WorldToViewport(Vector3 point) const
{
    const Vector3 pixel = WorldToScreen(point);
    return {pixel.x / Screen::Size().x, pixel.y / Screen::Size().y, pixel.z};
}

float Camera::Aspect() const { return Screen::Size().x / Screen::Size().y; }
