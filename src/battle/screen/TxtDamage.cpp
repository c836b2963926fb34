#include "battle/screen/TxtDamage.h"

#include "battle/view/UnitBaseObject.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Text.h"
#include "presentation/ClipPlayer.h"
#include "state/DataHero.h"

COMPONENTS(TxtDamage)

namespace
{
Color ColorOf(eDamageType damageType, InGameTextIconType type, const UnitBase* attacker)
{
    const auto made = [](int r, int g, int b) { return Color{float(r) / 255, float(g) / 255, float(b) / 255, 1}; };
    const eTribeType tribe =
        type == InGameTextIconType::Normal && attacker && attacker->mDataHero ? attacker->mDataHero->eTribe : eTribeType::none;
    switch (tribe)
    {
    case eTribeType::human: return made(234, 61, 32);
    case eTribeType::fish: return made(36, 184, 233);
    case eTribeType::animal: return made(234, 182, 22);
    case eTribeType::nature: return made(25, 234, 133);
    default: return damageType >= eDamageType::Skill1 ? made(255, 159, 0) : made(255, 178, 100);
    }
}
}

void TxtDamage::SetText(
    const UnitBase& unitbase, std::string_view text, eDamageType damageType, InGameTextIconType type, const UnitBase* attacker)
{
    if (!mTxt_Damage) return;
    mTxt_Damage->SetText(text);
    mTxt_Damage->color = ColorOf(damageType, type, attacker);
    SetWorldPosition(unitbase.mObjectHero ? unitbase.mObjectHero->EffectPos(AttachPosition) : Vector3{});
}

void TxtDamage::StartMove(std::function<void()> ended) { PlayClip(*this, mAnimator, "", std::move(ended)); }

void TxtDamage::SetSpeed(float speed)
{
    if (mAnimator) mAnimator->speed = speed;
}
