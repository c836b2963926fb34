// Pictures that move within their own frame: water, clouds, patterns. They repeat, so that there is no end.
#pragma once

#include "engine/Geometry.h"
#include "engine/objects/Component.h"

class ScrollingTexture : public Component // always
{
public:
    Vector2 ScrollSpeed_{1, 0}; // pictures a second
    void OnFirstFrame() override;
    void OnFrame() override;
    FIELDS(ScrollSpeed_)
};

class OffsetScrolling : public Component // for a while, when it is told to
{
public:
    float scrollSpeed = 0.5f;
    void SetScrollTime(float scroll) { mTimeScroll = scroll; }
    void OnFirstFrame() override;
    void OnFixedStep() override;
    FIELDS(scrollSpeed)

private:
    float mTimeScroll = 0, mUpdateTimeScroll = 0;
};

class UIAnimatingBackground : public Component // always, slantwise
{
public:
    Vector2 uvAnimationRate{0.3f, 0.3f};
    bool resetPositionToZero = true;
    void OnFirstFrame() override;
    void OnFrame() override;
    FIELDS(uvAnimationRate, resetPositionToZero)
};
