// One boost with the time that it has left, and the ways to more of it: diamonds, an advert, and once the tutorial's gift, which
// then stands in the advert's place. It keeps nothing but looks at the player's clock in every step.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "rules/progress/Boost.h"
#include "scene/TextTable.h"
#include "ui/widgets/TipTouchMessage.h"

class BoostListItem : public RectTransformBehaviour
{
public:
    eBoost meBoost = eBoost::none;
    Ref<Image> mImg_Time;
    Ref<Text> mTxt_Time, mTxt_Dia;
    Ref<TextTable> mTxt_Ad, mTxt_Lock;
    Ref<Button> mBtn_Dia, mBtn_Ad, mBtn_Free;
    Ref<TipTouchMessage> tipDia_, tipAd_;
    Ref<SceneObject> boostImage_, boostEffect_; // while it rests, and while it runs
    Ref<Image> picture_;
    Ref<SceneObject> mGo_Lock;
    Ref<Animator> mGain; // plays when time was added

    void Reset() override;
    void OfferFreeUse(); // in place of the advert, when the tutorial owes one

    void OnClickDia();
    void OnClickAd();
    void OnClickFree();

    void OnFixedStep() override;
    FIELDS_OF(RectTransformBehaviour, meBoost, mImg_Time, mTxt_Time, mTxt_Dia, mTxt_Ad, mTxt_Lock, mBtn_Dia, mBtn_Ad, mBtn_Free,
        tipDia_, tipAd_, boostImage_, boostEffect_, picture_, mGo_Lock, mGain)
    CALLS_OF(RectTransformBehaviour, OnClickDia, OnClickAd, OnClickFree)

private:
    struct State;
    static State StateOf(eBoost boost);
    static void Send(eBoost boost, PaidBy how, Ref<BoostListItem> row); // also when the row has gone

    void UpdateButtons(const State& state);
    void UpdateTips(const State& state);
    void UpdateEffectCheck(const State& state);
    bool MayBuy() const;

    bool mIsWatching = false; // its advert runs
};
