// One visual effect in battle: a burst on the caster, a hit on a target, a bullet on its way, the sign of a buff. It plays at
// the speed of its caster's lane, counts down its life or flies to its target, leaves follow-ups there, and goes back to the
// effect manager, which lends it out again.
#pragma once

#include "battle/units/UnitBase.h"
#include "battle/view/SODataEffect.h"
#include "engine/objects/Component.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

class UnitBaseEffect : public Component
{
public:
    static constexpr float DESTROYTIME = 2;

    using Targets = std::shared_ptr<UnitBase::Targets>;

    void Create_Obj(); // sets it up when that has not been done
    virtual void Init();

    // ---- what it shows; each of these starts it ----

    void SetEffect(bool isscale, UnitBase* caster, UnitBase* target, const SODataEffect::Effect& effect, int findskin);
    void SetEffect(bool isscale, UnitBase* caster, const Targets& targets, const SODataEffect::Effect& effect, int findskin);
    void SetEffect(bool isscale, UnitBase* caster, UnitBase* target, const SODataEffect::Target& effect, int findskin);
    void DestoryTimer(Vector3 position, float destroytime, std::function<void()> released);
    void DestoryTimer(Vector3 position, std::function<void()> released)
    {
        DestoryTimer(position, mDestroyTime, std::move(released));
    }

    virtual void PlayBase();
    virtual void ClearBase();
    void SetDestroyTime(float destroytime); // seconds at normal speed; 0: until somebody ends it
    void CallBackClear() { mReleaseCallback = nullptr; }
    void Release();

    // ---- how ----

    void SetParent(SceneObject* parent); // none: the effect manager
    void SetCaster(UnitBase* unitbase) { mCaster = unitbase; }
    void SetTarget(UnitBase* unitbase) { mTarget = unitbase; }
    void SetPosition(Vector3 position);
    void SetScale(float scale);
    Vector3 Size() const; // of its figure; without one, its scale
    void SetDirect(eDirect direct);
    void SetLeft() { SetDirect(eDirect::Left); }
    void SetRight() { SetDirect(eDirect::Right); }
    bool IsLeft() const;
    bool IsRight() const;
    void SetSortingLayerID(const std::string& layername);
    void SetUseUnscaledTime(bool value); // goes on while the game stands still
    virtual void SetSpeed(float value);
    virtual float LifeTime() const; // of its particles

    void OnCreated() override { Create_Obj(); }
    void OnFrame() override;
    FIELDS(mDestroyTime)

protected:
    float mDestroyTime = DESTROYTIME;
    float mSpeed = 1; // 0: it neither moves nor ages
    bool mIsPlay = false;
    Ref<UnitBase> mCaster, mTarget;
    std::optional<SODataEffect::Effect> mEffect; // a copy: it outlives the unit that it came from

private:
    void Bind(bool isscale, UnitBase* caster, UnitBase* target, int findskin);
    void Play();
    void PlayEffectTimer();
    void Aim();
    void TakeCasterScale();
    void TurnByChance(const SODataEffect::Shown& effect);
    void Age();
    void Fly();
    template<class IsForEach> void LeaveFollowUps(int findskin, IsForEach isForEach);

    bool isReady_ = false;
    Vector3 mTargetPos;       // where a bullet last saw its aim
    float mAttackPerTime = 1; // its speed, which it keeps when the caster is gone
    float mScale = 1;
    float mUpdateDestroyTime = 0, mDestroyTimeWithScale = 0;
    int mFindSkin = 0;
    bool mIsScale = false; // as large as the caster's skills
    Targets mLstUnitBaseTarget;
    std::function<void()> mReleaseCallback;
};
