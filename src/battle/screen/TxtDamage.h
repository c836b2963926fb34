// The number that rises from a unit when it is hit, in the colour of the attacker's tribe. Its animator moves it; without one it
// swells, settles and rises by the settings below.
#pragma once

#include "battle/view/UnitMotion.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "presentation/EaseMethods.h"
#include "ui/RectTransformBehaviour.h"

#include <functional>
#include <string_view>

class UnitBase;
enum class eBuff;
enum class eDamageType;
enum class eSkillActType;

enum class InGameTextIconType // only the first two are ever shown
{
    Normal,
    CriticalDamage,
    IncHP,
    IncMP,
    Message,
    StateIcon
};

class TxtDamage : public RectTransformBehaviour
{
public:
    Ref<Text> mTxt_Damage;
    Ref<Image> mImgBG;
    Ref<Animator> mAnimator;
    eEffectPos AttachPosition = eEffectPos::damage;
    float PunchScaleStart = 1, PunchScaleEnd = 1, PunchScaleTime = 0.2f;
    float MoveDistance = 1, LifeTime = 0.4f;
    EaseStyle MoveTweenType = EaseStyle::Linear;

    void SetText(const UnitBase& unitbase, std::string_view text, eDamageType damageType, InGameTextIconType type,
        const UnitBase* attacker);
    void StartMove(std::function<void()> actioncomplete);
    void SetSpeed(float speed); // of the animator
    void Pause();               // the movement without an animator
    void Resume();
    void CompleteMoveDamageText(); // of one that belongs to no pool: it is destroyed a little later

    // Other things that it can say.
    void SetText(std::string_view text);
    void SetText(std::string_view text, eBuff) { SetText(text); }
    void SetText(std::string_view text, eDamageType damageType);
    void SetText(eBuff buff, float value);         // "ATTACK >"
    void SetTextColor(int r, int g, int b, int a); // 0 to 255
    void SetTextColor(Color bytes) { SetTextColor(int(bytes.r), int(bytes.g), int(bytes.b), int(bytes.a)); }
    void ShowIcon(eBuff) {}
    void ShowIcon(eSkillActType) {}

    void OnDisabled() override;
    FIELDS_OF(RectTransformBehaviour, mTxt_Damage, mImgBG, mAnimator, AttachPosition, PunchScaleStart, PunchScaleEnd,
        PunchScaleTime, MoveDistance, LifeTime, MoveTweenType)

protected:
    void OnFirstUse() override;

private:
    Ref<const UnitBase> mUnitBase; // the unit that was hit
};
