// What is seen of a unit on the field. The unit tells it whatever happens; it faces, moves, animates and shows effects
// accordingly, and never changes the unit. How it draws is up to the displays that derive from it.
//
// A view may carry a second one of the same unit, which does all that the first does.
#pragma once

#include "battle/units/UnitBase.h"
#include "battle/view/SODataEffect.h"
#include "battle/view/UnitMotion.h"
#include "collections/KeyPairOfList.h"
#include "engine/objects/Component.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class HpGage;
class UnitBaseEffect;
struct SortingLayer;

struct BuffEffect // the sign at a unit for as long as a buff lasts
{
    eBuff meBuff = eBuff::None;
    std::shared_ptr<Buff> mBuff; // none for a stun
    Ref<UnitBaseEffect> mUnitBaseEffect;
};

class UnitBaseObject : public Component
{
public:
    static constexpr float TIMESCALE = 0.6f; // seconds in which a unit grows or shrinks

    using Targets = SharedTargets;

    SODataEffect mSODataEffect;

    // ---- life ----

    void Create_Obj(); // sets the view up, unless that has been done
    virtual void Init();
    void SetUnitBase(UnitBase* unitbase);
    void Create() { SetHpGage(); } // the view has got its unit
    UnitBase* UNITBASE() const { return mUnitBase.Get(); }
    UnitBase* UNITBASETARGET() const { return mUnitBaseTarget.Get(); }
    void SetTarget(UnitBase* unitbase);
    void ShareTargets(const Targets& targets) { mLstAttackTarget = mLstSkillTarget = targets; }
    void SetSubUnitBaseObject(UnitBaseObject* unitbaseobject);
    UnitBaseObject* SubUnitBaseObject() const { return mUnitBaseObject.Get(); }
    void SetHpGage();            // takes the unit's bar, if it has one
    void SetSkill(bool isskill); // whether the bar shows how far the next skill is
    void Clear();                // lets go of the unit
    void Remove();               // `Clear`, then destroys the object
    virtual void Pause();        // a big skill holds the field
    virtual void Resume();
    void SetEraseTime(float erasetime);
    bool UpdateErase(float deltatime); // true when the time is up

    // ---- place, facing, size ----

    void SetActive(bool isactive);
    void SetPosition(Vector3 position);
    void SetDirect(eDirect edirect);
    void SetLeft();
    void SetRight();
    bool IsLeft() const { return IsLeft(*Owner()); }
    bool IsRight() const { return IsRight(*Owner()); }
    static void SetLeft(SceneObject& obj); // pictures look to the left: who stands left is mirrored by a negative width
    static void SetRight(SceneObject& obj);
    static bool IsLeft(const SceneObject& obj);
    static bool IsRight(const SceneObject& obj);
    void OnPos(eDirect edirect, Vector3 position);
    virtual Vector3 EffectPos(eEffectPos effectpos); // in the world

    void SetScale(float scale, bool isscale = false);         // `isscale`: little by little
    void ClearScale() { SetScale(mPrevScale, mIsScaleTime); } // back to the size before the last SetScale
    float GetScale() const { return mScale * mPosScale; }
    void SetPosScale(float posscale); // what stands further back is smaller

    // ---- layers: "Layer01" and so on from the back to the front; each has one for its effects ----

    std::string GetSortingLayerID() const { return mLayerName; }
    std::string GetSortingLayerIDPrev() const { return mLayerNamePrev; } // the layer behind its own
    void SetSortingLayerIDOrder(int order);
    void SetSortingLayerID(const std::string& layername);
    void SetSortingLayerID(SortingLayer layerid);
    void SetSortingOrder(int sortorder); // within the layer
    void SetSubSortingLayerID() { SetSortingLayerID(mSubLayer); }
    void SetSubLayer(const std::string& sublayer); // the sorting layer of the second view
    void ClearSubLayer() { SetSubLayer("LayerBGMiddle"); }

    // ---- animations and their effects ----

    virtual void SetSpeed(float timescale);
    virtual void SetSkin(const std::string& skin);
    virtual int FindSkin() const { return 0; } // for effects that have one look for each skin
    virtual float PlayAnimationTime(std::string_view) const { return 0; }
    virtual bool IsAnimation(std::string_view) const { return true; }
    virtual void PlayAnimation(eAniType anitype, eAniType anitype_complete, bool isloop);
    void PlayAnimation(eAniType anitype, bool isloop) { PlayAnimation(anitype, eAniType::idle, isloop); }
    virtual void PlayAnimation(); // plays the motion that the unit's state calls for
    bool IsAniType() const;       // true: the motion that was asked for is playing
    void OnEvent(eEventType eventtype);
    void AddEffect(UnitBaseEffect* unitbaseeffect); // hangs an effect on this view, which ends with it
    void RemoveEffect(UnitBaseEffect* unitbaseeffect);
    void ClearEffect();

    // ---- signs of buffs, in a row over it ----

    void AddBuffEffect(const std::string& sname, eBuff ebuff, std::shared_ptr<Buff> buff);
    void RemoveBuffEffect(eBuff ebuff);
    void RemoveBuffEffect(const std::string& sname);
    void RemoveBuffEffect();

    // ---- what the unit tells ----

    virtual void OnShow(float time);
    virtual void OnHide(float time);
    virtual void OnReset(); // the battle's speed has changed
    void OnResetAni();
    void OnCheckIdleAni();
    void OnSpawn(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnStart(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnStartWait(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnIdle(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnWait(eDirect edirect, Vector3 position, const TimedNames& lstacttype, const TimedNames& lsteffect);
    void OnWalk(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnSlow(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnMove(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnMoveForward(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnMoveEnd(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnMoonWalk(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnSkillMove(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnWaitEffect(eDirect edirect, Vector3 position, const TimedNames& lstacttype, const TimedNames& lsteffect)
    {
        OnWait(edirect, position, lstacttype, lsteffect); // held once more
    }
    void OnSkillStart(eSkillType eskilltype, eDirect edirect, Vector3 position, const Targets& lstunitbasetarget);
    void OnSkillArouse(eDirect edirect, Vector3 position) { OnPos(edirect, position); }
    void OnSkillArouseCancel(eDirect edirect, Vector3 position) { OnPos(edirect, position); }
    void OnSkillEnd(eDirect edirect, Vector3 position) { OnPos(edirect, position); }
    void OnAttack(eDirect edirect, Vector3 position, const Targets& lstunitbasetarget);
    void OnDamage(
        eDirect edirect, Vector3 position, eDamageType edamagetype, float damage, bool iscritical, const UnitBase* attacker);
    void OnDead(eDirect edirect, Vector3 position);
    void OnDeadAlive(eDirect edirect, Vector3 position); // knocked out: it stays to be seen
    void OnEnd(eDirect edirect, Vector3 position) { OnDead(edirect, position); }
    void OnErase(eDirect edirect, Vector3 position) { OnDead(edirect, position); }
    void OnRespawn(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnStop(eDirect edirect, Vector3 position);
    void OnKilled(eDirect edirect, Vector3 position) { OnPos(edirect, position); }
    void OnWin(eDirect edirect, Vector3 position) { Act(edirect, position); }
    void OnBuff(eBuff ebuff, const std::shared_ptr<Buff>& buff);
    void OnBuffClear(eBuff ebuff); // a buff has left the unit
    void OnDebuff(eBuff ebuff, const std::shared_ptr<Buff>& buff) { OnBuff(ebuff, buff); }
    void OnDebuffClear(eBuff ebuff);
    void OnBuffClear() { RemoveBuffEffect(); }

    // Told, but shown by no display so far: the bar reads the unit in every step.
    virtual void OnUIReset() {}
    virtual void OnUISkillPlay() {}
    virtual void OnUISkillCooling() {}
    virtual void OnMana(float) {}
    virtual void OnHealth(float) {}
    virtual void OnHealing(float) {}
    virtual void OnRecovery(float) {}
    virtual void OnLife_Leech(float) {}
    virtual void OnDodge() {}

    void OnCreated() override { Create_Obj(); }
    void OnFixedStep() override;
    FIELDS(mSODataEffect)

protected:
    virtual void Flinch(bool /*iscritical*/) {} // it is hit

    std::string mSkin;
    eAniType mePrevAniType = eAniType::idle, meAniType = eAniType::idle; // asked for, before and now
    eAniType meCurAniType = eAniType::none;                              // the motion that is playing
    eAniType meAniType_Complete = eAniType::none;                        // the motion that follows when this one ends
    bool mIsLoop = false;

private:
    struct Motion
    {
        eAniType animation;
        bool isLoop;
        eAniType complete;
    };
    bool FindMotion(Motion& motion) const; // false: the state changes nothing
    void Choose(const Motion& motion);
    void Act(eDirect edirect, Vector3 position);
    void StepScale();
    float CurrentScale() const;
    void Resize(float scale, bool isRight);
    void ReleaseEffects();
    void FeedGage();
    void HideGage();
    void ResetBuffEffectPos();
    template<class Test> void RemoveSigns(Test isMeant);

    bool isReady_ = false;
    Ref<UnitBase> mUnitBase, mUnitBaseTarget;
    Ref<UnitBaseObject> mUnitBaseObject; // the second view
    eDirect meDirect = eDirect::None;
    float mEraseTime = 0;
    Ref<HpGage> mHpGage;
    std::string mLayerName, mLayerNamePrev, mSubLayer = "LayerBGMiddle";
    int order_ = -1; // from which `mLayerName` was made

    float mScale = 1, mPrevScale = 1, mPosScale = 1;
    float mOwnScale = 1;       // the unit's size without buffs
    bool mIsScaleTime = false; // true: the last change of size was gradual
    float mScaleTime = 0, mUpdateScaleTime = 0;

    std::vector<Ref<UnitBaseEffect>> mLstUnitBaseEffect;
    Targets mLstAttackTarget, mLstSkillTarget;
    TimedNames mLstActType;
    KeyPairOfList<std::string, BuffEffect> mLstBuffEffect;
};

inline UnitBaseObject* ViewOf(const Ref<UnitBase>& unit) { return unit ? unit->mObjectHero.Get() : nullptr; }
