// What the managers of popups and pages share: the windows that were made from templates, by the last part of their path,
// and the end of those that were closed for good.
#pragma once

#include "ui/WindowBehaviour.h"

#include <map>

class WindowManager : public RectTransformBehaviour
{
public:
    static constexpr float DEFAULT_WIDTH = 1080, DEFAULT_HEIGHT = 1920;

    void Reset() override { Create_Obj(); }
    void OnFixedStep() override;

    Vector2 GetCanvasSize(); // of the design while there is no canvas

protected:
    void StandOnCanvas(); // also one that no scene has placed

    // The window for a template path: off, and ready to be shown. One that is closing, or taken, gets a successor. Null
    // without a template.
    SceneObject* FindOrMake(std::string_view path, SceneObject* parent);
    void Register(SceneObject& window);                  // one that the scene brought along
    void Measure(SceneObject& window, WindowInfo& info); // its size and a place at which it lies on the screen
    void RemoveObject(SceneObject& window);              // it ends at once, and for good
    void RemoveObjectNoMove(ObjectOf window);            // at the next fixed step

    std::map<std::string, Ref<SceneObject>, std::less<>> mDicObject;

private:
    std::vector<Ref<SceneObject>> mLstRemove;
};
