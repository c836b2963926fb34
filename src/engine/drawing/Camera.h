// Shows the world: everything that stands below no canvas. Screen points are pixels from the lower left corner.
#pragma once

#include "engine/objects/Component.h"

class Camera : public Component
{
public:
    float orthographicSize = 9.6f; // half the height that it sees, in units
    Color background{0, 0, 0, 1};  // of the first camera only
    int order = 0;                 // later ones draw over earlier ones
    int layers = -1;               // a bit for each object layer that it sees

    static Camera* Main();                        // the first one; null when the scene has none
    static const std::vector<Ref<Camera>>& All(); // that are on, in the order in which they draw

    Vector3 WorldToScreen(Vector3 point) const; // keeps the depth
    Vector3 ScreenToWorld(Vector3 point) const;
    Vector3 WorldToViewport(Vector3 point) const; // 0 to 1 across the view
    Matrix View() const;                          // from the world to the screen
    float Aspect() const;

    void OnEnabled() override;
    void OnDisabled() override;
    FIELDS(orthographicSize, background, order, layers)
};
