/*
 * Draws graphics ahead of time under an empty clip, so that their pictures are made before they
 * are seen. Add queues them; Continue, called repeatedly with a time budget, draws from the end of
 * the list until it is empty or the time is up.
 */
#include "engine/sprites/Preparation.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Canvas.h"
#include "engine/objects/SceneObject.h"
#include "engine/system/Errands.h"

#include <chrono>

void Preparation::Add(SceneObject& object)
{
    const std::vector<Graphic*> graphics = object.GetAllBelow<Graphic>();
    waiting_.insert(waiting_.begin(), graphics.rbegin(), graphics.rend()); // the list is worked off from its end
}

// Drawn as it will be, but into no part of the window.
bool Preparation::Continue(double milliseconds)
{
    if (!Window::IsOpen()) waiting_.clear();
    if (waiting_.empty()) return IsDone();
    const auto begin = std::chrono::steady_clock::now();
    // Asked only between graphics, so one slow graphic can overrun the budget.
    const auto isOver = [&] {
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count() > milliseconds;
    };
    Painter& painter = Drawing::GetPainter();
    painter.PushClip({0, 0, 0, 0});
    while (!waiting_.empty() && !isOver())
    {
        const Ref<Graphic> next = waiting_.back();
        waiting_.pop_back();
        if (!next) continue;
        const SceneObject& object = *next->Owner();
        // The size on the window decides which pictures are made, so the matrix must match the
        // real one: the camera counts only for objects outside a Canvas.
        const bool isOnScreen = object.GetAbove<Canvas>() != nullptr;
        const Matrix place = isOnScreen || !Camera::Main() ? object.World() : Camera::Main()->View() * object.World();
        next->Draw(painter, Drawing::Downwards(place), 1);
    }
    painter.PopClip();
    return IsDone();
}

bool Preparation::IsDone() const { return waiting_.empty() && Errands::AreDone(); }
