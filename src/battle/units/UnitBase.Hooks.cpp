// What skills, buffs and hits tell a unit, and what it passes on to its view if it has one.
#include "battle/units/UnitBase.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/view/UnitBaseObject.h"
#include "state/UnitBaseData.h"

namespace
{
// True only if none of the four holds: a time scale pause, an idle battle, a ZOrnas battle or an
// attack battle.
bool DoBigSkillsHoldTheField()
{
    const UnitBaseData& battle = UnitBaseData::Instance();
    return !battle.TIMESCALEPAUSE() && !battle.IsIdles() && !battle.IsZOrnas() && !battle.IsAttack();
}
}

// ---- skills ------------------------------------------------------------------------------------------------------------

void UnitBase::OnSkillArouse(eSkillType, eSkillSubType)
{
    // A unit can do without a view. The hooks ask for it on each call and leave the showing out
    // when there is none.
    if (UnitBaseObject* view = View()) view->OnSkillArouse(meDirect, mPosition);
}

void UnitBase::OnSkillArouseCancel(eSkillType, eSkillSubType)
{
    if (UnitBaseObject* view = View()) view->OnSkillArouseCancel(meDirect, mPosition);
}

void UnitBase::OnSkillStart(eSkillType eskilltype, eSkillSubType eskillsubtype, float skilltime)
{
    // The short form casts at the unit's current targets and counts as a new skill, not a change
    // of one, so it may pause the game.
    OnSkillStart(eskilltype, eskillsubtype, skilltime, mLstUnitBaseTarget, false);
}

void UnitBase::OnSkillStart(
    eSkillType eskilltype, eSkillSubType, float skilltime, const SharedTargets& targets, bool isskillchange)
{
    // The state changes before the view is looked up, so a unit without one still enters
    // SkillAttack. ShowState has no case for that state, so the view learns of the cast from the
    // call below.
    ChangeState(eState::SkillAttack);
    UnitBaseObject* view = View();
    if (!view) return;
    view->OnSkillStart(eskilltype, meDirect, mPosition, targets);
    if (!IsOwn()) return;
    // Only a fresh Skill1 of the own side holds the field, and for skilltime. A skill that
    // replaces a running one must not pause the game a second time.
    if (eskilltype == eSkillType::Skill1 && !isskillchange && DoBigSkillsHoldTheField())
        UnitBaseManager::Instance().SetGamePauses(this, skilltime);
    // The battle screen may not exist yet, so it is asked for only once created.
    if (BattleUIManager::_isCreated()) BattleUIManager::Instance().OnSkillStart(mPos);
}

void UnitBase::OnSkillPlay(eSkillType eskilltype, eSkillSubType)
{
    // The skill play display is for Skill1 of the own side only.
    if (UnitBaseObject* view = View(); view && IsOwn() && eskilltype == eSkillType::Skill1) view->OnUISkillPlay();
}

void UnitBase::OnSkillCooling()
{
    if (UnitBaseObject* view = View()) view->OnUISkillCooling();
}

void UnitBase::OnSkillEnd(eSkillType, eSkillSubType)
{
    // The unit's own ending runs first and does not depend on a view; the view is told afterwards.
    OnSkillEnd();
    if (UnitBaseObject* view = View()) view->OnSkillEnd(meDirect, mPosition);
}

// ---- buffs -------------------------------------------------------------------------------------------------------------

void UnitBase::OnBuff(eBuff ebuff, const BuffManager::Entry& buff)
{
    // The effect on the unit starts with or without a view, and before the view shows the buff.
    // OnDebuff keeps the same order.
    StartBuffEffect(ebuff);
    if (UnitBaseObject* view = View()) view->OnBuff(ebuff, buff);
}

void UnitBase::OnDebuff(eBuff ebuff, const BuffManager::Entry& buff)
{
    StartBuffEffect(ebuff);
    if (UnitBaseObject* view = View()) view->OnDebuff(ebuff, buff);
}

void UnitBase::OnBuffClear(eBuff ebuff)
{
    // Clearing only tells the view here; nothing in this hook takes the buff off the unit.
    if (UnitBaseObject* view = View()) view->OnBuffClear(ebuff);
}

void UnitBase::OnDebuffClear(eBuff ebuff)
{
    if (UnitBaseObject* view = View()) view->OnDebuffClear(ebuff);
}

void UnitBase::OnBuffClear()
{
    if (UnitBaseObject* view = View()) view->OnBuffClear();
}

// ---- hits, health and mana ---------------------------------------------------------------------------------------------

void UnitBase::OnAttack(eDamageType, const SharedTargets& targets)
{
    // A unit that died before its blow fell shows no attack.
    if (UnitBaseObject* view = View(); view && IsAlive()) view->OnAttack(meDirect, mPosition, targets);
}

void UnitBase::OnDamage(eDamageType edamagetype, float damage, bool iscritical, const UnitBase* attacker)
{
    // TakeHit calls this before health is lowered, so even a deadly hit is shown on a unit that
    // has not fallen yet.
    if (UnitBaseObject* view = View()) view->OnDamage(meDirect, mPosition, edamagetype, damage, iscritical, attacker);
}

void UnitBase::OnDodge()
{
    // Called on the unit that was aimed at, when IsDodge returns false.
    if (UnitBaseObject* view = View()) view->OnDodge();
}

// Runs on the unit credited with the kill, not on the one that died, so the direction and place
// are the killer's.
void UnitBase::OnKilled()
{
    if (UnitBaseObject* view = View()) view->OnKilled(meDirect, mPosition);
}

// The sign carries the meaning: DecHealth passes a negative amount and IncHealth a positive one.
void UnitBase::OnHealth(float health)
{
    if (UnitBaseObject* view = View()) view->OnHealth(health);
}

void UnitBase::OnHealing(float health)
{
    if (UnitBaseObject* view = View()) view->OnHealing(health);
}

void UnitBase::OnRecovery(float recovery)
{
    if (UnitBaseObject* view = View()) view->OnRecovery(recovery);
}

void UnitBase::OnLife_Leech(float life_leech)
{
    if (UnitBaseObject* view = View()) view->OnLife_Leech(life_leech);
}

void UnitBase::OnMana(float mana)
{
    // Gets the amount asked for, negative when mana is spent, even if the clamp in SetMana let
    // less of it through.
    if (UnitBaseObject* view = View()) view->OnMana(mana);
}

void UnitBase::OnUIReset()
{
    // No values are handed over, so callers change health, mana or state first and call this
    // afterwards.
    if (UnitBaseObject* view = View()) view->OnUIReset();
}

// ---- place and animation -----------------------------------------------------------------------------------------------

void UnitBase::OnPos()
{
    // Whoever changes mPosition or meDirect must call this afterwards, or the view stays at the
    // old place.
    if (UnitBaseObject* view = View()) view->OnPos(meDirect, mPosition);
}

void UnitBase::OnReset()
{
    // The unit is reset before its view. LeaveStateFor comes through here when a unit leaves its
    // respawn.
    Reset();
    if (UnitBaseObject* view = View()) view->OnReset();
}

void UnitBase::OnResetAni()
{
    if (UnitBaseObject* view = View()) view->OnResetAni();
}

void UnitBase::OnCheckIdleAni()
{
    if (UnitBaseObject* view = View()) view->OnCheckIdleAni();
}
