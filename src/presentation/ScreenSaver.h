// What covers the game when nobody has touched it for a while: dark and mute, with the present stage. The player leaves it by
// sliding a handle to the right end of its track.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

#include <functional>

class ScreenSaver : public Component
{
public:
    Ref<SceneObject> rect;         // in which a finger moves the handle
    Ref<SceneObject> area, handle; // the track, and what slides on it
    Ref<Text> stageText;

    void SetScreenSaverAction(std::function<void()> m_exitCallback) { exitCallback = std::move(m_exitCallback); }
    void InitScreenSaverAction(std::function<void()> m_exitCallback); // shows it; the call-back is to hide it
    void SetActive(bool b);
    void OnClickDrag();
    void OnClickDragEnd();
    void ExitScreenSaver();

    void OnFixedStep() override;
    FIELDS(rect, area, handle, stageText)
    CALLS(OnClickDrag, OnClickDragEnd)

private:
    float Reach() const; // of the handle, from the middle of the track to either end
    void PutHandle(float x);

    std::function<void()> exitCallback;
};
