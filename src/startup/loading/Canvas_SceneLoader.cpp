/*
 * Draws the loading screen in one of two forms: a picture with a gauge, or an animation over the
 * scene. Each form switches the other off: ShowGauge and Show hide the animators, while
 * PlayAniStart hides the background. PlayAniEnd is built on PlayAniStart and adds the step that
 * hides the whole screen when the clip is over.
 */
#include "startup/loading/Canvas_SceneLoader.h"

#include "presentation/ClipPlayer.h"

#include <algorithm>

COMPONENTS(Canvas_SceneLoader)

// ---- gauge -------------------------------------------------------------------------------------------------------------

void Canvas_SceneLoader::ShowGauge(bool, float rate)
{
    rate = std::clamp(rate, 0.0f, 1.0f);
    // Rates 0.425 and 0.428 both give 42, so the second changes neither text nor bar. The bar
    // keeps the rate of the last change, and GetGuage can lag by less than one per cent.
    if (const int percent = int(rate * 100); percent != mGaugeNum)
    {
        mGaugeNum = percent;
        if (mTxtGaugePercent) mTxtGaugePercent->SetText(Format("{0}%", percent));
        if (mImgLoadingBar) mImgLoadingBar->fillAmount = rate;
    }
    HideAnimator();
}

// Without a bar the gauge counts as full.
float Canvas_SceneLoader::GetGuage() const { return mImgLoadingBar ? mImgLoadingBar->fillAmount : 1; }

void Canvas_SceneLoader::Show(bool bShow, bool bIsAsync)
{
    Owner()->SetActive(bShow);
    ShowBg(bShow);
    HideAnimator();
    // Hiding also sets the gauge back to 0, so the next load doesn't start with the old value.
    if (!bShow) return ShowGauge(false, 0);
    StopRoutines();
    GUtil::TrySetActive(mImgLoadingBg, bIsAsync);
    if (mTxtVersion) mTxtVersion->SetText(GUtil::Version());
}

void Canvas_SceneLoader::ShowBg(bool isshow) { GUtil::TrySetActive(mImgBg, isshow); }

// ---- transitions -------------------------------------------------------------------------------------------------------

Ref<Animator> Canvas_SceneLoader::At(int array) const
{
    // An index outside the array, negative ones included, gives null instead of reading past its
    // end.
    return array >= 0 && array < int(mArrAnimator.size()) ? mArrAnimator[size_t(array)] : nullptr;
}

void Canvas_SceneLoader::HideAnimator()
{
    for (const auto& animator : mArrAnimator) GUtil::TrySetActive(animator, false);
    GUtil::TrySetActive(mAnimator, false);
}

bool Canvas_SceneLoader::PlayAniStart(const Ref<Animator>& animator, std::string_view sname, const Action& action)
{
    ShowBg(false);
    Owner()->SetActive(true);
    StopRoutines();
    return PlayClip(*this, animator, sname, action) == Played::Yes;
}

bool Canvas_SceneLoader::PlayAniEnd(const Ref<Animator>& animator, std::string_view sname, const Action& action)
{
    // The screen is switched off before `action` runs, so an action that shows it again isn't
    // undone here.
    return PlayAniStart(animator, sname, [this, action] {
        Owner()->SetActive(false);
        HideAnimator();
        if (action) action();
    });
}

void Canvas_SceneLoader::StopAni()
{
    StopRoutines();
    HideAnimator();
}

// ---- errors ------------------------------------------------------------------------------------------------------------

void Canvas_SceneLoader::OnWebCallError(std::string_view, std::string_view, const std::string& error)
{
    if (!mPopupMessageTouch) return;
    mPopupMessageTouch->Owner()->SetActive(true);
    mPopupMessageTouch->SetMessage(Text::Plain(error));
    CallLater("toast", 1, [this] { GUtil::TrySetActive(mPopupMessageTouch, false); });
}
