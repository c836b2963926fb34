// What covers the change from one scene to another.
#pragma once

#include "engine/objects/Component.h"

#include <functional>
#include <string_view>

class SceneLoadUI : public Component
{
public:
    using Action = std::function<void()>;

    void Init() { ShowGauge(false, 0); }
    virtual void SetBgAlpha(float rate) = 0;
    virtual void ShowGauge(bool bShow, float rate) = 0;
    virtual float GetGuage() const = 0;
    virtual void Show(bool bShow, bool bIsAsync) = 0;
    virtual void ShowBg(bool isshow) = 0;

    // Transitions: false, and nobody is called, when there is no such animation. `array` chooses one of several animators.
    virtual bool PlayAniStart(std::string_view sname, Action action) = 0; // covers the scene, and stays
    virtual bool PlayAniEnd(std::string_view sname, Action action) = 0;   // uncovers it
    virtual bool PlayAni(int array, Action action) = 0;
    virtual bool PlayAniStart(int array, std::string_view sname, Action action) = 0;
    virtual bool PlayAniEnd(int array, std::string_view sname, Action action) = 0;
    virtual void StopAni() = 0;
};
