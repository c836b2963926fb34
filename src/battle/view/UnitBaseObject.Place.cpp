// Where a unit's view stands, where it looks and how large it is.
#include "battle/view/UnitBaseObject.h"

#include "engine/Engine.h"
#include "engine/animation/Tween.h"

namespace
{
// Pictures look to the left; those of who looks to the right are mirrored by a negative width.
void Face(SceneObject& object, bool isRight)
{
    const Vector3 scale = object.Scale();
    if (isRight ? scale.x < 0 : scale.x > 0) object.SetScale({-scale.x, scale.y, scale.z});
}
}

Vector3 UnitBaseObject::EffectPos(eEffectPos) { return Owner()->WorldPosition(); }

void UnitBaseObject::SetPosition(Vector3 position)
{
    Owner()->SetWorldPosition(position);
    if (mUnitBaseObject) mUnitBaseObject->SetPosition(position);
}

void UnitBaseObject::OnPos(eDirect edirect, Vector3 position)
{
    SetDirect(edirect);
    SetPosition(position);
}

// ---- facing ------------------------------------------------------------------------------------------------------------

void UnitBaseObject::SetDirect(eDirect edirect)
{
    meDirect = edirect;
    Face(*Owner(), UnitBase::IsRight(edirect));
    if (mUnitBaseObject) mUnitBaseObject->SetDirect(edirect);
}

void UnitBaseObject::SetLeft()
{
    Face(*Owner(), false);
    if (mUnitBaseObject) mUnitBaseObject->SetLeft();
}

void UnitBaseObject::SetRight()
{
    Face(*Owner(), true);
    if (mUnitBaseObject) mUnitBaseObject->SetRight();
}

bool UnitBaseObject::IsLeft() const { return Owner()->Scale().x < 0; }
bool UnitBaseObject::IsRight() const { return Owner()->Scale().x > 0; }

// ---- size --------------------------------------------------------------------------------------------------------------

void UnitBaseObject::SetScale(float scale, bool isscale)
{
    if (!isscale) mOwnScale = scale;
    if (scale == mScale) return;
    mPrevScale = std::exchange(mScale, scale);
    mIsScaleTime = isscale;
    mUpdateScaleTime = 0;
    mScaleTime = isscale ? TIMESCALE : 0;
    if (!isscale) Resize(scale, !IsLeft());
    if (mUnitBaseObject) mUnitBaseObject->SetScale(scale, isscale);
    ResetBuffEffectPos();
}

void UnitBaseObject::SetPosScale(float posscale)
{
    mPosScale = posscale;
    Resize(CurrentScale(), UnitBase::IsRight(meDirect));
    if (mUnitBaseObject) mUnitBaseObject->SetPosScale(posscale);
    ResetBuffEffectPos();
}

float UnitBaseObject::CurrentScale() const
{
    if (mScaleTime <= 0) return mScale;
    const float t = mUpdateScaleTime / mScaleTime;
    return mPrevScale + (mScale - mPrevScale) * (mPrevScale < mScale ? EaseInQuad(t) : EaseOutQuad(t));
}

void UnitBaseObject::Resize(float scale, bool isRight)
{
    scale *= mPosScale;
    Owner()->SetScale({isRight ? scale : -scale, scale, scale});
}

void UnitBaseObject::StepScale()
{
    if (mScaleTime <= 0) return;
    mUpdateScaleTime += Time::Delta();
    if (mUpdateScaleTime >= mScaleTime) mScaleTime = mUpdateScaleTime = 0;
    Resize(CurrentScale(), UnitBase::IsRight(meDirect));
}
