/*
 * Lends out a mark with a running time: PopPool starts its timer, OnFrame adds up the frames, and
 * Release gives it back to the pool once the time is reached.
 */
#include "presentation/effects/TimeEffect.h"

COMPONENTS(TimeEffect, TimeEffectObjectPoolInstance)

void TimeEffect::DestoryTimer(Vector3 position, float destroytime)
{
    Owner()->SetWorldPosition(position);
    mDestroyTime = destroytime;
    // A reused mark still holds the count of its last loan and would go too early.
    mUpdateDestroyTime = 0;
}

void TimeEffect::Release() { ObjectPoolInstance<TimeEffect>::Instance().PushPool(this); }

void TimeEffect::OnFrame()
{
    if (mDestroyTime <= 0) return;
    mUpdateDestroyTime += Time::Delta();
    if (mUpdateDestroyTime >= mDestroyTime) Release();
}

TimeEffect* TimeEffectObjectPoolInstance::PopPool(ObjectOf template_, Vector3 pos, std::optional<float> seconds)
{
    TimeEffect* mark = ObjectPoolInstance::PopPool(template_, pos, seconds);
    if (mark) mark->DestoryTimer(pos, seconds.value_or(0));
    return mark;
}
