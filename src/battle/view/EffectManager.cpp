/*
 * Puts effects of attacks and skills on the field, plays their sounds, and keeps ended ones for
 * the next use. MakeEffect and MakeEffectTarget choose a place and a parent from the entry, get a
 * copy through createEffect and bind it to its units with SetEffect. These copies are pooled in
 * mOPMObjectSkill by the name of their template, and are listed in mLstEffect while they play.
 * Named effects and signs of buffs have their own pools in mDicOP_Effect and mDicOP_Buff.
 * RemoveSkillEffect takes an ended effect back, trying the named pools first and the pool of
 * skills after them.
 */
#include "battle/view/EffectManager.h"

#include "battle/view/UnitBaseObject.h"
#include "presentation/AudioManager.h"
#include "state/UnitBaseData.h"

namespace
{
constexpr int InAdvance = 5;
constexpr double LongestIdle = 120; // seconds

UnitBaseEffect* PutInto(UnitBaseEffect* effect, SceneObject* parent, const std::string& layername)
{
    if (!effect) return nullptr;
    effect->SetParent(parent);
    effect->SetSortingLayerID(layername);
    return effect;
}

void PlaySound(const std::string& name)
{
    if (!name.empty()) AudioManager::Instance().PlayEffect(name);
}
}

void EffectManager::AwakeSelf()
{
    // A pool that is already there is kept, so a second call makes no further copies.
    if (!mDicOP_Effect.contains("appear")) MakePool(mDicOP_Effect, "Prefabs/3_FX/{0}", "appear", InAdvance);
}

// ---- of attacks and skills ---------------------------------------------------------------------------------------------

void EffectManager::MakeEffect(
    bool isscale, UnitBase* caster, const Targets& targets, const SODataEffect::Effect& effect, int findskin)
{
    // Nothing happens, not even a sound, when the caster has no view or there are no targets.
    UnitBaseObject* from = ViewOf(caster);
    if (!from || !targets || targets->empty()) return;

    // At one unit; with a parent it moves with that unit.
    const auto show = [&](UnitBase* target, UnitBaseObject& at, SceneObject* parent) {
        UnitBaseEffect* made = createEffect(effect.GoEffect(findskin), at.EffectPos(effect.effectpos), parent);
        if (made) made->SetEffect(isscale, caster, target, effect, findskin);
        // The view keeps account of what is parented to it. An effect without a parent goes under
        // the manager and isn't reported to any view.
        if (made && parent) at.AddEffect(made);
        PlaySound(effect.audioclip);
    };

    // Hits, bullets and arousals sound inside `show` and return, so a hit on three visible targets
    // asks for its sound three times. The types wide and none leave the switch and reach the
    // single sound at the end.
    switch (effect.effecttype)
    {
    case eEffectType::hit:
    case eEffectType::bullet:
        for (size_t i = 0; i < targets->size(); i++)
        {
            UnitBase* target = (*targets)[i].key3.Get();
            UnitBaseObject* to = ViewOf(target);
            if (!to) continue;
            // A bullet starts at the caster but is not its child, so it doesn't move along when
            // the caster does. A hit becomes a child of its target unless it is placed at entire
            // or bottom.
            if (effect.effecttype == eEffectType::bullet) show(target, *from, nullptr);
            else show(target, *to, SODataEffect::IsTargetParent(effect.effectpos) ? to->Owner() : nullptr);
        }
        return;
    case eEffectType::arouse: return show(caster, *from, from->Owner());
    case eEffectType::wide:
        // One effect stands at the first target and is given the whole list. If that target has no
        // view no effect is made, but the sound still plays.
        if (UnitBaseObject* to = ViewOf(targets->front().key3.Get()))
            if (UnitBaseEffect* made = createEffect(effect.GoEffect(findskin), to->EffectPos(effect.effectpos), nullptr))
                made->SetEffect(isscale, caster, targets, effect, findskin);
        break;
    case eEffectType::none: break;
    }
    PlaySound(effect.audioclip);
}

UnitBaseEffect* EffectManager::MakeEffectTarget(
    bool isscale, UnitBase* caster, UnitBase* target, const SODataEffect::Target& effect, int findskin)
{
    UnitBaseObject* to = ViewOf(target);
    // Both units need a view, although the effect is placed by the target's alone. Past this point
    // the sound plays even if the template is missing and null is returned.
    if (!to || !ViewOf(caster)) return nullptr;
    SceneObject* parent = SODataEffect::IsTargetParent(effect.effectpos) ? to->Owner() : nullptr;
    UnitBaseEffect* made = createEffect(effect.GoEffect(findskin), to->EffectPos(effect.effectpos), parent);
    if (made) made->SetEffect(isscale, caster, target, effect, findskin);
    if (made && parent) to->AddEffect(made);
    PlaySound(effect.audioclip);
    return made;
}

void EffectManager::MakeEffectTarget(
    bool isscale, UnitBase* caster, const Targets& targets, const SODataEffect::Target& effect, int findskin)
{
    if (!targets) return;
    for (size_t i = 0; i < targets->size(); i++) MakeEffectTarget(isscale, caster, (*targets)[i].key3.Get(), effect, findskin);
}

UnitBaseEffect* EffectManager::createEffect(SceneObject* original, Vector3 position, SceneObject* parent)
{
    if (!original) return nullptr;
    if (!parent) parent = Owner();
    Ref<UnitBaseEffect> effect;
    // Templates are told apart by name alone, so two that share a name also share their copies. A
    // copy is made when the pool has none to give, and is added to the pool at once so that
    // RemoveSkillEffect can return it there later.
    if (mOPMObjectSkill.PopPool(original->Name(), effect)) effect->SetParent(parent);
    else
    {
        effect = GUtil::AddChildTemplate<UnitBaseEffect>(parent, original, original->Name(), false);
        if (!effect) return nullptr;
        mOPMObjectSkill.Add(original->Name(), effect);
    }
    // A copy from the pool may still carry the turn, size and place of its last use, so all are
    // set anew. The place is in world units and is set after the parent.
    effect->Init();
    SceneObject* object = effect->Owner();
    object->SetLastSibling();
    object->SetRotation(0);
    object->SetScale({1, 1, 1});
    object->SetWorldPosition(position);
    AddSkillEffect(effect.Get());
    return effect.Get();
}

UnitBaseEffect* EffectManager::CreateEffect(SceneObject* origin, Vector3 position, SceneObject* parent)
{
    UnitBaseEffect* effect = createEffect(origin, position, parent);
    GUtil::SetActive(effect, true); // what it was copied from may be hidden
    return effect;
}

UnitBaseEffect* EffectManager::CreateEffect(
    std::string_view path, std::string_view effectName, Vector3 position, SceneObject* parent)
{
    // Adds a slash only where one is needed: "a" and "b" give "a/b", "a/" and "b" give the same,
    // and an empty path leaves just "b".
    const char* slash = path.empty() || path.ends_with('/') ? "" : "/";
    return createEffect(GUtil::NewResourcesLoad(Format("{0}{1}{2}", path, slash, effectName)), position, parent);
}

UnitBaseEffect* EffectManager::CreateEffect(
    std::string_view path, std::string_view effectName, const SceneObject& at, SceneObject* parent)
{
    return CreateEffect(path, effectName, at.WorldPosition(), parent);
}

// ---- by name, and signs of buffs ---------------------------------------------------------------------------------------

ObjectPool<UnitBaseEffect>* EffectManager::MakePool(Pools& pools, std::string_view path, const std::string& sname, int size)
{
    // The entry is made even if its template can't be loaded, so the result is never null. It
    // points into a std::map and stays valid while other names are added, until this name is
    // erased.
    ObjectPool<UnitBaseEffect>& pool = pools[sname];
    if (pool.MakeTemplate(Format(path, sname))) pool.MakePool(size, Owner(), "", false);
    return &pool;
}

bool EffectManager::MakeEffectCache(std::string_view path, const std::string& sname, int size)
{
    // A name that already has a pool is refused, whatever path and size are asked for;
    // RemoveEffectCache has to come first.
    if (path.empty() || sname.empty() || size <= 0 || mDicOP_Effect.contains(sname)) return false;
    return MakePool(mDicOP_Effect, path, sname, size);
}

void EffectManager::RemoveEffectCache(const std::string& sname)
{
    const auto found = mDicOP_Effect.find(sname);
    if (found == mDicOP_Effect.end()) return;
    found->second.RemovePool();
    mDicOP_Effect.erase(found);
}

UnitBaseEffect* EffectManager::GetEffectHit(const std::string& sname)
{
    const auto found = mDicOP_Effect.find(sname);
    return found != mDicOP_Effect.end() ? found->second.PopPool() : nullptr;
}

UnitBaseEffect* EffectManager::MakeEffectPool(
    const std::string& sname, Vector3 position, SceneObject* parent, const std::string& layername, std::function<void()> ended)
{
    UnitBaseEffect* effect = PutInto(GetEffectHit(sname), parent, layername);
    // Without a pool for the name, or with nothing to take from it, `ended` is dropped and never
    // called. A caller that waits for it must check for null. The same holds for MakeBuffPool.
    if (effect) effect->DestoryTimer(position, std::move(ended));
    return effect;
}

UnitBaseEffect* EffectManager::MakeBuffPool(
    const std::string& sname, Vector3 position, SceneObject* parent, const std::string& layername, std::function<void()> ended)
{
    UnitBaseEffect* effect = PutInto(PopEffectBuff(sname), parent, layername);
    if (effect) effect->DestoryTimer(position, 0, std::move(ended));
    return effect;
}

UnitBaseEffect* EffectManager::PopEffectBuff(const std::string& sname)
{
    if (sname.empty() || sname == "none") return nullptr;
    const auto found = mDicOP_Buff.find(sname);
    if (found != mDicOP_Buff.end()) return found->second.PopPool();
    // The first request for a sign builds its pool, five in advance; later ones find it above.
    return MakePool(mDicOP_Buff, "Prefabs/3_FX/Buff/{0}", sname, InAdvance)->PopPool();
}

void EffectManager::PushEffectBuff(const std::string& sname, const Ref<UnitBaseEffect>& effect)
{
    const auto found = mDicOP_Buff.find(sname);
    // A name that PopEffectBuff has never been asked for has no pool here, and the effect is then
    // left as it is, still on its parent.
    if (found == mDicOP_Buff.end() || !effect) return;
    effect->SetParent(nullptr);
    found->second.PushPool(effect);
}

void EffectManager::PushEffectBuff()
{
    for (const auto& [name, pool] : mDicOP_Buff)
        for (const Ref<UnitBaseEffect>& effect : pool) PushEffectBuff(name, effect);
}

// ---- all ---------------------------------------------------------------------------------------------------------------

bool EffectManager::RemoveSkillEffect(UnitBaseEffect* effect)
{
    if (!effect) return false;
    // Ties to the last unit are cut before the effect goes into any pool, and its speed is set to
    // the battle's, so that the next user doesn't inherit them.
    effect->SetParent(nullptr);
    effect->SetPosition({});
    effect->SetTarget(nullptr);
    const UnitBaseData& battle = UnitBaseData::Instance();
    if (battle.TIMESCALEPAUSE()) effect->SetUseUnscaledTime(false);
    effect->SetSpeed(battle.TIMESCALE());

    for (auto& [name, pool] : mDicOP_Effect)
        if (pool.PushPool(effect)) return false;
    // Removing it from the list comes before pooling, and also tells whether it was in play here.
    const bool wasPlaying = std::erase(mLstEffect, Ref(effect)) > 0;
    if (mOPMObjectSkill.PushPool(effect))
    {
        // Each return to this pool is also the time to destroy copies that have lain idle for too
        // long.
        for (const Ref<UnitBaseEffect>& old : mOPMObjectSkill.RemoveTime(LongestIdle)) GUtil::SafeDestroy(old);
        return false;
    }
    // No pool knows this one. If it was handed in through AddSkillEffect it is destroyed here,
    // otherwise it is left to the caller; both cases give true.
    if (wasPlaying) effect->Owner()->Destroy();
    return true;
}

// Each is released, or the view that it stood on would later end it in the midst of its next use.
void EffectManager::DestroyAllSkillEffects()
{
    // The loop runs over a copy of the list, because RemoveSkillEffect erases from mLstEffect and
    // would upset a loop over the list itself.
    for (const Ref<UnitBaseEffect>& effect : std::vector(mLstEffect))
    {
        if (!effect) continue;
        effect->CallBackClear();
        effect->Release();
    }
    mLstEffect.clear();
}

void EffectManager::ClearSkillEffect()
{
    DestroyAllSkillEffects();
    for (auto& [name, pool] : mDicOP_Effect) pool.PushPool();
    PushEffectBuff();
}

void EffectManager::SetActiveHide()
{
    for (size_t i = 0; SceneObject* child = Owner()->Child(i); i++) child->SetActive(false);
}

void EffectManager::SetParent(SceneObject* obj)
{
    if (obj) obj->SetParent(Owner(), true);
}

void EffectManager::SetSkillEffectSpeed(float speed)
{
    for (const Ref<UnitBaseEffect>& effect : mLstEffect)
        if (effect) effect->SetSpeed(speed);
    // Pools also hold idle effects, so only the active ones are set; mLstEffect needs no such
    // test.
    for (const auto& [name, pool] : mDicOP_Effect)
        for (const Ref<UnitBaseEffect>& effect : pool)
            if (GUtil::IsActive(effect)) effect->SetSpeed(speed);
}

void EffectManager::SetSkillEffectSpeed() { SetSkillEffectSpeed(UnitBaseData::Instance().TIMESCALE()); }
// Resuming takes the battle's present TIMESCALE, not the speed from before the pause: if that has
// become 2 meanwhile, effects go on at 2.
void EffectManager::SetSkillEffectPause(bool ispause) { ispause ? SetSkillEffectSpeed(0) : SetSkillEffectSpeed(); }
