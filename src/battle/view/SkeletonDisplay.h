// Units that are drawn as skeletons: on the field, and on screens. Animations are named as in eAniType, their events as in
// eEventType, the bones where effects appear as in eEffectPos.
#pragma once

#include "battle/view/UnitBaseObject.h"
#include "engine/animation/Skeleton.h"
#include "engine/animation/Tween.h"

#include <string>
#include <string_view>
#include <vector>

class SkeletonDisplay : public UnitBaseObject // what both share
{
public:
    void Init() override;
    void SetSkin(const std::string& skin) override;
    float PlayAnimationTime(std::string_view animation) const override; // 0 when there is none
    bool IsAnimation(std::string_view animation) const override;
    std::vector<std::string> GetAnimationToEventName(std::string_view animation) const;
    void PlayAnimation(eAniType anitype, eAniType anitype_complete, bool isloop) override;
    void PlayAnimation() override;
    Vector3 EffectPos(eEffectPos effectpos) override;

protected:
    Skeleton* Figure() const;
    const SkeletonData* Data() const;
    const SkeletonData::Animation* FindAnimation(std::string_view name) const;
    void SetTimeScale(float timescale);
    void Fade(float from, float to, float time);
    virtual float PlaySpeed() const = 0;

private:
    void PlaySkeleton();

    Tween fade_;
};

class SkeletonUnitObject : public SkeletonDisplay
{
public:
    void Init() override;
    void SetSpeed(float timescale) override;
    int FindSkin() const override; // among those that aren't the default one
    void OnShow(float time) override;
    void OnHide(float time) override;

protected:
    float PlaySpeed() const override;
    void Flinch(bool iscritical) override;

private:
    Tween flinch_;
};

// On a screen nobody fights: it always moves at normal speed, and passes nothing on.
class SkeletonUnitUIObject : public SkeletonDisplay
{
public:
    void SetSpeed(float timescale) override { SetTimeScale(timescale); }
    void OnReset() override { SetSpeed(1); }
    void OnShow(float time) override { Fade(0.1f, 1, time); }
    void OnHide(float time) override { Fade(1, 0, time); }

protected:
    float PlaySpeed() const override { return 1; }
};
