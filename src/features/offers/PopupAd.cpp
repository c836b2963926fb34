/*
 * Alternates between wobbling and resting by turning the message back and forth around its middle.
 */
#include "features/offers/PopupAd.h"

#include "features/shop/PopupPay.h"
#include "presentation/EaseMethods.h"

#include <cmath>

COMPONENTS(PopupAd, PopupPay)

void PopupAd::OnFixedStep()
{
    if (!mTxt_Message) return;
    mUpdateShakeTime += Engine::FixedStepSeconds;
    if (mUpdateShakeTime >= (mIsTime ? mShakeTime : mShakeNonTime))
    {
        mIsTime = !mIsTime;
        mUpdateShakeTime = 0;
    }
    // The progress runs from 1 down to 0, so each wobble starts strong and weakens.
    const float swing = mIsTime ? EaseMethods::EasedLerp(EaseStyle::CubicEaseOut, 2, 5, 1 - mUpdateShakeTime / mShakeTime) : 0;
    mTxt_Message->Owner()->SetRotation(swing * float(std::sin(50 * Time::Now())));
}
