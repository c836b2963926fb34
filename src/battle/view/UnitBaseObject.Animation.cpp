// Which animation a unit's view plays, and which effects come with it.
#include "battle/view/UnitBaseObject.h"

#include "battle/view/EffectManager.h"
#include "foundation/ConstUtil.h"

// Gives the animation for the unit's state, whether it repeats and what follows it. False, without
// a unit or for a state not listed, leaves the motion unwritten, so callers must not read it then.
bool UnitBaseObject::FindMotion(Motion& motion) const
{
    switch (mUnitBase ? mUnitBase->meState : eState::None)
    {
    case eState::Spawn: motion = {eAniType::spawn, false, eAniType::idle}; return true;
    case eState::Start: motion = {eAniType::walk, true, eAniType::idle}; return true;
    case eState::StartWait:
    case eState::Idle:
    case eState::Respawn:
    case eState::Stop: motion = {eAniType::idle, true, eAniType::none}; return true;
    case eState::Wait:
    {
        // OnWait fills the list before it plays, and the first name picks the animation; an empty
        // list means stun.
        const eAniType held = mLstActType.empty() ? eAniType::stun : ConstUtil::ToEnum(mLstActType[0].key, eAniType::stun);
        motion = {held, true, eAniType::none};
        return true;
    }
    case eState::Slow:
    case eState::Walk:
    case eState::Move:
    case eState::MoveForward:
    case eState::MoveEnd:
    case eState::MoonWalk:
    case eState::SkillMove: motion = {eAniType::walk, true, eAniType::none}; return true;
    case eState::Attack: motion = {eAniType::attack_1, false, eAniType::idle}; return true;
    case eState::SkillAttack: motion = {eAniType::skill_1, false, eAniType::idle}; return true;
    case eState::Dead:
    case eState::DeadAlive:
    case eState::End: motion = {eAniType::die, false, eAniType::none}; return true;
    case eState::Win: motion = {eAniType::die, true, eAniType::none}; return true; // skeletons have no other for it
    default: return false;
    }
}

bool UnitBaseObject::IsAniType() const
{
    Motion motion;
    // A state without a motion counts as already shown, so OnResetAni leaves it alone.
    return !FindMotion(motion) || motion.animation == meAniType;
}

void UnitBaseObject::Choose(const Motion& motion)
{
    mePrevAniType = std::exchange(meAniType, motion.animation);
    mIsLoop = motion.isLoop;
    // A following animation that this view lacks becomes none.
    meAniType_Complete = IsAnimation(NameOf(motion.complete)) ? motion.complete : eAniType::none;
}

void UnitBaseObject::PlayAnimation()
{
    if (!mUnitBase) return;
    Motion motion;
    if (FindMotion(motion)) Choose(motion);
    // The sign of a stun lasts as long as the Wait state, not as long as a buff.
    if (mUnitBase->meState != eState::Wait) RemoveBuffEffect(eBuff::wait);
    // Comes after Choose, since OnEvent picks the effects by meAniType.
    OnEvent(eEventType::none);
    meCurAniType = meAniType;
    if (mUnitBaseObject) mUnitBaseObject->PlayAnimation();
}

void UnitBaseObject::PlayAnimation(eAniType anitype, eAniType anitype_complete, bool isloop)
{
    Choose({anitype, isloop, anitype_complete});
    OnEvent(eEventType::none);
    // The attached view checks the following animation again for itself.
    if (mUnitBaseObject) mUnitBaseObject->PlayAnimation(anitype, meAniType_Complete, isloop);
}

void UnitBaseObject::OnEvent(eEventType eventtype)
{
    if (!mUnitBase || !IsActiveAndEnabled()) return;
    // The test needs skill_1 to skill_3 to stand together in the enum. A skill's effects go to the
    // targets kept by OnSkillStart, those of other animations to the targets of the attack.
    const bool isSkill = meAniType >= eAniType::skill_1 && meAniType <= eAniType::skill_3;
    for (const SODataEffect::Effect& effect : mSODataEffect.lstEffect)
        if (effect.anitype == meAniType && effect.eventtype == eventtype)
            EffectManager::Instance().MakeEffect(
                isSkill, UNITBASE(), isSkill ? mLstSkillTarget : mLstAttackTarget, effect, FindSkin());
}
