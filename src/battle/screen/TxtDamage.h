// A number that jumps out of a unit when it is hit, in the colour of who hit it.
#pragma once

#include "battle/units/UnitBase.h"
#include "battle/view/UnitMotion.h"
#include "ui/RectTransformBehaviour.h"

#include <functional>
#include <string_view>

class Animator;
class Text;

enum class InGameTextIconType
{
    Normal,
    CriticalDamage
};

class TxtDamage : public RectTransformBehaviour
{
public:
    Ref<Text> mTxt_Damage;
    Ref<Animator> mAnimator;
    eEffectPos AttachPosition = eEffectPos::damage;

    void SetText(const UnitBase& unitbase, std::string_view text, eDamageType damageType, InGameTextIconType type,
        const UnitBase* attacker);
    void StartMove(std::function<void()> ended);
    void SetSpeed(float speed);

    FIELDS_OF(RectTransformBehaviour, mTxt_Damage, mAnimator, AttachPosition)
};
