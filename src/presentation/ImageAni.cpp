/*
 * Runs a row of pictures by a countdown, and a fade by a tween, on the same Image. StartTimer
 * shows the first picture and OnLateFrame the later ones, until the last one starts the row again
 * or ends it.
 */
#include "presentation/ImageAni.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"

COMPONENTS(ImageAni, PlayAnimator)

void ImageAni::OnFirstUse() { mImg = Owner()->GetOrAdd<Image>(); }

void ImageAni::PlaySpriteAni(std::vector<Sprite> lstSpr, float maxTime, bool isEndHide, bool isLoop)
{
    mLst_Spr = std::move(lstSpr);
    mIsEndHide = isEndHide;
    mIsLoop = isLoop;
    StartTimer(maxTime);
}

void ImageAni::StartTimer(float maxTime)
{
    Create_Obj();
    Owner()->SetActive(true);
    mMaxTime = maxTime;
    mIsPlaying = true;
    if (IsLstSprite()) ShowFrame(0);
}

void ImageAni::ShowFrame(size_t frame)
{
    mCurFrame = frame;
    // Every picture gets an equal part: 2 seconds for 4 pictures are 0.5 each. The list must not
    // be empty, which the callers check.
    mLifeTime = mMaxTime / float(mLst_Spr.size());
    mImg->sprite = mLst_Spr[frame];
}

void ImageAni::OnLateFrame()
{
    // The countdown comes last in the test, so a pause keeps the time that is left.
    if (!mIsPlaying || !IsLstSprite() || (mLifeTime -= Time::Delta()) > 0) return;
    if (mCurFrame + 1 < mLst_Spr.size()) return ShowFrame(mCurFrame + 1);
    mTween.Stop();
    if (mIsLoop) return RePlay();
    mIsPlaying = false;
    Owner()->SetActive(mIsEndHide);
}

void ImageAni::PlayFadeAni(float maxTime, bool isEndHide, bool isLoop)
{
    Create_Obj();
    mMaxTime = maxTime;
    mIsEndHide = isEndHide;
    mIsLoop = isLoop;
    mTween.Stop();
    mImg->color.a = 1;
    mTween = Tween::Value(Owner(), 1, 0, [this](float alpha) { mImg->color.a = alpha; }).Lasting(maxTime).Eased(EaseLinear);
    // A looping fade gets no closing step, so `mIsEndHide` has no effect on it.
    if (isLoop) mTween.BackAndForth();
    else mTween.Then([this] { Owner()->SetActive(mIsEndHide); });
}

void PlayAnimator::Play()
{
    Owner()->SetActive(true);
    if (Animator* animator = Owner()->Get<Animator>()) animator->Replay();
}
