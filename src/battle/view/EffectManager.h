// The effects of the battle. It makes them when animations ask for them, keeps those that have ended for the next time, and
// stops or clears all at once.
#pragma once

#include "battle/view/UnitBaseEffect.h"
#include "scene/Instance.h"
#include "scene/ObjectPool.h"
#include "scene/ObjectPoolManager.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class EffectManager : public GInstance<EffectManager>
{
public:
    using Targets = UnitBaseEffect::Targets;

    // ---- of attacks and skills ----

    void MakeEffect(bool isscale, UnitBase* caster, const Targets& targets, const SODataEffect::Effect& effect, int findskin);
    UnitBaseEffect* MakeEffectTarget(
        bool isscale, UnitBase* caster, UnitBase* target, const SODataEffect::Target& effect, int findskin);
    void MakeEffectTarget(
        bool isscale, UnitBase* caster, const Targets& targets, const SODataEffect::Target& effect, int findskin);

    // A pooled copy of a template that is not bound to anybody yet; null without a template. No parent: the manager.
    UnitBaseEffect* createEffect(SceneObject* original, Vector3 position, SceneObject* parent);
    UnitBaseEffect* CreateEffect(SceneObject* origin, Vector3 position, SceneObject* parent); // of any object, as it is now
    UnitBaseEffect* CreateEffect(std::string_view path, std::string_view effectName, Vector3 position, SceneObject* parent);
    UnitBaseEffect* CreateEffect(std::string_view path, std::string_view effectName, const SceneObject& at, SceneObject* parent);

    // Effects that were made elsewhere, and are to follow the battle's speed and be cleared with it.
    void AddSkillEffect(UnitBaseEffect* effect) { mLstEffect.emplace_back(effect); }
    template<class T> void AddSkillEffect(SceneObject* obj)
    {
        if (T* effect = obj ? obj->Get<T>() : nullptr) AddSkillEffect(effect);
    }
    template<class T> void RemoveSkillEffect(SceneObject* obj) // destroys it
    {
        if (obj && std::erase(mLstEffect, Ref<UnitBaseEffect>(obj->Get<T>())) > 0) obj->Destroy();
    }

    // ---- by name: "appear", when a hero enters the lane, and whatever has been given a pool ----

    bool MakeEffectCache(std::string_view path, const std::string& sname, int size); // "{0}" in the path is the name
    void RemoveEffectCache(const std::string& sname);
    UnitBaseEffect* GetEffectHit(const std::string& sname); // null when there is no such pool
    UnitBaseEffect* MakeEffectPool(const std::string& sname, Vector3 position, SceneObject* parent, const std::string& layername,
        std::function<void()> ended);

    // ---- signs of buffs; whoever takes one gives it back ----

    UnitBaseEffect* PopEffectBuff(const std::string& sname); // none for an empty name and "none"
    void PushEffectBuff(const std::string& sname, const Ref<UnitBaseEffect>& effect);
    void PushEffectBuff(); // all
    UnitBaseEffect* MakeBuffPool(const std::string& sname, Vector3 position, SceneObject* parent, const std::string& layername,
        std::function<void()> ended);

    // ---- all ----

    bool RemoveSkillEffect(UnitBaseEffect* effect); // takes back one that has ended; true when it was of no pool
    void DestroyAllSkillEffects();                  // those of attacks and skills
    void ClearSkillEffect();
    void SetActiveHide();
    void SetParent(SceneObject* obj); // takes it in; it stays where it is
    void SetSkillEffectSpeed(float speed);
    void SetSkillEffectSpeed(); // that of the battle
    void SetSkillEffectPause(bool ispause);

    void AwakeSelf() override;

private:
    using Pools = std::map<std::string, ObjectPool<UnitBaseEffect>>;

    ObjectPool<UnitBaseEffect>* MakePool(Pools& pools, std::string_view path, const std::string& sname, int size);

    std::vector<Ref<UnitBaseEffect>> mLstEffect;                    // of attacks and skills, that play
    ObjectPoolManager<std::string, UnitBaseEffect> mOPMObjectSkill; // and all of them, by template
    Pools mDicOP_Effect, mDicOP_Buff;
};
