// A land behind the battle: two strips of three tiles each, side by side. They move to the left while the heroes walk on, the far
// strip four times slower, and what leaves on the left comes back on the right.
#pragma once

#include "engine/objects/Component.h"

#include <vector>

class SceneObject;

class BG : public Component
{
public:
    std::vector<Ref<SceneObject>> bgScroll_, bgprevScroll_; // near and far

    void InitBG(); // the tiles to where they began
    void SetMoveTime(float seconds) { MoveTime_ = seconds; }
    void StopMoveTime() { MoveTime_ = 0; }
    void BackgroundScrollUpdate(float distance);

    void OnCreated() override;
    void OnLateFrame() override; // when the effects that lie on the land have moved along
    FIELDS(bgScroll_, bgprevScroll_)

private:
    float ScrollXSize = 0, PrevScrollXSize = 0; // from tile to tile
    float MoveTime_ = 0;
};
