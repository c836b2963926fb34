// The loading screen: a picture over everything, with a gauge, the version and animations for transitions.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "startup/loading/SceneLoadUI.h"
#include "ui/popups/Toasts.h"

#include <string>
#include <vector>

// Most references may be left unset: the gauge, the version and the toast are tested before use,
// so a simpler screen works with the same code.
class Canvas_SceneLoader : public SceneLoadUI
{
public:
    // The fill of mImgLoadingBar is also the stored gauge value that GetGuage reads back.
    Ref<Image> mImgBg, mImgLoadingBg, mImgLoadingBar;
    Ref<Text> mTxtGaugePercent, mTxtVersion;
    // Chosen by index through At, for the overloads that take `array`.
    std::vector<Ref<Animator>> mArrAnimator;
    // Serves the overloads without an index.
    Ref<Animator> mAnimator;
    Ref<PopupMessageTouch> mPopupMessageTouch; // a toast

    // Does nothing: this background is either on or off, through ShowBg.
    void SetBgAlpha(float) override {}
    // `bShow` has no effect here; the rate is clamped to 0 to 1.
    void ShowGauge(bool bShow, float rate) override; // moves by whole per cent
    float GetGuage() const override;
    void Show(bool bShow, bool bIsAsync) override;
    void ShowBg(bool isshow) override;

    bool PlayAniStart(std::string_view sname, Action action) override { return PlayAniStart(mAnimator, sname, action); }
    bool PlayAniEnd(std::string_view sname, Action action) override { return PlayAniEnd(mAnimator, sname, action); }
    // Goes through PlayAniEnd, so the screen is switched off when the clip is over.
    bool PlayAni(int array, Action action) override { return PlayAniEnd(array, "", action); }
    bool PlayAniStart(int array, std::string_view sname, Action action) override
    {
        return PlayAniStart(At(array), sname, action);
    }
    bool PlayAniEnd(int array, std::string_view sname, Action action) override { return PlayAniEnd(At(array), sname, action); }
    void StopAni() override;

    // Shows the error in the toast, for a second.
    void OnWebCallError(std::string_view type, std::string_view errortype, const std::string& error);

    // Init shows rate 0, which puts "0%" and an empty bar in place before the first load.
    void OnCreated() override { Init(); }
    FIELDS_OF(SceneLoadUI, mImgBg, mImgLoadingBg, mImgLoadingBar, mTxtGaugePercent, mTxtVersion, mArrAnimator, mAnimator,
        mPopupMessageTouch)

private:
    Ref<Animator> At(int array) const;
    void HideAnimator();
    bool PlayAniStart(const Ref<Animator>& animator, std::string_view sname, const Action& action);
    bool PlayAniEnd(const Ref<Animator>& animator, std::string_view sname, const Action& action);

    // Starts at -1, which no clamped rate can give, so the first ShowGauge writes its value even
    // when that is 0.
    int mGaugeNum = -1; // per cent that it shows
};
