// The rush: for diamonds or an advert the lane skips some of the stages that it has cleared before, and the server pays what they
// would have brought. The lane fights on behind the popup, and a rush that was earned happens also when the popup has gone.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "rules/progress/StageRush.h"
#include "ui/PopupBehaviour.h"

class PopupImmediate : public PopupBehaviour
{
public:
    Ref<Button> mBtn_Dia, mBtn_Ad, mBtn_Cancel;
    Ref<Text> mTxt_Dia;
    Ref<Text> mTxt_From, mTxt_To; // stages

    void Reset() override;
    void OnClickDia();
    void OnClickAd();
    void OnClickCancel();

    void OnFixedStep() override;
    FIELDS_OF(PopupBehaviour, mBtn_Dia, mBtn_Ad, mBtn_Cancel, mTxt_Dia, mTxt_From, mTxt_To)
    CALLS_OF(PopupBehaviour, OnClickDia, OnClickAd, OnClickCancel)

private:
    bool MayRush() const;
    static void SuccessAdsImmediate(int from, Ref<PopupImmediate> popup);
    static void Send(StageRush::Kind kind, int from, Ref<PopupImmediate> popup);

    bool mIsReturn = false; // a rush is being paid for: the buttons rest
    int mFrom = 0;          // the stage at which it begins
};
