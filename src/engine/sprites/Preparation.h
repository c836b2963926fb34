// Puts what will be seen soon on the shared sheets, a little in each frame. Without it the first frame of a rich screen reads and
// shrinks all its pictures at once, and the game stands still for a moment.
#pragma once

#include "engine/drawing/Graphic.h"

#include <vector>

class SceneObject;

class Preparation
{
public:
    void Add(SceneObject& object);      // with everything below it, also what is switched off
    bool Continue(double milliseconds); // true when all is there
    bool IsDone() const;

private:
    std::vector<Ref<Graphic>> waiting_; // the next one last
};
