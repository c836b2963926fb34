/*
 * Plays a battle effect as a skeleton animation on top of the timing and flight of UnitBaseEffect,
 * after Init has settled the animation's name and length.
 */
#include "battle/view/SkeletonEffect.h"

#include "engine/animation/Skeleton.h"
#include "engine/objects/SceneObject.h"

COMPONENTS(SkeletonEffect)

void SkeletonEffect::Init()
{
    UnitBaseEffect::Init();
    Skeleton* figure = Owner()->Get<Skeleton>();
    const SkeletonData* data = figure ? figure->Data() : nullptr;
    if (!data || !mAniName.empty()) return;
    mAniName = figure->animation;
    // A skeleton that names no animation falls back to the first in its data; with none there the
    // name stays empty.
    if (mAniName.empty() && !data->animations.empty()) mAniName = data->animations[0].name;
    if (const SkeletonData::Animation* found = data->FindAnimation(mAniName)) mDuration = found->duration;
}

void SkeletonEffect::SetSpeed(float value)
{
    UnitBaseEffect::SetSpeed(value);
    if (Skeleton* figure = Owner()->Get<Skeleton>()) figure->timeScale = value;
}

void SkeletonEffect::PlayBase()
{
    const bool isBullet = mEffect && mEffect->effecttype == eEffectType::bullet;
    UnitBaseEffect::PlayBase();
    if (Skeleton* figure = Owner()->Get<Skeleton>())
    {
        figure->Rest();
        figure->Play(mAniName, isBullet);
        figure->Apply();
    }
    // The base has started its timer already, so this run still counts with 0.
    if (mDestroyTime == 0) mDestroyTime = !isBullet && mDuration > 0 ? mDuration : DESTROYTIME; // for the next time
}
