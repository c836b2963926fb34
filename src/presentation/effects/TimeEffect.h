// A mark on the screen that goes by itself after a while, and the pool that lends such marks out.
#pragma once

#include "scene/ObjectPoolManager.h"
#include "ui/RectTransformBehaviour.h"

class TimeEffect : public RectTransformBehaviour
{
public:
    void DestoryTimer(Vector3 position, float destroytime); // in pixels; 0: it stays
    void Release();

    void OnFrame() override;
    FIELDS_OF(RectTransformBehaviour)

private:
    float mDestroyTime = 2, mUpdateDestroyTime = 0;
};

class TimeEffectObjectPoolInstance : public ObjectPoolInstance<TimeEffect>
{
public:
    TimeEffect* PopPool(ObjectOf template_, Vector3 pos, std::optional<float> seconds) override;
};
