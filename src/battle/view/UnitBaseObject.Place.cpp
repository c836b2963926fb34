// Where a unit's view stands, where it looks and how large it is.
#include "battle/view/UnitBaseObject.h"

#include "engine/Engine.h"
#include "engine/animation/Tween.h"

namespace
{
void Mirror(SceneObject& object)
{
    const Vector3 scale = object.Scale();
    object.SetScale({-scale.x, scale.y, scale.z});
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
    // Remembered because StepScale and SetPosScale turn by it whenever they set the size, so a
    // lasting turn must go through here.
    meDirect = edirect;
    UnitBase::IsRight(edirect) ? SetRight(*Owner()) : SetLeft(*Owner());
    if (mUnitBaseObject) mUnitBaseObject->SetDirect(edirect);
}

void UnitBaseObject::SetLeft()
{
    SetLeft(*Owner());
    if (mUnitBaseObject) mUnitBaseObject->SetLeft();
}

void UnitBaseObject::SetRight()
{
    SetRight(*Owner());
    if (mUnitBaseObject) mUnitBaseObject->SetRight();
}

void UnitBaseObject::SetLeft(SceneObject& obj)
{
    // Mirrors only what looks right, so a second call does not turn it back.
    if (IsRight(obj)) Mirror(obj);
}

void UnitBaseObject::SetRight(SceneObject& obj)
{
    if (IsLeft(obj)) Mirror(obj);
}

bool UnitBaseObject::IsLeft(const SceneObject& obj) { return obj.Scale().x < 0; }
bool UnitBaseObject::IsRight(const SceneObject& obj) { return obj.Scale().x > 0; }

// ---- size --------------------------------------------------------------------------------------------------------------

void UnitBaseObject::SetScale(float scale, bool isscale)
{
    // The own scale is noted even when the size does not change, so that the end of a scale buff
    // finds the right one.
    if (!isscale) mOwnScale = scale;
    if (scale == mScale) return;
    mPrevScale = std::exchange(mScale, scale);
    mIsScaleTime = isscale;
    mUpdateScaleTime = 0;
    // A buff's scale is eased by StepScale over TIMESCALE, an own one is set at once by Resize.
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

// Growing starts slowly and shrinking ends slowly. With the usual quadratic curves, half the time
// from 1 to 2 gives 1.25, and half the time from 2 to 1 gives 1.25 too.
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
    // With mScaleTime at 0 CurrentScale gives mScale exactly, and later steps return at once.
    if (mUpdateScaleTime >= mScaleTime) mScaleTime = mUpdateScaleTime = 0;
    Resize(CurrentScale(), UnitBase::IsRight(meDirect));
}
