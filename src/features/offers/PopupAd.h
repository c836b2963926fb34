// A popup whose message wobbles to be noticed.
#pragma once

#include "engine/drawing/Text.h"
#include "ui/PopupBehaviour.h"

class PopupAd : public PopupBehaviour
{
public:
    void OnFixedStep() override;

    Ref<Text> mTxt_Message;
    float mShakeTime = 0.5f, mShakeNonTime = 0.2f; // seconds that it wobbles, and that it rests
    FIELDS_OF(PopupBehaviour, mTxt_Message, mShakeTime, mShakeNonTime)

private:
    float mUpdateShakeTime = 0;
    bool mIsTime = false; // it wobbles now
};
