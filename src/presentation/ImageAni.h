// Two small ways to bring an element of a screen to life. ImageAni shows pictures one after the other, or fades its picture;
// PlayAnimator shows its element and starts its animator anew; the element then stays until Stop.
#pragma once

#include "engine/animation/Tween.h"
#include "engine/drawing/Image.h"
#include "ui/RectTransformBehaviour.h"

#include <vector>

class ImageAni : public RectTransformBehaviour
{
public:
    // `isEndHide` is what its name denies: true leaves the element shown at the end.
    void PlaySpriteAni(std::vector<Sprite> lstSpr, float maxTime, bool isEndHide, bool isLoop);
    void PlayFadeAni(float maxTime, bool isEndHide, bool isLoop); // in a loop back and forth
    void StartTimer(float maxTime);                               // from the first picture
    void RePlay() { StartTimer(mMaxTime); }
    void Pause() { mIsPlaying = false; }
    void Resume() { mIsPlaying = true; }
    bool IsLstSprite() const { return !mLst_Spr.empty(); }

    void Reset() override { Create_Obj(); }
    void OnLateFrame() override;

protected:
    void OnFirstUse() override;

private:
    void ShowFrame(size_t frame);

    Ref<Image> mImg;
    std::vector<Sprite> mLst_Spr;
    size_t mCurFrame = 0;
    float mMaxTime = 1, mLifeTime = 1; // seconds of a whole run, and those left for this picture
    bool mIsPlaying = false, mIsEndHide = false, mIsLoop = false;
    Tween mTween;
};

class PlayAnimator : public RectTransformBehaviour
{
public:
    void Play(); // from the start
    void Stop() { Owner()->SetActive(false); }
    void Reset() override { Create_Obj(); }
};
