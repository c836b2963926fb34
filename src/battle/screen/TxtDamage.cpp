/*
 * Fills a floating text, colours it and sends it on its way. The SetText variants build on each
 * other, from the plain text through the colour of the damage type to the place and tribe of a
 * hit. StartMove then plays the animator's clip or, without an animator, chains three tweens. It
 * asks for the time scale of the unit that the fullest SetText has stored, so that one comes first
 * for a hit.
 */
#include "battle/screen/TxtDamage.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Looks.h"
#include "engine/drawing/Text.h"
#include "presentation/ClipPlayer.h"
#include "state/DataHero.h"

COMPONENTS(TxtDamage)

namespace
{
// Both ends are excluded; for other types the callers leave colour and place as they are.
bool IsHit(eDamageType damageType) { return damageType > eDamageType::none && damageType < eDamageType::Max; }

std::string_view BuffWord(eBuff buff)
{
    switch (buff)
    {
    case eBuff::accuracy: return "ACCURACY ";
    case eBuff::attack:
    case eBuff::attack_per: return "ATTACK ";
    case eBuff::damage_magic: return "MP  ";
    case eBuff::defense: return "DEFENSE ";
    case eBuff::haste: return "HASTE ";
    case eBuff::hp_rate: return "RECOVERY ";
    case eBuff::dodge: return "DODGE ";
    default: return "";
    }
}
}

void TxtDamage::OnFirstUse()
{
    // Components that are already assigned win over those found on the owner.
    if (!mTxt_Damage) mTxt_Damage = Owner()->Get<Text>();
    if (!mAnimator) mAnimator = Owner()->Get<Animator>();
}

// ---- what it says ------------------------------------------------------------------------------------------------------

void TxtDamage::SetText(
    const UnitBase& unitbase, std::string_view text, eDamageType damageType, InGameTextIconType type, const UnitBase* attacker)
{
    mUnitBase = &unitbase;
    SetText(text, damageType);
    if (!IsHit(damageType)) return;
    // A unit without an object puts the number at the world's origin.
    SetWorldPosition(unitbase.mObjectHero ? unitbase.mObjectHero->EffectPos(AttachPosition) : Vector3{});
    // Critical hits and attackers without hero data keep the orange that the call above has set.
    if (type == InGameTextIconType::CriticalDamage || !attacker || !attacker->mDataHero) return;
    switch (attacker->mDataHero->eTribe)
    {
    case eTribeType::human: return SetTextColor(234, 61, 32, 255);
    case eTribeType::fish: return SetTextColor(36, 184, 233, 255);
    case eTribeType::animal: return SetTextColor(234, 182, 22, 255);
    case eTribeType::nature: return SetTextColor(25, 234, 133, 255);
    default: return;
    }
}

void TxtDamage::SetText(std::string_view text)
{
    Create_Obj();
    if (mTxt_Damage) mTxt_Damage->SetText(text);
}

void TxtDamage::SetText(std::string_view text, eDamageType damageType)
{
    SetText(text);
    if (!IsHit(damageType)) return;
    if (damageType >= eDamageType::Skill1) SetTextColor(255, 159, 0, 255);
    else SetTextColor(255, 178, 100, 255);
}

void TxtDamage::SetText(eBuff buff, float value)
{
    std::string label(BuffWord(buff));
    // Kinds without a word stay blank, and a dodge gets no arrow. A value of 0 counts as a rise.
    if (!label.empty() && buff != eBuff::dodge) label += value < 0 ? "<color=#0085FF><</color>" : "<color=red>></color>";
    SetText(label);
}

void TxtDamage::SetTextColor(int r, int g, int b, int a)
{
    if (!mTxt_Damage) return;
    mTxt_Damage->color = {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
    // Green weighs most and blue least. The human red gives 702 + 366 + 32 = 1100 and gets a white
    // outline; the blue of the fish gives 108 + 1104 + 233 = 1445 and keeps the ink.
    const bool isDark = 3 * r + 6 * g + b < 1300; // a dark colour can't be read within a dark outline
    mTxt_Damage->outlineColor = isDark ? Color{1, 1, 1, 1} : Looks::Ink();
}

// ---- how it moves ------------------------------------------------------------------------------------------------------

void TxtDamage::StartMove(std::function<void()> actioncomplete)
{
    // The callback is passed as a copy, because the tweens below still need it if there is no
    // animator.
    if (PlayClip(*this, mAnimator, "", actioncomplete) != Played::NoAnimator) return;
    // A number that is used again still has the scale at which its last run ended.
    Owner()->SetScale({1, 1, 1});
    if (mTxt_Damage) mTxt_Damage->color.a = 1;
    if (mImgBG) mImgBG->color.a = 1;
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    // While the unit's time stands still no tween starts, and actioncomplete isn't called from
    // here.
    if (lanes.TimeScales(mUnitBase.Get()) == 0) return;

    const float speed = lanes.DivideTimeScales(mUnitBase.Get());
    const Vector3 whole{1, 1, 1}, top = Owner()->Position() + Vector3(0, MoveDistance);
    // Dividing by the speed shortens every part alike: the default settings take 0.13 + 0.2 + 0.4
    // seconds at speed 1 and half of that at speed 2.
    const Tween swell = Tween::Scale(Owner(), whole * PunchScaleStart).Lasting(PunchScaleTime * 2 / 3 / speed);
    const Tween settle = Tween::Scale(Owner(), whole * PunchScaleEnd).Lasting(PunchScaleTime / speed).Following(swell);
    Tween rise = Tween::Move(Owner(), top).Lasting(LifeTime / speed).Eased(EaseMethods::CurveOf(MoveTweenType));
    rise.Following(settle).Then(std::move(actioncomplete));
}

void TxtDamage::SetSpeed(float speed)
{
    if (mAnimator) mAnimator->speed = speed;
}

void TxtDamage::Pause()
{
    // With an animator this does nothing; SetSpeed is what reaches that one.
    if (!mAnimator) Tween::Pause(Owner(), true);
}

void TxtDamage::Resume()
{
    if (!mAnimator) Tween::Pause(Owner(), false);
}

// Back in the pool, its old movement must not end the next number early.
void TxtDamage::OnDisabled()
{
    if (!mAnimator) Tween::StopAll(Owner());
}

void TxtDamage::CompleteMoveDamageText()
{
    CallLater("destroy", 0.5f, [this] { Owner()->Destroy(); });
}
